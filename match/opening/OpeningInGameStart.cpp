#include "match/opening/OpeningInGameStart.h"

#include "app/common/Items.h"
#include "engine/widgets/Texture.h"
#include "match/opening/MissionTexts.h"

SCREEN(OpeningInGameStart, Screen, WIDGETS(lb_Title, lb_Desc, lb_Step, lb_Goal, tx_Char))
SCREEN_PATH(OpeningInGameStart, "UI/Prefabs/InGame/OpeningMissionData")

void OpeningInGameStart::MissionSet(const QuintaroTable::OpeningMission& mission) {
  ShowMissionText(*lb_Title, "Title", mission);
  ShowMissionText(*lb_Desc, "Explain", mission);
  lb_Step->text = Format(TextOf(SysMessageType(mission.StepTextId)), mission.StepNumber);
  lb_Goal->text = Format("x{0}", mission.GoalValue);
  tx_Char->picture = mission.UserRole ? Common::GetItemTexture(Zez::ItemType::Pitcher, mission.PitcherBasicId)
                                      : Common::GetItemTexture(Zez::ItemType::Batter, mission.BatterBasicId);
}
