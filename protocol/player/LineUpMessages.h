// Changes of the line-up, the captain and the equipped shifts. Cards are named by basic id.
#pragma once

#include "engine/base/List.h"
#include "protocol/core/Protocol.h"

namespace ZezGame {

struct BatterLineUpChangeReq : Request<ProtocolId::BatterLineUpChange, struct BatterLineUpChangeRes> {
  int32_t DeckIndex{};
  List<int32_t> BatterIds;    // nine, in batting order
  List<int32_t> DefenderIds;  // the same nine as C, B1, B3, B2, SS, LF, CF, RF, DH
  int32_t CaptainBasicId{};   // a proposal; the answer decides
  FIELDS_AFTER(Protocol, DeckIndex, BatterIds, DefenderIds, CaptainBasicId)
};

struct BatterLineUpChangeRes : Response<ProtocolId::BatterLineUpChange> {
  bool Success{};
  int32_t CaptainBasicId{};
  FIELDS_AFTER(ProtocolRes, Success, CaptainBasicId)
};

struct PitcherLineUpChangeReq : Request<ProtocolId::PitcherLineUpChange, struct PitcherLineUpChangeRes> {
  int32_t DeckIndex{};
  List<int32_t> StartingPitcherIds;  // three, in rotation order
  List<int32_t> RelayPitcherIds;     // three
  int32_t CaptainBasicId{};
  FIELDS_AFTER(Protocol, DeckIndex, StartingPitcherIds, RelayPitcherIds, CaptainBasicId)
};

struct PitcherLineUpChangeRes : Response<ProtocolId::PitcherLineUpChange> {
  bool Success{};
  int32_t CaptainBasicId{};
  FIELDS_AFTER(ProtocolRes, Success, CaptainBasicId)
};

struct CaptainChangeReq : Request<ProtocolId::CaptainChange, struct CaptainChangeRes> {
  int32_t CaptainBasicId{};
  FIELDS_AFTER(Protocol, CaptainBasicId)
};

struct CaptainChangeRes : Response<ProtocolId::CaptainChange> {
  int32_t CaptainBasicId{};
  FIELDS_AFTER(ProtocolRes, CaptainBasicId)
};

struct EquipShiftReq : Request<ProtocolId::EquipShift, struct EquipShiftRes> {
  int32_t ShiftId{};    // the shift's basic id
  int32_t SlotIndex{};  // from 1: slot 0 never changes
  FIELDS_AFTER(Protocol, ShiftId, SlotIndex)
};

struct EquipShiftRes : Response<ProtocolId::EquipShift> {
  bool Success{};
  FIELDS_AFTER(ProtocolRes, Success)
};

}  // namespace ZezGame
