/*
 * Plays music on a pair of sources that take turns, effects on a pool that grows when it is full,
 * and a voice and loops on sources of their own. A music request is remembered first, then loaded
 * a frame later and faded in by a coroutine, which owns the volumes of both sources while it runs.
 * Effects asked for by path go through a cache to an index, and from the index to a clip; a failed
 * load gives -1, which ends in silence. The mute flags are checked again after waits, since they
 * can change in between.
 */
#include "core/AudioManager.h"

#include <limits>

#include "core/settings/ResourceManager.h"
#include "engine/base/Numbers.h"
#include "engine/device/AudioSource.h"
#include "engine/device/SoundClip.h"

// The one instantiation that the extern template declaration in the header relies on.
template class ComponentSingleton<AudioManager>;

namespace {

// Only the size at the start: SFXSource adds a source whenever all are busy.
constexpr int FirstSfxSources = 3;

// LoadSFX puts "Sound/FX/" before each name to form the path of an asset, so spellings and spaces
// have to match the assets exactly.
constexpr const char* MatchSounds[] = {
    "07_SFX_Strike",
    "07_SFX_StrikeOut",
    "07_effect_score",
    "07_SFX_Ball",
    "07_SFX_Out",
    "07_SFX_Safe",
    "07_SFX_Foul",
    "07_effect_sliding",
    "07_efffect_ball_choice",
    "07_effect_batted ball4",
    "07_effect_batted ball3",
    "07_effect_batted ball2",
    "03_effect_start",
    "07_effect_throw_gauge1",
    "07_effect_throw_gauge2",
    "07_effect_throw_gauge3",
    "07_effect_throweffect1",
    "07_effect_throweffect2",
    "07_effect_throweffect3",
    "07_effect_pitched ball1",
    "07_effect_pitched ball2",
    "07_effect_pitched ball3",
    "07_effect_swing1",
    "07_effect_batting",
    "07_effect_batting_hit",
    "07_bgm_homerun",
    "07_effect_batting_out",
    "07_effect_batted ball_critical",
};

// Compares with the smallest positive float, so in practice zero and negative volumes count as
// silent, while 0.001 does not.
bool IsSilent(float volume) { return volume <= std::numeric_limits<float>::denorm_min(); }

// The title's buttons and boxes sound before the pack has arrived, so what it cannot give is looked for built in.
Ref<SoundClip> LoadClip(std::string_view path, bool fromPack) {
  bool packIsHere = ResourceManager::Instance()->aabBundles.Contains(ResourceManager::MainPack);
  Ref<SoundClip> clip = fromPack && packIsHere ? ResourceManager::LoadResource<SoundClip>(path) : nullptr;
  return clip ? clip : ResourceManager::LoadInternalResource<SoundClip>(path);
}

// A sound of a pack that has yet to arrive is silent, and nobody's mistake.
Ref<SoundClip> LoadEffect(std::string_view path, bool fromPack) {
  Ref<SoundClip> clip = LoadClip(path, fromPack);
  if (!clip && !Assets::Find(SoundClip::Kind, path)) Log::Error("There is no sound \"" + std::string(path) + "\"");
  return clip;
}

Ref<SoundClip> LoadMusic(const std::string& path, bool fromPack) {
  Ref<SoundClip> clip = LoadClip(path, fromPack);
  if (!clip) Log::Error("BGM load failed: " + path + ".");
  return clip;
}

void Begin(AudioSource& source, Ref<SoundClip> clip, float volume, bool loop) {
  source.Stop();
  source.clip = std::move(clip);
  source.volume = volume;
  source.loop = loop;
  source.Play();
}

// Dropping the clip matters beyond memory: ResumeBGM and FadeBGM take a source without a clip to
// be one with no track.
void Unload(AudioSource& source) {
  source.Stop();
  source.clip = {};
}

}  // namespace

void AudioManager::Initialize() {
  object->GetOrAdd<AudioListener>();
  for (int i = 0; i < FirstSfxSources; ++i) sfxSources.push_back(object->Add<AudioSource>());
  voiceSource = object->Add<AudioSource>();
  for (Ref<AudioSource>& source : bgm.sources) source = object->Add<AudioSource>();
}

// Music.

