// The states that an animator can be in, layer by layer, and the ways between them. README.md has the format.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/world/Clip.h"

struct XmlNode;

struct StateMachine {
  static constexpr int None = -1;

  // Whole numbers and flags are kept as floats too.
  struct Parameter {
    std::string name;
    float value = 0;
  };

  struct Condition {
    ENUM_IN_CLASS(Test, int8_t, is, isnt, above, below)

    bool Holds(const std::vector<Parameter>& parameters) const;

    int parameter = None;
    Test test = Test::isnt;
    float value = 0;
  };

  struct Transition {
    int to = None;
    float after = 0;  // The normalised time that the state must have reached.
    float fade = 0;   // Seconds.
    std::vector<Condition> conditions;
  };

  struct Motion {
    std::shared_ptr<const Clip> clip;
    float at = 0;  // The value of the blend's parameter at which it plays alone.
  };

  struct State {
    std::string name;             // One that ends in * stands for all names that begin like it.
    std::vector<Motion> motions;  // At least one, by `at`.
    int blendBy = None;
    int mirrorBy = None;
    float speed = 1;
    std::string onEnter, onExit;  // Events.
    std::vector<Transition> transitions;
  };

  struct Layer {
    int Find(std::string_view state) const;

    std::string name;
    float weight = 1;
    int entry = 0;
    std::vector<State> states;
  };

  // Both throw for what makes no sense.
  static std::shared_ptr<const StateMachine> Named(std::string_view name);
  static StateMachine Read(const XmlNode& element);
  // Any name is a state of default length.
  static StateMachine Fallback();

  // None if unknown. Blanks in a layer's name do not count.
  int FindLayer(std::string_view name) const;
  int FindParameter(std::string_view name) const;

  std::vector<Parameter> parameters;
  std::vector<Layer> layers;  // At least one; later ones lie over earlier ones.
  bool isFallback = false;
};
