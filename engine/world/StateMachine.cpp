/*
 * Reads a state machine from XML and works out how a motion's weight is shared among clips. The
 * reader turns names of parameters and states into indices as it goes, so what is named must be
 * read first: parameters, own clips and shared motions before the layers, and the states of a
 * layer before its transitions. For playing, a state's tree of motions is walked down, each choice
 * dividing the weight it was given, until the leaves add their shares.
 */
#include "engine/world/StateMachine.h"

#include <algorithm>

#include "engine/base/Assets.h"
#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"
#include "engine/base/Xml.h"

namespace {

constexpr const char* BaseLayer = "Base Layer";

template <class T, class Matches>
int IndexWhere(const std::vector<T>& all, Matches matches) {
  auto found = std::ranges::find_if(all, matches);
  return found == all.end() ? StateMachine::None : static_cast<int>(found - all.begin());
}

bool ReadValue(std::string_view text, float& value) {
  bool flag = false;
  if (!FromText(text, flag)) return FromText(text, value);
  value = flag;
  return true;
}

// Good for one machine, which Read moves out at the end. It keeps pointers to the shared `motion`
// elements, so the XML must outlive the reading.
class Reader {
 public:
  StateMachine Read(const XmlNode& element) {
    for (const XmlNode& child : element.children) {
      if (child.tag == "parameter") ReadParameter(child);
      if (child.tag == "clip") ownClips.push_back(std::make_shared<Clip>(Clip::Read(child, &element)));
      if (child.tag == "motion") sharedMotions.push_back(&child);
    }
    bool hasLayers = element.Child("layer");
    // Also true when there are neither layers nor states, so that a machine has at least one
    // layer.
    if (!hasLayers || element.Child("state")) ReadLayer(element, BaseLayer);
    for (const XmlNode& child : element.children) {
      if (child.tag == "layer") ReadLayer(child, child.Get<std::string>("name"));
    }
    return std::move(machine);
  }

 private:
  void ReadParameter(const XmlNode& element) {
    StateMachine::Parameter& parameter = machine.parameters.emplace_back();
    parameter.name = element.Get<std::string>("name");
    if (!ReadValue(element.Get<std::string>("value", "0"), parameter.value)) element.FailAttribute("value");
  }

  void ReadLayer(const XmlNode& element, std::string name) {
    StateMachine::Layer layer{std::move(name), element.Get("weight", 1.0f)};
    // Only the name and weight are its own. The states can be copied as they stand, since
    // transitions hold indices within the layer and parameters belong to the machine. The other
    // layer must have been read already.
    if (const std::string* like = element.Find("like")) {
      int model = machine.FindLayer(*like);
      if (model == StateMachine::None) element.FailAttribute("like");
      layer.entry = machine.layers[model].entry;
      layer.states = machine.layers[model].states;
      machine.layers.push_back(std::move(layer));
      return;
    }
    std::vector<const XmlNode*> written;
    for (const XmlNode& child : element.children) {
      if (child.tag != "state" && child.tag != "clip") continue;
      written.push_back(&child);
      layer.states.push_back(ReadState(child, element));
    }
    // A second pass, because a transition may lead to a state written further down. `written` runs
    // in step with the layer's states, so one index serves both.
    for (size_t i = 0; i < written.size(); ++i) ReadTransitions(element, *written[i], layer, static_cast<int>(i));

    // An empty entry, or a layer without states, waits in a nameless state that moves nothing.
    std::string entry = element.Get("entry", layer.states.empty() ? "" : layer.states[0].name);
    if (entry.empty()) layer.states.push_back({.motion = {std::make_shared<Clip>()}});
    layer.entry = layer.Find(entry);
    if (layer.entry == StateMachine::None) element.FailAttribute("entry");
    machine.layers.push_back(std::move(layer));
  }

  StateMachine::State ReadState(const XmlNode& element, const XmlNode& ofLayer) {
    // A state's own `mirror` wins over the layer's. Left empty it gives Never, which exempts the
    // state from what the layer says.
    const XmlNode& ofMirror = element.Find("mirror") || ofLayer.tag != "layer" ? element : ofLayer;
    const std::string* mirror = ofMirror.Find("mirror");
    return {.name = element.Get<std::string>("name"),
            .motion = ReadMotion(element, element),
            .mirrorBy = mirror && mirror->empty() ? StateMachine::Never : Parameter(ofMirror, "mirror"),
            .easeIn = element.Get("easeIn", ofLayer.Get<float>("easeIn")),
            .speed = element.Get("speed", 1.0f),
            .onEnter = element.Get<std::string>("onEnter"),
            .onExit = element.Get<std::string>("onExit")};
  }

