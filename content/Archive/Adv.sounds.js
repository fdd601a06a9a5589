import { voices } from '../world/story/stories.js';

export default Object.fromEntries(voices);
