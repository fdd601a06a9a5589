#include "engine/sound/SoundClip.h"
#include "engine/core/Report.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstring>
#include <sndfile.h>
#include <utility>

// A file on its way into a clip.
class SoundFile {
public:
    SoundFile(std::string name, Shared<const std::string> bytes) : _name(std::move(name)), _bytes(std::move(bytes)) {
        SF_VIRTUAL_IO access{Size, Seek, Read, Write, Tell};
        _sound.reset(sf_open_virtual(&access, SFM_READ, &_info, this));
        if (!_sound) throw FatalError(sf_strerror(nullptr));
        if (_info.channels < 1 || _info.channels > 2) throw FatalError(std::to_string(_info.channels) + " channels");
        if (_info.samplerate < 1) throw FatalError("no sample rate");
        const sf_count_t most =
            std::min(longestMinutes * 60 * std::min(_info.samplerate, 192000), Size(this) * mostInByte);
        if (_info.frames < 0 || _info.frames > most) throw FatalError("longer than any sound of the game");
    }

    // A sound that can't be read is a warning, not an error: the game goes on without it.
    static Shared<Asset> ReadOrWarn(const AssetFile& file) {
        try {
            return ReadClip(file);
        } catch (const FatalError& error) {
            Report::Warning(file.name + file.ending + " is damaged: " + error.what());
            auto silence = std::make_shared<SoundClip>();
            silence->samples.resize(silence->sampleRate);
            return silence;
        }
    }

private:
    static Shared<Asset> ReadClip(const AssetFile& asset) {
        const std::string name = asset.name + asset.ending;
        const Shared<const std::string> bytes = std::make_shared<const std::string>(asset.bytes);
        SoundFile file(name, bytes);
        auto clip = std::make_shared<SoundClip>();
        const size_t length = size_t(file._info.frames), first = size_t(file._info.samplerate) / 4 + 1;
        clip->sampleRate = file._info.samplerate;
        clip->channels = file._info.channels;
        clip->samples.resize(std::min(first, length) * clip->channels);
        const size_t read = file.ReadTo(*clip, std::min(first, length));
        if (int error = sf_error(file._sound.get())) throw FatalError(sf_error_number(error));
        if (read == 0) throw FatalError("no samples");
        if (read < first || read == length) {
            clip->samples.resize(read * clip->channels); // a damaged head may promise more than there is
            return clip;
        }
        clip->_length = length;
        clip->_ready = read;
        // Most clips wait long for their moment, and many never have one: till then only the bytes are kept.
        clip->_readRest = [clip = clip.get(), read, name, bytes](const std::stop_token& stop) {
            Guard([&] {
                SoundFile file(name, bytes);
                file.PassOver(read);
                file.ReadRest(*clip, stop);
            });
            clip->_ready = clip->_length;
        };
        return clip;
    }

    static constexpr sf_count_t longestMinutes = 20, mostInByte = 8192; // a small damaged file can promise hours

    // Returns how many samples are there then. They are read as fractions: for whole numbers, the library would first
    // look for the loudest sample of the file.
    size_t ReadTo(SoundClip& clip, size_t end) {
        std::array<float, 4096> piece;
        const size_t most = piece.size() / clip.channels;
        while (_read < end) {
            const auto count = sf_readf_float(_sound.get(), piece.data(), sf_count_t(std::min(end - _read, most)));
            if (count <= 0) break;
            std::transform(piece.begin(), piece.begin() + count * clip.channels, &clip.samples[_read * clip.channels],
                [](float sample) { return int16_t(std::lrint(std::clamp(sample * 32768, -32768.f, 32767.f))); });
            _read += size_t(count);
        }
        return _read;
    }
    // The first samples, which are in the clip already. Some formats can't be read from the middle on without a click.
    void PassOver(size_t count) {
        std::array<float, 4096> piece;
        const size_t most = piece.size() / size_t(_info.channels);
        for (sf_count_t passed = 1; _read < count && passed > 0; _read += size_t(passed))
            passed = sf_readf_float(_sound.get(), piece.data(), sf_count_t(std::min(count - _read, most)));
    }
    void ReadRest(SoundClip& clip, const std::stop_token& stop) {
        const size_t second = size_t(clip.sampleRate), ahead = 10 * second, length = clip.SampleCount();
        const std::stop_callback wake(stop, [&] { clip.HearAt(length); });
        while (_read < length && !stop.stop_requested()) {
            for (size_t heard = clip._heard; _read > heard + ahead; heard = clip._heard) clip._heard.wait(heard);
            const size_t end = std::min(_read + second / 4 + 1, length);
            if (ReadTo(clip, end) < end) {
                Report::Warning(_name + " is damaged: it ends in silence");
                break;
            }
            clip._ready = _read;
        }
    }

    // The bytes, as the library wants to read them.
    static SoundFile& From(void* data) { return *static_cast<SoundFile*>(data); }
    static sf_count_t Size(void* data) { return sf_count_t(From(data)._bytes->size()); }
    static sf_count_t Tell(void* data) { return From(data)._place; }
    static sf_count_t Write(const void*, sf_count_t, void*) { return 0; }
    static sf_count_t Seek(sf_count_t offset, int from, void* data) {
        const sf_count_t start = from == SEEK_SET ? 0 : from == SEEK_CUR ? Tell(data) : Size(data);
        return From(data)._place = std::clamp<sf_count_t>(start + offset, 0, Size(data));
    }
    static sf_count_t Read(void* target, sf_count_t count, void* data) {
        count = std::clamp<sf_count_t>(count, 0, Size(data) - Tell(data));
        std::memcpy(target, From(data)._bytes->data() + Tell(data), size_t(count));
        From(data)._place += count;
        return count;
    }

    std::string _name;
    Shared<const std::string> _bytes;
    sf_count_t _place = 0;
    size_t _read = 0; // samples of each channel
    SF_INFO _info{};
    std::unique_ptr<SNDFILE, int (*)(SNDFILE*)> _sound{nullptr, sf_close};
};

void SoundClip::ReadOn() {
    auto read = std::exchange(_readRest, nullptr);
    if (!read) return;
    const bool goesOn = Guard([&] {
        samples.resize(_length * size_t(channels));
        _reading = std::jthread(read);
    });
    if (goesOn) return;
    _length = 0; // it ends with what there is room for
    _ready = SampleCount();
}

static const bool added = AssetKinds::Add<SoundClip>({".wav", ".ogg", ".mp3", ".flac"}, SoundFile::ReadOrWarn);
