/*
 * Plays out a tag by the man with the ball. BaseTagProc goes to the tag spot and calls the play
 * from the bag, while RunnerTagProc goes for the runner, either on the run or from where the catch
 * was made. Both find their man through TargetRunner and give the verdict through CallThePlay.
 * BaseTagCheck2 then takes over.
 */
#include "core/common/Motion.h"
#include "match/fielding/FielderAniManager.h"
#include "match/fielding/Situation.h"
#include "match/fielding/Tags.h"
#include "match/fielding/ThrowChoice.h"
#include "match/fielding/jobs/Jobs.h"
#include "match/running/BaseRunning.h"
#include "match/running/Runner.h"

namespace Fielding {
namespace {

constexpr float StepsOnTheBag = 0.6f;
constexpr float TaggingArm = 1;
constexpr float PaceAfterTheTag = 0.13f;  // Metres a step, and then ever less.
constexpr int RunnerIsUponHim = 20;       // Steps.

void CallThePlay(const STRunner& runner) {
  if (runner.outFlag) return;  // By a force on the way.
  if (runner.IsBetweenBases()) {
    Fielders().AddOut(ThePlay().m_throwTargetRunner);
  } else {
    Events().judged(JUDGMENTTYPE::TYPE_SAFE, false);
  }
}

// He straightens up first, or a second tag would be taken for the one that is over.
void DecideAfterTheTag(FieldPlayer& tagger) {
  PlayAnimIdle(tagger);
  BaseTagCheck2(tagger);
}

// The spot is where the runner was expected. The glove goes for where he is.
void LungeAt(FieldPlayer& tagger, const STRunner& runner) {
  // With the runner 2.5 metres away, 1.5 are out of reach and he moves by his full speed. At 1.1
  // metres he moves only the last 0.1, so he does not run past his man.
  const float outOfReach = Common::DistanceXZ(tagger.pos, runner.pos) - TaggingArm;
  if (outOfReach <= 0) return;
  SetTargetAngle(tagger, runner.pos);
  MovingProc(tagger, runner.pos, std::min(tagger.speed, outOfReach));
}

void TagOnTheRun(FieldPlayer& tagger, const STRunner& runner) {
  constexpr FielderTagType Kind = FielderTagType::RunningTag;
  const Vec3 spot = ThePlay().m_tagPos;
  FielderAniManager& ani = *tagger.ani;
  const int touch = ani.GetAniBeforeFrame(Kind);
  if (!ani.Plays(FielderAniType::Tag)) {
    // The tag starts so early that he can cover the rest before the touch. At 0.2 metres a step
    // and a touch at frame 10, he starts it within 3 metres of the spot: 2 for the steps and 1 for
    // his arm.
    if (Common::DistanceXZ(tagger.pos, spot) >= tagger.speed * float(touch) + TaggingArm) {
      RunningProc(tagger, spot, true);
      return;
    }
    SetTargetAngle(tagger, spot);
    ani.PlayAnim(FielderAniType::Tag, +Kind);
  }

  const int frame = ani.m_data.m_aniFrame, end = ani.GetAniTotFrame(Kind);
  if (frame < touch) return LungeAt(tagger, runner);
  if (frame >= end) return DecideAfterTheTag(tagger);
  // The verdict hangs on this one frame. Before it he still lunges at the runner, and after it he
  // only runs on.
  if (frame == touch) CallThePlay(runner);
  // The returns above leave a frame from touch up to but not including end, so the divisor is
  // above zero. With touch at 10 and end at 30, frame 20 gives half of 0.13, or 0.065.
  const float pace = PaceAfterTheTag * float(end - frame) / float(end - touch);
  tagger.pos = Common::GetMoveAngleFrame(tagger.pos, tagger.angle, pace);
}

void TagFromTheCatch(FieldPlayer& tagger, const STRunner& runner) {
  FielderData& play = ThePlay();
  FielderAniManager& ani = *tagger.ani;
  play.m_tagPos = tagger.pos;
  const bool isUponHim = BaseRunning::GetRunArriveFrame(runner, play.m_tagPos) < RunnerIsUponHim;
  if (isUponHim && !ani.Plays(FielderAniType::Tag)) SetTagAni(tagger, play.m_throwBase);
  // The runner is not close, is not out and has a base, so there is nobody to wait for.
  if (!isUponHim && !runner.outFlag && runner.onBase != NoBase) return DecideAfterTheTag(tagger);
  if (!ani.Plays(FielderAniType::Tag)) return;

  // SetTagAni picked the kind of tag, so it is read back from the animation's own value.
  const auto kind = FielderTagType(Trunc(ani.CurrentAni(FielderAniType::Tag)));
  if (isUponHim && ani.m_data.m_aniFrame == ani.GetAniBeforeFrame(kind)) CallThePlay(runner);
  if (ani.m_data.m_aniFrame >= ani.GetAniTotFrame(kind)) DecideAfterTheTag(tagger);
}

}  // namespace

STRunner* TargetRunner() {
  const int slot = ThePlay().m_throwTargetRunner;
  return slot == -1 ? nullptr : &Runners()[slot];
}

void BaseTagProc(FieldPlayer& fielder) {
  FielderData& play = ThePlay();
  const RunStep step = RunningProc(fielder, play.m_tagPos, true);
  const STRunner* runner = TargetRunner();
  if (runner && HoldsBall(fielder) && DistanceToBase(fielder, play.m_throwBase) < StepsOnTheBag) {
    CallThePlay(*runner);
    // With no target left, TargetRunner gives null in the next step and the play is not called
    // twice.
    play.m_throwTargetRunner = -1;
  }
  if (HasArrived(step)) BaseTagCheck2(fielder);
}

void RunnerTagProc(FieldPlayer& fielder) {
  const STRunner* runner = TargetRunner();
  // A runner put out before the tag began needs none. A tag already under way is played to its
  // end.
  const bool isOutAlready = runner && runner->outFlag && !fielder.ani->Plays(FielderAniType::Tag);
  if (!runner || isOutAlready) return BaseTagCheck2(fielder);
  if (ThePlay().m_tagType == +FielderTagType::RunningTag) return TagOnTheRun(fielder, *runner);
  TagFromTheCatch(fielder, *runner);
}

}  // namespace Fielding
