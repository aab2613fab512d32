#include "core/common/Shapes.h"
#include "match/field/Ball.h"
#include "match/field/BallPark.h"
#include "match/fielding/Fielder.h"
#include "samples/match/trials/Trial.h"
#include "tests/support/MatchTest.h"
namespace {
struct Spy : Component {
  void OnFixedStep() override {
    if (!InGameController::Instance() || InGame().m_state != InGameController::State::DefenseView) return;
    Vec3 p = BallInPlay().GetCurrPos3();
    if (BallInPlay().m_data.m_startHitAngleX == 135 && !Common::PolygonInsidePointCheckerXZ(p, BallPark::FencePoints()))
      printf("%.2f %.2f %.2f frame %d hit %d fenceHit %d who %d state %d\n", p.x, p.y, p.z, BallInPlay().m_data.m_frame, BallInPlay().m_data.m_hitFlag, BallInPlay().m_data.m_fenceHitFrame, +Fielders().m_data.m_ballWho, +Fielders().m_data.m_state);
  }
};
TEST_F(MatchTest, TmpFence) {
  auto o = SceneObject::Make("spy"); o->KeepAcrossScenes(); o->Add<Spy>();
  Scorebook book;
  Trial{}.Play(7000049, book);
  for (Vec3 p : BallPark::FencePoints()) if (p.x < -50) printf("post %.2f %.2f %.2f\n", p.x, p.y, p.z);
}
}
