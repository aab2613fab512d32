/*
 * Plays the client's part in a battle over a socket. Enter and StartAgain get host, port and key
 * by phone, Dial connects, and the claim that follows is answered with AuthA, which brings the key
 * for the rest of the talk. What arrives passes through OnBytes, which cuts it into messages, then
 * Note, which keeps side, situation and results, and then, for a peer that plays by itself, Play,
 * whose answers leave through Send. Play decides by what Note has just stored, so that order
 * matters. Await and News run the app's frames while they wait for messages.
 */
#include "tests/localserver/battle/Peer.h"

#include "protocol/club/ConfrontationMessages.h"
#include "protocol/economy/RewardBoxMessages.h"

namespace Scripted {

Ref<Peer> Peer::Make(LocalServer::Server& server) {
  const auto peer = New<Peer>(server.GameUrl());
  peer->phone.SignIn();
  SettleAccount(server, peer->phone.suid);
  App::Current().During(Phase::Frame, {peer, &Peer::Beat});
  return peer;
}

void Peer::Enter() {
  if (mode == BattleMode::Club) {
    const auto entrance = phone.Ask(ConfrontationEnterReq());
    // A failed ASSERT returns from Enter alone. Nothing is dialled then, and the test goes on with
    // the connection the peer had.
    ASSERT_EQ(entrance->Result, Result::OK);
    Dial(entrance->Host, entrance->Port, entrance->Key);
  } else {
    const auto entrance = phone.Ask(BattleConnectReq());
    ASSERT_EQ(entrance->Result, Result::OK);
    Dial(entrance->BattleHost, entrance->BattlePort, entrance->BattleKey);
  }
  Say(Claim());
}

bool Peer::StartAgain() {
  if (socket) Hang();
  phone.SignIn();
  phone.Ask(CrestmarkRewardBoxInfoReq());
  phone.Ask(UserDataLoadReq());
  // Asked last, because an end that both loads have already brought is no longer offered.
  const auto offer = phone.Ask(GameReconnectReq());
  if (!offer->IsReconnectable) return false;
  // Before the claim is sent, since the mode picks the set of messages that packs it.
  mode = offer->BattleMode;
  Dial(offer->Host, offer->Port, offer->Key);
  Say(Claim());
  return true;
}

void Peer::Dial(const std::string& host, int port, const std::string& key) {
  // One key for each slot: none for 0, the entrance's for 1, and for 2 none until AuthA brings it.
  keys = {std::nullopt, G::Util::XXTea(key), std::nullopt};
  heard.clear();
  // The rest of a frame from the old connection would shift every frame of the new one.
  unread.clear();
  socket = Network::Current().Connect(host, port);
  socket->onReceived = {this, &Peer::OnBytes};
}

AuthQ Peer::Claim() const {
  AuthQ claim;
  claim.AccountPass = phone.accountId;
  claim.Suid = phone.suid;
  return claim;
}

void Peer::Send(const Said& message) {
  if (meddle && !meddle(message)) return;
  // The heartbeat goes without a key, AuthQ and TryLeaveQ under the entrance's key, and the rest
  // under the one from AuthA.
  const int slot = message.As<AliveQ>() ? 0 : message.As<AuthQ>() || message.As<TryLeaveQ>() ? 1 : 2;
  socket->Send(FrameOf(Set().Pack(message), slot));
}

Bytes Peer::FrameOf(ByteView payload, int slot) const {
  Bytes frame = keys[slot] ? *keys[slot]->Encrypt(payload) : Bytes(payload.begin(), payload.end());
  // The length counts its own header of three bytes and is taken after encryption. It goes low
  // byte first: 300 bytes make 303, written as 0x2F 0x01, and then the slot.
  const size_t length = frame.size() + 3;
  frame.insert(frame.begin(), {uint8_t(length), uint8_t(length >> 8), uint8_t(slot)});
  return frame;
}

void Peer::Beat() {
  if (hasHeartbeat && IsConnected() && keys[2] && Clock::Current().frame % 10 == 0) Say<AliveQ>();
}

void Peer::OnBytes(ByteView bytes) {
  unread.insert(unread.end(), bytes.begin(), bytes.end());
  while (unread.size() >= 3) {
    const size_t length = unread[0] | unread[1] << 8;
    // The rest of this frame is still to come. What is here stays in unread for the next call.
    if (length > unread.size()) return;
    const ByteView payload = ByteView(unread).subspan(3, length - 3);
    const auto& key = keys.at(unread[2]);
    const Said message = Set().Unpack(key->Decrypt(payload).value_or(Bytes(payload.begin(), payload.end())));
    // Only now, since payload is a view into unread.
    unread.erase(unread.begin(), unread.begin() + length);
    Note(message);
    if (playsByItself) Play(message);
  }
}

void Peer::Note(const Said& message) {
  if (const auto alive = message.As<AliveA>()) return void(lastAlive = alive->AliveInfo);
  heard.push_back(message);

  const auto begin = [&](const UserSlimInfo& home, const BattleStatusOption& start) {
    side = home.Suid == phone.suid ? HomeAway::Home : HomeAway::Away;
    balls = start.StartBallCount;
    strikes = start.StartStrikeCount;
    // A match begins at rotation 16 with the bases full, and EndTurn takes 17 as the last. Score
    // is indexed by the rotation, so it needs an entry for each.
    situation = {.Base1Runner = 9, .Base2Runner = 8, .Base3Runner = 7, .RotationCount = 16};
    situation.BallCount = balls;
    situation.StrikeCount = strikes;
    situation.Score = List<int32_t>::OfSize(24);
    waiting = Waiting::ForNothing;
  };
  if (const auto welcome = message.As<AuthA>()) keys[2].emplace(std::string(welcome->RemoteKey));
  if (const auto terms = message.As<MatchTerms>()) begin(*terms->HomeTeam, *terms->BattleStatusOption);
  if (const auto rematch = message.As<RematchAll>()) begin(*rematch->HomeTeam, *rematch->BattleStatusOption);
  // A copy, because the message stays in heard, where a test may still look at it.
  if (const auto start = message.As<ReconnectGameStart>()) situation = Clone(*start->BattleTurnInfo);
  if (const auto end = message.As<TurnEndAll>()) situation = Clone(*end->BattleTurnInfo);
  if (const auto end = message.As<GameEnd>()) results.push_back(end->GameEndResult);
  if (const auto end = message.As<ZezClubBattle::GameEnd>()) clubResults.push_back(end->GameEndResult);
}

void Peer::Play(const Said& message) {
  using enum ZezBattle::ProtocolId;
  switch (message->ProtocolId) {
    case BattleMatch:
    case RematchAll: return Say<ZezBattle::LoadingEndQ>();
    case Reconnect: return Say<ZezBattle::ReconnectLoadingEndQ>();
    case LoadingEndAll: return Say<ZezBattle::GameStartQ>();
    case GameStartAll:
    case ReconnectGameStart:
    case ChangePitcherSelectedA: return Say<ZezBattle::TurnStartQ>();
    case TurnStartAll:
      isAlone = message.As<ZezBattle::TurnStartAll>()->IsBotPlay;
      // Drawn from the seed in the message, so that two peers who are told the same seed report
      // the same end: 6 gives a run, 7 an out.
      scores = message.As<ZezBattle::TurnStartAll>()->RandomSeeds[0] % 3 == 0;
      waiting = Waiting::ToBeReady;
      // The fielding side is ready first, and the batting side answers its ReadyA below. Who plays
      // alone has no answer to wait for.
      if (isAlone || Fields()) Say<ZezBattle::ReadyQ>();
      return;
    case ReadyA:
      if (!Fields() && message.As<AboutPlayer>()->Suid != phone.suid) Say<ZezBattle::ReadyQ>();
      return;
    case ReadyAll:
      waiting = Waiting::ForTheCatch;
      if (isAlone) return EndTurn();
      if (Fields()) Say(Fastball());
      return;
    case ClickBaseA:
      if (message.As<ZezBattle::ClickBaseA>()->IsAllowed && !Fields()) EndTurn();  // A pick-off.
      return;
    case PitchingStartA: Say<ZezBattle::PitchingCopyQ>(); [[fallthrough]];
    case PitchingCopyA: return Say<ZezBattle::CatcherBallQ>();
    case CatcherBallA: return EndTurn();
    case Disconnected:
      // The other's part won't come any more, so the peer takes the step it was waiting to take.
      // Between turns there is none.
      isAlone = true;
      if (waiting == Waiting::ToBeReady) Say<ZezBattle::ReadyQ>();
      if (waiting == Waiting::ForTheCatch) EndTurn();
      return;
    case TurnEndAll:
      if (situation.SceneChangeType != SceneChangeType::GameEnd) Say<ZezBattle::TurnStartQ>();
      return;
    case GameEnd: return Say<ZezBattle::GameEndReceived>();
    default: return;
  }
}

void Peer::EndTurn() {
  // Before anything is sent, so that a Disconnected that comes later doesn't end the same turn
  // twice.
  waiting = Waiting::ForNothing;
  TurnEndQ end;
  BattleTurnInfo& next = *(end.BattleTurnInfo = Summary());
  next.SceneChangeType = SceneChangeType::None;
  next.BallCount = balls;
  next.StrikeCount = strikes;
  ++(scores ? next.Score[next.RotationCount] : next.OutCount);
  // The third out in rotation 16 changes sides: rotation 17, no outs. In 17 it ends the game, and
  // then the rotation stays and the three outs are told.
  if (next.OutCount >= 3) {
    const bool isLast = next.RotationCount >= 17;
    next.SceneChangeType = isLast ? SceneChangeType::GameEnd : SceneChangeType::AttackRotation;
    next.RotationCount += !isLast;
    next.OutCount = isLast ? 3 : 0;
  }
  Say(end);
}

std::string Peer::News() {
  for (int i = 0; i < 3; ++i) App::Current().Frame();
  std::string kinds;
  for (const Said& message : std::exchange(heard, {}))
    kinds += (kinds.empty() ? "" : " ") + ToText(message->ProtocolId);
  return kinds;
}

Ref<BattleTurnInfo> Peer::Summary() const {
  const auto summary = New<BattleTurnInfo>(Clone(situation));
  summary->PitchingCount = New<PitcherPitchingCount>();
  return summary;
}

PitchingStartQ Peer::Fastball() {
  PitchingStartQ pitch;
  pitch.BallId = Tables().pitchingBallTable.All()[0]->PitchingBallId;
  pitch.BallSpeed = 90;
  pitch.ArrivePosY = 0.8f;
  pitch.PitchingTiming = PitchingTiming::Perfect;
  return pitch;
}

}  // namespace Scripted
