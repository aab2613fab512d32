/*
 * Decides which question the home page puts to the player, and records it so that it is not
 * repeated. The review and the account link share PromptIfDue, which holds a count against a list
 * of milestones and against the number already used up in Store. The graphics question has a
 * single flag in UserData instead.
 */
#include "ui/lobby/HomePrompts.h"

#include "app/common/StorePage.h"
#include "core/settings/SaveData.h"
#include "core/ui/DefaultPopupUI.h"
#include "core/ui/Open.h"
#include "engine/device/Store.h"
#include "model/account/UserData.h"
#include "model/account/UserRecordData.h"
#include "net/account/Account.h"
#include "tables/SysMessageTable.h"
#include "ui/options/OptionPopup.h"
#include "ui/title/LoginPopupUI.h"

namespace {

// It is asked once for each milestone, or once for several that were passed together. The phone, not the account,
// keeps how many have had their turn.
struct MilestonePrompt {
  // Must differ between prompts, or one would use up the other's turns.
  const char* storeKey;
  // In ascending order, because PromptIfDue searches them with upper_bound.
  std::vector<int> milestones;
  SysMessageType text;
  std::optional<SysMessageType> okText;
  void (*accepted)();
};

// Declared ahead, since ReviewAfterWins takes its address and its body reads ReviewAfterWins.
void GoReview();
void GoLogin() { Open<LoginPopupUI>({.back = BackKeyAction::None}); }
void GoOptionPopup() { Open<OptionPopup>()->SetTap(OptionPopup::E_LEFT_TAP::GRAPHIC); }

const MilestonePrompt ReviewAfterWins{"review", {4, 12}, SysMessageType::Common_ReviewNotice, {}, GoReview};
const MilestonePrompt LinkAfterGames{"accountLink",
                                     {2, 8, 20},
                                     SysMessageType::Common_AccountConnect,
                                     SysMessageType::Common_AccountConnectButton,
                                     GoLogin};

void GoReview() {
  Common::OpenStorePage();
  // Uses up all milestones at once: after a yes at 4 wins, 2 is stored, and the 12th win asks
  // nothing.
  Store::Current().SetInt(ReviewAfterWins.storeKey, std::ssize(ReviewAfterWins.milestones));
}

void PromptIfDue(const MilestonePrompt& prompt, int count) {
  // Counts the milestones reached, an exact hit included. For {2, 8, 20}, 8 games give 2: with 1
  // stored the box opens and 2 is stored, with 2 stored nothing happens until game 20.
  const int passed = std::ranges::upper_bound(prompt.milestones, count) - prompt.milestones.begin();
  if (passed <= Store::Current().GetInt(prompt.storeKey)) return;
  // Stored before the box opens, so a refusal uses up the turn as well.
  Store::Current().SetInt(prompt.storeKey, passed);
  CreateDefaultPopup({.text = TextOf(prompt.text),
                      .buttons = ButtonType::OKCancel,
                      .okText = prompt.okText ? TextOf(*prompt.okText) : "",
                      .cancelText = TextOf(SysMessageType::Common_Nexttime),
                      .ok = {Nobody, prompt.accepted}});
}

}  // namespace

void HomePrompts::CheckReview() { PromptIfDue(ReviewAfterWins, UserData::Instance()->record->Data->Win); }

void HomePrompts::CheckAccountLink() {
  if (Vastel::Account::IsGuestAccount()) PromptIfDue(LinkAfterGames, UserData::Instance()->record->GameCount());
}

void HomePrompts::CheckGraphicsOption() {
  if (UserData::Instance()->record->GameCount() == 0 || UserData::GraphicsOptionDisplay.Get()) return;
  // Leaves before the flag is set, so a player with another setting can still be asked later, once
  // it is Medium.
  if (SaveData::Instance()->Graphic() != GraphicsOption::Medium) return;
  UserData::GraphicsOptionDisplay.Set(true);
  CreateDefaultPopup({.title = TextOf(SysMessageType::ProposeSetting_Title),
                      .text = TextOf(SysMessageType::ProposeSetting_Info),
                      .buttons = ButtonType::YesNo,
                      .okText = TextOf(SysMessageType::ProposeSetting_Yes),
                      .cancelText = TextOf(SysMessageType::ProposeSetting_No),
                      .ok = {Nobody, GoOptionPopup}});
}
