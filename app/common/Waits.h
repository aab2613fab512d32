// What the sequences of screens and scenes wait for: popups, pictures, answers, and the end of a period.
#pragma once

#include "app/lobby/LobbyController.h"
#include "engine/scene/Sequence.h"

enum class SysMessageType : int32_t;
class Label;
class RemainTime;

// While a popup is open, whoever has opened it, or the wait indicator shows.
Wait WhileBusy();

// Behind a curtain: while pictures of what it hides are still being painted, but not for too long.
Wait WhilePainting();

// How a request has ended:
//   const auto reply = Reply::To(&LobbyController::RequestGlobalRankGet);
//   co_await reply->Arrival();
//   if (!reply->answered) co_return;
class Reply : public Object {
 public:
  static Ref<Reply> To(void (LobbyController::*request)(LobbyController::Then));
  Wait Arrival();

  bool answered = false;

 private:
  bool failed = false;
};

namespace Common {

// As Co_RemainTime, for a period whose successor the server must be asked for. The answer is to restart the sequence:
// for as long as none does, it asks again now and then.
Sequence Co_RenewAfter(Ref<Label> timeLabel, Ref<RemainTime> remainTime, SysMessageType message, Action<> ask);

}  // namespace Common
