// The club's members, and what the player may do with each.
#pragma once

#include "engine/base/List.h"
#include "engine/scene/Screen.h"

namespace Zez {
struct ClubMember;
}

class ClubPopupMemberUI : public Screen {
 public:
  void UpdateList(const List<Ref<Zez::ClubMember>>& members);

 private:
  void Fill(Layout& layout) override;
};
