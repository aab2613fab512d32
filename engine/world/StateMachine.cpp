#include "engine/world/StateMachine.h"

#include <algorithm>

#include "engine/base/Assets.h"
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

class Reader {
 public:
  StateMachine Read(const XmlNode& element) {
    for (const XmlNode& child : element.children) {
      if (child.tag == "parameter") ReadParameter(child);
      if (child.tag == "clip") ownClips.push_back(std::make_shared<Clip>(Clip::Read(child, &element)));
    }
    bool hasLayers = element.Child("layer");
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
    std::vector<const XmlNode*> written;
    for (const XmlNode& child : element.children) {
      if (child.tag != "state" && child.tag != "clip") continue;
      written.push_back(&child);
      layer.states.push_back(ReadState(child));
    }
    for (size_t i = 0; i < written.size(); ++i) ReadTransitions(element, *written[i], layer, static_cast<int>(i));

    // An empty entry, or a layer without states, waits in a nameless state that moves nothing.
    std::string entry = element.Get("entry", layer.states.empty() ? "" : layer.states[0].name);
    if (entry.empty()) layer.states.push_back({.motions = {{std::make_shared<Clip>()}}});
    layer.entry = layer.Find(entry);
    if (layer.entry == StateMachine::None) element.FailAttribute("entry");
    machine.layers.push_back(std::move(layer));
  }

  StateMachine::State ReadState(const XmlNode& element) const {
    StateMachine::State state{.name = element.Get<std::string>("name"),
                              .blendBy = Parameter(element, "blend"),
                              .mirrorBy = Parameter(element, "mirror"),
                              .speed = element.Get("speed", 1.0f),
                              .onEnter = element.Get<std::string>("onEnter"),
                              .onExit = element.Get<std::string>("onExit")};
    if (state.blendBy == StateMachine::None) {
      state.motions.push_back({ClipOf(element)});
      return state;
    }
    for (const XmlNode& child : element.children) {
      if (child.tag == "motion") state.motions.push_back({ClipOf(child), child.Get<float>("at")});
    }
    if (state.motions.empty()) element.Fail("a blend needs motions");
    std::ranges::stable_sort(state.motions, {}, &StateMachine::Motion::at);
    return state;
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
        if (holder == &ofState || transition.to != state) transitions.push_back(transition);
      }
    }
    if (ofState.Find("next")) transitions.push_back(ReadTransition(ofState, "next", layer));
  }

  StateMachine::Transition ReadTransition(const XmlNode& element, const char* goal,
                                          const StateMachine::Layer& layer) const {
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
};

}  // namespace

bool StateMachine::Condition::Holds(const std::vector<Parameter>& parameters) const {
  float actual = parameters[parameter].value;
  if (test == Test::above) return actual > value;
  if (test == Test::below) return actual < value;
  return (actual == value) == (test == Test::is);
}

int StateMachine::Layer::Find(std::string_view state) const {
  int exact = IndexWhere(states, [&](const State& one) { return one.name == state; });
  if (exact != None) return exact;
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
  State any{.name = "*", .motions = {{std::make_shared<Clip>()}}};
  return {.layers = {{.name = BaseLayer, .states = {any}}}, .isFallback = true};
}

int StateMachine::FindLayer(std::string_view name) const {
  std::string wanted = Replace(name, " ", "");
  return IndexWhere(layers, [&](const Layer& layer) { return Replace(layer.name, " ", "") == wanted; });
}

int StateMachine::FindParameter(std::string_view name) const {
  return IndexWhere(parameters, [&](const Parameter& parameter) { return parameter.name == name; });
}
