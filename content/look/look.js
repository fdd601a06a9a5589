// What every picture recipe draws with: import { picture, plate, thing } from '#look'.
export * from './palette.js';
export * from './parts.js';
export * from './frames.js';
export * from './scenery.js';
export * from './things.js';
export * from './surfaces.js';
export * from './signs.js';
export * from './characters/units.mjs';
export * from './places/all.js';
export * from './places/logo.js';
export * from './banners.js';
