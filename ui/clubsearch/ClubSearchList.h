// A list of clubs. A tap on one fetches it and shows it in detail.
#pragma once

#include "engine/base/List.h"
#include "engine/scene/Screen.h"

class Label;

namespace CustomReuseScroll {
class ReuseScrollView;
}

namespace Zez {
struct ClubInfoBasic;
}

class ClubSearchList : public Screen {
 public:
  void UpdateList(const List<Ref<Zez::ClubInfoBasic>>& info);

 protected:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  Ref<Label> emptyText;

 private:
  void OnClickClub(int index);

  Ref<CustomReuseScroll::ReuseScrollView> clubList;
  Ref<SceneObject> headings;
  Vec2 firstRow, rowStep;
  List<Ref<Zez::ClubInfoBasic>> clubInfoList;
};
