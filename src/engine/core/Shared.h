#pragma once
#include "engine/core/Ref.h"

#include <memory>

// What several hold together: it lives as long as one of them. Using one that holds nothing is an error that ends the
// running call, as with a Ref.
template <class T> class Shared : public std::shared_ptr<T> {
public:
    using std::shared_ptr<T>::shared_ptr;
    Shared(std::shared_ptr<T> other) : std::shared_ptr<T>(std::move(other)) {}

    T* operator->() const {
        if (!*this) engine::ThrowMissing(__PRETTY_FUNCTION__);
        return this->get();
    }
    T& operator*() const { return *operator->(); }
};

// What stands at that place of a list, or nothing where the list has no such place.
template <class List> typename List::value_type AtOrNone(const List& list, int place) {
    return place >= 0 && size_t(place) < list.size() ? list[size_t(place)] : nullptr;
}
