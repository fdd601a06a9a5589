#pragma once
#include "engine/scene/LayoutFile.h"
#include "server/records/home/PresentListData.h"
#include "ui/layout/LongList.h"
#include "units/item/ItemListContent.h"

namespace Game {
struct UserItemData;

// A list of things, one row for each. Every call takes the place of all rows.
class ItemListView : public Component {
public:
    FIELDS(Component, _content, _noItemWindow, _itemListContentTemplate)
    using Callback = ItemListContent::Callback;

    void InitItemList(const std::vector<UserItemData>& itemList); // and how many there are
    void InitPresentList(std::vector<PresentData> presentList, const Callback& receiveButtonCallback); // a LongList
    void InitSkillUpItemList(const std::vector<UserItemData>& itemList, const Callback& minusButtonCallback,
        const Callback& plusButtonCallback);                       // those that help in a training
    void InitApRecoverItemList(const Callback& useButtonCallback); // also what the player has none of; the rows stay

    // An id for each item that is chosen, and whether no more can be.
    void RefleshSelectedCount(const std::vector<int>& selectedItemList, bool isMax);
    void ClearAllContents();

    static constexpr int stoneRow = 10000; // the content id of the stones among what gives AP back
    static int CureAp(int cureApValue);    // how much AP an item gives to this player

    void OnLateFrame() override;

private:
    Ref<ItemListContent> AddRow();
    void ShowPresent(ItemListContent& row, int place);
    void SetNoItemWindow(bool isEnable);

    Ref<SceneObject> _content, _noItemWindow;
    Shared<Template> _itemListContentTemplate;
    std::vector<Ref<ItemListContent>> _rows; // of presents, only those that can be seen
    std::optional<std::vector<PresentData>> _presents;
    Callback _receiveButtonCallback;
    LongList _presentRows{
        [this] { return AddRow()->Object(); }, [this](size_t row, int place) { ShowPresent(*_rows[row], place); }, 8};
};

} // namespace Game
