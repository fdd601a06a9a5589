// A side comes in when the field is shown, and shakes when it is hit.
const side = (state, [x, y], from) => ({
  states: {
    Appear: { keys: { Units: { at: [[0, [x, y + from]], [0.25, [x, y], 'quadOut']] } } },
    [state]: { keys: { Units: { at: [[0, 0], [0.28, 0], [0.31, 16], [0.36, -14], [0.41, 9], [0.46, -5], [0.5, 0]].map(([time, way]) => [time, [x + way, y + way / 2]]) } } },
  },
});
export default { 'hit_enemy.controller': side('hit_enemy', [0, -124], 200), 'hit_monstercard.controller': side('hit_monstercard', [0, 0], -200) };
