/*
 * Runs the layers of a state machine over time and hands the resulting clip samples to the driven
 * properties. A step moves the playbacks on, applies the pose, takes transitions and last delivers
 * the notices queued on the way. `revision` goes up when what plays changes, and Samples and
 * ApplyIfDue compare it with the value they last worked from; `settingsRevision` does the same for
 * the mix of clips within a state. The machine is shared and const, so parameters and weights are
 * kept here as copies.
 */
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
  return std::ranges::any_of(machine.clips, [](const auto& clip) { return !clip->tracks.empty(); });
}

Clip::Stride Mixed(Clip::Stride under, Clip::Stride over, float weight) {
  return {Mix(under.move, over.move, weight), Mix(under.turn, over.turn, weight)};
}

// Reflects left and right: sideways movement and the turn about the vertical change sign, while
// height and forward movement stay.
Clip::Stride Mirrored(Clip::Stride stride) { return {{-stride.move.x, stride.move.y, stride.move.z}, -stride.turn}; }

}  // namespace

COMPONENT("animator", Animator, Component,
          SETTINGS(speed, mode, rootMotion, mirrored, defaultEvents, states, entry) ReadMachine(layout);)

Animator::Animator() = default;
Animator::~Animator() = default;

void Animator::ReadMachine(Layout& layout) {
  if (!layout.Element()) return;
  size_t written = 0;
  for (const char* tag : {"clip", "state", "layer", "parameter", "go", "motion"}) written += layout.Data(tag).size();
  if (written > 0 && !states.empty())
    layout.Element()->Fail("an animator names its states or writes them out, not both");
  if (written > 0) SetMachine(std::make_shared<StateMachine>(StateMachine::Read(*layout.Element())));
  if (states.empty()) return;
  // SetMachine rewinds and so already starts at `entry`. What follows checks the name and gives
  // the layer it lies in full weight, as it might otherwise play unseen.
  SetMachine(StateMachine::Named(states));
  if (entry.empty()) return;
  Address address = Locate(entry, AnyLayer);
  if (address.state == StateMachine::None) layout.Element()->FailAttribute("entry");
  SetLayerWeight(address.layer, 1);
}

// The order matters: Rewind needs the new layers, and it may call Locate, which asks Machine() and
// would come back here if `machine` were still null.
void Animator::SetMachine(std::shared_ptr<const StateMachine> newMachine) {
  machine = std::move(newMachine);
  parameters = machine->parameters;
  driven = HasTracks(*machine) ? std::make_shared<DrivenProperties>() : nullptr;
  layers.clear();
  for (const StateMachine::Layer& layer : machine->layers) layers.push_back({layer.weight});
  Rewind();
}

// Makes the fallback on first use. Methods that read `machine` directly rely on this or SetMachine
// having run before.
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
  // Notices of the former run that were not yet delivered are dropped.
  notices.clear();
  // AnyLayer equals no index, so without a usable `entry` each layer starts at its own entry
  // state.
  Address chosen = entry.empty() ? Address{AnyLayer, StateMachine::None, {}} : Locate(entry, AnyLayer);
  for (int i = 0; i < std::ssize(layers); ++i) {
    const StateMachine::Layer& layer = machine->layers[i];
    int state = chosen.layer == i && chosen.state != StateMachine::None ? chosen.state : layer.entry;
    // Emptied before Enter, so that a restart reports no exit and does not fade in from the old
    // state.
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
  // A restart that is still due has to come first, or it would later replace the state entered
  // here.
  if (restartDue) Rewind();
  Enter({address.layer, address.state, name}, seconds, time);
}

void Animator::EndFades() {
  RestartIfDue();
  for (Layer& layer : layers) {
    // Leaves the current playback alone. A layer has at least one once Rewind has run, so end() -
    // 1 exists.
    layer.playing.erase(layer.playing.begin(), layer.playing.end() - 1);
    layer.playing.back().faded = 1;
  }
  ++revision;
}

