// The states that an animator can be in, layer by layer, and the ways between them. README.md has the format.
#pragma once

#include <array>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/world/Clip.h"

struct XmlNode;

struct StateMachine {
  static constexpr int None = -1;
  static constexpr int Never = -2;  // For `mirrorBy`.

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

  // One clip of those that play together. The weights add up to 1.
  struct Share {
    const Clip* clip;
    float weight;
    Clip::Amounts amounts;
  };

  // A clip, or a choice among motions by a parameter.
  struct Motion {
    void AddShares(const std::vector<Parameter>& parameters, bool mirrored, float weight,
                   std::vector<Share>& shares) const;

    std::shared_ptr<const Clip> clip;
    std::array<int, 2> shiftBy{None, None};
    std::vector<Motion> choices;  // By `at`.
    int chosenBy = None;
    bool blends = false;  // Else the nearest plays alone.
    float at = 0;         // The value of the parameter at which it plays alone.
  };

  struct State {
    std::string name;  // One that ends in * stands for all names that begin like it.
    Motion motion;
    int mirrorBy = None;
    float easeIn = 0;  // Seconds over which it takes over the pose, even when it is played at once.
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
  // The clip that weighs most in "Layer.State" when these parameters are set: for planning with its times. Throws for
  // an unknown name.
  const Clip& ClipOf(std::string_view path, const std::vector<Parameter>& settings = {}) const;
  static const Share& Heaviest(const std::vector<Share>& shares);

  std::vector<Parameter> parameters;
  std::vector<std::shared_ptr<const Clip>> clips;  // All that its states play.
  std::vector<Layer> layers;                       // At least one; later ones lie over earlier ones.
  bool isFallback = false;
};
