/*
 * Opens the desktop window, turns SDL's events into RawInput, and shows lists of quads through
 * OpenGL or through our own rasteriser. Poll first compares the edited text with what the input
 * method was told, then sends each event through State::Take, and at last saves unfinished text
 * before a press. Show skips an old frame unless an event has set isLost since the last one. What
 * the input method works on lies in composing; once it has been typed or given up, it moves to
 * late, so that it isn't typed twice.
 */
#include "engine/app/Window.h"
#include "engine/app/Device.h"
#include "engine/app/WindowSystem.h"
#include "engine/core/Report.h"
#include "engine/core/Screen.h"
#include "engine/draw/GlRenderer.h"
#include "engine/draw/Rasteriser.h"

#include <SDL.h>
#include <algorithm>
#include <cstring>
#include <utility>

// Members are destroyed from the last to the first: the renderer goes before its window, and the
// window before SDL's video subsystem.
struct Window::State {
    WindowSystem system; // goes last
    std::unique_ptr<SDL_Window, decltype(&SDL_DestroyWindow)> window{nullptr, SDL_DestroyWindow};
    std::unique_ptr<GlRenderer> gl; // one of the two
    std::unique_ptr<Rasteriser> cpu;
    Vector2 cpuSize;
    std::vector<std::optional<SDL_FingerID>> fingers; // those that touch now; the first one is finger 1
    std::optional<Rect> editing;
    std::string composing;                // what the input method works on
    std::string late;                     // what was typed as it stood, and may still come from the input method, too
    bool isPaused = false, isLost = true; // the frame that was shown last

    Vector2 Size() const {
        int width, height;
        SDL_GetWindowSize(window.get(), &width, &height);
        return {float(width), float(height)};
    }
    // SDL counts rows from the top. In a window 1280 high, row 0 becomes 1279 and row 1279 becomes
    // 0.
    Vector2 Place(float x, float y) const { return {x, Size().y - 1 - y}; } // of a pixel, counted upwards

    void Open(const std::string& title, const SDL_Rect& place, uint32_t flags);
    void OpenForGl(const std::string& title, const SDL_Rect& place, bool onlyWithCard);
    void ShowFromCpu(const QuadList& list, bool isWhole);
    void Take(const SDL_Event& event, std::vector<RawInput>& inputs);
    void TakeWindowEvent(const SDL_WindowEvent& event, std::vector<RawInput>& inputs);
    void TakeFinger(const SDL_TouchFingerEvent& event, std::vector<RawInput>& inputs);
    void TakeText(const std::string& text, std::vector<RawInput>& inputs);
    void TakeComposing(const std::string& text, int cursor, std::vector<RawInput>& inputs);
    void KeepComposing(std::vector<RawInput>& inputs, std::vector<RawInput>::iterator place);
    void FollowEditing();
    void EndEditing();
};

namespace {
// glGetString needs a current OpenGL context, so OpenForGl asks this only after it has made the
// GlRenderer. llvmpipe and softpipe are Mesa's renderers in software; no answer counts as no card.
bool HasGraphicsCard() {
    using GetString = const char* (*)(unsigned name);
    auto getString = reinterpret_cast<GetString>(SDL_GL_GetProcAddress("glGetString"));
    const char* card = getString ? getString(0x1f01) : nullptr; // GL_RENDERER
    return card && !std::strstr(card, "llvmpipe") && !std::strstr(card, "softpipe");
}

PointerInput::Phase PhaseOf(uint32_t type) {
    switch (type) {
    case SDL_MOUSEBUTTONDOWN:
    case SDL_FINGERDOWN: return PointerInput::Phase::down;
    case SDL_MOUSEBUTTONUP:
    case SDL_FINGERUP: return PointerInput::Phase::up;
    default: return PointerInput::Phase::move;
    }
}

bool IsPress(const RawInput& input) {
    auto* pointer = std::get_if<PointerInput>(&input);
    return pointer && pointer->phase == PointerInput::Phase::down;
}
} // namespace