// Finds the first layer that has the state. The name in the result is a view into the caller's
// text, without the layer's prefix, and must not outlive that text.
Animator::Address Animator::Locate(std::string_view state, int layer) {
  if (Machine().isFallback) layer = AnyLayer;
  if (size_t dot = state.find('.'); dot != state.npos) {
    // A prefix counts only if it names a layer, and then it overrules `layer`. Otherwise the dot
    // is taken as part of the state's name.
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

// Makes a state the current one of its layer and queues the notices for it. `address.name` is read
// after the old playbacks may have been cleared, so it must not point into one of them.
void Animator::Enter(Address address, float fadeSeconds, double time) {
  std::vector<Playback>& playing = layers[address.layer].playing;
  const StateMachine::State& state = machine->layers[address.layer].states[address.state];
  if (!playing.empty()) {
    const Playback& left = playing.back();
    notices.push_back({Notice::Kind::Exited, left.state->onExit, {}, left.name, address.layer});
    // A state's own ease-in applies if it starts from the beginning without a given fade, and only
    // over a state that has had a step with weight. One that was replaced before it ever ran is
    // not faded from.
    if (fadeSeconds <= 0 && time == 0 && left.hasRun) fadeSeconds = state.easeIn;
  }
  notices.push_back({Notice::Kind::Entered, state.onEnter, {}, std::string(address.name), address.layer});

  if (fadeSeconds <= 0) playing.clear();
  // `atStart` lets cues at time 0 fire on the first step, which a start further in must not do.
  playing.push_back({&state, std::string(address.name), time, fadeSeconds > 0 ? 0.0f : 1.0f, fadeSeconds, time == 0});
  Remix(playing.back());
  ++revision;
}

// Remixes first, so that length and clips match the present parameters. The reference holds only
// until the layer's playbacks change.
const Animator::Playback& Animator::Current(int layer) {
  RestartIfDue();
  Playback& current = layers[Clamp(layer, 0, LayerCount() - 1)].playing.back();
  Remix(current);
  return current;
}

const std::string& Animator::StateName(int layer) { return Current(layer).name; }
bool Animator::IsIn(std::string_view state, int layer) { return Locate(state, layer).name == StateName(layer); }
float Animator::NormalizedTime(int layer) { return static_cast<float>(Current(layer).time); }
bool Animator::IsFading(int layer) { return Current(layer).faded < 1; }

float Animator::StateLength(int layer) {
  const Playback& current = Current(layer);
  // At speed 2 a mix of 3 seconds takes 1.5.
  return current.length / current.state->speed;
}

float Animator::ClipLength(std::string_view clip) {
  if (Machine().isFallback) return Clip::DefaultLength;
  auto found = std::ranges::find(machine->clips, clip, [](const auto& one) -> std::string_view { return one->name; });
  return found == machine->clips.end() ? 0 : (*found)->length;
}

const std::vector<StateMachine::Parameter>& Animator::Parameters() {
  Machine();
  return parameters;
}

// The pointer goes into `parameters` and lasts until that list changes.
StateMachine::Parameter* Animator::FindParameter(std::string_view name) {
  Machine();
  auto found = std::ranges::find(parameters, name, &StateMachine::Parameter::name);
  if (found != parameters.end()) return &*found;
  Log::Error(Whereabouts(*object) + " has no animation parameter " + std::string(name));
  // The fallback machine adds the unknown parameter, so its value can be read back and the error
  // is not repeated at each use until the parameters are reset.
  return machine->isFallback ? &parameters.emplace_back(StateMachine::Parameter{std::string(name)}) : nullptr;
}

void Animator::SetFloat(std::string_view name, float value) {
  StateMachine::Parameter* parameter = FindParameter(name);
  // Setting the same value again must not raise the revisions, or the mix and the pose would be
  // worked out anew each time.
  if (!parameter || parameter->value == value) return;
  parameter->value = value;
  ++revision;
  ++settingsRevision;
}

float Animator::GetFloat(std::string_view name) {
  const StateMachine::Parameter* parameter = FindParameter(name);
  return parameter ? parameter->value : 0;
}

int Animator::LayerCount() { return static_cast<int>(Machine().layers.size()); }
int Animator::LayerIndex(std::string_view name) { return Machine().isFallback ? 0 : machine->FindLayer(name); }
float Animator::LayerWeight(int layer) { return layer >= 0 && layer < LayerCount() ? layers[layer].weight : 0; }

void Animator::SetLayerWeight(int layer, float weight) {
  // The first layer is refused too, so it keeps the weight that its machine gave it.
  if (layer <= 0 || layer >= LayerCount()) return;
  layers[layer].weight = Clamp01(weight);
  ++revision;
}

void Animator::SetMirrored(bool on) {
  mirrored = on;
  ++settingsRevision;
  ++revision;
}

// Works out the clips, mirroring and length of a playback, unless the settings are as they were
// the last time. A new playback has `mixedAt` 0 while `settingsRevision` starts at 1, so it is
// mixed at least once. The length is weighted: 1 second at 0.25 and 0.6 seconds at 0.75 make 0.7.
void Animator::Remix(Playback& playback) const {
  if (playback.mixedAt == settingsRevision) return;
  playback.mixedAt = settingsRevision;
  playback.mirrored = IsMirrored(*playback.state);
  playback.shares.clear();
  playback.state->motion.AddShares(parameters, playback.mirrored, 1, playback.shares);
  playback.length = 0;
  for (const StateMachine::Share& share : playback.shares) playback.length += share.clip->length * share.weight;
}

bool Animator::IsMirrored(const StateMachine::State& state) const {
  // Never and None are markers and not indices, so both must be ruled out before `parameters` is
  // indexed.
  if (state.mirrorBy == StateMachine::Never) return false;
  return mirrored || (state.mirrorBy != StateMachine::None && parameters[state.mirrorBy].value != 0);
}

const std::vector<ClipSample>& Animator::Samples() {
  RestartIfDue();
  // While a restart is due, the old samples are returned, which keeps the last pose of a hidden
  // object.
  if (restartDue || sampledRevision == revision) return samples;
  sampledRevision = revision;
  samples.clear();
  for (Layer& layer : layers) {
    if (layer.weight == 0) continue;
    // Only the current playback follows the parameters; those being faded over keep their last
    // mix.
    Remix(layer.playing.back());
    for (const Playback& playback : layer.playing) {
      // Laid down one after the other, the shares must together cover `weight`.
      float weight = layer.weight * playback.faded, covered = 1 - weight;
      if (weight == 0) continue;
      for (const auto& [clip, share, amounts] : playback.shares) {
        // Each sample covers part of what lies below it, so its weight is its share of what is
        // covered so far. At weight 0.5, two shares of 0.5 go down at 0.25 / 0.75 and 0.25 / 1; in
        // the end each counts 0.25, and 0.5 of what was below remains.
        covered += weight * share;
        samples.push_back({clip, clip->SecondsAt(playback.time), weight * share / covered, playback.mirrored, amounts});
      }
    }
  }
  return samples;
}

void Animator::OnFixedAnimate() {
  if (rootMotion || mode == AnimatorMode::FixedStep) Advance(Clock::FixedStepSeconds);
}

void Animator::OnAnimate() {
  // The exact opposite of the test in OnFixedAnimate, so that time advances in one of the two
  // hooks and not in both.
  if (rootMotion || mode == AnimatorMode::FixedStep) return;
  const Clock& clock = Clock::Current();
  Advance(mode == AnimatorMode::Unscaled ? clock.realDelta : clock.delta);
}

// What was shown or played late in the frame is not drawn in its old pose.
void Animator::OnCameras() { ApplyIfDue(); }

void Animator::OnShow() { RestartIfDue(); }

void Animator::OnHide() {
  // Must come before `restartDue` is set, as it collects the last pose that is then kept. It also
  // makes sure that there is a machine to read below.
  Samples();
  restartDue = true;
  parameters = machine->parameters;
  ++settingsRevision;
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
  // The stride passes through the layers in order, each laying its own over it by weight. With no
  // time to pass, transitions and notices are still seen to.
  for (int i = 0; i < std::ssize(layers) && seconds * speed != 0; ++i) AdvanceLayer(i, seconds * speed, stride);
  if (rootMotion) {
    // The stride is in the object's own space, so the move must use the rotation from before the
    // turn.
    object->position += object->rotation * (stride.move * object->scale);
    if (stride.turn != 0) object->rotation = (object->rotation * Quat::About(Vec3::Up, stride.turn)).Normalized();
  }
  // Before the transitions, so that what a state ends with stands where the next one does not animate it.
  ApplyIfDue();
  for (int i = 0; i < std::ssize(layers); ++i) TakeTransition(i);
  Deliver();
}

// Moves all playbacks of a layer on, but takes cues and root motion from the current one alone.
void Animator::AdvanceLayer(int index, float seconds, Clip::Stride& stride) {
  Layer& layer = layers[index];
  Remix(layer.playing.back());
  for (Playback& playback : layer.playing) {
    // The heaviest clip decides for the whole mix whether it loops and which cues fire.
    const Clip& leading = *StateMachine::Heaviest(playback.shares).clip;
    // Time counts in runs through the state: 0.02 seconds in a mix of 0.5 seconds add 0.04.
    double from = playback.time, to = from + static_cast<double>(seconds) * playback.state->speed / playback.length;
    // Snaps to the end when a step stops just short of it, or the state would last one step
    // longer.
    if (to > from && to < 1 && to + Slack >= 1) to = 1;
    // A clip that does not loop stands still once it has ended and faded in. `revision` then
    // stays, and the pose is not applied again.
    bool moves = leading.loops || std::min(from, to) < 1 || playback.faded < 1;
    bool atStart = std::exchange(playback.atStart, false);
    playback.time = to;
    playback.hasRun = layer.weight > 0;
    // Enter starts below 1 only with a fade time above 0, so the division holds. Time played
    // backwards fades in as well.
    if (playback.faded < 1)
      playback.faded = Clamp01(playback.faded + std::fabs(seconds) / playback.fadeSeconds + float(Slack));
    if (layer.weight == 0 || !moves) continue;

    ++revision;
    if (&playback != &layer.playing.back()) continue;
    QueueCues(leading, from, to, atStart);
    if (!rootMotion) continue;
    // Fades do not count, so that a state goes as far as its clips say, whatever came before it.
    Clip::Stride own;
    for (const auto& [clip, share, amounts] : playback.shares) {
      Clip::Stride part = clip->RootMotion(from, to, amounts);
      own = {own.move + part.move * share, own.turn + part.turn * share};
    }
    stride = Mixed(stride, playback.mirrored ? Mirrored(own) : own, layer.weight);
  }
  // Looks from the top for a playback that has fully faded in. It hides all below it, so those are
  // erased.
  for (size_t i = layer.playing.size() - 1; i > 0; --i) {
    if (layer.playing[i].faded < 1) continue;
    layer.playing.erase(layer.playing.begin(), layer.playing.begin() + i);
    break;
  }
}

// Queues the cues that are due after `from` and up to `to`, in each run through the clip that the
// step touches.
void Animator::QueueCues(const Clip& clip, double from, double to, bool withStart) {
  if (machine->isFallback && from < 1 && to >= 1) {
    for (const std::string& event : defaultEvents) notices.push_back({Notice::Kind::Event, event});
  }
  if (clip.cues.empty()) return;
  int firstRound = clip.loops ? FloorToInt(from) : 0, lastRound = clip.loops ? FloorToInt(to + Slack) : 0;
  for (int round = firstRound; round <= lastRound; ++round) {
    for (const Clip::Cue& cue : clip.cues) {
      // In a looping clip of 2 seconds, a cue at 0.5 is due at 0.25, 1.25 and so on; a step from
      // 0.9 to 1.3 fires the second. Being due a hair early, it is not missed by a step that falls
      // just short.
      double due = round + static_cast<double>(cue.time) / clip.length - Slack;
      if ((due > from || withStart) && due <= to) notices.push_back({Notice::Kind::Event, cue.event, cue.argument});
    }
  }
}

// The first transition in the machine's order whose time and conditions hold wins, one for each
// layer and step. Enter changes the list that `current` points into, hence the return right after
// it.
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
  if (appliedRevision == revision) return;
  // Noted before applying, so that a change made by a hook meanwhile counts as new and is applied
  // the next time.
  appliedRevision = revision;
  // Showing an object runs hooks, which may even change the machine.
  auto keptMachine = machine;
  auto keptDriven = driven;
  keptDriven->Apply(Samples(), object);
}

// Handlers may play, hide and destroy, so they run when everything else is done.
void Animator::Deliver() {
  if (notices.empty()) return;
  Ref<SceneObject> sender = object;
  // The list is taken out first: what handlers queue goes into a fresh one and waits for the next
  // delivery.
  for (const Notice& notice : std::exchange(notices, {})) {
    if (!sender) return;
    bool isEvent = notice.kind == Notice::Kind::Event;
    if (!isEvent)
      Guard([&] { (notice.kind == Notice::Kind::Entered ? stateEntered : stateExited)(notice.state, notice.layer); });
    if (notice.event.empty()) continue;
    Guard([&] { eventFired(notice.event, notice.argument); });
    // The handlers just called may have destroyed the object, so it is tested again before
    // anything is sent.
    if (!sender || sender->Send(notice.event, notice.argument)) continue;
    // Shared states serve many users, each of whom listens for the events that it needs.
    if (states.empty() && eventFired.empty() && !machine->isFallback) {
      Log::Error(Whereabouts(*sender) + ": nobody hears the animation's event " + notice.event);
    }
  }
}
