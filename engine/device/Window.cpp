#include "engine/device/Window.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <cstring>
#include <thread>

#include "engine/base/Numbers.h"
#include "engine/device/Display.h"
#include "engine/device/Speaker.h"
#include "engine/device/X11.h"
#include "engine/device/phone/Clipboard.h"
#include "engine/scene/App.h"

namespace {

constexpr int64_t NoFinger = INT64_MIN;
constexpr int UsualFrameRate = 60;
constexpr int MinimisedFrameRate = 10;

constexpr std::pair<SDL_Keycode, Key> Keys[] = {
    {SDLK_ESCAPE, Key::Back},    {SDLK_AC_BACK, Key::Back},        {SDLK_RETURN, Key::Enter},
    {SDLK_KP_ENTER, Key::Enter}, {SDLK_BACKSPACE, Key::Backspace}, {SDLK_DELETE, Key::Delete},
    {SDLK_LEFT, Key::Left},      {SDLK_RIGHT, Key::Right},         {SDLK_HOME, Key::Home},
    {SDLK_END, Key::End},        {SDLK_PASTE, Key::Paste},         {SDLK_1, Key::Digit1},
};

// Those of an input field, by X11's numbers.
constexpr std::pair<unsigned, SDL_Keycode> XKeys[] = {
    {22, SDLK_BACKSPACE}, {36, SDLK_RETURN}, {104, SDLK_KP_ENTER}, {110, SDLK_HOME},
    {113, SDLK_LEFT},     {114, SDLK_RIGHT}, {115, SDLK_END},      {119, SDLK_DELETE},
};

const XKeyEvent* KeyPressOf(const SDL_Event& event) {
  if (event.type != SDL_SYSWMEVENT) return nullptr;
  const XEvent& what = event.syswm.msg->msg.x11.event;
  return what.type == KeyPress ? &what.xkey : nullptr;
}

// The next that is from the keyboard: a press as X11 tells of it, SDL's own, or text.
SDL_Event NextOfKeys() {
  SDL_Event next{};
  SDL_PeepEvents(&next, 1, SDL_PEEKEVENT, SDL_SYSWMEVENT, SDL_TEXTINPUT);
  return next;
}

// Hears of each press before the input method does. What else X11 tells has an event of SDL's own.
int BeforeKey(void*, SDL_Event* event) {
  const XKeyEvent* press = KeyPressOf(*event);
  if (!press) return event->type != SDL_SYSWMEVENT;
  // SDL tells the input method whether Ctrl or Shift is down, but never hears of one that the method has kept.
  const int others = SDL_GetModState() & ~(KMOD_CTRL | KMOD_SHIFT);
  const int ctrl = press->state & ControlMask ? KMOD_LCTRL : 0, shift = press->state & ShiftMask ? KMOD_LSHIFT : 0;
  SDL_SetModState(SDL_Keymod(others | ctrl | shift));

  // SDL gives the method all keys that wait, and only then tells what it has made of them. So that each stands before
  // its own text, it has to tell now of the last one, with the next ones out of its sight.
  if (!SDL_IsTextInputActive() || !SDL_HasEvent(SDL_SYSWMEVENT)) return true;
  std::vector<XEvent> later;
  for (XEvent key; XCheckMaskEvent(press->display, KeyPressMask | KeyReleaseMask, &key);) later.push_back(key);
  SDL_PumpEvents();
  for (; !later.empty(); later.pop_back()) XPutBackEvent(press->display, &later.back());
  return true;
}

bool IsOnIBus() {
  const char* method = std::getenv("XMODIFIERS");
  return method && std::strstr(method, "ibus");
}

// In the order of their bytes, too, its letters stand together, and so do its syllables.
bool IsKorean(const std::string& text) {
  return (text >= "\u3131" && text < "\u3190") || (text >= "\uAC00" && text < "\uD7A4");
}

// From shares of the window, counted from its upper left corner.
Vec2 OnDisplay(float x, float y) { return Vec2{x, 1 - y} * Display::Current().Size(); }

// A size that does not fit on the desktop with the window's frame around it shrinks, keeping its shape. One that nobody
// asked for also grows.
Vec2 SizeOf(const Window::Options& options) {
  constexpr float Room = 0.92f;  // For what is inside the frame.
  const bool isChosen = options.size.x > 0;
  const Vec2 size = isChosen ? options.size : Vec2{1600, 900};
  SDL_Rect desktop{};
  if (options.offscreen || SDL_GetDisplayUsableBounds(0, &desktop) != 0) return size;
  const float scale = Room * std::min(desktop.w / size.x, desktop.h / size.y);
  return size * (isChosen ? std::min(scale, 1.0f) : scale);
}

}  // namespace

