import { dimmed, story } from '#look';
export default dimmed(story('library'), 0.45);
