/*
 * Places an object beside a label by the width its text takes when printed, and does so again for
 * the followers in a container that is switched on.
 */
#include "core/widgets/placing/TextWidthPosition.h"

#include "engine/widgets/Label.h"

SCREEN(TextWidthPosition, Screen, OPTIONAL(lbl) SETTINGS(space, bLeft))
SCREEN(TextWidthActiveObj, Screen, WIDGETS(activeObjs))

void TextWidthPosition::Set() {
  if (!lbl) return;
  float width = lbl->PrintedSize().x, gap = 2.0f * space;
  float shareOnLeft = ShareOf(lbl->pivot).x;
  // Left of a label that starts at its pivot, a whole text width stays free.
  float toLeft = shareOnLeft == 0 ? width : width * shareOnLeft;
  float toRight = width * (1 - shareOnLeft);
  // A text 100 wide with its pivot in the middle and a space of 5 puts the object 60 from the
  // label, on either side.
  object->position.x = lbl->object->position.x + (bLeft ? -toLeft - gap : toRight + gap);
}

void TextWidthActiveObj::SetActive(int idx, bool active) {
  if (idx < 0 || idx >= std::ssize(activeObjs)) return;
  activeObjs[idx]->SetActive(active);
  if (!active) return;
  for (const auto& follower : activeObjs[idx]->GetAllBelow<TextWidthPosition>(SceneObject::Hidden::Skip))
    follower->Set();
}
