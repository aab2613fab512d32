/*
 * Runs the league page in the states Schedule and Intermission and hides it in the others. Setting
 * receives the league page, and Show refreshes the rank, the match days, the team rating and the
 * tabs from its info. A countdown asks for new info when the time is up, and the answer comes back
 * through Setting while the league page is shown. The tab views are filled from OnClickTab.
 */
#include "ui/clubleague/ConfrontationLobbyUI.h"

#include "app/common/Waits.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/RemainTime.h"
#include "core/settings/SaveData.h"
#include "core/ui/Open.h"
#include "core/widgets/CustomToggleTap.h"
#include "core/widgets/numbers/NumberUI.h"
#include "model/team/ConfrontationTeamManager.h"
#include "protocol/club/ConfrontationMessages.h"
#include "tables/SysMessageTable.h"
#include "ui/clubleague/ClubBattleStartUI.h"
#include "ui/clubleague/ConfrontationDefenceViewUI.h"
#include "ui/clubleague/ConfrontationLineUpViewUI.h"
#include "ui/clubleague/ConfrontationMyRankUI.h"
#include "ui/clubleague/ConfrontationRankingUI.h"
#include "ui/clubleague/ConfrontationRewardPopupUI.h"
#include "ui/clubleague/ConfrontationScheduleUI.h"
#include "ui/clubleague/ConfrontationUI.h"
#include "ui/pairing/BattleMatchClubUI.h"

SCREEN(ConfrontationLobbyUI, Screen,
  WIDGETS(myRank, schedule, tabs, lineUpView, defenceView, ranking, btnStartOff, teamOvrObj, teamOvr, ballCounts)
  ROWS(ballCounts, 7)
  EVENTS(OnClickRewardBtn, OnClickStartBtn))

void ConfrontationLobbyUI::OnCreate() { tabs->Init({this, &ConfrontationLobbyUI::OnClickTab}); }

void ConfrontationLobbyUI::Setting(const Ref<ConfrontationUI>& league) {
  using enum Zez::ConfrontationState;
  confrontationUI = league;
  const Zez::ConfrontationState state = league->Info().State;
  const bool isShown = state == Schedule || state == Intermission;
  object->SetActive(isShown);
  if (isShown) Show();
}

void ConfrontationLobbyUI::Show() {
  const Zez::ConfrontationInfo& info = confrontationUI->Info();
  ShowStartNotice();
  btnStartOff->SetActive(info.State == Zez::ConfrontationState::Intermission);
  // Also stores the club's entry in the league's myRank, which OnClickStartBtn reads later.
  myRank->Setting(confrontationUI);
  teamOvr->SetView(ConfrontationTeamManager::GetAllTeamOvr());
  schedule->Setting(confrontationUI);
  const Action<> renew{this, [this] { confrontationUI->ConfrontationInfoReq(); }};
  // No label is given, so this countdown has no text of its own and serves to ask for new info.
  // Restart is used because Show runs again with later answers, when an earlier countdown may
  // still be held.
  Restart(timeCoroutine, Common::Co_RenewAfter({}, New<RemainTime>(info.RemainTime), {}, renew));
  // Keeps the player's tab across a refresh. An index below the first tab is raised to ORDER, so
  // -1 would become 0.
  tabs->SetTap(std::max(tabs->currentIdx, +TAB::ORDER));
  // Types count from 1, so type 3 lights ballCounts[2] and hides the others.
  for (int i = 0; i < std::ssize(ballCounts); ++i) ballCounts[i]->SetActive(i + 1 == +info.ConfrontationType);
}

void ConfrontationLobbyUI::ShowStartNotice() {
  const int scheduleId = confrontationUI->Info().ScheduleId;
  const Ref<SaveData> settings = SaveData::Instance();
  // The id of the last schedule announced is kept in the settings, so a refresh within the same
  // schedule does not open the notice again.
  if (settings->ConfrontationScheduleId() == scheduleId) return;
  settings->SetConfrontationScheduleId(scheduleId);
  Open<ClubBattleStartUI>();
}

void ConfrontationLobbyUI::OnClickTab(int tab) {
  // The team rating goes with the two team tabs and is hidden over the ranking. Just the chosen
  // view is filled, and the others keep what they had until their tab is chosen.
  teamOvrObj->SetActive(tab != +TAB::RANKING);
  if (tab == +TAB::ORDER) lineUpView->Setting();
  if (tab == +TAB::POSITIONS) defenceView->Setting();
  if (tab == +TAB::RANKING) ranking->Setting(confrontationUI);
}

void ConfrontationLobbyUI::OnClickRewardBtn() {
  AudioManager::Instance()->PlayUINormalClk();
  // The popup opens in the callback, because it needs the answer to fill itself.
  Quintaro2WebClient::Request(New<ZezGame::ConfrontationRewardReq>(), true,
                              {this, &ConfrontationLobbyUI::ConfrontationRewardCallback});
}

void ConfrontationLobbyUI::ConfrontationRewardCallback(Ref<ZezGame::ConfrontationRewardRes> answer) {
  Open<ConfrontationRewardPopupUI>()->Setting(*answer);
}

void ConfrontationLobbyUI::OnClickStartBtn() {
  AudioManager::Instance()->PlayUINormalClk();
  const auto& own = confrontationUI->myRank;
  // A club with no entry in the ranking passes 0 as its rank.
  Open<BattleMatchClubUI>()->SetMatching(own ? own->Rank : 0);
}
