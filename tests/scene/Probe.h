// A component that writes its hooks into a shared trace, and runs whatever a test hangs on them.
#pragma once

#include "tests/support/AppTest.h"

class Probe : public Component {
 public:
  static inline PerApp<std::string> trace;

  static void Note(const std::string& word) { *trace += (trace->empty() ? "" : " ") + word; }
  // What happened since it was last taken.
  static std::string Take() { return std::exchange(*trace, {}); }

  // On a new, hidden object.
  static Ref<Probe> Hidden(std::string name, const Ref<SceneObject>& parent = {}) {
    auto object = SceneObject::Make(std::move(name), parent);
    object->Hide();
    return object->Add<Probe>();
  }
  // Shown and started, with nothing in the trace.
  static Ref<Probe> Ready(std::string name, const Ref<SceneObject>& parent = {}) {
    auto probe = SceneObject::Make(std::move(name), parent)->Add<Probe>();
    App::Current().Frame();
    Take();
    return probe;
  }

  using Component::HearBackKey;

  std::map<std::string, std::function<void()>> on;
  bool notesFrames = false;
  bool usesBackKey = true;

 private:
  void Hook(const std::string& hook, bool noted = true) {
    if (noted) Note(object->name + "." + hook);
    if (on.contains(hook)) on[hook]();
  }

  void OnCreate() override { Hook("create"); }
  void OnShow() override { Hook("show"); }
  void OnStart() override { Hook("start"); }
  void OnNetwork() override { Hook("network", notesFrames); }
  void OnFixedStep() override { Hook("fixed", notesFrames); }
  void OnFixedAnimate() override { Hook("fixedAnimate", notesFrames); }
  void OnFrame() override { Hook("frame", notesFrames); }
  void OnAnimate() override { Hook("animate", notesFrames); }
  void OnLateFrame() override { Hook("late", notesFrames); }
  void OnCameras() override { Hook("cameras", notesFrames); }
  void OnPause(bool paused) override { Hook(paused ? "pause" : "resume"); }
  void OnHide() override { Hook("hide"); }
  void OnDestroy() override { Hook("destroy"); }
  bool OnBackKey() override {
    Hook("back");
    return usesBackKey;
  }
};
