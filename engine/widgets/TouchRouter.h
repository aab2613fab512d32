// Hands each finger to the touch area under it: the topmost by canvas, panel depth, widget depth, order of the tree.
// It works only when something is touched.
#pragma once

#include <vector>

#include "engine/base/Time.h"
#include "engine/device/Input.h"
#include "engine/widgets/TouchArea.h"

class ScrollView;

class TouchRouter : public Object {
 public:
  static TouchRouter& Current();

  // What would take a touch at that pixel, or absent.
  static Ref<TouchArea> Pick(Vec2 pixel);

  // Of every finger, on something or on nothing. They come before the area's own events, so what a tap opens does not
  // hear that tap's release.
  Event<const Gesture&> pressed, dragged, released;

  // What has just appeared takes the fingers that it came under, as if they came down now: those that hold nothing, or
  // only what has gone.
  void PressAgain(const SceneObject& appeared);

  void OnMade();

 private:
  struct Finger : Gesture {
    Ref<TouchArea> area;                   // Absent also for one that was not interactable.
    std::vector<Ref<ScrollView>> scrolls;  // Those that it holds, innermost first.
    float slack = 0;                       // In pixels.
    bool dragging = false;
    bool stoppedAGlide = false;
  };

  void Hear(Touch touch);
  void Press(const Touch& touch);
  void Begin(Finger& finger);
  void Take(Finger& finger, const Ref<TouchArea>& area);
  void Move(Finger& finger, Vec2 position);
  void BeginDrag(Finger& finger, Vec2 way);
  void Lift(const Finger& finger, bool cancelled);
  void Tap(const Finger& finger);
  void Turn(Wheel wheel);
  void HearKey(Key key);

  std::vector<Finger> fingers;
  Ref<TouchArea> lastTapped;
  TimeSpan lastTapTime;
  int64_t lastEnterFrame = -1;
};
