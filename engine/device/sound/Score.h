// Turns written patterns ("C5 - E5 . | 1 3 5 c") into notes. Keys count semitones; middle C is 60.
#pragma once

#include <string_view>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/device/sound/Recipe.h"

struct XmlNode;

namespace Sound {

struct Chord {
  int root = 0;                // Semitones above C.
  std::vector<int> intervals;  // Semitones above the root, rising.
};

// These throw, naming the node, for what they cannot read.
int ReadKey(const XmlNode& node, std::string_view name);
std::vector<Chord> ReadChords(const XmlNode& music);

float PitchOf(int key);

// The frame that the parts of a piece share. Without chords there are no bars, and a pattern is played once.
struct Score {
  static constexpr int BeatsPerBar = 4;

  // The notes of a <notes> element, each made from `model`, from one bar up to another.
  std::vector<Note> Play(const XmlNode& part, const Note& model, Vec2 bars) const;

  float barTime = 0;
  float swing = 0;            // How late off-beats come, as a share of a beat.
  std::vector<Chord> chords;  // One a bar.
};

}  // namespace Sound
