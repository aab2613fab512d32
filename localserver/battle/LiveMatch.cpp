/*
 * Seats clients in the match's two chairs and takes them through its stages in step. Hear hands a
 * message to the On overload of its kind, which mostly notes a request in the chair, and then
 * Advance moves on if everyone who plays has asked to. Tick drops the late, empties the chairs of
 * closed lines and calls Advance too, so a match can move without a message. A player without an
 * opponent goes on alone, and one who comes back stays outside until LetIn.
 */
#include "localserver/battle/LiveMatch.h"

#include "localserver/battle/BattleRules.h"
#include "localserver/battle/BattleServer.h"
#include "localserver/battle/Matches.h"
#include "protocol/records/Session.h"
#include "tables/economy/ShopTables.h"

namespace LocalServer {

using namespace ZezBattle;

// Taking a chair, and leaving it.

void LiveMatch::Announce(const Ref<BattleMatch>& announcement, const std::vector<Ref<Line>>& lines) {
  for (const Ref<Line>& line : lines) TakeChair(line, true);
  FillIn(*announcement);
  announcement->BotDifficulty = book->Difficulty;
  Enter(Stage::Loading);
  TellAll(announcement);
}

void LiveMatch::Rejoin(const Ref<Line>& line) {
  Transaction step(*battle.server.archive);
  Call call = battle.CallOf(line->suid);
  const Ref<Reconnect> invitation = Competition::Of(book->Mode).Invitation(call, *book);
  step.Commit();

  const HomeAway side = book->SideOf(line->suid);
  if (chairs[side].line) Leave(side);
  TakeChair(line, false);
  // After TakeChair, which overwrites the whole chair and would reset this to -1.
  chairs[side].turnsBefore = book->Turns;
  FillIn(*invitation);
  // Said on the line itself, since Tell skips a chair that doesn't play yet.
  line->Say(invitation);
  Advance();
}

void LiveMatch::TakeChair(const Ref<Line>& line, bool plays) {
  chairs[book->SideOf(line->suid)] = {.line = line, .plays = plays};
  line->match = Self(this);
  lastStepAt = battle.time;
}

// Nothing is sent under the match's key, but a client wants one.
void LiveMatch::FillIn(MatchTerms& terms) const {
  terms.BattleId = book->Id;
  terms.BattleKey = Line::NewKey();
  terms.BattleStatusOption = book->Start;
  terms.HomeTeam = book->Home.Team;
  terms.AwayTeam = book->Away.Team;
  terms.IsAiMatch = book->HasRival();
}

void LiveMatch::Leave(HomeAway side) {
  // Emptied before anything is told, so that Tell skips this side and TellWhoIsMissing no longer
  // sees it playing.
  const Chair left = std::exchange(chairs[side], {});
  left.line->match = nullptr;
  if (stage == Stage::Over) return Tell(Opposite(side), About<GameOutA>(SuidOf(side)));
  if (left.plays) TellWhoIsMissing(Opposite(side));
  lastStepAt = battle.time;

  // Or a match that a client can't play would be offered to it for ever.
  if (book->Turns == left.turnsBefore) return;
  // One who came back after 12 turns and leaves after 12 has returned above; leaving after 13 is
  // saved here. A chair taken at the start holds -1, so its leaving is saved too.
  Transaction step(*battle.server.archive);
  book->LastPlayed = battle.server.Now();
  step.Commit();
}

// The side given is the one that is told; the missing one is opposite. A computer opponent is
// never reported missing.
void LiveMatch::TellWhoIsMissing(HomeAway side) {
  if (book->HasRival() || chairs[Opposite(side)].plays) return;
  Tell(side, Saying<Disconnected>(&Disconnected::DisconnectedId, SuidOf(Opposite(side))));
}

void LiveMatch::LetIn(HomeAway side) {
  Tell(Opposite(side), About<ReconnectLoadingEndA>(SuidOf(side)));
  chairs[side].plays = true;
  lastStepAt = battle.time;

  const auto start = New<ReconnectGameStart>();
  start->BattleTurnInfo = WithPitchesLeft(*book->Situation);
  start->AwayPitchingCounts = book->Away.PitchingCounts();
  start->HomePitchingCounts = book->Home.PitchingCounts();
  start->AwayCurrentPitcherId = book->Away.PitcherId;
  start->HomeCurrentPitcherId = book->Home.PitcherId;
  start->CurrentShiftBasicId = book->ShiftId;
  start->CurrentPickOffCount = book->PickOffs;
  Tell(side, start);
  TellWhoIsMissing(side);
}

AliveInfo LiveMatch::NewsFor(const Line& line) const {
  const HomeAway other = Opposite(book->SideOf(line.suid));
  if (!chairs[other].plays) return {SuidOf(other), book->HasRival()};
  return {SuidOf(other), true, battle.time - chairs[other].line->heardAt};
}

// Messages.

template <class... Kinds>
void LiveMatch::HandleAs(HomeAway side, const Ref<BattleMessage>& message) {
  ((message.As<Kinds>() ? On(side, *message.As<Kinds>()) : void()), ...);
}

// One that comes at the wrong time is passed over: it may have crossed one of the server's.
void LiveMatch::Hear(Line& line, const Ref<BattleMessage>& message) {
  const HomeAway side = book->SideOf(line.suid);
  // HandleAs ignores a message of a kind not listed. One who has come back can only report that it
  // has loaded, until it is made to play.
  if (chairs[side].plays) {
    HandleAs<LoadingEndQ, GameStartQ, TurnStartQ, TurnEndQ, TurnEnd2Q, ReadyQ, ClickBaseQ, ChangeShiftQ,
             ChangePitcherSelectedQ, BuntQ, PitchingStartQ, PitchingCopyQ, SwingStartQ, HittingDataQ, CatcherBallQ,
             EmoticonQ, RematchQ, GameOutQ>(side, message);
  } else {
    HandleAs<ReconnectLoadingEndQ>(side, message);
  }
  Advance();
}

// A client that was loading has not acted on a Disconnected.
void LiveMatch::On(HomeAway side, const LoadingEndQ&) {
  if (chairs[side].hasLoaded) return;
  // Noted in any stage, because TellTheEnd holds the end back until the client has loaded.
  chairs[side].hasLoaded = true;
  Tell(side, About<LoadingEndA>(SuidOf(side)));
  if (stage != Stage::Loading) return;
  chairs[side].asked.toGoOn = true;
  TellWhoIsMissing(side);
}

void LiveMatch::On(HomeAway side, const ReconnectLoadingEndQ&) {
  if (!chairs[side].hasLoaded) {
    chairs[side].hasLoaded = true;
    chairs[side].line->Say(About<ReconnectLoadingEndA>(SuidOf(side)));
  }
}

void LiveMatch::On(HomeAway side, const GameStartQ&) {
  if (stage != Stage::Starting || chairs[side].asked.toGoOn) return;
  chairs[side].asked.toGoOn = true;
  Tell(side, About<GameStartA>(SuidOf(side)));
}

void LiveMatch::On(HomeAway side, const EmoticonQ& emoticon) {
  // MayChatter comes last, so an unknown emoticon doesn't use up the second's allowance.
  if (!Tables().emoticonTable[emoticon.EmoticonId] || !MayChatter(side)) return;
  const auto shown = About<EmoticonA>(SuidOf(side));
  shown->EmoticonId = emoticon.EmoticonId;
  TellAll(shown);
}

void LiveMatch::On(HomeAway side, const RematchQ&) {
  if (!chairs[side].knowsTheEnd || chairs[side].asked.toGoOn) return;
  Transaction step(*battle.server.archive);
  Call call = battle.CallOf(SuidOf(side));
  if (!Competition::Of(book->Mode).MayPlayAgain(call)) return;
  step.Commit();

  chairs[side].asked.toGoOn = true;
  // Each accepted request restarts the wait that Tick measures before StartRematch.
  lastStepAt = battle.time;
  TellAll(About<RematchA>(SuidOf(side)));
  // The computer can't ask, so its consent is told along with the player's.
  if (book->HasRival()) TellAll(About<RematchA>(SuidOf(Opposite(side))));
}

// Too late once the rematch has begun.
void LiveMatch::On(HomeAway side, const GameOutQ&) {
  if (stage != Stage::Over) return;
  Tell(side, About<GameOutA>(SuidOf(side)));
  Leave(side);
}

// The steps.

void LiveMatch::Enter(Stage next) {
  stage = next;
  lastStepAt = battle.time;
  // A turn's start or a summary that came early stays noted; only the consent to the old stage
  // lapses.
  for (Chair& chair : chairs.values) chair.asked.toGoOn = false;
}

void LiveMatch::Advance() {
  // It may have been given up on the game server.
  if (stage != Stage::Over && !battle.server.archive->Find<MatchBook>(Id())) Enter(Stage::Over);

  if (stage == Stage::Over) return TellTheEnd();
  // With nobody playing there is no step to wait for, and BetweenTurns lets AdvanceTurn admit one
  // who has loaded.
  if (Players().empty()) Enter(Stage::BetweenTurns);
  if (stage > Stage::Starting) return AdvanceTurn();
  if (!AllHaveAsked(&Asked::toGoOn)) return;
  if (stage == Stage::Loading) {
    TellAll(New<LoadingEndAll>());
  } else {
    TellAll(New<GameStartAll>());
  }
  Enter(stage == Stage::Loading ? Stage::Starting : Stage::BetweenTurns);
}

// A client that is loading could only go back to the title with it.
void LiveMatch::TellTheEnd() {
  for (const HomeAway side : AwayAndHome) {
    Chair& chair = chairs[side];
    if (!chair.hasLoaded || chair.knowsTheEnd) continue;
    chair.knowsTheEnd = true;
    // One who was waiting to get back in must play from now on, or Hear would pass over its
    // RematchQ and GameOutQ.
    chair.plays = true;
    chair.line->SayEnd(*battle.server.accounts.BySuid(SuidOf(side))->Kept<Seat>());
  }
}

void LiveMatch::StartRematch() {
  const HomeAway asker = Players().front();
  Transaction step(*battle.server.archive);
  Call call = battle.CallOf(SuidOf(asker));
  const Ref<MatchBook> next = OpenMatch(call, book->Mode, SuidOf(Opposite(asker)));
  step.Commit();

  book = next;
  // The chairs are taken out first because TakeChair writes into them. It seats each line by the
  // new book, where the sides may differ, and with fresh chairs everyone has to load again.
  for (const Chair& chair : std::exchange(chairs, {}).values) {
    if (chair.line) TakeChair(chair.line, true);
  }
  Enter(Stage::Loading);
  const auto rematch = New<RematchAll>();
  rematch->BattleStatusOption = book->Start;
  rematch->HomeTeam = book->Home.Team;
  rematch->AwayTeam = book->Away.Team;
  TellAll(rematch);
}

// Time.

void LiveMatch::Tick() {
  if (battle.HavePassed(1, secondBeganAt)) {
    secondBeganAt = battle.time;
    for (Chair& chair : chairs.values) chair.chatter = 0;
  }
  const bool isSound = Guard([&] {
    // The order matters: the loop can empty the chair of a line just dropped for lateness, and
    // Advance then counts only those who are left.
    DropWhoIsLate();
    for (const HomeAway side : AwayAndHome) {
      if (chairs[side].line && !chairs[side].line->IsOpen()) Leave(side);
    }
    Advance();
    // One player whose human opponent has left can't start a rematch alone.
    const bool isAgreed = stage == Stage::Over && (BothPlay() || book->HasRival()) && AllHaveAsked(&Asked::toGoOn);
    if (isAgreed && battle.HavePassed(Battles().SecondsToARematch, lastStepAt)) StartRematch();
  });
  if (isSound) return;
  // The book stands as it was last saved, and they can come back to it.
  for (const Chair& chair : std::exchange(chairs, {}).values) {
    if (chair.line) chair.line->Drop(Result::UnknownError);
  }
}

void LiveMatch::DropWhoIsLate() {
  const float seconds = stage == Stage::Loading ? Battles().SecondsToLoad : Battles().SecondsForAStep;
  if (!CanKeepOneWaiting() || !battle.HavePassed(seconds, lastStepAt)) return;
  for (const HomeAway side : Players()) {
    if (Owes(side)) chairs[side].line->Drop(Result::InvalidTime);
  }
}

// By what is due, not by what was said last: or one who talks out of turn could have the other dropped.
bool LiveMatch::Owes(HomeAway side) const {
  const Asked &own = chairs[side].asked, &others = chairs[Opposite(side)].asked;
  const bool isFielder = side == book->Fielding();
  // The other is at the door. It is kept waiting only once it has loaded, since AdvanceTurn can't
  // let it in before.
  if (!BothPlay()) return chairs[Opposite(side)].hasLoaded;
  switch (stage) {
    // A pitcher who needs relief holds up the turn, and then the fielder alone owes the change.
    case Stage::BetweenTurns: return (*book)[book->Fielding()].NeedsReliever() ? isFielder : !own.turn;
    // The fielder is due at once, the batter only after the fielder is ready.
    case Stage::Choosing: return !own.toGoOn && (isFielder || others.toGoOn);
    case Stage::Playing:
      // Not yet thrown, the fielder owes: true != false. Thrown but not copied, the batter owes:
      // false != true.
      if (pitch.isDue && !pitch.isCopied) return isFielder != pitch.isThrown;
      // After that each owes its summary, except one whose catcher alone has the ball: it waits
      // for the other.
      return !own.summary && !(pitch.isCaughtBy[side] && !pitch.isCaughtBy[Opposite(side)]);
    case Stage::Sequel: return !own.summary;
    default: return !own.toGoOn;
  }
}

std::vector<HomeAway> LiveMatch::Players() const {
  std::vector<HomeAway> players;
  std::ranges::copy_if(AwayAndHome, std::back_inserter(players), [&](HomeAway side) { return chairs[side].plays; });
  return players;
}

bool LiveMatch::MayChatter(HomeAway side) {
  constexpr int MostInASecond = 30;
  // Counted even when refused, until Tick clears it: in one second the 30th passes and the 31st
  // doesn't.
  return ++chairs[side].chatter <= MostInASecond;
}

void LiveMatch::Tell(HomeAway side, const Ref<BattleMessage>& message) {
  if (chairs[side].plays) chairs[side].line->Say(message);
}

void LiveMatch::TellAll(const Ref<BattleMessage>& message) {
  for (const HomeAway side : AwayAndHome) Tell(side, message);
}

}  // namespace LocalServer
