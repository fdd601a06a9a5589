// A circle is complete. One of a single colour shows its sign; the opponent's circles are quieter.
function complete(isOneColour, size) {
  const flash = { active: [[0, true], [0.6, false]], scale: [[0, size * 0.3], [0.1, size * 1.15, 'quadOut'], [0.16, size]], alpha: [[0, 1], [0.3, 1], [0.6, 0]] };
  return { keys: { Effect_light: { active: [[0, true], [0.6, false]] }, Effect_complete: flash, 'Effect_complete/Mc_suit': { active: [[0, isOneColour]] } } };
}
export default {
  'Mc_Complete.clip': complete(false, 1.1), 'Mc_Complete_suit.clip': complete(true, 1.1),
  'Mc_Complete_enemy.clip': complete(false, 0.9), 'Mc_Complete_suit_enemy.clip': complete(true, 0.9),
};
