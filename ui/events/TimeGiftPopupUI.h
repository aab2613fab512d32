// The timed gift: one of several presents, which the server draws when the wait is over.
#pragma once

#include "engine/scene/Screen.h"

class Animator;
class Button;
class Label;
class NumberUI;
class Texture;

namespace Zez {
struct TimeGiftItem;
}

namespace ZezGame {
struct TimeGiftRewardGetRes;
}

class TimeGiftPopupUI : public Screen {
 public:
  // The clock comes in, for a popup that opens by itself.
  void TimeAni();

 private:
  struct GiftCell {
    void Fill(Layout& layout);
    void Setting(const Zez::TimeGiftItem& item) const;

    Ref<SceneObject> cell;
    Ref<Texture> texture, iconTexture;
    Ref<Label> itemName;
  };

  void Fill(Layout& layout) override;
  void OnCreate() override { Setting(); }
  void OnDestroy() override { AddItem(); }

  void Setting();
  void ShowGifts();
  Sequence Co_Wait();
  Sequence Co_HandOver();
  void OnClickReward();
  void RcvReward(Ref<ZezGame::TimeGiftRewardGetRes> answer);
  // Once, when the draw has been seen or the popup closes.
  void AddItem();

  Ref<Label> title, noticLbl1, endTimeLabel;
  Ref<SceneObject> remainTimeObject, rewardableObject, notice, rewardBtnMask;
  Ref<NumberUI> hour, minute, second;
  Ref<Button> rewardBtn;
  std::vector<GiftCell> items;
  Ref<Animator> anim, timeAni;

  Ref<ZezGame::TimeGiftRewardGetRes> res;  // What is still to be handed over.
  Running following;
};
