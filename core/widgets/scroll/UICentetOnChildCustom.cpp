/*
 * Until the base's OnStart has returned, centring on a target jumps there; afterwards, or with no
 * target or scroll view, the base takes over.
 */
#include "core/widgets/scroll/UICentetOnChildCustom.h"

#include "engine/scene/Layout.h"

KNOWN_TO_LAYOUTS(UICentetOnChildCustom)

void UICentetOnChildCustom::OnStart() {
  CenterOnChild::OnStart();
  // Cleared last, so that a CenterOn made during the base's start still jumps.
  isFirst = false;
}

void UICentetOnChildCustom::CenterOn(const Ref<SceneObject>& target, Vec3 centre) {
  if (!isFirst || !target || !Scroll()) return CenterOnChild::CenterOn(target, centre);
  centered = target;
  Scroll()->GetPanel()->ScrollTo(PositionFor(*target, centre));
  centering(centered);
}
