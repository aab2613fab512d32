/*
 * Shows the current pitcher's remaining pitches above his head, once they are few and the
 * defending team has a pitcher to change to.
 */
#include "match/hud/players/InGamePitchingCountUI.h"

#include "engine/widgets/Label.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "model/cards/UserPitcherData.h"
#include "model/team/BattleTeamData.h"

SCREEN(InGamePitchingCountUI, FieldTag, WIDGETS(count))

void InGamePitchingCountUI::Show(bool flag) {
  if (!flag) return object->Hide();
  const int left = Game().GetNowPitcher()->pitchAbleCount;
  // With 4 left it returns here; 3 is the first number shown.
  if (left > PITCHINGNOTICE || Game().GetDefenceTeam()->GetChangePitcher() == 0) return;
  object->Reshow();
  count->text = std::to_string(left);
  FollowAt(InGame().GetNowPitcherObject()->FindBelow("Bip001 Head"), {0, 25, 0}, {0, 0.35f, 0});
}
