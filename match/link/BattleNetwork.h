// The two battle sessions. Each App has one of each, made when it is first asked for.
#pragma once

#include "match/link/BattleSession.h"

class BattleNetwork : public BattleSession {
 public:
  static Ref<BattleNetwork> Instance();

  BattleNetwork();
  void RequestConnection(Action<> failed = {}) override;

 private:
  Ref<ZezBattle::BattleClient> MakeClient() override;
};

class BattleNetworkClub : public BattleSession {
 public:
  static Ref<BattleNetworkClub> Instance();

  BattleNetworkClub();
  void RequestConnection(Action<> failed = {}) override;

 private:
  Ref<ZezBattle::BattleClient> MakeClient() override;
};
