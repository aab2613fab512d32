#include "ui/clubsearch/ClubTexts.h"

#include "app/common/Texts.h"
#include "engine/widgets/Label.h"
#include "model/account/UserData.h"
#include "tables/SysMessageTable.h"

void ShowTrophyLimit(Label& label, int trophyLimit) {
  label.text = trophyLimit < 1 ? TextOf(SysMessageType::Club_TrophyDemand_None) : ToText(trophyLimit);
  label.color = UserData::Instance()->CurrentBestTrophy >= trophyLimit ? Color::White : Common::WarningColor;
}
