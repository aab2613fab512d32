/*
 * Mixes a recipe into finished samples. Mix adds up its voices and notes, calling itself through
 * Played for the recipes inside, and gives each level its own echo and room. Only the outermost
 * result is then cleared of rumble, faded, closed into a loop and brought to its loudness, so
 * those settings of inner recipes have no effect. All of it shares one seed counter and one store
 * of rendered notes, which live for a single call.
 */
#include "engine/device/sound/Synthesizer.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <tuple>

#include "engine/device/sound/Oscillator.h"

namespace Sound {
namespace {

constexpr float HighestPeak = 0.7f;     // Leaves room for a few sounds at once.
constexpr float LoudnessWindow = 0.2f;  // Seconds: about what an ear sums up.
constexpr float EndFade = 0.004f;
constexpr float Rumble = 30;  // Hertz. What lies below only takes up headroom.

using Side = float Frame::*;
constexpr Side Sides[] = {&Frame::left, &Frame::right};

class Synthesizer {
 public:
  explicit Synthesizer(int rate) : rate(rate) {}

  Samples Render(const Recipe& recipe) {
    Samples samples = Mix(recipe, Note::MiddleC, Note::UsualHold);
    RemoveRumble(samples);
    // Before the loop is closed, so that the tail folded into the beginning ends at 0 without a
    // click. The loudness comes last, since the folding can raise the peak.
    FadeEnd(samples);
    if (recipe.loop > 0) CloseLoop(samples, Count(recipe.loop));
    SetLoudness(samples, recipe.loudness);
    return samples;
  }

 private:
  size_t Count(float seconds) const { return size_t(std::lround(seconds * rate)); }

  Samples Mix(const Recipe& recipe, float pitch, float hold) {
    Samples mix(Count(recipe.RingingLength(hold)));
    for (const Voice& voice : recipe.voices) {
      // Every voice gets a fresh seed, so two noises differ; the count starts at 0 for each
      // render, which makes the result repeatable.
      Add(mix, Oscillate(voice, pitch, hold, rate, ++seed), voice.at, voice.level, voice.pan);
    }
    for (const Note& note : recipe.notes) {
      // Pitches are relative to middle C: a note an octave above it, in a recipe itself played an
      // octave up, sounds two octaves up.
      Add(mix, Played(*note.recipe, note.pitch * pitch / Note::MiddleC, note.hold), note.at, note.level, note.pan);
    }
    if (recipe.echoDelay > 0) AddEcho(mix, recipe);
    if (recipe.room > 0) AddRoom(mix, recipe.room);
    return mix;
  }

  // Music repeats its notes, so each is rendered once.
  const Samples& Played(const Recipe& recipe, float pitch, float hold) {
    auto [entry, isNew] = played.try_emplace({&recipe, pitch, hold});
    // Mix may add further entries meanwhile. A map keeps this one in place; a container that moves
    // its entries would not do.
    if (isNew) entry->second = Mix(recipe, pitch, hold);
    return entry->second;
  }

  void Add(Samples& mix, const Samples& part, float at, float level, float pan) const {
    // Start and count are cut to the mix, so a part that reaches past its end by rounding does no
    // harm.
    size_t start = std::min(Count(at), mix.size());
    size_t count = std::min(part.size(), mix.size() - start);
    // A pan of 0.5 halves the left and leaves the right as it is; in the middle both are full.
    Frame gain = {level * std::min(1.f, 1 - pan), level * std::min(1.f, 1 + pan)};
    for (size_t index = 0; index < count; ++index) {
      mix[start + index].left += part[index].left * gain.left;
      mix[start + index].right += part[index].right * gain.right;
    }
  }

  void AddEcho(Samples& mix, const Recipe& recipe) const {
    // The echoes are taken from a copy, or later ones would repeat the earlier ones as well. At a
    // level of 0.5 they come at 0.5, 0.25, 0.125 and 0.0625, left and right in turn.
    Samples dry = mix;
    for (int echo = 1; echo <= Recipe::EchoCount; ++echo) {
      Add(mix, dry, echo * recipe.echoDelay, std::pow(recipe.echoLevel, echo), echo % 2 ? -0.5f : 0.5f);
    }
  }

