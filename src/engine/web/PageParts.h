#pragma once
#include "engine/draw/PreparedPicture.h"
#include "engine/draw/Texture.h"
#include "engine/text/TextQuads.h"

// Something that is seen of a web page. Places are units from the page's upper left corner, y downwards.
class PagePart {
public:
    explicit PagePart(Rect place) : place(place) {}
    virtual ~PagePart() = default;
    virtual void Draw(Painter& painter) = 0;
    // Whether it can be drawn at once. Other parts take a while to prepare, so a page draws only some of them in each
    // frame.
    virtual bool IsReady(float scale) const { return true; }
    Box Pixels(float scale) const; // that it covers

    const Rect place;
};

// A filled box, or only a line along its edge, with round corners or without.
class BoxPart : public PagePart {
public:
    BoxPart(Rect place, Color color, float radius = 0, float line = 0)
        : PagePart(place), radius(radius), color(color), _line(line) {}
    void Draw(Painter& painter) override;

    const float radius;
    const Color color;

private:
    void DrawCorners(Painter& painter, const Box& box, int size, uint32_t tint);

    float _line; // its width; 0: the box is filled
    std::optional<Picture> _circle;
    float _circleScale = 0; // that it was drawn for
};

// Letters on one line.
class TextPart : public PagePart {
public:
    TextPart(Rect place, std::string text, const TextFormat& format, Color color)
        : PagePart(place), text(std::move(text)), _format(format), _color(color) {}
    void Draw(Painter& painter) override;
    bool IsReady(float scale) const override { return scale == _scale; }

    const std::string text;

private:
    TextFormat _format;
    Color _color;
    TextQuads _quads;
    float _scale = 0; // that the quads were built for
};

// A picture, stretched to its place; nothing until it has arrived.
class PicturePart : public PagePart {
public:
    PicturePart(Rect place, std::string address) : PagePart(place), address(std::move(address)) {}
    void Draw(Painter& painter) override;

    const std::string address;
    Shared<Texture> texture;

private:
    PreparedPicture _prepared;
};
