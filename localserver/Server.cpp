#include "localserver/Server.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/MessagePackError.h"
#include "engine/device/LocalFiles.h"
#include "engine/transport/Network.h"
#include "localserver/Feature.h"
#include "localserver/PlainAnswer.h"
#include "localserver/battle/BattleServer.h"
#include "localserver/features/account/Gate.h"
#include "protocol/account/SignInMessages.h"

namespace LocalServer {
namespace {

namespace Body = Vastel::Body;

constexpr size_t LargestRequest = 256 << 10;
constexpr size_t GarbageSize = 40;

ProtocolId KindOf(const Protocol& request) { return ProtocolId(Union::Of<Protocol>().Require(typeid(request)).tag); }

// Unenciphered: whoever is told this may well lack the key.
Bytes ErrorBody(Result result, const Body::Keys& keys) {
  return Body::WriteAnswer(Body::Plain, New<ErrorRes>(result), keys);
}

Ref<ProtocolRes> Refused(ProtocolId kind, Result result) {
  Ref<ProtocolRes> answer = PlainAnswer(kind);
  answer->Result = result;
  return answer;
}

// An account that is being deleted, or waits for a parent, keeps its session for the kinds that concern the account
// itself (terms, keep-alive, withdrawal), but may not play.
Result StandingOf(const Account& account, ProtocolId kind, DateTime now) {
  if (account.IsBlocked(now)) return Result::UserBlocked;
  if (+kind < +ProtocolId::Coupon) return Result::OK;
  if (account.WithdrawnAt) return Result::UserNotExist;
  return account.WaitsForConsent() ? Result::AuthentificationWaitingParentalConsent : Result::OK;
}

Bytes Garbage(Random random) {
  Bytes bytes(GarbageSize);
  for (uint8_t& byte : bytes) byte = uint8_t(random.Next());
  return bytes;
}

}  // namespace

Ref<Server> Server::Start(int port, const std::string& address) {
  auto server = New<Server>();
  server->host = address.find(':') == address.npos ? address : "[" + address + "]";
  server->listener = Network::Current().ServeHttp(address, port, {server, &Server::OnCall});
  server->battle = BattleServer::Start(*server, address, port == 0 ? 0 : uint16_t(port + 1));
  return server;
}

std::string Server::UrlOf(std::string_view path) const {
  return Format("http://{0}:{1}{2}", host, listener->port, path);
}

const Handler* Server::HandlerFor(ProtocolId kind) const {
  return standIns.contains(kind) ? &standIns.at(kind) : HandlerOf(kind);
}

void Server::OnCall(Ref<HttpCall> call) {
  const HttpRequest& request = call->request;
  const std::string path = request.url.substr(0, request.url.find('?'));
  if (request.method == "GET") return Deliver(call, faults.Draw(Fault::Downloads), [&] { return PageAt(*this, path); });
  if (path != "/Gate" && path != GamePath) return call->Answer({.status = 404});
  if (request.body.size() > LargestRequest) return call->Answer({.status = 413});
  OnPost(call, path == "/Gate");
}

void Server::OnPost(const Ref<HttpCall>& call, bool atGate) {
  Letter letter;
  try {
    letter = Open(call->request.body, atGate);
  } catch (const Refusal& refusal) {
    return call->Answer({.body = ErrorBody(refusal.result, sessions.strangers->keys)});
  }
  letter.sender = call->request.sender;
  letter.origin = call->origin.empty() ? UrlOf("") : call->origin;
  heard(letter.envelope);
  const Fault fault = faults.Draw(letter.kind);
  Deliver(call, fault,
          [&] { return HttpResponse{.body = Muddle(letter.kind, AnswerTo(letter, fault), fault.trouble)}; });
}

void Server::WatchDisk() {
  using Vastel::StringTag;
  std::optional<StringTag> found;
  if (archive->IsDamaged()) found = StringTag::DataDamaged;
  if (LocalFiles::Current().LackRoom(roomToSave)) found = StringTag::DiskFull;
  if (diskTrouble == found) return;
  if (diskTrouble) post.usedUp({});  // Takes it back.
  diskTrouble = found;
  if (!found) return;
  const std::string& text = Vastel::TextManager::GetString(*found);
  post.delivered({App::Current().options.dataFolder, text.substr(0, text.find('|')), {}});
}

Server::Letter Server::Open(ByteView body, bool atGate) const {
  Letter letter{};
  try {
    const Body::Head head = Body::ReadHead(body);
    letter.level = std::min(head.level, Body::SessionLevel);
    letter.session = letter.level == Body::SessionLevel ? sessions.Find(head.hash) : sessions.strangers;
    if (!letter.session) Refuse(Result::AuthenticationExpired);
    letter.envelope = Body::ReadRequest(body, letter.session->keys);
  } catch (const MessagePack::Error&) {
    Refuse(Result::DeserializationFailed);
  } catch (const std::exception&) {
    Refuse(letter.level == Body::Plain ? Result::ProtocolFormatError : Result::DecryptionFailed);
  }

  if (!letter.envelope.Protocol) Refuse(Result::UnknownProtocol);
  letter.kind = KindOf(*letter.envelope.Protocol);  // Not the member, which may say anything.
  if (atGate != IsForGate(letter.kind)) Refuse(Result::UnknownProtocol);
  if (letter.level != Body::LevelOf(letter.kind)) Refuse(Result::EncryptionLevelError);
  if (letter.level == Body::SessionLevel && letter.envelope.Suid != letter.session->suid) Refuse(Result::InvalidUser);
  return letter;
}

Bytes Server::AnswerTo(const Letter& letter, const Fault& fault) {
  const Body::Keys& keys = letter.session->keys;
  auto write = [&](const Ref<ProtocolRes>& answer) { return Body::WriteAnswer(letter.level, answer, keys); };
  auto withUpdate = [&](VersionCheck verdict) {
    return WithUpdate(letter.envelope.Protocol, CarryOut(letter), verdict);
  };
  switch (fault.trouble) {
    case Trouble::ErrorAnswer: return ErrorBody(fault.result, keys);
    case Trouble::BadResult: return write(Refused(letter.kind, fault.result));
    case Trouble::Maintenance: return write(UnderMaintenance(letter.envelope.Protocol, Now()));
    case Trouble::OptionalUpdate: return write(withUpdate(VersionCheck::UpdateRecommended));
    case Trouble::RequiredUpdate: return write(withUpdate(VersionCheck::UpdateRequired));
    default: return AnswerOnce(letter);
  }
}

Bytes Server::AnswerOnce(const Letter& letter) {
  Session& session = *letter.session;
  if (letter.session == sessions.strangers) return AnswerStranger(letter);
  if (const Bytes* stored = session.answers.Find(letter.envelope)) return *stored;
  if (session.answers.HasForgotten(letter.envelope)) return ErrorBody(Result::InvalidTime, session.keys);

  const Ref<ProtocolRes> truth = CarryOut(letter);
  Bytes answer = Body::WriteAnswer(letter.level, forge ? forge(truth) : truth, session.keys);
  session.answers.Add(letter.envelope, answer);
  return answer;
}

// Two new phones can send the very same sign-in, so a stranger must say that a request is a resend.
Bytes Server::AnswerStranger(const Letter& letter) {
  if (letter.envelope.Retry > 0) {
    if (const Bytes* stored = sessions.FindForStranger(letter.sender, letter.envelope)) return *stored;
  }
  const Ref<ProtocolRes> answer = CarryOut(letter);
  Bytes body = Body::WriteAnswer(letter.level, answer, letter.session->keys);
  const auto signIn = answer.As<SignInAnswer>();
  sessions.AddForStranger(letter.sender, letter.envelope, body, signIn ? signIn->Hash : 0);
  return body;
}

// All or nothing: what the client is told is on the disk by then, and a request that fails leaves no trace.
Ref<ProtocolRes> Server::CarryOut(const Letter& letter) {
  WatchDisk();
  if (letter.kind != ProtocolId::Alive) clock.Note();  // It comes in the middle of matches, which wait for the disk.
  try {
    Transaction step(*archive);
    Call call{*this, Now(), accounts.BySuid(letter.session->suid), letter.origin};
    letter.session->heard = call.now;
    const Result standing = call.account ? StandingOf(*call.account, letter.kind, call.now) : Result::OK;
    if (standing != Result::OK) return New<ErrorRes>(standing);

    call.CatchUp(letter.kind);
    const Ref<ProtocolRes> answer = call.Answer(letter.kind, *letter.envelope.Protocol);
    step.Commit();
    return answer;
  } catch (const Refusal& refusal) {
    return Refused(refusal.asError ? ProtocolId::Error : letter.kind, refusal.result);
  } catch (...) {
    Log::CaughtException(Format("The local server failed at {0}: ", letter.kind));
    return New<ErrorRes>(Result::UnknownError);
  }
}

Bytes Server::Muddle(ProtocolId kind, Bytes answer, Trouble trouble) {
  Bytes given = answer;
  if (repeatsLastAnswer) {
    given = lastAnswer;
  } else if (trouble == Trouble::OutOfDate && !lastAnswer.empty()) {
    given = lastAnswerTo.contains(kind) ? lastAnswerTo[kind] : lastAnswer;
  }
  repeatsLastAnswer = trouble == Trouble::Twice;
  lastAnswerTo[kind] = lastAnswer = std::move(answer);
  return given;
}

void Server::Deliver(const Ref<HttpCall>& call, const Fault& fault, const std::function<HttpResponse()>& respond) {
  if (fault.trouble == Trouble::Silence) return;
  if (fault.trouble == Trouble::HttpError) return call->Answer({.status = fault.status});

  HttpResponse response = respond();
  switch (fault.trouble) {
    case Trouble::LostAnswer: return;
    case Trouble::Cut: return call->Cut();
    case Trouble::Garbage: return call->Answer({.body = Garbage(Random(faults.dealt.size()))});
    case Trouble::Slow:
      return App::Current().After(fault.delay, {Nobody, [call, response] { call->Answer(response); }});
    default: return call->Answer(std::move(response));
  }
}

}  // namespace LocalServer
