// The turns of a match: their start, what is played in them, and their books.
#include <cmath>

#include "localserver/battle/BattleRules.h"
#include "localserver/battle/BattleServer.h"
#include "localserver/battle/LiveMatch.h"
#include "localserver/battle/Matches.h"
#include "localserver/features/economy/Consumables.h"
#include "localserver/rules/Chance.h"
#include "tables/cards/PitchTables.h"
#include "tables/match/GameModifierTables.h"
#include "tables/match/ShiftTables.h"

namespace LocalServer {

using namespace ZezBattle;

namespace {

constexpr int RandomValuesOfATurn = 30;
constexpr int MostSkillsOfATurn = 16, MostItemsOfATurn = 8;

// The answer that carries a request's members on.
template <class Answer, class Members>
Ref<Answer> RelayOf(const Members& request) {
  const auto answer = New<Answer>();
  static_cast<Members&>(*answer) = request;
  answer->ProtocolId = Answer::MessageKind;
  return answer;
}

// Not-a-number is within no limit.
bool AreWithin(double limit, std::initializer_list<double> values) {
  return std::ranges::all_of(values, [&](double value) { return std::fabs(value) <= limit; });
}

// One that the other phone can follow to its end.
bool CanBePitched(const ZezBattle::Pitch& pitch) {
  return Tables().pitchingBallTable[pitch.BallId] && pitch.BallSpeed >= 20 && pitch.BallSpeed <= 200 &&
         AreWithin(5, {pitch.ArrivePosX, pitch.ArrivePosY, pitch.ArrivePosZ}) &&
         AreWithin(1000, {double(pitch.SpotX), double(pitch.SpotY)}) && HasName(pitch.PitchingTiming);
}

bool CanBeSwung(const Swing& swing) {
  const HittingBallData ball = swing.BallData.value_or(HittingBallData{});
  return AreWithin(720, {double(ball.X), double(ball.Y)}) && ball.V >= 0 && ball.V <= 500 &&
         AreWithin(50, {ball.BallPosX, ball.BallPosY, ball.BallPosZ, swing.SwingBallZ}) && HasName(swing.SwingTiming) &&
         HasName(swing.HitSpot);
}

List<ApplySkill> SkillsThatItHas(const SideBook& side, const List<ApplySkill>& told) {
  auto known = List<ApplySkill>::Empty();
  for (const ApplySkill& skill : told) {
    const bool isNew = known.Count() < MostSkillsOfATurn && !known.Contains(skill);
    if (isNew && side.Skills.Contains(skill.SkillId)) known.Add(skill);
  }
  return known;
}

// The play has been played, so what the account lacks is passed over.
List<Ref<Item>> UseUpItems(Call call, const List<Ref<Item>>& used) {
  List<Ref<Item>> stacks;
  for (int i = 0; i < std::min(used.Count(), MostItemsOfATurn); ++i) {
    try {
      for (const Ref<Item>& stack : UseConsumables(call, {used[i]})) stacks.Add(stack);
    } catch (const Refusal&) {
    }
  }
  return stacks;
}

int PickOffLimit() { return int(GameModifierRunningHelper::GetFloat(GMRunning::PickoffthrowLimitNumber)); }

}  // namespace

void LiveMatch::AdvanceTurn() {
  if (AllHaveAsked(&Asked::summary)) return CloseTurn();

  for (const HomeAway side : Players()) {
    const HomeAway other = Opposite(side);
    // The other has seen no sequel, and is at the next turn. That one's end sets them right.
    const bool isAfterATurn = stage == Stage::BetweenTurns || stage == Stage::Sequel;
    if (isAfterATurn && chairs[side].asked.summary && chairs[other].asked.turn) {
      AnswerSummary(side, chairs[side].asked.summary, {});
    }
    // A swing that came too late has left the ball with this phone's catcher, and it waits to hear the same.
    if (stage == Stage::Playing && pitch.isCaughtBy[side] && chairs[other].asked.summary) On(other, CatcherBallQ());
  }

  if (Players().empty() || AllHaveAsked(&Asked::turn)) {
    for (const HomeAway side : AwayAndHome) {
      if (chairs[side].plays || !chairs[side].hasLoaded) continue;
      Enter(Stage::BetweenTurns);
      LetIn(side);
    }
  }
  if (AllHaveAsked(&Asked::turn)) OpenTurn();
  if (stage == Stage::Choosing && AllHaveAsked(&Asked::toGoOn)) {
    pitch.isDue = true;
    Enter(Stage::Playing);
    TellAll(New<ReadyAll>());
  }
}

// The start.

void LiveMatch::On(HomeAway side, const TurnStartQ& start) {
  if (stage <= Stage::Starting || stage == Stage::Over) return;
  chairs[side].asked = {.toGoOn = chairs[side].asked.toGoOn, .turn = New<TurnStartQ>(start)};
  if (BothPlay()) return;
  // Alone, it decides what the other finds who comes back.
  if (Tables().shiftBasicTable[start.CurrentShiftBasicId]) book->ShiftId = start.CurrentShiftBasicId;
  book->PickOffs = std::clamp(start.CurrentPickOffCount, 0, PickOffLimit());
}

void LiveMatch::OpenTurn() {
  const auto start = New<TurnStartAll>();
  Dice dice = Dice::For("Turn", book->Seed, book->Turns);
  while (start->RandomSeeds.Count() < RandomValuesOfATurn) start->RandomSeeds.Add(dice.Between(0, INT32_MAX - 1));
  start->IsBotPlay = !BothPlay();
  for (const HomeAway side : AwayAndHome) {
    const Ref<TurnStartQ> asked = std::exchange(chairs[side].asked, {}).turn;
    (side == HomeAway::Home ? start->HomeApplySkills : start->AwayApplySkills) =
        SkillsThatItHas((*book)[side], asked ? asked->ApplySkills : List<ApplySkill>());
  }
  pitch = {};
  Enter(Stage::Choosing);
  TellAll(start);
}

// Before the pitch.

// One who plays alone also plays the computer's side.
bool LiveMatch::MayPlay(HomeAway side, Stage during, bool asFielder) const {
  return stage == during && (!BothPlay() || (side == book->Fielding()) == asFielder);
}

void LiveMatch::On(HomeAway side, const ReadyQ&) {
  if (stage != Stage::Choosing || chairs[side].asked.toGoOn) return;
  chairs[side].asked.toGoOn = true;
  lastStepAt = battle.time;
  TellAll(About<ReadyA>(SuidOf(side)));
}

// Always answered, or the client would send no other.
void LiveMatch::On(HomeAway side, const ClickBaseQ& click) {
  const bool isPickOff = BothPlay() ? side == book->Fielding() : click.SkipReady;
  const bool isPossible = book->HasRunnerOn(click.Base) && (!isPickOff || book->PickOffs < PickOffLimit());
  const auto answer = New<ClickBaseA>();
  answer->IsAllowed = stage == Stage::Choosing && (isPossible || !BothPlay()) && MayChatter(side);
  answer->HomeAway = side;
  answer->Base = click.Base;
  if (!answer->IsAllowed) return Tell(side, answer);
  TellAll(answer);
  if (!isPickOff) return;
  ++book->PickOffs;
  Enter(Stage::Playing);
}

// With the ball in the air, it would reach the two phones at different moments of the play.
void LiveMatch::On(HomeAway side, const ChangeShiftQ& change) {
  const bool isInTime = MayPlay(side, Stage::Choosing, true) || MayPlay(side, Stage::BetweenTurns, true);
  if (!isInTime || !Tables().shiftBasicTable[change.ShiftId] || !MayChatter(side)) return;
  book->ShiftId = change.ShiftId;
  TellAll(RelayOf<ChangeShiftA, ZezBattle::Shift>(change));
}

// The sender waits behind its indicator, so a change that cannot be is the end of its connection.
void LiveMatch::On(HomeAway side, const ChangePitcherSelectedQ& change) {
  if (stage == Stage::Over) return;
  const HomeAway changing = change.IsMine ? side : Opposite(side);
  SideBook& staff = (*book)[changing];
  const bool isPossible = stage > Stage::Starting && staff.Relievers.Contains(change.PitcherId);
  const bool isDue = MayPlay(side, Stage::BetweenTurns, true) && changing == book->Fielding() &&
                     staff.NeedsReliever() && staff.PitchesLeft.Find(change.PitcherId) > 0;
  if (!isPossible || !(isDue || book->HasRival())) return chairs[side].line->Drop(Result::InvalidParameter);

  staff.PitcherId = change.PitcherId;
  for (Chair& chair : chairs.values) chair.asked = {};
  Enter(Stage::BetweenTurns);
  const auto answer = About<ChangePitcherSelectedA>(SuidOf(changing));
  answer->PitcherId = change.PitcherId;
  TellAll(answer);
}

// The pitch.

void LiveMatch::On(HomeAway side, const BuntQ& stance) {
  const bool isInATurn = stage > Stage::Starting && stage != Stage::Over;
  if (isInATurn && side != book->Fielding() && MayChatter(side))
    Tell(Opposite(side), RelayOf<BuntA, BuntStance>(stance));
}

void LiveMatch::On(HomeAway side, const PitchingStartQ& thrown) {
  if (!MayPlay(side, Stage::Playing, true) || !pitch.isDue || pitch.isThrown) return;
  if (!CanBePitched(thrown)) return chairs[side].line->Drop(Result::InvalidValue);
  pitch.isThrown = true;
  lastStepAt = battle.time;
  Tell(Opposite(side), RelayOf<PitchingStartA, ZezBattle::Pitch>(thrown));
}

void LiveMatch::On(HomeAway side, const PitchingCopyQ&) {
  if (!MayPlay(side, Stage::Playing, false) || !pitch.isThrown || pitch.isCopied) return;
  pitch.isCopied = true;
  lastStepAt = battle.time;
  Tell(Opposite(side), New<PitchingCopyA>());
}

void LiveMatch::On(HomeAway side, const SwingStartQ&) {
  if (!MayPlay(side, Stage::Playing, false) || !pitch.isCopied || pitch.isSwungAt) return;
  pitch.isSwungAt = true;
  Tell(Opposite(side), New<SwingStartA>());
}

// Without it the other phone sees a miss, and the summary sets it right.
void LiveMatch::On(HomeAway side, const HittingDataQ& swing) {
  if (!MayPlay(side, Stage::Playing, false) || !pitch.isCopied || !CanBeSwung(swing)) return;
  if (!pitch.isHit) {
    pitch.isHit = true;
    Tell(Opposite(side), RelayOf<HittingDataA, Swing>(swing));
  }
}

void LiveMatch::On(HomeAway side, const CatcherBallQ&) {
  if (stage != Stage::Playing || !pitch.isCopied || pitch.isCaughtBy[side]) return;
  pitch.isCaughtBy[side] = true;
  lastStepAt = battle.time;
  Tell(Opposite(side), New<CatcherBallA>());
}

// The end.

void LiveMatch::On(HomeAway side, const TurnEndQ& end) {
  TakeSummary(side, {.summary = end.BattleTurnInfo, .usedItems = end.UsedConsumableItems});
}

void LiveMatch::On(HomeAway side, const TurnEnd2Q& end) {
  TakeSummary(side, {.summary = end.BattleTurnInfo, .isSequel = true});
}

void LiveMatch::TakeSummary(HomeAway side, Asked told) {
  if (stage <= Stage::Starting || stage == Stage::Over) return;
  const bool isSound = told.summary && told.summary->IsSound();
  if (!isSound || !(book->HasRival() || book->CanGoOnFrom(*told.summary))) {
    return chairs[side].line->Drop(Result::InvalidData);
  }
  told.toGoOn = chairs[side].asked.toGoOn;
  chairs[side].asked = told;
}

// Nobody hears of a turn's end, or of the match's, before it is on the disk.
void LiveMatch::CloseTurn() {
  Transaction step(*battle.server.archive);
  SpendPitch();
  const Ref<BattleTurnInfo> binding = BindingSummary();
  BySide<List<Ref<Item>>> stacks;
  for (const HomeAway side : Players()) {
    const Asked& asked = chairs[side].asked;
    (*book)[side].NoteProgress(*asked.summary);
    if (!asked.usedItems.empty()) stacks[side] = UseUpItems(battle.CallOf(SuidOf(side)), asked.usedItems);
  }
  const bool isComplete = book->Follow(*binding);
  book->LastPlayed = battle.server.Now();
  const bool isOver = ++book->Turns >= Battles().MostTurns || binding->SceneChangeType == SceneChangeType::GameEnd;
  if (isOver) SettleMatch(battle.server, *book);
  step.Commit();

  pitch = {};
  for (const HomeAway side : Players()) AnswerSummary(side, binding, stacks[side]);
  // Or one who plays alone could keep the other at the door with summaries of nothing.
  const bool isAStep = BothPlay() || stage == Stage::Playing;
  const TimeSpan stepBefore = lastStepAt;
  Enter(isOver ? Stage::Over : isComplete ? Stage::BetweenTurns : Stage::Sequel);
  if (!isAStep) lastStepAt = stepBefore;
  if (isOver) TellTheEnd();
}

// A person's pitches are counted here, since the summary of a half's last one already names the other pitcher. The
// computer's are believed, but for a person who has left only one in a turn.
void LiveMatch::SpendPitch() {
  SideBook& staff = (*book)[book->Fielding()];
  if (pitch.isThrown) staff.LowerPitchesTo(staff.PitchesLeft.Find(staff.PitcherId) - 1);
  for (const HomeAway side : Players()) {
    const BattleTurnInfo& summary = *chairs[side].asked.summary;
    const HomeAway owner = MatchBook::FieldingIn(summary);
    SideBook& named = (*book)[owner];
    if (summary.PitchingCount->BasicId != named.PitcherId || (owner != side && BothPlay())) continue;
    const int least = owner == side || named.IsRival() ? 0 : named.PitchesLeft.Find(named.PitcherId) - 1;
    named.LowerPitchesTo(std::max(summary.PitchingCount->PitchingCount, least));
  }
}

// The batting phone has judged the swing. Its lists of progress are its own affair.
Ref<BattleTurnInfo> LiveMatch::BindingSummary() {
  BattleTurnInfo summary = *chairs[BothPlay() ? Opposite(book->Fielding()) : Players().front()].asked.summary;
  summary.SuperSevenProgresses = {};
  summary.UniqueSkillMissionProgresses = {};
  summary.AchievementProgresses = {};
  return WithPitchesLeft(summary);
}

Ref<BattleTurnInfo> LiveMatch::WithPitchesLeft(BattleTurnInfo summary) const {
  const SideBook& staff = (*book)[MatchBook::FieldingIn(summary)];
  summary.PitchingCount = New<PitcherPitchingCount>(staff.PitcherId, staff.PitchesLeft.Find(staff.PitcherId));
  return New<BattleTurnInfo>(summary);
}

void LiveMatch::AnswerSummary(HomeAway side, Ref<BattleTurnInfo> binding, List<Ref<Item>> stacks) {
  const Asked asked = std::exchange(chairs[side].asked, {});
  const auto tell = [&](auto answer) {
    answer->IsWrong = !asked.summary->Equals(*binding);
    answer->BattleTurnInfo = binding;
    Tell(side, answer);
  };
  if (asked.isSequel) {
    tell(New<TurnEnd2All>());
  } else {
    tell(Saying<TurnEndAll>(&TurnEndAll::ConsumableItems, stacks));
  }
}

}  // namespace LocalServer
