// League matches: their entry, and who meets in them.
#include "engine/base/Records.h"
#include "localserver/battle/BattleRules.h"
#include "localserver/battle/BattleServer.h"
#include "localserver/battle/LeagueSettlement.h"
#include "localserver/battle/Matches.h"
#include "localserver/battle/PublicProfile.h"
#include "localserver/features/league/LeagueStanding.h"
#include "localserver/features/league/Survival.h"
#include "localserver/features/player/LineUp.h"
#include "localserver/features/player/Profile.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Cards.h"
#include "localserver/rules/Rivals.h"
#include "protocol/modes/SuperSurvivalRecords.h"
#include "protocol/player/BattleConnectMessages.h"

namespace LocalServer {
namespace {

// The team is checked first, since the rest looks up its next starter among the account's cards.
// He must have his full stamina: with a stamina of 100, a count of 99 is not enough.
bool CanStartAMatch(Account& account) {
  if (!account.Kept<Profile>()->HasTeam()) return false;
  const auto lineUp = account.Kept<LineUp>();
  const int32_t starter = lineUp->Starters[lineUp->NextStarter];
  return account.Kept<Collection>()->Find(starter).As<Pitcher>()->PitchingCount >= StaminaOf(starter);
}

class LeagueCompetition final : public Competition {
  // Settling a match moves NextStarter on, so a rematch depends on the next pitcher in turn and
  // not on the one who has just played.
  bool MayPlayAgain(Call& call) const override { return CanStartAMatch(*call.account); }

  SideBook SideOf(Call& call) const override { return SideBook::Of(PublicProfileOf(call)); }

  SideBook RivalFor(Call& call, int64_t suid) const override {
    const auto standing = call.account->Kept<LeagueStanding>();
    Dice luck = Dice::Of(call);
    const Ref<UserSlimInfo> rival =
        PublicProfileOf(call, suid ? RivalOf(suid) : RivalNear(standing->CappedTrophies(), standing->LastRival, luck));
    // The record that ShareOfARival kept after the last match, so the rival's streak goes on. It
    // is cloned so that this match does not share the object kept in the standing.
    if (suid) rival->UserRecord = Clone(standing->LastRivalsRecord);
    return SideBook::Of(rival);
  }

  void SetTerms(Call& call, MatchBook& book) const override {
    book.Difficulty = DifficultyFor(call);
    // The count with which batters begin comes from the account's survival state at the moment of
    // opening.
    const auto survival = SurvivalOf(call);
    book.Start->StartStrikeCount = survival->StrikeCount;
    book.Start->StartBallCount = survival->BallCount;
  }

  BySide<Ref<BattleMessage>> Settle(Calls& calls, const MatchBook& book, const Verdict& verdict) const override {
    return SettleLeagueMatch(calls, book, verdict);
  }
};

constexpr LeagueCompetition TheLeague;
AT_START(Competition::Register(BattleMode::Crestmark, TheLeague))

void EnterLeague(Call& call, const BattleConnectReq&, BattleConnectRes& answer) {
  // Checked before Admit, which gives up an unfinished match and issues a ticket.
  if (!CanStartAMatch(*call.account)) Refuse(Result::BattleConnectFailed);
  const Entrance entrance = call.server.battle->Admit(call, BattleMode::Crestmark);
  answer.BattleHost = entrance.host;
  answer.BattlePort = entrance.port;
  answer.BattleKey = entrance.key;
}

SERVE(EnterLeague)

}  // namespace
}  // namespace LocalServer
