/*
 * Shows one stadium's card, text, longest length and pictures, together with the bonus of a home
 * stadium. Setting fills it all from a table row and keeps no reference to that row. The button
 * hands over to ChangeHomeStadium with an action that destroys this popup.
 */
#include "ui/league/StadiumInfoPopupUI.h"

#include "app/common/Emblems.h"
#include "core/AudioManager.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "tables/SysMessageTable.h"
#include "tables/match/StadiumTables.h"
#include "ui/founding/HomeStadiumChange.h"
#include "ui/founding/StadiumListUI.h"
#include "ui/pairing/MatchFacts.h"

SCREEN(StadiumInfoPopupUI, Screen,
  WIDGETS(card, desc, longestLength, infoTextures, homeBuff, homeBuffPer, homeBuffPerXp)
  EVENTS(OnClickStadium))
SCREEN_PATH(StadiumInfoPopupUI, "UI/Prefabs/league/StadiumInfoPopupUI")

void StadiumInfoPopupUI::Setting(const QuintaroTable::StadiumBasic& stadium) {
  card->SetBasicInfo(stadium);
  card->DetailInfoSet();
  desc->text = TextOf(stadium.StadiumInfoTxtId);
  longestLength->text = stadium.LongestLength;
  // The pictures are numbered from 1, so the first texture gets view "1" and the third "3".
  for (int view = 0; const Ref<Texture>& texture : infoTextures)
    texture->picture = Common::GetStadiumImage(stadium, "Info", Format("{0}", ++view));

  // The bonus texts are filled for any stadium, but this object is active only for the user's
  // current home.
  homeBuff->SetActive(stadium.StadiumBasicId == UserData::Instance()->HomeBasicStadiumID);
  homeBuffPer->text = HomeBonusText(SysMessageType::Crestmak_WinGold);
  homeBuffPerXp->text = HomeBonusText(SysMessageType::Stadium_ExpBonus);
}

void StadiumInfoPopupUI::OnClickStadium() {
  AudioManager::Instance()->PlayUINormalClk();
  ChangeHomeStadium({this, [this] { object->Destroy(); }});
}
