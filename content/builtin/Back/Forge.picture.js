import { dimmed, story } from '#look';
export default dimmed(story('forgeStreet'), 0.35);
