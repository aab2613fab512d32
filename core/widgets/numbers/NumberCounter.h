// Not called by the game: StopCount.
// Counts a label or a sprite number from one value to another, in game time. While the widget is hidden, it waits.
//
//   NumberCounter::Begin(lb_Gold, before, after, 0.5f, "{0:n0}");
#pragma once

#include <string>

#include "core/BaseContainer.h"

class Label;
class NumberUI;
class UINumber;

class NumberCounter : public BaseContainer {
 public:
  // The start value shows at once, and stays if the time is 0. A count that runs on the widget ends. The callback
  // comes whenever the whole part changes.
  static Ref<NumberCounter> Begin(const Ref<Label>& label, double prevValue, double nextValue, float time,
                                  std::string form = "{0:F0}", float delay = 0, Action<> countCallback = {});
  static Ref<NumberCounter> Begin(const Ref<NumberUI>& number, double prevValue, double nextValue, float time,
                                  std::string form = "{0:F0}", float delay = 0, Action<> countCallback = {});
  static Ref<NumberCounter> Begin(const Ref<UINumber>& number, int prevValue, int nextValue, float time,
                                  float delay = 0, Action<> countCallback = {});
  // The label ends up reading "0".
  static Ref<NumberCounter> StopCount(const Ref<Label>& label);

  bool IsCounting() const { return counting; }

 private:
  // All that a count needs to go on after it was hidden.
  struct Count {
    double current = 0;
    double target = 0;
    float time = 0;
    float delay = 0;  // What is left of it.
    Action<double> show;
    Action<> callback;
  };

  static Ref<NumberCounter> StartCount(const Ref<SceneObject>& widget, Count wanted);

  void OnShow() override;
  void Release() override { count = {}; }

  Sequence Run();

  Count count;
  float speed = 0;  // A second.
  bool counting = false;
  Running sequence;
};
