/*
 * Packs samples into 16-bit stereo PCM, and puts a WAV header before it when a complete file is
 * wanted.
 */
#include "engine/device/sound/Samples.h"

#include <algorithm>
#include <cmath>

namespace Sound {
namespace {

constexpr int BytesPerFrame = 4;

void Put(Bytes& bytes, uint32_t number, int size) {
  // Low byte first: 300 in two bytes becomes 44, 1.
  for (int index = 0; index < size; ++index) bytes.push_back(uint8_t(number >> (8 * index)));
}

void Put(Bytes& bytes, std::string_view text) { bytes.insert(bytes.end(), text.begin(), text.end()); }

}  // namespace

Bytes ToPcm(const Samples& samples) {
  Bytes pcm;
  pcm.reserve(samples.size() * BytesPerFrame);
  for (Frame frame : samples) {
    // Clamped before scaling, because a louder value would wrap round to the other sign when cut
    // to two bytes. -1 becomes -32767, not -32768.
    for (float value : {frame.left, frame.right}) Put(pcm, std::lround(std::clamp(value, -1.f, 1.f) * INT16_MAX), 2);
  }
  return pcm;
}

Bytes ToWav(const Samples& samples) {
  Bytes pcm = ToPcm(samples);
  Bytes wav;
  Put(wav, "RIFF");
  // The 36 are 4 for "WAVE", 24 for the format chunk and 8 for the head of the data chunk.
  Put(wav, 36 + pcm.size(), 4);  // All that follows.
  Put(wav, "WAVEfmt ");
  Put(wav, 16, 4);  // The size of the format.
  Put(wav, 1, 2);   // Uncompressed.
  Put(wav, 2, 2);   // Channels.
  // The rate is fixed here, so samples rendered at another one would play too fast or too slow.
  Put(wav, SampleRate, 4);
  Put(wav, SampleRate * BytesPerFrame, 4);
  Put(wav, BytesPerFrame, 2);
  Put(wav, 16, 2);  // Bits a sample.
  Put(wav, "data");
  Put(wav, pcm.size(), 4);
  Put(wav, AsText(pcm));
  return wav;
}

}  // namespace Sound
