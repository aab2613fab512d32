/*
 * Fills three blocks from UserData: the weekly league, the star box and the season pass. Each has
 * a countdown of its own, held in a Running, whose end asks the server for fresh data or redraws
 * the block. Stars won in a match take two steps: SetStarChestUI shows the count from before the
 * match, then StarGetAni takes them out of addCount and counts them in. Requests for the box
 * answer to this screen, while league and pass go through LobbyController.
 */
#include "ui/lobby/LobbyRightUI.h"

#include "app/common/Emblems.h"
#include "app/common/Items.h"
#include "app/common/Rewards.h"
#include "app/common/Waits.h"
#include "app/lobby/Entries.h"
#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/common/Countdowns.h"
#include "core/settings/ResourceManager.h"
#include "core/ui/DefaultPopupUI.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Texture.h"
#include "engine/world/Animator.h"
#include "model/account/UserData.h"
#include "model/account/UserRankingData.h"
#include "model/progress/CrestmarkBoxData.h"
#include "model/progress/UserSuperPassData.h"
#include "protocol/league/RankingMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/economy/RewardBoxTables.h"
#include "ui/common/RankingUI.h"

namespace {

// The flight effects are named after the number of steps, LobbyStarEff1 to LobbyStarEff5, so a
// higher limit needs further animations.
constexpr int MostCountingSteps = 5;
constexpr float SecondsOfStarFlight = 1.1f;
constexpr float SecondsPerCountingStep = 0.25f;

CrestmarkBoxData& StarBox() { return *UserData::Instance()->crestmarkBoxData; }

Ref<Zez::Item> StarBoxItem() {
  return New<Zez::Item>(Zez::ItemType::RewardBox, Tables().rewardBoxBasicTable.GetCrestmakrBox()->RewardBoxBasicId, 1);
}

}  // namespace

SCREEN(LobbyRightUI, Screen,
  WIDGETS(tx_Class, myRank, lb_RemainTime, Promote, Demote)
  WIDGETS(tx_ChestIcon, lb_StarCount, lb_ChestRemainTime, chestBar, gaugeFullAni, starEffectAni)
  WIDGETS(tx_PassLogo, lb_PassTime, passNewObj, passLockObj, passTimeObj, passRewardObj, tutoBoxEffObj, tutoLeagueBox)
  EVENTS(OnClickCrestmarkBox, OnClickRanking, OnClickSuperPass))

void LobbyRightUI::OnCreate() { tx_ChestIcon->picture = Common::GetItemTexture(*StarBoxItem()); }

void LobbyRightUI::SetMyLeaugeInfo() {
  const UserData& user = *UserData::Instance();
  tx_Class->picture = Common::GetGradeEmblem();

  const auto league = user.rankingInfo->MyLeagueRankData;
  // A missing league, channel or rank is passed on as rank 0.
  myRank->Setting(league && league->Channel && league->MyRank ? league->MyRank->Rank : 0, " ");
  Promote->SetActive(league && league->PromoteType == Zez::PromoteType::Promote);
  Demote->SetActive(league && league->PromoteType == Zez::PromoteType::Demote);
  if (!league) return;
  Restart(leagueTime, Common::Co_RenewAfter(lb_RemainTime, user.rankingInfo->MyLeagueRemainTime,
                                            SysMessageType::MainLobby_CrestmarkRank_RemainTime,
                                            {Nobody, [] { LobbyController::Instance()->RequestMyLeagueRankGet(); }}));
}

void LobbyRightUI::OnClickRanking() {
  AudioManager::Instance()->PlayUINormalClk();
  Start(Common::Co_EnterRankings());
}

void LobbyRightUI::SetStarChestUI() {
  ShowStars(StarBox().GetBeforeStar());
  // Once the last box of the period is open, the time until the next period takes the place of the
  // star count.
  const bool allOpened = StarBox().opendBox == CrestmarkBoxData::MaxOpen;
  lb_ChestRemainTime->object->SetActive(allOpened);
  lb_StarCount->object->SetActive(!allOpened);
  Restart(boxTime,
          Common::Co_RenewAfter(lb_ChestRemainTime, StarBox().remainTime, {}, {this, &LobbyRightUI::RequestBoxInfo}));
}

void LobbyRightUI::ShowStars(int stars) {
  constexpr int Needed = CrestmarkBoxData::OpenNeedStar;
  lb_StarCount->text = Format("{0}/{1}", stars, Needed);
  // The cast keeps this from being a whole-number division, which would give 0 for any count short
  // of Needed. Without stars the value is 1 and the bar covers everything; with half of them it is
  // 0.5, and with all of them 0.
  chestBar->SetValue(1 - static_cast<float>(stars) / Needed);
  gaugeFullAni->Play(stars >= Needed ? "LobbyRewardBoxOn" : "LobbyRewardBoxOff");
}

