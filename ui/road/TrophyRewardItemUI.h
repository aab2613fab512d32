// A stop of the trophy road with its free prize: locked, waiting to be claimed, or claimed.
#pragma once

#include "engine/scene/Screen.h"

class Animator;
class Label;
class Texture;
class TooltipButton;
class TrophyPayItemUI;

namespace ZezGame {
struct TrophyRewardGetRes;
struct TrophyRewardInfo;
}  // namespace ZezGame

class TrophyRewardItemUI : public Screen {
 public:
  // `done` runs when a claimed prize has been shown and ticked off.
  void Setting(const Ref<ZezGame::TrophyRewardInfo>& stop, Action<> done);

 private:
  void Fill(Layout& layout) override;

  void SettingClass();
  void OnClickReward();
  void TrophyRewardGet(Ref<ZezGame::TrophyRewardGetRes> answer);
  void PopupDestroy() { Start(SetRewardAni()); }
  Sequence SetRewardAni();

  Ref<Texture> itemImage, classImage;
  Ref<Label> itemCount, trophyCountOn, trophyCountOff, className;
  Ref<TooltipButton> tooltip;
  Ref<Animator> ani;
  Ref<TrophyPayItemUI> payItemUI;

  Ref<ZezGame::TrophyRewardInfo> info;
  Action<> cleared;
};
