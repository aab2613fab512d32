// A batted ball, stopped as the fielders first see it. Each case then puts men and ball where it needs them.
#pragma once

#include "engine/base/Format.h"
#include "match/fielding/FielderAniManager.h"
#include "match/fielding/Movement.h"
#include "match/fielding/Situation.h"
#include "match/running/Runner.h"
#include "model/cards/UserPlayerData.h"
#include "tables/cards/SkillTables.h"
#include "tests/support/MatchTest.h"

class DefenceTest : public MatchTest {
 protected:
  using enum DefencePosition;

  // As values of the match's list: every chance comes up, and none does.
  static constexpr int32_t Lowest = 0, Highest = INT32_MAX - 10'000'000;
  static constexpr float Pace = 0.15f;

  static void Freeze(const Stage::MatchSetUp& setUp = {}) {
    Enter(setUp);
    Stage::BatBall(105, -5, 28);
    Stage::RunUntil("the field", [] { return InGame().m_state == State::DefenseView; });
    Thaw();
  }

  // Back to their places, all equally fast, without skills, jobs or bad luck.
  static void Thaw() {
    Fielders().InitValue();
    Fielders().SetAllNoneJob();
    Fielders().SetAllFielderPos();
    for (FieldPlayer& fielder : Fielders().All()) {
      fielder.speed = Pace;
      fielder.waitFrame = 10;
      fielder.beforeJob = FielderJob::None;
      fielder.card->applySkill.clear();
    }
    Draws(Highest);
  }

  static void Draws(int32_t value) { Game().InitRandomValue(List<int32_t>{value, value, value, value, value, value}); }
  static size_t DrawsMade() { return Count().m_RandomValueCnt; }

  static void GiveSkill(DefencePosition part, int skillId) {
    Man(part).card->applySkill.push_back(New<InGameSkill>(InGameSkill{.skill = Tables().skillTable[skillId]}));
  }

  static FieldPlayer& Man(DefencePosition part) { return Fielders()[part]; }
  static FielderData& Play() { return ThePlay(); }
};
