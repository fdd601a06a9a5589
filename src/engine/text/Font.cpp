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

FT_Fixed Fixed(float value) {
    return std::lround(value * 65536);
}
FT_Pos Pixels(float value) {
    return std::lround(value * 64);
}
} // namespace

struct Font::Handles {
    Owned<hb_font_t, hb_font_destroy> shaper;
    Owned<hb_buffer_t, hb_buffer_destroy> buffer{hb_buffer_create()};
    float unitsPerSize = 1000;

    Owned<std::remove_pointer_t<FT_Library>, FT_Done_FreeType> library;
    Owned<std::remove_pointer_t<FT_Face>, FT_Done_Face> face;
    Owned<std::remove_pointer_t<FT_Stroker>, FT_Stroker_Done> stroker;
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
    _handles->library.reset(library);
    if (FT_New_Face(library, file, 0, &face))
        throw FatalError(std::string("The font ") + file + " is missing: install the package fonts-noto-cjk.");
    _handles->face.reset(face);
    if (FT_Stroker_New(library, &stroker)) throw FatalError("the font library does not draw edges");
    _handles->stroker.reset(stroker);

    Owned<hb_blob_t, hb_blob_destroy> bytes(hb_blob_create_from_file(file));
    Owned<hb_face_t, hb_face_destroy> shapes(hb_face_create(bytes.get(), 0));
    _handles->shaper.reset(hb_font_create(shapes.get()));
    _handles->unitsPerSize = float(hb_face_get_upem(shapes.get()));
}
Font::~Font() = default;

void Font::Shape(std::string_view text, size_t begin, size_t end, std::vector<Glyph>& glyphs) {
    static const hb_language_t japanese = hb_language_from_string("ja", -1);
    hb_buffer_t* buffer = _handles->buffer.get();
    hb_buffer_clear_contents(buffer);
    hb_buffer_add_utf8(buffer, text.data(), int(text.size()), unsigned(begin), int(end - begin));
    hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
    hb_buffer_set_script(buffer, HB_SCRIPT_HAN);
    hb_buffer_set_language(buffer, japanese);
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
        FT_Set_Char_Size(face, 0, size, 72, 72);
        _handles->size = size;
    }
    FT_Glyph loaded = nullptr;
    if (FT_Load_Glyph(face, id, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) || FT_Get_Glyph(face->glyph, &loaded))
        return {};
    Owned<std::remove_pointer_t<FT_Glyph>, FT_Done_Glyph> glyph(loaded);
    if (look.italic) {
        FT_Matrix slant{Fixed(1), Fixed(0.2f), 0, Fixed(1)};
        FT_Glyph_Transform(loaded, &slant, nullptr);
    }
    if (look.edge > 0) {
        FT_Stroker_Set(
            _handles->stroker.get(), Pixels(look.edge), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        if (FT_Glyph_Stroke(&loaded, _handles->stroker.get(), false)) return {};
        glyph.reset(loaded);
    }
    FT_Vector shift{Pixels(look.shift), 0};
    if (FT_Glyph_To_Bitmap(&loaded, FT_RENDER_MODE_NORMAL, &shift, false)) return {};
    Owned<std::remove_pointer_t<FT_Glyph>, FT_Done_Glyph> drawn(loaded);

    const auto* picture = reinterpret_cast<FT_BitmapGlyph>(loaded);
    const FT_Bitmap& rows = picture->bitmap;
    Bitmap bitmap{int(rows.width), int(rows.rows), picture->left, -picture->top, {}};
    bitmap.coverage.reserve(size_t(bitmap.width) * bitmap.height);
    for (int y = 0; y < bitmap.height; ++y) {
        const uint8_t* row = rows.buffer + ptrdiff_t(y) * rows.pitch;
        bitmap.coverage.insert(bitmap.coverage.end(), row, row + bitmap.width);
    }
    return bitmap;
}
