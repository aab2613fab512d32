/*
 * Writes a stat's name and its value into two labels. The value is read once, so a later change of
 * the card needs another call.
 */
#include "match/hud/players/InGamePlayerStatUI.h"

#include "engine/widgets/Label.h"
#include "model/cards/UserPlayerData.h"
#include "tables/SysMessageTableHelper.h"

SCREEN(InGamePlayerStatUI, Screen, WIDGETS(statName, statValue))
SCREEN_PATH(InGamePlayerStatUI, "UI/Prefabs/InGame/InGamePlayerStatUI")

void InGamePlayerStatUI::Setting(StatusType type, const UserPlayerData& player) {
  statName->text = SysMessageTableHelper::GetStatName(type);
  statValue->text = std::to_string(player.GetStat(type));
}
