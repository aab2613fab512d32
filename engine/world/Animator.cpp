#include "engine/world/Animator.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Whereabouts.h"
#include "engine/world/DrivenProperties.h"

namespace {

// Steps of 0.02f add up to a hair less than the normalised time that they stand for.
constexpr double Slack = 1e-5;

bool HasTracks(const StateMachine& machine) {
  for (const StateMachine::Layer& layer : machine.layers) {
    for (const StateMachine::State& state : layer.states) {
      if (std::ranges::any_of(state.motions, [](const auto& motion) { return !motion.clip->tracks.empty(); }))
        return true;
    }
  }
  return false;
}

Clip::Stride Mixed(Clip::Stride under, Clip::Stride over, float weight) {
  return {Mix(under.move, over.move, weight), Mix(under.turn, over.turn, weight)};
}

Clip::Stride Mirrored(Clip::Stride stride) { return {{-stride.move.x, stride.move.y, stride.move.z}, -stride.turn}; }

}  // namespace

COMPONENT("animator", Animator, Component,
          SETTINGS(speed, mode, rootMotion, mirrored, defaultEvents, states, entry) ReadMachine(layout);)

Animator::Animator() = default;
Animator::~Animator() = default;

void Animator::ReadMachine(Layout& layout) {
  if (!layout.Element()) return;
  size_t written = 0;
  for (const char* tag : {"clip", "state", "layer", "parameter", "go"}) written += layout.Data(tag).size();
  if (written > 0 && !states.empty())
    layout.Element()->Fail("an animator names its states or writes them out, not both");
  if (written > 0) SetMachine(std::make_shared<StateMachine>(StateMachine::Read(*layout.Element())));
  if (states.empty()) return;
  SetMachine(StateMachine::Named(states));
  if (!entry.empty() && !HasState(entry, 0)) layout.Element()->FailAttribute("entry");
}

void Animator::SetMachine(std::shared_ptr<const StateMachine> newMachine) {
  machine = std::move(newMachine);
  parameters = machine->parameters;
  driven = HasTracks(*machine) ? std::make_shared<DrivenProperties>() : nullptr;
  layers.clear();
  for (const StateMachine::Layer& layer : machine->layers) layers.push_back({layer.weight});
  Rewind();
}

const StateMachine& Animator::Machine() {
  if (!machine) SetMachine(std::make_shared<StateMachine>(StateMachine::Fallback()));
  return *machine;
}

// Not left to OnShow: a parent's hooks run first, and what they play must last.
void Animator::RestartIfDue() {
  Machine();
  if (restartDue && IsEnabled() && object->IsShown()) Rewind();
}

void Animator::Rewind() {
  restartDue = false;
  notices.clear();
  for (int i = 0; i < std::ssize(layers); ++i) {
    const StateMachine::Layer& layer = machine->layers[i];
    int chosen = i == 0 && !entry.empty() ? layer.Find(entry) : StateMachine::None;
    int state = chosen == StateMachine::None ? layer.entry : chosen;
    layers[i].playing.clear();
    Enter({i, state, layer.states[state].name}, 0, 0);
  }
}

void Animator::Play(std::string_view state, int layer, float time) { CrossFade(state, 0, layer, time); }

void Animator::CrossFade(std::string_view state, float seconds, int layer, float time) {
  Address address = Locate(state, layer);
  if (address.state == StateMachine::None || machine->isFallback) {
    Log::Error(Whereabouts(*object) + " has no animation state " + std::string(state));
  }
  if (address.state == StateMachine::None) return;
  if (!object->IsShown()) return;
  std::string name(address.name);  // It may be the name of a state that is about to end.
  if (restartDue) Rewind();
  Enter({address.layer, address.state, name}, seconds, time);
}

bool Animator::HasState(std::string_view state, int layer) { return Locate(state, layer).state != StateMachine::None; }

Animator::Address Animator::Locate(std::string_view state, int layer) {
  if (Machine().isFallback) layer = AnyLayer;
  if (size_t dot = state.find('.'); dot != state.npos) {
    if (int named = machine->FindLayer(state.substr(0, dot)); named != StateMachine::None) {
      layer = named;
      state.remove_prefix(dot + 1);
    }
  }
  for (int i = 0; i < std::ssize(layers); ++i) {
    int found = layer == AnyLayer || layer == i ? machine->layers[i].Find(state) : StateMachine::None;
    if (found != StateMachine::None) return {i, found, state};
  }
  return {layer, StateMachine::None, state};
}

void Animator::Enter(Address address, float fadeSeconds, double time) {
  std::vector<Playback>& playing = layers[address.layer].playing;
  const StateMachine::State& state = machine->layers[address.layer].states[address.state];
  if (!playing.empty()) {
    const Playback& left = playing.back();
    notices.push_back({Notice::Kind::Exited, left.state->onExit, {}, left.name, address.layer});
  }
  notices.push_back({Notice::Kind::Entered, state.onEnter, {}, std::string(address.name), address.layer});

  if (fadeSeconds <= 0) playing.clear();
  playing.push_back({&state, std::string(address.name), time, fadeSeconds > 0 ? 0.0f : 1.0f, fadeSeconds, time == 0});
  ++revision;
}

