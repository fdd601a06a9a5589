export { default } from '../../../builtin/Battle/Mark.pictures.js'; // for the code that asks for them by their ids
