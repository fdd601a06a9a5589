/*
 * Does the work of the plain loops for eight pixels at a time, and is handed out only when the
 * processor has AVX2. Blending widens the channels to 16 bits, calculates and packs them again.
 * Sampling turns two walks into eight offsets and weights, mixes the pixels in two groups of four
 * and packs both groups into one result. Each rounding follows the plain loops, so a change to the
 * arithmetic there has to be made here too.
 */
#include "engine/draw/PixelLoops.h"

#ifdef __x86_64__
#include <immintrin.h>

// Chosen at run time, so only these functions may use the wide registers.
#define AVX2 __attribute__((target("avx2,tune=haswell")))

namespace {
// Byte shuffles work within each 128 bits, so both halves need the same pattern.
AVX2 inline __m256i InBothHalves(int64_t low, int64_t high) {
    return _mm256_setr_epi64x(low, high, low, high);
}

// The largest product just fits into 16 bits without a sign: 255 * 255 + 128 = 65153, and with 254
// more 65407.
AVX2 inline __m256i Divide255(__m256i x) {
    x = _mm256_add_epi16(x, _mm256_set1_epi16(128));
    return _mm256_srli_epi16(_mm256_add_epi16(x, _mm256_srli_epi16(x, 8)), 8);
}

// Eight pixels laid over or added to eight others, each channel in 16 bits.
AVX2 inline __m256i Blend8(__m256i source, __m256i below, __m256i tints, bool isTinted, bool add) {
    const __m256i zero = _mm256_setzero_si256(), full = _mm256_set1_epi16(255);
    // Copies the 16 bits of a pixel's alpha, bytes 6 and 7 or 14 and 15, over all four of its
    // channels.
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
    // Packing cuts sums at 255, as the plain loop does with min. It also undoes the order of the
    // unpacking, which worked within the same halves.
    return _mm256_packus_epi16(_mm256_add_epi16(sourceLow, belowLow), _mm256_add_epi16(sourceHigh, belowHigh));
}

AVX2 void BlendRowBy8(uint32_t* to, const uint32_t* from, int count, uint32_t tint, bool add) {
    const __m256i opaque = _mm256_set1_epi32(int(0xff000000));
    // All pixels get the same tint, so one register serves the lower and the upper ones.
    const __m256i tints = _mm256_unpacklo_epi8(_mm256_set1_epi32(int(tint)), _mm256_setzero_si256());
    const bool isTinted = tint != 0xffffffff;
    int i = 0;
    for (; i + 8 <= count; i += 8) {
        auto* place = reinterpret_cast<__m256i*>(to + i);
        __m256i source = _mm256_loadu_si256(reinterpret_cast<const __m256i*>(from + i));
        // Eight pixels of 0 change nothing, whether laid over or added, so the target is not even
        // read.
        if (_mm256_testz_si256(source, source)) continue;
        // When all eight are opaque and neither tinted nor added, they simply replace what is
        // below.
        if (isTinted || add || !_mm256_testc_si256(source, opaque))
            source = Blend8(source, _mm256_loadu_si256(place), tints, isTinted, add);
        _mm256_storeu_si256(place, source);
    }
    if (i == count) return;
    // With 3 pixels left, only the first three numbers of the mask are set. The masked loads and
    // the masked store leave the memory behind the row alone, so unlike sampling this has no
    // overrun.
    const __m256i rest = _mm256_cmpgt_epi32(_mm256_set1_epi32(count - i), _mm256_setr_epi32(0, 1, 2, 3, 4, 5, 6, 7));
    auto* place = reinterpret_cast<int*>(to + i);
    __m256i source = _mm256_maskload_epi32(reinterpret_cast<const int*>(from + i), rest);
    __m256i below = _mm256_maskload_epi32(place, rest);
    _mm256_maskstore_epi32(place, rest, Blend8(source, below, tints, isTinted, add));
}

// The places where eight pixels are read.
struct Walk8 {
    __m256i next, step, lowest, highest;

