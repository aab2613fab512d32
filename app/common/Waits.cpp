/*
 * Conditions for sequences to wait on, built from While, which takes a test that holds as long as
 * the wait goes on. Reply turns the two callbacks of a lobby request into flags that such a test
 * can read.
 */
#include "app/common/Waits.h"

#include "app/requests/Quintaro2WebClient.h"
#include "core/common/Countdowns.h"
#include "core/ui/UIManager.h"
#include "engine/render/Renderer.h"

Wait WhileBusy() {
  return While([] { return UIManager::Instance()->GetPopupCount() > 0 || Quintaro2WebClient::IsIndicator(); });
}

Wait WhilePainting() {
  constexpr float MostSeconds = 5;
  // Measured in real time, so a changed time scale does not stretch the limit.
  const TimeSpan limit = Clock::Current().realTime + Clock::Span(MostSeconds);
  return While([limit] { return !Renderer::PreparePictures() && Clock::Current().realTime < limit; });
}

Ref<Reply> Reply::To(void (LobbyController::*request)(LobbyController::Then)) {
  // Both callbacks hold a reference, so the reply outlives a caller that stops waiting.
  // LobbyController must exist here.
  const auto reply = New<Reply>();
  ((*LobbyController::Instance()).*request)(
      {.call = {Nobody, [reply] { reply->answered = true; }}, .failed = {Nobody, [reply] { reply->failed = true; }}});
  return reply;
}

Wait Reply::Arrival() {
  return While([this] { return !answered && !failed; });
}

Sequence Common::Co_RenewAfter(Ref<Label> timeLabel, Ref<RemainTime> remainTime, SysMessageType message, Action<> ask) {
  constexpr float SecondsBetweenTries = 30;
  co_await Co_RemainTime(timeLabel, remainTime, message);
  // Has no end of its own. Each round asks, waits 30 seconds, and then waits until no popup or
  // indicator is in the way.
  while (true) {
    ask();
    co_await Seconds(SecondsBetweenTries);
    co_await WhileBusy();
  }
}
