export { bannerPictures as default } from '../../world/banners.js';
