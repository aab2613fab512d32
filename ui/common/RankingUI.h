// A rank: a medal for the first three, else in words, and a dash for none. Its style is Rank.
#pragma once

#include "engine/scene/Screen.h"

class Label;

class RankingUI : public Screen {
 public:
  void Setting(int rank, std::string_view gap = "");  // The gap parts the number from its ordinal label.

 private:
  void Fill(Layout& layout) override;

  Ref<SceneObject> Rank1, Rank2, Rank3;
  Ref<Label> RankNormal;
};
