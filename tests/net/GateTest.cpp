/*
 * Drives the maintenance check against a scripted gate server and records what it tells the
 * player. Check starts a check with three callbacks, which append to `told`; the one that opens a
 * window also keeps its retry function, and Retry calls the latest of these. Answers queued with
 * Will are used in order, and a request without one stays open until the test answers it or the
 * check gives up.
 */
#include "core/text/TextManager.h"
#include "engine/base/Format.h"
#include "engine/device/Locale.h"
#include "net/web/ServiceMaintenance.h"
#include "tests/net/ScriptedServer.h"
#include "tests/support/AppTest.h"

using namespace ZezGame;
using Vastel::StringTag;
using Zez::Result;
namespace TextManager = Vastel::TextManager;
namespace Gate = Vastel::ServiceMaintenance;

namespace {

class GateTest : public AppTest {
 protected:
  void Check() {
    // An error is recorded without its text, because the tests only care that one was shown.
    auto show = [this](bool isError, std::string contents, std::string window, Gate::OnRetry onRetry) {
      told.push_back(isError ? "error" : "notice " + contents);
      time = window;
      retry = onRetry;
    };
    auto act = [this](Gate::Action op, std::string contents, std::string) { Tell(ToText(op) + " " + contents); };
    auto live = [this](std::string game, std::string patch) { Tell("live " + game + " " + patch); };
    Gate::CheckStatus(gate.url, "Production.Android.1.4.2.0", {Nobody, show}, {Nobody, act}, {Nobody, live});
    RunFrames(10);
  }

  void Retry() {
    retry();
    RunFrames(10);
  }

  static Ref<MaintenanceCheckRes> Live() {
    auto answer = New<MaintenanceCheckRes>();
    answer->ServerUrl = "game";
    answer->PatchUrl = "patch";
    return answer;
  }

  static Ref<MaintenanceCheckRes> Closed(Text message) {
    auto answer = New<MaintenanceCheckRes>();
    answer->IsMaintenance = true;
    answer->Message = message;
    answer->StartTime = DateTime::FromParts(2025, 3, 1, 2);
    answer->EndTime = DateTime::FromParts(2025, 3, 1, 16);
    return answer;
  }

  void Tell(std::string what) { told.push_back(std::move(what)); }

  ScriptedServer gate;
  std::vector<std::string> told;
  std::string time;
  Gate::OnRetry retry;
};

TEST_F(GateTest, OneNoticeIsKeptCurrentUntilTheServiceIsLive) {
  Locale::Current().Set("ja_JP");
  app.clock.localOffset = TimeSpan::FromHours(9);
  gate.Will(Closed("soon"), Closed("later"), Live());
  Check();
  // The window is given in UTC and shown in local time: 02:00 and 16:00 plus nine hours are 11:00
  // and 01:00 on the next day.
  EXPECT_EQ(time, "2025/03/01 11:00 ~ 2025/03/02 01:00");
  Retry();
  Retry();
  Retry();
  // Only the first closed answer opens a notice. A retry locks it with DisableInput, and the next
  // closed answer unlocks it with EnableInput and the new text. The live answer ends it without an
  // EnableInput.
  EXPECT_THAT(told, ElementsAre("notice soon", "DisableInput soon", "EnableInput later", "DisableInput later",
                                "live game patch"));
  EXPECT_EQ(gate.All<MaintenanceCheckReq>().at(2)->ServerName, "Production.Android.1.4.2.0");
}

TEST_F(GateTest, SilenceEndsInAnErrorAndMaintenanceAfterItInTheNotice) {
  Check();
  RunSeconds(29);
  EXPECT_THAT(told, IsEmpty());
  RunSeconds(2);
  // Silence is not one long wait: the request was sent six times before the error came, about 30
  // seconds after the start.
  EXPECT_EQ(gate.asked.size(), 6u);
  gate.Will(Closed("soon"));
  Retry();
  // The error left no notice open, so maintenance opens a new one here instead of updating it
  // through EnableInput.
  EXPECT_THAT(told, ElementsAre("error", StartsWith("DisableInput"), "notice soon"));
}

TEST_F(GateTest, ALiveAnswerWithoutAnAddressIsAnError) {
  gate.Will(New<MaintenanceCheckRes>(), Live());
  Check();
  Retry();
  EXPECT_THAT(told, ElementsAre("error", StartsWith("DisableInput"), "live game patch"));
}

TEST_F(GateTest, ARetryAfterAnErrorAsksAtOnce) {
  Check();
  // No answer was queued, so the call is still open and can be failed by hand.
  gate.asked.at(0).call->Answer({.status = 503});
  RunFrames(5);
  gate.Will(Live());
  Retry();
  EXPECT_THAT(told, ElementsAre("error", StartsWith("DisableInput"), "live game patch"));
}

TEST_F(GateTest, EveryOddAnswerIsShownInWordsAndOnlyToTheLatestCheck) {
  TextManager::Initialize("English");
  const std::string closed = "notice " + TextManager::GetString(StringTag::ServerMaintenance);
  // The first four answers, even those without a message, come out as the general maintenance
  // text. The last is of the wrong type and becomes an error. Each Check starts afresh, so each
  // answer opens its own window rather than updating the one before.
  gate.Will(New<ErrorRes>(Result::UnknownError), AnswerWith<MaintenanceCheckRes>(Result::UnknownError),
            New<ErrorRes>(Result::MaintenanceNow), Closed(""), New<Handshake2Res>());
  for (int i = 0; i < 5; ++i) Check();
  EXPECT_THAT(told, ElementsAre(closed, closed, closed, closed, "error"));
}

}  // namespace
