// The club, a tab each for its clubhouse, its members, the club league and its board. Whoever opens it has fetched it:
//   Open<ClubPopupUI>()->SetClanData(answer->ClubInfo);
#pragma once

#include "engine/scene/Screen.h"

namespace Zez {
struct ClubInfo;
}

class ClubPopupUI : public Screen {
 public:
  ENUM_IN_CLASS(CLUBWINDOWS, int32_t, MAIN, MEMBER, CONFRONTATION, BOARD, NONE = -1)

  void SetClanData(const Ref<Zez::ClubInfo>& newInfo);

  CLUBWINDOWS StartTab = CLUBWINDOWS::NONE;  // Where to go at once from the clubhouse.
  Ref<Zez::ClubInfo> info;

 private:
  void Fill(Layout& layout) override;
};
