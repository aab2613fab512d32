// Not called by the game: StopBGM, PlayBGMNotLoop, IsBGMPlaying, StopLoop, GetClipLength, PrepareDestroyClips,
// DestroyUnnecessaryClips, ReleaseAll.
// Plays every sound of the client: music that changes with a fade, effects from a cache, a voice, and loops.
#pragma once

#include <array>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "core/Singleton.h"

class AudioSource;
class SoundClip;

class AudioManager : public ComponentSingleton<AudioManager> {
 public:
  ENUM_IN_CLASS(BGMType, int32_t, Main)
  ENUM_IN_CLASS(FadeType, int32_t, None,
                Overlap,      // both tracks at once
                MuteAndPlay)  // the old one out, then the new one in

  // Music. The last track asked for is remembered, also while muted, and asking for it again does nothing.
  void PlayBGM(std::string path, float volumeScale = 1, BGMType type = BGMType::Main,
               FadeType fadeType = FadeType::MuteAndPlay, bool fromAssetBundle = true, bool loop = true);
  void LastBGMPlay();  // The remembered track anew.
  void PauseBGM();
  void ResumeBGM();
  void StopBGM();  // Forgets the track.
  // Pauses the music and plays a jingle on the voice's source.
  void PlayBGMNotLoop(std::string path, float volumeScale = 1, bool fromAssetBundle = true);
  bool IsBGMPlaying(std::string_view path) const;
  void SetBGMVolume(float volume);  // 0 mutes.
  void SetBGMFadeSpeed(float fadesPerSecond) { bgm.fadeSpeed = fadesPerSecond; }

  // Unmuting starts nothing: LastBGMPlay does.
  bool MuteBGM() const { return bgmMute; }
  bool MuteSFX() const { return sfxMute; }
  void SetMuteBGM(bool mute);
  void SetMuteSFX(bool mute);

  // Effects, by path or by the index that AddClip gave. One that does not load is silent. `system` chooses a second
  // cache, which outlasts the release of the first.
  void PlayUINormalClk() { PlaySFX("Sound/FX/UI_Common_ButtonAll"); }
  void PlayUIConfirmClk() { PlaySFX("Sound/FX/UI_Common_MainButton"); }
  void PlaySFX(std::string_view path, float volumeScale = 1, bool system = false);
  void PlaySFX(int cacheIndex, float volumeScale = 1, bool system = false);
  void PlaySFX(const Ref<SoundClip>& clip, float volumeScale = 1);
  // For the caller to start. The delay is game time.
  Sequence PlaySFXSequence(std::string path, float delay, float volumeScale = 1, bool system = false);
  // Loops for so many seconds.
  void PlaySFXTime(std::string_view path, float time, float delay = 0, float volumeScale = 1);
  void PlaySFXTime(int cacheIndex, float time, float delay = 0, float volumeScale = 1);
  void StopSFX();  // Not the voice, and not the loops.
  void SetSFXVolume(float volume);

  void PlayVoice(std::string_view path, float volumeScale = 1);
  void PlayVoice(int cacheIndex, float volumeScale = 1, bool system = false);
  void StopVoice();

  // A source of its own, to be given to StopNDestroyLoop; absent while effects are muted.
  Ref<AudioSource> PlayLoop(std::string_view path, float volumeScale = 1);
  void StopNDestroyLoop(const Ref<AudioSource>& source);
  void StopLastLoopSound();
  void PlayLastLoopSound();
  void PlayLoop(int cacheIndex, float volumeScale = 1);
  void StopLoop(int cacheIndex);

  // The cache. An index is -1 for none, and stays valid until all clips are released.
  int AddClip(std::string_view path, bool system = false, bool fromAssetBundle = true);
  int GetCacheIndex(std::string_view path, bool system = false) const;
  float GetClipLength(int cacheIndex, bool system = false) const;
  void LoadSFX();  // The sounds of a match, before it begins.
  // The second drops the clips that nobody has asked for since the first.
  void PrepareDestroyClips();
  void DestroyUnnecessaryClips();
  void ReleaseAllClips(bool system);
  void ReleaseAll(bool system);  // The music too.

 private:
  struct Cache {
    bool bNeeded = false;
    std::string path;
    Ref<SoundClip> clip;  // Absent in a released slot.
  };

  struct BGMInfo {
    const Ref<AudioSource>& Current() const { return sources[currentIndex]; }
    const Ref<AudioSource>& Next() const { return sources[1 - currentIndex]; }
    void SetNextIndex() { currentIndex = 1 - currentIndex; }

    std::array<Ref<AudioSource>, 2> sources;
    int currentIndex = 0;
    float volumeScale = 1;
    float fadeSpeed = 1;
    Running fadeRoutine;
    Running loading;
    std::string path;
    FadeType fadeType = FadeType::None;
  };

  struct LastBGMInfo {
    std::string path;
    BGMType bgmType = BGMType::Main;
    FadeType fadeType = FadeType::None;
    bool fromAssetBundle = false;
  };

  void Initialize() override;

  Sequence LoadBGM(bool fromAssetBundle);
  Sequence FadeBGM(Ref<SoundClip> clip);
  Sequence PlayJingle(std::string path, bool fromAssetBundle);
  void SetBGMVolumeScale(float scale);
  void ClearBGMSources();

  Ref<SoundClip> CachedClip(int cacheIndex, bool system) const;
  Ref<AudioSource> SFXSource();
  Sequence LoopFor(Ref<SoundClip> clip, float time, float delay, float volumeScale);

  BGMInfo bgm;
  LastBGMInfo lastBGMInfo;
  float bgmVolume = 1;
  bool bgmLoop = true;
  bool bgmMute = false;

  std::vector<Cache> clips, systemClips;
  std::vector<Ref<AudioSource>> sfxSources;
  Ref<AudioSource> voiceSource, lastLoopSound;
  std::map<int, Ref<AudioSource>> loopSounds;
  bool sfxMute = false;
};
extern template class ComponentSingleton<AudioManager>;