void AudioManager::PlayBGM(std::string path, float volumeScale, BGMType type, FadeType fadeType, bool fromAssetBundle,
                           bool loop) {
  // Only the path is compared, so the same track with another volume or fade changes nothing. The
  // request is stored before the mute check below, which lets LastBGMPlay start it after unmuting.
  if (path == lastBGMInfo.path) return;
  bgmLoop = loop;
  lastBGMInfo = {path, type, fadeType, fromAssetBundle};
  if (bgmMute || IsSilent(volumeScale)) return;

  bgm.path = std::move(path);
  bgm.fadeType = fadeType;
  // The user's volume and the track's own scale multiply: 0.5 and 0.8 give 0.4.
  SetBGMVolumeScale(bgmVolume * volumeScale);
  Restart(bgm.loading, LoadBGM(fromAssetBundle));
}

void AudioManager::LastBGMPlay() {
  // The memory is emptied first, or PlayBGM would see the same path and return at once. The track
  // comes back at scale 1 and looping, as neither value is remembered.
  LastBGMInfo last = std::exchange(lastBGMInfo, {});
  if (!last.path.empty()) PlayBGM(last.path, 1, last.bgmType, last.fadeType, last.fromAssetBundle);
}

void AudioManager::PauseBGM() {
  // The fade is stopped for good, not suspended, and leaves the volumes where they stood.
  // ResumeBGM therefore sets the full volume again before it resumes the current source.
  bgm.fadeRoutine.Stop();
  for (const Ref<AudioSource>& source : bgm.sources) source->Pause();
}

void AudioManager::ResumeBGM() {
  if (bgmMute) return;
  if (bgm.Current()->clip) {
    SetBGMVolumeScale(bgmVolume);
    return bgm.Current()->Resume();
  }
  // The pause came while the track before was still fading out.
  if (!bgm.fadeRoutine && !bgm.loading) LastBGMPlay();
}

void AudioManager::StopBGM() {
  if (bgmMute) return;
  ClearBGMSources();
  lastBGMInfo = {};
}

void AudioManager::PlayBGMNotLoop(std::string path, float volumeScale, bool fromAssetBundle) {
  if (!bgmMute && !IsSilent(volumeScale)) Start(PlayJingle(std::move(path), fromAssetBundle));
}

bool AudioManager::IsBGMPlaying(std::string_view path) const { return bgm.path == path && bgm.Current()->IsPlaying(); }

void AudioManager::SetBGMVolume(float volume) {
  bgmVolume = volume;
  SetBGMVolumeScale(volume);
  // Raising the volume from 0 to 0.5 lifts the mute, but the paused music stays paused until
  // ResumeBGM or LastBGMPlay is called.
  SetMuteBGM(IsSilent(volume));
}

void AudioManager::SetMuteBGM(bool mute) {
  bgmMute = mute;
  if (mute) PauseBGM();
}

Sequence AudioManager::LoadBGM(bool fromAssetBundle) {
  co_await NextFrame();
  Ref<SoundClip> clip = LoadMusic(bgm.path, fromAssetBundle);
  // Muting may have come during the frame of waiting, so it is checked again. Without a clip no
  // fade starts, and the track before plays on.
  if (clip && !bgmMute) Restart(bgm.fadeRoutine, FadeBGM(clip));
}

Sequence AudioManager::FadeBGM(Ref<SoundClip> clip) {
  // When it cuts into a fade-out, the track that is still heard goes on fading.
  if (bgm.Current()->clip || !bgm.Next()->IsPlaying()) bgm.SetNextIndex();
  // Normally the sources have just swapped roles, so the track that was current is now going. If
  // the current source was still empty and the other one audible, they have not swapped, and the
  // old track keeps its place.
  AudioSource& going = *bgm.Next();
  AudioSource& coming = *bgm.Current();
  // Takes the fade-out up at the level now heard: a volume of 0.3 at scale 0.6 gives 0.5. A silent
  // scale gives 0 instead of a division by zero.
  float out = IsSilent(bgm.volumeScale) ? 0 : going.volume / bgm.volumeScale;
  float in = 0;
  auto move = [this](float& level, float target, AudioSource& source) {
    // Levels lie between 0 and 1, so a step of 1 finishes at once. Otherwise a fadeSpeed of 2
    // takes half a second per full fade.
    float step = bgm.fadeType == FadeType::None ? 1 : Clock::Current().realDelta * bgm.fadeSpeed;
    level = MoveTowards(level, target, step);
    source.volume = bgm.volumeScale * level;
  };

  Unload(coming);
  // The coming source stays without a clip during this loop, which is how a later FadeBGM
  // recognises that it cuts into a fade-out.
  while (bgm.fadeType == FadeType::MuteAndPlay && out > 0) {
    move(out, 0, going);
    co_await NextFrame();
  }
  Begin(coming, clip, 0, bgmLoop);
  // With Overlap both levels move together here. After MuteAndPlay the old one is already at 0, so
  // only the new one changes.
  while (in < 1) {
    move(in, 1, coming);
    move(out, 0, going);
    co_await NextFrame();
  }
  Unload(going);
}

