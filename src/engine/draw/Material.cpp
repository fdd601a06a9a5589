/*
 * Keeps numbers and offsets by name, and fades quads towards the upper and lower end of their
 * picture. Fade replaces the quads from `first` on with strips, each with one alpha for all its
 * rows. Its heights count from 0 at the bottom of the picture to 1 at the top.
 */
#include "engine/draw/Material.h"
#include "engine/data/EnumNames.h"
#include "engine/data/Value.h"
#include "engine/scene/Changes.h"

#include <algorithm>
#include <cmath>

Shared<Material> Material::Copy() const {
    return std::make_shared<Material>(*this);
}

// A name that was never set counts as 0, so a material without the four heights leaves Fade at
// once.
float Material::Number(std::string_view name) const {
    auto found = _numbers.find(name);
    return found == _numbers.end() ? 0 : found->second;
}

void Material::SetNumber(std::string_view name, float value) {
    _numbers.insert_or_assign(std::string(name), value);
    Changes::drawing = true;
}

Vector2 Material::Offset(std::string_view name) const {
    auto found = _offsets.find(name);
    return found == _offsets.end() ? Vector2() : found->second;
}

void Material::SetOffset(std::string_view name, Vector2 offset) {
    _offsets.insert_or_assign(std::string(name), offset);
    Changes::drawing = true;
}

// Rows of a quad as a quad of their own. Both numbers count in rows of its part, and need not be whole.
static Quad Strip(const Quad& quad, float from, float to, float alpha) {
    Quad strip = quad;
    const int row = std::min(int(from), quad.height - 1);
    strip.top = int16_t(quad.top + row);
    strip.height = int16_t(std::clamp(int(std::lround(to - from)), 1, quad.height - row));
    strip.matrix.x += quad.matrix.c * from;
    strip.matrix.y += quad.matrix.d * from;
    // The picture is read in whole rows, and the matrix makes up for the difference: from 2.25 to
    // 2.75 takes row 2 with a height of 1, drawn half as high.
    const float stretch = (to - from) / strip.height;
    strip.matrix.c *= stretch, strip.matrix.d *= stretch;
    strip.tint = 0;
    // The colours shrink along with the alpha, because blending adds them as they are; with a
    // smaller alpha alone the strip would still shine.
    for (int shift : {0, 8, 16, 24}) strip.tint |= uint32_t(std::lround((quad.tint >> shift & 255) * alpha)) << shift;
    return strip;
}

void Material::Fade(QuadList& list, size_t first) const {
    const float topEnd = Number("_TopEnd"), topStart = Number("_TopStart");
    const float bottomStart = Number("_BottomStart"), bottomEnd = Number("_BottomEnd");
    if (topEnd <= bottomEnd) return; // a material that fades nothing
    auto part = [](float value, float none, float all) {
        // Equal heights make a hard edge. The rows beyond it are in no band, so 1 is right for the
        // rest, and nothing is divided by zero.
        return none == all ? 1 : std::clamp((value - none) / (all - none), 0.0f, 1.0f);
    };

    // A copy, since the strips go into the same list, where they take the place of the quads they
    // are cut from and keep their order.
    const std::vector<Quad> whole(list.quads.begin() + first, list.quads.end());
    list.quads.resize(first);
    for (const Quad& quad : whole) {
        const float pictureHeight = quad.picture ? quad.picture->Height() : quad.height;
        const float pixelsOfRow = std::hypot(quad.matrix.c, quad.matrix.d);
        auto rowAt = [&](float height) {
            const float row = std::clamp((1 - height) * pictureHeight - quad.top, 0.0f, float(quad.height));
            return quad.IsOnPixels() ? std::round(row) : row;
        };
        // For a whole picture 100 high and the heights 1, 0.8, 0.2 and 0, the edges are the rows
        // 0, 20, 80 and 100. Rows above the first edge or below the last are dropped.
        const float edges[]{rowAt(topEnd), rowAt(topStart), rowAt(bottomStart), rowAt(bottomEnd)};
        for (int band = 0; band < 3; ++band) {
            const float from = edges[band], length = edges[band + 1] - from;
            if (length <= 0) continue;
            // Between the fades one strip is enough. A fade gets about one strip for each pixel of
            // the frame, but at most 64, so in a long one the strips are higher.
            const int steps = band == 1 ? 1 : std::clamp(int(length * pixelsOfRow), 1, 64);
            for (int step = 0; step < steps; ++step) {
                float begin = from + length * step / steps, end = from + length * (step + 1) / steps;
                if (quad.IsOnPixels()) begin = std::round(begin), end = std::round(end);
                // The middle of the strip decides: row 0 to 1 of 100 lies at 0.995, which between
                // 1 and 0.8 gives an alpha of 0.025.
                const float height = 1 - (quad.top + (begin + end) / 2) / pictureHeight;
                const float alpha = part(height, topEnd, topStart) * part(height, bottomEnd, bottomStart);
                list.quads.push_back(Strip(quad, begin, end, alpha));
            }
        }
    }
}

// {"blend": "add", "_TopEnd": 1, "_MainTex": [0, 0]}
struct MaterialFile {
    static Shared<Asset> Read(const AssetFile& file) {
        const auto document = Document::Parse(file.bytes);
        auto material = std::make_shared<Material>();
        for (Value member : document->Root()) {
            const std::string name(member.Name());
            if (name == "blend") {
                const auto blend = EnumFromName<Blend>(member.View());
                if (!blend) throw FatalError("blend is \"over\" or \"add\"");
                material->_blend = *blend;
            } else if (member.Kind() == ValueKind::list) {
                material->_offsets[name] = {float(member.At(0).Number()), float(member.At(1).Number())};
            } else {
                material->_numbers[name] = float(member.Number());
            }
        }
        return material;
    }
};

// Registers the reader while static variables are set up, with no call needed from elsewhere.
static const bool materials = AssetKinds::Add<Material>({".material"}, MaterialFile::Read);
