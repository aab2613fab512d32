/*
 * Registers the seven-mission requests and works out whether the whole event is finished.
 */
#include "protocol/modes/SuperSevenMessages.h"

#include "protocol/core/Messages.h"

namespace ZezGame {

bool SuperSevenGetRes::IsCleared() const {
  if (Infos.IsAbsent()) return false;
  // Steps 0, 2, 0 match at the second mission, so the event is not cleared.
  return Infos.IndexWhere([](const Ref<Zez::SuperSevenInfo>& mission) { return mission->Step >= 1; }) < 0;
}

REGISTER_MESSAGES(SuperSevenGetReq, SuperSevenRewardReq, SuperSevenClearReq)

}  // namespace ZezGame
