import { inEachEvolved, inEachRarity, rarityWord } from '#look';

// Bursts out below the unit that was drawn.
export default { ...inEachRarity('', rarityWord), ...inEachEvolved(rarityWord) };
