// The way out to the sound card. It is closed unless the real program opens it.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Action.h"

class SoundClip;

// One sound as it should be heard now. Its AudioSource writes it; the speaker follows once a frame.
struct Playback {
  Ref<SoundClip> clip;
  float volume = 1;
  bool loop = false;
  bool paused = false;
  bool stopped = false;
};

class Speaker : public Object {
 public:
  static Speaker& Current();
  Speaker();
  ~Speaker() override;

  // False on a machine without sound, which is no error. One App of a process may have it.
  bool Open();
  bool IsOpen() const { return open; }
  // When the system has taken the sound card away, as its sound server does when it restarts: tries until it is back.
  void Reopen();

  void Add(Ref<Playback> playback);

  // Tells the name of each sound that starts, open or not: how a test hears.
  Event<const std::string&> started;

 private:
  class Channel;

  void Follow();
  void OnPause(bool paused);

  std::vector<std::unique_ptr<Channel>> channels;
  bool open = false;
  bool inBackground = false;
};
