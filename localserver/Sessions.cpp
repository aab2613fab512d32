#include "localserver/Sessions.h"

#include "engine/base/Fingerprint.h"
#include "engine/base/MessagePack.h"
#include "engine/base/Random.h"

namespace LocalServer {
namespace {

// A client has one request on its way at a time, so a resend is never far behind.
constexpr size_t AnswersKept = 64;
constexpr size_t SendersKept = 64;

std::string IdentityOf(ZezGame::ProtocolReq request) {
  request.Retry = 0;
  return Fingerprint(MessagePack::Pack(request));
}

size_t HashOf(const std::string& identity) { return std::hash<std::string>()(identity); }

}  // namespace

const Bytes* AnswerStore::Find(const ZezGame::ProtocolReq& request) const {
  const auto found = std::ranges::find(entries, IdentityOf(request), &Entry::request);
  return found == entries.end() ? nullptr : &found->answer;
}

void AnswerStore::Add(const ZezGame::ProtocolReq& request, Bytes answer) {
  entries.push_front({IdentityOf(request), std::move(answer)});
  if (entries.size() <= AnswersKept) return;
  if (remembersAll) forgotten.insert(HashOf(entries.back().request));
  entries.pop_back();
}

bool AnswerStore::HasForgotten(const ZezGame::ProtocolReq& request) const {
  return forgotten.contains(HashOf(IdentityOf(request)));
}

uint32_t Sessions::Open(int64_t suid) {
  uint32_t hash = 0;
  while (hash == 0 || byHash.contains(hash)) hash = uint32_t(Random::Unpredictable());
  const auto earlier = std::ranges::find(byHash, suid, [](const auto& entry) { return entry.second->suid; });
  if (earlier != byHash.end()) {
    const auto known = hashBySignIn.find(earlier->second->signIn);
    if (known != hashBySignIn.end() && known->second == earlier->first) hashBySignIn.erase(known);
    byHash.erase(earlier);
  }

  auto session = New<Session>(Session{.suid = suid, .keys = strangers->keys});
  session->keys.OpenSession(hash);
  session->answers.remembersAll = true;
  byHash[hash] = session;
  return hash;
}

Ref<Session> Sessions::Find(uint32_t hash) const {
  const auto found = byHash.find(hash);
  return found == byHash.end() ? nullptr : found->second;
}

Ref<Session> Sessions::Of(int64_t suid) const {
  const auto found = std::ranges::find(byHash, suid, [](const auto& entry) { return entry.second->suid; });
  return found == byHash.end() ? nullptr : found->second;
}

bool Sessions::HasCompany(int64_t suid, DateTime now) const {
  return std::ranges::any_of(
      byHash, [&](const auto& entry) { return entry.second->suid != suid && entry.second->IsThere(now); });
}

void Sessions::AddForStranger(const std::string& sender, const ZezGame::ProtocolReq& request, Bytes answer,
                              uint32_t opened) {
  if (const Ref<Session> session = Find(opened)) {
    session->signIn = IdentityOf(request);
    session->welcome = answer;
    hashBySignIn[session->signIn] = opened;
  }
  auto known = std::ranges::find(senders, sender, &Sender::address);
  if (known == senders.end()) known = senders.insert(known, {sender});
  known->answers.Add(request, std::move(answer));
  senders.splice(senders.begin(), senders, known);
  if (senders.size() > SendersKept) senders.pop_back();
}

const Bytes* Sessions::FindForStranger(const std::string& sender, const ZezGame::ProtocolReq& request) const {
  const auto known = std::ranges::find(senders, sender, &Sender::address);
  if (const Bytes* answer = known == senders.end() ? nullptr : known->answers.Find(request)) return answer;
  const auto opened = hashBySignIn.find(IdentityOf(request));
  return opened == hashBySignIn.end() ? nullptr : &byHash.at(opened->second)->welcome;
}

}  // namespace LocalServer
