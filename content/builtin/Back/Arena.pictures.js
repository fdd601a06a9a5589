import { battle } from '#look';

// Where matches are fought, and where opponents meet.
export default { Ring: battle('red'), Hall: battle('purple') };
