// A member of the club, with a button for what the player may do with them.
#pragma once

#include "ui/clubmates/ClubPeopleUI.h"

class ClubMemberListItemUI : public ClubPersonItem {
 private:
  void Fill(Layout& layout) override;
  void SetItem(const Ref<Zez::ClubMember>& member) override;

  bool IsManageable() const;
  void OnClickManage();

  Ref<SceneObject> manageBtn;
};
