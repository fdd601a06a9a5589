#pragma once
#include "engine/scene/LayoutFile.h"
#include "engine/text/Text.h"
#include "server/records/home/PresentListData.h"
#include "ui/button/PushZoomButton.h"
#include "ui/dialog/ZoomWindow.h"

namespace Game {
class ItemListContent;
class ItemListView;

// The box in which presents wait to be taken. It belongs to the home screen, and is opened again and again.
class PresentListDialog : public ZoomDialog<> {
public:
    FIELDS(ZoomWindow, _itemListView, _PresentNumTMP, _buttonRecent, _buttonReceiveAll, _buttonReturn,
        _commonScrollConfirmDialogPrefab)

    PresentListDialog() { _destroy = false; }
    void ReloadPresentList() { StartRoutine(ReloadPresentListCoroutine()); }
    void OnBegin() override;

protected:
    void OnOpening() override { InitWindow(); }
    void OnOpened() override { StartRoutine(OpenList()); }

private:
    void InitWindow();
    Routine OpenList();
    Routine ReloadPresentListCoroutine();
    void RefreshPresentList();
    void OnTapRecievePresent(const Ref<ItemListContent>& row);
    Routine ReceiveCoroutine(int64_t presentId);         // 0: all of them
    void TakeOff(const std::vector<PresentData>& taken); // the list, before a newer one has come
    Routine HistoryCoroutine();

    // ---- reports
    void OpenReceiveDialog(const PresentGetData& presents);
    void OpenHistoryDialog(const PresentHistoryData& history);
    void OpenReport(const std::string& title, const std::string& caption, const std::string& text);

    Ref<ItemListView> _itemListView;
    Ref<Text> _PresentNumTMP;
    Ref<PushZoomButton> _buttonRecent, _buttonReceiveAll, _buttonReturn;
    Shared<Template> _commonScrollConfirmDialogPrefab;
    Shared<PresentListData> _presents; // that the rows were made from
};

} // namespace Game
