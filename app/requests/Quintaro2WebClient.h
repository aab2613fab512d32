// Not called by the game: GoTitle.
// The one door through which screens talk to the game server:
//
//   Quintaro2WebClient::Request(message, true, {this, &Shop::RcvBuy}, {this, &Shop::BuyFailed});
//
// The handler hears only good answers. Whatever goes wrong is told to the player here, not by the screens.
#pragma once

#include <functional>
#include <string_view>
#include <type_traits>

#include "engine/base/Action.h"
#include "protocol/core/Protocol.h"

namespace Quintaro2WebClient {

using AnyHandler = Action<Ref<ZezGame::Protocol>, Ref<ZezGame::ProtocolRes>>;

// A method or function that takes the answer to a Req, the request and the answer, or nothing.
template <class Req>
class Handler {
 public:
  Handler() = default;
  Handler(std::nullptr_t) {}
  template <class Owner, class Function>
  Handler(const Owner& owner, Function function);

  AnyHandler action;

 private:
  template <class Function, class... Receiver>
  static auto Adapt(Function function, Receiver*... receiver);
};

void RequestAny(Ref<ZezGame::Protocol> message, bool showIndicator, AnyHandler handler, Action<> failed);

// One handler waits for each kind of message; a newer one takes its place. It runs even if its screen has closed.
// `failed` runs instead when the request is refused, barred, given up, replaced or dropped. Neither runs inside this
// call, and neither is kept for a key count.
template <class Req>
void Request(const Ref<Req>& message, bool showIndicator, Handler<std::type_identity_t<Req>> handler = {},
             Action<> failed = {}) {
  RequestAny(message, showIndicator, std::move(handler.action), std::move(failed));
}

// The wait indicator. A sequence holds an Indicator::Token (app/requests/Indicator.h) instead.
void SetIndiCator(bool visible);
bool IsIndicator();
// Said after a request whose answer opens a popup, where another closes now: until then, what lies below stays as dark.
void StayDark();

// For the title: SetUrl, InitOnProcess and SetRequestAble(true) on every pass; SetAliveConfig once signed in.
void SetUrl(std::string_view url);
bool Exists();         // SetUrl has been called.
void InitOnProcess();  // Drops every waiting handler.
void SetRequestAble(bool able);
bool IsRequestAble();
void SetAliveConfig();  // Every 30 seconds, with the answers going to the notice banner.

// Bars requests and returns to the title.
void GoTitle();

template <class Req>
template <class Owner, class Function>
Handler<Req>::Handler(const Owner& owner, Function function) {
  if constexpr (std::is_member_function_pointer_v<Function>) {
    action = AnyHandler(owner, Adapt(function, &*owner));
  } else {
    action = AnyHandler(owner, Adapt(std::move(function)));
  }
}

template <class Req>
template <class Function, class... Receiver>
auto Handler<Req>::Adapt(Function function, Receiver*... receiver) {
  using Res = typename Req::Answer;
  return [function, receiver...](Ref<ZezGame::Protocol> request, Ref<ZezGame::ProtocolRes> answer) mutable {
    if constexpr (std::is_invocable_v<Function&, Receiver*..., Ref<Req>, Ref<Res>>) {
      std::invoke(function, receiver..., request.As<Req>(), answer.As<Res>());
    } else if constexpr (std::is_invocable_v<Function&, Receiver*..., Ref<Res>>) {
      std::invoke(function, receiver..., answer.As<Res>());
    } else {
      static_assert(std::is_invocable_v<Function&, Receiver*...>, "This handler does not take that request's answer");
      std::invoke(function, receiver...);
    }
  };
}

}  // namespace Quintaro2WebClient
