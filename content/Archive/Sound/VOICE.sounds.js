export { placeVoices as default } from '../../world/voices.js';
