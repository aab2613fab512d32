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

SCREEN(ClubCooperationRankPopupUI, Screen, WIDGETS(tabs, list, noRank, lb_Time) EVENTS(OnClickRewardBtn))
SCREEN_PATH(ClubCooperationRankPopupUI, "UI/Prefabs/coop/ClubCooperationRankPopupUI")

void ClubCooperationRankPopupUI::Set(Ref<ZezGame::ClubCooperationRankRes> answer, Ref<RemainTime> remainTime) {
  tabs->Init({this, &ClubCooperationRankPopupUI::OnClickTab});
  tabs->SetTap(+RANKWINDOWS::THISWEEK, false);
  ShowRanks(answer);
  Start(Common::Co_RemainTime(lb_Time, remainTime, SysMessageType::Common_RemainTime,
                              {this, &ClubCooperationRankPopupUI::RemainTimeFinish}));
}

void ClubCooperationRankPopupUI::OnClickTab(int tab) {
  const auto message = New<ZezGame::ClubCooperationRankReq>();
  message->IsCurrent = tab == +RANKWINDOWS::THISWEEK;
  const int before = message->IsCurrent ? +RANKWINDOWS::LASTWEEK : +RANKWINDOWS::THISWEEK;
  Quintaro2WebClient::Request(message, true, {this, &ClubCooperationRankPopupUI::ShowRanks},
                              {this, [this, before] { tabs->SetTap(before, false); }});
}

void ClubCooperationRankPopupUI::ShowRanks(Ref<ZezGame::ClubCooperationRankRes> answer) {
  res = answer;
  list->UpdateUI(*res);
  noRank->SetActive(res->TopRanks.empty());
}

void ClubCooperationRankPopupUI::OnClickRewardBtn() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<RankingRewardListPopup>()->SetRewardPop(res->Rewards);
}
