#include "samples/match/Rulebook.h"

#include "engine/base/Format.h"
#include "model/match/GameManager.h"
#include "samples/match/TurnRecord.h"

namespace {

using OnBase = Situation::OnBase;
using Play = TurnRecord::Play;

struct Rulings : std::vector<std::string> {
  void Demand(bool holds, const char* otherwise) {
    if (!holds) push_back(otherwise);
  }
};

bool IsTaken(const TurnRecord& turn) { return turn.isThrown && !turn.IsBatted(); }
bool IsStrike(const TurnRecord& turn) { return IsTaken(turn) && (turn.isInZone || turn.isSwungAt); }
bool IsWalk(const TurnRecord& turn) { return IsTaken(turn) && !IsStrike(turn) && turn.before.balls == 3; }
bool IsStrikeOut(const TurnRecord& turn) {
  return turn.before.strikes == 2 && (IsStrike(turn) || (turn.isFoul && turn.isBunt));
}
bool BatterIsDone(const TurnRecord& turn) {
  return IsWalk(turn) || IsStrikeOut(turn) || (turn.IsBatted() && !turn.isFoul);
}

// The runners, with the batter behind them.
std::vector<OnBase> WithBatter(const Situation& situation) {
  std::vector<OnBase> all = situation.runners;
  all.push_back({situation.batter, BattersBox});
  return all;
}

void JudgeCount(const TurnRecord& turn, Rulings& rulings) {
  const Situation &before = turn.before, &after = turn.after;
  rulings.Demand(before.balls <= 3 && before.strikes <= 2 && before.outs <= 2, "A turn began beyond a full count");
  rulings.Demand(turn.Outs() >= 0 && after.outs <= GameManager::OUT_MAX, "The outs fell, or rose beyond three");
  rulings.Demand(turn.Runs() >= 0, "The score fell");
  rulings.Demand(after.outs < GameManager::OUT_MAX || turn.endsHalf, "The half went on after three outs");
  rulings.Demand(turn.staminaAfter == std::max(turn.staminaBefore - turn.isThrown, 0), "A pitch costs one of stamina");
  rulings.Demand(!IsStrikeOut(turn) || turn.Outs() >= 1, "Strike three was no out");
  rulings.Demand(!turn.isFoul || IsStrikeOut(turn) || turn.Outs() == 0,
                 "A foul was an out, though no third strike off a bunt");
  if (turn.endsHalf) return;

  const int next = GameManager::GetHitterIndexCalc(before.batter + BatterIsDone(turn));
  rulings.Demand(after.batter == next, "The order moves by one for a finished appearance, and else not");
  if (BatterIsDone(turn)) return;
  const bool isFoulStrike = turn.isFoul && before.strikes < 2;
  rulings.Demand(after.strikes == before.strikes + (IsStrike(turn) || isFoulStrike), "The strikes are miscounted");
  rulings.Demand(after.balls == before.balls + (IsTaken(turn) && !IsStrike(turn)), "The balls are miscounted");
}

void JudgeBases(const TurnRecord& turn, Rulings& rulings) {
  const int came = turn.before.RunnerCount() + BatterIsDone(turn), went = turn.Outs() + turn.Runs();
  if (turn.endsHalf) return rulings.Demand(went <= came, "More went out or scored than had come to bat");
  rulings.Demand(came == went + turn.after.RunnerCount(), "A runner has appeared or vanished");

  const std::vector<OnBase> started = WithBatter(turn.before);
  auto ahead = started.begin();
  int baseAhead = HomePlate;
  for (const OnBase& runner : turn.after.runners) {
    rulings.Demand(runner.base > baseAhead && runner.base <= FirstBase, "Runners share a base, or have passed another");
    ahead = std::ranges::find(ahead, started.end(), runner.order, &OnBase::order);
    if (ahead == started.end()) return rulings.Demand(false, "A runner is out of order");
    rulings.Demand(runner.base <= ahead->base, "A runner has lost a base");
    baseAhead = runner.base;
  }
}

// Where the rules say who ends up where: each moves by what `advance` gives.
template <class Advance>
void DemandAward(const TurnRecord& turn, Rulings& rulings, const char* otherwise, Advance advance) {
  std::vector<OnBase> expected;
  int runs = 0;
  const std::vector<OnBase> all = WithBatter(turn.before);
  for (size_t i = 0; i < all.size(); ++i) {
    const int base = all[i].base - advance(all[i].base, static_cast<int>(all.size() - i));
    if (base <= HomePlate) ++runs;
    if (base > HomePlate && base < BattersBox) expected.push_back({all[i].order, base});
  }
  // A match that is decided does not wait for the other runs.
  rulings.Demand(turn.endsHalf ? turn.Runs() <= runs : turn.Runs() == runs && turn.after.runners == expected,
                 otherwise);
}

void JudgeAwards(const TurnRecord& turn, Rulings& rulings) {
  if (IsWalk(turn)) {
    DemandAward(turn, rulings, "A walk moves the forced runners, and only them",
                [](int base, int fromLast) { return base == BattersBox + 1 - fromLast; });
  } else if (turn.isFoul || (turn.play == Play::None)) {
    DemandAward(turn, rulings, "Nobody moves on a foul, or on a pitch alone", [](int, int) { return 0; });
  } else if (turn.isFlyOut || !turn.IsBatted()) {
    return;
  } else if (turn.fence == FENCERELSULT::GroundRuleDouble) {
    DemandAward(turn, rulings, "A ground-rule double moves all by two", [](int, int) { return 2; });
  } else if (turn.fence == FENCERELSULT::HomeRun) {
    DemandAward(turn, rulings, "A home run scores all", [](int, int) { return BaseCount; });
  }
}

void JudgeField(const TurnRecord& turn, Rulings& rulings) {
  rulings.Demand(!turn.isCaughtAfterBounce, "A ball that had bounced was taken for a fly out");
  rulings.Demand(!turn.hasLeftPark || turn.fence > FENCERELSULT::FenceHit, "The ball went through the fence");
  rulings.Demand(!turn.isForceIgnored, "A forced runner was safe with the ball on his bag");
  for (const TurnRecord::Out& out : turn.outs) {
    rulings.Demand(out.hadBall, "An out was made without the ball");
    rulings.Demand(!out.isForce || !out.hadReachedBase || turn.isFlyOut, "The runner had beaten the force");
    rulings.Demand(!out.isForce || turn.basesOfHit == 0, "A force out was booked as a hit");
  }
  if (turn.after.outs < GameManager::OUT_MAX || turn.outs.empty()) return;
  const bool isFlyOrForce = turn.outs.back().isForce || (turn.isFlyOut && turn.outs.size() == 1);
  rulings.Demand(!isFlyOrForce || turn.Runs() == 0, "A run counted on a third out by fly or force");
  rulings.Demand(isFlyOrForce || turn.Runs() >= turn.outs.back().runnersHome, "A run before the third out was lost");
}

std::string Describe(const Situation& situation) {
  std::string text = Format("{0}-{1}, {2} out, {3} runs, batter {4}, on base", situation.balls, situation.strikes,
                            situation.outs, situation.runs, situation.batter);
  for (const OnBase& runner : situation.runners) text += Format(" {0}:{1}B", runner.order, BattersBox - runner.base);
  return text;
}

}  // namespace