bool Window::HasDisplay() {
  auto isSet = [](const char* name) { return std::getenv(name) && *std::getenv(name); };
  return isSet("DISPLAY") || isSet("WAYLAND_DISPLAY");
}

Window::Window(const Options& options) {
  // Without a list, a desktop that refuses ends in a window that nobody sees.
  SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, options.offscreen ? "offscreen" : "x11,wayland",
                          options.offscreen ? SDL_HINT_OVERRIDE : SDL_HINT_DEFAULT);
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
  SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
  if (options.offscreen) SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) Fail(std::string("There is no screen to draw on: ") + SDL_GetError());

  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  // The renderer keeps depth on surfaces of its own.
  for (SDL_GLattr part : {SDL_GL_DEPTH_SIZE, SDL_GL_STENCIL_SIZE}) SDL_GL_SetAttribute(part, 0);
  for (SDL_GLattr part : {SDL_GL_RED_SIZE, SDL_GL_GREEN_SIZE, SDL_GL_BLUE_SIZE}) SDL_GL_SetAttribute(part, 8);
  // Without this, an offscreen window orders its colours unlike one on a display, and is drawn more slowly.
  if (options.offscreen) SDL_GL_SetAttribute(SDL_GL_ALPHA_SIZE, 8);

  SDL_EventState(SDL_SYSWMEVENT, SDL_ENABLE);
  SDL_EventState(SDL_KEYUP, SDL_DISABLE);  // It would stand between a key and its text.
  SDL_SetEventFilter(BeforeKey, nullptr);

  // Never unloaded: graphics drivers lose memory when they are.
  SDL_GL_LoadLibrary(nullptr);

  const Vec2 size = SizeOf(options);
  window = SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, Trunc(size.x),
                            Trunc(size.y), SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
  if (window) context = SDL_GL_CreateContext(window);
  if (context) return;
  std::string why = SDL_GetError();
  Close();
  Fail("Cannot open a window with OpenGL ES 3: " + why);
}

Window::~Window() { Close(); }

void Window::Close() {
  SDL_SetEventFilter(nullptr, nullptr);
  if (context) SDL_GL_DeleteContext(context);
  if (window) SDL_DestroyWindow(window);
}

void Window::ShareClipboard() {
  Phone::Clipboard& clipboard = Phone::Clipboard::Current();
  clipboard.Write = [](const std::string& text) { SDL_SetClipboardText(text.c_str()); };
  clipboard.Read = [] {
    std::unique_ptr<char, void (*)(void*)> text(SDL_GetClipboardText(), SDL_free);
    return std::string(text ? text.get() : "");
  };
}

void Window::Poll() {
  for (SDL_Event event; SDL_PollEvent(&event);) Handle(event);

  int width = 0, height = 0;
  SDL_GL_GetDrawableSize(window, &width, &height);
  if (width > 0 && height > 0) Display::Current().nativeSize = {static_cast<float>(width), static_cast<float>(height)};
  Obey();
}

TimeSpan Window::Present() {
  using namespace std::chrono;
  if (!minimised) SDL_GL_SwapWindow(window);

  int rate = minimised ? MinimisedFrameRate : Display::Current().frameRate;
  // From the planned moment, so that sleeping too long in one frame does not lower the rate.
  nextFrame = std::max(nextFrame + nanoseconds(1s) / (rate > 0 ? rate : UsualFrameRate), steady_clock::now());
  std::this_thread::sleep_until(nextFrame);

  Moment now = steady_clock::now();
  return TimeSpan::FromSeconds(duration<double>(now - std::exchange(lastFrame, now)).count());
}

