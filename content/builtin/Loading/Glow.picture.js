import { picture, soft } from '#look';
export default picture(256, 256, soft(128, 128, 128, 128, '#ffffff', 1));
