/*
 * Runs the two announcements one after the other, each guarded by its own flag in the device's
 * store.
 */
#include "ui/growth/SkillOpenFlow.h"

#include "core/ui/Open.h"
#include "core/ui/UIManager.h"
#include "engine/device/Store.h"
#include "model/cards/ContentsOpenChecker.h"
#include "model/cards/UserPlayerData.h"
#include "tables/SysMessageTable.h"
#include "ui/growth/GrowthContentsOpenPop.h"

namespace {

// The flag is taken by value, as a coroutine can outlive its caller's arguments.
Sequence AnnounceOnce(std::string flag, bool isOpen) {
  if (!isOpen || Store::Current().GetInt(flag) == 1) co_return;
  // Saved before anything is shown, so an interrupted announcement is not repeated.
  Store::Current().SetInt(flag, 1);
  Store::Current().Save();
  UIManager::Instance()->ShowAlert(TextOf(SysMessageType::Notice_GrowthNewContentsOpen), 1);
  co_await Seconds(0.9f);
  Open<GrowthContentsOpenPop>()->SetPop();
  // Holds the sequence until every popup is closed, so the next announcement does not open over
  // this one.
  co_await While([] { return UIManager::Instance()->GetPopupCount() > 0; });
}

}  // namespace

Sequence ContentsOpenChecker::Co_SkillOpenFlow(std::vector<Ref<UserPlayerData>> players) {
  co_await AnnounceOnce("AbilityOpen", AbilityOpenCheck(players));
  co_await AnnounceOnce("ActiveOpen", ActiveSkillOpenCheck(players));
}
