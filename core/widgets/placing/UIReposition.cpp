/*
 * Lines up the active items one after another from the start position, anew whenever one is shown
 * or hidden.
 */
#include "core/widgets/placing/UIReposition.h"

SCREEN(UIReposition, Screen, WIDGETS(uIRepositions) SETTINGS(startPosition))
SCREEN(UIRepositionItem, Screen, OPTIONAL(uIReposition) SETTINGS(move))

void UIReposition::OnReposition() {
  Ref<UIRepositionItem> before;
  for (const Ref<UIRepositionItem>& item : uIRepositions) {
    if (!item || !item->object->IsActive()) continue;
    // Half of both extents is the step between neighbours: after an extent of 80, one of 40 sits
    // 60 further on.
    item->object->position = before ? before->object->position - (before->move + item->move) / 2 : startPosition;
    before = item;
  }
}

void UIRepositionItem::Restack() {
  if (!uIReposition) uIReposition = object->GetAbove<UIReposition>();
  if (uIReposition) uIReposition->OnReposition();
}