void Window::Obey() {
  const Display& display = Display::Current();
  int interval = display.verticalSync ? 1 : 0;
  if (swapInterval != interval) {
    swapInterval = interval;
    SDL_GL_SetSwapInterval(interval);
  }
  if (display.staysAwake) {
    SDL_DisableScreenSaver();
  } else {
    SDL_EnableScreenSaver();
  }

  ServeText();
}

void Window::ServeText() {
  const Input& input = Input::Current();
  const bool isWanted = input.wantsText && SDL_GetKeyboardFocus();
  if (SDL_IsTextInputActive()) {
    // Another field begins anew, or it would go on with what is being made in the last one.
    if (!isWanted || input.textPlace != textPlace) StopText();
    return;
  }
  // Whatever has stopped it, the method may still be handing over what it was making.
  if (std::exchange(textHasStopped, false) || !isWanted) return;
  SDL_StartTextInput();
  // The input method may hand over only now what it was making in the last field, which has it.
  SDL_PumpEvents();
  SDL_FlushEvent(SDL_TEXTINPUT);

  // The method's list of characters stands at the field.
  textPlace = input.textPlace;
  int width = 1, height = 1;
  SDL_GetWindowSize(window, &width, &height);
  const float scale = height / Display::Current().Size().y;
  const Vec2 corner = textPlace.min * scale, size = textPlace.Size() * scale;
  const SDL_Rect place{Trunc(corner.x), Trunc(height - corner.y - size.y), Trunc(size.x), Trunc(size.y)};
  SDL_SetTextInputRect(&place);
}

void Window::StopText() {
  SDL_StopTextInput();
  textHasStopped = true;
  composing.clear();
}

void Window::Handle(const SDL_Event& event) {
  switch (event.type) {
    case SDL_QUIT: return App::Current().Quit();
    case SDL_WINDOWEVENT: return HandleWindow(event);
    case SDL_APP_WILLENTERBACKGROUND: return SetMinimised(true);
    case SDL_APP_DIDENTERFOREGROUND: return SetMinimised(false);
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
    case SDL_MOUSEMOTION:
    case SDL_MOUSEWHEEL: return HandleMouse(event);
    case SDL_FINGERDOWN:
    case SDL_FINGERUP:
    case SDL_FINGERMOTION: return HandleFinger(event);
    case SDL_KEYDOWN: return HandleKey(event);
    case SDL_SYSWMEVENT: return HandleKept(event);
    case SDL_TEXTEDITING: return HandleComposition(event);
    case SDL_AUDIODEVICEREMOVED:
      if (event.adevice.which != 0) Speaker::Current().Reopen();  // 0 is one that nobody has opened.
      return;
    case SDL_TEXTINPUT: return Input::Current().ReportText(event.text.text);
  }
}

void Window::HandleWindow(const SDL_Event& event) {
  switch (event.window.event) {
    case SDL_WINDOWEVENT_MINIMIZED: return SetMinimised(true);
    case SDL_WINDOWEVENT_MAXIMIZED:
    case SDL_WINDOWEVENT_RESTORED: return SetMinimised(false);
    case SDL_WINDOWEVENT_FOCUS_LOST:
      // The input method now forgets what it was making.
      Input::Current().ReportText(composing);
      return StopText();
  }
}

void Window::HandleMouse(const SDL_Event& event) {
  Input& input = Input::Current();
  if (event.type == SDL_MOUSEWHEEL) {
    const float up = event.wheel.preciseY, right = event.wheel.preciseX;
    const bool isSideways = std::fabs(right) > std::fabs(up);
    return input.Report(Wheel{mousePosition, isSideways ? -right : up, isSideways});
  }
  if (event.type == SDL_MOUSEMOTION) {
    mousePosition = FromWindow(event.motion.x, event.motion.y);
    if (event.motion.state & SDL_BUTTON_LMASK) input.Report(Touch{0, Touch::Stage::Moved, mousePosition});
    return;
  }
  if (event.button.button != SDL_BUTTON_LEFT) return;
  mousePosition = FromWindow(event.button.x, event.button.y);
  input.Report(Touch{0, event.type == SDL_MOUSEBUTTONDOWN ? Touch::Stage::Began : Touch::Stage::Ended, mousePosition});
}

