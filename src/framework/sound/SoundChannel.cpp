/*
 * Plays sounds on a fixed set of sources and finds them again by serial. PlaySound refills one
 * entry and moves it to the end, and ChooseEntry relies on that order from oldest to newest start.
 * A source's volume is the channel's times the entry's own. A fade lowers the channel's part frame
 * by frame; StopSoundAll and ClearChannelFadeOut call each other, so that a stop ends a fade and
 * an ended fade stops the sounds.
 */
#include "framework/sound/SoundChannel.h"
#include "framework/util/Util.h"

namespace Kesh {
CLASS(SoundChannel)

void SoundChannel::Initialize(int channel, int firstserial) {
    if (isInitialized)
        return Log::Warning("すでに初期化済み channel:{0} hierarchy:{1}", channel, Util::GetHierarchyPath(Object()));
    isInitialized = true;
    nextSerial = firstserial;
    for (int i = 0; i < channel; ++i) entryList.push_back({Object()->Add<SoundSource>()});
}

void SoundChannel::SetChannelVolume(float volume) {
    mChannelVolume = Util::Clamp(volume, 0.f, 1.f);
    for (Entry& entry : entryList) entry.audioSource->volume = mChannelVolume * entry.volume;
}

void SoundChannel::SetChannelPitch(float pitch) {
    mChannelPitch = std::max(pitch, 0.f);
    for (Entry& entry : entryList) entry.audioSource->pitch = mChannelPitch;
}

int SoundChannel::PlaySound(const Shared<SoundClip>& clip, bool loop, float delay) {
    if (!clip) return -1;
    ReleaseIdleClips();
    auto entry = ChooseEntry();
    auto source = entry->audioSource;
    source->Stop();
    entry->serial = nextSerial++;
    entry->volume = 1;
    source->clip = clip;
    source->loop = loop;
    source->volume = mChannelVolume;
    source->Play(delay);
    // With B chosen, A B C becomes A C B. The iterator then points at C, so the serial is read
    // from the back.
    std::rotate(entry, entry + 1, entryList.end());
    return entryList.back().serial;
}

std::vector<SoundChannel::Entry>::iterator SoundChannel::ChooseEntry() {
    auto idle = std::ranges::find_if(entryList, [](Entry& entry) { return !entry.audioSource->IsPlaying(); });
    if (idle != entryList.end()) return idle;
    // With loop, shot, shot, loop all busy, the search from the end finds the second shot. base()
    // lies one past it, hence the prev below.
    auto last =
        std::find_if(entryList.rbegin(), entryList.rend(), [](const Entry& entry) { return !entry.audioSource->loop; });
    return last == entryList.rend() ? entryList.begin() : std::prev(last.base());
}

void SoundChannel::ReleaseIdleClips() {
    for (Entry& entry : entryList)
        if (!entry.audioSource->IsPlaying()) entry.audioSource->clip = nullptr;
}

void SoundChannel::StopSound(int serial) {
    auto entry = std::ranges::find(entryList, serial, &Entry::serial);
    // Entries that have never played hold -1, so the -1 of a start without a clip would otherwise
    // match one of them.
    if (serial < 0 || entry == entryList.end()) return;
    entry->audioSource->loop = false;
    entry->audioSource->Stop();
}

void SoundChannel::StopSoundAll() {
    for (Entry& entry : entryList) entry.audioSource->Stop();
    ClearChannelFadeOut();
    ReleaseIdleClips();
}

void SoundChannel::ChannelVolumeFadeOut(float duration, Action<> endfadeout) {
    // Ends an earlier fade and brings its volume back; otherwise a half-faded volume would be
    // saved as the one to return to.
    ClearChannelFadeOut();
    channelVolumeBeforeFadeOut = mChannelVolume;
    channelFadeOutCoroutine.Start(FadeOut(duration, std::move(endfadeout)));
}

void SoundChannel::ClearChannelFadeOut() {
    if (channelFadeOutCoroutine.Count() == 0) return;
    // Has to be empty before StopSoundAll, which calls this method again and must find no fade.
    // The volume comes back last, when the sounds have stopped and can't be heard at it.
    channelFadeOutCoroutine.Clear();
    StopSoundAll();
    SetChannelVolume(channelVolumeBeforeFadeOut);
}

Routine SoundChannel::FadeOut(float duration, Action<> endfadeout) {
    duration = std::max(duration, 0.001f);
    const double start = Clock::RealSeconds();
    const float before = channelVolumeBeforeFadeOut;
    for (float passed = 0; passed < duration; passed = float(Clock::RealSeconds() - start)) {
        // From 0.8 over 2 seconds, half a second in gives 0.8 - 0.4 * 0.5 = 0.6.
        SetChannelVolume(before - before / duration * passed);
        co_await NextFrame();
    }
    ClearChannelFadeOut();
    endfadeout();
}

// An entry keeps its serial after its sound has ended, so the source is asked as well. The pointer
// leads into entryList, where the next PlaySound may move another entry to that place.
SoundChannel::Entry* SoundChannel::GetPlayingEntryFromSerial(int serial) {
    for (Entry& entry : entryList)
        if (entry.serial == serial && entry.audioSource->IsPlaying()) return &entry;
    return nullptr;
}

float SoundChannel::GetVolume(int serial) {
    const Entry* entry = GetPlayingEntryFromSerial(serial);
    return entry ? entry->volume : 0;
}

void SoundChannel::SetVolume(int serial, float volume) {
    Entry* entry = GetPlayingEntryFromSerial(serial);
    if (!entry) return;
    entry->volume = volume;
    entry->audioSource->volume = mChannelVolume * volume;
}

bool SoundChannel::IsPlayingAnySound() const {
    return std::ranges::any_of(entryList, [](const Entry& entry) { return entry.audioSource->IsPlaying(); });
}

bool SoundChannel::IsPlayingAudioClip(const Shared<SoundClip>& clip, bool same_instance) const {
    return clip && std::ranges::any_of(entryList, [&](const Entry& entry) {
        return entry.audioSource->IsPlaying() && CompareAudioClip(entry.audioSource->clip, clip, same_instance);
    });
}

bool SoundChannel::CompareAudioClip(const Shared<SoundClip>& c1, const Shared<SoundClip>& c2, bool same_instance) {
    return same_instance ? c1 == c2 : SimilarAudioClip(c1, c2);
}

// One piece of music may be there twice: built in, and in a bundle at another path.
static std::string_view FileName(const SoundClip& clip) {
    // Without a slash, npos + 1 wraps to 0 and the whole name is kept.
    return std::string_view(clip.name).substr(clip.name.rfind('/') + 1);
}

bool SoundChannel::SimilarAudioClip(const Shared<SoundClip>& c1, const Shared<SoundClip>& c2) {
    if (!c1 || !c2 || c1 == c2) return c1 == c2;
    return FileName(*c1) == FileName(*c2) && c1->Length() == c2->Length() && c1->sampleRate == c2->sampleRate &&
           c1->SampleCount() == c2->SampleCount();
}

} // namespace Kesh
