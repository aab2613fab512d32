/*
 * Fetches a url whole into memory and, for Save, writes it to the LocalFiles. Fetch bounds the
 * request in time and size and sets a Watchdog beside it, which aborts after 30 seconds of
 * silence. Save puts Keep between the result and the caller, so that the file is written before
 * the caller hears of the end.
 */
#include "net/patch/FileDownload.h"

#include "engine/device/LocalFiles.h"
#include "engine/scene/App.h"
#include "engine/transport/Network.h"

namespace FileDownload {
namespace {

constexpr TimeSpan LongestSilence{30 * TimeSpan::TicksPerSecond};
constexpr TimeSpan LongestDownload{6 * TimeSpan::TicksPerHour};

PerApp<TimeSpan> lastHeardOfAny;

// Aborts an exchange that has fallen silent. One that has not begun may be waiting for a connection that others are
// using, so until then their progress counts for it.
struct Watchdog : Object {
  void Heard(HttpProgress progress) {
    // A report of zero bytes is no sign of life and leaves the deadline where it is.
    if (progress.received == 0) return;
    hasBegun = true;
    *lastHeardOfAny = lastHeard = Clock::Current().realTime;
  }

  void Watch() {
    // An exchange that is over or gone ends the chain of timers here.
    if (!exchange || exchange->IsOver()) return;
    if (!hasBegun) lastHeard = std::max(lastHeard, *lastHeardOfAny);
    TimeSpan left = lastHeard + LongestSilence - Clock::Current().realTime;
    // Looks again just when the silence could be complete: last heard at 100 s and now 110 s, it
    // waits 20 s. If bytes came at 125 s, the look at 130 s waits another 25.
    if (left.ticks > 0) return App::Current().After(left, {this, &Watchdog::Watch});
    exchange->Abort();
  }

  Weak<HttpExchange> exchange;
  TimeSpan lastHeard = Clock::Current().realTime;
  bool hasBegun = false;
};

// The second member is a short, stable reason, since errors are counted by it: "Http404" for an
// answer, else the outcome's name, or "CopyFailed" if the write throws. Details go in the third.
Ending Keep(const HttpResult& result, const std::string& file) {
  if (!result.Succeeded()) {
    bool answered = result.outcome == HttpOutcome::Answered;
    return {false, answered ? "Http" + std::to_string(result.response.status) : ToText(result.outcome), result.Error()};
  }
  try {
    LocalFiles::Current().Write(file, result.response.body);
  } catch (const std::exception& failure) {
    return {false, "CopyFailed", failure.what()};
  }
  return {.saved = true};
}

}  // namespace

void Fetch(std::string url, Action<const HttpResult&> done, Action<HttpProgress> progressed) {
  HttpRequest request = HttpRequest::Get(std::move(url));
  request.timeLimit = LongestDownload;
  request.sizeLimit = LargestFile;

  auto watchdog = New<Watchdog>();
  auto ended = [done](const HttpResult& result) {
    if (result.outcome != HttpOutcome::Cancelled) return done(result);
    done({.outcome = HttpOutcome::TimedOut});  // Only the watchdog aborts.
  };
  auto heard = [watchdog, progressed](HttpProgress progress) {
    watchdog->Heard(progress);
    progressed(progress);
  };
  // The callback holds the watchdog, which holds the exchange only weakly, so the two do not keep
  // each other alive. Watch must come after this line, as it gives up when there is no exchange.
  watchdog->exchange = Network::Current().Send(std::move(request), {Nobody, ended}, {Nobody, heard});
  watchdog->Watch();
}

void Save(std::string url, std::string file, Action<const Ending&> done, Action<HttpProgress> progressed) {
  auto fetched = [file, done](const HttpResult& result) { done(Keep(result, file)); };
  Fetch(std::move(url), {Nobody, fetched}, std::move(progressed));
}

}  // namespace FileDownload
