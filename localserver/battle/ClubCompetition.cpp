// Matches of the club league: their entry, the two clubs that meet, and what they play for.
#include "localserver/battle/BattleServer.h"
#include "localserver/battle/PublicProfile.h"
#include "localserver/features/club/ClubLeague.h"
#include "localserver/features/club/LeagueRoster.h"
#include "localserver/features/player/Profile.h"
#include "localserver/rules/Deeds.h"
#include "localserver/rules/Grant.h"
#include "protocol/battle/ClubBattleMessages.h"
#include "protocol/club/ConfrontationMessages.h"

namespace LocalServer {
namespace {

// A part of the MatchBook: a manager may leave the club before the end.
struct ClubPairing {
  static constexpr char KeptAs[] = "ClubPairing";

  // Kept under the id of the MatchBook. SetTerms fills it in, so it must have run before the
  // announcement, the invitation or the settlement reads it.
  static Ref<ClubPairing> Of(Call& call, const MatchBook& book) {
    return call.server.archive->Part<ClubPairing>(MatchBook::KeptAs, book.Id);
  }
  // Made from the number stored at the start, so a match that runs past the turn of the week keeps
  // its rule and counts for the week in which it was opened.
  LeagueWeek PlayedIn() const { return {{Cycle::Week, Week}}; }
  int64_t ClubAt(HomeAway side) const { return side == HomeAway::Home ? Home : Away; }

  int32_t Week{};
  int64_t Away{}, Home{};
  FIELDS(Week, Away, Home)
};

// He leads his club's team in place of his own.
SideBook Leading(Ref<UserSlimInfo> manager, const Club& club, Ref<ConfrontationTeam> team, int32_t uniform) {
  // The profile is changed in place and the SideBook made last, so that it takes in the club's
  // name, country, team and uniform.
  manager->ClubName = club.Name;
  manager->ClubCountry = club.Country;
  manager->BattleTeam = nullptr;
  manager->ConfrontationTeam = team;
  manager->UniformId = manager->UniformLogoId = uniform;
  return SideBook::Of(manager);
}

class ClubCompetition final : public Competition {
  const ZezBattle::MessageSet& Messages() const override { return ZezClubBattle::Messages; }

  // Club 0 is no club. Without the last two tests, somebody who has left his club while he waited
  // could still meet a member of another.
  bool MayMeet(Account& one, Account& other) const override {
    const int64_t club = one.Kept<Membership>()->Club, others = other.Kept<Membership>()->Club;
    return club != others && club != 0 && others != 0;
  }

  // A round may end while somebody waits. Whoever has kept the entry until another day is late.
  SideBook SideOf(Call& call) const override {
    const ConfrontationState phase = LeaguePhase(call.now);
    // Milder than the entry, which demands Schedule: the other phases pass, so a wait that
    // outlasts the round can still end in a match. A refusal while the match is being opened is
    // caught in BattleServer::Open, which drops the lines with this result.
    if (phase == ConfrontationState::RosterBuild || phase == ConfrontationState::None) {
      Refuse(Result::ClubConfrontationOutOfSchedule);
    }
    const Ref<Club> club = OwnClub(call);
    return Leading(PublicProfileOf(call), *club, LeagueTeamOf(call, *club), LeagueRosterOf(call, *club)->UniformId);
  }

  // The suid of an earlier rival is ignored, since this mode leaves MayPlayAgain at false. The
  // opposing club is the next in rank to the account's own.
  SideBook RivalFor(Call& call, int64_t) const override {
    const Ref<Club> own = OwnClub(call), club = NextClubInRank(call, *own);
    Dice dice = Dice::Of(call);
    const auto isRival = [](const Ref<ClubMate>& mate) { return IsRival(mate->Suid); };
    // Only a mate who is himself a rival may lead, so the computer does not play under the name of
    // a person who belongs to that club.
    const int64_t manager = dice.Pick(club->Mates.FindAll(isRival))->Suid;
    // These dice come from the club's Seq and not from the call, so the look goes with the club
    // and not with the luck of this match.
    Dice looks = Dice::For("ClubUniform", club->Seq);
    return Leading(PublicProfileOf(call, RivalOf(manager)), *club, OpponentsFor(call, *LeagueTeamOf(call, *own), *club),
                   UniformOfRival(LeagueRosterOf(call, *own)->UniformId, looks));
  }

