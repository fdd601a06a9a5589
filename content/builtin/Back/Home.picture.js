import { home } from '#look';
export default home();
