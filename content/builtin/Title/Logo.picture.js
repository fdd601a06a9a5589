import { logo } from '#look';

export default logo(false); // the backdrop has the rift
