#include "server/save/UnseenStamps.h"
#include "engine/storage/KeyValueStore.h"
#include "framework/data/JsonUtil.h"

#include <algorithm>

namespace Game {

static constexpr const char* StampKey = "UNSEEN_STAMPS";

namespace {
struct KeptBooks {
    std::vector<StampBookList> books;
    FIELDS(NoBase, books)
};
} // namespace

static bool HasNew(const StampBookList& book) {
    return std::ranges::any_of(book.stamp_card_list, [](auto& card) { return card.is_new != 0; });
}

// New stamps come with all that stand on their cards. So the new cards take the place of those that were kept.
void UnseenStamps::AddTo(std::vector<StampBookList>& books) {
    if (std::ranges::any_of(books, HasNew)) {
        KeyValueStore::Write(StampKey, ToJson(KeptBooks{books}));
        KeyValueStore::Flush();
    } else if (const std::string text = KeyValueStore::Read(StampKey); !text.empty()) {
        if (auto kept = Kesh::JsonUtil::FromJson<KeptBooks>(text, false)) books = std::move(kept->books);
    }
}

void UnseenStamps::Forget() {
    if (KeyValueStore::Read(StampKey).empty()) return;
    KeyValueStore::Delete(StampKey);
    KeyValueStore::Flush();
}

} // namespace Game
