// Video playback. This machine has no decoder: a film never becomes prepared, unless it is given a length. Then it runs
// on the real-time clock, and whoever has given it that draws its pictures.
#pragma once

#include <map>

#include "engine/device/phone/Service.h"

namespace Phone {

// The stand-in.
class Films : public Service<Films> {
 public:
  std::map<std::string, TimeSpan> lengths;  // By path.
};

// Made with New.
class Video : public Object {
 public:
  // Stops, and gets another film ready.
  void Prepare(const std::string& path);
  bool IsPrepared() const { return length > TimeSpan::Zero(); }

  void Play();  // From where it is; nothing unless prepared.
  void Pause();
  void Stop();  // Back to the start.

  bool IsPlaying() const { return running && (loop || Position() < length); }
  TimeSpan Position() const;

  bool loop = false;
  TimeSpan length;

 private:
  std::string film;
  bool running = false;
  TimeSpan playedBefore, since;
};

}  // namespace Phone
