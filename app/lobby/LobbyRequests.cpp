// The requests that the screens of the lobby share, and what their answers do to the account.
#include "app/global/Addresses.h"
#include "app/lobby/LobbyController.h"
#include "app/requests/NewRequest.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/ui/DefaultPopupUI.h"
#include "model/account/UserData.h"
#include "model/account/UserRankingData.h"
#include "model/account/UserRecordData.h"
#include "model/progress/Attendance.h"
#include "model/progress/UserAchievementsData.h"
#include "model/progress/UserMailData.h"
#include "model/progress/UserPieceOfMemoryData.h"
#include "model/progress/UserRewardBoxesData.h"
#include "model/progress/UserStorageData.h"
#include "model/progress/UserSuperPassData.h"
#include "model/progress/UserSuperSevenData.h"
#include "model/progress/UserTimeGiftData.h"
#include "model/shop/HonorShopData.h"
#include "model/shop/ShopData.h"
#include "protocol/club/ClubMemberMessages.h"
#include "protocol/economy/CostumeMessages.h"
#include "protocol/economy/HonorShopMessages.h"
#include "protocol/economy/LongTermAttendanceMessages.h"
#include "protocol/economy/MailMessages.h"
#include "protocol/economy/RewardMessages.h"
#include "protocol/economy/ShopMessages.h"
#include "protocol/economy/SuperPassMessages.h"
#include "protocol/economy/TimeGiftMessages.h"
#include "protocol/league/RankingMessages.h"
#include "protocol/modes/NoticeMessages.h"
#include "protocol/modes/PomMessages.h"
#include "protocol/modes/SuperSevenMessages.h"
#include "protocol/player/LobbyMessages.h"
#include "tables/SysMessageTable.h"

using namespace ZezGame;

