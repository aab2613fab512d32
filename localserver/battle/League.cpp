// League matches: their entry, and the teams that meet in them.
#include "engine/base/Records.h"
#include "localserver/battle/BattleRules.h"
#include "localserver/battle/BattleServer.h"
#include "localserver/battle/LeagueSettlement.h"
#include "localserver/battle/Matches.h"
#include "localserver/features/league/LeagueStanding.h"
#include "localserver/features/league/Rankings.h"
#include "localserver/features/player/LineUp.h"
#include "localserver/features/player/Profile.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/ComputerTeam.h"
#include "localserver/rules/Rivals.h"
#include "protocol/player/BattleConnectMessages.h"
#include "tables/economy/UniformTables.h"
#include "tables/match/StadiumTables.h"

namespace LocalServer {
namespace {

constexpr int OnlyUserLevel = 1;

bool CanStartAMatch(Account& account) {
  if (!account.Kept<Profile>()->HasTeam()) return false;
  const auto lineUp = account.Kept<LineUp>();
  const int32_t starter = lineUp->Starters[lineUp->NextStarter];
  return account.Kept<Collection>()->Find(starter).As<Pitcher>()->PitchingCount >= StaminaOf(starter);
}

Ref<BattleTeam> LinedUpTeam(Account& account) {
  const auto lineUp = account.Kept<LineUp>();
  const auto collection = account.Kept<Collection>();
  const auto isLinedUp = [&](const auto& card) { return lineUp->Has(card->BasicId); };
  return New<BattleTeam>(Clone(BattleTeam{.Deck = DeckOf(account),
                                          .Batters = collection->Batters.FindAll(isLinedUp),
                                          .Pitchers = collection->Pitchers.FindAll(isLinedUp)}));
}

// A past that fits its trophies.
Ref<UserRecord> RecordOfRival(const Rival& rival, Dice& dice) {
  const int32_t wins = rival.trophies / 12 + dice.Between(0, 3);
  const int32_t best = std::min(wins, dice.Between(2, 7));
  return New<UserRecord>(UserRecord{.Win = wins,
                                    .Draw = wins / 4,
                                    .Lose = dice.Between(wins / 2, wins) + 1,
                                    .ContinuousWinBest = best,
                                    .ContinuousWinLose = dice.Between(-1, std::min(best, 3))});
}

// Never the player's own, so that the two can be told apart.
int32_t UniformOfRival(Account& player, Dice& dice) {
  const int32_t taken = player.Kept<Profile>()->UniformId;
  return dice.Pick(Tables().uniformTable.All([&](const auto& row) { return row.UniformBasicId != taken; }))
      ->UniformBasicId;
}

int16_t StadiumOfRival(UserClass playedIn, Dice& dice) {
  const auto isOpen = [&](const auto& row) { return row.Enable && row.ClassIdStadiumOpen <= +playedIn; };
  return dice.Pick(Tables().stadiumBasicTable.All(isOpen))->StadiumBasicId;
}

class LeagueCompetition final : public Competition {
  bool MayPlayAgain(Call& call) const override { return CanStartAMatch(*call.account); }

  SideBook SideOf(Call& call) const override {
    Account& account = *call.account;
    const auto profile = account.Kept<Profile>();
    return SideBook::Of(New<UserSlimInfo>(UserSlimInfo{.Suid = account.Suid,
                                                       .Nickname = profile->Nickname,
                                                       .PhotoUrl = profile->Photo,
                                                       .UniformId = profile->UniformId,
                                                       .UniformLogoId = profile->LogoId,
                                                       .Level = OnlyUserLevel,
                                                       .Country = profile->Country,
                                                       .BattleTeam = LinedUpTeam(account),
                                                       .EquippedShiftIds = ShiftEntries(account.Kept<LineUp>()->Shifts),
                                                       .StadiumBasicId = profile->StadiumId,
                                                       .UserRecord = Clone(account.Kept<LeagueStanding>()->Record),
                                                       .IsNationalPlayer = IsNationalPlayer(call, account.Suid),
                                                       .EquippedEmoticonIds = profile->Emoticons.Clone()}));
  }

  SideBook RivalFor(Call& call, int64_t suid) const override {
    Dice luck = Dice::Of(call);
    const Rival rival = suid ? RivalOf(suid) : RivalNear(call.account->Kept<LeagueStanding>()->CappedTrophies(), luck);
    const UserClass playedIn = call.account->Kept<Career>()->Class;
    const int rung = Battles().RungsAboveTheClass + +playedIn;
    Dice looks = Dice::For("RivalLooks", rival.suid);
    const int32_t uniform = UniformOfRival(*call.account, looks);
    return SideBook::Of(New<UserSlimInfo>(
        UserSlimInfo{.Suid = rival.suid,
                     .Nickname = rival.name,
                     .PhotoUrl = rival.photo,
                     .UniformId = uniform,
                     .UniformLogoId = uniform,
                     .Level = OnlyUserLevel,
                     .Country = rival.country,
                     .BattleTeam = ComputerTeam(RatingOfRung(rung), Dice::For("RivalTeam", rival.suid, rung)),
                     .StadiumBasicId = StadiumOfRival(playedIn, looks),
                     .UserRecord = RecordOfRival(rival, looks),
                     .IsNationalPlayer = IsNationalPlayer(call, rival.suid)}));
  }

  // Between two people it is that of the computer who stands in for one who leaves.
  void SetTerms(Call& call, MatchBook& book) const override {
    const int steps = (+call.account->Kept<Career>()->Class - 1) / Battles().ClassesPerDifficulty;
    book.Difficulty = std::min(BotDifficulty(+BotDifficulty::VeryEasy + steps), BotDifficulty::VeryHard);
  }

  BySide<Ref<BattleMessage>> Settle(Calls& calls, const MatchBook& book, const Verdict& verdict) const override {
    return SettleLeagueMatch(calls, book, verdict);
  }
};

constexpr LeagueCompetition TheLeague;
AT_START(Competition::Register(BattleMode::Crestmark, TheLeague))

void EnterLeague(Call& call, const BattleConnectReq&, BattleConnectRes& answer) {
  if (!CanStartAMatch(*call.account)) Refuse(Result::BattleConnectFailed);
  const Entrance entrance = call.server.battle->Admit(call, BattleMode::Crestmark);
  answer.BattleHost = entrance.host;
  answer.BattlePort = entrance.port;
  answer.BattleKey = entrance.key;
}

SERVE(EnterLeague)

}  // namespace
}  // namespace LocalServer
