/*
 * Turns a delivery that others may finish at any time into callbacks made from Poll. Abort and the
 * deadline only put a result into the delivery; the Poll that takes a result tells it and lets the
 * delivery go.
 */
#include "engine/transport/HttpExchange.h"

#include "engine/base/Log.h"
#include "engine/scene/Clock.h"
#include "engine/transport/Carrier.h"

HttpExchange::HttpExchange(std::shared_ptr<HttpDelivery> given, Action<const HttpResult&> done,
                           Action<HttpProgress> progressed)
    : delivery(std::move(given)),
      done(std::move(done)),
      progressed(std::move(progressed)),
      deadline(Clock::Current().realTime + delivery->request.timeLimit),
      sentInFrame(Clock::Current().frame) {}

void HttpExchange::Abort() {
  if (IsOver()) return;
  aborted = true;
  delivery->Finish({HttpOutcome::Cancelled});
}

void HttpExchange::Poll() {
  if (Clock::Current().frame == sentInFrame) return;
  if (Clock::Current().realTime > deadline) delivery->Finish({HttpOutcome::TimedOut});
  // Taken before the progress is read. The other way round, bytes reported in between could go
  // untold.
  std::optional<HttpResult> result = delivery->TakeResult();
  HttpProgress progress = delivery->Progress();
  if (!aborted && told != progress) {
    told = progress;
    Guard([&] { progressed(progress); });
  }
  if (!result) return;

  // The answer may have reached the delivery before the abort did, so the abort is enforced here.
  if (aborted) result = HttpResult{HttpOutcome::Cancelled};
  // Let go before the callback, which already finds IsOver true.
  delivery = nullptr;
  Guard([&] { std::exchange(done, {})(*result); });
}
