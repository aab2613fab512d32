/*
 * Shows one week's ranks at a time and keeps that answer in res, which the reward button reads
 * later. Set starts with an answer that the caller has fetched, a tab click asks for its own, and
 * both end in ShowRanks.
 */
#include "ui/coop/ClubCooperationRankPopupUI.h"

#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/common/Countdowns.h"
#include "core/ui/Open.h"
#include "core/widgets/CustomToggleTap.h"
#include "engine/widgets/Label.h"
#include "protocol/club/CooperationMessages.h"
#include "tables/SysMessageType.h"
#include "ui/ranking/RankListUI.h"
#include "ui/ranking/RankingRewardListPopup.h"

SCREEN(ClubCooperationRankPopupUI, Screen, WIDGETS(tabs, list, noRank, lb_Time) EVENTS(OnClickTab, OnClickRewardBtn))
SCREEN_PATH(ClubCooperationRankPopupUI, "UI/Prefabs/coop/ClubCooperationRankPopupUI")

void ClubCooperationRankPopupUI::Set(Ref<ZezGame::ClubCooperationRankRes> answer, Ref<RemainTime> remainTime) {
  ShowRanks(+RANKWINDOWS::THISWEEK, answer);
  // The countdown runs on the caller's RemainTime, and its end destroys the popup.
  Start(Common::Co_RemainTime(lb_Time, remainTime, SysMessageType::Common_RemainTime,
                              {this, &ClubCooperationRankPopupUI::RemainTimeFinish}));
}

// The week that is shown is fetched anew, too.
void ClubCooperationRankPopupUI::OnClickTab(int tab) {
  AudioManager::Instance()->PlayUINormalClk();
  const auto message = New<ZezGame::ClubCooperationRankReq>();
  message->IsCurrent = tab == +RANKWINDOWS::THISWEEK;
  // The tab travels with the request, so the answer is shown under the one it was asked for.
  auto answered = [this, tab](Ref<ZezGame::ClubCooperationRankRes> answer) { ShowRanks(tab, answer); };
  Quintaro2WebClient::Request(message, true, {this, answered});
}

void ClubCooperationRankPopupUI::ShowRanks(int tab, const Ref<ZezGame::ClubCooperationRankRes>& answer) {
  res = answer;
  tabs->SetTap(tab, false);
  list->UpdateUI(*res);
  noRank->SetActive(res->TopRanks.empty());
}

void ClubCooperationRankPopupUI::OnClickRewardBtn() {
  AudioManager::Instance()->PlayUINormalClk();
  // These are the rewards of the week on show, so an answer must have been set before.
  Open<RankingRewardListPopup>()->SetRewardPop(res->Rewards);
}
