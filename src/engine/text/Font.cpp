/*
 * Turns text into glyphs with HarfBuzz and glyphs into pictures with FreeType, both from the same
 * font file. Shape first tries ShapePlain, which looks glyphs up one by one, and runs the full
 * shaper only when that gives up. FindRules prepares this choice at construction by collecting the
 * glyphs that the font's rules work on. Shape may run on several threads, since they share only
 * what no longer changes; Draw alters the face and its size.
 */
#include "engine/text/Font.h"
#include "engine/core/Report.h"

#include <cmath>
#include <ft2build.h>
#include <hb-ot.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H

namespace {
template <auto Free> struct Freeing {
    template <class T> void operator()(T* thing) const { Free(thing); }
};
template <class T, auto Free> using Owned = std::unique_ptr<T, Freeing<Free>>;

// FreeType's 16.16 numbers: 1 becomes 65536, and 0.2 becomes 13107.
FT_Fixed Fixed(float value) {
    return std::lround(value * 65536);
}
// FreeType's 26.6 numbers, in 64ths of a pixel: 12.25 becomes 784.
FT_Pos Pixels(float value) {
    return std::lround(value * 64);
}

// FindRules and Shape must use the same properties, or the collected glyphs would not match the
// rules that shaping applies.
const hb_segment_properties_t& Japanese() {
    static const hb_segment_properties_t properties{
        .direction = HB_DIRECTION_LTR, .script = HB_SCRIPT_HAN, .language = hb_language_from_string("ja", -1)};
    return properties;
}
} // namespace

struct Font::Handles {
    Owned<hb_font_t, hb_font_destroy> shaper;
    Owned<hb_set_t, hb_set_destroy> ruled{hb_set_create()}; // glyphs that the font moves or replaces beside others
    float unitsPerSize = 1000;

    // Stands before the face and the stroker: members are destroyed in reverse order, and both
    // must be gone before the library.
    Owned<std::remove_pointer_t<FT_Library>, FT_Done_FreeType> library;
    Owned<std::remove_pointer_t<FT_Face>, FT_Done_Face> face;
    Owned<std::remove_pointer_t<FT_Stroker>, FT_Stroker_Done> stroker;
    // The size last set on the face, in 64ths of a pixel.
    FT_F26Dot6 size = 0;
};

Font& Font::Regular() {
    static Font font("/usr/share/fonts/opentype/noto/NotoSansCJK-Regular.ttc");
    return font;
}
Font& Font::Bold() {
    static Font font("/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc");
    return font;
}

// The Japanese face is the first one of the file.
Font::Font(const char* file) : _handles(std::make_unique<Handles>()) {
    FT_Library library = nullptr;
    FT_Face face = nullptr;
    FT_Stroker stroker = nullptr;
    if (FT_Init_FreeType(&library)) throw FatalError("the font library does not start");
    // Each handle gets its owner at once, so that a later throw frees what exists by then.
    _handles->library.reset(library);
    if (FT_New_Face(library, file, 0, &face))
        throw FatalError(std::string("The font ") + file + " is missing: install the package fonts-noto-cjk.");
    _handles->face.reset(face);
    if (FT_Stroker_New(library, &stroker)) throw FatalError("the font library does not draw edges");
    _handles->stroker.reset(stroker);

    Owned<hb_blob_t, hb_blob_destroy> bytes(hb_blob_create_from_file(file));
    // HarfBuzz counts references: the shaper keeps the face, and the face its bytes, after these
    // two owners let go.
    Owned<hb_face_t, hb_face_destroy> shapes(hb_face_create(bytes.get(), 0));
    _handles->shaper.reset(hb_font_create(shapes.get()));
    hb_font_make_immutable(_handles->shaper.get()); // several threads may use it then
    _handles->unitsPerSize = float(hb_face_get_upem(shapes.get()));
    FindRules();
}
Font::~Font() = default;

void Font::FindRules() {
    hb_face_t* face = hb_font_get_face(_handles->shaper.get());
    Owned<hb_shape_plan_t, hb_shape_plan_destroy> plan(
        hb_shape_plan_create_cached(face, &Japanese(), nullptr, 0, nullptr));
    Owned<hb_set_t, hb_set_destroy> rules(hb_set_create());
    for (hb_tag_t table : {HB_OT_TAG_GSUB, HB_OT_TAG_GPOS}) {
        hb_set_clear(rules.get());
        hb_ot_shape_plan_collect_lookups(plan.get(), table, rules.get());
        // Only the glyphs that a rule takes as input are collected, not those it merely expects
        // before or after them.
        for (hb_codepoint_t rule = HB_SET_VALUE_INVALID; hb_set_next(rules.get(), &rule);)
            hb_ot_layout_lookup_collect_glyphs(face, table, rule, nullptr, _handles->ruled.get(), nullptr, nullptr);
    }
}

