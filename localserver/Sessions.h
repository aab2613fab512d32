// Who is signed in, under which keys, and what they were last told. None of it outlasts the server's run.
#pragma once

#include <deque>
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
  // It was answered, but so long ago that the answer is gone.
  bool HasForgotten(const ZezGame::ProtocolReq& request) const;

 private:
  struct Entry {
    Bytes request, answer;
  };

  std::deque<Entry> entries;   // The newest first.
  std::set<size_t> forgotten;  // Hashes of the requests that have left `entries`.
};

struct Session {
  int64_t suid = 0;
  Vastel::Body::Keys keys;
  AnswerStore answers;
};

class Sessions {
 public:
  // Gives the new session's hash. The account's earlier session ends.
  uint32_t Open(int64_t suid);
  // Absent for a hash that was never given out, or whose session has ended.
  Ref<Session> Find(uint32_t hash) const;
  void EndAll() { byHash.clear(); }

  // Stands in for a session before the sign-in. A sign-in does not say which handshake it follows, so all clients get
  // the same handshake key.
  const Ref<Session> strangers = New<Session>();

 private:
  std::map<uint32_t, Ref<Session>> byHash;
};

}  // namespace LocalServer