  StateMachine::Motion ReadMotion(const XmlNode& element, const XmlNode& ofState) {
    // The state is handed on, so its `from` and `until` cut the clips of a shared motion too.
    if (const std::string* name = element.Find("motion")) {
      int shared =
          IndexWhere(sharedMotions, [&](const XmlNode* one) { return one->Get<std::string>("name") == *name; });
      if (shared == StateMachine::None) element.FailAttribute("motion");
      return ReadMotion(*sharedMotions[shared], ofState);
    }
    StateMachine::Motion motion{.blends = element.Find("blend") != nullptr};
    motion.chosenBy = Parameter(element, motion.blends ? "blend" : "pick");
    if (motion.chosenBy == StateMachine::None) return ReadLeaf(element, ofState);
    for (const XmlNode& child : element.children) {
      if (child.tag != "motion") continue;
      motion.choices.push_back(ReadMotion(child, ofState));
      // Set after the reading, so that a shared motion gets its value from the place that uses it.
      motion.choices.back().at = child.Get<float>("at");
    }
    if (motion.choices.empty()) element.Fail("a blend needs motions");
    // AddShares looks for neighbours in this order; equal values stay as written.
    std::ranges::stable_sort(motion.choices, {}, &StateMachine::Motion::at);
    return motion;
  }

  StateMachine::Motion ReadLeaf(const XmlNode& element, const XmlNode& ofState) {
    std::shared_ptr<const Clip> clip = ClipOf(element);
    const std::string *from = ofState.Find("from"), *until = ofState.Find("until");
    // The cut is a clip of this motion's own; the named one stays whole for others.
    if (from || until) {
      clip = std::make_shared<Clip>(
          clip->Part(from ? clip->TimeOf(*from) : 0, until ? clip->TimeOf(*until) : clip->length));
    }
    StateMachine::Motion motion{clip};
    // An unknown parameter leaves None here, and AddShares passes over that shift. There is room
    // for two shifts.
    for (size_t i = 0; i < clip->shifts.size(); ++i)
      motion.shiftBy[i] = machine.FindParameter(clip->shifts[i].parameter);
    machine.clips.push_back(clip);
    return motion;
  }

  // The clip that an element names, else the one that it is itself.
  std::shared_ptr<const Clip> ClipOf(const XmlNode& element) const {
    const std::string* name = element.Find("clip");
    if (!name) return std::make_shared<Clip>(Clip::Read(element));
    int own = IndexWhere(ownClips, [&](const auto& clip) { return clip->name == *name; });
    std::shared_ptr<const Clip> clip = own == StateMachine::None ? Clip::Named(*name) : ownClips[own];
    if (!clip) element.FailAttribute("clip");
    return clip;
  }

  // Those of the layer lead out of any state but their own goal, and are asked first.
  void ReadTransitions(const XmlNode& ofLayer, const XmlNode& ofState, StateMachine::Layer& layer, int state) const {
    auto& transitions = layer.states[state].transitions;
    for (const XmlNode* holder : {&ofLayer, &ofState}) {
      for (const XmlNode& child : holder->children) {
        if (child.tag != "go") continue;
        StateMachine::Transition transition = ReadTransition(child, "to", layer);
        // Without this a layer's transition could start its own goal over again. A state leads to
        // itself only by a transition of its own.
        if (holder == &ofState || transition.to != state) transitions.push_back(transition);
      }
    }
    if (ofState.Find("next")) transitions.push_back(ReadTransition(ofState, "next", layer));
  }

  StateMachine::Transition ReadTransition(const XmlNode& element, const char* goal,
                                          const StateMachine::Layer& layer) const {
    // With neither `when` nor `after` the state plays to its end first; with a condition it may
    // leave at once.
    StateMachine::Transition transition{.to = layer.Find(element.Get<std::string>(goal)),
                                        .after = element.Get("after", element.Find("when") ? 0.0f : 1.0f),
                                        .fade = element.Get<float>("fade")};
    if (transition.to == StateMachine::None) element.FailAttribute(goal);
    for (const std::string& condition : Split(element.Get<std::string>("when"), ';', EmptyPieces::Drop)) {
      transition.conditions.push_back(ReadCondition(element, Split(condition, ' ', EmptyPieces::Drop)));
    }
    return transition;
  }

  // "Ready", or "Speed above 0.5".
  StateMachine::Condition ReadCondition(const XmlNode& element, const std::vector<std::string>& words) const {
    // A single word keeps the defaults, isnt and 0, so "Ready" holds for a flag that is set. Two
    // words, or a test or value that cannot be read, leave the parameter None and fail like an
    // unknown name.
    StateMachine::Condition condition;
    bool whole = words.size() == 3 && FromText(words[1], condition.test) && ReadValue(words[2], condition.value);
    if (whole || words.size() == 1) condition.parameter = machine.FindParameter(words[0]);
    if (condition.parameter == StateMachine::None) element.FailAttribute("when");
    return condition;
  }

  int Parameter(const XmlNode& element, const char* attribute) const {
    const std::string* name = element.Find(attribute);
    int index = name ? machine.FindParameter(*name) : StateMachine::None;
    if (name && index == StateMachine::None) element.FailAttribute(attribute);
    return index;
  }

  StateMachine machine;
  std::vector<std::shared_ptr<const Clip>> ownClips;
  std::vector<const XmlNode*> sharedMotions;
};

}  // namespace