Sequence AudioManager::PlayJingle(std::string path, bool fromAssetBundle) {
  co_await NextFrame();
  Ref<SoundClip> clip = LoadMusic(path, fromAssetBundle);
  if (!clip) co_return;
  // Pausing comes after the load, so a jingle that is missing leaves the music playing. Nothing
  // here resumes the music afterwards; that is up to ResumeBGM or LastBGMPlay.
  PauseBGM();
  voiceSource->PlayOneShot(clip, bgm.volumeScale);
}

void AudioManager::SetBGMVolumeScale(float scale) {
  bgm.volumeScale = scale;
  // A running fade works its volumes out from this scale on each frame, so writing them here would
  // make the sound jump.
  if (bgm.fadeRoutine) return;
  for (const Ref<AudioSource>& source : bgm.sources) source->volume = scale;
}

void AudioManager::ClearBGMSources() {
  // Both coroutines stop before the sources are emptied, or a pending one could start a track
  // again. The remembered track is left alone, and StopBGM clears it separately.
  bgm.loading.Stop();
  bgm.fadeRoutine.Stop();
  for (const Ref<AudioSource>& source : bgm.sources) Unload(*source);
}

// Effects.

void AudioManager::SetMuteSFX(bool mute) {
  sfxMute = mute;
  if (mute) StopSFX();
}

void AudioManager::PlaySFX(std::string_view path, float volumeScale, bool system) {
  if (!sfxMute) PlaySFX(AddClip(path, system), volumeScale, system);
}

void AudioManager::PlaySFX(int cacheIndex, float volumeScale, bool system) {
  // Goes on to the overload for a clip, which checks the mute and ignores an absent clip, so an
  // index of -1 is harmless.
  PlaySFX(CachedClip(cacheIndex, system), volumeScale);
}

void AudioManager::PlaySFX(const Ref<SoundClip>& clip, float volumeScale) {
  if (!sfxMute && clip) SFXSource()->PlayOneShot(clip, volumeScale);
}

Sequence AudioManager::PlaySFXSequence(std::string path, float delay, float volumeScale, bool system) {
  co_await Seconds(delay);
  // The mute is judged after the delay, when the sound is due.
  PlaySFX(path, volumeScale, system);
}

void AudioManager::PlaySFXTime(std::string_view path, float time, float delay, float volumeScale) {
  if (!sfxMute) PlaySFXTime(AddClip(path), time, delay, volumeScale);
}

void AudioManager::PlaySFXTime(int cacheIndex, float time, float delay, float volumeScale) {
  Ref<SoundClip> clip = CachedClip(cacheIndex, false);
  if (!sfxMute && clip) Start(LoopFor(clip, time, delay, volumeScale));
}

Sequence AudioManager::LoopFor(Ref<SoundClip> clip, float time, float delay, float volumeScale) {
  if (delay > 0) co_await Seconds(delay);
  // Effects may have been muted during the delay. The source is also picked only now, since one
  // that was free earlier may be busy.
  if (sfxMute) co_return;
  Ref<AudioSource> source = SFXSource();
  Begin(*source, clip, volumeScale, true);
  co_await Seconds(time);
  source->Stop();
}

void AudioManager::StopSFX() {
  for (const Ref<AudioSource>& source : sfxSources) source->Stop();
}

void AudioManager::SetSFXVolume(float volume) {
  for (const Ref<AudioSource>& source : sfxSources) source->volume = volume;
  voiceSource->volume = volume;
}

Ref<AudioSource> AudioManager::SFXSource() {
  auto free = std::ranges::find_if(sfxSources, [](const Ref<AudioSource>& source) { return !source->IsPlaying(); });
  // With three sources playing, a fourth sound adds a fourth source, which stays in the pool for
  // later use.
  return free != sfxSources.end() ? *free : sfxSources.emplace_back(object->Add<AudioSource>());
}

// The voice, and loops.

