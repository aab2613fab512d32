// Two phones draw at different rates, and a camera may slow the time on one of them.
#include "match/control/InGameRandom.h"
#include "tests/match/play/PlayTest.h"
#include "tests/support/LongRun.h"

namespace {

// Writes down where everybody is after each step of a play.
class PlayRecorder : public Component {
 public:
  PlayRecorder() { frameOrder = 1000; }

  void OnFixedStep() override {
    // The fade between the halves is no part of the play.
    if (InGame().m_state != InGameController::State::DefenseView || Fielders().fadeOutWait) return;
    std::string step = Format("draws {0}, ball {1} {2}", Game().m_data.m_RandomValueCnt, TheFlight().m_frame,
                              Print(BallInPlay().GetCurrPos3()));
    for (const FieldPlayer& fielder : Fielders().All())
      step += Format("\n{0} {1} {2}", fielder.part, fielder.job, Print(fielder.pos));
    for (const STRunner& runner : Runners().All()) step += Format("\n{0} {1}", runner.state, Print(runner.pos));
    steps.push_back(std::move(step));
  }

  std::vector<std::string> steps;
};

struct Pace {
  int framesASecond;
  float timeScale;
};

class FrameRateTest : public PlayTest {
 protected:
  void ExpectOnePlay(const Stage::MatchSetUp& setUp, const std::function<void(TimeSpan frame)>& begin) {
    const std::vector<std::string> usual = Record(setUp, begin, {30, 1});
    for (Pace pace : {Pace{60, 1}, Pace{30, 0.3f}}) {
      SCOPED_TRACE(Format("{0} frames a second at {1}", pace.framesASecond, pace.timeScale));
      const std::vector<std::string> other = Record(setUp, begin, pace);
      for (size_t step = 0; step < std::min(usual.size(), other.size()); ++step)
        ASSERT_EQ(other[step], usual[step]) << "step " << step;
      ASSERT_EQ(other.size(), usual.size());
    }
  }

 private:
  std::vector<std::string> Record(const Stage::MatchSetUp& setUp, const std::function<void(TimeSpan)>& begin,
                                  Pace pace) {
    const TimeSpan frame = Clock::Span(1.0f / float(pace.framesASecond));
    Enter(setUp);
    app.random = Random(7);
    InGameRandom::InitRandom(7);  // The same pitch.
    List<int32_t> draws;
    for (int64_t draw = 1; draw <= 30; ++draw) draws.Add(int32_t(draw * 1'327'217'885 % INT32_MAX));
    Game().InitRandomValue(draws);
    const Ref<PlayRecorder> recorder = SceneObject::Make()->Add<PlayRecorder>();
    begin(frame);
    const auto atPace = [&](auto done) {
      Stage::RunUntil(
          "the play", [&] { return app.clock.timeScale = pace.timeScale, done(); }, frame);
    };
    atPace([] { return InGame().m_state == State::DefenseView; });
    atPace([] { return InGame().m_state != State::DefenseView; });
    app.clock.timeScale = 1;
    recorder->steps.push_back(Situation());
    return recorder->steps;
  }
};

TEST_F(FrameRateTest, OneBattedBallIsOnePlay) {
  const std::tuple<int, int, float> balls[] = {{105, -5, 28}, {72, 14, 36}, {92, 38, 31}, {100, 33, 42}};
  for (const auto& [heading, rise, speed] : balls) {
    SCOPED_TRACE(heading);
    ExpectOnePlay({.first = true, .third = true}, [=](TimeSpan frame) { Stage::BatBall(heading, rise, speed, frame); });
  }
}

TEST_F(FrameRateTest, SoIsAnyOther) {
  for (int seed : ::Runs(2, 1000)) {
    SCOPED_TRACE(seed);
    const Stage::MatchSetUp setUp{
        .first = seed % 2 > 0, .second = seed % 3 > 0, .third = seed % 5 > 2, .outs = seed % 7 % 3};
    ExpectOnePlay(setUp, [seed](TimeSpan frame) {
      Stage::BatBall(38 + seed * 37 % 104, seed * 13 % 67 - 12, float(14 + seed * 7 % 29), frame);
    });
  }
}

TEST_F(FrameRateTest, AStealOrAPickOffIsOnePlayToo) {
  ExpectOnePlay({.first = true}, [](TimeSpan) { Defence().StealRunner(FirstBase); });
  ExpectOnePlay({.mySide = HomeAway::Home, .first = true}, [](TimeSpan) { Defence().PickOff(FirstBase); });
}

}  // namespace
