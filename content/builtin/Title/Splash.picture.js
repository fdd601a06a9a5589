import { emblem } from '#look';

export default emblem();
