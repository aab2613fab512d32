// A sound or a piece of music, made from its recipe. It is rendered only where there is a Speaker to play it.
#pragma once

#include <future>
#include <memory>

#include "engine/base/Assets.h"
#include "engine/base/Ref.h"

namespace Sound {
struct Recipe;
}

class SoundClip {
 public:
  static constexpr AssetKind Kind = AssetKind::Sound;
  static Ref<SoundClip> Load(const Asset& asset);

  // For the Speaker: null until another thread has rendered it. The first call sets that thread going.
  const Bytes* Pcm();

  std::string name;
  float length = 0;  // Seconds.

 private:
  std::shared_ptr<const Sound::Recipe> recipe;
  std::shared_future<Bytes> pcm;
};
