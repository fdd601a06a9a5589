/*
 * Reads animation clips from their files and sets their values on objects. Read makes one track
 * for each property of each object path and checks it, so that Track::Apply can rely on at least
 * one key and on times that never go back. Apply then finds the two keys around a time, blends
 * their numbers and writes the result to the property. The numbers of a key share one array, whose
 * meaning depends on the property, so ReadValue and Apply must agree on it.
 */
#include "engine/motion/AnimationClip.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/WorldPicture.h"
#include "engine/motion/MotionFiles.h"
#include "engine/scene/SceneObject.h"

#include <algorithm>

// ---- from the file
namespace {
using Clip = AnimationClip;
using Property = AnimationClip::Property;

// Takes what a key of a file gives for its property.
void ReadValue(Value from, Property property, Clip::Key& key, const Shared<AssetSource>& source) {
    float* value = key.value.data();
    bool isList = from.Kind() == ValueKind::list;
    switch (property) {
    case Property::at: return engine::ReadNumbers(from, value, 2, 3);
    case Property::size: return engine::ReadNumbers(from, value, 2, 2);
    case Property::turn:
        if (isList) return engine::ReadNumbers(from, value, 3, 3);
        // A single number is the turn about z, the third place of the array.
        value[2] = float(from.Number());
        return;
    case Property::scale:
        // Depth keeps its size unless a list gives a third number; a single number scales width
        // and height alike.
        value[2] = 1;
        if (isList) return engine::ReadNumbers(from, value, 2, 3);
        value[0] = value[1] = float(from.Number());
        return;
    case Property::color: {
        Color color;
        engine::ReadColor(from, color);
        key.value = {color.r, color.g, color.b, color.a};
        return;
    }
    case Property::alpha: value[0] = float(from.Number()); return;
    case Property::active: value[0] = from.Boolean(); return;
    case Property::sprite:
        // Without a sprite the key keeps its empty one, and Apply then clears the picture.
        if (!from.IsNone()) key.sprite = engine::FindPart<Sprite>(from, source);
        return;
    }
}

Clip::Key ReadKey(Value from, Property property, Ease ease, const Shared<AssetSource>& source) {
    if (from.Kind() != ValueKind::list || from.Size() < 2 || from.Size() > 3)
        throw FatalError("a key is [time, value] or [time, value, ease]");
    Clip::Key key;
    key.time = engine::ReadTime(from.At(0));
    ReadValue(from.At(1), property, key, source);
    // A number beyond the range of a float has become infinite by now, and would spoil every blend
    // with it.
    for (float number : key.value)
        if (!std::isfinite(number)) throw FatalError("a number is too large");
    // The ease of a key shapes the way to it from the key before, not the way on from it.
    key.ease = from.Size() == 3 ? engine::ReadName<Ease>(from.At(2), "ease") : ease;
    return key;
}

Clip::Call ReadCall(Value from) {
    if (from.Kind() != ValueKind::list || from.Size() < 2 || from.Size() > 3)
        throw FatalError("a call is [time, method] or [time, method, text]");
    Clip::Call call{engine::ReadTime(from.At(0)), from.At(1).Text(), {}};
    if (from.Size() == 3) call.text = from.At(2).Text();
    return call;
}
} // namespace

