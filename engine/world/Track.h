// One value over time, as keys: "0: 0.8; 0.3 Back: 1".
#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/Geometry.h"

struct Track {
  // How a key is reached from the one before. Smooth flows through keys without overshooting them.
  ENUM_IN_CLASS(Ease, int8_t, Smooth, Linear, In, Out, Back, Bounce, Elastic, Step)
  // Smooth counts as linear here: its curve depends on the neighbouring keys.
  static float Eased(Ease ease, float t);

  using Value = std::array<float, 4>;

  struct Key {
    float time = 0;
    Ease ease = Ease::Smooth;
    std::string text;  // As written, for what is no number.
    Value value{};
    Value slope{};
  };

  // Adds the keys of an attribute; false if it is none. A value without a time is a key at 0.
  bool Read(std::string_view written, Ease ease, float delay = 0);
  void AddKey(float time, Ease ease, std::string_view text);
  // After the last key. With the length of a loop, the motion flows through its seam.
  void Finish(float loopLength = 0);
  // The moment `start` becomes 0, and all goes `pace` times as fast.
  void Retime(float start, float pace);

  // Before the first key and after the last, their values hold.
  Value At(float time) const;
  Vec3 Vec3At(float time) const;
  const Key& KeyAt(float time) const;

  std::string target;  // The path or name of an object; empty for the animator's own.
  std::string property;
  std::string place;  // "file:line"
  int width = 0;      // How many numbers a key has.
  std::vector<Key> keys;
};