bool ReadSetting(std::string_view text, DrawWith& value) {
    // The index becomes the enum's value, so the names must keep the order of DrawWith: "cpu" at 1
    // is DrawWith::cpu.
    static constexpr std::string_view names[] = {"automatic", "cpu", "gl"};
    auto name = std::ranges::find(names, text);
    if (name == std::end(names)) return false;
    value = DrawWith(name - names);
    return true;
}

Window::Window(const std::string& title, Vector2 wanted, DrawWith drawWith) : _state(std::make_unique<State>()) {
    const SDL_Rect place = _state->system.PlaceFor(wanted);
    // With automatic, a failure or a missing card leaves gl empty, and the next line opens a plain
    // window. With DrawWith::gl a failure throws instead.
    if (drawWith != DrawWith::cpu) _state->OpenForGl(title, place, drawWith == DrawWith::automatic);
    if (!_state->gl) _state->Open(title, place, 0);
    SDL_SetWindowMinimumSize(_state->window.get(), 180, 180);
    // SDL may begin with text input switched on. FollowEditing starts it when a text is edited.
    SDL_StopTextInput();
    Screen::SetSize(_state->Size());
}

Window::~Window() = default;

std::vector<RawInput> Window::Poll() {
    std::vector<RawInput> inputs;
    // This goes before the events, so that they meet the state of the text that is edited now.
    _state->FollowEditing();
    for (SDL_Event event; SDL_PollEvent(&event);) _state->Take(event, inputs);
    // Only after the whole batch is it known whether text is still unfinished: a commit among the
    // events clears composing. The text goes in before the first press, so it is read ahead of
    // what that press does.
    const auto press = std::ranges::find_if(inputs, IsPress);
    if (press != inputs.end()) _state->KeepComposing(inputs, press);
    return inputs;
}

void Window::Show(const QuadList& list, bool isNew) {
    // The flag is cleared even when the list is new. The old value also tells ShowFromCpu to copy
    // the whole window and not just the changes.
    const bool wasLost = std::exchange(_state->isLost, false);
    if (!wasLost && !isNew) return;
    if (_state->gl) {
        _state->gl->Draw(list);
        _state->gl->Present();
    } else {
        _state->ShowFromCpu(list, wasLost);
    }
}

void Window::State::Open(const std::string& title, const SDL_Rect& place, uint32_t flags) {
    window.reset(SDL_CreateWindow(title.c_str(), place.x, place.y, place.w, place.h, SDL_WINDOW_RESIZABLE | flags));
    if (!window) throw FatalError(std::string("The window can't be opened: ") + SDL_GetError());
}

// OpenGL without a graphics card is slower than our own drawing. Nobody sees the window until that is known: it may
// have to make room for another one.
void Window::State::OpenForGl(const std::string& title, const SDL_Rect& place, bool onlyWithCard) {
    // With onlyWithCard, an error and a renderer in software end alike: both fall through to the
    // lines below, which leave gl and window empty for the next attempt.
    try {
        Open(title, place, SDL_WINDOW_OPENGL | SDL_WINDOW_HIDDEN);
        gl = std::make_unique<GlRenderer>(window.get());
        if (!onlyWithCard || HasGraphicsCard()) return SDL_ShowWindow(window.get());
    } catch (const FatalError&) {
        if (!onlyWithCard) throw;
    }
    // The renderer was made for this window, so it goes first.
    gl.reset();
    window.reset();
}

void Window::State::ShowFromCpu(const QuadList& list, bool isWhole) {
    SDL_Surface* target = SDL_GetWindowSurface(window.get()); // another one after the window changed its size
    if (!target) return Report::Warning(std::string("A frame could not be shown: ") + SDL_GetError());
    // The rasteriser is made for one size. SDL_WINDOWEVENT_SIZE_CHANGED also sets isLost, so the
    // first frame of a new one is copied whole.
    if (!cpu || cpuSize != Size()) {
        cpuSize = Size();
        cpu = std::make_unique<Rasteriser>(int(cpuSize.x), int(cpuSize.y), Rasteriser::UsualThreads());
    }
    cpu->Draw(list);
    const int width = int(cpuSize.x), height = int(cpuSize.y);
    std::vector<SDL_Rect> parts;
    for (const Box& part : isWhole ? std::vector{Box{0, 0, width, height}} : cpu->Changes()) {
        const SDL_Rect& to =
            parts.emplace_back(SDL_Rect{part.left, part.top, part.right - part.left, part.bottom - part.top});
        // Our pixels have 4 bytes and lie without gaps, so the source moves in pixels: at a width
        // of 720, a part at left 10 and top 2 begins at pixel 1450. The window's surface has its
        // own format and pitch, so there the offset is counted in bytes.
        SDL_ConvertPixels(to.w, to.h, SDL_PIXELFORMAT_RGB888, cpu->Pixels() + to.y * width + to.x, width * 4,
            target->format->format,
            static_cast<char*>(target->pixels) + to.y * target->pitch + to.x * target->format->BytesPerPixel,
            target->pitch);
    }
    SDL_UpdateWindowSurfaceRects(window.get(), parts.data(), int(parts.size()));
}

