/*
 * Fills the popup from the running reward event each time it is shown: picture, text, and, where
 * the event has them, the remaining count and time.
 */
#include "ui/boxes/RewardEventInfoPopupUI.h"

#include "app/common/Texts.h"
#include "core/common/Countdowns.h"
#include "core/settings/ResourceManager.h"
#include "core/ui/Open.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "tables/SysMessageTable.h"
#include "ui/boxes/Deliveries.h"

SCREEN(RewardEventInfoPopupUI, Screen,
  WIDGETS(rewardEventIcon, rewardEventInfo, rewardEventRemainTime, rewardEventRemainCount, countBG, timerObject))
SCREEN_PATH(RewardEventInfoPopupUI, "UI/Prefabs/boxes/RewardEventInfoPopupUI")

void RewardEventInfoPopupUI::RewardEventSetting() {
  const UserRewardEvent& running = Deliveries::Boxes().rewardEvent;
  const Ref<Zez::RewardEventData> event = running.GetData();
  // Without an event the widgets stay as they are.
  if (!event) return;
  rewardEventIcon->picture = ResourceManager::LoadResource<Picture>("Texture/Event/" + event->Resource);
  const bool pays = event->EventType == Zez::RewardEventType::Gold || event->EventType == Zez::RewardEventType::Gem;
  // Just the gold and gem events put their value into the text; for other types it is shown as it
  // stands.
  rewardEventInfo->text = pays ? Format(TextOf(event->InfoId), event->EventValue) : TextOf(event->InfoId);

  // An event without a limited count has no value here, and the count's background is hidden.
  countBG->SetActive(event->RemainValue.has_value());
  rewardEventRemainCount->text =
      Format("{0} : {1}", TextOf(SysMessageType::Common_Number), Common::GetNumberFormat(event->RemainValue));
  timerObject->SetActive(bool(running.remainTime));
  // The countdown needs an end time, so an event without one gets neither timer nor sequence.
  if (running.remainTime)
    Start(Common::Co_RemainTime(rewardEventRemainTime, running.remainTime, SysMessageType::Common_RemainTime));
}
