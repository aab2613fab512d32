/*
 * Fills a popup about a blocked account: the reason, the time left, the support mail and the
 * account's id. ReasonFor is the one table behind both Explains and Setting, so a code added there
 * serves both. The button quits the app.
 */
#include "ui/title/AbusingPopupUI.h"

#include "app/global/Global.h"
#include "core/AudioManager.h"
#include "core/common/UserIds.h"
#include "core/settings/Settings.h"
#include "engine/widgets/Label.h"
#include "tables/SysMessageTable.h"
#include "tables/SysMessageTableHelper.h"

using Vastel::AuthCode;

namespace {

constexpr int IdGroupLength = 4;

std::optional<SysMessageType> ReasonFor(AuthCode code) {
  switch (code) {
    case AuthCode::FAILED_Blocked_UnauthorizedPrograms: return SysMessageType::Opertation_UsingIllegalPrograms;
    case AuthCode::FAILED_Blocked_MisusingSystemErrorsAndBugs: return SysMessageType::Opertation_SystemBugAbuse;
    case AuthCode::FAILED_Blocked_Abusing: return SysMessageType::Opertation_Abusing;
    case AuthCode::FAILED_Blocked_InappropriateBehavior: return SysMessageType::Opertation_NonManner;
    case AuthCode::FAILED_Blocked_InvalidPurchaseUnderMinor: return SysMessageType::Opertation_AbnormalPayment;
    // Other codes have no reason of their own, which Explains reports as false.
    default: return std::nullopt;
  }
}

}  // namespace

SCREEN(AbusingPopupUI, Screen,
  WIDGETS(id, reason, remainTime, mail)
  EVENTS(OnClickQuit))
SCREEN_PATH(AbusingPopupUI, "UI/Prefabs/AbusingPopupUI")

bool AbusingPopupUI::Explains(AuthCode code) { return ReasonFor(code).has_value(); }

void AbusingPopupUI::OnStart() { AudioManager::Instance()->PlayUINormalClk(); }

void AbusingPopupUI::OnClickQuit() { Global::Instance()->AppQuit(); }

void AbusingPopupUI::Setting(AuthCode code, TimeSpan rTime, int64_t blockSuid) {
  // A code without a reason leaves the label as it was, so Explains should be asked before the
  // popup is used.
  if (std::optional<SysMessageType> why = ReasonFor(code)) reason->text = TextOf(*why);
  // The maximum is a marker and not a length of time, so it must be caught before the formatting.
  remainTime->text = rTime == TimeSpan::Max() ? TextOf(SysMessageType::Opertation_PermanentStop)
                                              : SysMessageTableHelper::GetRemainTimeStr(rTime);
  mail->text = Settings::Get("supportMail");
  id->text = Common::SuidToString(blockSuid, IdGroupLength);
}