bool StateMachine::Condition::Holds(const std::vector<Parameter>& parameters) const {
  float actual = parameters[parameter].value;
  if (test == Test::above) return actual > value;
  if (test == Test::below) return actual < value;
  // An equal pair gives true, which matches `is` and not `isnt`; an unequal pair does the reverse.
  return (actual == value) == (test == Test::is);
}

void StateMachine::Motion::AddShares(const std::vector<Parameter>& parameters, bool mirrored, float weight,
                                     std::vector<Share>& shares) const {
  // The side of a choice that gets no weight ends here, so a motion that is not picked adds no
  // share.
  if (weight <= 0) return;
  if (clip) {
    Share& share = shares.emplace_back(Share{clip.get(), weight, {}});
    for (size_t i = 0; i < clip->shifts.size(); ++i) {
      if (shiftBy[i] == None) continue;
      const Clip::Shift& shift = clip->shifts[i];
      // The pose is flipped after its shifts are added, so a sideways one is turned round first to
      // come out on the side meant.
      float value = parameters[shiftBy[i]].value * (mirrored && shift.sideways ? -1 : 1);
      // Held to its range, then measured from `about`: a value of 3 within -1 to 1 about 0.2 gives
      // 0.8.
      share.amounts[i] = Clamp(value, shift.within.x, shift.within.y) - shift.about;
    }
    return;
  }
  float value = parameters[chosenBy].value;
  size_t below = 0;
  while (below + 1 < choices.size() && choices[below + 1].at <= value) ++below;
  // Choices at 0, 2 and 6 with a value of 3: the one at 2 gets 0.75 of the weight and the one at 6
  // gets 0.25, or the one at 2 gets all when picking. At 4, half way, the higher is picked. Past
  // the last choice both are the same.
  const Motion &first = choices[below], &second = choices[std::min(below + 1, choices.size() - 1)];
  float ofSecond = InverseLerp(first.at, second.at, value);
  if (!blends) ofSecond = ofSecond < 0.5f ? 0 : 1;
  first.AddShares(parameters, mirrored, weight * (1 - ofSecond), shares);
  second.AddShares(parameters, mirrored, weight * ofSecond, shares);
}

int StateMachine::Layer::Find(std::string_view state) const {
  int exact = IndexWhere(states, [&](const State& one) { return one.name == state; });
  if (exact != None) return exact;
  // Only when no name fits exactly; the first pattern as written wins. "Run*" takes both "Run" and
  // "RunFast".
  return IndexWhere(states, [&](const State& one) {
    return one.name.ends_with('*') && state.starts_with(std::string_view(one.name).substr(0, one.name.size() - 1));
  });
}

std::shared_ptr<const StateMachine> StateMachine::Named(std::string_view name) {
  Asset asset = Assets::Find(AssetKind::Machine, name);
  if (!asset) Fail("There is no state machine " + std::string(name));
  return asset.Cached<StateMachine>([&] { return Read(asset.Xml()); });
}

StateMachine StateMachine::Read(const XmlNode& element) { return Reader().Read(element); }

StateMachine StateMachine::Fallback() {
  // Nothing is left of this name without its star, and every name begins with nothing, so Find
  // accepts any.
  State any{.name = "*", .motion = {std::make_shared<Clip>()}};
  return {.layers = {{.name = BaseLayer, .states = {any}}}, .isFallback = true};
}

int StateMachine::FindLayer(std::string_view name) const {
  std::string wanted = Replace(name, " ", "");
  return IndexWhere(layers, [&](const Layer& layer) { return Replace(layer.name, " ", "") == wanted; });
}

int StateMachine::FindParameter(std::string_view name) const {
  return IndexWhere(parameters, [&](const Parameter& parameter) { return parameter.name == name; });
}

const Clip& StateMachine::ClipOf(std::string_view path, const std::vector<Parameter>& settings) const {
  // Without a dot the state is sought in the first layer. Only the first dot divides, so a state's
  // name may contain others.
  size_t dot = path.find('.');
  int layer = dot == path.npos ? 0 : FindLayer(path.substr(0, dot));
  int state = layer == None ? None : layers[layer].Find(dot == path.npos ? path : path.substr(dot + 1));
  if (state == None) Fail("There is no animation state " + std::string(path));
  std::vector<Parameter> values = parameters;
  for (const Parameter& setting : settings) {
    int index = FindParameter(setting.name);
    if (index == None) Fail("There is no animation parameter " + setting.name);
    values[index].value = setting.value;
  }
  std::vector<Share> shares;
  layers[layer].states[state].motion.AddShares(values, false, 1, shares);
  // Kept alive by the machine, so the reference must not be used for longer than that.
  return *Heaviest(shares).clip;
}

// The list must not be empty. Among equal weights the first wins.
const StateMachine::Share& StateMachine::Heaviest(const std::vector<Share>& shares) {
  return *std::ranges::max_element(shares, {}, &Share::weight);
}