  // The client gives each batter the count with which the match begins, and sees to the other rules.
  void SetTerms(Call& call, MatchBook& book) const override {
    // Week and clubs are written down now, and later steps read them from the pairing instead of
    // asking for the current ones.
    const LeagueWeek week = LeagueWeek::Of(call);
    *ClubPairing::Of(call, book) = {.Week = week.Number(),
                                    .Away = ClubNumberOf(call, book.Away.Team->Suid),
                                    .Home = ClubNumberOf(call, book.Home.Team->Suid)};
    book.Difficulty = DifficultyFor(call);
    const ConfrontationType rule = week.Rule();
    // A full count is the other two rules together: FullCount starts at 3 balls and 2 strikes,
    // ThreeBall at 3 and 0, TwoStrike at 0 and 2, and any other rule at 0 and 0.
    const bool isFull = rule == ConfrontationType::FullCount;
    book.Start->StartBallCount = isFull || rule == ConfrontationType::ThreeBall ? 3 : 0;
    book.Start->StartStrikeCount = isFull || rule == ConfrontationType::TwoStrike ? 2 : 0;
  }

  Ref<ZezBattle::BattleMatch> Announcement(Call& call, const MatchBook& book) const override {
    const auto pairing = ClubPairing::Of(call, book);
    // Taken at the start, so both ranks are those from before this match is counted.
    const auto ranking = LeagueRanking(call);
    const auto match = New<ZezClubBattle::BattleMatch>();
    match->ConfrontationType = pairing->PlayedIn().Rule();
    match->HomeClubRank = RankIn(ranking, pairing->Home);
    match->AwayClubRank = RankIn(ranking, pairing->Away);
    return match;
  }

  Ref<ZezBattle::Reconnect> Invitation(Call& call, const MatchBook& book) const override {
    const auto match = New<ZezClubBattle::Reconnect>();
    // Whoever comes back is told the rule of the stored week, even if another has begun since.
    match->ConfrontationType = ClubPairing::Of(call, book)->PlayedIn().Rule();
    return match;
  }

  BySide<Ref<BattleMessage>> Settle(Calls& calls, const MatchBook& book, const Verdict& verdict) const override {
    // Kept in their own type until the second loop, which still has to write the rank into them.
    // If the rank were read in the first loop, the away side would hear one that lacks the home
    // side's result. A side without a call gets neither pay nor message.
    BySide<Ref<ZezClubBattle::GameEnd>> results;
    for (const HomeAway side : AwayAndHome) {
      if (calls[side]) results[side] = Pay(*calls[side], book, verdict, side);
    }
    BySide<Ref<BattleMessage>> ends;
    for (const HomeAway side : AwayAndHome) {
      if (!calls[side]) continue;
      // After both have been counted.
      results[side]->GameEndResult->MyClubRank =
          RankIn(LeagueRanking(*calls[side]), ClubPairing::Of(*calls[side], book)->ClubAt(side));
      ends[side] = results[side];
    }
    return ends;
  }

  static Ref<ZezClubBattle::GameEnd> Pay(Call& call, const MatchBook& book, const Verdict& verdict, HomeAway side) {
    const auto pairing = ClubPairing::Of(call, book);
    const WinLoseType outcome = verdict.For(side);
    const auto end = New<ZezClubBattle::GameEnd>();
    end->GameEndResult = New<ZezClubBattle::GameEndResult>(ZezClubBattle::GameEndResult{
        .IsAllLose = verdict.IsAllLose(),
        .IsUnearnedWin = verdict.IsByDefault(),
        .WinTeam = verdict.winner,
        .Money = call.account->Wallet,
        .ClubPoint = CountLeagueGame(call, pairing->PlayedIn(), pairing->ClubAt(side), outcome),
        .Score = book.Situation->Score});
    // By now the game has been counted for the club, as a defeat for whoever has given up. He goes
    // without the prize and the deed.
    if (verdict.hasGivenUp[side]) return end;
    const Prize prize = PrizeOfLeagueGame(call, outcome);
    Grant(call, {prize});
    end->GameEndResult->Rewards = {prize.AsItem()};
    Report(call, ClubDeed::Game);
    return end;
  }
};

// Registered by reference, so it has to last as long as the program. It holds no state, and one
// object serves all matches of the mode.
constexpr ClubCompetition TheClubLeague;
AT_START(Competition::Register(BattleMode::Club, TheClubLeague))

void EnterClubLeague(Call& call, const ConfrontationEnterReq&, ConfrontationEnterRes& answer) {
  OwnClub(call);
  if (!call.account->Kept<Profile>()->HasTeam()) Refuse(Result::ClubConfrontationEnterFailed);
  if (LeaguePhase(call.now) != ConfrontationState::Schedule) Refuse(Result::ClubConfrontationOutOfSchedule);
  // Admit comes after the checks because it gives up an unfinished match, which a refused entry
  // must not cost.
  const Entrance entrance = call.server.battle->Admit(call, BattleMode::Club);
  answer.ConfrontationResult = ConfrontationResult::Ok;
  answer.Host = entrance.host;
  answer.Port = entrance.port;
  answer.Key = entrance.key;
}

SERVE(EnterClubLeague)

}  // namespace
}  // namespace LocalServer
