// A server on the in-memory network that says only what a test tells it to, and keeps what it was asked.
#pragma once

#include <deque>
#include <map>

#include "engine/scene/Clock.h"
#include "engine/transport/Network.h"
#include "net/web/Body.h"
#include "protocol/account/HandshakeMessages.h"
#include "protocol/account/SignInMessages.h"
#include "tests/support/Test.h"

template <class Res>
Ref<Res> AnswerWith(Zez::Result result = Zez::Result::OK) {
  auto answer = New<Res>();
  answer->Result = result;
  return answer;
}

// A call is recorded in asked first and then answered from always, from the script, or not at all
// until a test calls Answer with its index. The listener's callback holds this object's address,
// so the server must stay in place while it listens.
class ScriptedServer {
 public:
  static constexpr G::Util::XXTea::Words Key = {0x11111111, 0x22222222, 0x33333333, 0x44444444};
  static constexpr uint32_t Hash = 0xA1B2C3D4;
  static constexpr int64_t Suid = 77;

  struct Asked {
    Ref<HttpCall> call;
    // Read without keys, so it is filled even when the envelope cannot be opened.
    Vastel::Body::Head head;
    ZezGame::ProtocolReq envelope;  // Without a message if our keys cannot open it.
    // Real time, which keeps running when a test stops the game clock.
    TimeSpan time;
  };

  explicit ScriptedServer(int port = 7001) : url("http://server:" + std::to_string(port) + "/") {
    // Both keys are known from the start, so requests of either level can be opened whatever has
    // been answered so far.
    keys.handshake.SetKey(Key);
    keys.OpenSession(Hash);
    listener = Network::Current().ServeHttp("server", port, {Nobody, [this](Ref<HttpCall> call) { OnCall(call); }});
  }

  static Ref<ZezGame::Handshake2Res> GoodHandshake() {
    auto answer = New<ZezGame::Handshake2Res>();
    answer->ProtocolVersionCheck = answer->ClientVersionCheck = ZezGame::VersionCheck::Ok;
    // The four words of Key become a tuple, so Key1 gets 0x11111111 and Key4 gets 0x44444444.
    std::tie(answer->Key1, answer->Key2, answer->Key3, answer->Key4) = std::tuple_cat(Key);
    return answer;
  }

  // Suid and Hash are filled in for a refusal too; a test that needs other values overwrites them.
  template <class Res = ZezGame::AuthRes>
  static Ref<Res> SignedIn(Text accountId, Zez::Result result = Zez::Result::OK) {
    Ref<Res> answer = AnswerWith<Res>(result);
    answer->AccountPass = std::move(accountId);
    answer->Suid = Suid;
    answer->Hash = Hash;
    return answer;
  }

  // The next requests get these answers at once. With none left, a request waits for Answer.
  template <class... Answers>
  void Will(Answers... answers) {
    (script.push_back(answers), ...);
  }

  // The index counts from the last time asked was cleared. The same call may be answered twice, to
  // see what the client makes of it.
  void Answer(size_t index, const Ref<ZezGame::ProtocolRes>& answer, uint8_t level = Vastel::Body::Plain) {
    asked.at(index).call->Answer({.body = Vastel::Body::WriteAnswer(level, answer, keys)});
  }

  // Needs requests that could be opened, as it reads the message of each one.
  std::vector<ZezGame::ProtocolId> Kinds() const {
    std::vector<ZezGame::ProtocolId> kinds;
    for (const Asked& one : asked) kinds.push_back(one.envelope.Protocol->ProtocolId);
    return kinds;
  }

  // Positions in the result count only requests of this type, so they can differ from those in
  // asked.
  template <class Req>
  std::vector<Ref<Req>> All() const {
    std::vector<Ref<Req>> found;
    for (const Asked& one : asked) {
      if (Ref<Req> request = one.envelope.Protocol.As<Req>()) found.push_back(request);
    }
    return found;
  }

  const std::string url;
  std::vector<Asked> asked;
  std::map<ZezGame::ProtocolId, Ref<ZezGame::ProtocolRes>> always;  // These go before the script.

 private:
  void OnCall(const Ref<HttpCall>& call) {
    Asked one{call, Vastel::Body::ReadHead(call->request.body), {}, Clock::Current().realTime};
    try {
      one.envelope = Vastel::Body::ReadRequest(call->request.body, keys);
    } catch (const Failure&) {
      // An unreadable request is kept without a message and uses up no scripted answer.
      return asked.push_back(one);
    }
    // Recorded before it is answered, because Answer finds the call by its index.
    asked.push_back(one);
    if (auto standing = always.find(one.envelope.Protocol->ProtocolId); standing != always.end()) {
      Answer(asked.size() - 1, standing->second);
    } else if (!script.empty()) {
      Answer(asked.size() - 1, script.front());
      script.pop_front();
    }
  }

  Vastel::Body::Keys keys;
  std::deque<Ref<ZezGame::ProtocolRes>> script;
  Ref<Listener> listener;
};
