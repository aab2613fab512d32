#include "engine/device/Speaker.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <fcntl.h>
#include <unistd.h>

#include "engine/base/Log.h"
#include "engine/device/SoundClip.h"
#include "engine/device/sound/Samples.h"
#include "engine/scene/App.h"

namespace {

constexpr int ChannelCount = 48;
constexpr int BufferFrames = 1024;  // 23 ms
constexpr float Headroom = 0.7f;    // The mixer adds its channels up and clips what is too much.

// Where there is no sound card, the system's sound libraries say so on the terminal, a dozen times over.
void WithoutComplaints(const auto& work) {
  int terminal = dup(STDERR_FILENO);
  int nowhere = open("/dev/null", O_WRONLY);
  dup2(nowhere, STDERR_FILENO);
  work();
  dup2(terminal, STDERR_FILENO);
  close(nowhere);
  close(terminal);
}

}  // namespace

// A playback and the mixer's channel that it has, once its clip is rendered.
class Speaker::Channel {
 public:
  explicit Channel(Ref<Playback> playback) : playback(std::move(playback)) {}
  ~Channel() { Mix_FreeChunk(chunk); }  // Which also silences it.

  // False when it is over. A sound that started late is heard to its end, though its source counts it as ended.
  bool Follow(bool silenced) {
    if (playback->stopped) return false;
    bool paused = playback->paused || silenced;
    if (!chunk) return paused || Start();
    if (!Mix_Playing(number) || Mix_GetChunk(number) != chunk) return false;
    if (looping != playback->loop) return FollowLoop();
    Mix_VolumeChunk(chunk, Volume());
    if (paused) {
      Mix_Pause(number);
    } else {
      Mix_Resume(number);
    }
    return true;
  }

 private:
  bool Start() {
    const Bytes* pcm = playback->clip->Pcm();
    if (!pcm) return true;
    chunk = Mix_QuickLoad_RAW(const_cast<uint8_t*>(pcm->data()), uint32_t(pcm->size()));
    if (!chunk) return false;
    Mix_VolumeChunk(chunk, Volume());
    looping = playback->loop;
    number = Mix_PlayChannel(-1, chunk, looping ? -1 : 0);
    return number >= 0;
  }

  // The mixer cannot change its mind about a loop: one that is switched on starts anew, one switched off fades.
  bool FollowLoop() {
    looping = playback->loop;
    if (looping) return Mix_PlayChannel(number, chunk, -1) >= 0;
    return Mix_FadeOutChannel(number, FadeMilliseconds) > 0;
  }

  int Volume() const { return int(std::clamp(playback->volume, 0.f, 1.f) * Headroom * MIX_MAX_VOLUME); }

  static constexpr int FadeMilliseconds = 300;

  Ref<Playback> playback;
  Mix_Chunk* chunk = nullptr;
  int number = -1;
  bool looping = false;
};

Speaker& Speaker::Current() { return App::Current().Get<Speaker>(); }

Speaker::Speaker() = default;

Speaker::~Speaker() {
  if (!open) return;
  channels.clear();
  Mix_CloseAudio();
  SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

bool Speaker::Open() {
  if (open) return true;
  bool hasDriver = false;
  WithoutComplaints([&] {
    hasDriver = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0;
    open = hasDriver && Mix_OpenAudioDevice(Sound::SampleRate, AUDIO_S16LSB, 2, BufferFrames, nullptr, 0) == 0;
  });
  if (!open) {
    Log::Info(std::string("Playing without sound: ") + SDL_GetError());
    if (hasDriver) SDL_QuitSubSystem(SDL_INIT_AUDIO);
    return false;
  }
  Mix_AllocateChannels(ChannelCount);
  App::Current().During(Phase::Cameras, {this, &Speaker::Follow});  // After the sources' late frame.
  App::Current().pauseChanged.Add({this, &Speaker::OnPause});
  return true;
}

void Speaker::Add(Ref<Playback> playback) {
  if (open) channels.push_back(std::make_unique<Channel>(playback));
  started(playback->clip->name);
}

void Speaker::Follow() {
  std::erase_if(channels, [&](const auto& channel) { return !channel->Follow(inBackground); });
}

void Speaker::OnPause(bool paused) {
  inBackground = paused;
  Follow();
}
