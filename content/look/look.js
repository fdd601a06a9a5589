// What every picture recipe draws with: import { picture, plate, icon } from '#look'.
export * from './palette.js';
export * from './parts.js';
export * from './frames.js';
export * from './scenery.js';
export * from './units.js';
export * from './banners.js';
