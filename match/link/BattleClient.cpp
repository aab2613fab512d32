// The connection, and all that is sent.
#include "match/link/BattleClient.h"

#include "app/global/Global.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/CommonDefine.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "match/items/InGameConsumableUI.h"
#include "match/link/BattleSession.h"
#include "match/link/TurnSummary.h"
#include "match/pitch/Pitcher.h"
#include "match/play/DefenceManager.h"
#include "model/team/BattleTeamData.h"
#include "protocol/battle/PlayMessages.h"
#include "protocol/battle/TurnMessages.h"

namespace ZezBattle {
namespace {

constexpr TimeSpan BetweenEmoticons{TimeSpan::TicksPerSecond};

KeyIndex SlotFor(ProtocolId kind) {
  if (kind == ProtocolId::AliveQ) return KeyIndex::None;
  return kind == ProtocolId::AuthQ || kind == ProtocolId::TryLeaveQ ? KeyIndex::Common : KeyIndex::Remote;
}

}  // namespace

BattleClient::BattleClient(const Ref<BattleSession>& session, const MessageSet& messages)
    : session(session), messages(messages), remainTime(BetweenEmoticons) {
  AutoProcess = false;
}

void BattleClient::OnConnect(int error) {
  if (error != 0) return;
  Global::Instance()->tcpClient = Ref<BattleClient>(this, life);
  ConnectCallback();
  Global::Instance()->StartAlive({this, &BattleClient::SendAlive});
}

void BattleClient::OnDisconnect() {
  if (const Ref<Global> global = Global::Instance()) global->StopAlive();
  DisconnectCallback();
}

void BattleClient::ForgetMatch() {
  inGame = nullptr;
  isGameEnd = sendClickBase = hasSentSummary = false;
}

void BattleClient::Send(const Ref<Protocol>& message) {
  const KeyIndex slot = SlotFor(message->ProtocolId);
  // The account's id must not travel in the clear.
  if (slot == KeyIndex::Common && !KeyChain.Get(slot)) return Disconnect();
  if (message.As<TryLeaveQ>() || message.As<GameOutQ>() || message.As<LoadingEndQ>()) session->ExpectNextStep();
  TcpClient::Send(messages.Pack(message), slot);
}

void BattleClient::SendAlive() { Send<AliveQ>(); }
void BattleClient::SendLoadingEndQ() { Send<LoadingEndQ>(); }
void BattleClient::SendReconnectLoadingEnd() { Send<ReconnectLoadingEndQ>(); }
void BattleClient::SendGameStartQ() { Send<GameStartQ>(); }
void BattleClient::SendReadyQ() { Send<ReadyQ>(); }
void BattleClient::SendSwingStartQ() { Send<SwingStartQ>(); }
void BattleClient::SendCatcherBallQ() { Send<CatcherBallQ>(); }

// A turn.

void BattleClient::SendTurnStartQ(const std::vector<ApplySkill>& skills) {
  const auto message = New<TurnStartQ>();
  message->ApplySkills = List<ApplySkill>::Empty();
  for (const ApplySkill& skill : skills) message->ApplySkills.Add(skill);
  message->CurrentShiftBasicId = Game().GetDefenceTeam()->currentShiftBasicId;
  message->CurrentPickOffCount = Game().m_data.m_pickOffCount;
  Send(message);
}

void BattleClient::SendPitchingStartQ() {
  const CurrentPitch& pitch = ThePitch();
  const auto& [point, spotX, spotY] = pitch.pitchingArrive;
  const auto message = New<PitchingStartQ>();
  message->BallId = pitch.ballData->PitchingBallId;
  message->BallSpeed = InGame().pitcher->BallSpeed;
  message->SpotX = spotX;
  message->SpotY = spotY;
  message->ArrivePosX = point.x;
  message->ArrivePosY = point.y;
  message->ArrivePosZ = point.z;
  message->IsBadBall = pitch.IsBadBall;
  message->PitchingTiming = pitch.PitchTiming;
  Send(message);
}

void BattleClient::SendBuntQ(bool active) {
  const auto message = New<BuntQ>();
  message->IsActive = active;
  Send(message);
}

void BattleClient::SendHittingDataQ(const ZezBattleCommon::HittingDataQ& data) {
  const auto message = New<HittingDataQ>();
  message->BallData = data.BallData.value_or(HittingBallData{});
  message->SwingBallZ = data.SwingBallZ;
  message->SwingTiming = data.SwingTiming;
  message->HitSpot = data.HitSpot;
  message->IsBunt = data.IsBunt;
  message->IsPower = data.IsPower;
  Send(message);
}

void BattleClient::TurnEnd() {
  const Ref<BattleTurnInfo> summary = TurnSummary::Make();
  if (summary->SceneChangeType == SceneChangeType::GameEnd) InGame().EmptyTheField();
  Ref<Protocol> message;
  if (InGame().turnEndCount < 1) {
    const auto first = New<TurnEndQ>();
    first->BattleTurnInfo = summary;
    if (Defence().m_status != DefenceManager::Status::PickOff) first->UsedConsumableItems = InGame().ItemsOfThisTurn();
    message = first;
  } else {
    const auto further = New<TurnEnd2Q>();
    further->BattleTurnInfo = summary;
    message = further;
  }
  hasSentSummary = true;
  InGame().SendSyncProtocol({this, [this, message] { Send(message); }}, ConnectionWaitTime::turnEnd);
}

// Choices.

void BattleClient::SendClickBase(Zez::Base base, HomeAway side) {
  if (sendClickBase) return;
  sendClickBase = true;
  const auto message = New<ClickBaseQ>();
  message->HomeAway = side;
  message->Base = base;
  message->SkipReady = !Game().IsMyAttack();
  Send(message);
}

void BattleClient::SendChangeShift(int shiftId) {
  const auto message = New<ChangeShiftQ>();
  message->ShiftId = shiftId;
  Send(message);
}

void BattleClient::SendChangePitcherSelected(bool isMine, int pitcherId) {
  if (GetDisconnect()) return;  // Nothing would take the indicator off the box that says so.
  Quintaro2WebClient::SetIndiCator(true);
  const auto message = New<ChangePitcherSelectedQ>();
  message->IsMine = isMine;
  message->PitcherId = pitcherId;
  Send(message);
}

void BattleClient::SendEmoticon(int id) {
  if (Global::EmoticonMute() || !remainTime.NoTime()) return;
  const auto message = New<EmoticonQ>();
  message->EmoticonId = id;
  Send(message);
  remainTime.SetTime(BetweenEmoticons);
}

}  // namespace ZezBattle
