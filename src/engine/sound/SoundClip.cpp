#include "engine/sound/SoundClip.h"
#include "engine/core/Report.h"

#include <algorithm>
#include <cstring>
#include <sndfile.h>

namespace {
constexpr sf_count_t longestMinutes = 20; // a small damaged file can hold hours

// The file's bytes, as the library wants to read them.
struct Bytes {
    std::string_view all;
    sf_count_t place = 0;

    static Bytes& From(void* data) { return *static_cast<Bytes*>(data); }
    static sf_count_t Size(void* data) { return sf_count_t(From(data).all.size()); }
    static sf_count_t Tell(void* data) { return From(data).place; }
    static sf_count_t Write(const void*, sf_count_t, void*) { return 0; }
    static sf_count_t Seek(sf_count_t offset, int from, void* data) {
        sf_count_t start = from == SEEK_SET ? 0 : from == SEEK_CUR ? Tell(data) : Size(data);
        return From(data).place = std::clamp<sf_count_t>(start + offset, 0, Size(data));
    }
    static sf_count_t Read(void* target, sf_count_t count, void* data) {
        count = std::clamp<sf_count_t>(count, 0, Size(data) - Tell(data));
        std::memcpy(target, From(data).all.data() + Tell(data), size_t(count));
        From(data).place += count;
        return count;
    }
};

Shared<Asset> ReadSound(const AssetFile& file) {
    Bytes bytes{file.bytes};
    SF_VIRTUAL_IO access{Bytes::Size, Bytes::Seek, Bytes::Read, Bytes::Write, Bytes::Tell};
    SF_INFO info{};
    std::unique_ptr<SNDFILE, int (*)(SNDFILE*)> sound(sf_open_virtual(&access, SFM_READ, &info, &bytes), sf_close);
    if (!sound) throw FatalError(sf_strerror(nullptr));
    if (info.channels < 1 || info.channels > 2) throw FatalError(std::to_string(info.channels) + " channels");
    if (info.samplerate < 1) throw FatalError("no sample rate");
    sf_command(sound.get(), SFC_SET_SCALE_FLOAT_INT_READ, nullptr, SF_TRUE);
    sf_command(sound.get(), SFC_SET_CLIPPING, nullptr, SF_TRUE);

    auto clip = std::make_shared<SoundClip>();
    clip->sampleRate = info.samplerate;
    clip->channels = info.channels;
    const sf_count_t most = longestMinutes * 60 * std::min(info.samplerate, 192000);
    if (info.frames > most) throw FatalError("longer than any sound of the game");
    // Piece by piece, because a damaged head may promise more than there is.
    const size_t promised = size_t(info.frames) * info.channels;
    size_t read = 0;
    while (read < promised) {
        size_t piece = std::min(promised - read, file.bytes.size() * info.channels);
        clip->samples.resize(read + piece);
        sf_count_t count = sf_read_short(sound.get(), &clip->samples[read], sf_count_t(piece));
        if (count <= 0) break;
        read += size_t(count);
    }
    clip->samples.resize(read);
    if (int error = sf_error(sound.get())) throw FatalError(sf_error_number(error));
    if (clip->SampleCount() == 0) throw FatalError("no samples");
    return clip;
}

const bool added = AssetKinds::Add<SoundClip>({".wav", ".ogg", ".mp3", ".flac"}, ReadSound);
} // namespace
