/*
 * Shows one stop with its free prize and passes the same record on to the stop's offer. A claim
 * runs from the click through the server's answer to the reward popup; when that closes, the clear
 * animation plays and the stored callback tells the road to refill its stops.
 */
#include "ui/road/TrophyRewardItemUI.h"

#include "app/common/Emblems.h"
#include "app/common/Items.h"
#include "app/common/Texts.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/widgets/tooltips/TooltipButton.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "engine/world/Animator.h"
#include "protocol/economy/TrophyRoadMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/modes/ClassTables.h"
#include "ui/road/RoadStop.h"
#include "ui/road/TrophyPayItemUI.h"

SCREEN(TrophyRewardItemUI, Screen,
  WIDGETS(itemImage, itemCount, trophyCountOn, trophyCountOff, tooltip, ani, payItemUI)
  OPTIONAL(classImage, className)
  EVENTS(OnClickReward))

void TrophyRewardItemUI::Setting(const Ref<ZezGame::TrophyRewardInfo>& stop, Action<> done) {
  info = stop;
  cleared = std::move(done);
  itemImage->picture = Common::GetItemTexture(*info->Item);
  tooltip->SetText(Common::GetItemName(*info->Item));
  itemCount->text = Format("x{0}", info->Item->Count);
  trophyCountOn->text = trophyCountOff->text = Common::GetNumberFormat(info->TrophyCount);
  payItemUI->Setting(info);
  // Only a template with classImage shows a class, and SettingClass then uses className untested,
  // so a template needs both or neither.
  if (classImage) SettingClass();
  ani->Play(info->Rewarded ? "Rewarded" : RoadStop::IsReached(*info) ? "Rewardable" : "Default");
}

void TrophyRewardItemUI::SettingClass() {
  const auto begun = Tables().classTable.Get(+info->ClassId);
  if (!begun) return;
  classImage->picture = Common::GetClassEmblem(*begun);
  className->text = TextOf(begun->ClassNameId);
}

void TrophyRewardItemUI::OnClickReward() {
  if (info->Rewarded || !RoadStop::IsReached(*info)) return;
  const auto message = New<ZezGame::TrophyRewardGetReq>();
  message->Trophy = info->TrophyCount;
  Quintaro2WebClient::Request(message, true, {this, &TrophyRewardItemUI::TrophyRewardGet});
}

void TrophyRewardItemUI::TrophyRewardGet(Ref<ZezGame::TrophyRewardGetRes> answer) {
  // Marked before the popup, because the callback at the end leads back to Setting, which reads
  // this flag to play "Rewarded".
  info->Rewarded = true;
  RoadStop::Receive(info->Item, answer->Reward, {this, &TrophyRewardItemUI::PopupDestroy});
}

Sequence TrophyRewardItemUI::SetRewardAni() {
  ani->Play("Clear");
  // The wait gives the clear animation its second; the callback refills this stop too, and playing
  // "Rewarded" at once would cut it short.
  co_await Seconds(1);
  cleared();
}
