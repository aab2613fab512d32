// Plays sounds. Whether one still plays is told by the App's real-time clock, with or without a Speaker.
#pragma once

#include <vector>

#include "engine/base/Time.h"
#include "engine/scene/Component.h"

class SoundClip;
struct Playback;

class AudioSource : public Component {
 public:
  // Plays `clip` from its start, in place of what Play played before. Without a clip, or hidden, nothing plays.
  void Play();
  // Once, beside whatever else plays, at `volume` times the scale.
  void PlayOneShot(Ref<SoundClip> shot, float volumeScale = 1);

  // These act on one-shots too. Hiding the source stops it.
  void Pause();
  void Resume();
  void Stop();

  // False while paused.
  bool IsPlaying() const;

  void OnLateFrame() override;
  void OnHide() override { Stop(); }
  void Release() override;

  Ref<SoundClip> clip;  // Setting another one, or none, ends the one that plays.
  float volume = 1;
  bool loop = false;

 private:
  struct Playing {
    Ref<Playback> playback;
    bool isOneShot = false;
    float volumeScale = 1;
    TimeSpan start;  // On the real-time clock; a pause moves it later.
    TimeSpan pausedAt;
  };

  void Begin(Ref<SoundClip> sound, bool isOneShot, float volumeScale);
  bool IsReplaced(const Playing& sound) const;
  bool IsOver(const Playing& sound) const;

  std::vector<Playing> playing;
};

// Stands where the player's ears are. Sounds have no place in the world, so it has nothing to do.
class AudioListener : public Component {};
