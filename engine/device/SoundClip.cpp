#include "engine/device/SoundClip.h"

#include "engine/device/Speaker.h"
#include "engine/device/sound/Synthesizer.h"

Ref<SoundClip> SoundClip::Load(const Asset& asset) {
  Ref<SoundClip> clip = New<SoundClip>();
  clip->name = asset.name;
  clip->recipe = Sound::Recipe::Read(asset);
  clip->length = clip->recipe->Length();
  if (Speaker::Current().IsOpen()) clip->Pcm();
  return clip;
}

const Bytes* SoundClip::Pcm() {
  if (!pcm.valid()) {
    pcm = std::async(std::launch::async, [recipe = recipe] { return Sound::ToPcm(Sound::Render(*recipe)); });
  }
  return pcm.wait_for(std::chrono::seconds(0)) == std::future_status::ready ? &pcm.get() : nullptr;
}
