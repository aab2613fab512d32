// A sound as its sheet describes it (content/Sound/README.md): plain data that any thread may render.
#pragma once

#include <memory>
#include <vector>

#include "engine/base/Enum.h"

class Asset;

namespace Sound {

// A positive value that glides through its points in equal times, by equal ratios, and stays at the last.
struct Glide {
  explicit operator bool() const { return !points.empty(); }
  float At(float progress) const;

  std::vector<float> points;
};

// Something that swings `rate` times a second.
struct Swing {
  float rate = 0;
  float depth = 0;
};

ENUM(Wave, int8_t, sine, triangle, saw, square, noise)

// One oscillator with its envelope and filters. Times are seconds, frequencies hertz.
struct Voice {
  // How long it sounds, for a note that is held so long.
  float Length(float noteHold) const;

  Wave wave = Wave::sine;
  Glide pitch;          // Empty: the note's pitch.
  Glide ratio = {{1}};  // Multiplies the pitch.
  float glide = 0;      // The time that all glides take; 0 for the voice's length.
  Swing vibrato, tremolo;
  float ringRatio = 0, ringDepth = 0;  // Frequency modulation, for bells and metal.

  float at = 0;
  float attack = 0.002f;
  float hold = -1;  // Below 0: as long as the note.
  float decay = 0;
  float sustain = 1;
  float release = 0.05f;

  Glide lowpass, highpass, bandpass;
  float resonance = 0.7f;
  float level = 1;
  float pan = 0;
};

struct Recipe;

// Another recipe played inside this one.
struct Note {
  static constexpr float MiddleC = 261.6256f;
  static constexpr float UsualHold = 0.3f;

  std::shared_ptr<const Recipe> recipe;
  float at = 0;
  float hold = UsualHold;
  float pitch = MiddleC;
  float level = 1;
  float pan = 0;
};

struct Recipe {
  // Throws, naming file and line, at a mistake. Main thread only.
  static std::shared_ptr<const Recipe> Read(const Asset& asset);

  // Until the last of it has died away.
  float RingingLength(float noteHold) const;
  // What is played: one round of a loop, or else all of it.
  float Length() const;

  std::vector<Voice> voices;
  std::vector<Note> notes;
  float echoDelay = 0, echoLevel = 0;
  float room = 0;        // How much of a hall is heard.
  float loop = 0;        // Above 0: repeats without a seam after so many seconds.
  float loudness = -18;  // Of its loudest moment, in decibels below full scale.

  static constexpr int EchoCount = 4;
  static constexpr float RoomTime = 0.9f;
};

}  // namespace Sound