namespace {

// Shared by the two end checks that bring a record. The record becomes a new object, so a Ref
// taken from user.record earlier still shows the old one.
void TakeSeasonEnd(UserData& user, const auto& answer) {
  user.record = New<UserRecordData>(answer.Record);
  user.HonorPoint = answer.HonorPoint;
}

// What each answer does, whether it comes alone or with the lobby's entry.

void Take(LobbyController&, UserData& user, Ref<ShopGoodsListRes> answer) { user.shopData->SetShopListData(*answer); }

void Take(LobbyController& lobby, UserData& user, Ref<HonorShopGoodsListRes> answer) {
  user.honorShopData->SetShopListData(answer);
  lobby.honorShopUpdate.Notify();
}

void Take(LobbyController&, UserData& user, Ref<MyLeagueEndCheckRes> answer) {
  user.rankingInfo->MyLeagueEndData = answer;
  user.LeagueGrade = answer->ResultGrade;
  TakeSeasonEnd(user, *answer);
}

void Take(LobbyController&, UserData& user, Ref<GlobalRankEndCheckRes> answer) {
  user.rankingInfo->GlobalRankEndData = answer;
  TakeSeasonEnd(user, *answer);
}

// Only honor points and trophies change here; user.record stays as it is, unlike after the two
// checks above.
void Take(LobbyController& lobby, UserData& user, Ref<NationalRankEndCheckRes> answer) {
  user.rankingInfo->NationRankEndData = answer;
  user.HonorPoint = answer->HonorPoint;
  user.SetTrophy(answer->Trophy, answer->TrophyNoLimit, true);
  lobby.trophyUpdate.Notify();
}

void Take(LobbyController& lobby, UserData& user, Ref<MyLeagueRankGetRes> answer) {
  user.rankingInfo->SetMyLeagueRanking(answer);
  lobby.myLeagueRankUpdate.Notify();
}

void Take(LobbyController& lobby, UserData& user, Ref<GlobalRankGetRes> answer) {
  user.rankingInfo->SetGlobalRanking(answer);
  lobby.globalRankUpdate.Notify();
}

void Take(LobbyController& lobby, UserData& user, Ref<NationalRankGetRes> answer) {
  user.rankingInfo->SetNationRanking(answer);
  lobby.nationRankUpdate.Notify();
}

void Take(LobbyController& lobby, UserData& user, Ref<MailBoxListGetRes> answer) {
  user.userMailData->SetMailList(answer->Mails);
  lobby.mailUpdate.Notify();
}

void Take(LobbyController& lobby, UserData& user, Ref<StorageListGetRes> answer) {
  user.userStorageData->SetStorage(answer->Items, answer->MailItems);
  lobby.inventoryUpdate.Notify();
}

// The reward boxes arrive with the attendance, so both are stored before the two updates are
// notified and a listener finds them in step.
void Take(LobbyController& lobby, UserData& user, Ref<AttendanceCheckRes> answer) {
  user.userAttendance->SetData(answer);
  user.rewardBoxesData = New<UserRewardBoxesData>(answer->RewardBoxesInfo);
  lobby.playBtnUpdate.Notify();
  lobby.deliveryUpdate.Notify();
}

// The home page shows what it brings. Whoever has left it meanwhile gets that without the calendar, and so does who is
// back already: the page has forgotten the first check then, and makes a second one.
void Take(LobbyController& lobby, UserData& user, Ref<LongTermAttendanceCheckRes> answer) {
  LongTermAttendanceData& run = *user.longtermAttendance;
  // What an earlier check left unseen goes first, so that it is not mixed with what this answer
  // brings.
  run.TakeUnseen();
  run.SetData(answer);
  // This has to follow SetData: the data itself stays, and only the part waiting to be shown is
  // dropped.
  if (lobby.currentPage != LobbyController::Page::Home) run.TakeUnseen();
}

void Take(LobbyController&, UserData& user, Ref<SuperSevenGetRes> answer) { user.userSuperSeven->InitData(*answer); }

void Take(LobbyController&, UserData& user, Ref<TimeGiftGetRes> answer) {
  user.timeGiftData = New<UserTimeGiftData>(answer->TimeGiftData);
}

// The address and its time go to the application's addresses, not to the account.
void Take(LobbyController&, UserData&, Ref<NoticeRes> answer) {
  Addresses::Current().noticeUrl = answer->Url;
  Addresses::Current().noticeTime = answer->UpdateTime;
}

void Take(LobbyController& lobby, UserData& user, Ref<ClubAlarmDataGetRes> answer) {
  // A missing AlarmData becomes an empty object, so after this answer myClubAlarm can be read
  // without a null check.
  user.myClubAlarm = answer->AlarmData ? answer->AlarmData : New<Zez::ClubAlarmData>();
  lobby.clubUpdate.Notify();
}

void Take(LobbyController&, UserData& user, Ref<AchievementInfoGetRes> answer) {
  user.userAchievements->InitData(answer->Achievements);
}

void Take(LobbyController& lobby, UserData& user, Ref<SuperPassStateGetRes> answer) {
  user.superPassData->SetState(answer);
  lobby.superPassUpdate.Notify();
  lobby.deliveryUpdate.Notify();
}

// The lobby's entry does not bring this part; TicketRefresh asks for it.
void Take(LobbyController& lobby, UserData& user, Ref<PomTicketInfoGetRes> answer) {
  user.pieceOfMemoryData->SetTicket(*answer);
  lobby.pomTicketUpdate.Notify();
}

// A part that is missing or cannot be used costs its own feature, not the others.
void TakeEach(LobbyController& lobby, UserData& user, const auto&... parts) {
  ((parts && Guard([&] { Take(lobby, user, parts); })), ...);
}

// The entry bundles many answers in one. Each part goes through the same Take as when it is
// fetched alone, so a change to one of those overloads changes the entry too.
void Take(LobbyController& lobby, UserData& user, Ref<LobbyEnterRes> answer) {
  TakeEach(lobby, user, answer->StorageListGetRes, answer->ShopGoodsListRes);
  // The Take for the shop list notifies nobody, so the entry does it here, once storage and shop
  // have had their turn.
  lobby.shopUpdate.Notify();
  // Parts are taken from left to right, each under its own guard. If NationalRankEndCheckRes is
  // absent, the ranks listed after it are still taken.
  TakeEach(lobby, user, answer->HonorShopGoodsListRes, answer->MyLeagueEndCheckRes, answer->GlobalRankEndCheckRes,
           answer->NationalRankEndCheckRes, answer->MyLeagueRankGetRes, answer->GlobalRankGetRes,
           answer->NationalRankGetRes, answer->AttendanceCheckRes, answer->SuperSevenGetRes, answer->NoticeRes,
           answer->MailBoxListGetRes, answer->ClubAlarmDataGetRes, answer->AchievementInfoGetRes,
           answer->SuperPassStateGetRes);
  // This runs for a missing list as well, whereas TakeEach skips parts that are null.
  Guard([&] { user.shopData->CostumeGoodsDataSet(answer->CostumeGoodsListRes); });  // Without a list the sale is over.
  lobby.superSurvivalEndCheckRes = answer->SuperSurvivalEndCheckRes;
  lobby.confrontationState = answer->ConfrontationState;
  // Notified after the lobby's own fields are set, so listeners see the new ones. The attendance
  // and the super pass notify it too: with both parts present it fires three times during one
  // entry.
  lobby.deliveryUpdate.Notify();
  user.IsPowerTutorialView = answer->IsPowerTutorialView;
}

// The request type settles everything: Req::Answer names the type of the answer, and that type
// picks the overload of Take. A new request therefore needs an overload of Take and one line
// below.
template <class Req>
void Fetch(LobbyController* lobby, LobbyController::Then then) {
  auto answered = [lobby, call = Pending(then.call), failed = Pending(then.failed)](Ref<typename Req::Answer> answer) {
    // An answer that cannot be used is as bad as none.
    if (Guard([&] { Take(*lobby, *UserData::Instance(), answer); })) {
      // By now the account has changed and its updates have been notified, so the caller can read
      // the new data at once.
      call();
    } else {
      // This covers an answer that arrived but could not be taken. The failed passed to Request
      // below covers refusals and lost connections, where this handler does not run.
      failed();
    }
  };
  // The web client keeps one waiter for each kind of request. If the mail is asked for twice
  // before an answer comes, the first caller's failed runs, the first answer goes to the second
  // caller, and the later answer finds nobody waiting.
  Quintaro2WebClient::Request(NewRequest<Req>(), true, {lobby, answered}, then.failed);
}

}  // namespace

