export { voiceFiles as default } from '../world/voices.js';
