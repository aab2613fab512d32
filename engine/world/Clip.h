// A stretch of animation: tracks on objects, poses of a figure, root motion and timed events. README.md has the format.
#pragma once

#include <array>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/world/Track.h"

struct XmlNode;

struct Clip {
  struct Cue {
    float time = 0;
    std::string event, argument;
  };

  // A change of place, in the space of whoever moves.
  struct Stride {
    Vec3 move;
    float turn = 0;  // Degrees about y.
  };

  // What is added to the poses for each unit by which a parameter stands above `about`: how a glove follows the ball.
  struct Shift {
    std::string parameter;
    float about = 0;
    Vec2 within{-1, 1};     // The parameter counts no further.
    bool sideways = false;  // It means the same side of the world when the clip is mirrored.
    std::vector<Track> poses;
    std::optional<Track> rootTurn;
  };

  // How much of each of its shifts.
  using Amounts = std::array<float, 2>;

  // Of a clip that says none and has no keys, and of a state without a clip.
  static constexpr float DefaultLength = 0.5f;

  // Null if there is none.
  static std::shared_ptr<const Clip> Named(std::string_view name);
  // Throws, naming file and line, for what makes no sense. The sheet holds the stances that poses refer to.
  static Clip Read(const XmlNode& element, const XmlNode* sheet = nullptr);

  // Seconds. Throws if it has no such event.
  float TimeOf(std::string_view event) const;
  // The stretch between two of its moments, as a clip of its own.
  Clip Part(float from, float until) const;

  // Progress is normalised time: 1 at the clip's end, and counting on from there.
  float SecondsAt(double progress) const;
  Stride RootMotion(double fromProgress, double toProgress, Amounts amounts = {}) const;

  std::string name;
  float length = DefaultLength;
  bool loops = false;
  std::vector<Track> tracks;
  std::vector<Track> poses;  // One for each control of a skeleton that it moves.
  std::vector<Shift> shifts;
  std::optional<Track> rootMove, rootTurn;
  bool planted = false;   // Its poses count from where it starts, not from where the root has got to.
  std::vector<Cue> cues;  // By time.
};

// A clip at one moment. Each of a list is laid over those before it by its weight.
struct ClipSample {
  const Clip* clip;
  float seconds = 0;
  float weight = 1;
  bool mirrored = false;
  Clip::Amounts amounts{};
};
