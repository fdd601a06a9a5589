// A circle is complete: as soon as the last card has landed it flares, until its light leaves for the other side. One of a single
// colour shows its sign; the opponent's circles are quieter.
function complete(isOneColour, size) {
  const landed = 0.11;
  const flare = {
    active: [[0, false], [landed, true], [0.54, false]], alpha: [[0, 1]],
    scale: [[0, size * 0.3], [landed, size * 0.3], [landed + 0.09, size * 1.2, 'quadOut'], [landed + 0.17, size], [0.4, size * 1.08], [0.54, 0.1, 'sineIn']],
  };
  const sign = { active: [[0, isOneColour]], scale: [[0, 0.2], [landed, 0.2], [landed + 0.14, 1.3, 'quadOut'], [landed + 0.22, 1]], turn: [[0, -30], [landed, -30], [landed + 0.2, 0, 'quadOut']] };
  const wave = { active: [[0, false], [landed, true], [0.5, false]], alpha: [[0, 0.9], [landed, 0.9], [0.5, 0]], scale: [[0, size * 0.5], [landed, size * 0.5], [0.5, size * 1.9, 'quadOut']] };
  return { keys: { Wave: wave, Effect_light: { active: [[0, false], [landed, true], [0.6, false]] }, Effect_complete: flare, 'Effect_complete/Mc_suit': sign } };
}
export default {
  'Mc_Complete.clip': complete(false, 1.1), 'Mc_Complete_suit.clip': complete(true, 1.1),
  'Mc_Complete_enemy.clip': complete(false, 0.9), 'Mc_Complete_suit_enemy.clip': complete(true, 0.9),
};
