#include "tests/match/link/ScriptedBattle.h"

#include "core/ui/Open.h"
#include "core/util/Base62.h"
#include "engine/base/Records.h"
#include "engine/transport/Network.h"
#include "engine/transport/Socket.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "model/team/BattleTeamData.h"
#include "protocol/player/BattleConnectMessages.h"
#include "protocol/player/UserDataMessages.h"
#include "protocol/records/Ids.h"
#include "protocol/records/Money.h"
#include "protocol/records/PlayerStatus.h"
#include "protocol/records/Session.h"
#include "protocol/records/Team.h"
#include "protocol/records/User.h"
#include "tests/support/Homebound.h"
#include "ui/pairing/BattleMatchUI.h"

namespace {

constexpr char ScriptedHost[] = "scripted";
constexpr int ScriptedPort = 9;

std::string KeyOf(std::string_view sixteenLetters) { return G::Util::Base62::ToBase62(AsBytes(sixteenLetters)); }
std::string EntryKey() { return KeyOf("the common key.."); }

Ref<Zez::UserSlimInfo> SideWith(const Zez::Team& team, int64_t suid) {
  const auto side = New<Zez::UserSlimInfo>(Zez::UserSlimInfo{.Suid = suid,
                                                             .Nickname = "Marlowe",
                                                             .PhotoUrl = "PicId:1",
                                                             .UniformId = 1,
                                                             .UniformLogoId = 1,
                                                             .Country = "NZ",
                                                             .StadiumBasicId = 1,
                                                             .UserRecord = New<Zez::UserRecord>()});
  side->BattleTeam = New<Zez::BattleTeam>(Clone(Zez::BattleTeam{team.Decks[0], team.Batters, team.Pitchers}));
  for (const Ref<Zez::Pitcher>& card : side->BattleTeam->Pitchers) card->PitchingCount = 500;
  return side;
}

}  // namespace

Ref<ScriptedBattle> ScriptedBattle::Behind(LocalServer::Server& server) {
  using namespace ZezGame;
  const auto battle = New<ScriptedBattle>();
  battle->door = Network::Current().ServeSockets(ScriptedHost, ScriptedPort, {battle, &ScriptedBattle::OnCaller});
  battle->player = UserData::Instance()->Suid;

  LocalServer::Transaction undone(*server.archive);
  LocalServer::Call call{server, Clock::Current().utc, server.accounts.BySuid(battle->player)};
  const Ref<Zez::Team> team = call.Ask<UserDataLoadReq>()->Team;
  ZezBattle::BattleMatch& terms = *(battle->terms = New<ZezBattle::BattleMatch>());
  terms.BattleKey = KeyOf("the match's key.");
  terms.BattleStatusOption = New<Zez::BattleStatusOption>(Zez::BattleStatusOption{1, 9, 8, 7, 1});
  terms.AwayTeam = SideWith(*team, battle->player);
  terms.HomeTeam = SideWith(*team, Opponent);
  battle->saved = New<ZezBattle::ReconnectGameStart>();
  battle->saved->AwayCurrentPitcherId = battle->saved->HomeCurrentPitcherId =
      UserDeckInfo(*team->Decks[0]).GetStartingPitcherBasicID();

  server.Instead<BattleConnectReq>([&self = *battle](auto&, auto&, BattleConnectRes& answer) {
    self.isRejoining = false;
    answer.BattleHost = ScriptedHost;
    answer.BattlePort = ScriptedPort;
    answer.BattleKey = EntryKey();
  });
  server.Instead<GameReconnectReq>([&self = *battle](auto&, auto&, GameReconnectRes& answer) {
    answer.IsReconnectable = self.isRejoining = self.rejoins-- > 0;
    answer.Host = ScriptedHost;
    answer.Port = ScriptedPort;
    answer.Key = EntryKey();
    answer.BattleMode = Zez::BattleMode::Crestmark;
  });
  return battle;
}

void ScriptedBattle::OnCaller(Ref<Socket> caller) {
  Disconnect();
  KeyChain.Set(KeyIndex::Common, EntryKey());
  KeyChain.Reset(KeyIndex::Remote);
  Accept(wire = caller);
}

