// Who has checked in on which day of the week.
#pragma once

#include "engine/base/List.h"
#include "engine/scene/Screen.h"

namespace Zez {
struct ClubMember;
}

class ClubAttendancePopupUI : public Screen {
 public:
  void UpdateList(const List<Ref<Zez::ClubMember>>& members);

 private:
  void Fill(Layout& layout) override;
};
