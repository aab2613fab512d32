/*
 * Keeps the server's own account of one match: the pitchers, skills and feats of both sides, and
 * the Situation from which the next turn starts. SideBook::Of fills a side from its team, Begin
 * puts the Situation at the opening pitch, and each turn's summary then moves it on. CanGoOnFrom
 * measures a summary against the present Situation and changes nothing, so it must be asked before
 * Follow, which replaces that Situation.
 */
#include "localserver/battle/MatchBook.h"

#include "core/CommonDefine.h"
#include "localserver/rules/Rivals.h"

namespace LocalServer {
namespace {

using ZezBattle::BattleTurnInfo;
using ZezBattle::SceneChangeType;

// RotationCount counts halves from 0: 16 / 2 = 8 whole innings come before the top of the ninth,
// and 17 is its bottom. Score has room for 24 halves, or 12 innings.
constexpr int TopOfTheNinth = 16, HalfInnings = 24;
constexpr int BallsOfAWalk = 4, StrikesOfAnOut = 3, OutsOfAHalf = 3;
constexpr int MostProgressInATurn = 4;  // The runs of a grand slam.

// Games and wins are the server's own to count.
bool IsCountedInPlay(AchievementType kind) {
  // Takes in whatever the enum lists between the two ends, so a kind inserted among them is
  // counted as well.
  return kind >= AchievementType::CrestmarkHomerun && kind <= AchievementType::CrestmarkK;
}
bool IsCountedInPlay(MissionType kind) {
  return (kind >= MissionType::HitCount && kind <= MissionType::Score) || kind == MissionType::StrikeCount;
}

// A kind counts once in a list.
template <class Kind, class Progress>
void AddUp(Map<Kind, int32_t>& totals, const List<Ref<Progress>>& told, Kind Progress::*kindOf, auto counts) {
  std::set<Kind> seen;
  for (const Ref<Progress>& progress : told) {
    // Skipped before its kind is marked as seen, so an empty entry does not use up the kind for a
    // later one.
    if (!progress || progress->AddProgress < 1) continue;
    const Kind kind = *progress.*kindOf;
    if (!counts(kind) || !seen.insert(kind).second) continue;
    // Told 9 of a kind, the total rises by 4, and a second entry of that kind in the same list
    // adds nothing.
    totals.Set(kind, totals.Find(kind) + std::min<int>(progress->AddProgress, MostProgressInATurn));
  }
}

void BeginCount(BattleTurnInfo& situation, const BattleStatusOption& start) {
  situation.BallCount = start.StartBallCount;
  situation.StrikeCount = start.StartStrikeCount;
}

// The score, the half and the batting order stay as they are.
void BeginHalf(BattleTurnInfo& situation, const BattleStatusOption& start) {
  situation.Base1Runner = start.Base1Runner;
  situation.Base2Runner = start.Base2Runner;
  situation.Base3Runner = start.Base3Runner;
  situation.OutCount = start.StartOutCount;
  BeginCount(situation, start);
}

}  // namespace

// A ConfrontationTeam, where there is one, is fielded instead of the BattleTeam. Each card's
// PitchingCount is copied to PitchesLeft, and from then on it is lowered there.
SideBook SideBook::Of(Ref<UserSlimInfo> team) {
  SideBook side{.Team = team};
  const auto addSkills = [&](const auto& cards) {
    for (const auto& card : cards) {
      if (card->IsUniqueSkillActived) side.Skills.Add(card->UniqueSkillId);
      for (const int32_t id : card->PlayerSkillIds.FindAll([](int32_t id) { return id > 0; })) side.Skills.Add(id);
    }
  };
  const auto enter = [&](const auto& lineUp) {
    side.PitcherId = lineUp.Deck->StartingPitcherIds[lineUp.Deck->CurrentPitcherIndex]->BasicId;
    for (const auto& reliever : lineUp.Deck->RelayPitcherIds) side.Relievers.Add(reliever->BasicId);
    for (const auto& card : lineUp.Pitchers) side.PitchesLeft.Set(card->BasicId, card->PitchingCount);
    addSkills(lineUp.Batters);
    addSkills(lineUp.Pitchers);
  };
  if (team->ConfrontationTeam) {
    enter(*team->ConfrontationTeam);
  } else {
    enter(*team->BattleTeam);
  }
  return side;
}

bool SideBook::IsRival() const { return LocalServer::IsRival(Team->Suid); }

bool SideBook::NeedsReliever() const {
  // With every reliever at 0 too this is false, since there is nobody to send in.
  return PitchesLeft.Find(PitcherId) < 1 && Relievers.Find([&](int32_t id) { return PitchesLeft.Find(id) > 0; }) != 0;
}

List<Ref<PitcherPitchingCount>> SideBook::PitchingCounts() const {
  List<Ref<PitcherPitchingCount>> counts;
  for (const auto& [id, left] : PitchesLeft) counts.Add(New<PitcherPitchingCount>(id, left));
  return counts;
}

void SideBook::LowerPitchesTo(int left) {
  // With 30 left, 25 is taken but 28 is ignored. So is 30 again, and an unchanged count does not
  // put the pitcher in HavePitched.
  if (left >= PitchesLeft.Find(PitcherId)) return;
  PitchesLeft.Set(PitcherId, std::max(left, 0));
  if (!HavePitched.Contains(PitcherId)) HavePitched.Add(PitcherId);
}

void SideBook::NoteProgress(const BattleTurnInfo& summary) {
  const auto isCounted = [](auto kind) { return IsCountedInPlay(kind); };
  const auto isInTeam = [&](int32_t id) {
    const auto isHe = [id](const Ref<Batter>& card) { return card->BasicId == id; };
    // Without a BattleTeam no card mission counts. Otherwise the id must be a pitcher of this book
    // or a batter of that team.
    return Team->BattleTeam && (PitchesLeft.Contains(id) || Team->BattleTeam->Batters.Find(isHe));
  };
  AddUp(Feats, summary.AchievementProgresses, &AchievementProgress::AchievementType, isCounted);
  AddUp(Missions, summary.SuperSevenProgresses, &SuperSevenProgress::MissionType, isCounted);
  AddUp(CardMissions, summary.UniqueSkillMissionProgresses, &UniqueSkillMissionProgress::BasicId, isInTeam);
}

HomeAway MatchBook::FieldingIn(const BattleTurnInfo& summary) {
  return summary.RotationCount % 2 == 0 ? HomeAway::Home : HomeAway::Away;
}

bool MatchBook::HasRunnerOn(Base base) const {
  return (base == Base::Base1 && Situation->Base1Runner > 0) || (base == Base::Base2 && Situation->Base2Runner > 0) ||
         (base == Base::Base3 && Situation->Base3Runner > 0);
}

void MatchBook::Begin() {
  // StartHitNum counts from 1 and CurrentBattingOrder from 0, so 1 becomes 0.
  Situation = New<BattleTurnInfo>(BattleTurnInfo{.RotationCount = TopOfTheNinth,
                                                 .Score = List<int32_t>::OfSize(HalfInnings),
                                                 .AttackTeam = HomeAway::Away,
                                                 .CurrentBattingOrder = Start->StartHitNum - 1,
                                                 .Homerun = HomeAway::None,
                                                 .StrikeOut = HomeAway::None});
  BeginHalf(*Situation, *Start);
}

bool MatchBook::CanGoOnFrom(const BattleTurnInfo& summary) const {
  if (summary.SceneChangeType == SceneChangeType::GameEnd) return true;
  const bool changesSides = summary.SceneChangeType == SceneChangeType::AttackRotation;
  const bool isCountOpen = summary.BallCount < BallsOfAWalk && summary.StrikeCount < StrikesOfAnOut;
  // A change of sides must raise the half by exactly 1, and anything else must leave it alone.
  // From 17 a change would give 18, so only GameEnd leads out of the bottom of the ninth.
  return summary.RotationCount == Situation->RotationCount + changesSides &&
         summary.RotationCount <= TopOfTheNinth + 1 && summary.OutCount < OutsOfAHalf &&
         (isCountOpen || summary.SceneChangeType == SceneChangeType::None);
}

// A summary is made before the clients act on it: on ball four, on strike three, and on the change of sides.
bool MatchBook::Follow(const BattleTurnInfo& summary) {
  const bool isCall = summary.SceneChangeType == SceneChangeType::None;
  const bool isStrikeOut = isCall && summary.StrikeCount >= StrikesOfAnOut;
  if (isCall && summary.BallCount >= BallsOfAWalk) return false;
  // With 2 out, strike three makes 2 + 1 = 3 and the half is over, so the change of sides has to
  // be told first.
  if (isStrikeOut && summary.OutCount + 1 >= OutsOfAHalf) return false;

  BattleTurnInfo next = summary;
  // With 1 out the strikeout is booked here: 2 out, the next batter and a new count. The remainder
  // brings the order back to 0 after its last place.
  if (isStrikeOut) {
    ++next.OutCount;
    next.CurrentBattingOrder = (next.CurrentBattingOrder + 1) % CommonDefine::BATTERODERMAX;
    BeginCount(next, *Start);
  }
  if (summary.SceneChangeType == SceneChangeType::AttackRotation) BeginHalf(next, *Start);
  next.SceneChangeType = SceneChangeType::None;
  next.Homerun = next.StrikeOut = HomeAway::None;

  // Compared while Situation is still the old one. The half is part of the test because the same
  // place in the order can come up in another half.
  const bool isSameBatter =
      next.RotationCount == Situation->RotationCount && next.CurrentBattingOrder == Situation->CurrentBattingOrder;
  if (!isSameBatter) ShiftId = PickOffs = 0;
  Situation = New<BattleTurnInfo>(next);
  return true;
}

}  // namespace LocalServer