void ScriptedBattle::Say(const Message& message) {
  const Message copy = ZezBattle::Messages.Unpack(ZezBattle::Messages.Pack(message));
  if (tamper(copy)) SayAsItIs(copy);
}

void ScriptedBattle::SayBytes(ByteView payload) {
  Send(payload, KeyChain.Get(KeyIndex::Remote) ? KeyIndex::Remote : KeyIndex::Common);
}

int ScriptedBattle::TimesHeard(ZezBattle::ProtocolId kind) const {
  return std::ranges::count(heard, kind, [](const auto& entry) { return entry.first; });
}

Ref<ZezBattle::GameEnd> ScriptedBattle::End() const {
  using namespace ZezBattle;
  const auto result = New<GameEndResult>(GameEndResult{.WinTeam = HomeAway::Away,
                                                       .MyRewardGold = 100,
                                                       .MyRewardStar = 7,
                                                       .MyRewardTrophy = 40,
                                                       .Money = New<Zez::Money>(),
                                                       .Score = {3, 1},
                                                       .ClassId = Zez::UserClass(1),
                                                       .PreClassId = Zez::UserClass(1),
                                                       .Trophy = 40,
                                                       .TrophyNoLimit = 40,
                                                       .UserRecord = New<Zez::UserRecord>(Zez::UserRecord{.Win = 1})});
  result->PlayerXpList.Add(New<Zez::PlayerXp>(Zez::PlayerXp{.BasicId = 100001, .CurrentXp = 85}));
  return Made<GameEnd>(&GameEnd::GameEndResult, result);
}

bool ScriptedBattle::OnProcess(ByteView payload, KeyIndex slot) {
  using namespace ZezBattle;
  const Message message = Messages.Unpack(payload);
  heard.emplace_back(message->ProtocolId, slot);
  switch (message->ProtocolId) {
    case ProtocolId::AuthQ: Welcome(); break;
    case ProtocolId::AliveQ:
      Say(Made<AliveA>(&AliveA::AliveInfo, New<Zez::AliveInfo>(Zez::AliveInfo{Opponent, true})));
      break;
    case ProtocolId::TryLeaveQ: Say(Made<TryLeaveA>(&TryLeaveA::IsOk, true)); break;
    case ProtocolId::GameOutQ: Say(Made<GameOutA>(&GameOutA::Suid, player)); break;
    case ProtocolId::LoadingEndQ:
      Say(New<LoadingEndA>());
      Say(New<LoadingEndAll>());
      break;
    case ProtocolId::ReconnectLoadingEndQ:
      Say(Made<ReconnectLoadingEndA>(&ReconnectLoadingEndA::Suid, player));
      Say(saved);
      break;
    case ProtocolId::GameStartQ: Say(New<GameStartAll>()); break;
    case ProtocolId::TurnEndQ: CloseTurn<TurnEndAll>(message.As<TurnEndQ>()->BattleTurnInfo); break;
    case ProtocolId::TurnEnd2Q: CloseTurn<TurnEnd2All>(message.As<TurnEnd2Q>()->BattleTurnInfo); break;
    default: PlayAlong(message);
  }
  return true;
}

void ScriptedBattle::Welcome() {
  using namespace ZezBattle;
  const std::string key = KeyOf("the remote key..");
  Say(Made<AuthA>(&AuthA::RemoteKey, key));
  KeyChain.Set(KeyIndex::Remote, key);
  if (isRejoining) {
    const auto invitation = New<Reconnect>();
    static_cast<MatchTerms&>(*invitation) = *terms;
    invitation->ProtocolId = ProtocolId::Reconnect;
    Say(invitation);
  } else if (pairs) {
    Say(terms);
  }
}

