#pragma once
#include "engine/web/PageLayout.h"

#include <litehtml/litehtml.h>

#include <litehtml/el_anchor.h> // these need the one above
#include <litehtml/el_style.h>
#include <litehtml/el_td.h>

// Elements of a page that are more than what litehtml makes of them, or that stand more than its own.

Rect PlaceOf(const litehtml::position& place); // within sane limits: a damaged page can ask for any size

std::string WithoutComments(std::string style); // the library never comes to the end of some that stay open

// Tells where it stands when it is drawn: that is where a finger can follow it.
class LinkElement : public litehtml::el_anchor {
public:
    LinkElement(const std::shared_ptr<litehtml::document>& document, PageLayout& layout, std::string address)
        : el_anchor(document), _layout(layout), _address(std::move(address)) {}
    void draw_background(litehtml::uint_ptr target, int x, int y, const litehtml::position* clip) override;

private:
    PageLayout& _layout;
    const std::string _address;
};

// The whole page is shown as a block, also when its styles make it a part of a table.
class RootElement : public litehtml::html_tag {
public:
    using html_tag::html_tag;
    litehtml::style_display get_display() const override { return litehtml::display_block; }
};

// A <style> without its comments.
class StyleElement : public litehtml::el_style {
public:
    using el_style::el_style;
    bool appendChild(const ptr& child) override;
    void parse_attributes() override;

private:
    std::string _text;
};

// A table's cell. It spans no more columns or rows than the library can lay out.
class CellElement : public litehtml::el_td {
public:
    using el_td::el_td;
    const char* get_attr(const char* name, const char* otherwise) const override;
};
