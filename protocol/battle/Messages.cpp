// The two servers' sets of messages.
#include "engine/base/MessagePack.h"
#include "protocol/battle/ClubBattleMessages.h"
#include "protocol/battle/GameEndMessages.h"
#include "protocol/battle/PlayMessages.h"
#include "protocol/battle/RelayMessages.h"
#include "protocol/battle/TurnMessages.h"
#include "protocol/club/ConfrontationRecords.h"
#include "protocol/economy/RewardBoxRecords.h"
#include "protocol/economy/RewardRecords.h"
#include "protocol/modes/SuperSevenRecords.h"
#include "protocol/modes/SuperSurvivalRecords.h"
#include "protocol/records/Item.h"
#include "protocol/records/Money.h"
#include "protocol/records/PlayerStatus.h"
#include "protocol/records/Session.h"
#include "protocol/records/Team.h"
#include "protocol/records/User.h"

namespace ZezBattle {
namespace {

// Inherits one UnionCase for each kind in the list, and the constructor expands the same list to
// give each base the number of its class. Unary plus turns the enum value into that number. A
// class named twice in one list does not compile, because a type cannot be a direct base twice.
template <class... Kinds>
struct Cases : UnionCase<Protocol, Kinds>... {
  Cases() : UnionCase<Protocol, Kinds>(+Kinds::MessageKind)... {}
};

// Nothing reads these objects; they exist for what their constructors do while the program's
// globals are set up. A new message class has to be put into one of the lists, or Messages has no
// case for its kind. The names here are those of ZezBattle; the club server's own BattleMatch,
// Reconnect and GameEnd are handled further down.
const Cases<AliveQ, AliveA, AuthQ, AuthA, Error, Disconnected, TryLeaveQ, TryLeaveA, RematchQ, RematchA, RematchAll,
            GameOutQ, GameOutA, BattleMatch, LoadingEndQ, LoadingEndA, LoadingEndAll, GameStartQ, GameStartA,
            GameStartAll, GamePause, GameEnd, GameEndReceived>
    SessionCases;
const Cases<Reconnect, ReconnectLoadingEndQ, ReconnectLoadingEndA, ReconnectGameStart> ReconnectCases;
const Cases<TurnStartQ, TurnStartAll, TurnEndQ, TurnEndAll, TurnEnd2Q, TurnEnd2All, CheatTurnEndQ> TurnCases;
const Cases<PitchingStartQ, PitchingStartA, PitchingCopyQ, PitchingCopyA, HittingDataQ, HittingDataA, CatcherBallQ,
            CatcherBallA, SwingStartQ, SwingStartA, ClickBaseQ, ClickBaseA, ReadyQ, ReadyA, ReadyAll, BuntQ, BuntA,
            ChangeShiftQ, ChangeShiftA, ChangePitcherSelectingQ, ChangePitcherSelectingA, ChangePitcherSelectedQ,
            ChangePitcherSelectedA, EmoticonQ, EmoticonA>
    PlayCases;
const Cases<EchoQ, EchoA, StringToAllQ, StringToAllA, StringToQ, StringToA, StringToOthersQ, StringToOthersA,
            BinaryToAllQ, BinaryToAllA, BinaryToQ, BinaryToA, BinaryToOthersQ, BinaryToOthersA, BattleStateResetQ,
            BattleStateResetA, BattleStateSetQ, BattleStateSetA, BattleStateAll>
    RelayCases;

}  // namespace

// Both functions go through Ref<Protocol>, so the union cases above choose the class and its kind.
// The lambdas capture nothing, which is what lets them convert to the plain function pointers of
// MessageSet.
const MessageSet Messages{[](const Ref<Protocol>& message) { return MessagePack::Pack(message); },
                          [](ByteView bytes) { return MessagePack::Unpack<Ref<Protocol>>(bytes); }};

}  // namespace ZezBattle

namespace ZezClubBattle {
namespace {

using ZezBattle::Protocol;

// Writes the pair [kind, message] by hand. The body is written as Ref<Own> and not as
// Ref<Protocol>, so the class itself supplies the kind and the union cases of ZezBattle are not
// asked.
template <class Own>
Bytes PackAs(const Ref<Own>& message) {
  MessagePack::Writer writer;
  writer.ArrayHeader(2);
  writer.FixedInt32(+Own::MessageKind);
  MessagePack::Write(writer, TypeOf<Ref<Own>>(), &message);
  return writer.Finish();
}

// The three classes that the club server has for itself are tried first, and whatever is none of
// them takes the common path. A further class of this kind needs a line here and a case in
// UnpackForClub, or the two directions no longer match.
Bytes PackForClub(const Ref<Protocol>& message) {
  if (const auto match = message.As<BattleMatch>()) return PackAs(match);
  if (const auto match = message.As<Reconnect>()) return PackAs(match);
  if (const auto end = message.As<GameEnd>()) return PackAs(end);
  return MessagePack::Pack(message);
}

// The reverse of PackForClub. After the header and the kind have been read, the reader stands at
// the body, so the three club cases go on with the same reader.
Ref<Protocol> UnpackForClub(ByteView bytes) {
  MessagePack::Reader reader(bytes);
  // Nil stands in place of the whole pair, so it has to be tested before an array header is
  // demanded.
  if (reader.TryNil()) return nullptr;
  if (reader.ArrayHeader() != 2)
    throw MessagePack::Error("Invalid Union data was detected. Type:global::ZezClubBattle.Protocol");
  switch (reader.Fitting<int32_t>()) {
    case +BattleMatch::MessageKind: return MessagePack::Unpack<Ref<BattleMatch>>(reader);
    case +Reconnect::MessageKind: return MessagePack::Unpack<Ref<Reconnect>>(reader);
    case +GameEnd::MessageKind: return MessagePack::Unpack<Ref<GameEnd>>(reader);
    // Starts again from the whole bytes and not from the reader, because the common path expects
    // to read the header and the kind itself.
    default: return MessagePack::Unpack<Ref<Protocol>>(bytes);
  }
}

}  // namespace

// Has the same type as the set of ZezBattle, so code that is given a MessageSet can serve either
// server without knowing which one it has.
const ZezBattle::MessageSet Messages{PackForClub, UnpackForClub};

}  // namespace ZezClubBattle
