// A connection to a battle server, as the match sees it. What a message leaves unsaid is read from the match's state.
#pragma once

#include <string>
#include <vector>

#include "net/battle/KeyIndex.h"
#include "protocol/battle/BattleCommon.h"

class ITcpClient {
 public:
  virtual ~ITcpClient() = default;

  // Before the first pitch.
  virtual void SendLoadingEndQ() = 0;
  virtual void SendReconnectLoadingEnd() = 0;
  virtual void SendGameStartQ() = 0;

  // One pitch, in its order.
  virtual void SendTurnStartQ(const std::vector<ZezBattleCommon::ApplySkill>& skills) = 0;
  virtual void SendReadyQ() = 0;
  virtual void SendPitchingStartQ() = 0;
  virtual void SendBuntQ(bool active) = 0;
  virtual void SendSwingStartQ() = 0;
  virtual void SendHittingDataQ(const ZezBattleCommon::HittingDataQ& data) = 0;
  virtual void SendCatcherBallQ() = 0;
  virtual void TurnEnd() = 0;

  // Choices that take effect only when the server relays them, also for the sender.
  virtual void SendClickBase(Zez::Base base, Zez::HomeAway side) = 0;
  virtual void SendChangeShift(int shiftId) = 0;
  virtual void SendChangePitcherSelected(bool isMine, int pitcherId) = 0;
  virtual void SendEmoticon(int id) = 0;

  // The connection.
  virtual void SendAlive() = 0;
  virtual bool GetDisconnect() const = 0;
  virtual void Disconnect() = 0;
  virtual void SetKeyChain(KeyIndex index, const std::string& base62Key) = 0;
  virtual void SetBattleKey(const std::string& key) = 0;
  virtual void SetBattleId(int id) = 0;
};
