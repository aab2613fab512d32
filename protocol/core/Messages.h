// For the source file of a family: REGISTER_MESSAGES(AliveReq, KeyCountReq) adds these requests to the request
// union, and their answers to the answer union.
#pragma once

#include "engine/base/Type.h"
#include "engine/base/UniqueName.h"
#include "protocol/core/Protocol.h"

namespace ZezGame {

template <class Req>
struct MessageCases {
  static_assert(Req::MessageKind == Req::Answer::MessageKind, "A request and its answer are of one kind");

  UnionCase<Protocol, Req> request{+Req::MessageKind};
  UnionCase<ProtocolRes, typename Req::Answer> answer{+Req::MessageKind};
};

template <class... Requests>
struct MessageFamily : MessageCases<Requests>... {};

}  // namespace ZezGame

#define REGISTER_MESSAGES(...) static const ::ZezGame::MessageFamily<__VA_ARGS__> UNIQUE_NAME(family);
