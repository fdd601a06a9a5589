import { country, dimmed } from '#look';
export default dimmed(country('green'), 0.45);
