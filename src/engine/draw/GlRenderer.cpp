#include "engine/draw/GlRenderer.h"
#include "engine/core/Report.h"
#include "engine/draw/Resample.h"

#include <SDL.h>
#include <algorithm>
#include <chrono>
#include <ctime>
#include <unordered_map>
#include <utility>

namespace {
using SdlTexture = std::unique_ptr<SDL_Texture, decltype(&SDL_DestroyTexture)>;

// A pixel whose centre lies on an edge belongs to what begins there. OpenGL, which counts upwards, gives it to the
// other side, and a seam would open between parts that join.
constexpr float nudge = 1 / 128.0f;

constexpr int keptFrames = 600; // a picture that is not drawn for so long leaves the graphics card

struct Upload {
    SdlTexture texture{nullptr, SDL_DestroyTexture};
    uint64_t version = 0;
    int lastFrame = 0;
};

[[noreturn]] void Fail(const char* what) {
    throw FatalError(std::string(what) + ": " + SDL_GetError());
}

// How long the machine has slept since it was started: one clock goes on meanwhile, the other stands still.
std::chrono::nanoseconds TimeAsleep() {
    auto read = [](clockid_t clock) {
        timespec now;
        clock_gettime(clock, &now);
        return std::chrono::seconds(now.tv_sec) + std::chrono::nanoseconds(now.tv_nsec);
    };
    return read(CLOCK_BOOTTIME) - read(CLOCK_MONOTONIC);
}

SDL_BlendMode ModeFor(Blend blend) {
    const auto rest = blend == Blend::add ? SDL_BLENDFACTOR_ONE : SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA;
    return SDL_ComposeCustomBlendMode(
        SDL_BLENDFACTOR_ONE, rest, SDL_BLENDOPERATION_ADD, SDL_BLENDFACTOR_ONE, rest, SDL_BLENDOPERATION_ADD);
}

// A line across the part: where it stands, and what is read there.
struct Cut {
    float place, source;
};

// At a hard edge the last half pixel repeats its middle, so that nothing from beside the part shines in.
std::vector<Cut> CutsOf(int size, bool isWhole, bool isSoftAtStart, bool isSoftAtEnd) {
    if (isWhole) return {{0, 0}, {float(size), float(size)}};
    std::vector<Cut> cuts;
    if (isSoftAtStart)
        cuts = {{-0.5f, -0.5f}};
    else
        cuts = {{0, 0.5f}, {0.5f, 0.5f}};
    if (isSoftAtEnd)
        cuts.push_back({size + 0.5f, size + 0.5f});
    else
        cuts.insert(cuts.end(), {{size - 0.5f, size - 0.5f}, {float(size), size - 0.5f}});
    return cuts;
}
} // namespace

struct GlRenderer::State {
    SDL_Window* window;
    SDL_Renderer* renderer = nullptr;
    int largestSide = 0; // of a picture that the graphics card takes
    unsigned (*resetStatus)() = nullptr;
    std::chrono::nanoseconds timeAsleep = TimeAsleep();
    std::unordered_map<const Picture*, Upload> uploads;
    int frame = 0;
    SDL_BlendMode over = ModeFor(Blend::over), add = ModeFor(Blend::add);

    // What waits for the next call: quads that follow one another and share all but their place and tint.
    const Quad* first = nullptr;
    std::vector<SDL_Vertex> vertices;
    std::vector<int> corners;

    explicit State(SDL_Window* window) : window(window) { Begin(); }
    ~State() { End(); }

