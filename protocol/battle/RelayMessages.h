// Echoes, free texts and bytes, and a server's own state. The client can write and read them, and acts on none.
#pragma once

#include "engine/base/List.h"
#include "protocol/battle/SessionMessages.h"

namespace ZezBattle {

// Base of both echo messages, so that question and answer have the same layout.
struct Echo : Protocol {
  Text Message;
  FIELDS_AFTER(Protocol, Message)
};
// The class template Message is also a base, and its name would hide the text member Message. The
// using declaration makes the name mean the text again.
struct EchoQ : ZezBattle::Message<ProtocolId::EchoQ, Echo> {
  using Echo::Message;
};
struct EchoA : ZezBattle::Message<ProtocolId::EchoA, Echo> {
  using Echo::Message;
};

// Head of a request to one player. The answers use Relayed instead, so the receiver learns who
// sent it and not whom it was sent to.
struct Addressed : Protocol {
  int64_t ToSuid{};
  FIELDS_AFTER(Protocol, ToSuid)
};
struct Relayed : Protocol {
  int64_t FromSuid{};
  FIELDS_AFTER(Protocol, FromSuid)
};

// Head decides who is named before the text: Protocol nobody, Addressed the receiver, Relayed the
// sender. StringToQ therefore has ProtocolId, ToSuid and then Text.
template <class Head>
struct WithText : Head {
  ::Text Text;
  FIELDS_AFTER(Head, Text)
};
struct StringToAllQ : Message<ProtocolId::StringToAllQ, WithText<Protocol>> {};
struct StringToAllA : Message<ProtocolId::StringToAllA, WithText<Relayed>> {};
struct StringToQ : Message<ProtocolId::StringToQ, WithText<Addressed>> {};
struct StringToA : Message<ProtocolId::StringToA, WithText<Relayed>> {};
struct StringToOthersQ : Message<ProtocolId::StringToOthersQ, WithText<Protocol>> {};
struct StringToOthersA : Message<ProtocolId::StringToOthersA, WithText<Relayed>> {};

// The same scheme as WithText, with raw bytes as the content.
template <class Head>
struct WithData : Head {
  List<uint8_t> Data;
  FIELDS_AFTER(Head, Data)
};
struct BinaryToAllQ : Message<ProtocolId::BinaryToAllQ, WithData<Protocol>> {};
struct BinaryToAllA : Message<ProtocolId::BinaryToAllA, WithData<Relayed>> {};
struct BinaryToQ : Message<ProtocolId::BinaryToQ, WithData<Addressed>> {};
struct BinaryToA : Message<ProtocolId::BinaryToA, WithData<Relayed>> {};
struct BinaryToOthersQ : Message<ProtocolId::BinaryToOthersQ, WithData<Protocol>> {};
struct BinaryToOthersA : Message<ProtocolId::BinaryToOthersA, WithData<Relayed>> {};

// The values follow from the order, from None as 0 over TurnStart as 3 to End as 8. They travel as
// numbers, so a new state in the middle would shift the meaning of all that come after it.
ENUM(BattleState, int32_t, None, LoadingEnd, GameStart, TurnStart, Ready, TurnEnd, TurnEnd2, GameEndReceived, End)

template <class Head>
struct WithState : Head {
  BattleState State{};
  FIELDS_AFTER(Head, State)
};
struct BattleStateResetQ : Message<ProtocolId::BattleStateResetQ, WithState<Protocol>> {};
struct BattleStateResetA : Message<ProtocolId::BattleStateResetA, WithState<Protocol>> {};
struct BattleStateSetQ : Message<ProtocolId::BattleStateSetQ, WithState<Protocol>> {};
// The one state message that names a player; the others carry the state alone.
struct BattleStateSetA : Message<ProtocolId::BattleStateSetA, WithState<AboutPlayer>> {};
struct BattleStateAll : Message<ProtocolId::BattleStateAll, WithState<Protocol>> {};

}  // namespace ZezBattle
