import { plate, surface } from '#look';

// Behind the name of who speaks, in the colour of the country.
const name = (fill) => surface(140, 78, plate(0, 0, 140, 78, fill, { radius: 30, ring: 4 }), [40, 38, 40, 34], [4, 8, 4, 2]);
export default { red: name('crimson'), blue: name('azure'), yellow: name('amber'), green: name('leaf'), purple: name('plum') };
