// Those who ask to join the club.
#pragma once

#include "engine/base/List.h"
#include "engine/scene/Screen.h"

namespace Zez {
struct ClubApplicant;
}

class ClubJoinListPopupUI : public Screen {
 public:
  // The callback hears of each who has been let in.
  void UpdateList(const List<Ref<Zez::ClubApplicant>>& applicants, Action<> addMember);

 private:
  void Fill(Layout& layout) override;
};
