/*
 * Turns HTML and CSS into a PageLayout by letting litehtml parse, measure and draw, and by
 * recording what it draws as parts. A page is first tried in a forked process, and only if that
 * one ends well is it read here. Reading goes in a fixed order: count the tags, parse, check the
 * depth, render, draw. Text is gathered in _line and becomes a part when something else is drawn
 * or the text breaks off, so the parts keep the order of drawing. Sheets and picture sizes come
 * only from the source; what it lacks is noted in the layout.
 */
#include "engine/web/PageReader.h"
#include "engine/core/Report.h"
#include "engine/net/Uri.h"
#include "engine/text/LineBreaks.h"
#include "engine/web/PageElements.h"

#include <algorithm>
#include <cerrno>
#include <cmath>
#include <csignal>
#include <sys/time.h>
#include <sys/wait.h>
#include <unistd.h>
#include <utility>

namespace {
// What HTML means without any style of its own.
constexpr const char* usualStyle = R"(
html, body, div, p, h1, h2, h3, h4, h5, h6, ul, ol, dl, dt, dd, hr, blockquote, section, article, header, footer, nav, main,
figure, center, pre, form { display: block }
head, title, style, script, meta, link, template, noscript { display: none }
table { display: table; border-collapse: separate; border-spacing: 0 }
tbody { display: table-row-group } thead { display: table-header-group } tfoot { display: table-footer-group }
tr { display: table-row } td, th { display: table-cell; vertical-align: inherit }
b, strong, th, h1, h2, h3, h4, h5, h6 { font-weight: bold }
i, em { font-style: italic }
li { display: list-item }
img, br { display: inline-block }
a { cursor: pointer; color: #8fd6ff; text-decoration: underline }
body { color: #ffffff }
)";

constexpr int mostSheets = 32;    // sheets can import themselves
constexpr size_t mostTags = 5000; // a page that never closes its tags nests them, and so do the calls that read it
constexpr int mostLevels = 100;
constexpr int mostTables = 8; // inside each other: each level doubles the time
constexpr int largestFont = 200;
constexpr float largestRadius = 100;

Color ColorOf(const litehtml::web_color& color) {
    return {float(color.red) / 255, float(color.green) / 255, float(color.blue) / 255, float(color.alpha) / 255};
}

float WidthOf(const TextFormat& format, std::string_view text) {
    // Kept for each thread, so that not every word needs new memory.
    thread_local std::vector<Font::Glyph> glyphs;
    glyphs.clear();
    (format.bold ? Font::Bold() : Font::Regular()).Shape(text, 0, text.size(), glyphs);
    float width = 0;
    for (const auto& glyph : glyphs) width += glyph.advance;
    // The advances are those of size 1.
    return width * format.size;
}

// Tables count only along the way down, not beside each other. It turns back at the first level
// beyond the limit, so its own calls can't go deep either.
bool IsTooDeep(const litehtml::element& element, int level = 0, int tables = 0) {
    const auto display = element.get_display();
    if (display == litehtml::display_table || display == litehtml::display_inline_table) ++tables;
    if (level > mostLevels || tables > mostTables) return true;
    for (size_t i = 0; i < element.get_children_count(); ++i)
        if (IsTooDeep(*element.get_child(int(i)), level + 1, tables)) return true;
    return false;
}
} // namespace

static Shared<PageLayout> Read(const PageSource& source, Vector2 view) {
    auto layout = std::make_shared<PageLayout>();
    try {
        return PageReader(source, view, *layout).Read() ? layout : nullptr;
    } catch (const std::exception&) { // so the library gives up on some broken styles
        return nullptr;
    }
}

// Some pages send the library into an endless loop, or use up the stack. So a copy of this process reads the page
// first, in half a second of work at most: reading it here takes as long again.
static bool CanBeRead(const PageSource& source, Vector2 view) {
    // Tells a page that was refused in good order from a copy that crashed.
    constexpr int refused = 2;
    const pid_t copy = fork();
    if (copy == 0) {
        constexpr itimerval work{{}, {0, 500'000}};
        // The copy inherits the handlers of this process, and one of them could keep it alive. The
        // default action of both signals ends it.
        std::signal(SIGPROF, SIG_DFL);
        std::signal(SIGALRM, SIG_DFL);
        setitimer(ITIMER_PROF, &work, nullptr);
        alarm(5); // in seconds that pass, in which a busy machine may do little work
        // _exit skips the exit handlers and the buffered output, which belong to the first
        // process. Only the status comes back: the layout is lost with the copy.
        _exit(Read(source, view) ? 0 : refused);
    }
    if (copy < 0) {
        Report::Warning("There is no room to try a page: it is not shown");
        return false;
    }
    // Stays if waitpid fails, and then the page counts as unreadable.
    int end = -1;
    while (waitpid(copy, &end, 0) < 0 && errno == EINTR) {
    }
    // Running out of time is an expected end and gives no warning. A crash does: for an end by
    // signal, such as a full stack, the exit status reads 0, which isn't the refused one.
    const bool isLate = WIFSIGNALED(end) && (WTERMSIG(end) == SIGPROF || WTERMSIG(end) == SIGALRM);
    if (end != 0 && !isLate && WEXITSTATUS(end) != refused) Report::Warning("A page broke what reads it");
    return end == 0;
}

Shared<PageLayout> PageLayout::Make(const PageSource& source, Vector2 view) {
    return CanBeRead(source, view) ? Read(source, view) : nullptr;
}

bool PageReader::Read() {
    // Comes before the parser, as the depth can be checked only when the elements exist.
    if (size_t(std::ranges::count(_source.html, '<')) > mostTags) return false;
    litehtml::context context;
    context.load_master_stylesheet(usualStyle);
    auto document = litehtml::document::createFromUTF8(_source.html.c_str(), this, &context);
    if (!document || !document->root() || IsTooDeep(*document->root())) return false;
    // Places are set by render, so it must come before draw.
    document->render(int(_view.x));
    document->draw(0, 0, 0, nullptr);
    // The last text is still in _line, since nothing was drawn after it.
    EndLine();
    _layout.size = PlaceOf({0, 0, document->width(), document->height()}).Size();
    for (const auto& image : document->root()->select_all("img")) {
        const bool isSized = !image->get_css_width().is_predefined() && !image->get_css_height().is_predefined();
        // An address that is in the map counts as known even with a size of zero, so a picture
        // that failed doesn't keep the page waiting.
        if (!isSized && !_source.pictureSizes.contains(Resolve(image->get_attr("src"), "")))
            _layout.isWaitingForPictures = true;
    }
    return true;
}

// ---- letters

PageReader::Handle PageReader::create_font(const char*, int size, int weight, litehtml::font_style style,
    unsigned decoration, litehtml::font_metrics* metrics) {
    // The font's name is ignored. The clamp also keeps a size of 0 out of the metrics and the
    // drawing.
    size = std::clamp(size, 1, largestFont);
    Face& face = _faces.emplace_back();
    face.format = {.size = float(size),
        .bold = weight >= 600,
        .italic = style == litehtml::fontStyleItalic,
        .isRich = false,
        .wraps = false};
    face.decoration = decoration;
    face.ascent = int(std::lround(float(size) * Font::ascent));
    metrics->height = int(std::lround(float(size) * Font::lineHeight));
    metrics->ascent = face.ascent;
    // The rest of the height, so that rounding can't make the two sums differ.
    metrics->descent = metrics->height - face.ascent;
    metrics->x_height = size / 2;
    // One more than the index, so 0 is never a font; FaceOf takes the one off again.
    return _faces.size();
}

int PageReader::text_width(const char* text, Handle font) {
    // litehtml places words by whole units, while _line.end adds up the exact widths. draw_text
    // has to allow for the difference.
    return int(std::lround(WidthOf(FaceOf(font).format, text)));
}

void PageReader::draw_text(
    Handle, const char* text, Handle font, litehtml::web_color color, const litehtml::position& place) {
    const Face& face = FaceOf(font);
    // A word of 30.4 units that begins at 10 is measured as 30, so the next piece comes at 40
    // while the letters end at 40.4: 0.4 apart, it goes on. Once the roundings add up to 0.8, a
    // new text starts at the place that litehtml gave, so the letters can't drift far from it.
    const bool goesOn = _line.face == &face && place.y == _line.place.y &&
                        std::abs(float(place.x) - _line.end) < 0.8f && color.red == _line.color.red &&
                        color.green == _line.color.green && color.blue == _line.color.blue &&
                        color.alpha == _line.color.alpha;
    if (!goesOn) {
        EndLine();
        _line = {"", &face, color, place, float(place.x)};
    }
    _line.text += text;
    _line.end += WidthOf(face.format, text);
}

void PageReader::EndLine() {
    // Emptied at once, so a second call finds no face and adds nothing.
    const Line line = std::exchange(_line, {});
    if (!line.face) return;
    const Face& face = *line.face;
    const float size = face.format.size;
    Rect place = PlaceOf(line.place);
    place.width = line.end - place.x;
    const float baseLine = place.y + float(face.ascent);
    // litehtml reckoned with a rounded ascent. Going back from the base line by the exact one
    // keeps the letters on that line.
    place.y = baseLine - size * Font::ascent;
    _layout.parts.push_back(std::make_unique<TextPart>(place, line.text, face.format, ColorOf(line.color)));
    auto rule = [&](unsigned kind, float y) {
        if (face.decoration & kind)
            _layout.parts.push_back(std::make_unique<BoxPart>(
                Rect{place.x, std::round(baseLine + y * size), place.width, std::ceil(size / 20)},
                ColorOf(line.color)));
    };
    rule(litehtml::font_decoration_underline, 0.14f);
    rule(litehtml::font_decoration_linethrough, -0.35f);
}

void PageReader::transform_text(std::string& text, litehtml::text_transform transform) {
    // Only the ASCII letters change. The bytes of longer UTF-8 characters lie outside these ranges
    // and stay whole.
    if (transform == litehtml::text_transform_uppercase)
        std::ranges::transform(text, text.begin(), [](char c) { return c >= 'a' && c <= 'z' ? char(c - 32) : c; });
    if (transform == litehtml::text_transform_lowercase)
        std::ranges::transform(text, text.begin(), [](char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; });
}

// Each piece is the least that stays on one line.
void PageReader::split_text(
    const char* text, const std::function<void(const char*)>& onWord, const std::function<void(const char*)>& onSpace) {
    constexpr std::string_view blanks = " \t\n\r\f";
    const std::string_view all = text;
    constexpr size_t narrowest = 10; // letters in a column of a page
    size_t begin = 0;
    for (size_t end : FindPhraseBreaks(all, narrowest)) {
        const std::string_view piece = all.substr(begin, end - begin);
        begin = end;
        // Words and blanks are handed on apart, each blank by itself: "ab c" gives the word "ab",
        // the space and the word "c". The copies are there for the zero at the end, which a view
        // doesn't have.
        for (size_t at = 0; at < piece.size();) {
            const size_t blank = std::min(piece.find_first_of(blanks, at), piece.size());
            if (blank > at) onWord(std::string(piece.substr(at, blank - at)).c_str());
            if (blank < piece.size()) onSpace(std::string(1, piece[blank]).c_str());
            at = blank + 1;
        }
    }
}

// ---- boxes and pictures

void PageReader::AddBox(const litehtml::position& place, const litehtml::web_color& color, float radius, float line) {
    // Before EndLine, so that a box nobody sees doesn't cut a text in two.
    if (color.alpha == 0 || place.width <= 0 || place.height <= 0) return;
    EndLine();
    _layout.parts.push_back(
        std::make_unique<BoxPart>(PlaceOf(place), ColorOf(color), std::min(radius, largestRadius), line));
}

void PageReader::draw_list_marker(Handle, const litehtml::list_marker& marker) {
    // A square has no radius; half the height makes the others round, and the circle is only a
    // ring.
    const float radius = marker.marker_type == litehtml::list_style_type_square ? 0 : float(marker.pos.height) / 2;
    const float line = marker.marker_type == litehtml::list_style_type_circle ? 2 : 0;
    AddBox(marker.pos, marker.color, radius, line);
}

void PageReader::draw_background(Handle, const litehtml::background_paint& paint) {
    if (paint.image.empty()) return AddBox(paint.clip_box, paint.color, float(paint.border_radius.top_left_x));
    EndLine();
    const litehtml::position place{paint.position_x, paint.position_y, paint.image_size.width, paint.image_size.height};
    auto picture = std::make_unique<PicturePart>(PlaceOf(place), Resolve(paint.image.c_str(), paint.baseurl.c_str()));
    // The part belongs to _layout.parts. This pointer stays good when the owner moves, but must be
    // taken before that.
    _layout.pictures.push_back(picture.get());
    _layout.parts.push_back(std::move(picture));
}

void PageReader::draw_borders(Handle, const litehtml::borders& borders, const litehtml::position& place, bool) {
    auto widthOf = [](const litehtml::border& side) {
        // The styles none and hidden take no width; the others are all drawn as plain lines.
        return side.style > litehtml::border_style_hidden ? std::max(side.width, 0) : 0;
    };
    const int left = widthOf(borders.left), top = widthOf(borders.top);
    const int right = widthOf(borders.right), bottom = widthOf(borders.bottom);
    const int radius = borders.radius.top_left_x;
    // Only an even border can be a single ring, and it takes the colour of the top side.
    if (radius > 0 && top > 0 && left == top && right == top && bottom == top)
        return AddBox(place, borders.top.color, float(radius), float(top));
    // The upright sides stand between the other two, so a translucent corner isn't painted twice:
    // with 2 units around 100 by 40, they are 36 high.
    AddBox({place.x, place.y, place.width, top}, borders.top.color);
    AddBox({place.x, place.bottom() - bottom, place.width, bottom}, borders.bottom.color);
    AddBox({place.x, place.y + top, left, place.height - top - bottom}, borders.left.color);
    AddBox({place.right() - right, place.y + top, right, place.height - top - bottom}, borders.right.color);
}

void PageReader::get_image_size(const char* address, const char* base, litehtml::size& size) {
    auto found = _source.pictureSizes.find(Resolve(address, base));
    // The size stays as the library set it; Read notes that the page waits.
    if (found == _source.pictureSizes.end()) return;
    size.width = int(found->second.x);
    size.height = int(found->second.y);
}

// ---- the page

std::string PageReader::Resolve(const char* address, const char* base) const {
    return Uri::Resolve(base && *base ? base : _source.address, address ? address : "");
}

void PageReader::import_css(std::string& text, const std::string& address, std::string& base) {
    if (++_sheetsRead > mostSheets) return;
    // The library resolves what this sheet imports against the new base.
    base = Resolve(address.c_str(), base.c_str());
    auto found = _source.sheets.find(base);
    // A sheet that is known but empty is found too, and so isn't reported as missing again.
    if (found != _source.sheets.end()) {
        text = WithoutComments(found->second);
    } else if (!base.empty()) {
        _layout.missingSheets.push_back(base);
    }
}

std::shared_ptr<litehtml::element> PageReader::create_element(
    const char* tag, const litehtml::string_map& attributes, const std::shared_ptr<litehtml::document>& document) {
    const std::string_view name = tag;
    if (name == "html") return std::make_shared<RootElement>(document);
    if (name == "style") return std::make_shared<StyleElement>(document);
    if (name == "td" || name == "th") return std::make_shared<CellElement>(document);
    const auto address = attributes.find("href");
    // With nullptr, litehtml makes its usual element. An anchor without an address is no link.
    if (name != "a" || address == attributes.end()) return nullptr;
    return std::make_shared<LinkElement>(document, _layout, Resolve(address->second.c_str(), ""));
}

void PageReader::get_client_rect(litehtml::position& client) const {
    client = {0, 0, int(_view.x), int(_view.y)};
}

void PageReader::get_media_features(litehtml::media_features& media) const {
    media.type = litehtml::media_type_screen;
    // Units stand for CSS pixels, so width queries are answered by the width of the view.
    media.width = media.device_width = int(_view.x);
    media.height = media.device_height = int(_view.y);
    media.color = 8;
    media.resolution = 96;
}
