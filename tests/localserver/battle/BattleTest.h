// Scripted peers at the battle server, and the steps of a match.
#pragma once

#include "localserver/battle/BattleServer.h"
#include "localserver/features/club/Club.h"
#include "localserver/features/league/LeagueStanding.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Chance.h"
#include "protocol/club/ConfrontationMessages.h"
#include "tests/localserver/battle/Peer.h"

namespace Scripted {

inline ChangeShiftQ Shifting(int32_t shiftId) {
  ChangeShiftQ change;
  change.ShiftId = shiftId;
  return change;
}

class BattleTest : public LocalServerTest {
 protected:
  using Peers = std::vector<Ref<Peer>>;
  using Change = std::function<void(BattleTurnInfo&)>;

  Ref<Peer> NewPeer(uint64_t seed = 1) {
    const Ref<Peer> peer = Peer::Make(*server);
    Kept<LocalServer::Luck>(peer)->Seed = seed;
    return peer;
  }

  // At the head of a club of its own, for the matches of the club league.
  Ref<Peer> NewClubPeer(uint64_t seed = 1) {
    const Ref<Peer> peer = NewPeer(seed);
    peer->mode = BattleMode::Club;
    Behind(peer, [&](LocalServer::Call& call) { FoundClub(call, ClubNameFor(peer)); });
    return peer;
  }
  static std::string ClubNameFor(const Ref<Peer>& peer) { return Format("Owls{0}", peer->phone.suid); }
  void Behind(const Ref<Peer>& peer, const std::function<void(LocalServer::Call&)>& change) {
    LocalServer::Transaction step(*server->archive);
    LocalServer::Call call{*server, app.clock.utc, server->accounts.BySuid(peer->phone.suid)};
    change(call);
    step.Commit();
  }

  template <class T>
  Ref<T> Kept(const Ref<Peer>& peer) {
    return server->accounts.BySuid(peer->phone.suid)->Kept<T>();
  }
  int64_t GoldOf(const Ref<Peer>& peer) { return server->accounts.BySuid(peer->phone.suid)->Wallet->AllGold(); }
  // For a club it is told by the points, so of a few games without three draws.
  UserRecord RecordOf(const Ref<Peer>& peer) {
    if (peer->mode == BattleMode::Crestmark) return *Kept<LocalServer::LeagueStanding>(peer)->Record;
    ConfrontationRecordRes told;
    Behind(peer, [&](LocalServer::Call& call) { told = *call.Ask<ConfrontationRecordReq>(); });
    const auto isOwn = [&](const auto& record) { return record->Suid == peer->phone.suid; };
    const ConfrontationRecord own = *told.Records.Find(isOwn);
    const int32_t won = own.Score / 3, drawn = own.Score % 3;
    return {.Win = won, .Draw = drawn, .Lose = own.PlayCount - won - drawn};
  }
  int GamesOf(const Ref<Peer>& peer) { return RecordOf(peer).Win + RecordOf(peer).Draw + RecordOf(peer).Lose; }
  int MatchesKept() { return server->archive->Ids<LocalServer::MatchBook>().size(); }

  // In long frames.
  void Wait(float seconds) {
    for (float left = seconds; left > 0; left -= 0.1f) app.Frame(Clock::Span(0.1f));
  }

  template <class Question, class Answer>
  static void Pass(const Peers& peers) {
    for (const Ref<Peer>& peer : peers) peer->Say<Question>();
    for (const Ref<Peer>& peer : peers) EXPECT_TRUE(peer->Await<Answer>()) << ToText(Answer::MessageKind);
  }

  // From the entry, or from the announcement, to where the first turn can start.
  static void Begin(const Peers& peers) {
    for (const Ref<Peer>& peer : peers) peer->Enter();
    for (const Ref<Peer>& peer : peers) EXPECT_TRUE(peer->Await<BattleMatch>(11));
    Load(peers);
  }
  static void Load(const Peers& peers) {
    Pass<LoadingEndQ, LoadingEndAll>(peers);
    Pass<GameStartQ, GameStartAll>(peers);
    Forget(peers);
  }
  static void Forget(const Peers& peers) {
    for (const Ref<Peer>& peer : peers) peer->News();
  }

  static void GetReady(const Peers& peers) {
    Pass<TurnStartQ, TurnStartAll>(peers);
    Pass<ReadyQ, ReadyAll>(peers);
    Forget(peers);
  }

  static TurnEndQ EndOf(const Ref<Peer>& peer, const Change& change = {}) {
    TurnEndQ end;
    end.BattleTurnInfo = peer->Summary();
    end.BattleTurnInfo->SceneChangeType = SceneChangeType::None;
    if (change) change(*end.BattleTurnInfo);
    return end;
  }

  // Up to where the batter has been sent the pitch.
  static void Throw(const Peers& peers) {
    GetReady(peers);
    for (const Ref<Peer>& peer : peers) {
      if (peer->Fields()) peer->Say(Peer::Fastball());
    }
    Forget(peers);
  }

  static void PlayTurn(const Peers& peers, const Change& change = {}) {
    Throw(peers);
    for (const Ref<Peer>& peer : peers) peer->Say(EndOf(peer, change));
    for (const Ref<Peer>& peer : peers) EXPECT_TRUE(peer->Await<TurnEndAll>());
  }

  // With the runs of that side first.
  static Change FinalScore(HomeAway side, int own, int others) {
    return [=](BattleTurnInfo& summary) {
      summary.SceneChangeType = SceneChangeType::GameEnd;
      summary.Score[16 + +side] = own;
      summary.Score[17 - +side] = others;
    };
  }

  // The result of the first of them, whose runs come first.
  static Ref<GameEndResult> Finish(const Peers& peers, int own, int others) {
    PlayTurn(peers, FinalScore(peers[0]->side, own, others));
    for (const Ref<Peer>& peer : peers) EXPECT_TRUE(peer->Await<GameEnd>());
    for (const Ref<Peer>& peer : peers) peer->Say<GameEndReceived>();
    return peers[0]->results.back();
  }
};

// Two people, before their first turn.
class PairTest : public BattleTest {
 protected:
  PairTest() { Meet(); }

  void Meet() {
    both = {NewPeer(), NewPeer()};
    for (const Ref<Peer>& peer : both) Kept<LocalServer::Collection>(peer)->Find(200001)->IsUniqueSkillActived = true;
    Begin(both);
    home = both[both[0]->side != HomeAway::Home];
    away = both[both[0]->side == HomeAway::Home];
  }

  Peers both;
  Ref<Peer> home, away;  // Home fields first.
};

}  // namespace Scripted
