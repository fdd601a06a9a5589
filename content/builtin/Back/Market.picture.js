import { story } from '#look';
export default story('market');
