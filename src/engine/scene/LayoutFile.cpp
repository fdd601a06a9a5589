/*
 * Turns a scene or template file into one document without any "from", and makes objects out of
 * that. ReadLayout parses the bytes and lets a Merger write the nodes into a new document; for a
 * "from" it loads the named template, which went through ReadLayout itself and so is already
 * merged. Read builds objects from the result. A Template keeps one such tree and clones it for
 * each Make.
 */
#include "engine/scene/LayoutFile.h"
#include "engine/core/Background.h"
#include "engine/files/Resources.h"
#include "engine/scene/SceneReader.h"

#include <algorithm>

namespace {
// Puts a file's objects into one document, each "from" replaced by the template that it names, with what stands beside
// it laid over: members over members, children by their names, new ones last.
class Merger {
public:
    Merger(std::string name, const Shared<AssetSource>& source, const std::shared_ptr<const Document>& file)
        : document(std::make_shared<Document>()), _name(std::move(name)), _source(source) {
        document->KeepAlive(file);
    }

    // Writes one node. With a "from" it is laid over its template; without one it is copied member
    // by member, and its children come through here again, since each may have a "from" of its
    // own.
    void Object(Value node, std::string_view name) {
        Value from = node.Find("from");
        if (!from.IsNone()) return Over(BaseOf(from), node, name);
        document->Begin(ValueKind::record, name);
        for (Value member : node)
            if (member.Name() != "children")
                document->Put(member, member.Name());
            else {
                document->Begin(ValueKind::list, "children");
                for (Value child : member) Object(child, {});
                document->End();
            }
        document->End();
    }

    std::shared_ptr<Document> document;

private:
    Value BaseOf(Value from) {
        auto found = std::static_pointer_cast<Template>(Resources::LoadNamed(_source, from.Text(), typeid(Template)));
        // The Value returned belongs to the template's document, while `found` goes away on
        // return. This keeps that document for as long as the merged one lives.
        document->KeepAlive(found->Content());
        return found->Content()->Root();
    }

    // `base` has no "from" left anywhere; `changes` may.
    void Over(Value base, Value changes, std::string_view name) {
        // Goes through the base first, in its own order, and then adds what only the changes have.
        // A base with name, rect and children under changes with from, rect and tag gives name,
        // the merged rect, children, tag.
        document->Begin(ValueKind::record, name);
        for (Value member : base) {
            Value change = changes.Find(member.Name());
            if (member.Name() == "children")
                Children(member, change);
            else if (Has(changes, member.Name()))
                Member(member, change, member.Name());
            else
                document->Put(member, member.Name());
        }
        for (Value member : changes) {
            // The "from" is worked in by now, and members that the base has too were written by
            // the loop above.
            if (member.Name() == "from" || Has(base, member.Name())) continue;
            if (member.Name() == "children")
                Children({}, member);
            else
                document->Put(member, member.Name());
        }
        document->End();
    }

    void Member(Value base, Value change, std::string_view name) {
        // Only a record over a record is merged. In any other case, a list over a list too, the
        // change replaces the whole value: {anchor, at} under {at} keeps its anchor, but the two
        // numbers of "at" are not mixed.
        if (base.Kind() != ValueKind::record || change.Kind() != ValueKind::record) return document->Put(change, name);
        document->Begin(ValueKind::record, name);
        for (Value member : base)
            if (Has(change, member.Name()))
                Member(member, change.Find(member.Name()), member.Name());
            else
                document->Put(member, member.Name());
        for (Value member : change)
            if (!Has(base, member.Name())) document->Put(member, member.Name());
        document->End();
    }

    // Keeps the template's children in their order. One without a change of its name is copied, a
    // change without "from" is laid over it, and a change with "from" takes its place altogether.
    // Template children A and B under changes B and C give A, the merged B, then C.
    void Children(Value base, Value changes) {
        document->Begin(ValueKind::list, "children");
        for (Value child : base) {
            Value change = Named(changes, child.Find("name").View());
            if (change.IsNone())
                document->Put(child, {});
            else if (change.Find("from").IsNone())
                Over(child, change, {});
            else
                Object(change, {});
        }
        for (Value change : changes)
            if (Named(base, change.Find("name").View()).IsNone()) {
                // This makes a misspelled name visible, which would otherwise just turn up as one
                // more object. The child is added all the same.
                if (!Has(change, "from") && !Has(change, "rect"))
                    Report::Warning(_name + ": the template has no child \"" + change.Find("name").Text() +
                                    "\"; one that is new has a \"rect\"");
                Object(change, {});
            }
        document->End();
    }

    static bool Has(Value record, std::string_view name) {
        for (Value member : record)
            if (member.Name() == name) return true;
        return false;
    }
    static Value Named(Value children, std::string_view name) {
        // Where several children share a name, the first one counts.
        for (Value child : children)
            if (child.Find("name").View() == name) return child;
        return {};
    }

    std::string _name;
    Shared<AssetSource> _source;
};

// One list for each thread: two threads may read the same file at once without it containing
// itself.
thread_local std::vector<std::string> open; // files that are being read, to find one that contains itself
} // namespace

template <class T> Shared<Asset> ReadLayout(const AssetFile& file) {
    std::string full = file.name + file.ending;
    // If a takes from b and b takes from a, the second read of a finds the first one still in the
    // list.
    if (std::ranges::find(open, full) != open.end()) throw FatalError("contains itself");
    open.push_back(full);
    // Takes the name off on every way out, exceptions included. A name left behind would make the
    // next read of that file on this thread fail as a circle.
    struct Close {
        ~Close() { open.pop_back(); }
    } close;
    auto parsed = Document::Parse(file.bytes);
    if (parsed->Root().Kind() != ValueKind::record) throw FatalError("an object in braces is wanted");
    Merger merger(full, file.source, parsed);
    merger.Object(parsed->Root(), {});
    auto layout = std::make_shared<T>();
    layout->_document = merger.document;
    layout->_source = file.source;
    return layout;
}
static const bool scenes = AssetKinds::Add<SceneFile>({".scene"}, ReadLayout<SceneFile>);
static const bool templates = AssetKinds::Add<Template>({".template"}, ReadLayout<Template>);

std::unique_ptr<SceneObject> LayoutFile::Read() const {
    return SceneReader(*this).Read();
}

// Objects belong to the main thread, also when somebody in the background was the last one to need the file.
Template::~Template() {
    // The second lambda owns the objects, so they go when it does. The shared_ptr lets that lambda
    // be copied, which a unique_ptr would forbid.
    if (_original && Background::IsHere())
        Background::Run([] {}, [original = std::shared_ptr<SceneObject>(std::move(_original))] {});
}

Ref<SceneObject> Template::Make(Ref<SceneObject> parent) {
    // The first call builds the tree; it stays apart as the pattern, and callers only get clones
    // of it.
    if (!_original) _original = Read();
    return _original->Clone(parent);
}
