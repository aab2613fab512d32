// The gate's answer and the version handshake.
#include "localserver/features/account/Gate.h"

#include "engine/base/Records.h"
#include "localserver/Feature.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Texts.h"

namespace LocalServer {
namespace {

// How long the closing is said to last, counted anew from each question.
constexpr TimeSpan MaintenanceLength = {2 * TimeSpan::TicksPerHour};

Text UpdateNotes(const Text& language) { return TextIn(language, Content<Notices>().UpdateMessageId); }

// The window opens and ends at the same moment, so it has no length, unlike the one that Closed
// reports.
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

// Req::Answer names the reply that belongs to the request, so both generations of the check share
// this body. The end moves along with the asking: at 10:00 it is 12:00, at 10:30 it is 12:30.
template <class Req>
Ref<ProtocolRes> Closed(const Req& request, DateTime now) {
  auto answer = New<typename Req::Answer>();
  answer->IsMaintenance = true;
  answer->StartTime = now;
  answer->EndTime = now + MaintenanceLength;
  answer->Message = TextIn(request.Language, Content<Notices>().MaintenanceMessageId);
  return answer;
}

// Any client that speaks this protocol is current, and gets the key. False for one that does not.
bool Greet(Call& call, const auto& request, auto& answer) {
  // Filled in before the comparison, so a refused client also learns which version is spoken here.
  answer.ProtocolVersion = Version::Array();
  answer.ClientVersion = request.ClientVersion;
  if (!Same(request.ProtocolVersion, answer.ProtocolVersion)) {
    answer.ContentsForUpdate = UpdateNotes(request.Language);
    return false;
  }
  // Reached only after the protocol versions match. tuple_cat turns the key into a tuple whose
  // parts are assigned to the four fields in order, so it must have exactly four.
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

// These are the kinds that UnderMaintenance answers with Closed; keep the two in step.
bool IsForGate(ProtocolId kind) {
  return kind == ProtocolId::MaintenanceCheck || kind == ProtocolId::MaintenanceCheckV2;
}

// The gate's own questions get a regular answer with times and a message; every other request gets
// an error.
Ref<ProtocolRes> UnderMaintenance(const Ref<Protocol>& request, DateTime now) {
  if (const auto check = request.As<MaintenanceCheckReq>()) return Closed(*check, now);
  if (const auto check = request.As<MaintenanceCheckV2Req>()) return Closed(*check, now);
  return New<ErrorRes>(Result::MaintenanceNow);
}

// The request must be of the kind that the answer belongs to, since its language is read without a
// check. Other answers pass through unchanged.
Ref<ProtocolRes> WithUpdate(const Ref<Protocol>& request, Ref<ProtocolRes> answer, VersionCheck verdict) {
  if (const auto handshake = answer.As<Handshake2Res>()) {
    handshake->ClientVersionCheck = verdict;
    handshake->ContentsForUpdate = UpdateNotes(request.As<Handshake2Req>()->Language);
  } else if (const auto old = answer.As<HandshakeRes>()) {
    // The old answer knows only yes or no, so just a required update counts as no.
    old->ClientVersionOK = verdict != VersionCheck::UpdateRequired;
    old->ContentsForUpdate = UpdateNotes(request.As<HandshakeReq>()->Language);
  }
  return answer;
}

}  // namespace LocalServer
