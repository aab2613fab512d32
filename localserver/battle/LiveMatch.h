// A match while somebody is connected to it. It lets the clients pass each step together, relays what they play, and
// never lets one keep the other waiting. What must outlast it stands in its book.
#pragma once

#include <vector>

#include "localserver/battle/Line.h"
#include "protocol/battle/PlayMessages.h"

namespace LocalServer {

class LiveMatch : public Object {
 public:
  LiveMatch(BattleServer& battle, Ref<MatchBook> book) : battle(battle), book(std::move(book)) {}

  void Announce(const Ref<ZezBattle::BattleMatch>& announcement, const std::vector<Ref<Line>>& lines);
  void Rejoin(const Ref<Line>& line);
  void Hear(Line& line, const Ref<BattleMessage>& message);
  void Tick();

  int32_t Id() const { return book->Id; }
  bool CanKeepOneWaiting() const {
    return stage != Stage::Over && chairs[HomeAway::Away].line && chairs[HomeAway::Home].line;
  }
  bool IsDeserted() const { return !chairs[HomeAway::Away].line && !chairs[HomeAway::Home].line; }
  // Of its opponent.
  AliveInfo NewsFor(const Line& line) const;

 private:
  enum class Stage {
    Loading,
    Starting,
    BetweenTurns,
    Choosing,  // From a turn's start until both are ready.
    Playing,   // The pitch, or a pick-off.
    Sequel,    // The walk or the change of sides that follows a call.
    Over
  };

  // What a client has said and has not been answered.
  struct Asked {
    bool toGoOn = false;  // With the stage: it has loaded, has started, is ready, or wants a rematch.
    Ref<ZezBattle::TurnStartQ> turn;
    Ref<ZezBattle::BattleTurnInfo> summary;
    bool isSequel = false;
    List<Ref<Item>> usedItems;
  };

  struct Chair {
    Ref<Line> line;
    bool hasLoaded = false;
    bool plays = false;  // One who has come back waits for a turn's start.
    bool knowsTheEnd = false;
    int32_t turnsBefore = -1;  // Of one who has come back: those that had been played by then.
    Asked asked;
    int chatter = 0;  // In this second.
  };

  // Each of these is relayed once in a turn.
  struct Pitch {
    bool isDue = false, isThrown = false, isCopied = false, isSwungAt = false, isHit = false;
    BySide<bool> isCaughtBy;
  };

  // LiveMatch.cpp: who is there, and the steps around the turns.
  void TakeChair(const Ref<Line>& line, bool plays);
  void FillIn(ZezBattle::MatchTerms& terms) const;
  template <class... Kinds>
  void HandleAs(HomeAway side, const Ref<BattleMessage>& message);
  void Advance();
  void Enter(Stage next);
  void Leave(HomeAway side);
  void TellWhoIsMissing(HomeAway side);
  void LetIn(HomeAway side);
  void TellTheEnd();
  void StartRematch();
  void DropWhoIsLate();
  bool Owes(HomeAway side) const;

  void On(HomeAway side, const ZezBattle::LoadingEndQ&);
  void On(HomeAway side, const ZezBattle::ReconnectLoadingEndQ&);
  void On(HomeAway side, const ZezBattle::GameStartQ&);
  void On(HomeAway side, const ZezBattle::EmoticonQ& emoticon);
  void On(HomeAway side, const ZezBattle::RematchQ&);
  void On(HomeAway side, const ZezBattle::GameOutQ&);

  // LiveMatchTurns.cpp
  void AdvanceTurn();
  void OpenTurn();
  void CloseTurn();
  Ref<ZezBattle::BattleTurnInfo> BindingSummary();
  void SpendPitch();
  void AnswerSummary(HomeAway side, Ref<ZezBattle::BattleTurnInfo> binding, List<Ref<Item>> stacks);
  void TakeSummary(HomeAway side, Asked told);
  Ref<ZezBattle::BattleTurnInfo> WithPitchesLeft(ZezBattle::BattleTurnInfo summary) const;
  bool MayPlay(HomeAway side, Stage during, bool asFielder) const;

  void On(HomeAway side, const ZezBattle::TurnStartQ& start);
  void On(HomeAway side, const ZezBattle::TurnEndQ& end);
  void On(HomeAway side, const ZezBattle::TurnEnd2Q& end);
  void On(HomeAway side, const ZezBattle::ReadyQ&);
  void On(HomeAway side, const ZezBattle::ClickBaseQ& click);
  void On(HomeAway side, const ZezBattle::ChangeShiftQ& change);
  void On(HomeAway side, const ZezBattle::ChangePitcherSelectedQ& change);
  void On(HomeAway side, const ZezBattle::BuntQ& stance);
  void On(HomeAway side, const ZezBattle::PitchingStartQ& thrown);
  void On(HomeAway side, const ZezBattle::PitchingCopyQ&);
  void On(HomeAway side, const ZezBattle::SwingStartQ&);
  void On(HomeAway side, const ZezBattle::HittingDataQ& swing);
  void On(HomeAway side, const ZezBattle::CatcherBallQ&);

  int64_t SuidOf(HomeAway side) const { return (*book)[side].Team->Suid; }
  bool BothPlay() const { return chairs[HomeAway::Away].plays && chairs[HomeAway::Home].plays; }
  std::vector<HomeAway> Players() const;
  // False without players.
  template <class Member>
  bool AllHaveAsked(Member Asked::*what) const {
    const std::vector<HomeAway> players = Players();
    return !players.empty() &&
           std::ranges::all_of(players, [&](HomeAway side) { return bool(chairs[side].asked.*what); });
  }
  // A flood would overflow the other client's buffer.
  bool MayChatter(HomeAway side);
  // Only to those who play.
  void Tell(HomeAway side, const Ref<BattleMessage>& message);
  void TellAll(const Ref<BattleMessage>& message);

  BattleServer& battle;
  Ref<MatchBook> book;
  BySide<Chair> chairs;
  Stage stage = Stage::BetweenTurns;
  Pitch pitch;
  TimeSpan lastStepAt, secondBeganAt;
};

}  // namespace LocalServer
