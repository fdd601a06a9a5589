// Coloured paper: it rains from above, or is shot up from a corner.
const papers = (name, more) => JSON.stringify({
  name, rect: { size: [40, 40] },
  children: Array.from({ length: 5 }, (_, i) => ({ name: `Paper${i + 1}`, rect: { anchor: 'fill' }, ParticleSystem: { picture: `Match/Winner/Paper${i + 1}`, adds: false, colors: ['#FFFFFF', '#FFFFFF', '#FFFFFF', '#FFFFFF00'], ...more } })),
});

export default {
  'Rain.template': papers('Rain', { rate: 3.4, life: [7, 9], speed: [150, 260], direction: 270, spread: 14, size: [16, 34] }),
  'Shot.template': papers('Shot', { rate: 0, burst: 11, seconds: 0.1, loops: false, life: [2.2, 3.4], speed: [700, 1500], direction: 90, spread: 34, pull: [0, -800], size: [18, 38] }),
};
