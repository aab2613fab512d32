#include "ui/league/StadiumInfoPopupUI.h"

#include "app/common/Emblems.h"
#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "protocol/player/ProfileMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/match/StadiumTables.h"
#include "ui/founding/StadiumListUI.h"
#include "ui/founding/StadiumSelectPop.h"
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
  for (int view = 0; const Ref<Texture>& texture : infoTextures)
    texture->picture = Common::GetStadiumImage(stadium, "Info", Format("{0}", ++view));

  homeBuff->SetActive(stadium.StadiumBasicId == UserData::Instance()->HomeBasicStadiumID);
  homeBuffPer->text = HomeBonusText(SysMessageType::Crestmak_WinGold);
  homeBuffPerXp->text = HomeBonusText(SysMessageType::Stadium_ExpBonus);
}

void StadiumInfoPopupUI::OnClickStadium() {
  AudioManager::Instance()->PlayUINormalClk();
  const auto home = Tables().homeStadiumSetTable.First(&QuintaroTable::HomeStadiumSet::StadiumBasicId,
                                                       UserData::Instance()->HomeBasicStadiumID);
  const auto choice = Open<StadiumSelectPop>();
  choice->SetPop(home->HomeStadiumId - 1, {this, &StadiumInfoPopupUI::RequestHomeStadiumChange});
  choice->DetailInfoSet();
}

void StadiumInfoPopupUI::RequestHomeStadiumChange(int place) {
  const auto message = New<ZezGame::HomeStadiumChangeReq>();
  message->StadiumBasicId = StadiumSelectPop::StadiumAt(place)->StadiumBasicId;
  Quintaro2WebClient::Request(message, true, {this, &StadiumInfoPopupUI::RcvHomeStadiumChange});
}

void StadiumInfoPopupUI::RcvHomeStadiumChange(Ref<ZezGame::HomeStadiumChangeRes> answer) {
  UserData::Instance()->HomeBasicStadiumID = answer->StadiumBasicId;
  if (const Ref<LobbyController> lobby = LobbyController::Instance()) lobby->homeStadiumUpdate.Notify();
  object->Destroy();
}