// He looks at the player's own match to know whose turn it is.
void ScriptedBattle::PlayAlong(const Message& message) {
  using namespace ZezBattle;
  const bool isPerson = !terms->IsAiMatch, pitches = isPerson && Game().IsMyAttack();
  switch (message->ProtocolId) {
    case ProtocolId::TurnStartQ: {
      const auto start = Made<TurnStartAll>(&TurnStartAll::IsBotPlay, !isPerson);
      for (int count = 0; count < 30; ++count) start->RandomSeeds.Add(App::Current().random.Range(0, INT32_MAX));
      Say(start);
      if (pitches) Say(Made<ReadyA>(&ReadyA::Suid, Opponent));
      break;
    }
    case ProtocolId::ReadyQ: {
      Say(Made<ReadyA>(&ReadyA::Suid, player));
      Say(New<ReadyAll>());
      if (!pitches) break;
      const auto pitch = Made<PitchingStartA>(&Pitch::BallId, Game().GetNowPitcher()->BadBallId());
      pitch->BallSpeed = 80;
      pitch->ArrivePosY = 0.75f;
      pitch->SpotX = pitch->SpotY = 50;
      pitch->PitchingTiming = Zez::PitchingTiming::Pitching;
      Say(pitch);
      break;
    }
    case ProtocolId::PitchingStartQ:
      if (isPerson) Say(New<PitchingCopyA>());
      break;
    case ProtocolId::CatcherBallQ:
      if (isPerson && !pitches && swing) {
        Say(New<SwingStartA>());
        Say(swing);
      } else if (isPerson) {
        Say(New<CatcherBallA>());
      }
      break;
    case ProtocolId::ClickBaseQ: {
      const auto click = Made<ClickBaseA>(&ClickBaseA::Base, message.As<ClickBaseQ>()->Base);
      click->HomeAway = message.As<ClickBaseQ>()->HomeAway;
      click->IsAllowed = true;
      Say(click);
      break;
    }
    case ProtocolId::ChangePitcherSelectedQ:
      Say(Made<ChangePitcherSelectedA>(&ChangePitcherSelectedA::PitcherId,
                                       message.As<ChangePitcherSelectedQ>()->PitcherId));
      break;
    default: break;
  }
}

template <class Answer>
void ScriptedBattle::CloseTurn(const Ref<ZezBattle::BattleTurnInfo>& summary) {
  Say(Made<Answer>(&Answer::BattleTurnInfo, lastSummary = summary));
  if (endsWithThisTurn || summary->SceneChangeType == ZezBattle::SceneChangeType::GameEnd) Say(End());
}

// The fixture.

void ScriptedBattleTest::Prepare() { battle = ScriptedBattle::Behind(*server); }
void ScriptedBattleTest::Search() { Open<BattleMatchUI>()->SetMatching(); }
int ScriptedBattleTest::Boxes() { return std::ssize(UI().GetPopupComponents<DefaultPopupUI>()); }

bool ScriptedBattleTest::Await(const std::function<bool()>& done, float seconds) {
  for (const TimeSpan limit = app.clock.realTime + Clock::Span(seconds); !done(); app.Frame(Clock::Span(0.1f))) {
    if (app.clock.realTime >= limit) return false;
  }
  return true;
}

void ScriptedBattleTest::EnterMatch() {
  Search();
  ASSERT_TRUE(
      Await([this] { return battle->TimesHeard(ZezBattle::ProtocolId::TurnStartQ) > 0 && Game().IsTurnStart; }));
}

void ScriptedBattleTest::StartRejoin() {
  battle->rejoins = 1;
  ControllerManager::Instance()->ReturnToTitle();
  const Ref<Homebound> person = Homebound::Sit();
  const int before = battle->TimesHeard(ZezBattle::ProtocolId::AuthQ);
  ASSERT_TRUE(Await([&] { return battle->TimesHeard(ZezBattle::ProtocolId::AuthQ) > before; }));
  person->object->Destroy();
}

void ScriptedBattleTest::ExpectToGetHome(float seconds) {
  const Ref<Homebound> person = Homebound::Sit();
  person->buttons.push_back("btnTryLeave");
  EXPECT_TRUE(Await(Homebound::IsHome, seconds)) << "Stuck " << Homebound::Whereabouts();
  person->object->Destroy();
}