const Animator::Playback& Animator::Current(int layer) {
  RestartIfDue();
  return layers[Clamp(layer, 0, LayerCount() - 1)].playing.back();
}

const std::string& Animator::StateName(int layer) { return Current(layer).name; }
bool Animator::IsIn(std::string_view state, int layer) { return Locate(state, layer).name == StateName(layer); }
float Animator::NormalizedTime(int layer) { return static_cast<float>(Current(layer).time); }
bool Animator::IsFading(int layer) { return Current(layer).faded < 1; }

float Animator::StateLength(int layer) {
  const StateMachine::State& state = *Current(layer).state;
  return BlendOf(state).Length() / state.speed;
}

float Animator::ClipLength(std::string_view clip) {
  for (const StateMachine::Layer& layer : Machine().layers) {
    for (const StateMachine::State& state : layer.states) {
      for (const StateMachine::Motion& motion : state.motions) {
        if (machine->isFallback || motion.clip->name == clip) return motion.clip->length;
      }
    }
  }
  return 0;
}

const std::vector<StateMachine::Parameter>& Animator::Parameters() {
  Machine();
  return parameters;
}

StateMachine::Parameter* Animator::FindParameter(std::string_view name) {
  Machine();
  auto found = std::ranges::find(parameters, name, &StateMachine::Parameter::name);
  if (found != parameters.end()) return &*found;
  Log::Error(Whereabouts(*object) + " has no animation parameter " + std::string(name));
  return machine->isFallback ? &parameters.emplace_back(StateMachine::Parameter{std::string(name)}) : nullptr;
}

void Animator::SetFloat(std::string_view name, float value) {
  StateMachine::Parameter* parameter = FindParameter(name);
  if (parameter && std::exchange(parameter->value, value) != value) ++revision;
}

float Animator::GetFloat(std::string_view name) {
  const StateMachine::Parameter* parameter = FindParameter(name);
  return parameter ? parameter->value : 0;
}

int Animator::LayerCount() { return static_cast<int>(Machine().layers.size()); }
int Animator::LayerIndex(std::string_view name) { return Machine().isFallback ? 0 : machine->FindLayer(name); }
float Animator::LayerWeight(int layer) { return layer >= 0 && layer < LayerCount() ? layers[layer].weight : 0; }

void Animator::SetLayerWeight(int layer, float weight) {
  if (layer < 0 || layer >= LayerCount()) return;
  layers[layer].weight = Clamp01(weight);
  ++revision;
}

void Animator::SetMirrored(bool on) {
  mirrored = on;
  ++revision;
}

Animator::Blend Animator::BlendOf(const StateMachine::State& state) const {
  const std::vector<StateMachine::Motion>& motions = state.motions;
  float value = state.blendBy == StateMachine::None ? 0 : parameters[state.blendBy].value;
  size_t below = 0;
  while (below + 1 < motions.size() && motions[below + 1].at <= value) ++below;
  const StateMachine::Motion &first = motions[below], &second = motions[std::min(below + 1, motions.size() - 1)];
  return {first.clip.get(), second.clip.get(), InverseLerp(first.at, second.at, value)};
}

bool Animator::IsMirrored(const StateMachine::State& state) const {
  return state.mirrorBy == StateMachine::None ? mirrored : parameters[state.mirrorBy].value != 0;
}

const std::vector<ClipSample>& Animator::Samples() {
  RestartIfDue();
  if (restartDue || std::exchange(sampledRevision, revision) == revision) return samples;
  samples.clear();
  for (const Layer& layer : layers) {
    for (const Playback& playback : layer.playing) {
      Blend blend = BlendOf(*playback.state);
      float weight = layer.weight * playback.faded, ofSecond = weight * blend.share;
      // Laid down one after the other, the two must together cover `weight`.
      float ofFirst = ofSecond < 1 ? (weight - ofSecond) / (1 - ofSecond) : 0;
      for (auto [clip, share] : {std::pair(blend.first, ofFirst), std::pair(blend.second, ofSecond)}) {
        if (share > 0) samples.push_back({clip, clip->SecondsAt(playback.time), share, IsMirrored(*playback.state)});
      }
    }
  }
  return samples;
}

void Animator::OnFixedAnimate() {
  if (rootMotion || mode == AnimatorMode::FixedStep) Advance(Clock::FixedStepSeconds);
}

void Animator::OnAnimate() {
  if (rootMotion || mode == AnimatorMode::FixedStep) return;
  const Clock& clock = Clock::Current();
  Advance(mode == AnimatorMode::Unscaled ? clock.realDelta : clock.delta);
}

// What was shown or played late in the frame is not drawn in its old pose.
void Animator::OnCameras() { ApplyIfDue(); }

void Animator::OnShow() { RestartIfDue(); }

