import { ninefold, picture } from '#look';

// The ring of nine alone: it turns behind the splash and while the game loads.
export default picture(480, 480, ninefold(240, 240, 176, { line: 2.5 }));
