#pragma once
#include "app/scene/HomeSceneBaseStack.h"
#include "app/scene/HomeSceneBaseTask.h"
#include "app/scene/Root.h"
#include "engine/draw/Canvas.h"
#include "ui/dialog/TouchBlocker.h"

class Sprite;

namespace Game {
class CommonConfirmDialog;
struct DeckData;

// The view of a screen outside the battle, and the ways between these screens. It sets itself up in OnStart.
//
// What a screen was opened with lies on a stack, and so the way back is known. Each has its own record there, also when
// it was opened without a word:
//
//     NextScene<InformationSceneTask>(std::make_shared<InformationSceneStack>(messageId));
class HomeSceneBase : public SceneBase {
public:
    FIELDS(SceneBase, _sceneRootCanvas, _dialogCanvas, _touchBlocker)

    // ---- the current screen; none for another kind of screen
    static Ref<HomeSceneBase> scene() { return As<HomeSceneBase>(*SceneBase::scene); }
    static const Ref<Canvas>& RootCanvas() { return scene()->_sceneRootCanvas; }
    static const Ref<Canvas>& DialogCanvas() { return scene()->_dialogCanvas; } // for windows
    static const Ref<TouchBlocker>& touchBlocker() { return scene()->_touchBlocker; }
    template <class Dialog> static Ref<Dialog> MakeDialog(const Shared<Template>& prefab) { // to be filled and opened
        return prefab->Make<Dialog>(DialogCanvas()->Object());
    }
    static Vector2 DialogCenter();              // out of which a window grows that nothing small has opened
    static Ref<CommonConfirmDialog> OpenNotice( // with a button that closes it
        const std::string& title, const std::string& caption, Action<bool> closedCallback = nullptr,
        const char* prefab = "UI/Dialog/CommonNoticeDialog");
    Ref<HomeSceneBaseTask> task() const { return As<HomeSceneBaseTask>(SceneBase::task); }

    static void OpenWebViewDialog(const std::string& strTitle, const std::string& strURL); // over the current screen

    // ---- to other screens. The current one takes no input from then on, and leads nowhere else.
    template <class Task> static void NextScene(Shared<typename Task::Stack> newStack = nullptr) {
        if (IsBeingLeft()) return;
        if (newStack)
            sceneStacks->push_back(std::move(newStack));
        else
            GetNowSceneStackData<typename Task::Stack>(); // a screen that opens itself anew keeps what it has
        Root::Get()->LoadingMoveTask<Task>();
    }
    static void BackScene();
    static void BackToHomeScene();

    // ---- what the screens were opened with
    template <class T> static Shared<T> GetNowSceneStackData(); // of the current one; a new one when it has none
    template <class T> static Shared<T> SearchStack();          // the lowest one of its kind, or none
    template <class T> static bool BackToSearchStack();         // takes away what lies above the highest one
    template <class T> static bool BackToSearchStackScene() {   // and opens its screen
        if (!BackToSearchStack<T>()) return false;
        OpenLastRecord();
        return true;
    }
    static inline PerRun<std::vector<Shared<HomeSceneBaseStack>>> sceneStacks; // the last one is the current screen's

    // ---- for the screens
    // False: takes no input, and the back key does nothing. So it is while something moves, and on the way out. While
    // the player waits for the server or a download, there is a ServerWait.
    void SetRootCanvasBlockRaycast(bool enable);
    Action<> _backButtonAction;                    // what the back key does, as long as nothing lies in front
    void OnBegin() final { SceneBase::OnBegin(); } // final: screens begin with OnStart
    void OnFrame() override;                       // a screen that overrides it calls it
    void OnLeaving() override;
    Shared<Sprite> GetAssetSprite(const std::string& assetId, const std::string& assetGroup, bool addDictionary = true);
    virtual void SaveBefore(Action<> leave) { leave(); } // for ways out that the screen itself does not know
    Routine LoadAssets(Action<> then); // those that its task has listed, while the player waits for them
    void LoadAllInventoryUnitIcon(Action<> lodedAction);
    void LoadDeckUnitIcon(const DeckData& deck, Action<> lodedAction);

protected:
    Ref<Canvas> _sceneRootCanvas, _dialogCanvas;
    Ref<TouchBlocker> _touchBlocker;

private:
    bool CheckBackButton() const;
    static bool IsBeingLeft(); // the current screen
    static void OpenLastRecord();

    std::unordered_map<std::string, Shared<Sprite>> assetLodedSpriteDic;
};

template <class T> Shared<T> HomeSceneBase::GetNowSceneStackData() {
    if (!sceneStacks->empty())
        if (auto record = std::dynamic_pointer_cast<T>(sceneStacks->back())) return record;
    const auto made = std::make_shared<T>();
    sceneStacks->push_back(made);
    return made;
}

template <class T> Shared<T> HomeSceneBase::SearchStack() {
    for (auto& record : *sceneStacks)
        if (auto found = std::dynamic_pointer_cast<T>(record)) return found;
    return nullptr;
}

template <class T> bool HomeSceneBase::BackToSearchStack() {
    if (!SearchStack<T>()) return false;
    while (!std::dynamic_pointer_cast<T>(sceneStacks->back())) sceneStacks->pop_back();
    return true;
}

} // namespace Game
