import { battle, dimmed } from '#look';
export default dimmed(battle('blue'), 0.18);
