/*
 * Hands the reports gathered since the last frame to the game, in the input phase. Deliver first
 * ages the touches of the last frame, then passes each report to the overload for its type, which
 * updates the state and raises the event.
 */
#include "engine/device/Input.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/scene/App.h"
#include "engine/scene/Hierarchy.h"

Input& Input::Current() { return App::Current().Get<Input>(); }

void Input::OnMade() {
  App::Current().During(Phase::Input, {this, [this] { Deliver(); }});
}

void Input::Deliver() {
  backKeyOffered = false;
  for (const Touch& touch : std::exchange(touches, {})) {
    // A finger may stand here twice, and its last entry decides: after Began and Ended nothing
    // stays, after Ended and Began it rests.
    std::erase_if(touches, [&](const Touch& earlier) { return earlier.finger == touch.finger; });
    if (!touch.IsOver()) touches.push_back({touch.finger, Touch::Stage::Resting, touch.position});
  }
  // Emptied first, so that what a listener reports waits for the next frame.
  for (const auto& report : std::exchange(reports, {})) {
    Guard([&] { std::visit([this](const auto& what) { Deliver(what); }, report); });
  }
}

void Input::Deliver(Touch touch) {
  // Searched from the back, to find the finger's latest entry.
  auto held =
      std::find_if(touches.rbegin(), touches.rend(), [&](const Touch& old) { return old.finger == touch.finger; });
  bool isDown = held != touches.rend() && !held->IsOver();
  // Drops a second Began of a finger that is down, and anything else from one that is not.
  if (isDown == (touch.stage == Touch::Stage::Began)) return;

  touch.delta = isDown ? touch.position - held->position : Vec2();
  if (!isDown || (held->stage == Touch::Stage::Began && touch.IsOver())) {
    touches.push_back(touch);
  } else {
    *held = {touch.finger, held->stage == Touch::Stage::Began ? held->stage : touch.stage, touch.position,
             held->delta + touch.delta};
  }
  lastTouchPosition = touch.position;
  touched(touch);
}

void Input::Deliver(Key key) {
  if (key != Key::Back) return keyPressed(key);
  // What a press closes is still there until the frame ends, and would hear a second press as well.
  if (!backKeyOffered) {
    backKeyOffered = true;
    App::Current().hierarchy->OfferBackKey();
  }
}