  // Walls at distances that share no rhythm, a little further off on the right.
  void AddRoom(Samples& mix, float share) const {
    for (Side side : Sides) {
      std::vector<float> hall(mix.size());
      for (float wall : {0.0293f, 0.0359f, 0.0421f, 0.0487f}) {
        AddReflections(hall, mix, side, side == &Frame::right ? wall * 1.07f : wall);
      }
      for (float delay : {0.0053f, 0.0019f}) Scatter(hall, Count(delay));
      for (size_t index = 0; index < mix.size(); ++index) mix[index].*side += hall[index] * share / 4;
    }
  }

  void AddReflections(std::vector<float>& hall, const Samples& dry, Side side, float delay) const {
    // Chosen so that a reflection falls to a thousandth, or 60 decibels, within RoomTime: for
    // 0.0293 seconds it is about 0.8 a pass.
    float feedback = std::pow(0.001f, delay / Recipe::RoomTime);
    std::vector<float> line(Count(delay));
    float dulled = 0;
    for (size_t index = 0; index < hall.size(); ++index) {
      // The slot still holds what was stored one delay ago, so it must be read before it is
      // overwritten.
      float& slot = line[index % line.size()];
      // Takes some of the treble at each pass, so the hall grows duller as it dies away.
      dulled += 0.6f * (slot - dulled);
      hall[index] += dulled;
      slot = dry[index].*side + dulled * feedback;
    }
  }

  // An all-pass: smears single reflections without colouring them.
  static void Scatter(std::vector<float>& hall, size_t delay) {
    std::vector<float> line(delay);
    for (size_t index = 0; index < hall.size(); ++index) {
      // The delay is a divisor and must be at least one sample; 0.0019 seconds at 44100 are 84.
      float delayed = line[index % delay];
      line[index % delay] = hall[index] + 0.6f * delayed;
      hall[index] = delayed - 0.6f * line[index % delay];
    }
  }

  void RemoveRumble(Samples& samples) const {
    float follow = 1 - std::exp(-6.2832f * Rumble / rate);
    for (Side side : Sides) {
      float slow = 0;
      for (Frame& frame : samples) {
        // Slow follows only what lies below the cutoff, and taking it away leaves the rest.
        slow += follow * (frame.*side - slow);
        frame.*side -= slow;
      }
    }
  }

  void FadeEnd(Samples& samples) const {
    size_t count = std::min(Count(EndFade), samples.size());
    for (size_t back = 0; back < count; ++back) {
      for (Side side : Sides) samples[samples.size() - 1 - back].*side *= float(back) / count;
    }
  }

  // What rings on past the end is heard at the beginning, as in the second round.
  static void CloseLoop(Samples& samples, size_t round) {
    // With a round of 100, sample 230 is added to sample 30, so a tail of several rounds is folded
    // in completely.
    for (size_t index = round; round > 0 && index < samples.size(); ++index) {
      for (Side side : Sides) samples[index % round].*side += samples[index].*side;
    }
    // Also fills up with silence when the sound is shorter than its loop.
    samples.resize(round);
  }

  void SetLoudness(Samples& samples, float decibels) const {
    auto energyOf = [](Frame frame) { return double(frame.left * frame.left + frame.right * frame.right) / 2; };
    size_t window = Count(LoudnessWindow);
    double energy = 0, mostEnergy = 0;
    float peak = 0;
    for (size_t index = 0; index < samples.size(); ++index) {
      // A running sum: each sample enters once and leaves a window later, which spares adding up
      // the whole window every time.
      energy += energyOf(samples[index]) - (index >= window ? energyOf(samples[index - window]) : 0);
      mostEnergy = std::max(mostEnergy, energy);
      peak = std::max({peak, std::abs(samples[index].left), std::abs(samples[index].right)});
    }
    // Silence, or no samples at all, has no peak to divide by.
    if (peak == 0) return;
    // The smaller gain wins. At -18 decibels the target is 0.126: a loudest window of 0.05 asks
    // for a gain of 2.5, but a peak of 0.4 allows only 1.75.
    float gain = std::min<float>(std::pow(10.f, decibels / 20) / std::sqrt(mostEnergy / window), HighestPeak / peak);
    for (Frame& frame : samples) frame = {frame.left * gain, frame.right * gain};
  }

  int rate;
  uint64_t seed = 0;
  std::map<std::tuple<const Recipe*, float, float>, Samples> played;
};

}  // namespace

Samples Render(const Recipe& recipe, int rate) { return Synthesizer(rate).Render(recipe); }

}  // namespace Sound
