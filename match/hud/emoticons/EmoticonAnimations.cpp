/*
 * Builds one hidden bubble for each equipped emoticon, then shows the one whose id is asked for
 * and plays its sound. Load has to run before SetSpeech can find a bubble, and a second Load
 * replaces the earlier set.
 */
#include "match/hud/emoticons/EmoticonAnimations.h"

#include "core/AudioManager.h"
#include "core/settings/ResourceManager.h"
#include "engine/scene/Template.h"

KNOWN_TO_LAYOUTS(EmoticonAnimations)

void EmoticonAnimations::Load(const std::vector<Row<QuintaroTable::Emoticon>>& equipped,
                              EmoticonAnimation::ArrowDirection direction) {
  object->DestroyChildren();
  emoticons.clear();
  for (const auto& emoticon : equipped) {
    const auto layout = ResourceManager::LoadResource<Template>("UI/Prefabs/Emoticon/" + emoticon->PrefabName);
    const Ref<SceneObject> bubble = MakeHidden(layout, object);
    bubble->Get<EmoticonAnimation>()->Setting(direction);
    emoticons.push_back({emoticon, bubble});
  }
}

void EmoticonAnimations::SetSpeech(int id) {
  for (const auto& [emoticon, bubble] : emoticons) {
    // Even the matching bubble is hidden first, so that the same emoticon said twice is shown
    // afresh.
    bubble->Hide();
    if (emoticon->EmoticonId != id) continue;
    bubble->Show();
    AudioManager::Instance()->PlaySFX("Sound/FX/" + emoticon->Sound);
  }
}

// A bubble plays whenever it is shown, so the last one would be said again each time the panel comes back.
void EmoticonAnimations::OnHide() {
  for (const Bubble& bubble : emoticons) bubble.object->Hide();
}
