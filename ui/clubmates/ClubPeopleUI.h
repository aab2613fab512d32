// People in and around a club: a list that its columns sort, up or down.
#pragma once

#include <vector>

#include "engine/base/List.h"
#include "engine/scene/Screen.h"
#include "protocol/club/ClubMemberRecords.h"

class Grid;
class Label;
class PhotoUI;
class ScrollView;

// A row of such a list. A tap opens the profile.
class ClubPersonItem : public Screen {
 public:
  virtual void SetItem(const Ref<Zez::ClubMember>& person);

  Ref<Zez::ClubMember> data;

 protected:
  void Fill(Layout& layout) override;
  bool IsOwn() const;
  virtual void ListUIClk();

 private:
  Ref<PhotoUI> photoUI;
  Ref<Label> nameLabel;
  Ref<Label> clubPositionLabel, cpLabel, trophyLabel;  // As the list has columns.
  Ref<Label> lastAccessTimeLabel;                      // It begins with what is said of who has only just left.
  std::vector<Ref<SceneObject>> ownMarks;
};

class ClubPeopleUI : public Screen {
 public:
  ENUM_IN_CLASS(MEMBERSORT, int32_t, POSITION, NICKNAME, CP, LASTLOGIN, TROPHY)

 protected:
  void Fill(Layout& layout) override;
  void OnCreate() override { ShowOrder(); }  // The list may be refused.

  // Equal ones stay as they were shown before.
  void SortList();
  void SetScrollItems();

  List<Ref<Zez::ClubMember>> memberInfoList;  // As they are shown.

 private:
  void SortClk(MEMBERSORT sort);
  void SwitchSortOrder();
  void ShowOrder();
  int Compare(const Zez::ClubMember& a, const Zez::ClubMember& b) const;

  Ref<SceneObject> sortUpBtn, sortDownBtn, empty;
  // Each lies over the lit look of its column, and goes while that one sorts.
  std::vector<Ref<SceneObject>> sortOffBtns;
  std::vector<MEMBERSORT> columns;
  Ref<ScrollView> scrollView;
  Ref<Grid> list;
  Ref<Template> item;

  MEMBERSORT sortType = MEMBERSORT::POSITION;
  bool sortUp = false;
  std::vector<Ref<ClubPersonItem>> rows;
};
