// A quest from the choice to what it has brought.
#include "BattleField.h"
#include "app/scene/HomeSceneBase.h"
#include "engine/app/GameLoop.h"
#include "engine/core/Screen.h"
#include "engine/scene/Scenes.h"

using namespace Game;

namespace {
struct QuestTest : BattleField {
    void Hurt(bool enemy) {
        const auto hp = enemy ? Battle()->EnemyHp : Battle()->UserHp;
        Battle()->SetDamage(hp->GetMaxLife(), enemy, GameSocket::DamageAttribute::OTHER);
        Step();
    }
    void Picture(const std::string& name) {
        for (Vector2 size : {Vector2{720, 1280}, Vector2{1080, 2340}, Vector2{1536, 2048}}) {
            Screen::SetSize(size);
            Step(2);
            WriteFile(Format("/tmp/quests/{0}-{1}.png", name, int(size.x)), Shot().ToPng());
        }
        Screen::SetSize({720, 1280});
        Step(2);
    }
};
} // namespace

TEST_F(QuestTest, Road) {
    Picture("home");
    Choose("クエスト");
    Settle();
    Step(60);
    Picture("kinds");
    Tap("Kinds/Main");
    Step(60);
    Picture("areas");
    Tap("Areas/List/View/Content/Area");
    Step(60);
    Picture("sections");
    Choose("報酬を見る");
    Step(60);
    Picture("rewards");
    Choose("第1節");
    Step(60);
    Picture("deck");
    Choose("出発");
    Settle();
    Step(60);
    Picture("supporters");
}
