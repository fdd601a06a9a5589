#include "battle/scene/BattleScene.h"

// What is declared and not written yet. Whoever writes an operation takes its line out.
namespace Game {

void BattleScene::CutinSkillAnime(int slot, int suit, bool enemy, Action<> end) {}

} // namespace Game
