/*
 * Stands between litehtml and one PageLayout: the library asks it for fonts, sizes and sheets, and
 * its drawing calls fill the layout. The source and the layout are held by reference and must
 * outlive the reader. Faces and the open line last from call to call, so a reader serves one page:
 * Read is called once, and the rest is called by the library meanwhile.
 */
#pragma once
#include "engine/web/PageLayout.h"

#include <deque>
#include <litehtml/litehtml.h>

// What litehtml asks while it reads a page, and what it draws in the end: that becomes the parts of the layout.
class PageReader final : public litehtml::document_container {
public:
    PageReader(const PageSource& source, Vector2 view, PageLayout& layout)
        : _source(source), _view(view), _layout(layout) {}
    bool Read(); // false: no page that could be read

private:
    using Handle = litehtml::uint_ptr;
    // What a font handle stands for. The ascent is the rounded one that litehtml was told.
    struct Face {
        TextFormat format;
        unsigned decoration = 0;
        int ascent = 0;
    };
    // Words that follow each other on a line are drawn as one text.
    struct Line {
        std::string text;
        // None: no text is open. It points into _faces.
        const Face* face = nullptr;
        litehtml::web_color color;
        litehtml::position place;
        float end = 0; // of its letters; the place has whole units
    };
    // Handles count from 1, so a handle of 0 must not get here.
    const Face& FaceOf(Handle font) const { return _faces[font - 1]; }
    std::string Resolve(const char* address, const char* base) const;
    // Turns the open line into parts. It must run before any other part is added, or the text
    // would be drawn above what came after it.
    void EndLine();
    void AddBox(const litehtml::position& place, const litehtml::web_color& color, float radius = 0, float line = 0);

    // ---- letters
    Handle create_font(const char* name, int size, int weight, litehtml::font_style style, unsigned decoration,
        litehtml::font_metrics* metrics) override;
    // Faces stay until the reader goes: handles are indexes, and the open line may still point to
    // one.
    void delete_font(Handle) override {}
    int text_width(const char* text, Handle font) override;
    void draw_text(
        Handle, const char* text, Handle font, litehtml::web_color color, const litehtml::position& place) override;
    void transform_text(std::string& text, litehtml::text_transform transform) override;
    void split_text(const char* text, const std::function<void(const char*)>& onWord,
        const std::function<void(const char*)>& onSpace) override;
    // Whole numbers, rounded down: 12 points are 16 units, 10 are 13.
    int pt_to_px(int points) const override { return points * 4 / 3; }
    int get_default_font_size() const override { return 24; }
    const char* get_default_font_name() const override { return ""; }

    // ---- boxes and pictures
    void draw_list_marker(Handle, const litehtml::list_marker& marker) override;
    void draw_background(Handle, const litehtml::background_paint& paint) override;
    void draw_borders(Handle, const litehtml::borders& borders, const litehtml::position& place, bool isRoot) override;
    // Nothing is loaded here: the address is noted, and the size is asked for through
    // get_image_size.
    void load_image(const char* address, const char* base, bool) override {
        _layout.pictureAddresses.push_back(Resolve(address, base));
    }
    void get_image_size(const char* address, const char* base, litehtml::size& size) override;
    // Clipping is left out, so what overflows its box is seen in full.
    void set_clip(const litehtml::position&, const litehtml::border_radiuses&, bool, bool) override {}
    void del_clip() override {}

    // ---- the page
    void import_css(std::string& text, const std::string& address, std::string& base) override;
    std::shared_ptr<litehtml::element> create_element(const char* tag, const litehtml::string_map& attributes,
        const std::shared_ptr<litehtml::document>& document) override;
    void get_client_rect(litehtml::position& client) const override;
    void get_media_features(litehtml::media_features& media) const override;
    void get_language(std::string& language, std::string& culture) const override { language = "ja"; }
    void set_caption(const char*) override {}
    void set_base_url(const char*) override {}
    void link(const std::shared_ptr<litehtml::document>&, const litehtml::element::ptr&) override {}
    void on_anchor_click(const char*, const litehtml::element::ptr&) override {}
    void set_cursor(const char*) override {}

    const PageSource& _source;
    const Vector2 _view;
    PageLayout& _layout;
    // A deque, because new faces at its end leave the pointers to the older ones valid.
    std::deque<Face> _faces;
    Line _line;
    // Counts each call of import_css, also for sheets that are missing.
    int _sheetsRead = 0;
};
