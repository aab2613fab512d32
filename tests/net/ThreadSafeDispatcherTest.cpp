/*
 * Checks work that is handed to the ThreadSafeDispatcher: queued and delayed actions, the timer
 * that starts when the app resumes, and web jobs. Callbacks add a line to notes, so both the order
 * of events and anything that runs twice or not at all show up in one list.
 */
#include "engine/base/Format.h"
#include "engine/paint/Picture.h"
#include "engine/transport/Network.h"
#include "net/ThreadSafeDispatcher.h"
#include "tests/support/AppTest.h"

namespace {

using Vastel::ThreadSafeDispatcher;

class ThreadSafeDispatcherTest : public AppTest {
 protected:
  Action<> Note(std::string what) {
    return {Nobody, [this, what] { notes.push_back(what); }};
  }

  Ref<ThreadSafeDispatcher> dispatcher = ThreadSafeDispatcher::Instance();
  std::vector<std::string> notes;
};

TEST_F(ThreadSafeDispatcherTest, ActionsRunInOrderAFrameLaterWhateverTheOthersDo) {
  ExpectError("broken");
  // With game time stopped, actions without a delay still run, but the delayed one waits until the
  // time scale is back at 1.
  app.clock.timeScale = 0;
  ThreadSafeDispatcher::Invoke(Note("delayed"), 0.1f);
  ThreadSafeDispatcher::Invoke({Nobody, [this] { ThreadSafeDispatcher::Invoke(Note("inner")); }});
  ThreadSafeDispatcher::Invoke({Nobody, [] { Fail("broken"); }});
  ThreadSafeDispatcher::Invoke(Note("outer"));
  // One frame runs "outer" in spite of the failure before it. "inner" was queued by an action in
  // that frame, so it has to wait for a later one.
  RunFrames();
  EXPECT_THAT(notes, ElementsAre("outer"));
  RunSeconds(1);
  EXPECT_THAT(notes, ElementsAre("outer", "inner"));
  app.clock.timeScale = 1;
  RunSeconds(0.2f);
  EXPECT_EQ(notes.back(), "delayed");
}

TEST_F(ThreadSafeDispatcherTest, TheResumeTimerFiresOnceUnlessItIsResetInTime) {
  // Stops 0.4 seconds after the return, before the timer fires.
  auto leaveAndReturn = [&] {
    app.SetPaused(true);
    app.SetPaused(false);
    RunSeconds(0.4f);
  };
  dispatcher->SetOnApplicationResumeTimerCallback(Note("answered in time"));
  leaveAndReturn();
  dispatcher->ResetOnApplicationResumeTimerCallback();
  RunSeconds(1);

  dispatcher->SetOnApplicationResumeTimerCallback(Note("cancelled"));
  leaveAndReturn();
  EXPECT_THAT(notes, IsEmpty());
  // Leaving a second time with the callback still set must not make it fire twice.
  leaveAndReturn();
  RunSeconds(1);
  EXPECT_THAT(notes, ElementsAre("cancelled"));
}

TEST_F(ThreadSafeDispatcherTest, WebJobsAlwaysReportHowTheyEnded) {
  std::vector<Ref<HttpCall>> unanswered;
  auto serve = [&](Ref<HttpCall> call) {
    if (call->request.url == "/echo") return call->Answer({.body = call->request.body});
    if (call->request.url == "/face") return call->Answer({.body = Image::Blank(3, 2).EncodePng()});
    // Kept without an answer, so "/slow" can end only by its time limit.
    unanswered.push_back(call);
  };
  Ref<Listener> server = Network::Current().ServeHttp("web.test", 80, {Nobody, serve});
  for (std::string path : {"echo", "slow"}) {
    auto note = [this](bool ok, std::string text) { notes.push_back(ok ? text : "failed"); };
    dispatcher->SendWebRequestJSON("http://web.test/" + path, 2500, "{}", {Nobody, note});
  }
  // "/echo" returns no picture data, so the callback gets a null picture.
  for (std::string path : {"face", "echo"}) {
    auto note = [this](Ref<Picture> picture) { notes.push_back(picture ? ToText(picture->width) : "no picture"); };
    dispatcher->LoadImageFromUrl("http://web.test/" + path, {Nobody, note});
  }
  // The slow job was given 2500 but must have failed by now; the others report first, without
  // waiting for it.
  RunSeconds(2.1f);
  EXPECT_THAT(notes, ElementsAre("{}", "3", "no picture", "failed"));
}

}  // namespace
