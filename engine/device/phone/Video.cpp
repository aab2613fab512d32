/*
 * Stands in for a decoder by keeping time alone: a film's position is the time gathered up to the
 * last pause plus the real time since Play.
 */
#include "engine/device/phone/Video.h"

namespace Phone {

void Video::Prepare(const std::string& path) {
  Note("Video.Prepare", {path});
  Stop();
  film = path;
  length = {};
  App::Current().After({}, {this, [this] {
                              const auto& lengths = Films::Current().lengths;
                              if (lengths.contains(film)) length = lengths.at(film);
                            }});
}

void Video::Play() {
  if (running || !IsPrepared()) return;
  running = true;
  since = Clock::Current().realTime;
}

void Video::Pause() {
  // The position has to be read while running is still true, or the time since Play would be lost.
  playedBefore = Position();
  running = false;
}

void Video::Stop() {
  playedBefore = {};
  running = false;
}

TimeSpan Video::Position() const {
  if (!running) return playedBefore;
  TimeSpan played = playedBefore + (Clock::Current().realTime - since);
  // After 23 seconds of a 10 second film, a loop stands at 3 and a single run at 10.
  return loop ? TimeSpan{played.ticks % length.ticks} : std::min(played, length);
}

}  // namespace Phone
