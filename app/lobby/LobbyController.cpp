/*
 * Runs the lobby as a cycle of page changes. ChangePage notes a wish and HideCurrentPage fades the
 * old page out; its hideEnd leads to ShowNextPage, and the new page's showEnd to ShowAniEnd, which
 * either follows a later wish or lets the page rest. These steps share currentPage, nextPage and
 * isChanging. The shop opens only after two requests in a row, and CheckData runs once the lobby
 * has faded in and the home page is current.
 */
#include "app/lobby/LobbyController.h"

#include "app/common/Emblems.h"
#include "app/common/Waits.h"
#include "app/global/Global.h"
#include "app/requests/Quintaro2WebClient.h"
#include "app/scenes/ControllerManager.h"
#include "app/scenes/LoadingManager.h"
#include "app/scenes/ScreenFadeManager.h"
#include "core/AudioManager.h"
#include "core/ui/DefaultPopupUI.h"
#include "core/ui/UIManager.h"
#include "engine/base/Format.h"
#include "engine/widgets/Texture.h"
#include "model/account/AccountChange.h"
#include "tables/SysMessageTable.h"
#include "ui/lobby/BasicBottomUI.h"
#include "ui/lobby/BasicTopUI.h"
#include "ui/lobby/LobbyBaseUI.h"
#include "ui/shop/ShopUI.h"

namespace {

using Page = LobbyController::Page;

// A row names only what departs from the usual: a page below the home page with the usual music.
// None as the page above means that the back key leads to no other page.
struct PageRow {
  Page page;
  const char* path;
  Page above = Page::Home;      // Where the back key leads.
  const char* track = nullptr;  // If it has music of its own.
};

constexpr char UsualTrack[] = "Sound/KX_BGM_01";  // Built in: the title plays it too.
constexpr char TourTrack[] = "Sound/BGM/KX_BGM_02";
constexpr char DrillTrack[] = "Sound/BGM/KX_BGM_06";
constexpr char ScrapbookTrack[] = "Sound/BGM/KX_BGM_10";

// Every page that is to be shown needs a row here. Empty1 and None have none, so RowOfPage fails
// for them.
constexpr PageRow Pages[] = {
    {Page::Home, "UI/Prefabs/lobby/LobbyHomeUI", Page::None},
    {Page::Shop, "UI/Prefabs/shop/Shop"},
    {Page::TeamSetting, "UI/Prefabs/founding/TeamSetting", Page::None},
    {Page::TutorialStart, "UI/Prefabs/founding/TutorialStartUI", Page::None},
    {Page::Crestmark, "UI/Prefabs/league/LobbyCrestmark"},
    {Page::GameMode, "UI/Prefabs/lobby/GameMode"},
    {Page::WorldLeague, "UI/Prefabs/worldleague/WorldLeagueLobby", Page::GameMode, TourTrack},
    {Page::TrophyReward, "UI/Prefabs/road/LobbyTrophyRewardUI"},
    {Page::SituationTraining, "UI/Prefabs/drills/SituationTraining", Page::GameMode, DrillTrack},
    {Page::PieceOfMemory, "UI/Prefabs/scrapbook/MemoryStageLobby", Page::GameMode, ScrapbookTrack},
    {Page::PieceOfMemoryChapter, "UI/Prefabs/scrapbook/MemoryStageInfo", Page::PieceOfMemory, ScrapbookTrack},
    {Page::WorldLeagueTeamSelect, "UI/Prefabs/worldleague/WorldLeagueTeamSelect", Page::WorldLeague, TourTrack},
    {Page::SuperPass, "UI/Prefabs/pass/SuperPassUI"},
    {Page::LessonBatterSelect, "UI/Prefabs/lessons/PrivateLessonPickPlayer", Page::GameMode},
    {Page::LessonStadiumSelect, "UI/Prefabs/lessons/PrivateLessonLobby", Page::GameMode},
};

const PageRow& RowOfPage(Page page) {
  const auto row = std::ranges::find(Pages, page, &PageRow::page);
  if (row == std::end(Pages)) Fail(Format("{0} is no page of the lobby", page));
  return *row;
}

}  // namespace

KNOWN_TO_LAYOUTS(LobbyController)

