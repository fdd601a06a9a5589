// Date texts are local time.
export const start = '2019-01-01 00:00:00';
export const never = '2037-12-31 23:59:59'; // the end of what has none
export const end = '2019-05-28 23:59:59'; // of the four weeks that come again and again: nothing else ends later
