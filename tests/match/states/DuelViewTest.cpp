/*
 * Plays a foul, a pick-off and a steal from each side and checks that nobody is still moving into
 * place when the picture returns to the duel. Look() takes the drawn positions of some joints of
 * the batter, the umpire and the fielders, once on the first frame of the duel and again a moment
 * later. A joint that has moved too far between the two betrays a person who was set down late or
 * in the wrong pose.
 */
#include "engine/world/Figure.h"
#include "match/actors/Batter.h"
#include "match/actors/Referee.h"
#include "tests/match/play/PlayTest.h"

namespace {

class DuelViewTest : public PlayTest {
 protected:
  using Joints = std::map<std::string, Vec3>;

  // As they are drawn. Hands are never still.
  static Joints Look() {
    Joints joints;
    AddJoints(joints, "the batter", *InGame().batter->object);
    AddJoints(joints, "the umpire", *InGame().m_referee->object);
    for (const FieldPlayer& fielder : Fielders().All()) AddJoints(joints, ToText(fielder.part), *fielder.model);
    return joints;
  }

 private:
  static void AddJoints(Joints& joints, std::string_view who, const SceneObject& person) {
    Figure& figure = *person.GetBelow<Figure>();
    for (const char* bone : {"Bip001", "Bip001 L Foot", "Bip001 R Foot"})
      joints[Format("{0} of {1}", bone, who)] = figure.DrawnJoint(bone).position;
    // This point lies 0.15 in front of the head joint along its own z axis, so a head that only
    // turns on the spot moves it too.
    const auto [head, turn] = figure.DrawnJoint("Bip001 Head");
    joints[Format("nose of {0}", who)] = head + turn * Vec3{0, 0, 0.15f};
  }
};

TEST_F(DuelViewTest, WhenThePictureCutsBackEverybodyStandsInItAlready) {
  constexpr float ABreath = 0.04f;  // Metres in a tenth of a second.
  const TimeSpan frame = Clock::Span(1 / 60.0f);
  const std::pair<const char*, void (*)()> plays[] = {{"a foul", [] { Stage::BatBall(25, -5, 28); }},
                                                      {"a pick-off", [] { Defence().PickOff(FirstBase); }},
                                                      {"a steal", [] { Defence().StealRunner(FirstBase); }}};
  for (HomeAway side : BothSides) {
    Enter({.mySide = side, .first = true});
    for (const auto& [name, begin] : plays) {
      SCOPED_TRACE(Format("after {0}, seen by {1}", name, side));
      Stage::RunToNextTurn();
      begin();
      RunToThePlay(frame);
      Stage::RunUntil(
          "the duel", [] { return InGame().IsAtThePlate(); }, frame);
      const Joints first = Look();
      // Six frames of 1/60 second make the tenth of a second for which ABreath is given.
      for (int picture = 0; picture < 6; ++picture) app.Frame(frame);
      for (const auto& [joint, place] : Look()) EXPECT_LT(Distance(place, first.at(joint)), ABreath) << joint;
    }
  }
}

}  // namespace