Ref<LobbyController> LobbyController::Instance() {
  return ControllerManager::Instance()->controller.As<LobbyController>();
}

// Translates changes of the account into the lobby's own notifications. A new kind of
// AccountChange reaches no screen until it has a case here.
void LobbyController::PassOn(AccountChange change) {
  switch (change) {
    case AccountChange::Cards: return playerCardUpdate.Notify();
    case AccountChange::Inventory: return inventoryUpdate.Notify();
    case AccountChange::Mail: return mailUpdate.Notify();
    case AccountChange::Achievements: return achievementUpdate.Notify();
  }
}

void LobbyController::OnCreate() {
  accountChanged->Add({this, &LobbyController::PassOn});
  ControllerBase::OnCreate();
  LoadingManager::Instance()->AddLoadinBase(New<LobbyLoading>());
  Ref<ScreenFadeManager> fade = ScreenFadeManager::Instance();
  if (!LoadingManager::Instance()->IsLoading()) Start(Co_Reveal());
  fade->SetAfterFadeInCallback({this, &LobbyController::LobbyFadeInCallback});
  // Time runs at normal speed in the lobby, whatever scale was set before.
  Clock::Current().timeScale = 1;

  // Both bars must exist before ShowNextPage, which tells them the page.
  bottomUI = Open<BasicBottomUI>({.layer = UIPanelName::Default});
  topUI = Open<BasicTopUI>({.layer = UIPanelName::Default});
  // Read and reset in one step, so that the wish holds for this entry only and the next one starts
  // at home again.
  const Page asked = std::exchange(*startingPage, Page::None);
  if (asked != Page::None) currentPage = nextPage = asked;
  SetPark();
  ShowNextPage();
}

// As after a loading screen, which sees to it itself.
Sequence LobbyController::Co_Reveal() {
  co_await NextFrame();  // The page is made in this one.
  co_await WhilePainting();
  ScreenFadeManager::Instance()->stopWaitingForFadeIn = true;
}

// During a fade out currentPage is still the old page, so a new wish simply replaces nextPage: on
// the way from Home to Shop, a call for GameMode makes ShowNextPage open GameMode, and Shop is
// never shown. During a fade in the wish waits for ShowAniEnd.
void LobbyController::ChangePage(Page page) {
  if (page == currentPage) return;
  nextPage = page;
  if (!isChanging) HideCurrentPage();
}

void LobbyController::SetPark() {
  if (!park) park = Open<Texture>({.path = "UI/Prefabs/lobby/HomePark", .layer = UIPanelName::Default});
  park->picture = Common::GetHomeStadiumImage();
}

void LobbyController::HideCurrentPage() {
  isChanging = true;
  // The ballpark is about to come into view, so its picture is brought up to date before the page
  // fades.
  SetPark();
  PageOf(currentPage)->Hide();
}

void LobbyController::ShowNextPage() {
  isChanging = true;
  // At the lobby's entry currentPage and nextPage are equal, so beforePage then names the same
  // page too.
  beforePage = std::exchange(currentPage, nextPage);
  // A mark on the bars that cannot be counted must not keep the page away.
  Guard([this] { bottomUI->PageStateSet(currentPage); });
  Guard([this] { topUI->PageStateSet(currentPage); });

  // A reference to the map's own slot: a page made on the next line is thereby kept for later
  // visits.
  Ref<LobbyBaseUI>& page = centerUI[currentPage];
  if (!page) page = Open<LobbyBaseUI>({.path = RowOfPage(currentPage).path, .layer = UIPanelName::Default});
  page->showEnd = {this, &LobbyController::ShowAniEnd};
  // The fade out of this page is what brings in the next one. Without this link a change would
  // stop with isChanging still set, and later wishes and the back key would go unheard.
  page->hideEnd = {this, &LobbyController::ShowNextPage};
  page->Show();

  // The list is emptied before the first popup opens, so these open once and not again with the
  // next page.
  for (const Global::NextPopup& popup : std::exchange(Global::Instance()->nextPopups, {})) {
    Open({.path = popup.path, .cover = popup.back});
  }
}

void LobbyController::ShowAniEnd() {
  isChanging = false;
  // A page that is only passed through gets no painting ahead, no data check and no music.
  if (nextPage != currentPage) return HideCurrentPage();
  PaintAhead();
  CheckGetAni();
  if (UIManager::Instance()->PageType() == UIManager::PagePopupType::None) PlayLobbyBGM();
}

