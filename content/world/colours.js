// The five countries and their colours, in the order of their numbers from 1.
export const colours = ['red', 'blue', 'yellow', 'green', 'purple'];
export const colourNames = ['赤', '青', '黄', '緑', '紫'];
export const countries = ['ヴォルヴェルグ', 'メルクーチェ', 'アルゾラム', 'クラル', 'プルトーラ'];