// The input method listens only while a text is edited: keys are shortcuts otherwise.
void Window::State::FollowEditing() {
    // This runs at each Poll, so an unchanged place must cost nothing. A place that merely moved
    // gets a new rectangle, while the input method goes on.
    if (editing == TextEditing::place) return;
    if (!TextEditing::place) return EndEditing();
    editing = TextEditing::place;
    // SDL wants the upper edge, counted downwards: in a window 1280 high, a text whose top is at
    // 300 begins at 980.
    SDL_Rect place{int(editing->x), int(Size().y - editing->Max().y), int(editing->width), int(editing->height)};
    SDL_SetTextInputRect(&place);
    if (!SDL_IsTextInputActive()) SDL_StartTextInput();
}

void Window::State::EndEditing() {
    // The input method may still commit this text after it has been stopped. TakeText compares
    // what comes with late and drops it.
    if (!composing.empty()) late = std::exchange(composing, {});
    editing.reset();
    SDL_StopTextInput();
}

// When the player presses elsewhere or goes to another window, a text that is still underlined is typed as it stands.
// By itself, one input method drops it, and another one brings it into the text that is edited next.
void Window::State::KeepComposing(std::vector<RawInput>& inputs, std::vector<RawInput>::iterator place) {
    if (composing.empty()) return;
    // The text must be copied into the inputs before EndEditing, which empties composing. The
    // insertion makes the iterator invalid, so callers must not use it afterwards.
    inputs.insert(place, TextInput{composing});
    EndEditing(); // in the next text, the input method begins anew
}

void Window::State::TakeText(const std::string& text, std::vector<RawInput>& inputs) {
    // With "nihao" in late, a piece "ni" is dropped and leaves "hao", which swallows the next
    // piece. An empty text matches as well and is dropped.
    if (late.starts_with(text)) { // a long one comes in pieces
        late.erase(0, text.size());
        return;
    }
    composing.clear();
    inputs.push_back(TextInput{text});
}

void Window::State::TakeComposing(const std::string& text, int cursor, std::vector<RawInput>& inputs) {
    composing = text;
    // New composing shows that the input method has moved on; what it commits next must not be
    // taken for the old text.
    if (!text.empty()) late.clear();
    inputs.push_back(ComposingInput{text, cursor});
}

