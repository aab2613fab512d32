/*
 * Fills one bar and two tooltips for each of a card's stats. The pitcher's version runs the same
 * filling first, then goes back to its first tab and passes the card on to the list of pitches.
 * The side matters to that list alone.
 */
#include "ui/players/PlayerInfoStatUI.h"

#include "app/common/Cards.h"
#include "core/widgets/CustomToggleTap.h"
#include "core/widgets/tooltips/TooltipButton.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "model/cards/UserPlayerData.h"
#include "tables/SysMessageTableHelper.h"
#include "ui/cards/CardUpStatListUI.h"
#include "ui/cards/StatBarUI.h"
#include "ui/players/PlayerInfoBallTypeUI.h"

namespace {

// About 57, 235 and 106 on a scale to 255, which is a green.
constexpr Color RaisedByEquipment{0.2235294f, 0.9215687f, 0.4156863f};

}  // namespace

SCREEN(PlayerInfoStatUI, Screen, WIDGETS(statRows))
SCREEN(PlayerInfoPitcherUI, PlayerInfoStatUI, WIDGETS(pageTabs, balltypeInfo))

void PlayerInfoStatUI::StatRow::Fill(Layout& layout) { WIDGETS(Icon, bar, stat_tooltip, tooltip) }

void PlayerInfoStatUI::SetInfo(const Ref<UserPlayerData>& card, E_UIPOS) {
  // Rows and stats advance together, so a step that skips the end of the loop would shift the
  // stats that follow.
  for (auto row = statRows.begin(); StatusType stat : CardUpStatListUI::StatsOf(*card)) {
    const int base = card->GetStat(stat, E_STATFLAG::BASE), equipment = card->GetStat(stat, E_STATFLAG::EQUIP);
    row->stat_tooltip->SetText(Common::GetStatExplanation(stat, *card));
    row->tooltip->object->SetActive(equipment > 0);
    // A base of 70 with 5 from equipment reads (70+5) here, while the bar shows 75 with a green
    // label. With no equipment the tooltip is hidden and the label is white.
    row->tooltip->SetText(Format("({0}+{1})", base, equipment));
    row->bar->SetStatName(SysMessageTableHelper::GetStatName(stat));
    row->bar->SetValue(base + equipment, Common::GetStatusMaxForUI(stat, *card));
    row->bar->GetStatLabel()->color = equipment > 0 ? RaisedByEquipment : Color::White;
    CardUpStatListUI::ShowIcon(row->Icon, stat, *card);
    ++row;
  }
}

void PlayerInfoPitcherUI::OnCreate() { pageTabs->Init(); }

void PlayerInfoPitcherUI::SetInfo(const Ref<UserPlayerData>& card, E_UIPOS pos) {
  PlayerInfoStatUI::SetInfo(card, pos);
  // Otherwise a new card would open on the tab that was left open for the last one.
  pageTabs->SetTap(0);
  balltypeInfo->SetInfo(card, pos);
}