std::vector<std::string> Rulebook::JudgeTurn(const TurnRecord& turn) {
  Rulings rulings;
  JudgeCount(turn, rulings);
  JudgeBases(turn, rulings);
  JudgeAwards(turn, rulings);
  JudgeField(turn, rulings);
  return rulings;
}

std::vector<std::string> Rulebook::JudgeResult(const GameManager& game) {
  const auto runs = [&](HomeAway side) {
    return std::min(game.GetTeamScore(side, PlayData::MostHalfInnings), game.MAX_SCORE);
  };
  const int lead = runs(HomeAway::Home) - runs(HomeAway::Away);
  const HomeAway winner = lead > 0 ? HomeAway::Home : lead < 0 ? HomeAway::Away : HomeAway::None;
  const bool hasBattedOut =
      game.m_data.m_outCount >= GameManager::OUT_MAX && game.GetHomeAwayAttack() == HomeAway::Home;
  Rulings rulings;
  rulings.Demand(game.m_data.m_winHomeAway == winner, "The winner is not the side with more runs");
  rulings.Demand(lead > 0 || hasBattedOut || runs(HomeAway::Home) == game.MAX_SCORE, "The home side had outs left");
  return rulings;
}

std::string Rulebook::Describe(const TurnRecord& turn) {
  std::string text = "\n  before: " + ::Describe(turn.before);
  if (turn.isThrown) text += turn.isInZone ? "\n  pitch: in the zone" : "\n  pitch: outside";
  if (turn.isSwungAt) text += ", swung at";
  if (turn.isStealTried) text += ", a runner steals";
  text += Format("\n  play: {0}", turn.play);
  if (turn.IsBatted()) {
    text += Format(", launched ({0}, {1}, {2}){3}, {4}{5}{6}{7}, to {8}, bases of the hit: {9}", turn.angleX,
                   turn.angleY, turn.speed, turn.isBunt ? " as a bunt" : "", turn.fence, turn.isFoul ? ", foul" : "",
                   turn.isFlyOut ? ", caught" : "", turn.isDropped ? ", dropped" : "", turn.fielder, turn.basesOfHit);
  }
  return text + "\n  after: " + ::Describe(turn.after);
}
