/*
 * Checks what a button needs before its screen opens, and opens something else, or nothing, when
 * the check fails. The club, the adverts and the rankings ask the server first; the answers update
 * the account before a screen reads it. An answer can arrive after the player has left the lobby,
 * so the club and advert handlers look the lobby up again and open nothing without it.
 */
#include "app/lobby/Entries.h"

#include "app/common/Waits.h"
#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/ui/DefaultPopupUI.h"
#include "core/ui/Open.h"
#include "match/tutorial/TutorialVideoPop.h"
#include "model/account/UserData.h"
#include "model/account/UserRecordData.h"
#include "model/progress/UserAdRewardData.h"
#include "model/team/UserTeamData.h"
#include "protocol/club/ClubMessages.h"
#include "protocol/economy/AdvertMessages.h"
#include "protocol/modes/BeginnerMessages.h"
#include "tables/ConstantTable.h"
#include "tables/SysMessageTable.h"
#include "ui/club/ClubPopupUI.h"
#include "ui/clubsearch/ClubJoinMakePopupUI.h"
#include "ui/events/AdRewardListPop.h"
#include "ui/league/PitcherRecoverPop.h"
#include "ui/lobby/BasicTopUI.h"
#include "ui/ranking/RankingPopup.h"

namespace {

// Also clears the membership: an answer without a club leaves myClub absent and the attendance
// false, whatever ClubAttend says.
void TakeMembership(const ZezGame::ClubJoinCheckRes& answer) {
  const Ref<UserData> user = UserData::Instance();
  user->myClub = answer.ClubInfoBasic;
  user->myClubPosition = answer.PositionType;
  user->myClubAttend = answer.ClubInfoBasic && answer.ClubAttend;
}

// The second request of EnterClub, sent once the check has named a club. The tab is chosen before
// SetClanData hands over the club's data.
void OpenOwnClub(int64_t clubSeq, ClubEntry entry) {
  const auto message = New<ZezGame::ClubInfoGetReq>();
  message->ClubSeq = clubSeq;
  auto answered = [entry](Ref<ZezGame::ClubInfoGetRes> answer) {
    if (!LobbyController::Instance()) return;
    AudioManager::Instance()->PlayUINormalClk();
    const auto club = Open<ClubPopupUI>();
    if (entry == ClubEntry::Confrontation) club->StartTab = ClubPopupUI::CLUBWINDOWS::CONFRONTATION;
    club->SetClanData(answer->ClubInfo);
  };
  Quintaro2WebClient::Request(message, true, {Nobody, answered});
}

// While a penalty runs, a notice takes the place of the popup. With two hours left the player sees
// the notice; with zero, the popup opens.
void OfferAClub(TimeSpan penalty) {
  if (penalty > TimeSpan::Zero()) return void(CreateDefaultPopup({.text = TextOf(SysMessageType::Club_OutPenalty)}));
  AudioManager::Instance()->PlayUINormalClk();
  Open<ClubJoinMakePopupUI>();
}

}  // namespace

void Common::EnterClub(ClubEntry entry) {
  if (!UserData::Instance()->AbleClubContent()) return;
  auto checked = [entry](Ref<ZezGame::ClubJoinCheckRes> answer) {
    // Comes before the check for the lobby, so that the account is right even if the player has
    // left. The top bar and clubUpdate's listeners then find the new membership.
    TakeMembership(*answer);
    const Ref<LobbyController> lobby = LobbyController::Instance();
    if (!lobby) return;
    lobby->topUI->UpdateUI();
    lobby->clubUpdate.Notify();
    if (answer->ClubInfoBasic) return OpenOwnClub(answer->ClubInfoBasic->Seq, entry);
    if (entry == ClubEntry::Front) OfferAClub(answer->ClubJoinAbleRemainTime);
  };
  Quintaro2WebClient::Request(New<ZezGame::ClubJoinCheckReq>(), true, {Nobody, checked});
  Quintaro2WebClient::StayDark();
}

void Common::EnterAdverts() {
  const Ref<UserData> user = UserData::Instance();
  const UserAdRewardData& adverts = *user->userADReward;
  if (adverts.IsAllReceived()) return;
  AudioManager::Instance()->PlayUINormalClk();
  // Both must hold. With rewards for class 3 and the player now in class 4, the list is fetched
  // anew only when its time has run out; until then the old one opens.
  const bool isStale = +adverts.AdReward->ClassId != user->ClassId && adverts.RemainTime->NoTime();
  if (!isStale) return void(Open<AdRewardListPop>());
  auto answered = [](Ref<ZezGame::AdCheckRes> answer) {
    UserData::Instance()->userADReward->SetRewardData(answer);
    const Ref<LobbyController> lobby = LobbyController::Instance();
    if (!lobby) return;
    Open<AdRewardListPop>();
    lobby->adRewardUpdate.Notify();
  };
  Quintaro2WebClient::Request(New<ZezGame::AdCheckReq>(), true, {Nobody, answered});
}

bool Common::ShowPowerVideoIfDue() {
  const Ref<UserData> user = UserData::Instance();
  // The threshold itself counts: if it were 5, four games would give false and the fifth would
  // make the video due.
  if (user->IsPowerTutorialView || user->record->GameCount() < ConstantTable::Values().PowerBattingOpen) return false;
  // Set without waiting for the server's answer, so that the next tap goes through to the match.
  user->IsPowerTutorialView = true;
  Quintaro2WebClient::Request(New<ZezGame::PowerTutorialViewReq>(), true);
  Open<TutorialVideoPop>()->SetVideoPop(TutorialVideoPop::E_VIDEO_TYPE::POWERHITTING, false);
  return true;
}

bool Common::GamePlayAbleCheck() {
  const Ref<UserPitcherData> starter = UserData::Instance()->team->GetCurrentStartPitcher();
  if (starter->StartAbleFromBallCount()) return true;
  // The popup only makes an offer. The result stays false, so the caller has to stop here, and a
  // later try checks the starter again.
  const auto offer = Open<PitcherRecoverPop>();
  offer->SetPop(starter);
  offer->SetPlayerRecoverText();
  return false;
}

Sequence Common::Co_EnterRankings(E_RANKINGTAP tab) {
  for (const auto request : {&LobbyController::RequestMyLeagueRankGet, &LobbyController::RequestGlobalRankGet,
                             &LobbyController::RequestNationRankGet}) {
    // One request at a time: the next is sent only after this one's reply has arrived, and the
    // popup opens after the third.
    const auto reply = Reply::To(request);
    co_await reply->Arrival();
    if (!reply->answered) co_return;
  }
  Open<RankingPopup>()->SetPopup(tab);
}
