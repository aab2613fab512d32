// The members of a club with what they have done in one of its modes, by any of its figures, up or down. A screen fills
// it through SetRecords; its buttons are OrderTapClk and, for the first figure, "SortClk 0".
#pragma once

#include <string>
#include <vector>

#include "core/widgets/scroll/ReuseScrollItem.h"

class Label;
class PhotoUI;
class Sprite;

namespace CustomReuseScroll {
class ReuseScrollView;
}

struct ClubRecordLine {
  int64_t suid = 0;
  std::string nickname, country, photo;
  std::vector<int> values;  // What the list can be sorted by, in the order of its buttons. A row shows the last ones.
  std::vector<int> scores;  // Of single games, if the mode tells them.
};

class ClubRecordItem : public CustomReuseScroll::ReuseScrollItem {
 public:
  // A game's score, or the mark of one that is yet to be played.
  struct Slot {
    void Fill(Layout& layout);

    Ref<Label> score;
    Ref<SceneObject> played, open;
  };

 private:
  void Fill(Layout& layout) override;
  void UpdateItem(int idx, const Ref<CustomReuseScroll::ScrollItemLink>& link) override;

  Ref<Label> nickName;
  Ref<PhotoUI> photoUI;
  std::vector<Ref<Label>> values;
  std::vector<Ref<SceneObject>> meObjs;
  std::vector<Slot> slots;
};

class ClubRecordUI : public Screen {
 public:
  ENUM_IN_CLASS(ORDER, int32_t, ASC, DESC, MAX)

 protected:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  void SetRecords(std::vector<ClubRecordLine> lines, int sort, ORDER order);

 private:
  void UpdateUI();
  void OrderTapClk();
  void SortClk(int sort);

  Ref<Label> lbOrder;
  Ref<Sprite> spOrder;
  Ref<CustomReuseScroll::ReuseScrollView> reuseView;
  Ref<SceneObject> empty;
  // Each lies over the lit look of its figure, and goes while that one sorts.
  std::vector<Ref<SceneObject>> sortOffBtns;
  Vec2 firstRow, rowStep;

  std::vector<ClubRecordLine> answer, records;  // As the server has them, and as they are shown.
  int sortType = 0;
  ORDER orderType{};
};
