#include "match/link/MatchSetUp.h"

#include "match/Match.h"
#include "model/account/UserData.h"
#include "model/team/BattleTeamData.h"
#include "protocol/battle/SessionMessages.h"
#include "protocol/records/Team.h"
#include "protocol/records/User.h"

namespace {

bool IsBetween(int value, int least, int most) { return value >= least && value <= most; }

bool CanStartSo(const Zez::BattleStatusOption& start) {
  constexpr int Batters = CommonDefine::BATTERODERMAX;
  return IsBetween(start.Base1Runner, 0, Batters) && IsBetween(start.Base2Runner, 0, Batters) &&
         IsBetween(start.Base3Runner, 0, Batters) && IsBetween(start.StartHitNum, 1, Batters) &&
         IsBetween(start.StartOutCount, 0, 2) && IsBetween(start.StartStrikeCount, 0, 2) &&
         IsBetween(start.StartBallCount, 0, 3);
}

// Every batter has one place in the field, or is the designated hitter. Of a club's rotation only the starter is told.
bool IsLinedUp(const BattleTeamData& team) {
  const UserDeckInfo& deck = *team.GetCurrentDeck();
  const auto bats = [&](int id) { return team.batters.Find(id) && std::ranges::count(deck.defencePos, id) == 1; };
  const auto pitches = [&](int id) { return bool(team.pitchers.Find(id)); };
  return std::ranges::all_of(deck.battingOrder, bats) &&
         std::ranges::is_permutation(deck.battingOrder, std::span(deck.defencePos).subspan(1)) &&
         pitches(deck.GetStartingPitcherBasicID()) && std::ranges::all_of(deck.pitcherRelayID, pitches);
}

// Speeds and distances follow from them, and a play with too low or too high ones would never end.
bool HasHumanStats(const Ref<UserPlayerData>& card) {
  using enum StatusType;
  constexpr int Highest = 1000;
  const auto stats = card->IsPitcher() ? std::array{Control, BallPower, BallVelocity, BallAngle, PitcherDefence}
                                       : std::array{Power, Contact, Agility, Throwing, BatterDefence};
  return std::ranges::all_of(stats, [&](StatusType stat) { return IsBetween(card->GetStat(stat), 0, Highest); });
}

}  // namespace

void SetUpMatch(const ZezBattle::MatchTerms& terms) {
  const int64_t me = UserData::Instance()->Suid;
  if (terms.HomeTeam->Suid == me && terms.AwayTeam->Suid == me) Fail("Nobody plays on both sides");
  if (!CanStartSo(*terms.BattleStatusOption)) Fail("No match starts so");

  GameManager& game = Game();
  game.BattleTeamSetting(*terms.AwayTeam, *terms.HomeTeam, *terms.BattleStatusOption);
  game.IsAiPlay = terms.IsAiMatch;
  if (!game.m_data.m_currentStadium) Fail("There is no such stadium");
  for (HomeAway side : BothSides) {
    const BattleTeamData& team = *game.GetTeam(side);
    if (!team.currentUniform || !IsLinedUp(team) || !std::ranges::all_of(team.AllPlayers(), HasHumanStats))
      Fail("Such a team cannot take the field");
  }
}
