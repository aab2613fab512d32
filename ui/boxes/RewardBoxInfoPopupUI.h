// What a box on a truck holds, and the ways to get at it: wait, watch adverts, or pay with gems or a ticket.
#pragma once

#include "core/ui/TapGuard.h"
#include "engine/scene/Screen.h"
#include "ui/boxes/Deliveries.h"

class Animator;
class CurrencyDcUI;
class Grid;
class Label;
class RewardBoxItemUI;
class RewardBoxUI;
class Texture;

namespace ZezGame {
struct RewardBoxAdCompleteRes;
struct RewardBoxImmediateOpenRes;
struct RewardBoxQuickImmediateOpenRes;
struct RewardBoxUnlockRes;
}  // namespace ZezGame

class RewardBoxInfoPopupUI : public Screen {
 public:
  // The box must not be null, but the slot may be. The truck has to be the one that carries the
  // box, because it decides whether the box must wait.
  void Setting(const Ref<UserRewardBox>& shown, RewardBoxCoreType truck, const Ref<RewardBoxUI>& slot);

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnDestroy() override;

  void ShowContents();
  void ShowLeagueGrade();
  void FindBoxAgain();
  void SetBottom();
  bool CanWatchAd();
  Sequence Co_WaitForTruck();
  Sequence Co_CountDown();
  // For answers that leave the popup open. It also copes with one that arrives after closing.
  void ShowChange();

  template <class Message>
  Ref<Message> AboutBox() const;
  void OnClickUnlock();
  void RcvUnlock(Ref<ZezGame::RewardBoxUnlockRes> answer);
  void OnClickAd();
  void ReportAd();
  void RcvAd(Ref<ZezGame::RewardBoxAdCompleteRes> answer);
  void OnClickImmOpen();
  void RcvImmOpen(Ref<ZezGame::RewardBoxImmediateOpenRes> answer);
  void OnClickQuickDelivery();
  void RcvQuickDelivery(Ref<ZezGame::RewardBoxQuickImmediateOpenRes> answer);
  void OnClickOpen();
  void OnClickLeagueGrade();

  Ref<Label> BoxName, ClassNumber, TotalFixCardCount;
  Ref<Texture> BoxTexture;
  // The number of rows limits how many rarities are listed, but not the total.
  std::vector<Ref<RewardBoxItemUI>> FixCard;
  Ref<RewardBoxItemUI> ProbabilityCard, ProbabilityItem;
  Ref<SceneObject> btnLeagueGrade;
  Ref<Texture> leagueIcon;
  Ref<Label> leagueBonus;

  Ref<Label> explain, remainTime, btnAdSpeedTime, btnUnlockTime;
  Ref<SceneObject> timeObject, btnAd, btnOpen, btnQuickDelivery, btnUnlock;
  // Serves both a box waiting for its truck and one under way.
  Ref<CurrencyDcUI> btnImmCurrency;
  Ref<Grid> status, buttons;
  Ref<Animator> TimeBonusAni;

  // May be exchanged for a newer record with the same Seq, so don't keep a copy of it across a
  // request.
  Ref<UserRewardBox> box;
  RewardBoxCoreType coreType{};
  Ref<RewardBoxUI> ui;
  // Holds one sequence at a time, Co_WaitForTruck or Co_CountDown, and is empty of work in the
  // other states.
  Running watch;
  TapGuard offerGuard;  // Starting a delivery puts a price under the finger.
};
