// The base of all messages to and from a battle server, and their kinds. A kind that ends in Q is a client's, one in A
// the server's answer to it or its relay, and one in All goes to both players.
#pragma once

#include "engine/base/Bytes.h"
#include "engine/base/Enum.h"
#include "engine/base/Fields.h"
#include "engine/base/Ref.h"
#include "engine/base/Union.h"

namespace ZezBattle {

// clang-format off
ENUM(ProtocolId, uint16_t, None,
     AliveQ = 101, AliveA, AuthQ, AuthA, Error, Disconnected, TryLeaveQ, TryLeaveA, RematchQ, RematchA, RematchAll,
     GameOutQ, GameOutA, Reconnect, ReconnectLoadingEndQ, ReconnectLoadingEndA, ReconnectGameStart,
     EchoQ = 201, EchoA,
     StringToAllQ = 301, StringToAllA, StringToQ, StringToA, StringToOthersQ, StringToOthersA,
     BinaryToAllQ, BinaryToAllA, BinaryToQ, BinaryToA, BinaryToOthersQ, BinaryToOthersA,
     BattleStateResetQ = 401, BattleStateResetA, BattleStateSetQ, BattleStateSetA, BattleStateAll,
     BattleMatch = 501,
     LoadingEndQ = 601, LoadingEndA, LoadingEndAll,
     GameStartQ = 701, GameStartA, GameStartAll,
     TurnStartQ = 801, TurnStartAll,
     TurnEndQ = 901, TurnEndAll, TurnEnd2Q, TurnEnd2All, CheatTurnEndQ,
     PitchingStartQ = 1001, PitchingStartA,
     PitchingCopyQ = 1101, PitchingCopyA,
     HittingDataQ = 1201, HittingDataA,
     CatcherBallQ = 1301, CatcherBallA,
     GameEnd = 1401, GameEndReceived,
     SwingStartQ = 1501, SwingStartA,
     ClickBaseQ = 1601, ClickBaseA, ReadyQ, ReadyA, ReadyAll, BuntQ, BuntA, ChangeShiftQ, ChangeShiftA,
     ChangePitcherSelectingQ, ChangePitcherSelectingA, ChangePitcherSelectedQ, ChangePitcherSelectedA,
     EmoticonQ = 1701, EmoticonA,
     GamePause = 1801)
// clang-format on

// A Ref<Protocol> travels as [kind, message]. The kind comes from the class; the member ProtocolId is plain data.
struct Protocol {
  virtual ~Protocol() = default;

  ZezBattle::ProtocolId ProtocolId{};
  FIELDS(ProtocolId)
  UNION(Protocol, "ZezBattle.Protocol")
};

// Several kinds may share their members, which then stand in a base of their own.
template <ProtocolId Id, class Members = Protocol>
struct Message : Members {
  static constexpr ZezBattle::ProtocolId MessageKind = Id;
  Message() { this->ProtocolId = Id; }
};

// How the messages of one server are written and read. Reading gives none for nil and for an unknown kind, and throws
// MessagePack::Error for bad bytes.
struct MessageSet {
  Bytes (*Pack)(const Ref<Protocol>& message);
  Ref<Protocol> (*Unpack)(ByteView bytes);
};
extern const MessageSet Messages;

}  // namespace ZezBattle
