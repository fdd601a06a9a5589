/*
 * Hands EnemyCharacter to the CLASS macro; its constructor passes true to DeckCharacter.
 */
#include "battle/rules/unit/EnemyCharacter.h"
#include "engine/draw/Image.h"
#include "engine/scene/SceneObject.h"

namespace Game {
CLASS(EnemyCharacter)
} // namespace Game