    void End() {
        uploads.clear();
        if (renderer) SDL_DestroyRenderer(std::exchange(renderer, nullptr));
    }
    void Begin() {
        End();
        // Asks the driver to tell of its resets. One that can't do that works as well.
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_FLAGS, SDL_GL_CONTEXT_ROBUST_ACCESS_FLAG);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_RESET_NOTIFICATION, SDL_GL_CONTEXT_RESET_LOSE_CONTEXT);
        constexpr uint32_t wishes = SDL_RENDERER_ACCELERATED | SDL_RENDERER_PRESENTVSYNC;
        renderer = SDL_CreateRenderer(window, -1, wishes);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_FLAGS, 0);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_RESET_NOTIFICATION, SDL_GL_CONTEXT_RESET_NO_NOTIFICATION);
        if (!renderer) renderer = SDL_CreateRenderer(window, -1, wishes);
        if (!renderer) Fail("no OpenGL");
        resetStatus = reinterpret_cast<unsigned (*)()>(SDL_GL_GetProcAddress("glGetGraphicsResetStatusARB"));
        SDL_RendererInfo info;
        SDL_GetRendererInfo(renderer, &info);
        largestSide = std::min(info.max_texture_width, info.max_texture_height) - 2;
    }

    // After a reset of the driver, and after a sleep of the machine, the graphics card may know no picture any more.
    bool MayBeEmpty() {
        const auto slept = TimeAsleep();
        return slept - std::exchange(timeAsleep, slept) > std::chrono::seconds(1) ||
               (resetStatus && resetStatus() != 0);
    }

    // One that is too large for the graphics card is drawn from a smaller version.
    int SentWidth(const Picture& picture) const { return std::min(picture.Width(), largestSide); }
    int SentHeight(const Picture& picture) const { return std::min(picture.Height(), largestSide); }

    // None for a picture that the graphics card has no room for.
    SDL_Texture* Upload(const Picture& whole) {
        auto& upload = uploads[&whole];
        upload.lastFrame = frame;
        if (upload.version == whole.Version()) return upload.texture.get();
        const bool isTooLarge = std::max(whole.Width(), whole.Height()) > largestSide;
        const auto smaller = isTooLarge ? Resample(whole, SentWidth(whole), SentHeight(whole), {}, {}) : nullptr;
        const Picture& picture = smaller ? *smaller : whole;
        const int width = picture.Width() + 2, height = picture.Height() + 2;
        upload.texture.reset(
            SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, width, height));
        upload.version = whole.Version();
        if (!upload.texture) {
            Report::Warning(std::string("A picture can't be drawn: ") + SDL_GetError());
            return nullptr;
        }
        SDL_SetTextureScaleMode(upload.texture.get(), SDL_ScaleModeLinear);
        SDL_UpdateTexture(upload.texture.get(), nullptr, picture.Row(-1) - 1, picture.Stride() * 4);
        return upload.texture.get();
    }

    void FreeUnused() {
        std::erase_if(uploads, [&](auto& entry) { return entry.second.lastFrame < frame - keptFrames; });
    }

    void Flush(const QuadList& list) {
        if (!first || vertices.empty()) return;
        SDL_Texture* texture = first->picture ? Upload(*first->picture) : nullptr;
        const SDL_BlendMode blend = first->blend == Blend::add ? add : over;
        if (texture)
            SDL_SetTextureBlendMode(texture, blend);
        else
            SDL_SetRenderDrawBlendMode(renderer, blend);
        const Box& clip = list.clips.at(first->clip);
        const SDL_Rect area{clip.left, clip.top, clip.right - clip.left, clip.bottom - clip.top};
        SDL_RenderSetClipRect(renderer, first->clip ? &area : nullptr);
        if ((texture || !first->picture) && (!first->clip || !clip.IsEmpty()))
            SDL_RenderGeometry(
                renderer, texture, vertices.data(), int(vertices.size()), corners.data(), int(corners.size()));
        vertices.clear();
        corners.clear();
    }

    void Add(const Quad& quad) {
        const bool isWhole = quad.IsOnPixels();
        const SoftEdges soft = quad.Edges();
        const auto across = CutsOf(quad.width, isWhole || !quad.picture, soft.left, soft.right);
        const auto down = CutsOf(quad.height, isWhole || !quad.picture, soft.top, soft.bottom);
        Matrix matrix = quad.matrix;
        if (isWhole)
            matrix.x = float(FirstPixel(matrix.x)), matrix.y = float(FirstPixel(matrix.y));
        else
            matrix.x -= nudge, matrix.y -= nudge;

        const SDL_Color tint{
            uint8_t(quad.tint >> 16), uint8_t(quad.tint >> 8), uint8_t(quad.tint), uint8_t(quad.tint >> 24)};
        // From pixels of the picture to places in its texture, which has a border.
        const auto inTexture = [](float place, int whole, int sent) {
            return (place * (float(sent) / float(whole)) + 1) / float(sent + 2);
        };
        Vector2 source;
        const int start = int(vertices.size()), columns = int(across.size());
        for (const Cut& v : down) {
            for (const Cut& u : across) {
                const Vector2 place = matrix({u.place, v.place});
                if (const Picture* picture = quad.picture)
                    source = {inTexture(quad.left + u.source, picture->Width(), SentWidth(*picture)),
                        inTexture(quad.top + v.source, picture->Height(), SentHeight(*picture))};
                vertices.push_back({{place.x, place.y}, tint, {source.x, source.y}});
            }
        }
        for (int row = 0; row + 1 < int(down.size()); ++row) {
            for (int column = 0; column + 1 < columns; ++column) {
                const int corner = start + row * columns + column;
                for (int offset : {0, 1, columns, 1, columns, columns + 1}) corners.push_back(corner + offset);
            }
        }
    }
};

GlRenderer::GlRenderer(void* window) {
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengl");
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    _state = std::make_unique<State>(static_cast<SDL_Window*>(window));
}

GlRenderer::~GlRenderer() = default;

void GlRenderer::Draw(const QuadList& list) {
    State& state = *_state;
    if (!state.renderer || state.MayBeEmpty()) state.Begin();
    ++state.frame;
    SDL_RenderSetClipRect(state.renderer, nullptr);
    const uint32_t color = list.background;
    SDL_SetRenderDrawColor(state.renderer, uint8_t(color >> 16), uint8_t(color >> 8), uint8_t(color), 255);
    SDL_RenderClear(state.renderer);
    for (const Quad& quad : list.quads) {
        const Quad* first = state.first;
        if (!first || first->picture != quad.picture || first->clip != quad.clip || first->blend != quad.blend) {
            state.Flush(list);
            state.first = &quad;
        }
        state.Add(quad);
    }
    state.Flush(list);
    state.first = nullptr;
    if (state.frame % keptFrames == 0) state.FreeUnused();
}

Picture GlRenderer::Shot() {
    int width = 0, height = 0;
    SDL_GetRendererOutputSize(_state->renderer, &width, &height);
    Picture shot(width, height);
    SDL_RenderSetClipRect(_state->renderer, nullptr);
    if (SDL_RenderReadPixels(_state->renderer, nullptr, SDL_PIXELFORMAT_ARGB8888, shot.Row(0), shot.Stride() * 4) != 0)
        Fail("no picture of the frame");
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) shot.Row(y)[x] |= 0xff000000;
    shot.Changed();
    return shot;
}

void GlRenderer::Present() {
    SDL_RenderPresent(_state->renderer);
}

void GlRenderer::SendAgain() {
    _state->Begin();
}
