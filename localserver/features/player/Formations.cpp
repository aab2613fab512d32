// The formations that a manager has at hand.
#include "localserver/features/player/LineUp.h"
#include "localserver/rules/Belongings.h"
#include "protocol/player/LineUpMessages.h"

namespace LocalServer {
namespace {

// The first slot always holds the standard one.
void EquipFormation(Call& call, const EquipShiftReq& request, EquipShiftRes& answer) {
  List<int32_t>& slots = call.account->Kept<LineUp>()->Shifts;
  if (request.SlotIndex < 1 || request.SlotIndex >= slots.Count()) Refuse(Result::ShiftSlotIndexWrong);
  if (!call.account->Kept<Locker>()->Shifts.Contains(request.ShiftId)) Refuse(Result::ShiftNotOwned);
  if (slots.Contains(request.ShiftId)) Refuse(Result::InvalidParameter);
  slots[request.SlotIndex] = request.ShiftId;
  answer.Success = true;
}

SERVE(EquipFormation)

}  // namespace
}  // namespace LocalServer
