/*
 * Sorts a number into a grade by walking up thresholds from the tuning numbers, then uses the
 * grade as a 1-based position in a list of colours or as part of an image name. Rarities and skill
 * levels skip the walk and index their lists directly. GradeAmong holds the walk and NthColor the
 * lookup, so the graded functions differ mainly in their thresholds and lists.
 */
#include "app/common/Grades.h"

#include "core/widgets/numbers/NumberUI.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "tables/match/GameModifierTables.h"

namespace {

// Each from grade, rarity or level 1 on.
constexpr Color RatingColors[] = {Color::Hex(0xFFFFFF), Color::Hex(0x2AB7FF), Color::Hex(0x8FFF4A),
                                  Color::Hex(0xFF8A47), Color::Hex(0xCD69FF), Color::Hex(0xD23030)};
constexpr Color StatColors[] = {{0.8773585f, 0.8773585f, 0.8773585f},
                                Color::Hex(0x60E3FE),
                                Color::Hex(0x95EA0E),
                                {1, 0.9216859f, 0.2122642f},
                                Color::Hex(0xC36EF7)};
constexpr Color RarityColors[] = {Color::Hex(0x7D8895), Color::Hex(0x3BA2E6), Color::Hex(0x4EAF2D),
                                  Color::Hex(0xECC52B), Color::Hex(0x8F6CEB)};
constexpr Color SkillTitleColors[] = {Color::Hex(0xFFFFFF),
                                      Color::Hex(0x72E0FD),
                                      Color::Hex(0x8AF348),
                                      Color::Hex(0xF8E44B),
                                      {0.9023237f, 0.6933962f, 1}};
constexpr const char* SkillFrames[] = {"", "Frame_Blue", "Frame_Green", "Frame_Gold", "Frame_Purple"};

constexpr int ShimmeringGrade = 5;
constexpr Color ShimmerTop = Color::Hex(0xD581FF), ShimmerBottom = Color::Hex(0x00EFFE);

// Number 1 takes colors[0]; 0, negatives and numbers past the end give white.
Color NthColor(std::span<const Color> colors, int number) {
  return number >= 1 && number <= std::ssize(colors) ? colors[number - 1] : Color::White;
}

// The thresholds between the grades are tuning numbers with neighbouring ids.
template <class Below>
int GradeAmong(int grades, GMType firstThreshold, Below isBelow) {
  // With thresholds 50, 60, 70 and so on, 65 passes 50 and 60 and stops below 70, at grade 3. The
  // thresholds must rise, and six grades read at most five of them.
  int grade = 1;
  while (grade < grades && !isBelow(GameModifierHelper::GetFloat(firstThreshold + (grade - 1)))) ++grade;
  return grade;
}

// The threshold loses its fraction first: at 70.9, a rating of 70 already has the higher grade.
// GetStatGrade compares with the untouched float.
int GradeOfSix(int number, GMType firstThreshold) {
  return GradeAmong(6, firstThreshold, [number](float threshold) { return number < Trunc(threshold); });
}

}  // namespace

int Common::GetOvrGrade(int rating) { return GradeOfSix(rating, GMType::OVRColorGrade1); }
int Common::GetPitcherBallStatGrade(int stat) { return GradeOfSix(stat, GMType::PitchingBallStausColorGrade1); }

int Common::GetStatGrade(int stat) {
  return GradeAmong(5, GMType::StatusSignStep2, [stat](float threshold) { return stat < threshold; });
}

Color Common::GetOvrColor(int rating) { return NthColor(RatingColors, GetOvrGrade(rating)); }
Color Common::GetStatColor(int stat) { return NthColor(StatColors, GetStatGrade(stat)); }
Color Common::GetRarityColor(Rarity rarity) { return NthColor(RarityColors, +rarity); }
Color Common::GetUniqueSkillTitleColor(int level) { return NthColor(SkillTitleColors, level); }

void Common::SetOvrColor(int rating, const Ref<Label>& label) {
  const bool shimmers = GetOvrGrade(rating) == ShimmeringGrade;
  label->color = shimmers ? Color::White : GetOvrColor(rating);
  // The other grades write a white gradient too, so a label reused after a shimmering rating does
  // not keep its colours.
  label->gradientTop = shimmers ? ShimmerTop : Color::White;
  label->gradientBottom = shimmers ? ShimmerBottom : Color::White;
  label->text = ToText(rating);
}

void Common::SetOvrNumberUI(const Ref<NumberUI>& number, int rating) {
  number->SetImage(Format("CardNum{0}_$", GetOvrGrade(rating)));
  number->SetView(rating);
}

void Common::SetUniqueSkillFrameSprite(const Ref<Sprite>& frame, int rarity) {
  frame->SetEnabled(rarity > 1);
  // Rarity 2 gives "Frame_Blue" and 5 "Frame_Purple"; above 5 the frame stays on with the image it
  // had.
  if (rarity > 1 && rarity <= std::ssize(SkillFrames)) frame->image = SkillFrames[rarity - 1];
}
