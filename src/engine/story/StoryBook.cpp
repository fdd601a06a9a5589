/*
 * Reads story books from their files and finds stories and people in them by name; where a name
 * occurs twice, the first one counts.
 */
#include "engine/story/StoryBook.h"

#include <algorithm>

static Shared<Asset> ReadBook(const AssetFile& file) {
    auto book = std::make_shared<StoryBook>();
    ReadContext context;
    FieldsOf<StoryBook>().Read(Document::Parse(file.bytes)->Root(), book.get(), context);
    return book;
}
// Its initialisation registers the reader; the value itself isn't used.
static const bool added = AssetKinds::Add<StoryBook>({".asset"}, ReadBook);

const StoryBook::Story* StoryBook::Find(std::string_view label) const {
    const auto found = std::ranges::find(stories, label.empty() ? start : label, &Story::label);
    return found == stories.end() ? nullptr : &*found;
}

const StoryBook::Person& StoryBook::Who(std::string_view name) const {
    // Static, because the reference must outlive the call.
    static const Person stranger;
    const auto found = std::ranges::find(people, name, &Person::name);
    return found == people.end() ? stranger : *found;
}
