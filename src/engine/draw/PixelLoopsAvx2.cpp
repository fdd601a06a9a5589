#include "engine/draw/PixelLoops.h"

#ifdef __x86_64__
#include <cstring>
#include <immintrin.h>

// Chosen at run time, so only these functions may use the wide registers.
#define AVX2 __attribute__((target("avx2")))

namespace {
AVX2 inline __m256i InBothHalves(int64_t low, int64_t high) {
    return _mm256_setr_epi64x(low, high, low, high);
}

AVX2 inline __m256i Divide255(__m256i x) {
    x = _mm256_add_epi16(x, _mm256_set1_epi16(128));
    return _mm256_srli_epi16(_mm256_add_epi16(x, _mm256_srli_epi16(x, 8)), 8);
}

// Eight pixels laid over or added to eight others, each channel in 16 bits.
AVX2 inline __m256i Blend8(__m256i source, __m256i below, __m256i tints, bool isTinted, bool add) {
    const __m256i zero = _mm256_setzero_si256(), full = _mm256_set1_epi16(255);
    const __m256i alphas = InBothHalves(0x0706070607060706, 0x0f0e0f0e0f0e0f0e);
    __m256i sourceLow = _mm256_unpacklo_epi8(source, zero), sourceHigh = _mm256_unpackhi_epi8(source, zero);
    __m256i belowLow = _mm256_unpacklo_epi8(below, zero), belowHigh = _mm256_unpackhi_epi8(below, zero);
    if (isTinted) {
        sourceLow = Divide255(_mm256_mullo_epi16(sourceLow, tints));
        sourceHigh = Divide255(_mm256_mullo_epi16(sourceHigh, tints));
    }
    if (!add) {
        __m256i restLow = _mm256_sub_epi16(full, _mm256_shuffle_epi8(sourceLow, alphas));
        __m256i restHigh = _mm256_sub_epi16(full, _mm256_shuffle_epi8(sourceHigh, alphas));
        belowLow = Divide255(_mm256_mullo_epi16(belowLow, restLow));
        belowHigh = Divide255(_mm256_mullo_epi16(belowHigh, restHigh));
    }
    return _mm256_packus_epi16(_mm256_add_epi16(sourceLow, belowLow), _mm256_add_epi16(sourceHigh, belowHigh));
}

AVX2 void BlendRow(uint32_t* to, const uint32_t* from, int count, uint32_t tint, bool add) {
    const __m256i opaque = _mm256_set1_epi32(int(0xff000000));
    const __m256i tints = _mm256_unpacklo_epi8(_mm256_set1_epi32(int(tint)), _mm256_setzero_si256());
    const bool isTinted = tint != 0xffffffff;
    int i = 0;
    for (; i + 8 <= count; i += 8) {
        auto* place = reinterpret_cast<__m256i*>(to + i);
        __m256i source = _mm256_loadu_si256(reinterpret_cast<const __m256i*>(from + i));
        if (_mm256_testz_si256(source, source)) continue;
        if (isTinted || add || !_mm256_testc_si256(source, opaque))
            source = Blend8(source, _mm256_loadu_si256(place), tints, isTinted, add);
        _mm256_storeu_si256(place, source);
    }
    if (i == count) return;
    const __m256i rest = _mm256_cmpgt_epi32(_mm256_set1_epi32(count - i), _mm256_setr_epi32(0, 1, 2, 3, 4, 5, 6, 7));
    auto* place = reinterpret_cast<int*>(to + i);
    __m256i source = _mm256_maskload_epi32(reinterpret_cast<const int*>(from + i), rest);
    __m256i below = _mm256_maskload_epi32(place, rest);
    _mm256_maskstore_epi32(place, rest, Blend8(source, below, tints, isTinted, add));
}

// Two neighbours from each of four places.
AVX2 inline __m256i Pairs(const uint32_t* const* places, int offset) {
    auto pair = [&](int k) AVX2 {
        int64_t both;
        std::memcpy(&both, places[k] + offset, sizeof both);
        return both;
    };
    return _mm256_setr_epi64x(pair(0), pair(1), pair(2), pair(3));
}

// The mix of each pair by its weights, which stand in a byte each; 13 bits remain. The multiply-add wants its second
// factor signed: 128 is taken from every channel before it and put back behind it.
AVX2 inline __m256i MixPairs(__m256i pairs, __m256i weights) {
    const __m256i interleave = InBothHalves(0x0703060205010400, 0x0f0b0e0a0d090c08);
    pairs = _mm256_xor_si256(_mm256_shuffle_epi8(pairs, interleave), _mm256_set1_epi8(-128));
    __m256i sum = _mm256_add_epi16(_mm256_maddubs_epi16(weights, pairs), _mm256_set1_epi16(128 * 128));
    return _mm256_srli_epi16(sum, 2);
}

// Takes the low 16 bits of four numbers to the four channels of each pixel.
AVX2 inline __m256i ForChannels(__m128i numbers) {
    __m256i wide = _mm256_cvtepu32_epi64(numbers);
    return _mm256_shuffle_epi8(wide, InBothHalves(0x0100010001000100, 0x0908090809080908));
}

// Four pixels at a time.
AVX2 void SampleRow(uint32_t* to, int count, const uint32_t* pixels, int stride, PixelWalk walk) {
    const __m128i steps = _mm_setr_epi32(0, 1, 2, 3), fraction = _mm_set1_epi32(127), one = _mm_set1_epi32(128);
    const __m128i strides = _mm_set1_epi32(stride), du = _mm_set1_epi32(4 * walk.du), dv = _mm_set1_epi32(4 * walk.dv);
    const __m256i round = _mm256_set1_epi32(1 << 11);
    __m128i u = _mm_add_epi32(_mm_set1_epi32(walk.u), _mm_mullo_epi32(steps, _mm_set1_epi32(walk.du)));
    __m128i v = _mm_add_epi32(_mm_set1_epi32(walk.v), _mm_mullo_epi32(steps, _mm_set1_epi32(walk.dv)));
    int i = 0;
    for (; i + 4 <= count; i += 4, u = _mm_add_epi32(u, du), v = _mm_add_epi32(v, dv)) {
        __m128i at = _mm_add_epi32(_mm_mullo_epi32(_mm_srai_epi32(v, 16), strides), _mm_srai_epi32(u, 16));
        const uint32_t* places[]{pixels + _mm_extract_epi32(at, 0), pixels + _mm_extract_epi32(at, 1),
            pixels + _mm_extract_epi32(at, 2), pixels + _mm_extract_epi32(at, 3)};
        __m128i right = _mm_and_si128(_mm_srli_epi32(u, 9), fraction),
                down = _mm_and_si128(_mm_srli_epi32(v, 9), fraction);

        __m256i weights = ForChannels(_mm_or_si128(_mm_sub_epi32(one, right), _mm_slli_epi32(right, 8)));
        __m256i upper = MixPairs(Pairs(places, 0), weights), lower = MixPairs(Pairs(places, stride), weights);

        __m256i lowerWeight = ForChannels(down), upperWeight = _mm256_sub_epi16(_mm256_set1_epi16(128), lowerWeight);
        __m256i low =
            _mm256_madd_epi16(_mm256_unpacklo_epi16(upper, lower), _mm256_unpacklo_epi16(upperWeight, lowerWeight));
        __m256i high =
            _mm256_madd_epi16(_mm256_unpackhi_epi16(upper, lower), _mm256_unpackhi_epi16(upperWeight, lowerWeight));
        low = _mm256_srli_epi32(_mm256_add_epi32(low, round), 12);
        high = _mm256_srli_epi32(_mm256_add_epi32(high, round), 12);

        __m256i words = _mm256_packus_epi32(low, high), bytes = _mm256_packus_epi16(words, words);
        __m256i inOrder = _mm256_permute4x64_epi64(bytes, 0x08);
        _mm_storeu_si128(reinterpret_cast<__m128i*>(to + i), _mm256_castsi256_si128(inOrder));
    }
    if (i == count) return;
    PixelWalk rest{walk.u + i * walk.du, walk.v + i * walk.dv, walk.du, walk.dv};
    PixelLoops::plain.sample(to + i, count - i, pixels, stride, rest);
}
} // namespace

const PixelLoops* PixelLoops::Avx2() {
    static const PixelLoops loops{BlendRow, SampleRow};
    return __builtin_cpu_supports("avx2") ? &loops : nullptr;
}
#else
const PixelLoops* PixelLoops::Avx2() {
    return nullptr;
}
#endif
