#include "engine/draw/Resample.h"

#include <algorithm>
#include <bit>
#include <cmath>

namespace {
// Four channels of one pixel, worked on at once.
using Channels [[gnu::vector_size(16)]] = float;
using Bytes [[gnu::vector_size(4)]] = uint8_t;

Channels Unpack(uint32_t pixel) {
    return __builtin_convertvector(std::bit_cast<Bytes>(pixel), Channels);
}

// Sharpening can lead over the edge: no channel may be brighter than the pixel's alpha.
uint32_t Pack(Channels sum) {
    sum += 0.5f;
    const float alpha = std::clamp(sum[3], 0.5f, 255.5f);
    for (int k = 0; k < 4; ++k) sum[k] = std::clamp(sum[k], 0.0f, alpha);
    return std::bit_cast<uint32_t>(__builtin_convertvector(sum, Bytes));
}

// Sharp between two pixels, and 0 from the second neighbour on.
float Weight(float distance) {
    const float x = std::abs(distance);
    if (x < 1) return (1.5f * x - 2.5f) * x * x + 1;
    if (x < 2) return ((-0.5f * x + 2.5f) * x - 4) * x + 2;
    return 0;
}

// For each new pixel of a row or column: the old ones that it is mixed from.
struct Mix {
    int first;
    std::vector<float> weights;
};

void AddMixes(std::vector<Mix>& mixes, int start, int from, int to) {
    if (from < 1) from = 1, start = std::max(0, start - 1);
    const float step = float(from) / to, reach = std::max(1.0f, step);
    for (int i = 0; i < to; ++i) {
        const float center = (i + 0.5f) * step - 0.5f;
        const int first = int(std::ceil(center - 2 * reach)), last = int(std::floor(center + 2 * reach));
        Mix& mix = mixes.emplace_back();
        mix.first = std::clamp(first, 0, from - 1);
        mix.weights.resize(std::clamp(last, 0, from - 1) - mix.first + 1);
        float sum = 0;
        for (int at = first; at <= last; ++at) { // outside the picture its last pixels go on
            const float weight = Weight((at - center) / reach);
            mix.weights[std::clamp(at, 0, from - 1) - mix.first] += weight;
            sum += weight;
        }
        for (float& weight : mix.weights) weight /= sum;
        mix.first += start;
    }
}

// An edge of the picture: its two borders and what lies between them.
struct Edge {
    int first, last, length;
};

std::vector<Mix> Mixes(Edge from, Edge to) {
    std::vector<Mix> mixes;
    AddMixes(mixes, 0, from.first, to.first);
    AddMixes(mixes, from.first, from.length - from.first - from.last, to.length - to.first - to.last);
    AddMixes(mixes, from.length - from.last, from.last, to.last);
    return mixes;
}

void ResampleRows(
    const Picture& picture, const std::vector<Mix>& across, const std::vector<Mix>& down, Picture& result) {
    // The rows that the next new one is mixed from, each already in the new width.
    const size_t kept = std::ranges::max(down, {}, [](auto& mix) { return mix.weights.size(); }).weights.size();
    std::vector<std::vector<Channels>> rows(kept, std::vector<Channels>(across.size()));
    std::vector<Channels> row(picture.Width()), sums(across.size());
    int next = 0;
    for (int y = 0; y < result.Height(); ++y) {
        const Mix& mix = down[y];
        next = std::max(next, mix.first);
        for (; next < mix.first + int(mix.weights.size()); ++next) {
            std::transform(picture.Row(next), picture.Row(next) + picture.Width(), row.begin(), Unpack);
            auto& made = rows[next % kept];
            for (size_t x = 0; x < across.size(); ++x) {
                Channels sum{};
                const Channels* from = &row[across[x].first];
                for (float weight : across[x].weights) sum += *from++ * weight;
                made[x] = sum;
            }
        }
        std::ranges::fill(sums, Channels{});
        for (size_t i = 0; i < mix.weights.size(); ++i) {
            const auto& from = rows[(mix.first + i) % kept];
            for (size_t x = 0; x < sums.size(); ++x) sums[x] += from[x] * mix.weights[i];
        }
        std::ranges::transform(sums, result.Row(y), Pack);
    }
}

} // namespace

Shared<Picture> Resample(
    const Picture& picture, int width, int height, const SpriteBorder& from, const SpriteBorder& to) {
    const auto across = Mixes({from.left, from.right, picture.Width()}, {to.left, to.right, width});
    const auto down = Mixes({from.top, from.bottom, picture.Height()}, {to.top, to.bottom, height});
    auto result = std::make_shared<Picture>(width, height);
    ResampleRows(picture, across, down, *result);
    result->Changed();
    return result;
}
