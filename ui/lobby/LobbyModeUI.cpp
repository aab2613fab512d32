#include "ui/lobby/LobbyModeUI.h"

#include "app/common/Emblems.h"
#include "app/lobby/EnterMatch.h"
#include "core/AudioManager.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserRecordData.h"
#include "tables/SysMessageTable.h"
#include "tables/modes/ClassTables.h"
#include "ui/lobby/ChallengeMode.h"

SCREEN(LobbyModeUI, LobbyBaseUI,
  WIDGETS(locks, tx_Class, lb_Class)
  EVENTS(OnClickMode, OnClickGoTestSingle, OnClickBack))

void LobbyModeUI::Lock::Fill(Layout& layout) { WIDGETS(shade, progress, lb_Games) }

void LobbyModeUI::UpdateUI() {
  const Ref<UserData> user = UserData::Instance();
  tx_Class->picture = Common::GetClassEmblem(*user->Class());
  lb_Class->text = TextOf(SysMessageType(user->Class()->ClassNameId));

  const int played = user->record->GameCount();
  for (size_t i = 0; const ChallengeMode& mode : ChallengeMode::All()) {
    const Lock& lock = locks[i++];
    lock.shade->SetActive(!mode.IsOpen());
    lock.progress->SetValue(float(played) / mode.games);
    lock.lb_Games->text = Format("{0}/{1}", played, mode.games);
    mode.seenOpen.Set(mode.IsOpen());
  }
}

void LobbyModeUI::OnClickMode(int index) {
  const ChallengeMode mode = ChallengeMode::All().at(index);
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
