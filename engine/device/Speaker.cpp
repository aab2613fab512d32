#include "engine/device/Speaker.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <fcntl.h>
#include <unistd.h>

#include <atomic>
#include <span>

#include "engine/base/Log.h"
#include "engine/device/SoundClip.h"
#include "engine/device/sound/Samples.h"
#include "engine/scene/App.h"

namespace {

constexpr int ChannelCount = 48;
constexpr int BufferFrames = 1024;  // 23 ms
constexpr float Headroom = 0.7f;    // The mixer adds its channels up and clips what is too much.
constexpr TimeSpan OneMoment{80 * TimeSpan::TicksPerMillisecond};
constexpr float ReopenSeconds = 2;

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

bool OpenCard() {
  bool opened = false;
  WithoutComplaints(
      [&] { opened = Mix_OpenAudioDevice(Sound::SampleRate, AUDIO_S16LSB, 2, BufferFrames, nullptr, 0) == 0; });
  if (opened) Mix_AllocateChannels(ChannelCount);
  return opened;
}

}  // namespace

// A playback and the mixer's channel that it has, once its clip is rendered.
class Speaker::Channel {
 public:
  explicit Channel(Ref<Playback> playback) : playback(std::move(playback)) {}
  ~Channel() {
    if (IsPlaying()) Mix_HaltChannel(number);
    Mix_FreeChunk(chunk);
  }

  // Whether this one, and a moment later the other, would only be heard as one that is too loud.
  bool Covers(const Playback& other) const {
    return playback->clip == other.clip && !playback->stopped && !other.loop && Now() - start < OneMoment;
  }

  // False when it is over. A sound that started late is heard to its end, though its source counts it as ended.
  bool Follow(bool silenced) {
    if (playback->stopped) return false;
    bool paused = playback->paused || silenced;
    if (!IsPlaying()) {
      if (chunk && !looping) return false;
      return paused || Start() || playback->loop;  // A loop outlasts the loss of the sound card.
    }
    if (looping != playback->loop) return FollowLoop();
    volume = paused ? 0 : Volume();
    if (silenced || (paused && heard == 0)) {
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
    if (!chunk) chunk = Mix_QuickLoad_RAW(const_cast<uint8_t*>(pcm->data()), uint32_t(pcm->size()));
    if (!chunk) return false;
    heard = volume = Volume();
    looping = playback->loop;
    number = Mix_GroupAvailable(-1);
    if (!Mix_RegisterEffect(number, &Channel::Fade, nullptr, this)) return false;
    return Mix_PlayChannel(number, chunk, looping ? -1 : 0) >= 0;
  }

  // The mixer's thread calls this for each buffer: between two volumes it would jump, and click.
  static void Fade(int, void* buffer, int size, void* self) {
    Channel& channel = *static_cast<Channel*>(self);
    const float from = channel.heard, to = channel.volume;
    const std::span samples(static_cast<int16_t*>(buffer), size / sizeof(int16_t));
    for (size_t i = 0; i < samples.size(); ++i) samples[i] *= from + (to - from) * i / samples.size();
    channel.heard = to;
  }

  // The mixer cannot change its mind about a loop: one that is switched on starts anew, one switched off fades.
  bool FollowLoop() {
    looping = playback->loop;
    if (!looping) return Mix_FadeOutChannel(number, FadeMilliseconds) > 0;
    Mix_HaltChannel(number);
    return Start();
  }

  bool IsPlaying() const { return chunk && Mix_Playing(number) && Mix_GetChunk(number) == chunk; }
  float Volume() const { return std::clamp(playback->volume, 0.f, 1.f) * Headroom; }
  static TimeSpan Now() { return Clock::Current().realTime; }

  static constexpr int FadeMilliseconds = 300;

  Ref<Playback> playback;
  TimeSpan start = Now();
  Mix_Chunk* chunk = nullptr;
  int number = -1;
  std::atomic<float> volume, heard;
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
  WithoutComplaints([&] { hasDriver = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0; });
  open = hasDriver && OpenCard();
  if (!open) {
    Log::Info(std::string("Playing without sound: ") + SDL_GetError());
    if (hasDriver) SDL_QuitSubSystem(SDL_INIT_AUDIO);
    return false;
  }
  App::Current().During(Phase::Cameras, {this, &Speaker::Follow});  // After the sources' late frame.
  App::Current().pauseChanged.Add({this, &Speaker::OnPause});
  return true;
}

void Speaker::Reopen() {
  Mix_AllocateChannels(0);  // Closing would free the channels, and still count them.
  Mix_CloseAudio();
  if (!OpenCard()) App::Current().After(Clock::Span(ReopenSeconds), {this, &Speaker::Reopen});
}

void Speaker::Add(Ref<Playback> playback) {
  bool covered = std::ranges::any_of(channels, [&](const auto& channel) { return channel->Covers(*playback); });
  if (open && !covered) channels.push_back(std::make_unique<Channel>(playback));
  started(playback->clip->name);
}

void Speaker::Follow() {
  std::erase_if(channels, [&](const auto& channel) { return !channel->Follow(inBackground); });
}

void Speaker::OnPause(bool paused) {
  inBackground = paused;
  Follow();
}
