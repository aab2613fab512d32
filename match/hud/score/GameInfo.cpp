/*
 * Draws the scoreboard from the state of the GameManager. Init writes the names and pictures of
 * the teams and leaves the board hidden; SetInfo rewrites what changes with play, and runs
 * whenever Show leaves the board active. Optional widgets may be null, which is why tests for them
 * run through the code.
 */
#include "match/hud/score/GameInfo.h"

#include "app/common/Emblems.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"
#include "match/TeamNames.h"
#include "match/hud/Pips.h"
#include "match/hud/shifts/InGameShiftChange.h"
#include "match/running/Runner.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/match/ShiftTables.h"
#include "tables/modes/ClubModeTables.h"
#include "ui/common/PhotoUI.h"

namespace {

std::string Ordinal(int inningFromZero) {
  // The four messages from Ingame_Inning1 must be consecutive. Index 0 takes the first with the
  // number 1; index 8 is capped to the fourth and gets 9.
  return Format(TextOf(SysMessageType::Ingame_Inning1 + std::min(inningFromZero, 3)), inningFromZero + 1);
}

}  // namespace

SCREEN(GameInfo, InGameMember,
  WIDGETS(away, home, inning, topHalf, bottomHalf, balls, strikes, outs, runners)
  OPTIONAL(currentShift))

void GameInfo::Side::Fill(Layout& layout) {
  WIDGETS(userName, score, iconAttack)
  OPTIONAL(teamLogo, clubPhoto, photoUI, ClubUserName, me, unstableObj, disconnectObj, shiftChange)
}

void GameInfo::OnCreate() {
  // Updates that arrive while the board is hidden are made up for by SetInfo, which sets the shift
  // and the connection again.
  WhileShown(&GameManager::connectUpdate, &GameInfo::SetConnectState);
  WhileShown(&GameManager::shiftReset, &GameInfo::SetCurrentShift);
}

void GameInfo::Init() {
  for (HomeAway side : BothSides) Of(side).SetTeam(side);
  Show(false);
}

void GameInfo::Side::SetTeam(HomeAway side) {
  const BattleTeamData& team = *Game().GetTeam(side);
  // With a separate ClubUserName label the nickname goes there; otherwise this label has to carry
  // it.
  userName->text = ClubUserName ? ShownName(team) : team.nickname;
  if (teamLogo) teamLogo->picture = Common::GetLogoTexture(team.CurrentLogoID);
  if (me) me->SetActive(side == Game().m_data.m_myHomeAway);
  if (photoUI) photoUI->Setting(team.photoUrl, ShownCountry(team), team.IsNationalPlayer);
  if (ClubUserName) {
    ClubUserName->object->SetActive(Game().IsClubMatch());
    ClubUserName->text = team.nickname;
  }
  if (!clubPhoto) return;
  clubPhoto->object->SetActive(team.isClubCooperationBot);
  if (!team.isClubCooperationBot) return;
  const auto visitors = Tables().cooperationTeamTable.Get(Game().clubCooperationInGame.teamId);
  clubPhoto->Load("Texture/Face/Face_" + visitors->TeamProfile);
}

void GameInfo::Show(bool show) {
  object->SetActive(show && Game().GameMode != GameMode::Opening);
  // The object is asked, not the argument, since the Opening mode keeps it hidden even when show
  // is true.
  if (object->IsActive()) SetInfo();
}

void GameInfo::SetInfo() {
  const GameManager& game = Game();
  inning->text = Ordinal(game.GetNowInning());
  topHalf->SetActive(game.GetHomeAwayAttack() == HomeAway::Away);
  bottomHalf->SetActive(game.GetHomeAwayAttack() == HomeAway::Home);
  LightPips(balls, game.m_data.m_ballCount);
  LightPips(strikes, game.m_data.m_strikeCount);
  LightPips(outs, game.m_data.m_outCount);
  // The icons must be in the order of ScoringBases.
  for (int i = 0; i < std::ssize(runners); ++i) runners[i]->SetActive(game.m_data.IsOnBase(ScoringBases[i]));
  for (HomeAway side : BothSides) Of(side).SetScore(side);
  SetCurrentShift(game.GetDefenceTeam()->currentShiftBasicId);
  SetConnectState();
}

void GameInfo::Side::SetScore(HomeAway side) {
  const int runs = Game().GetTeamScore(side);
  // The colour tag marks a score that has reached MAX_SCORE.
  score->text = Format(runs >= Game().MAX_SCORE ? "[FFB837]{0}[-]" : "{0}", runs);
  iconAttack->SetActive(side == Game().GetHomeAwayAttack());
}

void GameInfo::SetCurrentShift(int shiftId) {
  if (!currentShift) return;
  const auto shift = Tables().shiftBasicTable[shiftId];
  // An id without a row empties the image name, so the last shift's icon does not stay.
  currentShift->image = shift ? std::string(shift->ShiftIcon) : std::string();
}

void GameInfo::ChangeShift() {
  if (const Ref<InGameShiftChange>& banner = Of(Game().GetHomeAwayDefence()).shiftChange) banner->Setting();
}

void GameInfo::SetConnectState() {
  using E_CONNECT = GameManager::E_CONNECT;
  // Both sides need the icon, or neither shows a state. A layout that has unstableObj must supply
  // disconnectObj as well.
  if (!away.unstableObj || !home.unstableObj) return;
  const E_CONNECT state = Game().GetConnectState();
  for (HomeAway side : BothSides) {
    // The state is shown on the opponent only: for a user at home, UNSTABLE lights just the away
    // side's icon.
    const bool isOpponent = side != Game().m_data.m_myHomeAway;
    Of(side).unstableObj->SetActive(isOpponent && state == E_CONNECT::UNSTABLE);
    Of(side).disconnectObj->SetActive(isOpponent && state == E_CONNECT::DISCONNECT);
  }
}
