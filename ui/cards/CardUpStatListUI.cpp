/*
 * Writes a card's stats and pitches into rows, along with the differences between the card after a
 * step of growth and before it. The setters walk statRows in the order of StatsOf, then leave the
 * pitches to ShowPitches or ShowPitchGains, which return their numbers so that the caller can add
 * marks or losses. Pitches are listed from the later card and looked up in both, so the two must
 * be states of the same player.
 */
#include "ui/cards/CardUpStatListUI.h"

#include <algorithm>

#include "app/common/Cards.h"
#include "app/common/Grades.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Tween.h"
#include "model/cards/UserPitcherData.h"
#include "tables/SysMessageTableHelper.h"
#include "tables/TableManager.h"
#include "tables/cards/PitchTables.h"
#include "tables/match/GameModifierTables.h"

namespace {

constexpr Color HighStatColor = Color::Hex(0xFFDC00);
constexpr int BestStatsMarked = 3;

// In pitching order, at the levels that its stats reach. A batter has none.
std::vector<int> PitchesOf(const UserPlayerData& card) {
  std::vector<int> pitches;
  // Null for a card that is no pitcher, which ends the loop before its first pass and leaves the
  // list empty.
  const auto* pitcher = dynamic_cast<const UserPitcherData*>(&card);
  for (int order = 0; pitcher && order < pitcher->GetPitchingBallTypeCount(); ++order) {
    pitches.push_back(pitcher->GetBallTypeIDFromOrder(order, false));
  }
  return pitches;
}

int PitchValue(const UserPlayerData& card, int pitch) {
  // The cast throws for a batter. ShowPitches gets here only with ids from PitchesOf, and a batter
  // has none.
  return dynamic_cast<const UserPitcherData&>(card).GetBallStatFromID(pitch, E_STATFLAG::ALL);
}

}  // namespace

SCREEN(CardUpStatListUI, Screen,
  WIDGETS(statRows)
  OPTIONAL(pitchRows))

std::array<StatusType, 5> CardUpStatListUI::StatsOf(const UserPlayerData& card) {
  using enum StatusType;
  if (card.IsPitcher()) return {Control, BallPower, BallVelocity, BallAngle, Defence};
  return {Power, Contact, Defence, Throwing, Agility};
}

void CardUpStatListUI::ShowIcon(const Ref<Sprite>& icon, StatusType stat, const UserPlayerData& card) {
  icon->image = Common::GetStatIcon(stat);
  icon->color = card.IsPlayerTypeStat(stat) ? Common::statColor : Color::White;
}

void CardUpStatListUI::SetLvUpStats(const UserPlayerData& upPlayer, const UserPlayerData& beforePlayer) {
  // This writes names, values, bonuses and pitches; the loop below adds only the gain in each
  // stat.
  SetUpgradeStats(upPlayer, beforePlayer);
  for (auto row = statRows.begin(); StatusType stat : StatsOf(upPlayer)) {
    const int gain = upPlayer.GetStat(stat, E_STATFLAG::DEFAULT) - beforePlayer.GetStat(stat, E_STATFLAG::DEFAULT);
    // The row moves on at its last use in each pass, here and in the other loops, so a new step
    // for a row belongs before that. A stat from 80 to 83 shows +3, and a loss becomes 0, which
    // hides the holder.
    row++->StatUP.Set(std::max(gain, 0));
  }
}

void CardUpStatListUI::SetUpgradeStats(const UserPlayerData& upPlayer, const UserPlayerData& beforePlayer) {
  for (auto row = statRows.begin(); StatusType stat : StatsOf(upPlayer)) {
    const int gain = upPlayer.GetStat(stat, E_STATFLAG::BONUS) - beforePlayer.GetStat(stat, E_STATFLAG::BONUS);
    // The number shown is the base value, while the gain beside it is in the bonus alone.
    row->Set(SysMessageTableHelper::GetStatName(stat), upPlayer.GetStat(stat, E_STATFLAG::BASE));
    row++->Bonus.Set(std::max(gain, 0));
  }
  ShowPitchGains(upPlayer, beforePlayer);
}

