import { circle, picture, tips } from '#look';
export default picture(84, 84, `${circle(42, 42, 42, 'fill="url(#spark)"')}${tips(42, 42, 19, 4, 0.2, 'fill="#fff"')}`);
