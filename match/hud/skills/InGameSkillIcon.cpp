/*
 * Shows skill icons over a head, 1.5 seconds each. The first id in an empty queue starts the
 * sequence, which also takes up the ids added while it runs and removes each only after its time.
 * Hiding the object empties the queue, so the next Add starts a new sequence.
 */
#include "match/hud/skills/InGameSkillIcon.h"

#include "core/CameraManager.h"
#include "engine/render/Camera.h"
#include "engine/widgets/Sprite.h"
#include "match/hud/skills/SkillLooks.h"
#include "tables/TableManager.h"
#include "tables/cards/SkillTables.h"

namespace {

constexpr float IconStands = 1.5f;

}  // namespace

SCREEN(InGameSkillIcon, FieldTag, WIDGETS(anim, skillIcon) SETTINGS(height))
KNOWN_TO_LAYOUTS(InGameSkillRcvEffect)

void InGameSkillIcon::Add(int skillId, const Ref<SceneObject>& overHead) {
  if (std::ranges::count(skillIds, skillId) > 0) return;
  skillIds.push_back(skillId);
  if (skillIds.size() > 1) return;
  // Ids added to a running queue return before this line, so the head given with the first one
  // holds until the queue has emptied.
  head = overHead;
  FollowAt(head, {0, 10, 0}, {0, height, 0});
  Start(Co_ShowAll());
}

Sequence InGameSkillIcon::Co_ShowAll() {
  for (; !skillIds.empty(); skillIds.pop_front()) {
    skillIcon->image = IconOfSkill(*Tables().skillTable[skillIds.front()]);
    anim->Reshow();
    co_await Seconds(IconStands);
  }
  object->Hide();
}

// The batter's shot leaves out the catcher, whose icon would hang before the zone.
void InGameSkillIcon::OnCameras() {
  FieldTag::OnCameras();
  const LayerMask seen = CameraManager::Instance()->mainCamera->layers;
  // The tag is shrunk to nothing rather than hidden, since OnHide would clear the icons that still
  // wait.
  if (!head || !head->IsShown() || !seen.Has(head->layer)) object->scale = {};
}

void InGameSkillIcon::OnHide() {
  FieldTag::OnHide();
  skillIds.clear();
}

void InGameSkillRcvEffect::SetSkillIcon(const std::string& spriteName) {
  for (const Ref<Sprite>& sprite : object->GetAllBelow<Sprite>()) sprite->image = spriteName;
}
