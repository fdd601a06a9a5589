#pragma once
#include "Timing.h"
#include "engine/app/GameLoop.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/GlRenderer.h"
#include "engine/draw/Rasteriser.h"

#include <SDL.h>
#include <cstring>

inline constexpr int width = 1080, height = 1920, uncounted = 20;
inline const int counted = Enough(200);
inline constexpr float frameLength = 1 / 60.0f;

// What is asked for when frames are measured.
struct FrameOptions {
    std::string scene, renderer = "cpu", shot;
    int threads = 0;    // one for "turning", else as many as help
    int canvas = width; // its units across the window
    bool json = false;
};
inline FrameOptions options;
inline int measuredFrame = 0; // which the moving scenes follow

// The window that the frames are drawn for.
struct Screenful {
    std::unique_ptr<Rasteriser> cpu;
    std::unique_ptr<GlRenderer> gl;
    std::vector<uint32_t> copy = std::vector<uint32_t>(size_t(width) * height), other;

    Screenful() {
        if (options.renderer != "gl") {
            cpu = std::make_unique<Rasteriser>(width, height, options.threads);
            return;
        }
        other = copy;
        SDL_SetHint(SDL_HINT_VIDEODRIVER, getenv("DISPLAY") ? "x11" : "offscreen");
        SDL_InitSubSystem(SDL_INIT_VIDEO);
        gl = std::make_unique<GlRenderer>(SDL_CreateWindow("frame", 0, 0, width, height, SDL_WINDOW_OPENGL));
    }
    void Draw() {
        const QuadList& list = Drawing::Build();
        if (cpu) return cpu->Draw(list);
        gl->Draw(list);
        gl->Present();
    }
    // What one copy of the frame costs right now.
    double TimeOfCopy() {
        const uint32_t* frame = cpu ? cpu->Pixels() : other.data();
        return TimeOf([&] {
            std::memcpy(copy.data(), frame, copy.size() * sizeof copy[0]);
            asm volatile("" ::"r"(copy.data()) : "memory"); // it may not be left out
        });
    }
    Picture Shot() {
        if (cpu) return cpu->Shot();
        gl->Draw(Drawing::Build()); // the one before is on the screen already
        return gl->Shot();
    }
};

// What frames take that follow each other as fast as they can.
inline void MeasureFrames(Screenful& screen, Results& results) {
    std::vector<double> frames, copies;
    for (measuredFrame = 0; measuredFrame < uncounted + counted; ++measuredFrame) {
        const double time = TimeOf([&] {
            GameLoop::Frame(frameLength);
            screen.Draw();
        });
        const double copy = screen.TimeOfCopy();
        if (measuredFrame < uncounted) continue;
        frames.push_back(time);
        copies.push_back(copy);
    }
    results["median_ms"] = Median(frames);
    results["p99_ms"] = Part(frames, 0.99);
    results["copy_ms"] = Median(copies);
    results["ratio"] = Median(frames) / Median(copies);
}

// What a frame costs in which nothing happens, without the drawing.
inline void MeasureIdle(Screenful& screen, Results& results) {
    std::vector<double> idle, copies;
    for (int i = 0; i < uncounted + counted; ++i) {
        const double time = TimeOf([&] {
            GameLoop::Frame(frameLength);
            Drawing::Build();
        });
        screen.Draw();
        const double copy = screen.TimeOfCopy();
        if (i < uncounted) continue;
        idle.push_back(time);
        copies.push_back(copy);
    }
    results["idle_ms"] = Median(idle);
    results["idle_ratio"] = Median(idle) / Median(copies);
}
