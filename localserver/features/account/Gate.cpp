// The gate's answer and the version handshake.
#include "localserver/features/account/Gate.h"

#include "engine/base/Records.h"
#include "engine/scene/Clock.h"
#include "localserver/Feature.h"

namespace LocalServer {
namespace {

constexpr TimeSpan MaintenanceLength = {2 * TimeSpan::TicksPerHour};
constexpr char MaintenanceNotice[] = "The ground crew is working on the field. Please come back a little later.";
constexpr char UpdateNotes[] = "A new version is ready.|Smoother fielding.|Fixes for reported faults.";

void CheckMaintenance(Call& call, const MaintenanceCheckReq&, MaintenanceCheckRes& answer) {
  answer.StartTime = answer.EndTime = call.now;
  answer.ServerUrl = call.origin + Server::GamePath;
  answer.PatchUrl = call.origin + Server::FilesPath;
}

void CheckMaintenanceV2(Call& call, const MaintenanceCheckV2Req&, MaintenanceCheckV2Res& answer) {
  answer.StartTime = answer.EndTime = call.now;
  answer.CommonUrl = answer.GameUrl = call.origin + Server::GamePath;
  answer.PatchUrl = call.origin + Server::FilesPath;
}

template <class Answer>
Ref<ProtocolRes> Closed() {
  auto answer = New<Answer>();
  answer->IsMaintenance = true;
  answer->StartTime = Clock::Current().utc;
  answer->EndTime = answer->StartTime + MaintenanceLength;
  answer->Message = MaintenanceNotice;
  return answer;
}

// Any client that speaks this protocol is current, and gets the key. False for one that does not.
bool Greet(Call& call, const auto& request, auto& answer) {
  answer.ProtocolVersion = Version::Array();
  answer.ClientVersion = request.ClientVersion;
  if (!Same(request.ProtocolVersion, answer.ProtocolVersion)) {
    answer.ContentsForUpdate = UpdateNotes;
    return false;
  }
  const auto& key = *call.server.sessions.strangers->keys.handshake.Key();
  std::tie(answer.Key1, answer.Key2, answer.Key3, answer.Key4) = std::tuple_cat(key);
  return true;
}

void ShakeHands(Call& call, const Handshake2Req& request, Handshake2Res& answer) {
  const VersionCheck verdict = Greet(call, request, answer) ? VersionCheck::Ok : VersionCheck::UpdateRequired;
  answer.ProtocolVersionCheck = answer.ClientVersionCheck = verdict;
}

void ShakeHandsTheOldWay(Call& call, const HandshakeReq& request, HandshakeRes& answer) {
  answer.ProtocolVersionOK = answer.ClientVersionOK = Greet(call, request, answer);
}

SERVE(CheckMaintenance, CheckMaintenanceV2, ShakeHands, ShakeHandsTheOldWay)

}  // namespace

bool IsForGate(ProtocolId kind) {
  return kind == ProtocolId::MaintenanceCheck || kind == ProtocolId::MaintenanceCheckV2;
}

Ref<ProtocolRes> UnderMaintenance(ProtocolId kind) {
  if (kind == ProtocolId::MaintenanceCheck) return Closed<MaintenanceCheckRes>();
  if (kind == ProtocolId::MaintenanceCheckV2) return Closed<MaintenanceCheckV2Res>();
  return New<ErrorRes>(Result::MaintenanceNow);
}

Ref<ProtocolRes> WithUpdate(Ref<ProtocolRes> handshake, VersionCheck verdict) {
  if (auto answer = handshake.As<Handshake2Res>()) {
    answer->ClientVersionCheck = verdict;
    answer->ContentsForUpdate = UpdateNotes;
  } else if (auto old = handshake.As<HandshakeRes>()) {
    old->ClientVersionOK = verdict != VersionCheck::UpdateRequired;
    old->ContentsForUpdate = UpdateNotes;
  }
  return handshake;
}

}  // namespace LocalServer
