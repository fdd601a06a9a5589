#pragma once
#include "engine/core/PerRun.h"
#include "engine/scene/Component.h"
#include "framework/fade/FadeInOutDrawer.h"
#include "framework/task/TaskRootNode.h"

// The application: it stays through all scenes and leads from one screen to the next.
class Root : public Component {
public:
    using TaskNode = Kesh::TaskNode;

    // How the next battle is played. The screen that leads into one says so.
    enum class BATTLE_MODE : int { NON, NETWORK_MATCHING, SOLO_NON_AUTO, SOLO_AUTO, CPU_MATCHING };
    BATTLE_MODE battle_mode = BATTLE_MODE::NON;

    static Ref<Root> Get();
    static void Create();
    static bool isInitialized() { return bool(*instance); }
    static void InitializeTaskType(const Kesh::NodeType& type); // the screen with which the game begins

    // After each login, which tells where the assets are. Calls back whether or not they can be used.
    void LoaderInitialize(Action<> end);

    // To another screen, by its task: behind a fade to black, behind the black loading screen, and behind the one with
    // tips. What is handed over arrives with the task's calls.
    Ref<TaskNode> MoveTask(const Ref<TaskNode>& task, std::any param = {});
    template <class T> Ref<T> MoveTask(std::any param = {}) { return As<T>(MoveTask(Find<T>(), std::move(param))); }
    template <class T> Ref<T> LoadingMoveTask(std::any param = {}) {
        return As<T>(LoadingMoveTask(Find<T>(), std::move(param)));
    }
    template <class T> Ref<T> WaitMoveTask(std::any param = {}) {
        return As<T>(WaitMoveTask(Find<T>(), std::move(param)));
    }

    // The one way to the title, at any moment and also before there are tasks. All calls to the server end as given up;
    // so does a switch that runs, for what it waits for will not come. When the title stands, the player is forgotten.
    static void ReturnToTitle();

    static bool CheckBackButton(); // in one frame for each press; not while the player waits for the server

    Ref<Kesh::FadeInOutDrawer> drawer; // black; this and the tasks are none before the first login
    Shared<Kesh::TaskRootNode> taskRootNode;

    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override;

private:
    template <class T> Ref<TaskNode> Find() { return taskRootNode->FindChild<T>(); }
    Ref<TaskNode> LoadingMoveTask(const Ref<TaskNode>& task, std::any param);
    Ref<TaskNode> WaitMoveTask(const Ref<TaskNode>& task, std::any param);
    Routine OpenTitle();
    void Initialize();
    void MakeTasks();
    void OpenFirstTask();
    bool IsSwitching() const;
    void OnErrorClosed();
    Routine WatchOver();
    void OnLoadError(const std::string& path, const std::string& message);

    static inline PerRun<Ref<Root>> instance;
    static inline PerRun<std::optional<Kesh::NodeType>> initializeTaskType;

    // Those of the login before: they may still be opening the title.
    Ref<Kesh::FadeInOutDrawer> lastDrawer;
    Shared<Kesh::TaskRootNode> lastTaskRootNode;
    Routine _watch; // after an error
};
