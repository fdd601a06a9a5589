import { colours, crest, picture } from '#look';

// The emblems of the countries, by their numbers.
export default Object.fromEntries(colours.slice(0, 5).map((colour, i) => [`i_country0${i + 1}`, picture(92, 96, crest(colour, 46, 45, 42), undefined, [4, 9, 4, 3])]));