// A finger gets the lowest number that is free, beside the mouse's.
void Window::HandleFinger(const SDL_Event& event) {
  bool began = event.type == SDL_FINGERDOWN, ended = event.type == SDL_FINGERUP;
  auto place = std::ranges::find(fingers, began ? NoFinger : event.tfinger.fingerId);
  if (place == fingers.end() && !began) return;
  if (place == fingers.end()) place = fingers.insert(place, NoFinger);
  *place = ended ? NoFinger : event.tfinger.fingerId;

  Touch::Stage stage = began ? Touch::Stage::Began : ended ? Touch::Stage::Ended : Touch::Stage::Moved;
  int number = static_cast<int>(place - fingers.begin()) + 1;
  Input::Current().Report(Touch{number, stage, OnDisplay(event.tfinger.x, event.tfinger.y)});
}

void Window::HandleKey(const SDL_Event& event) {
  SDL_Keycode code = event.key.keysym.sym;
  const bool isModifier = code >= SDLK_LCTRL && code <= SDLK_RGUI;
  if (!composing.empty() && !isModifier) {
    // If the key has ended what was being made, SDL tells of that only behind it, and behind the key's own text.
    SDL_Event own = NextOfKeys();
    if (own.type == SDL_TEXTINPUT) SDL_PeepEvents(&own, 1, SDL_GETEVENT, SDL_TEXTINPUT, SDL_TEXTINPUT);
    HandleWaitingText();
    if (own.type == SDL_TEXTINPUT) Handle(own);
  }

  if (code == SDLK_v && (event.key.keysym.mod & KMOD_CTRL)) code = SDLK_PASTE;
  for (auto [known, key] : Keys) {
    // Holding the back key or Enter would close one screen after another.
    if (known == code && !((key == Key::Back || key == Key::Enter) && event.key.repeat)) Input::Current().Report(key);
  }
}

// SDL does not tell of a key that the input method keeps. Korean on IBus keeps every key, and hands back those that it
// has no use for: blanks, digits, marks, Enter, the arrows, and Backspace when nothing is being made. SDL misses that,
// but it shows: what was being made is cleared, and then just that is given. Chinese and Japanese on IBus, and all
// methods on Fcitx, keep only what they use; but one of Chinese clears first, too, when a key accepts its words.
void Window::HandleKept(const SDL_Event& event) {
  XKeyEvent press = *KeyPressOf(event);
  const SDL_Event first = NextOfKeys();
  if (!IsOnIBus() || first.type != SDL_TEXTEDITING || *first.edit.text) return;
  const std::string made = composing;
  if (!made.empty() && !IsKorean(made)) return;
  if (HandleWaitingText() != made || !composing.empty()) return;

  for (auto [number, code] : XKeys) {
    if (number == press.keycode) return HandleKey({.key = {.keysym = {.sym = code}}});
  }
  char letter = 0;
  XLookupString(&press, &letter, 1, nullptr, nullptr);
  // Shift and a blank switch between scripts.
  const bool isCommand = press.state & (letter == ' ' ? ControlMask | ShiftMask : ControlMask);
  if (letter >= ' ' && !isCommand) Input::Current().ReportText({letter});
}

// Until the next key. Gives what the input method has finished.
std::string Window::HandleWaitingText() {
  std::string finished;
  for (SDL_Event text; NextOfKeys().type >= SDL_TEXTEDITING; Handle(text)) {
    SDL_PeepEvents(&text, 1, SDL_GETEVENT, SDL_TEXTEDITING, SDL_TEXTINPUT);
    if (text.type == SDL_TEXTINPUT) finished += text.text.text;
  }
  return finished;
}

void Window::HandleComposition(const SDL_Event& event) {
  // A long one comes in pieces.
  composing = event.edit.start > 0 ? composing + event.edit.text : event.edit.text;
  Input::Current().Report(Composing{composing});
}

void Window::SetMinimised(bool now) {
  minimised = now;
  App::Current().SetPaused(now);
  if (!now) return;
  fingers.clear();
  for (const Touch& touch : Input::Current().Touches()) {
    Input::Current().Report(Touch{touch.finger, Touch::Stage::Cancelled, touch.position});
  }
}

Vec2 Window::FromWindow(int x, int y) const {
  int width = 1, height = 1;
  SDL_GetWindowSize(window, &width, &height);
  return OnDisplay((x + 0.5f) / width, (y + 0.5f) / height);
}
