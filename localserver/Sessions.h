// Who is signed in, under which keys, and what they were last told. None of it outlasts the server's run.
#pragma once

#include <deque>
#include <list>
#include <map>
#include <set>

#include "net/web/Body.h"

namespace LocalServer {

// The latest answers, so that a request which comes again is not carried out again.
class AnswerStore {
 public:
  // Null for a request that is new. Its count of resends makes no difference.
  const Bytes* Find(const ZezGame::ProtocolReq& request) const;
  void Add(const ZezGame::ProtocolReq& request, Bytes answer);
  // For a store that `remembersAll`: it was answered, but so long ago that the answer is gone.
  bool HasForgotten(const ZezGame::ProtocolReq& request) const;

  bool remembersAll = false;

 private:
  struct Entry {
    std::string request;  // Its fingerprint.
    Bytes answer;
  };

  std::deque<Entry> entries;   // The newest first.
  std::set<size_t> forgotten;  // Hashes of the requests that have left `entries`.
};

struct Session {
  // The client's keep-alives come more often.
  bool IsThere(DateTime now) const { return now - heard < TimeSpan{3 * TimeSpan::TicksPerMinute}; }

  int64_t suid = 0;
  Vastel::Body::Keys keys;
  DateTime heard;  // The last time.
  AnswerStore answers;
  std::string signIn;  // The fingerprint of the request that opened it,
  Bytes welcome;       // and the answer to that.
};

class Sessions {
 public:
  // Gives the new session's hash. The account's earlier session ends.
  uint32_t Open(int64_t suid);
  // Absent for a hash that was never given out, or whose session has ended.
  Ref<Session> Find(uint32_t hash) const;
  Ref<Session> Of(int64_t suid) const;
  // Who is there, but for that account.
  bool HasCompany(int64_t suid, DateTime now) const;

  // Answers before a sign-in are kept for each sender apart. One that has opened a session (`opened` is its hash) stays
  // as long as that does, so no crowd can turn a resent first sign-in into a second account.
  void AddForStranger(const std::string& sender, const ZezGame::ProtocolReq& request, Bytes answer, uint32_t opened);
  const Bytes* FindForStranger(const std::string& sender, const ZezGame::ProtocolReq& request) const;

  // Stands in for a session before the sign-in. A sign-in does not say which handshake it follows, so all clients get
  // the same handshake key.
  const Ref<Session> strangers = New<Session>();

 private:
  struct Sender {
    std::string address;
    AnswerStore answers;
  };

  std::map<uint32_t, Ref<Session>> byHash;
  std::map<std::string, uint32_t> hashBySignIn;
  std::list<Sender> senders;  // The latest first.
};

}  // namespace LocalServer
