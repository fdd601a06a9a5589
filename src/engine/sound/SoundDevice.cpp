#include "engine/sound/SoundDevice.h"
#include "engine/core/Report.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <array>
#include <cstdlib>
#include <dlfcn.h>
#include <thread>

namespace {
constexpr size_t blockLength = 512; // samples that are mixed at a time
constexpr int fewestBlocks = 4, mostBlocks = 16;

struct CloseDevice {
    void operator()(ALCdevice* device) const { alcCloseDevice(device); }
};
struct DestroyContext {
    void operator()(ALCcontext* context) const {
        alcMakeContextCurrent(nullptr);
        alcDestroyContext(context);
    }
};

void SayNothing(const char* file, int line, const char* function, int error, const char* format, ...) {}

// Without a sound card, OpenAL and ALSA below it would fill the console. The game says so itself, in one sentence.
ALCdevice* OpenCard() {
    setenv("ALSOFT_LOGLEVEL", "0", 0);
    if (void* alsa = dlopen("libasound.so.2", RTLD_LAZY)) // as OpenAL does
        if (void* setHandler = dlsym(alsa, "snd_lib_error_set_handler"))
            reinterpret_cast<int (*)(decltype(&SayNothing))>(setHandler)(SayNothing);
    return alcOpenDevice(nullptr);
}
} // namespace

// One source that never ends: blocks of mixed sound wait in its queue.
struct SoundDevice::State {
    State(SoundMixer& mixer, Kind kind);
    void Feed();
    void Queue(ALuint buffer);

    SoundMixer& mixer;
    std::unique_ptr<ALCdevice, CloseDevice> device;
    std::unique_ptr<ALCcontext, DestroyContext> context;
    ALuint source = 0;
    int blocks = 0;
    std::jthread feeder;
};

SoundDevice::State::State(SoundMixer& mixer, Kind kind)
    : mixer(mixer), device(kind == Kind::card ? OpenCard() : alcLoopbackOpenDeviceSOFT(nullptr)) {
    if (!device) throw FatalError("no sound card can be opened");
    std::vector<ALCint> wishes{ALC_FREQUENCY, SoundMixer::rate, ALC_HRTF_SOFT, ALC_FALSE};
    if (kind == Kind::memory)
        wishes.insert(wishes.end(), {ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT, ALC_FLOAT_SOFT});
    wishes.push_back(0);
    context.reset(alcCreateContext(device.get(), wishes.data()));
    if (!context || !alcMakeContextCurrent(context.get())) throw FatalError("the sound card takes no sound");

    alGenSources(1, &source);
    alSourcei(source, AL_DIRECT_CHANNELS_SOFT, AL_TRUE); // left stays left, at full volume
    if (alGetError() != AL_NO_ERROR) throw FatalError("the sound card gives no source");
    Feed();
}

void SoundDevice::State::Queue(ALuint buffer) {
    std::array<float, blockLength * 2> stereo;
    mixer.Mix(stereo);
    alBufferData(buffer, AL_FORMAT_STEREO_FLOAT32, stereo.data(), sizeof stereo, SoundMixer::rate);
    alSourceQueueBuffers(source, 1, &buffer);
}

void SoundDevice::State::Feed() {
    ALint played = 0, state = 0;
    alGetSourcei(source, AL_SOURCE_STATE, &state);
    alGetSourcei(source, AL_BUFFERS_PROCESSED, &played);
    for (; played > 0; --played) {
        ALuint buffer = 0;
        alSourceUnqueueBuffers(source, 1, &buffer);
        Queue(buffer);
    }
    if (state == AL_PLAYING) return;
    // It starts, or it ran dry: then the card takes more at a time than was waiting.
    for (int wanted = std::clamp(blocks + 1, fewestBlocks, mostBlocks); blocks < wanted; ++blocks) {
        ALuint buffer = 0;
        alGenBuffers(1, &buffer);
        Queue(buffer);
    }
    alSourcePlay(source);
}

SoundDevice::SoundDevice(SoundMixer& mixer, Kind kind) : _state(std::make_unique<State>(mixer, kind)) {
    if (kind == Kind::memory) return;
    _state->feeder = std::jthread([state = _state.get()](std::stop_token stop) {
        for (; !stop.stop_requested(); std::this_thread::sleep_for(std::chrono::milliseconds(4))) state->Feed();
    });
}

SoundDevice::~SoundDevice() = default;

std::vector<float> SoundDevice::Render(size_t count) {
    std::vector<float> stereo(count * 2);
    for (size_t done = 0; done < count;) {
        size_t length = std::min(blockLength, count - done);
        alcRenderSamplesSOFT(_state->device.get(), &stereo[done * 2], ALCsizei(length));
        _state->Feed();
        done += length;
    }
    return stereo;
}