void Window::State::Take(const SDL_Event& event, std::vector<RawInput>& inputs) {
    switch (event.type) {
    case SDL_MOUSEMOTION: inputs.push_back(PointerInput{.position = Place(event.motion.x, event.motion.y)}); break;
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
        if (event.button.button != SDL_BUTTON_LEFT) break;
        inputs.push_back(PointerInput{.phase = PhaseOf(event.type), .position = Place(event.button.x, event.button.y)});
        break;
    case SDL_MOUSEWHEEL: {
        // With a flipped wheel SDL gives the opposite sign; this turns it back.
        float sign = event.wheel.direction == SDL_MOUSEWHEEL_FLIPPED ? -1 : 1;
        inputs.push_back(WheelInput{.position = Place(event.wheel.mouseX, event.wheel.mouseY),
            .lines = Vector2{event.wheel.preciseX, event.wheel.preciseY} * sign});
        break;
    }
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP: TakeFinger(event.tfinger, inputs); break;
    case SDL_KEYDOWN:
        if (editing) late.clear(); // what comes from now on is new
        [[fallthrough]];
    case SDL_KEYUP: {
        const SDL_Keycode key = event.key.keysym.sym;
        // Enter on the number pad gets the name of the main one, so shortcuts need to know only
        // one.
        inputs.push_back(KeyInput{.name = SDL_GetKeyName(key == SDLK_KP_ENTER ? SDLK_RETURN : key),
            .down = event.type == SDL_KEYDOWN,
            .repeated = event.key.repeat != 0,
            .control = (event.key.keysym.mod & KMOD_CTRL) != 0,
            .shift = (event.key.keysym.mod & KMOD_SHIFT) != 0});
        break;
    }
    case SDL_TEXTINPUT: TakeText(event.text.text, inputs); break;
    case SDL_TEXTEDITING: TakeComposing(event.edit.text, event.edit.start, inputs); break;
    case SDL_TEXTEDITING_EXT:
        // In this event the text belongs to the receiver. It is freed only after TakeComposing has
        // copied it.
        TakeComposing(event.editExt.text, event.editExt.start, inputs);
        SDL_free(event.editExt.text);
        break;
    case SDL_WINDOWEVENT: TakeWindowEvent(event.window, inputs); break;
    case SDL_RENDER_TARGETS_RESET:
    case SDL_RENDER_DEVICE_RESET:
        if (gl) gl->SendAgain();
        isLost = true;
        break;
    case SDL_APP_LOWMEMORY: Guard([] { Device::LowMemory()(); }); break;
    case SDL_QUIT: inputs.push_back(QuitInput{}); break;
    }
}

void Window::State::TakeFinger(const SDL_TouchFingerEvent& event, std::vector<RawInput>& inputs) {
    // A finger's number is its slot plus 1. The slot is emptied when it lifts and the first empty
    // one is used again: if finger 1 lifts while 2 stays, the next touch is 1, and 2 keeps its
    // number.
    auto place = std::ranges::find(fingers, std::optional(event.fingerId));
    if (place == fingers.end()) {
        // A finger whose beginning wasn't seen has no number, so its moves and its end are
        // dropped.
        if (event.type != SDL_FINGERDOWN) return;
        place = std::ranges::find_if(fingers, [](auto& finger) { return !finger; });
        if (place == fingers.end()) place = fingers.emplace(place);
        *place = event.fingerId;
    }
    Vector2 size = Size();
    // SDL gives places from 0 to 1. Times size minus 1, the right edge of a window 720 wide is
    // pixel 719, still inside.
    inputs.push_back(PointerInput{.phase = PhaseOf(event.type),
        .finger = int(place - fingers.begin()) + 1,
        .position = Place(event.x * (size.x - 1), event.y * (size.y - 1))});
    // This comes after the input, which needs the slot for the number.
    if (event.type == SDL_FINGERUP) place->reset();
}

void Window::State::TakeWindowEvent(const SDL_WindowEvent& event, std::vector<RawInput>& inputs) {
    if (event.windowID != SDL_GetWindowID(window.get())) return; // late news of one that has gone
    // Minimized and hidden may both come for one change; only a real change of isPaused makes an
    // input.
    auto pause = [&](bool paused) {
        if (std::exchange(isPaused, paused) != paused) inputs.push_back(PauseInput{paused});
    };
    switch (event.event) {
    case SDL_WINDOWEVENT_EXPOSED: isLost = true; break;
    case SDL_WINDOWEVENT_SIZE_CHANGED:
        isLost = true;
        Screen::SetSize(Size());
        inputs.push_back(ResizeInput{Size()});
        break;
    // The unfinished text goes in ahead of the FocusInput, while the edited text can still receive
    // it.
    case SDL_WINDOWEVENT_FOCUS_LOST: KeepComposing(inputs, inputs.end()); [[fallthrough]];
    case SDL_WINDOWEVENT_FOCUS_GAINED: inputs.push_back(FocusInput{event.event == SDL_WINDOWEVENT_FOCUS_GAINED}); break;
    case SDL_WINDOWEVENT_MINIMIZED:
    case SDL_WINDOWEVENT_HIDDEN: pause(true); break;
    case SDL_WINDOWEVENT_RESTORED:
    case SDL_WINDOWEVENT_SHOWN: pause(false); break;
    }
}
