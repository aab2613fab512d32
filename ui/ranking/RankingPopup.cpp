/*
 * Shows one of three rankings at a time, with the time left for it. A change of tab hides the
 * lists and calls the three update methods, of which those for the other tabs return before they
 * touch a list. The same methods are bound to the lobby controller's updates, so news for a tab
 * that is not current leaves the shown list alone. One label and one running countdown serve all
 * tabs.
 */
#include "ui/ranking/RankingPopup.h"

#include "app/common/Emblems.h"
#include "app/common/Prices.h"
#include "app/common/Waits.h"
#include "app/lobby/LobbyController.h"
#include "core/AudioManager.h"
#include "core/common/Countdowns.h"
#include "core/ui/Open.h"
#include "core/widgets/CustomToggleTap.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "model/account/UserRankingData.h"
#include "protocol/league/RankingMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/modes/LeagueTables.h"
#include "ui/ranking/MyLeagueGradeInfoPop.h"
#include "ui/ranking/RankListUI.h"
#include "ui/ranking/RankingRewardListPopup.h"
#include "ui/shop/ShopUI.h"

namespace {

const UserRankingData& TheRankings() { return *UserData::Instance()->rankingInfo; }

}  // namespace

SCREEN(RankingPopup, Screen,
  WIDGETS(btn_GradeInfo, lb_LeftTime, lb_notRated, tx_Emblem, rankingTap, myLeagueUI, globalRankUI, nationRankUI)
  EVENTS(OnClickGradeInfo, OnClickRewardInfo, OnClickHonorShop))
SCREEN_PATH(RankingPopup, "UI/Prefabs/ranking/Ranking")

void RankingPopup::OnCreate() {
  WhileShown(&LobbyController::myLeagueRankUpdate, &RankingPopup::MyLeagueUpdateUI);
  WhileShown(&LobbyController::globalRankUpdate, &RankingPopup::GlobalRankUpdateUI);
  WhileShown(&LobbyController::nationRankUpdate, &RankingPopup::NationRankUpdateUI);
}

void RankingPopup::SetPopup(E_RANKINGTAP tap) {
  // The handler is given before the tab is set, so that it is in place for a call that SetTap may
  // cause.
  rankingTap->Init({this, &RankingPopup::RankingTapClk});
  rankingTap->SetTap(+tap);
}

void RankingPopup::RankingTapClk(int tap) {
  // Needed because the update methods of the tabs not chosen return early and would leave their
  // lists visible.
  for (const Ref<RankListUI>& list : {myLeagueUI, globalRankUI, nationRankUI}) list->object->Hide();
  btn_GradeInfo->SetActive(tap == +E_RANKINGTAP::MYLEAGUE);
  MyLeagueUpdateUI();
  GlobalRankUpdateUI();
  NationRankUpdateUI();
}

void RankingPopup::ShowList(const Ref<RankListUI>& list, bool isShown, bool isRated, SysMessageType notRated) {
  // List and text are switched apart. A player without a league rank sees the text alone, while
  // the world list stays visible beside it.
  list->object->SetActive(isShown);
  lb_notRated->SetEnabled(!isRated);
  lb_notRated->text = TextOf(notRated);
}

void RankingPopup::MyLeagueUpdateUI() {
  // Comes before the test of the tab, so the emblem is refreshed whichever tab is current.
  ShowEmblem();
  if (rankingTap->currentIdx != +E_RANKINGTAP::MYLEAGUE) return;
  const ZezGame::MyLeagueRankGetRes& league = *TheRankings().MyLeagueRankData;
  ShowList(myLeagueUI, bool(league.MyRank), bool(league.MyRank), SysMessageType::Ranking_SuperRanking_Default);
  // The tabs share timeUISet and lb_LeftTime, so this countdown takes over from that of another
  // tab.
  Restart(timeUISet,
          Common::Co_RemainTime(lb_LeftTime, TheRankings().MyLeagueRemainTime, SysMessageType::Ranking_RemainTime));
  if (!myLeagueListSet) {
    myLeagueListSet = true;
    myLeagueUI->UpdateUI(league);
  }
}

void RankingPopup::ShowEmblem() {
  const Ref<Picture> emblem = Common::GetGradeEmblem();
  for (const Ref<Texture>& texture : tx_Emblem) {
    // Without an emblem the textures are switched off, and the old picture is dropped as well.
    texture->SetEnabled(bool(emblem));
    texture->picture = emblem;
  }
}

void RankingPopup::GlobalRankUpdateUI() {
  if (rankingTap->currentIdx != +E_RANKINGTAP::GLOBALRANK) return;
  const ZezGame::GlobalRankGetRes& world = *TheRankings().GlobalRankData;
  // The list of the best is shown to everyone; the text appears in addition when the answer has no
  // ranks around the player.
  ShowList(globalRankUI, true, !world.MyRanks.IsAbsent(), SysMessageType::Ranking_GlobalRanking_Default_New);
  // Unlike that of the league, this countdown carries an action, which requests the ranking again.
  const Action<> renew{this, [] { LobbyController::Instance()->RequestGlobalRankGet(); }};
  Restart(timeUISet, Common::Co_RenewAfter(lb_LeftTime, TheRankings().GlobalRankRemainTime,
                                           SysMessageType::Ranking_RemainTime, renew));
  if (!globalListSet) {
    globalListSet = true;
    globalRankUI->UpdateUI(world, TheRankings().GetMyGlobalRankData());
  }
}

void RankingPopup::NationRankUpdateUI() {
  if (rankingTap->currentIdx != +E_RANKINGTAP::NATIONRANK) return;
  const ZezGame::NationalRankGetRes& nations = *TheRankings().NationRankData;
  // Here the text depends on the list itself: it appears when no country is ranked.
  ShowList(nationRankUI, true, !nations.NationalRanks.empty(), SysMessageType::Ranking_World_Default);
  const Action<> renew{this, [] { LobbyController::Instance()->RequestNationRankGet(); }};
  Restart(timeUISet, Common::Co_RenewAfter(lb_LeftTime, TheRankings().NationRankRemainTime,
                                           SysMessageType::Ranking_RemainTime, renew));
  if (!nationListSet) {
    nationListSet = true;
    nationRankUI->UpdateUI(nations);
  }
}

void RankingPopup::OnClickGradeInfo() {
  AudioManager::Instance()->PlayUINormalClk();
  MyLeagueGradeInfoPop::OpenOwn();
}

void RankingPopup::OnClickRewardInfo() {
  using enum RankingRewardListPopup::E_REWARDTYPE;
  AudioManager::Instance()->PlayUINormalClk();
  // The two enums differ in order, so the tab's number can't simply be cast. NATIONRANK is 2 among
  // the tabs, but 2 among the reward types is CLUBCOOPERATIONRANK.
  const auto type = rankingTap->currentIdx == +E_RANKINGTAP::MYLEAGUE     ? MYLEAGUE
                    : rankingTap->currentIdx == +E_RANKINGTAP::GLOBALRANK ? GLOBAL
                                                                          : NATIONRANK;
  Open<RankingRewardListPopup>()->SetRewardPop(type);
}

void RankingPopup::OnClickHonorShop() {
  AudioManager::Instance()->PlayUINormalClk();
  Common::MoveToShopPage(E_TYPE_SHOPENTER::HONOR);
}
