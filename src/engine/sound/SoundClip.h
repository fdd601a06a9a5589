#pragma once
#include "engine/files/Asset.h"

#include <algorithm>
#include <atomic>
#include <cstdint>
#include <cstdlib>
#include <functional>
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

// A sound file, ready to play. Only the beginning of a longer one is read at once, and the rest when it plays, some
// seconds before it is heard.
class SoundClip : public Asset {
public:
    int sampleRate = 44100;
    int channels = 1;                                          // 1 or 2
    std::vector<int16_t, engine::LazyMemory<int16_t>> samples; // those of both channels in turn

    size_t SampleCount() const { return std::max(samples.size() / channels, _length); } // of each channel
    size_t ReadyCount() const { return _ready; } // of those, when not all have been read
    double Length() const { return double(SampleCount()) / sampleRate; }
    void ReadOn();               // it begins to play
    void HearAt(size_t sample) { // it may play several times at once
        if (sample <= _heard) return;
        _heard = sample;
        _heard.notify_one();
    }

private:
    friend class SoundFile;
    size_t _length = 0;             // when there are more samples than `samples` has room for, as long as it is silent
    std::atomic<size_t> _heard = 0; // how far it has ever been played
    std::atomic<size_t> _ready = std::numeric_limits<size_t>::max();
    std::function<void(const std::stop_token&)> _readRest; // until it first plays
    std::jthread _reading;                                 // ends before the samples do
};
