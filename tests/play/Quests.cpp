// A quest from the choice to what it has brought.
#include "BattleField.h"
#include "app/scene/HomeSceneBase.h"
#include "engine/app/GameLoop.h"
#include "engine/core/Screen.h"
#include "engine/scene/Scenes.h"

using namespace Game;

namespace {
struct QuestTest : BattleField {
    static void Hurt(bool enemy) {
        const auto hp = enemy ? Battle()->EnemyHp : Battle()->UserHp;
        Battle()->SetDamage(hp->GetMaxLife(), enemy, GameSocket::DamageAttribute::OTHER);
    }
    void Picture(const std::string& name) {
        for (Vector2 size : {Vector2{720, 1280}, Vector2{1080, 2340}, Vector2{1536, 2048}, Vector2{1215, 2160}}) {
            Screen::SetSize(size);
            Step(2);
            WriteFile(Format("/tmp/quests/{0}-{1}.png", name, int(size.x)), Shot().ToPng());
        }
        Screen::SetSize({720, 1280});
        Step(2);
    }
};
} // namespace

TEST_F(QuestTest, Result) {
    StartQuest();
    Hurt(true);
    Step();
    Choose("次へ");
    ASSERT_TRUE(Reads("獲得経験値"));
    Step(60);
    Picture("count");
    Choose("スキップ");
    Step(60);
    Picture("after");
    ASSERT_TRUE(StepUntil([&] { return Shows("とじる") || Shows("閉じる"); }));
    Step(60);
    Picture("end");
}
