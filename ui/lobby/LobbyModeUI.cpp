/*
 * Shows the player's class and which challenges are still locked, and leads from a tapped tile to
 * that mode's page. Tiles, locks and modes are matched by their position in ChallengeMode::All().
 */
#include "ui/lobby/LobbyModeUI.h"

#include "app/common/Emblems.h"
#include "app/lobby/EnterMatch.h"
#include "core/AudioManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "tables/SysMessageTable.h"
#include "tables/modes/ClassTables.h"
#include "ui/lobby/ChallengeMode.h"

SCREEN(LobbyModeUI, LobbyBaseUI,
  WIDGETS(locks, tx_Class, lb_Class)
  EVENTS(OnClickMode, OnClickGoTestSingle, OnClickBack))

void LobbyModeUI::UpdateUI() {
  const Ref<UserData> user = UserData::Instance();
  tx_Class->picture = Common::GetClassEmblem(*user->Class());
  lb_Class->text = TextOf(SysMessageType(user->Class()->ClassNameId));

  // The locks follow the order of All(), which must not list more modes than the four that the
  // array holds.
  for (size_t i = 0; const ChallengeMode& mode : ChallengeMode::All()) {
    locks[i++]->SetActive(!mode.IsOpen());
    // Written after the lock is drawn, so showing this page counts as having seen the mode in its
    // present state.
    mode.seenOpen.Set(mode.IsOpen());
  }
}

void LobbyModeUI::OnClickMode(int index) {
  const ChallengeMode mode = ChallengeMode::All().at(index);
  // A mode that is not open ends the tap here, before the start sound and the change of page.
  if (!mode.CheckOpen()) return;
  AudioManager::Instance()->PlaySFX("Sound/FX/03_effect_start");
  LobbyController::Instance()->ChangePage(mode.page);
}

void LobbyModeUI::OnClickGoTestSingle() {
  AudioManager::Instance()->PlayUINormalClk();
  EnterPracticeMatch();
}

void LobbyModeUI::OnClickBack() {
  AudioManager::Instance()->PlayUINormalClk();
  LobbyController::Instance()->Back();
}