    // The eight places begin at start, start + step and so on up to start + 7 * step; a shift by 3
    // makes the stride of eight steps to the next ones.
    AVX2 explicit Walk8(const PixelWalk& walk)
        : next(_mm256_add_epi32(_mm256_set1_epi32(walk.start),
              _mm256_mullo_epi32(_mm256_setr_epi32(0, 1, 2, 3, 4, 5, 6, 7), _mm256_set1_epi32(walk.step)))),
          step(_mm256_slli_epi32(_mm256_set1_epi32(walk.step), 3)), lowest(_mm256_set1_epi32(walk.lowest)),
          highest(_mm256_set1_epi32(walk.highest)) {}
    AVX2 __m256i Next() {
        // Limits only what is returned: next goes on unlimited, as in the plain loop.
        const __m256i places = _mm256_min_epi32(_mm256_max_epi32(next, lowest), highest);
        next = _mm256_add_epi32(next, step);
        return places;
    }
};

// They are mixed as two groups of four. Each has two in the lower and two in the upper 128 bits, so that both groups,
// packed together, are in order.
struct Group {
    int first, second, third, fourth;
};
constexpr Group firstGroup{0, 1, 4, 5}, secondGroup{2, 3, 6, 7};

// Two neighbours from each of four places.
AVX2 inline __m256i Pairs(const uint32_t* pixels, const int* offsets, Group group) {
    // Each load takes 8 bytes, a pixel and its right neighbour.
    auto two = [&](int first, int second) AVX2 {
        const __m128i low = _mm_loadl_epi64(reinterpret_cast<const __m128i*>(pixels + offsets[first]));
        const auto* high = reinterpret_cast<const __m64*>(pixels + offsets[second]);
        return _mm_loadh_pi(_mm_castsi128_ps(low), high);
    };
    return _mm256_castps_si256(_mm256_set_m128(two(group.third, group.fourth), two(group.first, group.second)));
}

AVX2 inline __m256i MixPairs(__m256i pairs, __m256i weights) {
    // Puts each channel of the left pixel beside the same one of the right pixel, so that one
    // multiply and add mixes them. The weights are read as signed bytes, which 127 still fits, and
    // the sum is at most 255 * 127 = 32385, so nothing is cut off.
    const __m256i interleave = InBothHalves(0x0703060205010400, 0x0f0b0e0a0d090c08);
    return _mm256_maddubs_epi16(_mm256_shuffle_epi8(pairs, interleave), weights);
}

// Four pixels, each channel in 16 bits, by the arithmetic of the plain loops. The weights stand in the low 16 bits of a
// number for each of the eight.
AVX2 inline __m256i MixGroup(
    const uint32_t* pixels, int stride, const int* offsets, Group group, __m256i across, __m256i down) {
    // Spreads the 16 bits of one number over the four channels of its pixel. The first group
    // begins at byte 0 of each half, the second at byte 8, as 2 * 4 = 8; the other pixel of the
    // half takes the number 4 bytes further.
    const int64_t first = 0x0100010001000100 + 0x0404040404040404 * (group.first % 4);
    const __m256i forChannels = InBothHalves(first, first + 0x0404040404040404);
    across = _mm256_shuffle_epi8(across, forChannels);
    down = _mm256_shuffle_epi8(down, forChannels);
    const __m256i upper = MixPairs(Pairs(pixels, offsets, group), across);
    const __m256i lower = MixPairs(Pairs(pixels + stride, offsets, group), across);
    // The weight stands 8 bits higher here, and this multiplication rounds and shifts by 15. That
    // equals the plain (difference * weight + 64) >> 7.
    const __m256i mix = _mm256_add_epi16(upper, _mm256_mulhrs_epi16(_mm256_sub_epi16(lower, upper), down));
    // The same rounding gives (mix * 258 + (1 << 14)) >> 15, the plain division by 127.
    return _mm256_mulhrs_epi16(mix, _mm256_set1_epi16(258));
}

AVX2 void SampleRowBy8(uint32_t* to, int count, const uint32_t* pixels, int stride, PixelWalk across, PixelWalk down) {
    const __m256i fraction = _mm256_set1_epi32(127 << 8), one = _mm256_set1_epi32(127);
    // Multiplied with the pairs in wholes this gives row * stride + column: row 3 and column 5 at
    // a stride of 100 make 305.
    const __m256i strides = _mm256_set1_epi32(1 << 16 | stride);
    Walk8 walkAcross(across), walkDown(down);
    // Whole groups of eight are written even at the end: a count of 9 writes 16 pixels, the 7 more
    // that `overrun` allows.
    for (int i = 0; i < count; i += 8) {
        const __m256i u = walkAcross.Next(), v = walkDown.Next();
        alignas(32) int offsets[8];
        // The row goes into the low 16 bits of each number, the column into the high ones.
        const __m256i wholes = _mm256_blend_epi16(_mm256_srli_epi32(v, 16), u, 0xaa);
        _mm256_store_si256(reinterpret_cast<__m256i*>(offsets), _mm256_madd_epi16(wholes, strides));

        const __m256i right = _mm256_and_si256(_mm256_srli_epi32(u, 1), fraction);
        // The right weight is in the high byte and 127 minus it in the low one: half a pixel gives
        // 64 and 63. That is the order in which MixPairs lays the neighbours.
        const __m256i leftAndRight = _mm256_sub_epi32(_mm256_or_si256(right, one), _mm256_srli_epi32(right, 8));
        const __m256i lower = _mm256_and_si256(_mm256_srli_epi32(v, 1), fraction);
        const __m256i first = MixGroup(pixels, stride, offsets, firstGroup, leftAndRight, lower);
        const __m256i second = MixGroup(pixels, stride, offsets, secondGroup, leftAndRight, lower);
        _mm256_storeu_si256(reinterpret_cast<__m256i*>(to + i), _mm256_packus_epi16(first, second));
    }
}
} // namespace

const PixelLoops* PixelLoops::Avx2() {
    static const PixelLoops loops{BlendRowBy8, SampleRowBy8};
    // Asked of the processor at run time, since the program itself may be built for one without
    // these instructions.
    return __builtin_cpu_supports("avx2") ? &loops : nullptr;
}
#else
// Built for another processor there is no such set, and null says so to the caller.
const PixelLoops* PixelLoops::Avx2() {
    return nullptr;
}
#endif
