export { questBanners as default } from '../../../world/banners.js';
