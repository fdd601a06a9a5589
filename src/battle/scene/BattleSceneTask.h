#pragma once
#include "app/scene/SceneBaseTask.h"

namespace Game {
class MatchingWaitScene;
struct MatchingCpuStartData;
struct MatchingWaitSceneData;

// A battle, played as Root::battle_mode says. It is handed the record of its kind: QuestSendData for a quest,
// MatchingCpuStartData for a match against the computer, MatchingWaitSceneData for one between two players.
class BattleSceneTask : public SceneBaseTask {
public:
    BattleSceneTask() : SceneBaseTask("BattleScene") {}

    void OnActive(Info info) override;
    void OnReady(Info info) override;
    void OnExit(Info info) override;
    void ConnectMatchingCpu(Shared<MatchingCpuStartData> param);
    void ConnectMatchingServer(Shared<MatchingWaitSceneData> param);

protected:
    void DelayReadyEnd() override;

private:
    using AssetName = std::pair<std::string, std::string>; // id and file
    void Add(const char* group, std::string_view folder, std::initializer_list<AssetName> names);
    void AddEffects();
    void AddPictures();
    void OnMatched(const Ref<MatchingWaitScene>& waiting, bool isMatched);
    void LoadBehind(const Ref<MatchingWaitScene>& waiting);
    void Load();

    Info taskTransitionInfo;
};

} // namespace Game
