/*
 * Renders one voice to samples in two nested loops. The outer one works out pitch step, envelope
 * level and filter cutoffs for a short block; the inner one shapes the wave, sends it through the
 * filters in turn and scales it. Phases, level and filter states run on from block to block, so
 * blocks must be made in order. The voice's start, level and pan are left to the caller.
 */
#include "engine/device/sound/Oscillator.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/base/Random.h"

namespace Sound {
namespace {

constexpr float Turn = 2 * std::numbers::pi_v<float>;
constexpr size_t ControlBlock = 16;    // Pitch, filters and envelope are worked out once for so many samples.
constexpr float HighestShare = 0.45f;  // Of the sample rate: nothing can be sampled beyond half of it.

// A two-pole state-variable filter, which stays stable while its cutoff moves.
class Filter {
 public:
  void Tune(float shareOfRate, float resonance) {
    // The tangent shoots up towards half the sample rate, so the share is capped first; at 0.45
    // the gain is about 6.3.
    gain = std::tan(Turn / 2 * std::min(shareOfRate, HighestShare));
    damping = 1 / resonance;
  }

  void Feed(float input) {
    // The outputs depend on each other within the same sample, so this solves for high first and
    // derives the others from it.
    high = (input - (damping + gain) * bandState - lowState) / (1 + gain * (damping + gain));
    float middle = gain * high + bandState;
    low = gain * middle + lowState;
    bandState = 2 * middle - bandState;
    lowState = 2 * low - lowState;
    // Scaling by the damping keeps the band's peak at the input's level, however strong the
    // resonance.
    band = middle * damping;
  }

  float low = 0, band = 0, high = 0;

 private:
  float gain = 0, damping = 1;
  float bandState = 0, lowState = 0;
};

struct Stage {
  const Glide* cutoff;
  float Filter::*output;
  Filter filter;
};

// Rounds off a wave's jump at phase 0, whose overtones would fold back as false notes.
float Rounding(float phase, float step) {
  // With a step of 0.1, phase 0.02 gives -0.64 and phase 0.95 gives 0.25; further than a step from
  // the jump it is 0. Steps stay below half a turn, so the two sides cannot overlap.
  float after = 1 - phase / step;
  float before = 1 - (1 - phase) / step;
  if (after > 0) return -after * after;
  return before > 0 ? before * before : 0;
}

float Saw(float phase, float step) { return 2 * phase - 1 - Rounding(phase, step); }
float Wrapped(float phase) { return phase - std::floor(phase); }

float Shape(Wave wave, float phase, float step, Random& random) {
  switch (wave) {
    case Wave::sine: return std::sin(Turn * phase);
    // The shift makes it start at 0 and rise like the sine, reaching 1 at phase 0.25.
    case Wave::triangle: return 4 * std::abs(Wrapped(phase + 0.75f) - 0.5f) - 1;
    case Wave::saw: return Saw(phase, step);
    // Two saws half a turn apart leave a flat 1, then -1, with both jumps already rounded.
    case Wave::square: return Saw(Wrapped(phase + 0.5f), step) - Saw(phase, step);
    default: return 2 * random.Value() - 1;
  }
}

// From 1 to exactly 0, quickly at first, as struck things die away.
float Fall(float progress) {
  float left = std::clamp(1 - progress, 0.f, 1.f);
  return left * left * left;
}

float Envelope(const Voice& voice, float time, float length) {
  if (time < voice.attack) return time / voice.attack;
  float level = voice.sustain;
  if (voice.decay > 0) level += (1 - voice.sustain) * Fall((time - voice.attack) / voice.decay);
  // The length includes the release, which therefore begins that long before the end. A voice
  // without sustain has no release: its decay has brought it to 0.
  float released = time - (length - voice.release);
  return voice.sustain > 0 && released > 0 && voice.release > 0 ? level * Fall(released / voice.release) : level;
}

float SwingAt(Swing swing, float time) { return swing.depth * std::sin(Turn * swing.rate * time); }

std::vector<Stage> FiltersOf(const Voice& voice) {
  std::vector<Stage> stages = {
      {&voice.lowpass, &Filter::low}, {&voice.highpass, &Filter::high}, {&voice.bandpass, &Filter::band}};
  // Glide::At needs at least one point, so filters that the voice leaves empty must go before the
  // loop asks for their cutoffs.
  std::erase_if(stages, [](const Stage& stage) { return !*stage.cutoff; });
  return stages;
}

}  // namespace

Samples Oscillate(const Voice& voice, float pitch, float hold, int rate, uint64_t seed) {
  float length = voice.Length(hold);
  Samples samples(size_t(length * rate));
  std::vector<Stage> stages = FiltersOf(voice);
  Random random(seed);
  float phase = 0, ringPhase = 0, level = 0;

  for (size_t start = 0; start < samples.size(); start += ControlBlock) {
    size_t end = std::min(start + ControlBlock, samples.size());
    float time = float(end) / rate;
    float progress = time / (voice.glide > 0 ? voice.glide : length);
    float hertz = (voice.pitch ? voice.pitch.At(progress) : pitch) * voice.ratio.At(progress);
    // The vibrato's depth is in semitones, and the step in turns per sample: 441 Hz at a rate of
    // 44100 is 0.01.
    float step = std::min(hertz * std::exp2(SwingAt(voice.vibrato, time) / 12) / rate, HighestShare);
    float nextLevel = Envelope(voice, time, length) * (1 + SwingAt(voice.tremolo, time));
    // The level moves in a straight line to its value at the block's end, since a jump per block
    // would be heard. The last block may be shorter.
    float levelStep = (nextLevel - level) / (end - start);
    for (Stage& stage : stages) stage.filter.Tune(stage.cutoff->At(progress) / rate, voice.resonance);

    for (size_t index = start; index < end; ++index) {
      // The ring fades with the level, as a bell's high overtones go first.
      float ring = voice.ringDepth > 0 ? voice.ringDepth * level * std::sin(Turn * ringPhase) / Turn : 0;
      float value = Shape(voice.wave, Wrapped(phase + ring), step, random);
      for (Stage& stage : stages) {
        stage.filter.Feed(value);
        value = stage.filter.*stage.output;
      }
      level += levelStep;
      samples[index] = {value * level, value * level};
      phase = Wrapped(phase + step);
      ringPhase = Wrapped(ringPhase + step * voice.ringRatio);
    }
  }
  return samples;
}

}  // namespace Sound
