#pragma once
#include "engine/files/Asset.h"

#include <atomic>
#include <cstdint>
#include <cstdlib>
#include <limits>
#include <new>
#include <thread>

namespace engine {
// Memory that the system clears when it is touched, not before: ten megabytes cost nothing at first.
template <class T> struct LazyMemory {
    using value_type = T;
    T* allocate(size_t count) {
        if (void* memory = std::calloc(count, sizeof(T))) return static_cast<T*>(memory);
        throw std::bad_alloc();
    }
    void deallocate(T* memory, size_t) { std::free(memory); }
    void construct(T*) {}
    template <class Value> void construct(T* place, Value&& value) { *place = std::forward<Value>(value); }
    bool operator==(const LazyMemory&) const = default;
};
} // namespace engine

// A sound file, ready to play. Of a piece of music only the beginning is read at once, and the rest some seconds before
// it is heard.
class SoundClip : public Asset {
public:
    int sampleRate = 44100;
    int channels = 1;                                          // 1 or 2
    std::vector<int16_t, engine::LazyMemory<int16_t>> samples; // those of both channels in turn

    size_t SampleCount() const { return samples.size() / channels; } // of each channel
    size_t ReadyCount() const { return _ready; }                     // of those, when not all have been read
    double Length() const { return double(SampleCount()) / sampleRate; }
    void HearAt(size_t sample) { // it may play several times at once
        if (sample <= _heard) return;
        _heard = sample;
        _heard.notify_one();
    }

private:
    friend class SoundFile;
    std::atomic<size_t> _heard = 0; // how far it has ever been played
    std::atomic<size_t> _ready = std::numeric_limits<size_t>::max();
    std::jthread _reading; // ends before the samples do
};
