#include "engine/scene/Sample.h"
#include "match/Match.h"
#include "match/hud/UIInGame.h"
#include "match/hud/skills/UISkillTexts.h"
#include "match/skills/InGameSkillManager.h"
#include "model/cards/UserBatterData.h"
#include "model/cards/UserPitcherData.h"
#include "samples/match/hud/HudStage.h"
#include "tables/TableManager.h"
#include "tables/cards/SkillTables.h"

namespace {

Row<QuintaroTable::Skill> AnySkillOf(int kind) {
  return Tables().skillTable.First(&QuintaroTable::Skill::SkillBasicId, kind);
}

void ShowAbility(int kind) {
  EnterWithRunners();
  Stage::RunToNextTurn();
  const bool isBatters = Tables().skillBasicTable[kind]->SkillType == +SkillType::ST_Batting;
  InGameSkillManager::ApplySkill(isBatters ? InGameSkillManager::SkillOwner{Game().GetNowHitter(), HomeAway::Away}
                                           : InGameSkillManager::SkillOwner{Game().GetNowPitcher(), HomeAway::Home},
                                 AnySkillOf(kind));
  (*Samples::startedUp)();
  InGameSkillManager::SkillDisplay(AppearTimingType::Appear_BatterSet);
}

}  // namespace

// Each with a close-up.
SAMPLE(MatchAbilityOfBatter) { ShowAbility(118); }
SAMPLE(MatchAbilityOfPitcher) { ShowAbility(162); }

// Everything at once: the batter's ability and skill, the pitcher's penalty for him, and banners of other kinds.
SAMPLE(HudSkills) {
  using InGameSkillManager::PlayerType;
  constexpr int Ability = 102, SweetSpot = 202, Pickpocket = 126, GapPatrol = 136, MoundPresence = 405;
  EnterWithRunners();
  Stage::RunToNextTurn();
  const Ref<UserPlayerData> batter = Game().GetNowHitter();
  for (auto [kind, role] : {std::pair(Pickpocket, PlayerType::Runner1B), std::pair(GapPatrol, PlayerType::CF)})
    Hud().skillTexts->SetSkillText(New<InGameSkill>(InGameSkill{batter, AnySkillOf(kind)}), role, 0);
  const TimeSpan later = Clock::Current().realTime + Clock::Span(0.7f);
  Stage::RunUntil("the banners", [later] { return Clock::Current().realTime > later; });

  for (int kind : {Ability, SweetSpot})
    InGameSkillManager::ApplySkill({batter, HomeAway::Away, PlayerType::Batter}, AnySkillOf(kind));
  InGameSkillManager::ApplySkill({Game().GetNowPitcher(), HomeAway::Home, PlayerType::Pitcher},
                                 AnySkillOf(MoundPresence));
  InGameSkillManager::SkillDisplay(AppearTimingType::Appear_BatterSet);
  HoldAfter(0.66f);
}
