// The menu beside a member: another position, or out of the club. It goes with the next touch.
#pragma once

#include "engine/scene/Screen.h"

class Button;
class ClubPopupMemberUI;

namespace Zez {
struct ClubMember;
}

class ClubMemberItemTooltip : public Screen {
 public:
  void SetItem(const Ref<Zez::ClubMember>& shown, const Ref<ClubPopupMemberUI>& page, Vec3 worldPosition);

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  void Close() { object->Destroy(); }
  void Step(int positions);
  void OnClickRemove();
  void OnClickOut();

  Ref<SceneObject> tooltip, clubOut;  // For others, and for the player.
  Ref<Button> positionUpBtn, positionDownBtn, removeMemberBtn;
  float lowest = 0;  // So that it stays on the screen beside the last row.

  Ref<Zez::ClubMember> member;
  Ref<ClubPopupMemberUI> memberUI;
};
