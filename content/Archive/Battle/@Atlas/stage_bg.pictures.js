import { battle, colours } from '#look';

// The ground before each country, by the numbers of the countries.
export default Object.fromEntries(colours.map((colour, i) => [`bg_stage0${i + 1}`, battle(colour)]));
