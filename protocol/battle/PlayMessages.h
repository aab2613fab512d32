// What the two players do within a turn.
#pragma once

#include "protocol/battle/BattleCommon.h"
#include "protocol/battle/SessionMessages.h"

namespace ZezBattle {

using ZezBattleCommon::HittingBallData;

// These are relayed to the other client only.

struct Pitch : Protocol {
  int32_t BallId{};  // of PitchingBall
  int32_t BallSpeed{};
  int32_t SpotX{}, SpotY{};
  float ArrivePosX{}, ArrivePosY{}, ArrivePosZ{};
  bool IsBadBall{};
  Zez::PitchingTiming PitchingTiming{};
  FIELDS_AFTER(Protocol, BallId, BallSpeed, SpotX, SpotY, ArrivePosX, ArrivePosY, ArrivePosZ, IsBadBall, PitchingTiming)
};
struct PitchingStartQ : Message<ProtocolId::PitchingStartQ, Pitch> {};
struct PitchingStartA : Message<ProtocolId::PitchingStartA, Pitch> {};
// The batting phone has begun the wind-up, and so may the other.
struct PitchingCopyQ : Message<ProtocolId::PitchingCopyQ> {};
struct PitchingCopyA : Message<ProtocolId::PitchingCopyA> {};

struct SwingStartQ : Message<ProtocolId::SwingStartQ> {};
struct SwingStartA : Message<ProtocolId::SwingStartA> {};
struct Swing : Protocol {
  std::optional<HittingBallData> BallData;  // a client sends zeros for a miss
  float SwingBallZ{};
  Zez::SwingTiming SwingTiming{};
  Zez::HitSpot HitSpot{};
  bool IsBunt{}, IsPower{};
  FIELDS_AFTER(Protocol, BallData, SwingBallZ, SwingTiming, HitSpot, IsBunt, IsPower)
};
struct HittingDataQ : Message<ProtocolId::HittingDataQ, Swing> {};
struct HittingDataA : Message<ProtocolId::HittingDataA, Swing> {};

struct CatcherBallQ : Message<ProtocolId::CatcherBallQ> {};
struct CatcherBallA : Message<ProtocolId::CatcherBallA> {};

struct BuntStance : Protocol {
  bool IsActive{};
  FIELDS_AFTER(Protocol, IsActive)
};
struct BuntQ : Message<ProtocolId::BuntQ, BuntStance> {};
struct BuntA : Message<ProtocolId::BuntA, BuntStance> {};

// These go to both, and a choice takes effect only then.

struct ReadyQ : Message<ProtocolId::ReadyQ> {};
struct ReadyA : Message<ProtocolId::ReadyA, AboutPlayer> {};
struct ReadyAll : Message<ProtocolId::ReadyAll> {};

// A steal by the side at bat, a pick-off by the other.
struct ClickBaseQ : Message<ProtocolId::ClickBaseQ> {
  Zez::HomeAway HomeAway{};
  Zez::Base Base{};
  bool SkipReady{};  // a pick-off: no pitch follows
  FIELDS_AFTER(Protocol, HomeAway, Base, SkipReady)
};
struct ClickBaseA : Message<ProtocolId::ClickBaseA> {
  bool IsAllowed{};
  Zez::HomeAway HomeAway{};
  Zez::Base Base{};
  FIELDS_AFTER(Protocol, IsAllowed, HomeAway, Base)
};

struct Shift : Protocol {
  int32_t ShiftId{};
  FIELDS_AFTER(Protocol, ShiftId)
};
struct ChangeShiftQ : Message<ProtocolId::ChangeShiftQ, Shift> {};
struct ChangeShiftA : Message<ProtocolId::ChangeShiftA, Shift> {};

struct ChangePitcherSelectingQ : Message<ProtocolId::ChangePitcherSelectingQ> {};
struct ChangePitcherSelectingA : Message<ProtocolId::ChangePitcherSelectingA> {};
struct ChangePitcherSelectedQ : Message<ProtocolId::ChangePitcherSelectedQ> {
  bool IsMine{};  // or the computer's choice for the other side
  int32_t PitcherId{};
  FIELDS_AFTER(Protocol, IsMine, PitcherId)
};
struct ChangePitcherSelectedA : Message<ProtocolId::ChangePitcherSelectedA, AboutPlayer> {
  int32_t PitcherId{};
  FIELDS_AFTER(AboutPlayer, PitcherId)
};

struct EmoticonQ : Message<ProtocolId::EmoticonQ> {
  int32_t EmoticonId{};
  FIELDS_AFTER(Protocol, EmoticonId)
};
struct EmoticonA : Message<ProtocolId::EmoticonA, AboutPlayer> {
  int32_t EmoticonId{};
  FIELDS_AFTER(AboutPlayer, EmoticonId)
};

}  // namespace ZezBattle
