// The window with its OpenGL ES 3 context: it plays the phone's screen and buttons for the current App.
#pragma once

#include <chrono>
#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/base/Time.h"
#include "engine/device/Input.h"

struct SDL_Window;
union SDL_Event;

class Window {
 public:
  struct Options {
    std::string title;
    Vec2 size;               // Zero for 1600 by 900, or on a desktop as large as that allows.
    bool offscreen = false;  // For pictures: it needs no display, and nobody sees it.
  };

  static bool HasDisplay();

  // Throws when it cannot be opened.
  explicit Window(const Options& options);
  Window(const Window&) = delete;
  ~Window();

  // Makes the desktop's clipboard that of the App.
  void ShareClipboard();

  // Before a frame: hands what has happened to the App, its Input and its Display.
  void Poll();
  // After a frame: shows it, waits as long as the Display's frame rate asks, and gives the time since the last call.
  TimeSpan Present();

  // Out of sight. The App is paused then.
  bool IsMinimised() const { return minimised; }

 private:
  using Moment = std::chrono::steady_clock::time_point;

  void Handle(const SDL_Event& event);
  void HandleWindow(const SDL_Event& event);
  void HandleMouse(const SDL_Event& event);
  void HandleFinger(const SDL_Event& event);
  void HandleKey(const SDL_Event& event);
  void HandleKept(const SDL_Event& event);
  std::string HandleWaitingText();
  void HandleComposition(const SDL_Event& event);
  void SetMinimised(bool now);
  void Obey();
  void ServeText();
  void StopText();
  void Close();
  Vec2 FromWindow(int x, int y) const;

  SDL_Window* window = nullptr;
  void* context = nullptr;
  bool minimised = false;
  int swapInterval = -1;
  Vec2 mousePosition;
  std::vector<int64_t> fingers;  // The system's names, by our numbers.
  std::string composing;         // By an input method.
  Rect textPlace;                // Of the field that it types into.
  bool textHasStopped = false;   // Since the last frame.
  Moment lastFrame = std::chrono::steady_clock::now();
  Moment nextFrame = lastFrame;
};
