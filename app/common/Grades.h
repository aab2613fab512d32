// Not called by the game: GetOvrColor, SetOvrColor.
// How good a rating, a stat, a card or a skill is, and the colour that says so.
#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"
#include "tables/CardEnums.h"

class Label;
class NumberUI;
class Sprite;

namespace Common {

// Ratings and pitches have the grades 1 to 6, stats 1 to 5. A number that equals a threshold has the higher one.
int GetOvrGrade(int rating);
int GetPitcherBallStatGrade(int stat);
int GetStatGrade(int stat);

Color GetOvrColor(int rating);
Color GetStatColor(int stat);
// Both are white for what has no colour of its own.
Color GetRarityColor(Rarity rarity);
Color GetUniqueSkillTitleColor(int level);
// Marks the main stats of a card's style.
inline constexpr Color statColor{1, 0.7843f, 0};

// Both show the rating in the look of its grade.
void SetOvrColor(int rating, const Ref<Label>& label);
void SetOvrNumberUI(const Ref<NumberUI>& number, int rating);
// The lowest rarity has no frame.
void SetUniqueSkillFrameSprite(const Ref<Sprite>& frame, int rarity);

}  // namespace Common
