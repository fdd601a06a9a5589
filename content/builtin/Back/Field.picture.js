import { battle } from '#look';
export default battle('blue');
