/*
 * Adds what happened on the field to the account's records. The enum type of the first argument
 * picks the overload, and with it the record that grows. The functions for a strikeout, an out, a
 * walk and a new duel first work out whether the user bats or fields, then call those overloads;
 * when he does neither, they add nothing to the records.
 */
#include "match/control/Progress.h"

#include "match/Match.h"
#include "match/control/CurrentPitch.h"
#include "match/lesson/SimulationUI.h"
#include "match/modes/LessonRule.h"
#include "model/account/MyLessonData.h"
#include "model/account/UserData.h"
#include "model/cards/UserBatterData.h"
#include "model/cards/UserPitcherData.h"
#include "model/progress/UserAbilityMissionData.h"
#include "model/progress/UserAchievementsData.h"
#include "model/progress/UserPieceOfMemoryData.h"
#include "model/progress/UserSuperSevenData.h"

void Progress::Count(CardMission mission, const Ref<UserPlayerData>& card, int times) {
  UserData::Instance()->userAbilityMission->AddMissionProgress(mission, card, times);
}

void Progress::Count(Zez::AchievementType achievement, int times) {
  UserData::Instance()->userAchievements->AddProgress_Ingame(achievement, times);
}

void Progress::Count(Zez::MissionType weeklyMission, int times) {
  UserData::Instance()->userSuperSeven->AddMissionProgress(weeklyMission, times);
}

void Progress::Count(E_MISSION_TYPE stageMission, int times) {
  UserData::Instance()->pieceOfMemoryData->POMAddMissionProgress(stageMission, times);
}

void Progress::Count(Zez::LessonXpGetType lessonResult, int times) {
  if (Game().GameMode != GameMode::Lesson || !LessonRule::IsLessonBatterUp()) return;
  UserData::Instance()->myLessonData->playRecord->XpGetCount[lessonResult]->Count += times;
  using Kind = Zez::LessonXpGetType;
  using HitResult = Simulation::HitResult;
  // An RBI adds to the experience count, but is not marked as the result of a turn.
  if (lessonResult == Kind::RBI) return;
  // Apart from Out, the result is the distance from H1b: H1b itself becomes 0, the kind after it
  // 1. Both enums must therefore keep the same order from there on.
  SimulationUI::MarkPlayedTurn(lessonResult == Kind::Out ? HitResult::K : HitResult(+lessonResult - +Kind::H1b));
}

void Progress::CountStrikeOut() {
  if (Game().IsMyAttack()) Count(E_MISSION_TYPE::NOSTRIKEOUT);
  if (!Game().IsMyDefence()) return;
  const Ref<UserPitcherData> pitcher = Game().GetNowPitcher();
  Count(CardMission::K, pitcher);
  Count(Zez::AchievementType::CrestmarkK);
  // Without a ball on record the strikeout still counts, but as neither kind of pitch.
  if (!ThePitch().ballData) return;
  Count(ThePitch().IsFastball() ? CardMission::KWithFastBall : CardMission::KWithBreakingBall, pitcher);
}

void Progress::CountBatterOut() {
  if (Game().IsMyAttack()) Count(CardMission::BatterOut, Game().GetNowHitter());
  if (!Game().IsMyDefence()) return;
  // HitterPosition is the side where he stands, not his hand: Right means a left-handed batter, as
  // in CountNewDuel.
  const bool batsLeft = Game().GetNowHitterPosition() == HitterPosition::Right;
  Count(batsLeft ? CardMission::VsLeftyBatterOut : CardMission::VsRightyBatterOut, Game().GetNowPitcher());
}

void Progress::CountWalk(const Ref<UserBatterData>& batter) {
  if (Game().IsMyAttack()) Count(CardMission::BB, batter);
  // Marked whichever side bats, unlike the count for the card.
  SimulationUI::MarkPlayedTurn(Simulation::HitResult::BB);
}

void Progress::CountNewDuel() {
  if (Game().IsMyAttack()) {
    const bool lefty = Game().GetNowPitcher()->throwHand == ThrowHand::Left;
    Count(lefty ? CardMission::VsLeftyPitcher : CardMission::VsRightyPitcher, Game().GetNowHitter());
  } else if (Game().IsMyDefence()) {
    const bool righty = Game().GetNowHitterPosition() == HitterPosition::Left;
    Count(righty ? CardMission::VsRightyBatter : CardMission::VsLeftyBatter, Game().GetNowPitcher());
  }
}
