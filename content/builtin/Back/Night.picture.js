import { night, picture } from '#look';

export default picture(960, 1560, night(960, 1560));
