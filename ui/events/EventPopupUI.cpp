/*
 * Shows queued announcements one after another. ShowNext takes the first viewable entry from the
 * queue in LobbyHandover and opens a popup for it, and that popup's OnDestroy calls ShowNext
 * again, so closing drives the chain. Following a link empties the queue and ends it.
 */
#include "ui/events/EventPopupUI.h"

#include "app/common/Prices.h"
#include "app/global/LobbyHandover.h"
#include "app/lobby/Entries.h"
#include "app/lobby/LobbyController.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "core/ui/UIManager.h"
#include "engine/scene/Scenes.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "model/progress/UserEventPopupData.h"
#include "model/progress/UserSuperPassData.h"

namespace {

using Zez::LinkType;

// Asked when the popup is set up, to show the button, and again on the click, because the pass or
// the club may have changed while the popup was open.
bool LeadsSomewhere(LinkType link) {
  const UserData& user = *UserData::Instance();
  switch (link) {
    case LinkType::None: return false;
    case LinkType::SuperPassPopup: return user.superPassData->IsSuperPassExist();
    case LinkType::ClubPopup: return user.AbleClubContent();
    default: return true;
  }
}

void Follow(LinkType link) {
  using enum E_TYPE_SHOPENTER;
  switch (link) {
    case LinkType::ShopSpecialSaleTab: return Common::MoveToShopPage(PACKAGE);
    case LinkType::ShopBoxTab: return Common::MoveToShopPage(BOX);
    case LinkType::ShopGoodsTab: return Common::MoveToShopPage(GEM);
    case LinkType::ShopUniformTab: return Common::MoveToShopPage(UNIFORM);
    case LinkType::RankHonorShopPopup: return Common::MoveToShopPage(HONOR);
    case LinkType::ClubPopup: return Common::EnterClub();
    case LinkType::SuperPassPopup: return LobbyController::Instance()->ChangePage(LobbyController::Page::SuperPass);
    case LinkType::ShopAdFreeReward: return Common::EnterAdverts();
    default: return;
  }
}

}  // namespace

SCREEN(EventPopupUI, Screen, WIDGETS(btnGo, disableChecked, texture) EVENTS(OnClickGo, OnClickDisable))
SCREEN_PATH(EventPopupUI, "UI/Prefabs/events/EventPopupUI")

void EventPopupUI::ShowNext() {
  auto& queue = LobbyHandover::Current().eventPopupDatas;
  std::erase_if(queue, [](const auto& event) { return !event->Viewable(); });  // Two may share an id.
  if (queue.empty()) return;
  const Ref<UserEventPopupData> next = queue.front();
  // Removed before it is shown, so that closing the popup moves on to the next entry.
  queue.erase(queue.begin());
  Open<EventPopupUI>()->Setting(next);
}

void EventPopupUI::Setting(const Ref<UserEventPopupData>& event) {
  data = event;
  btnGo->SetActive(LeadsSomewhere(event->linkType));
  Start(Co_ShowPicture());
}

// It may still be on its way.
Sequence EventPopupUI::Co_ShowPicture() {
  // Reads data on its first check, so Setting must assign data before starting this.
  co_await While([this] { return !data->texture; });
  texture->picture = data->texture;
}

void EventPopupUI::OnClickDisable() {
  disableChecked->SetActive(!disableChecked->IsActive());
  AudioManager::Instance()->PlayUINormalClk();
}

void EventPopupUI::OnClickGo() {
  AudioManager::Instance()->PlayUINormalClk();
  LobbyHandover::Current().eventPopupDatas.clear();
  // Must be set before ClearPopup, since OnDestroy reads it to decide whether another announcement
  // opens.
  goLink = true;
  UIManager::Instance()->ClearPopup();
  if (LeadsSomewhere(data->linkType)) Follow(data->linkType);
}

void EventPopupUI::OnDestroy() {
  // Comes before ShowNext, whose filter then sees the effect on entries still queued. The tick
  // counts only on closing, and data is null if Setting never ran.
  if (data && disableChecked->IsActive()) data->TodayDisable();
  if (!goLink && !App::Current().IsClosing() && !Scenes::Current().IsEnding()) ShowNext();
}
