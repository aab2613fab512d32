#include "localserver/Sessions.h"

#include "engine/base/MessagePack.h"
#include "engine/base/Random.h"

namespace LocalServer {
namespace {

// A client has one request on its way at a time, so a resend is never far behind.
constexpr size_t AnswersKept = 64;

Bytes IdentityOf(ZezGame::ProtocolReq request) {
  request.Retry = 0;
  return MessagePack::Pack(request);
}

size_t HashOf(const Bytes& identity) { return std::hash<std::string_view>()(AsText(identity)); }

}  // namespace

const Bytes* AnswerStore::Find(const ZezGame::ProtocolReq& request) const {
  const auto found = std::ranges::find(entries, IdentityOf(request), &Entry::request);
  return found == entries.end() ? nullptr : &found->answer;
}

void AnswerStore::Add(const ZezGame::ProtocolReq& request, Bytes answer) {
  entries.push_front({IdentityOf(request), std::move(answer)});
  if (entries.size() <= AnswersKept) return;
  forgotten.insert(HashOf(entries.back().request));
  entries.pop_back();
}

bool AnswerStore::HasForgotten(const ZezGame::ProtocolReq& request) const {
  return forgotten.contains(HashOf(IdentityOf(request)));
}

uint32_t Sessions::Open(int64_t suid) {
  uint32_t hash = 0;
  while (hash == 0 || byHash.contains(hash)) hash = uint32_t(Random::Unpredictable());
  std::erase_if(byHash, [&](const auto& entry) { return entry.second->suid == suid; });

  auto session = New<Session>(Session{.suid = suid, .keys = strangers->keys});
  session->keys.OpenSession(hash);
  byHash[hash] = session;
  return hash;
}

Ref<Session> Sessions::Find(uint32_t hash) const {
  const auto found = byHash.find(hash);
  return found == byHash.end() ? nullptr : found->second;
}

}  // namespace LocalServer
