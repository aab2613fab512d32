/*
 * Lets the player try on the starting uniforms and hands the chosen index to the callback given to
 * SetPop. Both groups of tabs call UniformSetting, which reads the two current indices afresh and
 * redraws the logo, the name and the figure from them. SelectClk passes on the uniform's index
 * alone, without the side, and then destroys the pop-up.
 */
#include "ui/founding/UniformSelectPop.h"

#include "app/common/Emblems.h"
#include "app/global/ProgressReports.h"
#include "core/AudioManager.h"
#include "core/widgets/CustomToggleTap.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "tables/SysMessageTable.h"
#include "tables/economy/UniformTables.h"
#include "ui/founding/FittingModel.h"

SCREEN(UniformSelectPop, Screen,
  WIDGETS(uniformToggle, sideToggle, tx_Uniforms, tx_Logo, lb_TeamName, charEvent)
  EVENTS(SelectClk))
SCREEN_PATH(UniformSelectPop, "UI/Prefabs/founding/UniformSelectPopupUI")

void UniformSelectPop::SetPop(int idx, Action<int> apply) {
  applyCall = std::move(apply);
  for (int i = 0; i < STARTCOUNT; ++i) tx_Uniforms[i]->picture = Common::GetUniformTexture(StartingUniformAt(i));
  for (const auto& tabs : {uniformToggle, sideToggle}) tabs->Init({this, &UniformSelectPop::UniformSetting});
  // The side is set before the uniform, because UniformSetting reads both: when the tab for idx is
  // set, Home is already in place for the figure.
  sideToggle->SetTap(+Zez::HomeAway::Home, false);
  uniformToggle->SetTap(idx);
}

void UniformSelectPop::UniformSetting() {
  const auto uniform = StartingUniformAt(uniformToggle->GetCurrentIdx());
  tx_Logo->picture = Common::GetLogoTexture(uniform);
  lb_TeamName->text = TextOf(uniform->UniformNameId);
  charEvent->CharacterSet(*uniform, Zez::HomeAway(sideToggle->GetCurrentIdx()));
}

void UniformSelectPop::SelectClk() {
  AudioManager::Instance()->PlayUIConfirmClk();
  applyCall(uniformToggle->GetCurrentIdx());
  if (UserData::Instance()->TutorialStep == 1) ProgressReports::RequestKeyCount("team_uniform");
  object->Destroy();
}
