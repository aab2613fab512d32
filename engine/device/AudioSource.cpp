/*
 * Keeps a list of the sounds that this source has started and steers each through a Playback that
 * it also hands to the Speaker. Play, Stop and Pause set flags there; OnLateFrame brings volume
 * and looping up to date and drops the sounds that are over. How far a sound has come is never
 * asked of the Speaker but reckoned from its start time.
 */
#include "engine/device/AudioSource.h"

#include "engine/device/SoundClip.h"
#include "engine/device/Speaker.h"
#include "engine/scene/Clock.h"

namespace {

TimeSpan Now() { return Clock::Current().realTime; }

}  // namespace

void AudioSource::Play() {
  // Only marks them; OnLateFrame takes them off the list. This must come before Begin, or the new
  // sound would be stopped too.
  for (Playing& sound : playing) sound.playback->stopped |= !sound.isOneShot;
  Begin(clip, false, 1);
}

void AudioSource::PlayOneShot(Ref<SoundClip> shot, float volumeScale) { Begin(std::move(shot), true, volumeScale); }

void AudioSource::Pause() {
  for (Playing& sound : playing) {
    // A second Pause must not move pausedAt, or the time between would count as played.
    if (!sound.playback->paused) {
      sound.playback->paused = true;
      sound.pausedAt = Now();
    }
  }
}

void AudioSource::Resume() {
  for (Playing& sound : playing) {
    if (sound.playback->paused) {
      sound.playback->paused = false;
      // Leaves the pause out of the sound's age: started at 10 s, paused at 12 and resumed at 20,
      // it now starts at 18 and has played 2.
      sound.start += Now() - sound.pausedAt;
    }
  }
}

void AudioSource::Stop() {
  for (Playing& sound : std::exchange(playing, {})) sound.playback->stopped = true;
}

bool AudioSource::IsPlaying() const {
  return std::ranges::any_of(playing, [&](const Playing& sound) { return !sound.playback->paused && !IsOver(sound); });
}

void AudioSource::OnLateFrame() {
  for (Playing& sound : playing) {
    Playback& playback = *sound.playback;
    playback.volume = volume * sound.volumeScale;
    playback.loop = loop && !sound.isOneShot;
    playback.stopped |= IsReplaced(sound);
    // Counting from the present round lets that one finish when the loop is switched off.
    int64_t round = Clock::Span(playback.clip->length).ticks;
    // With a round of 3 s, a start at 10 and the time at 17, the start moves to 16. A round of 0
    // would divide by zero.
    if (playback.loop && !playback.paused && round > 0)
      sound.start = Now() - TimeSpan{(Now() - sound.start).ticks % round};
  }
  std::erase_if(playing, [&](const Playing& sound) { return IsOver(sound); });
}

void AudioSource::Release() {
  Stop();
  clip = nullptr;
}

void AudioSource::Begin(Ref<SoundClip> sound, bool isOneShot, float volumeScale) {
  if (!sound || !IsLive()) return;
  auto playback = New<Playback>(Playback{.clip = sound, .volume = volume * volumeScale, .loop = loop && !isOneShot});
  playing.push_back({playback, isOneShot, volumeScale, Now()});
  Speaker::Current().Add(playback);
}

// Setting `clip` is noticed by this comparison alone; one-shots do not depend on it.
bool AudioSource::IsReplaced(const Playing& sound) const { return !sound.isOneShot && sound.playback->clip != clip; }

bool AudioSource::IsOver(const Playing& sound) const {
  if (sound.playback->stopped || IsReplaced(sound)) return true;
  if (loop && !sound.isOneShot) return false;
  // A paused sound's age stands still at pausedAt.
  return (sound.playback->paused ? sound.pausedAt : Now()) - sound.start >= Clock::Span(sound.playback->clip->length);
}
