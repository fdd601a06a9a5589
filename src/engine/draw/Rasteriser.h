#pragma once
#include "engine/draw/Quads.h"

// Draws on the CPU. The same bytes for every number of threads, with and without AVX2.
class Rasteriser : public Renderer {
public:
    Rasteriser(int width, int height, int threads, bool useAvx2 = true);
    ~Rasteriser() override;

    void Draw(const QuadList& list) override;
    Picture Shot() override;
    const uint32_t* Pixels() const;          // row after row, without a border
    const std::vector<Box>& Changes() const; // the parts that look different since the last frame

    static int UsualThreads(); // as many as help on this machine

    // A picture in place of a frame. Its threads stay for the next one. Main thread only.
    static void DrawInto(Picture& picture, const QuadList& list);

private:
    struct Work;
    std::unique_ptr<Work> _work;
    int _width, _height;
    std::vector<uint32_t> _pixels;
};
