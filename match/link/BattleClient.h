// The client's end of a league match: it sends what the match does, and does to the match what arrives. What is not
// the match's business goes to the listeners. See match/link/README.md.
#pragma once

#include "core/RemainTime.h"
#include "match/control/ITcpClient.h"
#include "net/battle/TcpClient.h"
#include "protocol/battle/Protocol.h"
#include "protocol/core/Result.h"

class BattleSession;
class InGameController;

namespace ZezBattle {

struct BattleTurnInfo;

class BattleClient : public G::Network::TcpClient, public ITcpClient {
 public:
  explicit BattleClient(const Ref<BattleSession>& session, const MessageSet& messages = Messages);

  void Send(const Ref<Protocol>& message);
  // One without members:  Send<TryLeaveQ>()
  template <class Kind>
  void Send() {
    Send(New<Kind>());
  }

  void SendLoadingEndQ() override;
  void SendReconnectLoadingEnd() override;
  void SendGameStartQ() override;
  void SendTurnStartQ(const std::vector<ZezBattleCommon::ApplySkill>& skills) override;
  void SendReadyQ() override;
  void SendPitchingStartQ() override;
  void SendBuntQ(bool active) override;
  void SendSwingStartQ() override;
  void SendHittingDataQ(const ZezBattleCommon::HittingDataQ& data) override;
  void SendCatcherBallQ() override;
  void TurnEnd() override;
  void SendClickBase(Zez::Base base, Zez::HomeAway side) override;
  void SendChangeShift(int shiftId) override;
  void SendChangePitcherSelected(bool isMine, int pitcherId) override;
  void SendEmoticon(int id) override;
  void SendAlive() override;
  bool GetDisconnect() const override { return State >= G::Network::TcpState::Disconnecting; }
  void Disconnect() override { TcpClient::Disconnect(); }
  void SetKeyChain(KeyIndex index, const std::string& base62Key) override { KeyChain.Set(index, base62Key); }
  void SetBattleKey(const std::string& key) override { battleKey = key; }
  void SetBattleId(int id) override { battleId = id; }

  // Another match follows on this client.
  void ForgetMatch();

  // Hears every message that the client does not act on itself.
  Event<Ref<Protocol>> Processing;
  Action<> ConnectCallback, DisconnectCallback;

  Ref<InGameController> inGame;  // From the end of its loading.
  bool isGameEnd = false;
  std::string battleKey;
  int battleId = 0;

 protected:
  // What the clubs' client does in its own way. An empty text stands for the usual one.
  virtual std::string GetErrorMessage(Zez::Result result) const { return {}; }
  struct Outcome {
    Zez::HomeAway winner;
    List<int32_t> score;
  };
  virtual Outcome RecordResult(const Ref<Protocol>& gameEnd);
  virtual void ReportResult() const;

 private:
  void OnConnect(int error) override;
  void OnDisconnect() override;
  bool OnProcess(ByteView payload, KeyIndex decipheredBy) override;

  // Each says whether the message was its own (BattleHandlers.cpp).
  bool HandleAtAnyTime(const Ref<Protocol>& message);
  bool HandleStart(const Ref<Protocol>& message);
  bool HandlePlay(const Ref<Protocol>& message);
  bool HandleChoice(const Ref<Protocol>& message);

  void OnError(Zez::Result result);
  void OnPlayerIsBack(int64_t suid);
  void OnGameEnd(const Ref<Protocol>& gameEnd);
  void CloseTurn(bool isWrong, const Ref<BattleTurnInfo>& summary);
  void GiveUpRejoining();
  InGameController& FindMatch();

  const Weak<BattleSession> session;
  const MessageSet& messages;
  bool sendClickBase = false;   // One is waiting for its answer,
  bool hasSentSummary = false;  // and so is the end of a turn.
  RemainTime remainTime;        // Until the next emoticon.
};

}  // namespace ZezBattle
