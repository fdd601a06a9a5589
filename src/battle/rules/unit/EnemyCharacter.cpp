#include "battle/scene/BattleScene.h"
#include "engine/draw/Image.h"

namespace Game {
CLASS(EnemyCharacter)

void EnemyCharacter::AddComboList(int monster_id, int damage, bool) {
    BattleScene::GetScene()->AddComboList(monster_id, damage, true);
}

} // namespace Game
