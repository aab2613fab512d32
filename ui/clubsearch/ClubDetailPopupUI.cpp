#include "ui/clubsearch/ClubDetailPopupUI.h"

#include "app/common/Emblems.h"
#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "core/ui/UIManager.h"
#include "engine/base/Format.h"
#include "engine/base/Records.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "protocol/club/ClubMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/SysMessageTableHelper.h"
#include "tables/TableManager.h"
#include "tables/modes/ClubTables.h"
#include "ui/club/ClubPopupMainUI.h"
#include "ui/clubsearch/ClubTexts.h"
#include "ui/lobby/BasicBottomUI.h"
#include "ui/lobby/BasicTopUI.h"

SCREEN(ClubDetailPopupUI, Screen,
  WIDGETS(gradeEmblem, gradeFlag, clubNameLabel, clubGradeNameLabel, clubRankLabel, clubMasterNameLabel)
  WIDGETS(clubTrophyLimitLabel, clubCPLabel, clubMemberCountLabel, clubIntroduceLabel)
  WIDGETS(clubApprovalJoin, clubFreeJoin, clubAlreadyRequested, btnMake, clubJoinBtn)
  EVENTS(OnClickJoin))
SCREEN_PATH(ClubDetailPopupUI, "UI/Prefabs/clubsearch/ClubDetailPopupUI")

void ClubDetailPopupUI::RequestClubInfo(int64_t clubSeq, bool btnMake) {
  if (UIManager::Instance()->GetPopupComponent<ClubDetailPopupUI>()) return;
  AudioManager::Instance()->PlayUINormalClk();
  const auto message = New<ZezGame::ClubInfoGetReq>();
  message->ClubSeq = clubSeq;
  auto answered = [btnMake](Ref<ZezGame::ClubInfoGetRes> answer) {
    if (!LobbyController::Instance()) return;
    Open<ClubDetailPopupUI>()->SetClubInfo(*answer->ClubInfo, btnMake);
    ClubPopupMainUI::HandOutBox(*answer->ClubInfo);
  };
  Quintaro2WebClient::Request(message, true, {Nobody, answered});
}

void ClubDetailPopupUI::SetClubInfo(const Zez::ClubInfo& club, bool canBeJoined) {
  info = New<Zez::ClubInfo>(club);
  const Zez::ClubInfoBasic& basic = *info->ClubInfoBasic;
  const int grade = basic.ClubGrade->GradeId;
  gradeEmblem->picture = Common::GetClubEmblem(grade);
  gradeFlag->picture = Common::GetClubFlag(grade);
  clubGradeNameLabel->text = TextOf(Tables().clubGradeTable.GetClubGrade(grade)->ClubGradeNameId);
  clubNameLabel->text = basic.Name;
  clubRankLabel->text = SysMessageTableHelper::GetRanking(basic.BattleRank);
  clubMasterNameLabel->text = info->MasterNickname;
  clubTrophyLimitLabel->text = TrophyLimitInWords(basic.TrophyLimit);
  clubApprovalJoin->SetActive(basic.JoinCondition == Zez::ClubJoinCondition::Approval);
  clubFreeJoin->SetActive(basic.JoinCondition == Zez::ClubJoinCondition::Free);
  clubCPLabel->text = ToText(info->Cp);
  clubMemberCountLabel->text = Format("{0}/{1}", basic.MemberCount, basic.MemberMaxCount);
  clubIntroduceLabel->text = info->Introduce;
  btnMake->SetActive(canBeJoined);
  SetJoinButton();
}

void ClubDetailPopupUI::SetJoinButton() {
  const UserData& user = *UserData::Instance();
  const Zez::ClubInfoBasic& basic = *info->ClubInfoBasic;
  clubJoinBtn->object->SetActive(!basic.RequestJoin);
  clubAlreadyRequested->SetActive(basic.RequestJoin);
  clubJoinBtn->interactable =
      !user.myClub && basic.MemberCount < basic.MemberMaxCount && user.CurrentBestTrophy >= basic.TrophyLimit;
}

void ClubDetailPopupUI::OnClickJoin() {
  AudioManager::Instance()->PlayUINormalClk();
  const auto message = New<ZezGame::ClubRequestJoinReq>();
  message->ClubSeq = info->ClubInfoBasic->Seq;
  message->IsApprovalClub = info->ClubInfoBasic->JoinCondition == Zez::ClubJoinCondition::Approval;
  Quintaro2WebClient::Request(message, true, {this, &ClubDetailPopupUI::RcvRequestJoin});
}

void ClubDetailPopupUI::RcvRequestJoin() {
  if (info->ClubInfoBasic->JoinCondition == Zez::ClubJoinCondition::Free) return EnterClub();
  info->ClubInfoBasic->RequestJoin = true;
  object->Destroy();
}

void ClubDetailPopupUI::EnterClub() {
  UserData::Instance()->myClub = Clone(info->ClubInfoBasic);
  const Ref<LobbyController> lobby = LobbyController::Instance();
  if (!lobby) return;
  lobby->clubUpdate.Notify();
  lobby->topUI->UpdateUI();
  UIManager::Instance()->ClearPopup();
  lobby->bottomUI->SetBottomButtonNew(BasicBottomUI::E_BottomBtn::CLUB, true);
}
