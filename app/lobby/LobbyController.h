// Not called by the game: RequestMyLeagueEndCheck, RequestGlobalRankEndCheck, RequestNationRankEndCheck,
// RequestStorageListGet, RequestTimeGiftGet, RequestNoticeGet, RequsetClubAlarmGet, RequestAchievement.
// The controller of the lobby scene: one page at a time between two bars. Its notifications tell the lobby's screens
// that the account has changed.
#pragma once

#include <array>
#include <map>

#include "app/scenes/ControllerBase.h"
#include "core/ActionNotify.h"
#include "engine/base/Enum.h"
#include "engine/scene/App.h"
#include "protocol/core/ClubEnums.h"

class BasicBottomUI;
class BasicTopUI;
class LobbyBaseUI;
class PlayerInfoUI;
class PlayerListUI;
class Texture;
enum class AccountChange;
enum class E_TYPE_SHOPENTER : int32_t;
struct BaseGoodsData;
struct UserDeckInfo;

namespace ZezGame {
struct SuperSurvivalEndCheckRes;
}

class LobbyController : public ControllerBase {
 public:
  ENUM_IN_CLASS(Page, int32_t, Home, Shop, Empty1, TeamSetting = 15, TutorialStart, Crestmark, GameMode, WorldLeague,
                TrophyReward, SituationTraining, PieceOfMemory, PieceOfMemoryChapter, WorldLeagueTeamSelect, SuperPass,
                LessonBatterSelect, LessonStadiumSelect, None)

  // What follows a request. It stays with that request, whatever else is asked meanwhile, and one of the two runs.
  struct Then {
    Action<> call, failed;
  };

  // Absent outside the lobby.
  static Ref<LobbyController> Instance();

  // Fades the current page out and that one in, which is made at its first showing and then kept. A wish that comes
  // during a change is followed after it, or in its place.
  void ChangePage(Page page);
  // To the page above the current one. At home it offers to quit.
  void Back();
  // Fetches the goods, closes the popups and changes to the shop. Screens call Common::MoveToShopPage.
  void MoveToShop(E_TYPE_SHOPENTER enterType);
  // Absent until it has been shown.
  Ref<LobbyBaseUI> PageOf(Page page) const;

  // Two panels for a card's details and a list of cards, lent to one popup at a time (LobbyPanels.cpp). It puts them
  // into its own layout, and gives them back when it is destroyed.
  Ref<PlayerInfoUI> GetPlayerInfoUI(bool isFirst);
  Ref<PlayerListUI> GetPlayerListUI();
  void ReturenPlayerInfoUI(bool isFirst);
  void ReturenPlayerListUI();

  // Keeps touches off the page and the bars while they fade.
  void SetTouchCover(bool flag);
  // The music of the current page.
  void PlayLobbyBGM();

  // The requests that screens share (LobbyRequests.cpp). Each shows the wait indicator; its answer updates the account
  // and raises the notifications that it touches:  lobby->RequestMailBoxListGet({.call = {this, &Bar::OpenMail}});
  void RequestLobbyEnter(Then then = {});  // Most of those below in one, once for each visit.
  void RequestShopGoodsList(Then then = {});
  void RequestHonorShopList(Then then = {});
  void RequestMyLeagueEndCheck(Then then = {});
  void RequestGlobalRankEndCheck(Then then = {});
  void RequestNationRankEndCheck(Then then = {});
  void RequestMyLeagueRankGet(Then then = {});
  void RequestGlobalRankGet(Then then = {});
  void RequestNationRankGet(Then then = {});
  void RequestMailBoxListGet(Then then = {});
  void RequestStorageListGet(Then then = {});
  void RequestAttendanceCheck(Then then = {});
  void RequestLongTermAttendanceCheck(Then then = {});
  void RequsetSuperSevenGet(Then then = {});
  void RequestTimeGiftGet(Then then = {});
  void RequestNoticeGet(Then then = {});
  void RequsetClubAlarmGet(Then then = {});
  void RequestAchievement(Then then = {});
  void RequestSuperPass(Then then = {});
  void TicketRefresh(Then then = {});  // Of the memory chapters.
  // Fetches the goods anew. Without an action, shopUpdate follows.
  void UpdateShopData(Action<> rcvCall = {});
  // Before a purchase. If the goods are no longer on sale, it has failed, and a box offers the new list. A request that
  // gets no answer changes nothing: neither runs.
  void ShopPreCheckReq(const BaseGoodsData& goodsData, Then then);

  // Changes of the current deck, by basic id (LobbyLineUp.cpp). For a line-up that it has already, nothing is sent and
  // `call` does not run. `defence` runs from C to DH.
  void RequestPitcherLineUpChange(std::array<int, 3> start, std::array<int, 3> relay, Action<> call = {});
  void RequestBatterLineUpChange(std::array<int, 9> order, std::array<int, 9> defence, Action<> call = {});

  // Each grants what its last check-in has brought, and shows it on top of its calendar (LobbyAttendance.cpp). Until
  // another check-in brings something, it does nothing.
  void AttendanceRewardGet();
  void LongTermAttendanceRewardGet();

  // Set before a change to the lobby, to enter it on another page than the home page.
  static inline PerApp<Page> startingPage{Page::None};

  Page beforePage = Page::Home, currentPage = Page::Home;
  Ref<BasicBottomUI> bottomUI;
  Ref<BasicTopUI> topUI;
  E_TYPE_SHOPENTER shopEnterType{};  // The shop's page reads it, and sets it back.
  bool fadeInCallbackFlag = false;   // The lobby has faded in.

  // From the lobby's entry.
  Ref<ZezGame::SuperSurvivalEndCheckRes> superSurvivalEndCheckRes;
  Zez::ConfrontationState confrontationState{};

  // A screen joins them with WhileShown(&LobbyController::mailUpdate, &MailBoxListPop::Refresh).
  ActionNotify<> uniformChange, playerCardUpdate, deckUpdate, shiftUpdate, profileUpdate;
  ActionNotify<int> skillUpdate;  // With the card's basic id.
  ActionNotify<> inventoryUpdate, mailUpdate, consumableItemSlotListUpdate;
  ActionNotify<> myLeagueRankUpdate, globalRankUpdate, nationRankUpdate, trophyUpdate;
  ActionNotify<> shopUpdate, honorShopUpdate, superPassUpdate, adRewardUpdate, deliveryUpdate;
  ActionNotify<> attendanceUpdate, longtermAttendanceUpdate, homeRewardEventUpdate, achievementUpdate;
  ActionNotify<> superSevenUpdate, pomTicketUpdate, playBtnUpdate, clubUpdate, homeStadiumUpdate;

 private:
  void OnCreate() override;
  void FadeInCallback() override;
  void GoBack() override { Back(); }

  Sequence Co_Reveal();
  void LobbyFadeInCallback();
  void SetPark();
  void HideCurrentPage();
  void ShowNextPage();
  void ShowAniEnd();
  void PaintAhead();  // LobbyAhead.cpp
  void CheckGetAni();
  Sequence CheckData();
  void OnShopListed();
  void PassOn(AccountChange change);
  void OnLineUpChanged(UserDeckInfo& deck, int captain);

  std::map<Page, Ref<LobbyBaseUI>> centerUI;
  Page nextPage = Page::Home;
  bool isChanging = false;  // From the start of a page's fade out to the end of the next one's fade in.
  Ref<SceneObject> touchCover;
  Ref<Texture> park;  // Behind the pages: it shows while they change.
  Ref<PlayerInfoUI> firstInfo, secondInfo;
  Ref<PlayerListUI> playerListUI;
  Running checkData;
  bool isDataCheck = false;
};
