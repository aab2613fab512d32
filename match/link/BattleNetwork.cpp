#include "match/link/BattleNetwork.h"

#include "app/requests/Quintaro2WebClient.h"
#include "engine/base/Format.h"
#include "match/Match.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "protocol/battle/ClubBattleMessages.h"
#include "protocol/club/ConfrontationMessages.h"
#include "protocol/player/BattleConnectMessages.h"
#include "tables/SysMessageTable.h"

namespace {

template <class Session>
Ref<Session> TheSession(const char* name) {
  static PerApp<Ref<Session>> session;
  if (!*session && !App::Current().IsClosing()) *session = SceneObject::Make(name)->Add<Session>();
  return *session;
}

}  // namespace

// The league's.

Ref<BattleNetwork> BattleNetwork::Instance() { return TheSession<BattleNetwork>("BattleNetwork"); }

BattleNetwork::BattleNetwork() : BattleSession(E_PVPMODE::CRESTMARK) {}

Ref<ZezBattle::BattleClient> BattleNetwork::MakeClient() { return New<ZezBattle::BattleClient>(Self(this)); }

void BattleNetwork::RequestConnection(Action<> failed) {
  gameOut = false;
  const auto assigned = [this](Ref<ZezGame::BattleConnectRes> server) {
    BattleConnect(server->BattleHost, server->BattlePort, server->BattleKey);
  };
  Quintaro2WebClient::Request(New<ZezGame::BattleConnectReq>(), true, {this, assigned}, std::move(failed));
}

// The clubs'.

namespace ZezClubBattle {

class BattleClientClub : public ZezBattle::BattleClient {
 public:
  explicit BattleClientClub(const Ref<BattleSession>& session) : BattleClient(session, Messages) {}

 private:
  std::string GetErrorMessage(Zez::Result result) const override {
    SysMessageType text{};
    return FromText(Format("ErrorMessage_{0}", result), text) ? TextOf(text) : "";
  }

  Outcome RecordResult(const Ref<ZezBattle::Protocol>& gameEnd) override {
    const GameEndResult& result = *gameEnd.As<GameEnd>()->GameEndResult;
    Game().m_data.gameEndClub = gameEnd.As<GameEnd>();
    Game().m_data.IsAllLose = result.IsAllLose;
    UserData::Instance()->money->UpdateMoney(result.Money);
    return {result.WinTeam, result.Score};
  }

  void ReportResult() const override {}
};

}  // namespace ZezClubBattle

Ref<BattleNetworkClub> BattleNetworkClub::Instance() { return TheSession<BattleNetworkClub>("BattleNetworkClub"); }

BattleNetworkClub::BattleNetworkClub() : BattleSession(E_PVPMODE::CLUB) {}

Ref<ZezBattle::BattleClient> BattleNetworkClub::MakeClient() {
  return New<ZezClubBattle::BattleClientClub>(Self(this));
}

void BattleNetworkClub::RequestConnection(Action<> failed) {
  gameOut = false;
  const auto assigned = [this](Ref<ZezGame::ConfrontationEnterRes> server) {
    BattleConnect(server->Host, server->Port, server->Key);
  };
  Quintaro2WebClient::Request(New<ZezGame::ConfrontationEnterReq>(), true, {this, assigned}, std::move(failed));
}
