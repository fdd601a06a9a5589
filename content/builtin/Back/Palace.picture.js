import { dimmed, story } from '#look';
export default dimmed(story('palaceHall'), 0.45);
