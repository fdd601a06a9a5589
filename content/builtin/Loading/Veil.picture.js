import { down, ink, picture } from '#look';
export default picture(8, 800, `<defs>${down('veil', [0, ink, 0], [1, ink, 0.92])}</defs><rect width="8" height="800" fill="url(#veil)"/>`);
