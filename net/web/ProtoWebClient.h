// The transport to one server: sends its requests strictly one at a time, resends those that time out, and keeps the
// keys of the session.
#pragma once

#include <deque>
#include <string>

#include "engine/base/Action.h"
#include "engine/base/Set.h"
#include "net/web/Body.h"
#include "net/web/ReqAndRes.h"
#include "protocol/core/AccountEnums.h"

struct HttpResult;

namespace ZezGame {
struct SignInAnswer;
}

namespace Vastel {

class ProtoWebClient : public Object {
 public:
  // What ErrorOccurred tells. After these three the request waits for its time-out:
  static constexpr int PWC_SerializeError = -10001;
  static constexpr int PWC_DeserializeError = -10002;  // the answer is empty, cut short or too large
  static constexpr int PWC_HttpWebRequestError = -10004;
  // After these two it has left the queue:
  static constexpr int PWC_DequeueError = -10003;  // the answer cannot be read
  static constexpr int PWC_UnknownError = -10005;  // it is of the wrong kind, or its handler has failed

  explicit ProtoWebClient(std::string url) : URL(std::move(url)) {}

  // `unanswered` runs if the request is dropped or given up, or meets maintenance or an answer that is of no use.
  void Request(Ref<ZezGame::Protocol> message, Action<> unanswered = {});
  // Once a frame: tells of the answers, then sends or resends.
  void Process();
  // Cancels the send that is on its way. Its request stays first in the queue.
  void Abort();
  // Drops every request that has no answer yet.
  void Reset();
  // No request waits to be sent or answered, and no answer to be told.
  bool IsIdle() const { return readyQueue.empty() && doneQueue.empty(); }
  void CallErrorOccurred(int error) const { ErrorOccurred(error); }

  std::string URL;
  uint8_t RetryMax = 0;      // resends of one request
  uint32_t TimeOut = 20000;  // of one send, in milliseconds of real time
  bool isUntrusted = false;  // The last send has ended at the server's certificate.

  // Of the last sign-in.
  int64_t Suid = 0;
  uint32_t Hash = 0;
  Set<Zez::AccountType> LinkedAccountTypes;

  Event<Ref<ReqAndRes>> Processing;  // Every answer, except the one that says MaintenanceNow.
  Event<> MaintenanceStarted;
  Event<bool> Handshaked;  // Whether the protocol version was accepted.
  Event<> Authenticated;
  Event<Ref<ZezGame::Protocol>, int> RetryOccurred;
  Event<Ref<ZezGame::Protocol>> RetryFailed;  // Given up, and the whole queue with it.
  Event<Ref<ZezGame::Protocol>> AnswerLost;   // Something came back, but not its answer. It is not sent again.
  Event<int> ErrorOccurred;
  Event<const std::string&> Logged;

 private:
  void Send();
  void Retry();
  void OnSendEnded(int sendNumber, const HttpResult& result);
  void TakeAnswer(ByteView body);
  void DispatchAnswers();
  void Dispatch(const Ref<ReqAndRes>& rar);
  template <class Answer>
  void OnHandshake(const Answer& answer, bool accepted);
  void OnAuthenticated(const ZezGame::SignInAnswer& answer);
  void Report(int error, const std::string& why) const;

  Body::Keys keys;
  std::deque<Ref<ReqAndRes>> readyQueue, doneQueue;
  Ref<ReqAndRes> currentRAR;  // On its way; it is the first of the ready queue.
  int currentSend = 0;        // Tells the end of this send from that of one which was cancelled.
  TimeSpan startTime;
};

}  // namespace Vastel
