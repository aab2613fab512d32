// Plays the states of a machine on its object and on what is below it, for screens and figures alike.
//
// Hiding it, or switching it off, leaves the last pose; it then starts again at its entry states and first parameters.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/scene/Component.h"
#include "engine/world/StateMachine.h"

class DrivenProperties;

ENUM(AnimatorMode, int8_t, Normal, FixedStep, Unscaled)

class Animator : public Component {
 public:
  static constexpr int AnyLayer = -1;

  Animator();
  ~Animator() override;

  void SetMachine(std::shared_ptr<const StateMachine> newMachine);

  // A state goes by "Open" or "Base Layer.Open"; an unknown one is an error and ignored, and on a hidden object nothing
  // plays. Times are normalised. Starting further in fires none of the events that are jumped over.
  void Play(std::string_view state, int layer = AnyLayer, float time = 0);
  // The new state is the current one at once.
  void CrossFade(std::string_view state, float seconds, int layer = AnyLayer, float time = 0);
  // What fades in is there at once, as it should be when the picture has cut.
  void EndFades();

  // The current state of a layer.
  const std::string& StateName(int layer = 0);
  bool IsIn(std::string_view state, int layer = 0);
  float NormalizedTime(int layer = 0);  // Counts on past 1, whether it loops or not.
  float StateLength(int layer = 0);     // Seconds.
  bool HasEnded(int layer = 0) { return NormalizedTime(layer) >= 1; }
  bool IsFading(int layer = 0);
  // Seconds; 0 if none of its states plays a clip of that name.
  float ClipLength(std::string_view clip);

  // An unknown parameter is an error and ignored.
  void SetFloat(std::string_view name, float value);
  void SetInt(std::string_view name, int value) { SetFloat(name, static_cast<float>(value)); }
  void SetBool(std::string_view name, bool value) { SetFloat(name, value); }
  float GetFloat(std::string_view name);
  int GetInt(std::string_view name) { return static_cast<int>(GetFloat(name)); }
  bool GetBool(std::string_view name) { return GetFloat(name) != 0; }
  const std::vector<StateMachine::Parameter>& Parameters();

  // Weights outlast hiding. A layer without weight keeps its time and fires no events; the first always has its weight.
  int LayerCount();
  int LayerIndex(std::string_view name);  // -1 if unknown.
  float LayerWeight(int layer);
  void SetLayerWeight(int layer, float weight);

  // Swaps left and right in poses and root motion, whatever a state's own parameter for that says.
  void SetMirrored(bool on);

  // What plays just now, and a number that changes whenever that does.
  const std::vector<ClipSample>& Samples();
  uint64_t Revision() const { return revision; }

  void OnShow() override;
  void OnFixedAnimate() override;
  void OnAnimate() override;
  void OnCameras() override;
  void OnHide() override;
  void Release() override;
  void Fill(Layout& layout) override;

  float speed = 1;
  AnimatorMode mode = AnimatorMode::Normal;
  // The root motion of the current states moves the object. Time then goes by fixed steps, whatever the mode.
  bool rootMotion = false;
  // Without a machine any name is an error, yet plays for a default time and fires these at its end.
  std::vector<std::string> defaultEvents;

  // Told, like events, when the animator next moves on: the state's name and its layer.
  Event<std::string, int> stateEntered, stateExited;
  // Every event that is sent upward, with its argument.
  Event<std::string, std::string> eventFired;

 private:
  struct Playback {
    const StateMachine::State* state = nullptr;
    std::string name;
    double time = 0;
    float faded = 1;  // How far it has faded in.
    float fadeSeconds = 0;
    bool atStart = true;
    bool hasRun = false;
    // These follow the parameters for as long as it is current, and then stay as they were.
    std::vector<StateMachine::Share> shares;
    bool mirrored = false;
    float length = 0;  // Seconds, at speed 1.
    uint64_t mixedAt = 0;
  };

  struct Layer {
    float weight = 1;
    std::vector<Playback> playing;  // The last is current; the others are being faded over.
  };

  struct Address {
    int layer, state;
    std::string_view name;
  };

  struct Notice {
    enum class Kind : uint8_t { Event, Entered, Exited };

    Kind kind;
    std::string event, argument;
    std::string state;
    int layer = 0;
  };

  void ReadMachine(Layout& layout);
  const StateMachine& Machine();
  void RestartIfDue();
  void Rewind();
  const Playback& Current(int layer);
  Address Locate(std::string_view state, int layer);
  StateMachine::Parameter* FindParameter(std::string_view name);
  void Enter(Address address, float fadeSeconds, double time);
  void Remix(Playback& playback) const;
  bool IsMirrored(const StateMachine::State& state) const;

  void Advance(float seconds);
  void AdvanceLayer(int index, float seconds, Clip::Stride& stride);
  void QueueCues(const Clip& clip, double from, double to, bool withStart);
  void TakeTransition(int index);
  void ApplyIfDue();
  void Deliver();

  std::string states, entry;  // As a layout names them.
  bool mirrored = false;
  std::shared_ptr<const StateMachine> machine;
  std::vector<Layer> layers;
  std::vector<StateMachine::Parameter> parameters;
  std::vector<Notice> notices;
  std::vector<ClipSample> samples;
  std::shared_ptr<DrivenProperties> driven;  // Only if a clip has tracks.
  uint64_t revision = 1, sampledRevision = 0, appliedRevision = 0;
  uint64_t settingsRevision = 1;  // Of the parameters and the mirror.
  bool restartDue = false;
};