Shared<AnimationClip> AnimationClip::Read(std::string name, Value from, const Shared<AssetSource>& source) {
    engine::CheckMembers(from, {"length", "loop", "ease", "keys", "calls"});
    auto clip = std::make_shared<AnimationClip>();
    clip->name = std::move(name);
    clip->loops = from.Find("loop").Boolean();
    Value usual = from.Find("ease");
    Ease ease = usual.IsNone() ? Ease::sineInOut : engine::ReadName<Ease>(usual, "ease");

    // The names of the outer level are the paths of objects, those of the inner level their
    // properties.
    for (Value object : from.Find("keys"))
        for (Value property : object) {
            Track track{std::string(object.Name()), engine::ReadName<Property>(property.Name(), "property"), {}};
            for (Value key : property) track.keys.push_back(ReadKey(key, track.property, ease, source));
            if (track.keys.empty()) throw FatalError(track.path + ": " + std::string(property.Name()) + " has no key");
            // Equal times may stand side by side and make a jump: with two keys at 1, the value
            // runs towards the first and is that of the second from 1 on.
            if (!std::ranges::is_sorted(track.keys, {}, &Key::time))
                throw FatalError(track.path + ": the times of " + std::string(property.Name()) + " go back");
            clip->length = std::max(clip->length, track.keys.back().time);
            clip->tracks.push_back(std::move(track));
        }
    for (Value call : from.Find("calls")) {
        clip->calls.push_back(ReadCall(call));
        clip->length = std::max(clip->length, clip->calls.back().time);
    }
    // A length may only add time at the end, in which the last values hold: keys up to 2 and a
    // length of 3 leave one second of rest.
    if (Value length = from.Find("length"); !length.IsNone()) {
        if (engine::ReadTime(length) < clip->length) throw FatalError("it has keys behind its length");
        clip->length = engine::ReadTime(length);
    }
    std::ranges::sort(clip->tracks, {}, &Track::property); // an alpha counts more than that of a colour
    return clip;
}

// The variable is there for its initializer, which registers the file ending before anything is
// loaded by it.
static const bool clips = AssetKinds::Add<AnimationClip>({".clip"},
    [](const AssetFile& file) { return Clip::Read(file.name, Document::Parse(file.bytes)->Root(), file.source); });

// ---- onto the objects; what stays the same is not written, so that the frame need not be drawn anew
static void SetAlpha(SceneObject& object, float alpha) {
    // A group comes first, since its alpha also covers what lies below the object. An object with
    // neither group nor graphic gets a group, which the next call finds here.
    if (auto group = object.Get<CanvasGroup>())
        group->alpha = alpha;
    else if (auto* graphic = object.GetGraphic())
        graphic->SetAlpha(alpha);
    else
        object.Add<CanvasGroup>()->alpha = alpha;
}

// The room that a wide window has on each side of the column.
static float RoomBeside(const SceneObject& object) {
    // The nearest object above that reports such room decides; the object itself isn't asked.
    for (auto above = object.Parent(); above; above = above->Parent())
        if (const float both = above->BesideColumn(); both > 0) return both / 2;
    return 0;
}

void AnimationClip::Track::Apply(SceneObject& object, float time) const {
    // The first key later than the time, so the one before it is at or before the time. Ahead of
    // the first key its value holds, behind the last key that of the last.
    auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
    const Key& from = next == keys.begin() ? *next : next[-1];
    auto value = from.value;
    if (next != keys.begin() && next != keys.end()) {
        // The two times differ here, since the next key is later than the time and the other is
        // not, so this never divides by zero. With keys at 0 and 2, time 1 gives 0.5 before
        // easing.
        auto part = float(engine::Eased(next->ease, (time - from.time) / (next->time - from.time)));
        for (size_t i = 0; i < value.size(); ++i) value[i] += (next->value[i] - value[i]) * part;
    }
    Vector2 flat(value[0], value[1]);
    Vector3 vector(value[0], value[1], value[2]);
    switch (property) {
    case Property::at:
        // The third number of a position is no depth but a share of the room beside the column:
        // with 100 units on each side, -1 moves the object 100 to the left.
        if (vector.z != 0) flat.x += vector.z * RoomBeside(object);
        object.SetAt(flat);
        break;
    case Property::turn: object.SetAngles(vector); break;
    case Property::scale: object.SetScale(vector); break;
    case Property::size: object.SetSizeDelta(flat); break;
    case Property::color:
        if (auto* graphic = object.GetGraphic()) graphic->color = Color{value[0], value[1], value[2], value[3]};
        break;
    case Property::alpha: SetAlpha(object, value[0]); break;
    // Sprites can't be blended: the one of the earlier key stays until the next key's time.
    case Property::sprite:
        if (auto image = object.Get<Image>(); image && image->sprite.Get() != from.sprite)
            image->sprite = from.sprite;
        else if (auto picture = object.Get<WorldPicture>())
            picture->sprite = from.sprite;
        break;
    // Taken from the key and not from the blended value, which would be above 0 soon after an
    // "off" key that leads to an "on".
    case Property::active: object.SetActive(from.value[0] != 0); break;
    }
}