void CardUpStatListUI::SetResetStats(const UserPlayerData& upPlayer, const UserPlayerData& beforePlayer) {
  for (auto row = statRows.begin(); StatusType stat : StatsOf(upPlayer)) {
    const int before = beforePlayer.GetStat(stat, E_STATFLAG::BONUS), after = upPlayer.GetStat(stat, E_STATFLAG::BONUS);
    // Here the number is the new bonus, with the old one in BonusStat. From 12 to 9, Down shows -3
    // and StatUP is hidden; from 9 to 12 it is the other way round.
    row->Set(SysMessageTableHelper::GetStatName(stat), after);
    row->BonusStat->text = ToText(before);
    ShowIcon(row->Icon, stat, upPlayer);
    row->StatUP.Set(std::max(after - before, 0));
    row++->Down.Set(std::min(after - before, 0));
  }
  for (auto row = pitchRows.begin(); int gain : ShowPitchGains(upPlayer, beforePlayer)) {
    // ShowPitchGains has set StatUP already and returns losses as negative numbers, so only Down
    // is left.
    row++->Down.Set(std::min(gain, 0));
  }
}

void CardUpStatListUI::SetCharGet(const UserPlayerData& currentPlayer, bool marksHighValues) {
  const auto stats = StatsOf(currentPlayer);
  const auto valueOf = [&](StatusType stat) { return currentPlayer.GetStat(stat, E_STATFLAG::DEFAULT); };
  const int highStat = Trunc(GameModifierHelper::GetFloat(GMType::PlayerOpenStausMark_Batter));  // Pitchers' too.
  const int highPitch = Trunc(GameModifierHelper::GetFloat(GMType::PlayerOpenStausMark_Pitcher));

  for (auto row = statRows.begin(); StatusType stat : stats) {
    const int value = valueOf(stat);
    // Equal stats share a rank. With 90, 85, 80, 80 and 70, both 80s have two better ones, so four
    // rows are marked.
    const auto better = std::ranges::count_if(stats, [&](StatusType other) { return valueOf(other) > value; });
    row->Set(SysMessageTableHelper::GetStatName(stat), value);
    // Called for low values too, so that a reused row loses its gold and its pulse.
    row->Mark(marksHighValues && value >= highStat);
    row++->Eff->SetActive(better < BestStatsMarked);
  }
  for (auto row = pitchRows.begin(); int value : ShowPitches(currentPlayer)) {
    row++->Mark(marksHighValues && value >= highPitch);
  }
}

std::vector<int> CardUpStatListUI::ShowPitches(const UserPlayerData& card) {
  std::vector<int> values;
  for (int pitch : PitchesOf(card)) {
    // The count of values so far is the index of the next row. A card with more pitches than the
    // layout has rows throws here.
    const StatRow& row = pitchRows.at(values.size());
    values.push_back(PitchValue(card, pitch));
    row.Set(SysMessageTableHelper::GetBallTypeName(Tables().pitchingBallTable[pitch]), values.back());
  }
  // Rows in use are shown again as well, since an earlier card with fewer pitches may have hidden
  // them.
  for (size_t i = 0; i < pitchRows.size(); ++i) pitchRows[i].Bg->SetActive(i < values.size());
  return values;
}

std::vector<int> CardUpStatListUI::ShowPitchGains(const UserPlayerData& upPlayer, const UserPlayerData& beforePlayer) {
  const std::vector<int> pitches = PitchesOf(upPlayer);
  std::vector<int> gains = ShowPitches(upPlayer);
  for (size_t i = 0; i < gains.size(); ++i) {
    // The list starts as the later values and becomes differences: 72 now and 70 before leave 2.
    gains[i] -= PitchValue(beforePlayer, pitches[i]);
    pitchRows[i].StatUP.Set(std::max(gains[i], 0));
  }
  return gains;
}

void CardUpStatListUI::StatRow::Fill(Layout& layout) {
  // The optional parts vary with the row's style. A setter uses the ones it needs without a check,
  // so style and setter must match.
  WIDGETS(Bg, Title, Stat)
  OPTIONAL(Eff, BonusStat, Icon, Bonus, StatUP, Down)
}

void CardUpStatListUI::StatRow::Set(std::string name, int value) const {
  Title->text = std::move(name);
  Stat->text = ToText(value);
}

void CardUpStatListUI::StatRow::Mark(bool isHigh) const {
  Stat->color = isHigh ? HighStatColor : Color::White;
  if (const Ref<Tween> pulse = Stat->object->Get<Tween>()) pulse->SetEnabled(isHigh);
}

void CardUpStatListUI::Change::Fill(Layout& layout) { WIDGETS(holder, amount) }

void CardUpStatListUI::Change::Set(int difference) const {
  holder->SetActive(difference != 0);
  // ToText brings the minus sign itself, so only a plus is added.
  amount->text = (difference > 0 ? "+" : "") + ToText(difference);
}