// The parts are guarded one by one, so call can run although some of them were missing or
// unusable. It does not promise that each part is fresh.
void LobbyController::RequestLobbyEnter(Then then) { Fetch<LobbyEnterReq>(this, then); }
// On its own this answer changes the shop data silently. Whoever shows the shop must notify
// shopUpdate from call, as UpdateShopData does.
void LobbyController::RequestShopGoodsList(Then then) { Fetch<ShopGoodsListReq>(this, then); }
void LobbyController::RequestHonorShopList(Then then) { Fetch<HonorShopGoodsListReq>(this, then); }
void LobbyController::RequestMyLeagueEndCheck(Then then) { Fetch<MyLeagueEndCheckReq>(this, then); }
void LobbyController::RequestGlobalRankEndCheck(Then then) { Fetch<GlobalRankEndCheckReq>(this, then); }
void LobbyController::RequestNationRankEndCheck(Then then) { Fetch<NationalRankEndCheckReq>(this, then); }
void LobbyController::RequestMyLeagueRankGet(Then then) { Fetch<MyLeagueRankGetReq>(this, then); }
void LobbyController::RequestGlobalRankGet(Then then) { Fetch<GlobalRankGetReq>(this, then); }
void LobbyController::RequestNationRankGet(Then then) { Fetch<NationalRankGetReq>(this, then); }
void LobbyController::RequestMailBoxListGet(Then then) { Fetch<MailBoxListGetReq>(this, then); }
void LobbyController::RequestStorageListGet(Then then) { Fetch<StorageListGetReq>(this, then); }
void LobbyController::RequestAttendanceCheck(Then then) { Fetch<AttendanceCheckReq>(this, then); }
// Whether the calendar can still be shown depends on the page that is open when the answer comes,
// not on the one that was open at the request.
void LobbyController::RequestLongTermAttendanceCheck(Then then) { Fetch<LongTermAttendanceCheckReq>(this, then); }
void LobbyController::RequsetSuperSevenGet(Then then) { Fetch<SuperSevenGetReq>(this, then); }
void LobbyController::RequestTimeGiftGet(Then then) { Fetch<TimeGiftGetReq>(this, then); }
void LobbyController::RequestNoticeGet(Then then) { Fetch<NoticeReq>(this, then); }
void LobbyController::RequsetClubAlarmGet(Then then) { Fetch<ClubAlarmDataGetReq>(this, then); }
void LobbyController::RequestAchievement(Then then) { Fetch<AchievementInfoGetReq>(this, then); }
void LobbyController::RequestSuperPass(Then then) { Fetch<SuperPassStateGetReq>(this, then); }
void LobbyController::TicketRefresh(Then then) { Fetch<PomTicketInfoGetReq>(this, then); }

// Fetches the goods again. A caller's rcvCall replaces the notification of shopUpdate rather than
// adding to it, so it must refresh the screens itself.
void LobbyController::UpdateShopData(Action<> rcvCall) {
  if (!rcvCall) rcvCall = {this, [this] { shopUpdate.Notify(); }};
  RequestShopGoodsList({rcvCall});
}

// Asks the server whether the product can still be bought, before the purchase itself. Only its
// type and id are sent.
void LobbyController::ShopPreCheckReq(const BaseGoodsData& goodsData, Then then) {
  const auto message = New<ShopBuyPreCheckReq>();
  message->ProductType = goodsData.GetProductType();
  message->ProductId = goodsData.GetProductID();
  auto answered = [this, call = Pending(then.call), failed = Pending(then.failed)](Ref<ShopBuyPreCheckRes> answer) {
    // The way on to the purchase: no popup, and failed is left alone.
    if (answer->Buyable) return call();
    // The goods on the phone no longer match the server's, so OK loads the list again, and the
    // default call then notifies shopUpdate.
    CreateDefaultPopup({.title = TextOf(SysMessageType::Common_Info),
                        .text = TextOf(SysMessageType::Shop_ProductUpdate),
                        .ok = {this, [this] { UpdateShopData(); }}});
    // Runs as soon as the popup is open, without waiting for the player to press OK.
    failed();
  };
  Quintaro2WebClient::Request(message, true, {this, answered});
}