void Animator::OnHide() {
  Samples();
  restartDue = true;
  parameters = machine->parameters;
  ++revision;
}

void Animator::Release() {
  stateEntered.Clear();
  stateExited.Clear();
  eventFired.Clear();
}

void Animator::Advance(float seconds) {
  Pin hold(life);  // What it shows or tells may destroy it.
  RestartIfDue();
  Clip::Stride stride;
  for (int i = 0; i < std::ssize(layers) && seconds * speed != 0; ++i) AdvanceLayer(i, seconds * speed, stride);
  if (rootMotion) {
    object->position += object->rotation * (stride.move * object->scale);
    if (stride.turn != 0) object->rotation = (object->rotation * Quat::About(Vec3::Up, stride.turn)).Normalized();
  }
  // Before the transitions, so that what a state ends with stands where the next one does not animate it.
  ApplyIfDue();
  for (int i = 0; i < std::ssize(layers); ++i) TakeTransition(i);
  Deliver();
}

void Animator::AdvanceLayer(int index, float seconds, Clip::Stride& stride) {
  Layer& layer = layers[index];
  for (Playback& playback : layer.playing) {
    Blend blend = BlendOf(*playback.state);
    double from = playback.time, to = from + static_cast<double>(seconds) * playback.state->speed / blend.Length();
    if (to > from && to < 1 && to + Slack >= 1) to = 1;
    bool moves = blend.first->loops || std::min(from, to) < 1 || playback.faded < 1;
    bool atStart = std::exchange(playback.atStart, false);
    playback.time = to;
    if (playback.faded < 1)
      playback.faded = Clamp01(playback.faded + std::fabs(seconds) / playback.fadeSeconds + float(Slack));
    if (layer.weight == 0 || !moves) continue;

    ++revision;
    if (&playback == &layer.playing.back())
      QueueCues(blend.share < 0.5f ? *blend.first : *blend.second, from, to, atStart);
    if (!rootMotion) continue;
    Clip::Stride own = Mixed(blend.first->RootMotion(from, to), blend.second->RootMotion(from, to), blend.share);
    stride = Mixed(stride, IsMirrored(*playback.state) ? Mirrored(own) : own, layer.weight * playback.faded);
  }
  for (size_t i = layer.playing.size() - 1; i > 0; --i) {
    if (layer.playing[i].faded < 1) continue;
    layer.playing.erase(layer.playing.begin(), layer.playing.begin() + i);
    break;
  }
}

void Animator::QueueCues(const Clip& clip, double from, double to, bool withStart) {
  if (machine->isFallback && from < 1 && to >= 1) {
    for (const std::string& event : defaultEvents) notices.push_back({Notice::Kind::Event, event});
  }
  if (clip.cues.empty()) return;
  int firstRound = clip.loops ? FloorToInt(from) : 0, lastRound = clip.loops ? FloorToInt(to + Slack) : 0;
  for (int round = firstRound; round <= lastRound; ++round) {
    for (const Clip::Cue& cue : clip.cues) {
      double due = round + static_cast<double>(cue.time) / clip.length - Slack;
      if ((due > from || withStart) && due <= to) notices.push_back({Notice::Kind::Event, cue.event, cue.argument});
    }
  }
}

void Animator::TakeTransition(int index) {
  const Playback& current = layers[index].playing.back();
  for (const StateMachine::Transition& transition : current.state->transitions) {
    auto holds = [&](const StateMachine::Condition& condition) { return condition.Holds(parameters); };
    if (current.time + Slack < transition.after || !std::ranges::all_of(transition.conditions, holds)) continue;
    Enter({index, transition.to, machine->layers[index].states[transition.to].name}, transition.fade, 0);
    return;
  }
}

void Animator::ApplyIfDue() {
  if (!driven) return;
  RestartIfDue();
  if (std::exchange(appliedRevision, revision) == revision) return;
  // Showing an object runs hooks, which may even change the machine.
  auto keptMachine = machine;
  auto keptDriven = driven;
  keptDriven->Apply(Samples(), object);
}

// Handlers may play, hide and destroy, so they run when everything else is done.
void Animator::Deliver() {
  if (notices.empty()) return;
  Ref<SceneObject> sender = object;
  for (const Notice& notice : std::exchange(notices, {})) {
    if (!sender) return;
    bool isEvent = notice.kind == Notice::Kind::Event;
    if (!isEvent)
      Guard([&] { (notice.kind == Notice::Kind::Entered ? stateEntered : stateExited)(notice.state, notice.layer); });
    if (notice.event.empty()) continue;
    Guard([&] { eventFired(notice.event, notice.argument); });
    if (!sender || sender->Send(notice.event, notice.argument)) continue;
    // Shared states serve many users, each of whom listens for the events that it needs.
    if (states.empty() && eventFired.empty() && !machine->isFallback) {
      Log::Error(Whereabouts(*sender) + ": nobody hears the animation's event " + notice.event);
    }
  }
}
