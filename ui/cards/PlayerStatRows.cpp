/*
 * Shows a card's five stats, each as base plus equipment. SetInfo picks the table for a pitcher or
 * a batter, and one index then joins a table entry to the bar, icon and two tooltips of its row.
 * The order of the tables is therefore the order on screen.
 */
#include "ui/cards/PlayerStatRows.h"

#include "app/common/Cards.h"
#include "app/common/Grades.h"
#include "core/widgets/tooltips/TooltipButton.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "model/cards/UserPlayerData.h"
#include "tables/SysMessageTable.h"
#include "tables/SysMessageTableHelper.h"
#include "ui/cards/StatBarUI.h"

namespace {

constexpr Color RaisedStat{0.2235294f, 0.9215687f, 0.4156863f};

struct StatRow {
  StatusType stat;
  SysMessageType explanation;
};

// Both tables need STATCOUNT entries, because SetInfo reads that many from either.
constexpr StatRow BatterStats[] = {{StatusType::Power, SysMessageType::Card_Power},
                                   {StatusType::Contact, SysMessageType::Card_Contact},
                                   {StatusType::BatterDefence, SysMessageType::Card_DefenseHitter},
                                   {StatusType::Throwing, SysMessageType::Card_Throw},
                                   {StatusType::Agility, SysMessageType::Card_Agility}};
constexpr StatRow PitcherStats[] = {{StatusType::Control, SysMessageType::Card_Control},
                                    {StatusType::BallPower, SysMessageType::Card_Impact},
                                    {StatusType::BallVelocity, SysMessageType::Card_Velocity},
                                    {StatusType::BallAngle, SysMessageType::Card_Break},
                                    {StatusType::PitcherDefence, SysMessageType::Card_DefensePitcher}};

}  // namespace

SCREEN(PlayerStatRows, Screen, WIDGETS(statBarUIs, statIcons, stat_tooltips, tooltips))

void PlayerStatRows::SetInfo(const UserPlayerData& card) {
  for (int i = 0; i < STATCOUNT; ++i) {
    const auto [stat, explanation] = card.IsPitcher() ? PitcherStats[i] : BatterStats[i];
    // A base of 80 and a bonus of 5 give a bar of 85, a label in the raised colour and the tooltip
    // (80+5).
    const int base = card.GetStat(stat, E_STATFLAG::BASE), bonus = card.GetStat(stat, E_STATFLAG::EQUIP);
    statBarUIs[i]->SetStatName(SysMessageTableHelper::GetStatName(stat));
    statBarUIs[i]->SetValue(base + bonus, Common::GetStatusMaxForUI(stat, card));
    // A bonus of zero or less keeps the label white, and the same limit hides the sum below.
    statBarUIs[i]->GetStatLabel()->color = bonus < 1 ? Color::White : RaisedStat;
    statIcons[i]->image = Common::GetStatIcon(stat);
    statIcons[i]->color = card.IsPlayerTypeStat(stat) ? Common::statColor : Color::White;
    stat_tooltips[i]->SetText(TextOf(explanation));
    tooltips[i]->object->SetActive(bonus > 0);
    tooltips[i]->SetText(Format("({0}+{1})", base, bonus));
  }
}
