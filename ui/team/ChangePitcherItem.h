// Its lower half shows the stats or the pitches.
#pragma once

#include <vector>

#include "engine/base/Enum.h"
#include "ui/team/ChangePlayerItem.h"

class Label;
class UserPitcherData;

class ChangePitcherItem : public ChangePlayerItem {
 public:
  void Set(const Ref<UserPitcherData>& pitcher);
  void SetChangeInfo(bool showsPitches);

 private:
  void Fill(Layout& layout) override;

  Ref<Label> lb_PitchingCnt;
  Ref<SceneObject> ballTypeObj, statObj;
  // A row for each pitch.
  std::vector<Ref<SceneObject>> ballTypeObjs;
  std::vector<Ref<Label>> ballTypeLvs, ballTypeNames;
};
