/*
 * Keeps one request in flight and does its work in small steps of Process. Request only queues;
 * Process hands out finished answers, then either checks the time limit of the current send or
 * starts the next. Send leaves its request at the front of readyQueue, so that a resend finds it
 * there, and TakeAnswer moves it to doneQueue for the following Process. Since answers are handed
 * out before Send, a key or Hash they bring is in place when the next body is written.
 */
#include "net/web/ProtoWebClient.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/Clock.h"
#include "engine/transport/Network.h"
#include "protocol/account/HandshakeMessages.h"
#include "protocol/account/SignInMessages.h"

namespace Vastel {

using namespace ZezGame;

// The envelope takes Suid now, while Hash and the keys are read in Send: a request queued before
// sign-in keeps the older Suid.
void ProtoWebClient::Request(Ref<Protocol> message, Action<> unanswered) {
  readyQueue.push_back(New<ReqAndRes>(Suid, std::move(message)));
  readyQueue.back()->unanswered = std::move(unanswered);
}

void ProtoWebClient::Process() {
  DispatchAnswers();
  if (currentRAR) {
    if (Clock::Current().realTime - startTime > TimeSpan::FromMilliseconds(TimeOut)) Retry();
  } else if (!readyQueue.empty()) {
    Send();
  }
}

void ProtoWebClient::Abort() {
  // Cleared before the abort, so that an end told during it finds no current request. WebRequest
  // is absent if the first body could not be written.
  Ref<ReqAndRes> rar = std::exchange(currentRAR, {});
  if (rar && rar->WebRequest) rar->WebRequest->Abort();
}

void ProtoWebClient::Reset() {
  Abort();
  for (const Ref<ReqAndRes>& rar : std::exchange(readyQueue, {})) rar->GiveUp();
}

void ProtoWebClient::Send() {
  currentRAR = readyQueue.front();
  startTime = Clock::Current().realTime;
  int number = ++currentSend;

  Bytes body;
  try {
    body = Body::WriteRequest({currentRAR->Encrypted, Hash}, currentRAR->Req, keys);
  } catch (const std::exception& failure) {
    // currentRAR stays set, so nothing else is sent until the time limit has passed and Retry
    // decides.
    return Report(PWC_SerializeError, failure.what());
  }

  HttpRequest request = HttpRequest::Post(URL, Body::ContentType, std::move(body));
  request.timeLimit += TimeSpan::FromMilliseconds(TimeOut);  // So that our own limit always comes first.
  // Weak, because we keep the exchange and it keeps this callback.
  auto onEnded = [self = Weak<ProtoWebClient>(Self(this)), number](const HttpResult& result) {
    if (self) self->OnSendEnded(number, result);
  };
  currentRAR->WebRequest = Network::Current().Send(std::move(request), {Nobody, onEnded});
}

void ProtoWebClient::Retry() {
  Ref<Protocol> message = currentRAR->Req.Protocol;
  // Read before the count goes up: with RetryMax 2, the counts 0 and 1 are resent and 2 gives up,
  // which makes three sends. With 0 the first time-out is final.
  bool mayResend = currentRAR->Req.Retry < RetryMax;
  int count = currentRAR->IncreaseRetry();
  Abort();
  if (mayResend) return RetryOccurred(message, count);
  Reset();
  RetryFailed(message);
}

void ProtoWebClient::OnSendEnded(int sendNumber, const HttpResult& result) {
  // After Abort there is no current request; after a further send the numbers differ, as when send
  // 3 ends while 4 is on its way.
  if (!currentRAR || sendNumber != currentSend) return Logged("The request was cancelled");

  isUntrusted = result.outcome == HttpOutcome::Untrusted;
  bool broken = result.outcome == HttpOutcome::CutShort || result.outcome == HttpOutcome::TooLarge;
  if (!broken && !result.Succeeded()) return Report(PWC_HttpWebRequestError, result.Error());
  if (broken || !result.response.lengthDeclared || result.response.body.empty()) {
    return Report(PWC_DeserializeError, "Received Data Length is Wrong");
  }
  TakeAnswer(result.response.body);
}

void ProtoWebClient::TakeAnswer(ByteView body) {
  Ref<ReqAndRes> rar = std::exchange(currentRAR, {});
  // Removed before it is read, so an unreadable answer does not cause a resend. Its Res stays
  // empty, which DispatchAnswers reports.
  readyQueue.pop_front();
  doneQueue.push_back(rar);
  try {
    rar->Res = Body::ReadAnswer(body, keys);
  } catch (const std::exception& failure) {
    Logged(failure.what());
  }
}

void ProtoWebClient::DispatchAnswers() {
  while (!doneQueue.empty()) {
    Ref<ReqAndRes> rar = std::move(doneQueue.front());
    doneQueue.pop_front();
    if (!rar->Res) {
      rar->GiveUp();
      Report(PWC_DequeueError, Format("The answer to {0} cannot be read", rar->Kind()));
      return AnswerLost(rar->Req.Protocol);
    }
    if (!Guard([&] { Dispatch(rar); })) {
      return Report(PWC_DequeueError, Format("The answer to {0} could not be handled", rar->Kind()));
    }
  }
}

void ProtoWebClient::Dispatch(const Ref<ReqAndRes>& rar) {
  const Ref<ProtocolRes>& answer = rar->Res;
  if (answer->Result == Zez::Result::MaintenanceNow) {
    rar->GiveUp();
    return MaintenanceStarted();
  }

  if (auto handshake = answer.As<Handshake2Res>()) {
    OnHandshake(*handshake, handshake->ProtocolVersionCheck == VersionCheck::Ok);
  } else if (auto olderHandshake = answer.As<HandshakeRes>()) {
    OnHandshake(*olderHandshake, olderHandshake->ProtocolVersionOK);
  } else if (auto signIn = answer.As<SignInAnswer>()) {
    if (answer->Result == Zez::Result::OK && !answer.As<AuthSteamRes>()) OnAuthenticated(*signIn);
  }
  // Last, so that the handlers already see the new keys and session.
  Processing(rar);
}

template <class Answer>
void ProtoWebClient::OnHandshake(const Answer& answer, bool accepted) {
  if (accepted) keys.handshake.SetKey(std::array{answer.Key1, answer.Key2, answer.Key3, answer.Key4});
  Handshaked(accepted);
}

void ProtoWebClient::OnAuthenticated(const SignInAnswer& answer) {
  Suid = answer.Suid;
  Hash = answer.Hash;
  LinkedAccountTypes = answer.AllAccountTypes;
  keys.OpenSession(Hash);
  Authenticated();
}

void ProtoWebClient::Report(int error, const std::string& why) const {
  Log::Warning("A request has failed: " + why);
  Logged(why);
  ErrorOccurred(error);
}

}  // namespace Vastel
