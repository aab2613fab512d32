#include "engine/base/Format.h"
#include "localserver/features/account/Upkeep.h"
#include "protocol/account/SessionMessages.h"
#include "tests/localserver/Caller.h"

namespace {

class FaultsTest : public SignedInTest {
 protected:
  // What a client makes of an exchange.
  std::string Seen(const HttpResult& result) const {
    if (result.outcome != HttpOutcome::Answered) return ToText(result.outcome);
    if (!result.Succeeded()) return ToText(result.response.status);
    try {
      const auto answer = phone.Read(result);
      return Format("{0} {1}", answer->ProtocolId, answer->Result);
    } catch (const std::exception&) {
      return "unreadable";
    }
  }
};

TEST_F(FaultsTest, EachStrikesItsKindOnceAndTheResendIsCarriedOutOnce) {
  const struct {
    Trouble trouble;
    const char* seen;
    int carriedOut;
  } cases[] = {
      {Trouble::Silence, "TimedOut", 0},
      {Trouble::HttpError, "503", 0},
      {Trouble::ErrorAnswer, "Error UnknownError", 0},
      {Trouble::BadResult, "KeyCount UnknownError", 0},
      {Trouble::Maintenance, "Error MaintenanceNow", 0},
      {Trouble::LostAnswer, "TimedOut", 1},
      {Trouble::Slow, "KeyCount OK", 1},
      {Trouble::Cut, "CutShort", 1},
      {Trouble::Garbage, "unreadable", 1},
  };
  for (const auto& test : cases) {
    const std::string key = ToText(test.trouble);
    SCOPED_TRACE(key);
    auto count = [&] { return server->accounts.Kept<LocalServer::KeyCounts>()->ByKey.Find(key); };
    server->faults.Add({.trouble = test.trouble, .kind = ProtocolId::KeyCount, .times = 1});
    EXPECT_EQ(phone.ResultOf(AliveReq()), Result::OK);

    const TimeSpan start = app.clock.realTime;
    ProtocolReq envelope = phone.Envelope(New<KeyCountReq>(With(&KeyCountReq::Key, key)));
    EXPECT_EQ(Seen(phone.Post(phone.BodyOf(envelope))), test.seen);
    EXPECT_EQ(count(), test.carriedOut);
    if (test.trouble == Trouble::Slow) EXPECT_NEAR((app.clock.realTime - start).TotalSeconds(), 3, 0.1);

    ++envelope.Retry;
    EXPECT_EQ(phone.Send(envelope)->Result, Result::OK);
    EXPECT_EQ(count(), 1);
  }
}

TEST_F(FaultsTest, OldAnswersComeInPlaceOfNewOnes) {
  server->faults.Add({.trouble = Trouble::Twice, .times = 1});
  EXPECT_TRUE(phone.Ask(AliveReq()));
  EXPECT_EQ(phone.Send(phone.Envelope(New<UpdateAdidReq>()))->ProtocolId, ProtocolId::Alive);

  server->notice = [](const Text&) {
    auto banner = New<AliveRes>();
    banner->Seq = 5;
    return banner;
  };
  server->faults.Add({.trouble = Trouble::OutOfDate, .times = 1});
  EXPECT_EQ(phone.Ask(AliveReq())->Seq, 0);
  EXPECT_EQ(phone.Ask(AliveReq())->Seq, 5);
}

TEST_F(FaultsTest, TheGateAnnouncesMaintenanceAndTheHandshakeAnUpdate) {
  Caller atGate(server->GateUrl());
  server->faults.Add({.trouble = Trouble::Maintenance});
  const auto closed = atGate.Ask(MaintenanceCheckReq());
  EXPECT_TRUE(closed->IsMaintenance);
  EXPECT_GT(closed->EndTime, app.clock.utc);
  EXPECT_TRUE(Contains(closed->Message, "grounds crew"));
  EXPECT_TRUE(Contains(atGate.Ask(With(&MaintenanceCheckReq::Language, "Japanese"))->Message, "グラウンド整備中"));
  server->faults.Clear();

  server->faults.Add({.trouble = Trouble::RequiredUpdate, .times = 1});
  server->faults.Add({.trouble = Trouble::OptionalUpdate});
  EXPECT_FALSE(atGate.Ask(MaintenanceCheckReq())->IsMaintenance);
  EXPECT_EQ(phone.Ask(Handshake2Req())->ClientVersionCheck, VersionCheck::UpdateRequired);
  EXPECT_EQ(phone.Ask(Handshake2Req())->ClientVersionCheck, VersionCheck::UpdateRecommended);
  EXPECT_EQ(phone.SignIn()->Result, Result::OK);
}

TEST_F(FaultsTest, APlanFollowsItsSeedAndEnds) {
  auto story = [&](uint64_t seed) {
    LocalServer::Faults faults;
    faults.Plan({.seed = seed, .count = 6});
    for (int i = 0; i < 200; ++i) faults.Draw(ProtocolId::Alive);
    EXPECT_EQ(faults.dealt.size(), 6u);
    return faults.Story();
  };
  EXPECT_EQ(story(1), story(1));
  EXPECT_NE(story(1), story(2));
  EXPECT_THAT(story(3) + story(4) + story(5), testing::Not(testing::HasSubstr("Update")));
}

}  // namespace
