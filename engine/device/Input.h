// Touches and keys. The window, or a test, reports them at any time; the game hears them in the input phase of the
// next frame, in the order in which they came.
#pragma once

#include <string>
#include <variant>
#include <vector>

#include "engine/base/Action.h"
#include "engine/base/Geometry.h"

struct Touch {
  enum class Stage : uint8_t { Began, Moved, Resting, Ended, Cancelled };

  int finger = 0;  // The mouse is finger 0.
  Stage stage = Stage::Began;
  Vec2 position;  // Pixels of the Display.
  Vec2 delta;

  bool IsOver() const { return stage == Stage::Ended || stage == Stage::Cancelled; }
};

// Keys other than those that type text, and one for trying things out.
enum class Key : uint8_t { Back, Enter, Backspace, Delete, Left, Right, Home, End, Paste, Digit1 };

struct Wheel {
  Vec2 position;
  float turns = 0;  // Positive away from the player, or to the left.
  bool isSideways = false;
};

// What an input method is still making of the keys, in place of what it told last.
struct Composing {
  std::string text;
};

class Input : public Object {
 public:
  static Input& Current();

  // The device's side.
  void Report(Touch touch) { reports.emplace_back(touch); }
  void Report(Key key) { reports.emplace_back(key); }
  void Report(Wheel wheel) { reports.emplace_back(wheel); }
  void Report(Composing composition) { reports.emplace_back(std::move(composition)); }
  void ReportText(std::string text) { reports.emplace_back(std::move(text)); }

  // The fingers of this frame, oldest first. One that came and went within it stands here twice.
  const std::vector<Touch>& Touches() const { return touches; }

  // A listener added during a touch's event does not hear that event.
  Event<Touch> touched;
  Event<Wheel> wheelTurned;
  Event<std::string> typed, composed;
  // Not the back key: that goes to one component, see Component::HearBackKey.
  Event<Key> keyPressed;

  Vec2 lastTouchPosition;
  bool wantsText = false;  // An input field is being edited.
  Rect textPlace;          // That field's, in pixels.

  void OnMade();

 private:
  void Deliver();
  void Deliver(Touch touch);
  void Deliver(Key key);
  void Deliver(Wheel wheel) { wheelTurned(wheel); }
  void Deliver(const std::string& text) { typed(text); }
  void Deliver(const Composing& composition) { composed(composition.text); }

  std::vector<std::variant<Touch, Key, Wheel, Composing, std::string>> reports;
  std::vector<Touch> touches;
  bool backKeyOffered = false;
};
