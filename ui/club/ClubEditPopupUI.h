// The owner's settings of the club.
#pragma once

#include "engine/scene/Screen.h"

namespace Zez {
struct ClubInfo;
}

class ClubEditPopupUI : public Screen {
 public:
  // The callback hears of the club as each change leaves it.
  void Setting(const Ref<Zez::ClubInfo>& newInfo, Action<Ref<Zez::ClubInfo>> changed);

 private:
  void Fill(Layout& layout) override;
};
