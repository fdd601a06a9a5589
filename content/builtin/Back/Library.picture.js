import { story } from '#look';
export default story('library');