void AudioManager::PlayVoice(std::string_view path, float volumeScale) {
  if (!sfxMute) PlayVoice(AddClip(path), volumeScale);
}

void AudioManager::PlayVoice(int cacheIndex, float volumeScale, bool system) {
  Ref<SoundClip> clip = CachedClip(cacheIndex, system);
  if (sfxMute || !clip) return;
  // One-shots can overlap on a source, so the line before is cut off first.
  StopVoice();
  voiceSource->PlayOneShot(clip, volumeScale);
}

void AudioManager::StopVoice() { voiceSource->Stop(); }

Ref<AudioSource> AudioManager::PlayLoop(std::string_view path, float volumeScale) {
  if (sfxMute) return {};
  // Every call adds a new component and bypasses the cache, so the caller has to hand the source
  // to StopNDestroyLoop or they pile up.
  lastLoopSound = object->Add<AudioSource>();
  Begin(*lastLoopSound, LoadEffect(path, true), volumeScale, true);
  return lastLoopSound;
}

void AudioManager::StopNDestroyLoop(const Ref<AudioSource>& source) {
  if (!source) return;
  source->Stop();
  source->Remove();
}

void AudioManager::StopLastLoopSound() {
  if (lastLoopSound) lastLoopSound->Stop();
}

void AudioManager::PlayLastLoopSound() {
  if (lastLoopSound) lastLoopSound->Play();
}

void AudioManager::PlayLoop(int cacheIndex, float volumeScale) {
  Ref<SoundClip> clip = CachedClip(cacheIndex, false);
  if (sfxMute || !clip) return;
  // One source is kept per index, so a second call restarts the loop instead of layering another
  // over it.
  Ref<AudioSource>& source = loopSounds[cacheIndex];
  if (!source) source = object->Add<AudioSource>();
  Begin(*source, clip, volumeScale, true);
}

void AudioManager::StopLoop(int cacheIndex) {
  if (auto found = loopSounds.find(cacheIndex); found != loopSounds.end()) found->second->Stop();
}

// The cache.

int AudioManager::AddClip(std::string_view path, bool system, bool fromAssetBundle) {
  std::vector<Cache>& cache = system ? systemClips : clips;
  if (int index = GetCacheIndex(path, system); index >= 0) {
    // Marks the clip as wanted, which saves it from the next DestroyUnnecessaryClips.
    cache[index].bNeeded = true;
    return index;
  }
  Ref<SoundClip> clip = LoadEffect(path, fromAssetBundle);
  // A failure is not cached, so a sound whose pack arrives later can still load on the next
  // request.
  if (!clip) return -1;
  cache.push_back({true, std::string(path), clip});
  return static_cast<int>(cache.size()) - 1;
}

int AudioManager::GetCacheIndex(std::string_view path, bool system) const {
  const std::vector<Cache>& cache = system ? systemClips : clips;
  // Emptied slots are skipped, so a sound that was dropped and is asked for again gets a new index
  // at the end.
  auto found = std::ranges::find_if(cache, [&](const Cache& entry) { return entry.clip && entry.path == path; });
  return found == cache.end() ? -1 : static_cast<int>(found - cache.begin());
}

Ref<SoundClip> AudioManager::CachedClip(int cacheIndex, bool system) const {
  const std::vector<Cache>& cache = system ? systemClips : clips;
  return cacheIndex >= 0 && cacheIndex < std::ssize(cache) ? cache[cacheIndex].clip : nullptr;
}

// The index must belong to a clip that is still held.
float AudioManager::GetClipLength(int cacheIndex, bool system) const { return CachedClip(cacheIndex, system)->length; }

void AudioManager::LoadSFX() {
  for (const char* name : MatchSounds) AddClip(std::string("Sound/FX/") + name);
}

void AudioManager::PrepareDestroyClips() {
  for (Cache& entry : clips) entry.bNeeded = false;
}

void AudioManager::DestroyUnnecessaryClips() {
  for (Cache& entry : clips) {
    // The slot is emptied, not erased, so that later indexes stay right: when clip 1 of three
    // goes, clip 2 is still number 2.
    if (!entry.bNeeded) entry = {};
  }
}

void AudioManager::ReleaseAllClips(bool system) {
  StopSFX();
  clips.clear();
  if (system) systemClips.clear();
}

void AudioManager::ReleaseAll(bool system) {
  ReleaseAllClips(system);
  ClearBGMSources();
}
