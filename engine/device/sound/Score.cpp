/*
 * Lays a written pattern out in time and turns its words into pitched notes. Play splits the text
 * into steps, repeats them over the bars asked for, and copies the model note for each key that a
 * word stands for. Words such as "1" or "c" take their keys from the chord of the bar in which
 * they start, while names such as "C4" are fixed. What cannot be read fails at its XML node.
 */
#include "engine/device/sound/Score.h"

#include <cmath>
#include <map>

#include "engine/base/Strings.h"
#include "engine/base/Xml.h"

namespace Sound {
namespace {

constexpr int Octave = 12;
constexpr int MiddleC = 60;
constexpr float SoftHit = 0.5f;
constexpr float HeldShare = 0.9f;  // Of a note's last step: the gap lets a repeated note be heard.

const std::map<std::string_view, std::vector<int>> ChordKinds = {
    {"", {0, 4, 7}},       {"m", {0, 3, 7}},      {"7", {0, 4, 7, 10}},
    {"m7", {0, 3, 7, 10}}, {"M7", {0, 4, 7, 11}}, {"sus", {0, 5, 7}},
};

const std::vector<std::string> UsualChords = {"C", "Am", "F", "G"};

// Takes a letter and its sharp or flat off the front of the name.
int TakeLetter(const XmlNode& node, std::string_view& name) {
  // The place in the string is the semitone: C is 0, E 4, F 5, B 11. A blank would be found too,
  // so it is ruled out first.
  size_t semitone = name.empty() || name[0] == ' ' ? name.npos : std::string_view("C D EF G A B").find(name[0]);
  if (semitone == name.npos) node.Fail("Not a note: " + std::string(name));
  int accidental = name.substr(1).starts_with('#') - name.substr(1).starts_with('b');
  name.remove_prefix(accidental ? 2 : 1);
  return int(semitone) + accidental;
}

// The key of that name nearest to `centre`, so that a part stays in its range whatever the chord.
int KeyNear(int semitone, int centre) {
  // The keys run from 5 below the centre to 6 above. An A (9) near 60 becomes 55 + 2 = 57. The
  // remainder is taken twice because it can be negative at first.
  int lowest = centre - 5;
  return lowest + ((semitone - lowest) % Octave + Octave) % Octave;
}

std::vector<int> KeysOfChord(const XmlNode& part, std::string_view word, const Chord& chord) {
  int centre = Octave * (part.Get("octave", 4) + 1);
  if (word == "c") {
    std::vector<int> keys;
    // Each tone is brought near the centre by itself, so chords turn over instead of leaping:
    // around 60, F gives 65, 57 and 60. The words below stack on the root instead.
    for (int interval : chord.intervals) keys.push_back(KeyNear(chord.root + interval, centre));
    return keys;
  }
  int root = KeyNear(chord.root, centre);
  if (word == "1") return {root};
  if (word == "3") return {root + chord.intervals[1]};
  if (word == "5") return {root + chord.intervals[2]};
  if (word == "8") return {root + Octave};
  part.Fail("Not a note: " + std::string(word));
}

std::vector<int> KeysOf(const XmlNode& part, std::string_view word, const Chord* chord) {
  if (word == "x" || word == "o") return {MiddleC};
  // A note's name has a letter and an octave, so a single character can only mean a tone of the
  // chord.
  if (word.size() == 1 && chord) return KeysOfChord(part, word, *chord);
  std::vector<int> keys;
  for (const std::string& name : Split(word, '+')) keys.push_back(ReadKey(part, name));
  return keys;
}

// One word a step. Bar lines must stand where a bar ends, which catches a step too many or too few.
std::vector<std::string_view> ReadSteps(const XmlNode& part, int stepsPerBar) {
  std::vector<std::string_view> steps;
  for (std::string_view word : ListParts(part.text)) {
    if (word != "|") steps.push_back(word);
    // At 8 steps a bar, a line after 9 steps is reported as bar 2, though bar 1 may be the long
    // one; hence the wording. A line before the first step is allowed.
    if (word == "|" && steps.size() % stepsPerBar != 0) {
      part.Fail("Bar " + std::to_string(steps.size() / stepsPerBar + 1) + " or the one before has a wrong length");
    }
  }
  if (steps.empty()) part.Fail("There are no notes");
  return steps;
}

}  // namespace

int ReadKey(const XmlNode& node, std::string_view name) {
  std::string_view rest = name;
  int semitone = TakeLetter(node, rest);
  int octave = 0;
  if (!FromText(rest, octave)) node.Fail("Not a note: " + std::string(name));
  // C4 is 12 * 5 + 0 = 60.
  return Octave * (octave + 1) + semitone;
}

std::vector<Chord> ReadChords(const XmlNode& music) {
  std::vector<Chord> chords;
  for (const std::string& written : music.Get("chords", UsualChords)) {
    std::string_view name = written;
    int root = TakeLetter(music, name);
    // What is left after the letter names the kind: "Am7" gives root 9 and "m7".
    if (!ChordKinds.contains(name)) music.Fail("Not a chord: " + written);
    chords.push_back({root, ChordKinds.at(name)});
  }
  if (chords.empty()) music.Fail("Music needs chords");
  return chords;
}

float PitchOf(int key) { return Note::MiddleC * std::exp2(float(key - MiddleC) / Octave); }

std::vector<Note> Score::Play(const XmlNode& part, const Note& model, Vec2 bars) const {
  bool inBars = !chords.empty();
  int perBar = part.Get("per", 8);
  if (perBar < 1) part.FailAttribute("per");
  // This also keeps the chord index below within the list, as no step may lie beyond the last
  // chord.
  if (bars.x < 0 || bars.y > chords.size()) part.Fail("The piece has no such bars");
  std::vector<std::string_view> steps = ReadSteps(part, perBar);
  float stepTime = inBars ? barTime / perBar : part.Get("step", 0.1f);
  if (stepTime <= 0) part.FailAttribute("step");
  int first = int(bars.x * perBar);
  int end = inBars ? int(bars.y * perBar) : int(steps.size());
  // The pattern starts over when it runs out, counted from the first bar played: 8 steps over 32
  // sound four times.
  auto wordAt = [&](int step) { return steps[(step - first) % steps.size()]; };
  auto timeOf = [&](int step) {
    float inBeat = std::fmod(float(step * BeatsPerBar) / perBar, 1.f);
    // With 8 steps a bar, step 1 falls halfway through a beat and is late by the full swing; steps
    // on the beat do not move. At 16 a bar, step 1 gets half of it.
    return step * stepTime + swing * (1 - std::abs(2 * inBeat - 1)) * barTime / BeatsPerBar;
  };

  std::vector<Note> notes;
  for (int step = first; step < end; ++step) {
    std::string_view word = wordAt(step);
    if (word == "." || word == "-") continue;
    // Dashes are followed across bar lines and into the pattern's next round, but not past the
    // last bar. A dash with no note before it is silent.
    int held = 0;
    while (step + held + 1 < end && wordAt(step + held + 1) == "-") ++held;
    for (int key : KeysOf(part, word, inBars ? &chords[step / perBar] : nullptr)) {
      Note& note = notes.emplace_back(model);
      note.at += timeOf(step);
      // A note with two dashes at 0.25 seconds a step holds for 2.9 * 0.25 = 0.725.
      note.hold = (held + HeldShare) * stepTime;
      note.pitch = PitchOf(key + part.Get("transpose", 0));
      if (word == "o") note.level *= SoftHit;
    }
  }
  return notes;
}

}  // namespace Sound
