#include "engine/files/Resources.h"
#include "engine/scene/LayoutFile.h"

// What a file can build on: "from": "Part".
struct OnePart : AssetSource {
    std::optional<std::string> Read(const std::string& path) override {
        if (!Has(path)) return std::nullopt;
        return R"({"name": "Part", "rect": {"size": [10, 20]}, "Image": {"fillAmount": 0.5},
                   "children": [{"name": "Text", "Text": {"text": "文"}}, {"name": "Empty"}]})";
    }
    bool Has(const std::string& path) override { return path == "Part.template"; }
};

// Any bytes are a template whose objects can be made, or a FatalError.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    static const Shared<AssetSource> source = std::make_shared<OnePart>();
    std::string bytes(reinterpret_cast<const char*>(data), size);
    try {
        auto file = AssetKinds::Find(typeid(Template))->read({"fuzz", ".template", bytes, source});
        std::static_pointer_cast<Template>(file)->Read();
    } catch (const FatalError&) {
    }
    return 0;
}
