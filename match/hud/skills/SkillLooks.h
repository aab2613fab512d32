// A skill as the HUD pictures and words it.
#pragma once

#include <string>
#include <string_view>

struct InGameSkill;
namespace QuintaroTable {
struct Skill;
}

std::string IconOfSkill(const QuintaroTable::Skill& skill);
// "Contact +5, Exit Speed +2%"
std::string EffectsOfSkill(const QuintaroTable::Skill& skill, std::string_view between = ", ");
// The same skill of the same card, on whomever it lies.
bool IsSameSkill(const InGameSkill& one, const InGameSkill& other);
