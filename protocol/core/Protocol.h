// The bases of all requests to the game server and of all its answers. See protocol/README.md.
#pragma once

#include "engine/base/Fields.h"
#include "engine/base/Union.h"
#include "protocol/core/ProtocolId.h"
#include "protocol/core/Result.h"

namespace ZezGame {

// A Ref<Protocol> travels as [kind, request]. The kind comes from the class; the member ProtocolId is plain data.
struct Protocol {
  Protocol() = default;
  explicit Protocol(ZezGame::ProtocolId id) : ProtocolId(id) {}
  virtual ~Protocol() = default;

  ZezGame::ProtocolId ProtocolId{};
  FIELDS(ProtocolId)
  UNION(Protocol, "ZezGame.Protocol")
};

// A Ref<ProtocolRes> travels likewise, and is all of a reply.
struct ProtocolRes {
  ProtocolRes() = default;
  explicit ProtocolRes(ZezGame::ProtocolId id) : ProtocolId(id) {}
  virtual ~ProtocolRes() = default;

  ZezGame::ProtocolId ProtocolId{};
  Zez::Result Result{};
  FIELDS(ProtocolId, Result)
  UNION(ProtocolRes, "ZezGame.ProtocolRes")
};

// A request knows its answer, so that the compiler can check the callbacks.
template <ProtocolId Id, class Res>
struct Request : Protocol {
  using Answer = Res;
  static constexpr ZezGame::ProtocolId MessageKind = Id;
  Request() : Protocol(Id) {}
};

template <ProtocolId Id>
struct Response : ProtocolRes {
  static constexpr ZezGame::ProtocolId MessageKind = Id;
  Response() : ProtocolRes(Id) {}
};

// May come in place of any answer, and does not say which request it is for.
struct ErrorRes : Response<ProtocolId::Error> {
  ErrorRes() = default;
  explicit ErrorRes(Zez::Result result) { Result = result; }
};

}  // namespace ZezGame
