// A client of the barest kind, which can also break the rules.
#pragma once

#include "net/account/ProjectSettings.h"
#include "protocol/account/HandshakeMessages.h"
#include "protocol/account/SignInMessages.h"
#include "tables/AllTables.h"  // Before the two lines below make Rarity and PositionType ambiguous.
#include "tests/support/LocalServerTest.h"

using namespace Zez;
using namespace ZezGame;

class Caller {
 public:
  explicit Caller(std::string url) : url(std::move(url)) {}

  // Runs frames until the exchange ends.
  static HttpResult Exchange(HttpRequest request, float seconds = 8) {
    std::optional<HttpResult> result;
    request.timeLimit = Clock::Span(seconds);
    Network::Current().Send(std::move(request), {Nobody, [&](const HttpResult& ended) { result = ended; }});
    while (!result) App::Current().Frame();
    return *result;
  }

  ProtocolReq Envelope(Ref<Protocol> request) { return {suid, std::move(request), Clock::Current().Local(), sequence}; }

  Bytes BodyOf(const ProtocolReq& envelope) const {
    return Vastel::Body::WriteRequest({Vastel::Body::LevelOf(envelope.Protocol->ProtocolId), hash}, envelope, keys);
  }

  HttpResult Post(Bytes body) const {
    HttpRequest request = HttpRequest::Post(url, Vastel::Body::ContentType, body);
    request.sender = address;
    return Exchange(request);
  }
  Ref<ProtocolRes> Read(const HttpResult& result) const { return Vastel::Body::ReadAnswer(result.response.body, keys); }
  Ref<ProtocolRes> Send(const ProtocolReq& envelope) const { return Read(Post(BodyOf(envelope))); }

  // Absent when an answer of another kind comes.
  template <class Req>
  Ref<typename Req::Answer> Ask(const Req& request) {
    const auto answer = Send(Envelope(New<Req>(request))).template As<typename Req::Answer>();
    if constexpr (std::derived_from<typename Req::Answer, SignInAnswer>) {
      if (answer && answer->Result == Result::OK) Enter(*answer);
    }
    return answer;
  }

  // Of whatever answer comes.
  template <class Req>
  Result ResultOf(const Req& request) {
    return Send(Envelope(New<Req>(request)))->Result;
  }

  void ShakeHands() {
    const auto answer = Ask(Handshake2Req());
    keys.handshake.SetKey(std::array{answer->Key1, answer->Key2, answer->Key3, answer->Key4});
  }

  Ref<AuthRes> SignIn() {
    ShakeHands();
    AuthReq request;
    request.AccountPass = accountId;
    return Ask(request);
  }

  std::string url;
  std::string address;  // Its own.
  std::string accountId = Vastel::ProjectSettings::accountIdToCreate();
  int64_t suid = 0;
  uint32_t hash = 0;
  Vastel::Body::Keys keys;

 private:
  void Enter(const SignInAnswer& answer) {
    accountId = answer.AccountPass;
    suid = answer.Suid;
    hash = answer.Hash;
    keys.OpenSession(hash);
  }

  uint8_t sequence = 0;
};

// A request with one member set.
template <class Req, class Member, class Value>
Req With(Member Req::*member, Value value) {
  Req request;
  request.*member = value;
  return request;
}

class SignedInTest : public LocalServerTest {
 protected:
  SignedInTest() { phone.SignIn(); }

  Ref<LocalServer::Account> MyAccount() const { return server->accounts.BySuid(phone.suid); }

  Caller phone{server->GameUrl()};
};
