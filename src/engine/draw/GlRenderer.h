#pragma once
#include "engine/draw/Quads.h"

#include <memory>

// Draws with OpenGL into a window that was made for it.
class GlRenderer : public Renderer {
public:
    explicit GlRenderer(void* window); // an SDL_Window that was made for it; a FatalError without OpenGL
    ~GlRenderer() override;

    void Draw(const QuadList& list) override;
    Picture Shot() override; // to be taken before Present
    void Present();          // shows what was drawn, with the next refresh of the screen
    void SendAgain();        // the pictures: the graphics card has lost them

private:
    struct State;
    std::unique_ptr<State> _state;
};