// Looks with find, since indexing the map would add an empty entry for a page that was never
// shown.
Ref<LobbyBaseUI> LobbyController::PageOf(Page page) const {
  const auto made = centerUI.find(page);
  return made == centerUI.end() ? nullptr : made->second;
}

void LobbyController::Back() {
  if (isChanging) return;
  // From PieceOfMemoryChapter, repeated calls lead to PieceOfMemory, GameMode and Home, and then
  // to the question about quitting.
  if (const Page above = RowOfPage(currentPage).above; above != Page::None) return ChangePage(above);
  // TeamSetting and TutorialStart have no page above them either, but there the back key does
  // nothing.
  if (currentPage != Page::Home) return;
  CreateDefaultPopup({.title = TextOf(SysMessageType::Common_End),
                      .text = TextOf(SysMessageType::Common_EndInfo),
                      .buttons = ButtonType::YesNo,
                      .ok = {this, [this] { Quit(); }}});
}

void LobbyController::MoveToShop(E_TYPE_SHOPENTER enterType) {
  // Stored before either path below, because the shop's page reads it when it is updated or shown.
  shopEnterType = enterType;
  if (currentPage == Page::Shop) {
    PageOf(Page::Shop).As<ShopUI>()->UpdateUI(true, true);
    return UIManager::Instance()->ClearPopup();
  }
  // The second list is requested only after the first has come. If either request fails, the page
  // and the popups stay as they are, for no failure action is given.
  RequestShopGoodsList({.call = {this, [this] {
                                   RequestHonorShopList({.call = {this, &LobbyController::OnShopListed}});
                                 }}});
  Quintaro2WebClient::StayDark();
}

void LobbyController::OnShopListed() {
  // The notifications come before the change of page, so that listeners have heard of both lists
  // when the shop is shown.
  shopUpdate.Notify();
  honorShopUpdate.Notify();
  ChangePage(Page::Shop);
  UIManager::Instance()->ClearPopup();
}

// From the title the first fade reveals the lobby. From anywhere else it reveals the loading screen.
void LobbyController::LobbyFadeInCallback() {
  if (ControllerManager::Instance()->prevState != GameState::Title) return;
  fadeInCallbackFlag = true;
  CheckGetAni();
}

// The counterpart of LobbyFadeInCallback for an entry from anywhere but the title. For a given
// previous state only one of the two sets the flag.
void LobbyController::FadeInCallback() {
  if (ControllerManager::Instance()->prevState == GameState::Title) return;
  fadeInCallbackFlag = true;
  CheckGetAni();
}

// Called both when a fade ends and when a page has come to rest, as either may come first. The
// call that finds the conditions met starts the check.
void LobbyController::CheckGetAni() {
  if (fadeInCallbackFlag && !isDataCheck && currentPage == Page::Home) Restart(checkData, CheckData());
}

// A link that came behind a loading screen has waited for this: it leads to the title, which acts on it.
Sequence LobbyController::CheckData() {
  co_await NextFrame();
  const Ref<Global> global = Global::Instance();
  if (!global->dynamicLinkUrl.empty()) {
    global->DynamicLinkCallback(global->dynamicLinkUrl, global->dynamicLinkParameters);
    // Leaves isDataCheck false, so the data does not count as checked when a link has been
    // followed.
    co_return;
  }
  isDataCheck = global->lobbyDataLoad = true;
}

// The cover is made at the first call, even one with false, and from then on only switched.
void LobbyController::SetTouchCover(bool flag) {
  if (!touchCover) touchCover = Open({.path = "UI/Prefabs/TouchCover", .layer = UIPanelName::Default});
  touchCover->SetActive(flag);
}

void LobbyController::PlayLobbyBGM() {
  const char* own = RowOfPage(currentPage).track;
  // The last argument is true only for a page with a track of its own: WorldLeague passes
  // TourTrack and true, Shop the usual track and false.
  AudioManager::Instance()->PlayBGM(own ? own : UsualTrack, 1, AudioManager::BGMType::Main,
                                    AudioManager::FadeType::MuteAndPlay, own != nullptr);
}
