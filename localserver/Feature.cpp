/*
 * Keeps the handlers and page makers that features register, and runs them for a request. Answer
 * starts from a plain answer, lets the handler fill it in and adds the wallet last, so that it
 * shows what the handler left there.
 */
#include "localserver/Feature.h"

#include "localserver/PlainAnswer.h"
#include "localserver/rules/Calendar.h"
#include "tables/TableManager.h"

namespace LocalServer {
namespace {

// Filled before main, only read afterwards.
struct Features {
  std::map<ProtocolId, Handler> handlers;
  std::map<std::string, PageMaker> pages;
};

Features& Registered() {
  // Made at the first call, because registrations run before main, in no fixed order between
  // source files.
  static Features features;
  return features;
}

}  // namespace

Call Call::For(Ref<Account> other) const {
  Call theirs = *this;
  theirs.account = std::move(other);
  ClosePeriods(theirs);
  return theirs;
}

void Call::CatchUp(ProtocolId kind) {
  // Compares numbers: kinds from Coupon upward count as play.
  if (account && +kind >= +ProtocolId::Coupon) ClosePeriods(*this);
}

Ref<ProtocolRes> Call::Answer(ProtocolId kind, const Protocol& request) {
  const Ref<ProtocolRes> answer = PlainAnswer(kind);
  if (const Handler* handler = server.HandlerFor(kind)) (*handler)(*this, request, *answer);
  if (account) ShowWallet(*answer, account->Wallet);
  return answer;
}

void Register(ProtocolId kind, Handler handler) {
  const bool isFirst = Registered().handlers.emplace(kind, std::move(handler)).second;
  if (!isFirst) Fail("Two handlers serve the request kind " + std::to_string(+kind));
}

const Handler* HandlerOf(ProtocolId kind) {
  const auto found = Registered().handlers.find(kind);
  return found == Registered().handlers.end() ? nullptr : &found->second;
}

bool RegisterPages(std::string folder, PageMaker maker) {
  if (!Registered().pages.emplace(folder, maker).second) Fail("Two features serve the pages of " + folder);
  return true;
}

HttpResponse PageAt(Server& server, std::string_view path) {
  for (const auto& [folder, maker] : Registered().pages) {
    // The first match in alphabetical order wins, and "a/" sorts before "a/b/", so no folder's
    // name should begin with another's.
    if (path.starts_with(folder)) return maker(server, path.substr(folder.size()));
  }
  return {.status = 404};
}

}  // namespace LocalServer
