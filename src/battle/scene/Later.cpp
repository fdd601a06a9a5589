#include "battle/scene/BattleScene.h"

// What is declared and not written yet. Whoever writes an operation takes its line out.
namespace Game {

auto BattleScene::GetScene() -> Ref<BattleScene> {
    return As<BattleScene>(*SceneBase::scene);
}
auto BattleScene::GetCharacter(bool enemy) -> std::vector<Ref<DeckCharacter>> {
    if (enemy) return {enemy_list->begin(), enemy_list->end()};
    return {character_list->begin(), character_list->end()};
}
auto BattleScene::Unit(int pos, bool enemy) -> Ref<DeckCharacter> {
    const auto units = GetCharacter(enemy);
    return pos >= 0 && size_t(pos) < units.size() ? units[size_t(pos)] : nullptr;
}
void BattleScene::StartSoloMode(Shared<QuestSendData> data, Action<bool> end) {}
void BattleScene::StartCpuMode(Shared<MatchingCpuStartData> data, Action<bool> end) {}
void BattleScene::StartMachingMode(Shared<MatchingWaitSceneData> data, Action<bool> end) {}
void BattleScene::Disconnect() {}
void BattleScene::SetImageIdList(AssetResourceManager& assets) {}
void BattleScene::SetStageBG(AssetResourceManager& assets) {}
void BattleScene::SetStageBGM(AssetResourceManager& assets) {}
void BattleScene::OnCreated() {}
void BattleScene::OnStart() {}
void BattleScene::OnOpening() {}
void BattleScene::OnFrame() {}
void BattleScene::OnDestroyed() {}
void BattleScene::DrawDeck(Ref<CardDeck> deck, bool start) {}
void BattleScene::SetCard(Shared<CardData> card, int pos) {}
void BattleScene::GuideDeck(int pos) {}
void BattleScene::EndCardDrag() {}
void BattleScene::InitMenuDialog(Ref<SceneObject> obj) {}
void BattleScene::SetDamage(int damage, bool enemy, GameSocket::DamageAttribute attribute) {}
void BattleScene::AddDamage(int pos, int damage, bool enemy) {}
auto BattleScene::CheckCombo(int pos, bool enemy) const -> int {
    return {};
}
auto BattleScene::GetAttribute(int pos, bool enemy) const -> ATTRIBUTE {
    return {};
}
void BattleScene::CombinationAttackChance(int pos, bool flag, bool enemy) {}
void BattleScene::DispWinnerDialog() {}
void BattleScene::DispLoserDialog() {}
void BattleScene::DispDrawDialog() {}
void BattleScene::ExitGame(bool toBack) {}
void BattleScene::CutinSkillAnime(int slot, int suit, bool enemy, Action<> end) {}
void BattleScene::WaitSecond(float sec, Action<> end) {}
void BattleScene::WaitAnime(Ref<Animator> animator, Action<> end) {}
void BattleScene::WaitSound(int serial, Action<> end) {}
void BattleScene::OnRecvData(const std::string& text, Action<> completion) {}
void BattleScene::OnConnectionClosed() {}
void BattleScene::PropRecvQueueTask() {}

} // namespace Game