void LobbyRightUI::StarGetAni() {
  // A count that is still running is dropped first. The effect has to be hidden here as well,
  // since a stopped Co_StarGetAni does not reach its own Hide.
  starAni.Stop();
  starEffectAni->object->Hide();
  if (StarBox().addCount == 0) return;
  SetStarChestUI();
  const int before = StarBox().GetBeforeStar();
  // The exchange empties addCount as the animation takes the stars over, so a second call cannot
  // count them in again. The count to start from is read before that.
  starAni = Start(Co_StarGetAni(before, std::exchange(StarBox().addCount, 0)));
}

// The first step also takes what does not divide.
Sequence LobbyRightUI::Co_StarGetAni(int from, int won) {
  const int steps = std::min(won, MostCountingSteps);
  starEffectAni->object->Show();
  starEffectAni->Play(Format("LobbyStarEff{0}", steps));
  co_await Seconds(SecondsOfStarFlight);
  for (int step = 1; step <= steps; ++step) {
    // With 10 stars before and 7 won there are 5 steps: 7 % 5 leaves 2 and 7 / 5 is 1, so the
    // label shows 13, 14, 15, 16 and 17. With 3 won there are 3 steps of one star, and the last
    // step always lands on from + won.
    ShowStars(from + won % steps + step * (won / steps));
    AudioManager::Instance()->PlaySFX("Sound/FX/Effect_LobbyStar");
    co_await Seconds(SecondsPerCountingStep);
  }
  starEffectAni->object->Hide();
}

void LobbyRightUI::RequestBoxInfo() {
  Quintaro2WebClient::Request(New<ZezGame::CrestmarkRewardBoxInfoReq>(), true, {this, &LobbyRightUI::RcvBoxInfo});
}

// The stars that were still to be counted in belong to the period that is over.
void LobbyRightUI::RcvBoxInfo(Ref<ZezGame::CrestmarkRewardBoxInfoRes> answer) {
  StarBox().SetData(*answer);
  StarBox().addCount = 0;
  // With addCount at 0 this starts nothing. It serves to stop a count that is still running and to
  // hide its effect, before the new period is drawn.
  StarGetAni();
  SetStarChestUI();
}

void LobbyRightUI::OnClickCrestmarkBox() {
  // While stars are being counted in, the label is behind the real number, so the box does not
  // react until the count is over.
  if (starAni) return;
  AudioManager::Instance()->PlayUINormalClk();
  SetTutorialLeagueBoxEff(false);
  // With too few stars a tap still makes its sound and removes the tutorial's pointer, but sends
  // no request.
  if (StarBox().GetCurrentStar() < CrestmarkBoxData::OpenNeedStar) return;
  Quintaro2WebClient::Request(New<ZezGame::CrestmarkRewardBoxOpenReq>(), true, {this, &LobbyRightUI::RcvBoxOpen});
}

void LobbyRightUI::RcvBoxOpen(Ref<ZezGame::CrestmarkRewardBoxOpenRes> answer) {
  // The opened box and its reward are booked before the check for a live screen, so they reach the
  // account even if the player has left the page. Only the popup and the redraw are left out then.
  StarBox().opendBox = answer->OpenedBox;
  UserData::Instance()->RewardGet(answer->Reward, true);
  if (!IsLive()) return;
  Common::ShowReward(answer->Reward, {.rootItem = StarBoxItem()});
  SetStarChestUI();
}

// After its season a pass stays for a while, for its rewards to be claimed.
void LobbyRightUI::SuperPassUISet() {
  const UserSuperPassData& pass = *UserData::Instance()->superPassData;
  // The block has three faces: a lock without a pass, the time left during the season, and the
  // rewards after it.
  const bool exists = pass.IsSuperPassExist(), inSeason = exists && !pass.seasonRemainTime->NoTime();
  passTime.Stop();
  passLockObj->SetActive(!exists);
  passTimeObj->SetActive(inSeason);
  passRewardObj->SetActive(exists && !inSeason);
  passNewObj->SetActive(exists && pass.IsRewardExist());
  // Everything below reads the pass itself, so it must not be reached without one. The old
  // countdown has already been stopped by then.
  if (!exists) return;

  tx_PassLogo->picture = ResourceManager::LoadResource<Picture>("Texture/Pass/" + pass.basic->SuperPassResource);
  // In season the countdown ends in this same method, which then finds no season time left and
  // turns to the rewards face. There the wait goes on without a label until the pass itself runs
  // out, and RequestPass asks for the next one.
  passTime = Start(
      inSeason ? Common::Co_RemainTime(lb_PassTime, pass.seasonRemainTime, {}, {this, &LobbyRightUI::SuperPassUISet})
               : Common::Co_RenewAfter(nullptr, pass.remainTime, {}, {this, &LobbyRightUI::RequestPass}));
}

void LobbyRightUI::RequestPass() {
  LobbyController::Instance()->RequestSuperPass({{this, &LobbyRightUI::SuperPassUISet}});
}

void LobbyRightUI::OnClickSuperPass() {
  AudioManager::Instance()->PlayUINormalClk();
  if (UserData::Instance()->superPassData->IsSuperPassExist())
    return LobbyController::Instance()->ChangePage(LobbyController::Page::SuperPass);
  CreateDefaultPopup({.text = TextOf(SysMessageType::SuperPass_NotExistinfo)});
}
