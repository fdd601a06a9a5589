import { castWords, picture } from '#look';

export default picture(480, 330, castWords('VS', 240, 250, 250));
