// Who has checked in on which day of the week.
#pragma once

#include "ui/clubmates/ClubPeopleUI.h"

class ClubAttendanceListItem : public ClubPersonItem {
 private:
  void Fill(Layout& layout) override;
  void SetItem(const Ref<Zez::ClubMember>& member) override;

  Ref<SceneObject> attendToday;
  std::vector<Ref<SceneObject>> attendanceDays;  // The marks of each are named like their ClubAttendanceState.
};

class ClubAttendancePopupUI : public ClubPeopleUI {
 public:
  void UpdateList(const List<Ref<Zez::ClubMember>>& members);

 private:
  void Fill(Layout& layout) override;
};
