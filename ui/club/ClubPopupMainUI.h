// The clubhouse: what the club is, the week's check-ins, and the ways to everything else.
#pragma once

#include "engine/scene/Screen.h"

namespace Zez {
struct ClubInfo;
}

class ClubPopupMainUI : public Screen {
 public:
  void SetClubInfo(Ref<Zez::ClubInfo> newInfo);
  void AddMember();

 private:
  void Fill(Layout& layout) override;
};
