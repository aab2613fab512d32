// Any club in detail, and the way into it.
#pragma once

#include "engine/scene/Screen.h"

namespace Zez {
struct ClubInfo;
}

class ClubDetailPopupUI : public Screen {
 public:
  // Fetches the club and opens it, unless one is open. Rankings leave out the button to join.
  static void RequestClubInfo(int64_t clubSeq, bool btnMake);

  void SetClubInfo(const Zez::ClubInfo& club, bool btnMake);

 private:
  void Fill(Layout& layout) override;
};
