// Pictures as files. What kind of file it is, its bytes tell, not its ending.
#include "engine/core/Report.h"
#include "engine/draw/Picture.h"

#include <SDL_image.h>
#include <algorithm>
#include <memory>
#include <webp/decode.h>

// Check compares both sides with the largest one before it multiplies them, and 8192 x 8192 still
// fits into an int.
static constexpr int mostPixels = 4096 * 4096;

static uint32_t Premultiplied(uint32_t pixel) {
    const uint32_t alpha = pixel >> 24;
    if (alpha == 255) return pixel;
    // Adding 127 rounds to the nearest: 100 at alpha 128 becomes (12800 + 127) / 255 = 50.
    auto part = [&](int shift) { return ((pixel >> shift & 255) * alpha + 127) / 255 << shift; };
    return alpha << 24 | part(16) | part(8) | part(0);
}

// The way back from Premultiplied: 50 at alpha 128 becomes (12750 + 64) / 128 = 100. Alpha 0 is
// returned early because it cannot be divided by, and the limit of 255 is for a part that is
// larger than its alpha.
static uint32_t Plain(uint32_t pixel) {
    const uint32_t alpha = pixel >> 24;
    if (alpha == 255 || alpha == 0) return pixel;
    auto part = [&](int shift) { return std::min(255u, ((pixel >> shift & 255) * 255 + alpha / 2) / alpha) << shift; };
    return alpha << 24 | part(16) | part(8) | part(0);
}

using SdlSurface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

// Reads a number with its highest byte first. Past the end at() throws out_of_range, which
// Picture::Read turns into a FatalError. Four bytes with the top bit set give a negative number,
// which Check refuses.
static int Number(std::string_view bytes, size_t at, int length) {
    int result = 0;
    for (int i = 0; i < length; ++i) result = result << 8 | uint8_t(bytes.at(at + i));
    return result;
}

struct Size {
    int width, height;
};

// The size stands in the file's head. It is looked at first, so that no file can ask for gigabytes.
static void Check(Size size) {
    const auto [width, height] = size;
    if (width < 1 || height < 1 || width > Picture::largestSide || height > Picture::largestSide ||
        width * height > mostPixels)
        throw FatalError("a picture of " + std::to_string(width) + " x " + std::to_string(height) + " pixels");
}

// The width comes after the 8 bytes of the signature and the length and type of the first chunk, 4
// bytes each.
static Size PngSize(std::string_view bytes) {
    return {Number(bytes, 16, 4), Number(bytes, 20, 4)};
}

static Size JpegSize(std::string_view bytes) {
    // Goes from segment to segment, after the 2 bytes that begin the file. A length counts its own
    // 2 bytes but not the marker: a length of 16 at place 2 leads to place 20. Each step is at
    // least 2, so without a frame the loop ends with the exception from Number.
    for (size_t at = 2;; at += 2 + Number(bytes, at + 2, 2)) {
        const int marker = Number(bytes, at + 1, 1);
        // c4, c8 and cc lie among the frame markers but begin no frame.
        const bool isFrame = marker >= 0xc0 && marker <= 0xcf && marker != 0xc4 && marker != 0xc8 && marker != 0xcc;
        if (isFrame) return {Number(bytes, at + 7, 2), Number(bytes, at + 5, 2)};
    }
}

// The decoder fills a cut off one with grey and says nothing.
static bool HasJpegEnd(std::string_view bytes) {
    // Some bytes may follow the end marker, so it is searched for in the last 64.
    return bytes.substr(bytes.size() - std::min<size_t>(bytes.size(), 64)).find("\xff\xd9") != bytes.npos;
}

static SdlSurface Decode(std::string_view bytes) {
    [[maybe_unused]] static const int once = IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG); // not while two threads read
    const bool isPng = bytes.starts_with("\x89PNG"), isJpeg = bytes.starts_with("\xff\xd8");
    if (!isPng && !(isJpeg && HasJpegEnd(bytes))) throw FatalError("no whole PNG, JPEG or WebP picture");
    Check(isPng ? PngSize(bytes) : JpegSize(bytes));
    SDL_RWops* file = SDL_RWFromConstMem(bytes.data(), int(bytes.size()));
    SdlSurface decoded(isPng ? IMG_LoadPNG_RW(file) : IMG_LoadJPG_RW(file), SDL_FreeSurface);
    // The loaders leave the file open, and the decoded surface does not need it any more.
    SDL_RWclose(file);
    SdlSurface result(nullptr, SDL_FreeSurface);
    if (decoded) result.reset(SDL_ConvertSurfaceFormat(decoded.get(), SDL_PIXELFORMAT_ARGB8888, 0));
    if (!result) throw FatalError(std::string("a damaged picture: ") + SDL_GetError());
    return result;
}

static Shared<Picture> ReadWebP(std::string_view bytes) {
    const auto* data = reinterpret_cast<const uint8_t*>(bytes.data());
    WebPDecoderConfig config;
    WebPInitDecoderConfig(&config);
    if (WebPGetFeatures(data, bytes.size(), &config.input) != VP8_STATUS_OK) throw FatalError("a damaged picture");
    Check({config.input.width, config.input.height});
    auto picture = std::make_shared<Picture>(config.input.width, config.input.height);
    const int stride = picture->Stride() * 4;
    config.output.colorspace = MODE_bgrA; // premultiplied, like all our pictures
    config.output.is_external_memory = 1;
    // The decoder writes straight into the picture. The stride includes the border, so the two
    // border pixels between one row and the next stay transparent.
    config.output.u.RGBA = {reinterpret_cast<uint8_t*>(picture->Row(0)), stride, size_t(stride) * picture->Height()};
    if (WebPDecode(data, bytes.size(), &config) != VP8_STATUS_OK) throw FatalError("a damaged picture");
    picture->Changed();
    picture->Freeze();
    return picture;
}

Shared<Picture> Picture::Read(std::string_view bytes) try {
    if (bytes.starts_with("RIFF")) return ReadWebP(bytes);
    SdlSurface surface = Decode(bytes);
    auto picture = std::make_shared<Picture>(surface->w, surface->h);
    for (int y = 0; y < surface->h; ++y) {
        auto* from = reinterpret_cast<const uint32_t*>(static_cast<char*>(surface->pixels) + y * surface->pitch);
        std::transform(from, from + surface->w, picture->Row(y), Premultiplied);
    }
    picture->Changed();
    // Must come after Changed, which takes the freezing back.
    picture->Freeze();
    return picture;
} catch (const std::out_of_range&) {
    throw FatalError("a picture without its head");
}

std::string Picture::ToPng() const {
    std::vector<uint32_t> pixels(size_t(_width) * _height);
    for (int y = 0; y < _height; ++y) std::transform(Row(y), Row(y) + _width, &pixels[size_t(y) * _width], Plain);
    // The surface only borrows the pixels, so they must outlive it.
    SdlSurface surface(
        SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), _width, _height, 32, _width * 4, SDL_PIXELFORMAT_ARGB8888),
        SDL_FreeSurface);
    std::string bytes(pixels.size() * 5 + 1024, '\0'); // no PNG is larger
    SDL_RWops* file = SDL_RWFromMem(bytes.data(), int(bytes.size()));
    if (!surface || IMG_SavePNG_RW(surface.get(), file, 0) != 0) throw FatalError(SDL_GetError());
    // The position after writing is the length of the PNG; the unused room is cut off.
    bytes.resize(size_t(SDL_RWtell(file)));
    SDL_RWclose(file);
    return bytes;
}
