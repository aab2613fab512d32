/*
 * Opens a match's book for two sides and closes it again, by score or because somebody left.
 * OpenMatch seats each account, draws home and away and lets the mode's Competition set its terms.
 * SettleMatch and GiveUpMatch differ only in the Verdict that they reach; both end in CloseBook,
 * which has the Competition settle it, leaves the outcome in each Seat and deletes the book. The
 * Seat's MatchId is the one link from an account to its open book.
 */
#include "localserver/battle/Matches.h"

#include "engine/base/Format.h"
#include "localserver/battle/BattleRules.h"
#include "localserver/battle/BattleServer.h"
#include "localserver/battle/Winnings.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Rivals.h"
#include "tables/match/GameModifierTables.h"
#include "tables/match/StadiumTables.h"

namespace LocalServer {
namespace {

std::map<BattleMode, const Competition*>& Competitions() {
  // Built on first use, so Register also works while other static objects are still being
  // initialised, in whatever order that happens.
  static std::map<BattleMode, const Competition*> competitions;
  return competitions;
}

Ref<MatchBook> UnfinishedMatchOf(Call& call) {
  return call.server.archive->Find<MatchBook>(call.account->Kept<Seat>()->MatchId);
}

Verdict WhoIsThere(Server& server, const MatchBook& book) {
  Verdict verdict;
  for (const HomeAway side : AwayAndHome) {
    // A rival has no connection to lose and so counts as there.
    verdict.isThere[side] = book[side].IsRival() || server.battle->IsInMatch(book[side].Team->Suid, book.Id);
  }
  return verdict;
}

void CloseBook(const Call& call, const MatchBook& book, const Verdict& verdict) {
  Competition::Calls calls;
  for (const HomeAway side : AwayAndHome) {
    const Ref<Account> account = call.server.accounts.BySuid(book[side].Team->Suid);
    // A side without a living account gets no Call, and below no Seat is written for it.
    if (account && !account->IsErased) calls[side].emplace(call.For(account));
  }
  const Competition& competition = Competition::Of(book.Mode);
  const BySide<Ref<BattleMessage>> ends = competition.Settle(calls, book, verdict);
  for (const HomeAway side : AwayAndHome) {
    if (!calls[side]) continue;
    *calls[side]->account->Kept<Seat>() = {.Mode = book.Mode,
                                           .UntoldEnd = List<uint8_t>::From(competition.Messages().Pack(ends[side])),
                                           .HasUntoldStars = !verdict.hasGivenUp[side]};
  }
  // Comes last, after everything that still reads the book. The Seats written above have MatchId
  // 0, so they no longer point to it.
  call.server.archive->Delete<MatchBook>(book.Id);
}

}  // namespace

// A mode that nobody has registered throws here.
const Competition& Competition::Of(BattleMode mode) { return *Competitions().at(mode); }

bool Competition::Register(BattleMode mode, const Competition& competition) {
  if (!Competitions().emplace(mode, &competition).second) Fail(Format("Two competitions are played as {0}", mode));
  return true;
}

BotDifficulty Competition::DifficultyFor(const Call& call) {
  // Whole steps only: if ClassesPerDifficulty were 2, class 5 would give (5 - 1) / 2 = 2 steps
  // above VeryEasy.
  const int steps = (+call.account->Kept<Career>()->Class - 1) / Battles().ClassesPerDifficulty;
  return std::min(BotDifficulty(+BotDifficulty::VeryEasy + steps), BotDifficulty::VeryHard);
}

Ref<MatchBook> OpenMatch(Call& call, BattleMode mode, int64_t opponent) {
  const Competition& competition = Competition::Of(mode);
  Archive& archive = *call.server.archive;
  const int32_t id = archive.NewId<MatchBook>();
  const auto seat = [&](Call&& person) {
    // Must come before the new Seat is written, as it finds the old match through the old Seat. If
    // both were in the same old match, the first call closes it for both and the second finds
    // none.
    GiveUpMatch(person);
    *person.account->Kept<Seat>() = {.MatchId = id, .Mode = mode};
    return competition.SideOf(person);
  };
  const SideBook own = seat(Call(call));
  const Ref<Account> other = call.server.accounts.BySuid(opponent);
  const SideBook others = other ? seat(call.For(other)) : competition.RivalFor(call, opponent);

  Dice dice = Dice::Of(call);
  const bool isHome = dice.Happens(0.5);
  const auto book = archive.Make<MatchBook>(id);
  *book = {.Id = id,
           .Mode = mode,
           .Seed = dice.Between(0, INT32_MAX - 1),
           .Start = New<BattleStatusOption>(BasesLoaded),
           .Away = isHome ? others : own,
           .Home = isHome ? own : others,
           .LastPlayed = call.now,
           .Opened = call.now};
  // The home team's stadium, so the sides have to be drawn by now.
  book->Start->StadiumResourceId =
      Tables().stadiumResourceTable.GetFromBasicID(book->Home.Team->StadiumBasicId)->StadiumResourceId;
  // Begin reads Start, so whatever the terms change in it must be in place first.
  competition.SetTerms(call, *book);
  book->Begin();
  return book;
}

void SettleMatch(Server& server, const MatchBook& book) {
  Verdict verdict = WhoIsThere(server, book);
  const int homeLead = book.Situation->GetHomeTeamScore() - book.Situation->GetAwayTeamScore();
  // A level score names no winner here.
  if (homeLead != 0) verdict.winner = homeLead > 0 ? HomeAway::Home : HomeAway::Away;
  CloseBook({server, server.Now()}, book, verdict);
}

void GiveUpMatch(Call& call) {
  const Ref<MatchBook> book = UnfinishedMatchOf(call);
  if (!book) return;
  const HomeAway side = book->SideOf(call.account->Suid), other = Opposite(side);
  Verdict verdict = WhoIsThere(call.server, *book);
  // Whoever gives up counts as gone even if still connected. The other wins only by being there,
  // which a rival is by definition; if both are gone, both have given up.
  verdict.isThere[side] = false;
  verdict.hasGivenUp[side] = true;
  verdict.hasGivenUp[other] = !verdict.isThere[other];
  if (verdict.isThere[other]) verdict.winner = other;
  CloseBook(call, *book, verdict);
}

void GiveUpLapsedMatch(Call& call) {
  const Ref<MatchBook> book = UnfinishedMatchOf(call);
  if (!book) return;
  if (call.now <= book->LastPlayed + MatchPlayTime()) return;
  const auto isPlayedBy = [&](HomeAway side) {
    // Asks for a real connection, unlike WhoIsThere. If a rival counted as there, a match against
    // one could never lapse.
    return call.server.battle->IsInMatch((*book)[side].Team->Suid, book->Id);
  };
  if (std::ranges::none_of(AwayAndHome, isPlayedBy)) GiveUpMatch(call);
}

void CatchUpWithMatches(Call& call) {
  // Goes first, because giving up can itself leave a new UntoldEnd, which is then dropped below
  // with the rest.
  GiveUpLapsedMatch(call);
  const auto seat = call.account->Kept<Seat>();
  // While the stars are untold the message stays.
  if (!seat->HasUntoldStars) seat->UntoldEnd = {};
  *call.account->Kept<Winnings>() = {};
}

TimeSpan MatchPlayTime() { return TimeSpan::FromSeconds(GameModifierHelper::GetFloat(GMType::MatchPlayTime)); }

}  // namespace LocalServer
