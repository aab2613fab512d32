/*
 * Lays out a team's nine batters and its pitchers on card widgets, for a world league team or a
 * stage's team. Both Setting overloads find a name and a rating and leave the rest to ShowTeam.
 * The world league one then adds the rating gained and the marks of lent cards.
 */
#include "ui/worldleague/WorldLeageTeamlineup.h"

#include "app/common/Cards.h"
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "model/team/ModeTeams.h"
#include "model/team/WorldLeagueData.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/modes/StageTables.h"
#include "tables/modes/WorldLeagueTables.h"
#include "ui/cards/CardUI.h"

SCREEN(WorldLeageTeamlineup, Screen,
  WIDGETS(teamName, Ovr, AddOvr, batters, startPitchers, relayPitchers, me_batters, me_startPitchers, me_relayPitchers))
SCREEN_PATH(WorldLeageTeamlineup, "UI/Prefabs/worldleague/WorldLeagueTeamLineupPopupUI")

void WorldLeageTeamlineup::Setting(const WorldLeagueTeamData& team) {
  ShowTeam(team, TextOf(Tables().worldLeagueTeamTable.Get(team.info->TeamId)->TeamNameId), team.defaultOvr);
  const int added = team.CurrentDeckOvr() - team.defaultOvr;
  // A default of 480 and a current rating of 492 give "+12"; no gain leaves the label empty.
  AddOvr->text = added > 0 ? Format("+{0}", added) : "";

  // Marks and cards are paired by index, and the ids come from the widgets, so ShowTeam has to
  // have filled them first.
  auto markLent = [&team](const auto& marks, const auto& cards) {
    for (size_t i = 0; i < marks.size(); ++i) {
      marks[i]->SetActive(team.dispatchPlayers.Contains(cards[i]->playerData->basicId));
    }
  };
  markLent(me_batters, batters);
  markLent(me_startPitchers, startPitchers);
  markLent(me_relayPitchers, relayPitchers);
}

void WorldLeageTeamlineup::Setting(const QuintaroTable::StageMode& stage, const POMTeamData& team) {
  const auto article = Tables().stageArticleTitleTable[stage.StageArticleId];
  ShowTeam(team, TextOf(article->ArticleTitleDefault), team.GetOvr(0));
}

void WorldLeageTeamlineup::ShowTeam(const UserTeamData& team, std::string name, int rating) {
  teamName->text = std::move(name);
  Ovr->text = Format("{0}  {1}", TextOf(SysMessageType::Userprofile_TeamOverall), rating);
  for (int i = 0; i < std::ssize(batters); ++i) {
    // Slot 0 asks for position 1 and slot 8 for position 9.
    ShowCard(batters[i], team.GetHitterFromDefence(0, DefencePosition(i + 1)));
  }
  // One loop serves both arrays of pitchers, which must keep the same length.
  for (int order = 0; order < std::ssize(startPitchers); ++order) {
    ShowCard(startPitchers[order], team.CurrentStartPitcherFromOrder(order));
    ShowCard(relayPitchers[order], team.CurrentRelayPitcherFromOrder(order));
  }
  // The last slot is the DH's, and its icon is set after its card so that this one stays.
  batters.back()->PositionIconSet(Common::GetPositionString(DefencePosition::DH));
}

void WorldLeageTeamlineup::ShowCard(const Ref<CardUI>& widget, const Ref<UserPlayerData>& card) {
  widget->Setting(card);
  widget->CardGaugeEnable(false);
  widget->SetDispatchOff();
}
