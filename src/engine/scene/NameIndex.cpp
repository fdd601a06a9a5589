/*
 * Keeps objects in a fixed table of doubly linked lists, chosen by the hash of the name. The links
 * are members of the objects themselves, so adding and removing allocate nothing and need no
 * search. Different names can share a list, which is why Find compares the name as well.
 */
#include "engine/scene/NameIndex.h"
#include "engine/scene/SceneObject.h"

namespace {
struct Bucket {
    SceneObject *first = nullptr, *last = nullptr;
};
Bucket buckets[4096];

Bucket& BucketOf(std::string_view name) {
    return buckets[std::hash<std::string_view>()(name) % std::size(buckets)];
}
} // namespace

// Goes to the end of the list, which keeps the order that Find promises.
void NameIndex::Add(SceneObject& object) {
    Bucket& bucket = BucketOf(object._name);
    object._previousOfName = bucket.last;
    object._nextOfName = nullptr;
    (bucket.last ? bucket.last->_nextOfName : bucket.first) = &object;
    bucket.last = &object;
}

// The list is found through the present name, so an object must be removed before its name changes
// and added again afterwards.
void NameIndex::Remove(SceneObject& object) {
    Bucket& bucket = BucketOf(object._name);
    (object._previousOfName ? object._previousOfName->_nextOfName : bucket.first) = object._nextOfName;
    (object._nextOfName ? object._nextOfName->_previousOfName : bucket.last) = object._previousOfName;
}

SceneObject* NameIndex::First(std::string_view name) {
    return BucketOf(name).first;
}
SceneObject* NameIndex::Next(const SceneObject& object) {
    return object._nextOfName;
}
bool NameIndex::HasName(const SceneObject& object, std::string_view name) {
    return object._name == name;
}
