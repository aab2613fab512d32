#include "localserver/Feature.h"

namespace LocalServer {
namespace {

// Filled before main, only read afterwards.
struct Features {
  std::map<ProtocolId, Handler> handlers;
  std::map<std::string, PageMaker> pages;
};

Features& Registered() {
  static Features features;
  return features;
}

}  // namespace

void Call::Spend(PriceType type, int32_t price, Result lacking) const {
  if (price < 0) Refuse(Result::InvalidValue);
  if (price > 0 && !account->Wallet->UseMoney(type, price).paid) Refuse(lacking);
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
    if (path.starts_with(folder)) return maker(server, path.substr(folder.size()));
  }
  return {.status = 404};
}

}  // namespace LocalServer
