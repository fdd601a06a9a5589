import { gacha } from '#look';
export default gacha();
