#include "match/opening/OpeningInGameStart.h"

#include "app/common/Items.h"
#include "engine/widgets/Texture.h"
#include "match/opening/MissionTexts.h"

SCREEN(OpeningInGameStart, Screen, WIDGETS(lb_Title, lb_Desc, tx_Char))
SCREEN_PATH(OpeningInGameStart, "UI/Prefabs/InGame/OpeningMissionData")

void OpeningInGameStart::MissionSet(const QuintaroTable::OpeningMission& mission) {
  ShowMissionText(*lb_Title, "Title", mission);
  ShowMissionText(*lb_Desc, "Explain", mission);
  tx_Char->picture = mission.UserRole ? Common::GetItemTexture(Zez::ItemType::Pitcher, mission.PitcherBasicId)
                                      : Common::GetItemTexture(Zez::ItemType::Batter, mission.BatterBasicId);
}