// Names in kanji and numbers are most of what a list shows. No rule touches their glyphs, so they need no shaping.
bool Font::ShapePlain(std::string_view text, size_t begin, size_t end, std::vector<Glyph>& glyphs) const {
    // `glyphs` may already hold other parts of the text. On giving up, it is cut back to this
    // length, so that Shape adds nothing twice.
    const size_t before = glyphs.size();
    hb_font_t* font = _handles->shaper.get();
    for (size_t at = begin; at < end;) {
        // Bytes behind the end read as 0, so a letter that the end cuts off fails the test below.
        auto byte = [&](size_t i) { return i < end ? uint8_t(text[i]) : 0u; };
        hb_codepoint_t character = byte(at), glyph = 0;
        size_t length = 1;
        // Three bytes that begin with e4 to e9 hold U+4000 to U+9FFF. 日 is e6 97 a5: 6, 0x17 and
        // 0x25 join to U+65E5. Kana begin with e3, stay a single byte here and are refused as not
        // plain.
        if (character >= 0xe4 && character <= 0xe9 && byte(at + 1) >> 6 == 2 && byte(at + 2) >> 6 == 2) {
            character = (character & 15) << 12 | (byte(at + 1) & 63) << 6 | (byte(at + 2) & 63);
            length = 3;
        }
        const bool isPlain = character >= ' ' && (length == 3 ? character >= 0x4e00 : character < 0x7f);
        if (!isPlain || !hb_font_get_nominal_glyph(font, character, &glyph) ||
            hb_set_has(_handles->ruled.get(), glyph)) {
            glyphs.resize(before);
            return false;
        }
        // From font units to a size of 1: with 1000 units, an advance of 500 becomes 0.5.
        const float advance = float(hb_font_get_glyph_h_advance(font, glyph)) / _handles->unitsPerSize;
        glyphs.push_back({.id = glyph, .offset = uint32_t(at), .advance = advance});
        at += length;
    }
    return true;
}

void Font::Shape(std::string_view text, size_t begin, size_t end, std::vector<Glyph>& glyphs) {
    if (ShapePlain(text, begin, end, glyphs)) return;
    // One buffer for each thread, used again by every call.
    thread_local const Owned<hb_buffer_t, hb_buffer_destroy> ownBuffer{hb_buffer_create()};
    hb_buffer_t* buffer = ownBuffer.get();
    hb_buffer_clear_contents(buffer);
    // The shaper gets the whole text, so it sees the letters around the part, and its clusters
    // count bytes from the start of the text, just as the offsets of ShapePlain do.
    hb_buffer_add_utf8(buffer, text.data(), int(text.size()), unsigned(begin), int(end - begin));
    hb_buffer_set_segment_properties(buffer, &Japanese());
    hb_shape(_handles->shaper.get(), buffer, nullptr, 0);

    unsigned count = 0;
    const auto* infos = hb_buffer_get_glyph_infos(buffer, &count);
    const auto* places = hb_buffer_get_glyph_positions(buffer, &count);
    glyphs.reserve(glyphs.size() + count);
    for (unsigned i = 0; i < count; ++i) {
        if (uint8_t(text[infos[i].cluster]) < ' ') continue; // control characters show nothing
        const float size = _handles->unitsPerSize;
        glyphs.push_back({infos[i].codepoint, infos[i].cluster, float(places[i].x_advance) / size,
            float(places[i].x_offset) / size, float(places[i].y_offset) / size});
    }
}

Font::Bitmap Font::Draw(uint32_t id, const Look& look) {
    FT_Face face = _handles->face.get();
    if (const auto size = Pixels(look.pixels); size != _handles->size) {
        // At 72 dots per inch a point is a pixel; the width of 0 means the same as the height.
        FT_Set_Char_Size(face, 0, size, 72, 72);
        _handles->size = size;
    }
    FT_Glyph loaded = nullptr;
    // The slant and the edge need outlines, so embedded bitmaps are left out. FT_Get_Glyph makes a
    // copy that no longer depends on the face's slot.
    if (FT_Load_Glyph(face, id, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) || FT_Get_Glyph(face->glyph, &loaded))
        return {};
    Owned<std::remove_pointer_t<FT_Glyph>, FT_Done_Glyph> glyph(loaded);
    if (look.italic) {
        // Moves each point right by 0.2 of its height: 10 pixels above the base line, that is 2
        // pixels.
        FT_Matrix slant{Fixed(1), Fixed(0.2f), 0, Fixed(1)};
        FT_Glyph_Transform(loaded, &slant, nullptr);
    }
    if (look.edge > 0) {
        FT_Stroker_Set(
            _handles->stroker.get(), Pixels(look.edge), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        // With false, the old glyph is not freed and `loaded` points to a new one. `glyph` still
        // owns the old one, frees it in the reset and takes over the new; after a failure it frees
        // the old one on return.
        if (FT_Glyph_Stroke(&loaded, _handles->stroker.get(), false)) return {};
        glyph.reset(loaded);
    }
    FT_Vector shift{Pixels(look.shift), 0};
    if (FT_Glyph_To_Bitmap(&loaded, FT_RENDER_MODE_NORMAL, &shift, false)) return {};
    Owned<std::remove_pointer_t<FT_Glyph>, FT_Done_Glyph> drawn(loaded);

    const auto* picture = reinterpret_cast<FT_BitmapGlyph>(loaded);
    const FT_Bitmap& rows = picture->bitmap;
    // FreeType counts the top upwards from the base line, Bitmap downwards: 20 becomes -20.
    Bitmap bitmap{int(rows.width), int(rows.rows), picture->left, -picture->top, {}};
    bitmap.coverage.reserve(size_t(bitmap.width) * bitmap.height);
    for (int y = 0; y < bitmap.height; ++y) {
        // Rows may be padded, so they are `pitch` bytes apart while only `width` bytes are copied.
        const uint8_t* row = rows.buffer + ptrdiff_t(y) * rows.pitch;
        bitmap.coverage.insert(bitmap.coverage.end(), row, row + bitmap.width);
    }
    return bitmap;
}
