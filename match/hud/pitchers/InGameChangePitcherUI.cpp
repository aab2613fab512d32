/*
 * Offers relievers against a countdown and lets one choice through. Showing the object runs
 * OnShow, which clears hasChosen and fills the items; clicks and the end of the countdown both go
 * through ClickItem. The choice is sent to the battle server in a real-time match and given
 * straight to the controller otherwise.
 */
#include "match/hud/pitchers/InGameChangePitcherUI.h"

#include "core/widgets/numbers/NumberUI.h"
#include "engine/base/Numbers.h"
#include "engine/world/Animator.h"
#include "match/Match.h"
#include "match/control/Feel.h"
#include "match/control/ITcpClient.h"
#include "match/control/InGameController.h"
#include "match/hud/pitchers/InGameChangePitcherItemUI.h"
#include "model/account/UserData.h"
#include "model/cards/UserPitcherData.h"
#include "model/progress/UserPieceOfMemoryData.h"
#include "model/team/BattleTeamData.h"

namespace {

// A full 6 would show a 6 in the first frame, since the value is truncated.
constexpr float SecondsToChoose = 5.99999f;  // It reads 5 at once.
constexpr float SecondsToClose = 0.5f;

}  // namespace

SCREEN(InGameChangePitcherUI, Screen, WIDGETS(item, anim, count))

void InGameChangePitcherUI::Show(bool view) {
  if (!view) return Restart(closing, Co_Close());
  // Hiding first makes the next Show run OnShow again, so a panel caught while closing starts
  // over.
  if (closing) object->Hide();
  object->Show();
  if (!hasChosen) Restart(countdown, Co_Countdown());
}

void InGameChangePitcherUI::OnShow() {
  hasChosen = false;
  PlayEffect("UI_Common_Sliding");
  for (int order = 0; order < std::ssize(item); ++order) {
    item[order]->Setting(Game().GetDefenceTeam()->CurrentRelayPitcherFromOrder(order),
                         {this, &InGameChangePitcherUI::ClickItem});
  }
}

Sequence InGameChangePitcherUI::Co_Countdown() {
  count->SetView(Trunc(SecondsToChoose));
  for (float left = SecondsToChoose; left >= 0; left -= Clock::Current().delta) {
    count->SetValue(Trunc(left));
    co_await NextFrame();
  }
  // Time is up, so the first who can pitch is taken: with 0, 12 and 20 pitches left it is the
  // second, and hasChosen turns the third away.
  for (const Ref<InGameChangePitcherItemUI>& entry : item) ClickItem(entry->player);
}

void InGameChangePitcherUI::ClickItem(Ref<UserPitcherData> pitcher) {
  if (pitcher->pitchAbleCount < 1 || hasChosen) return;
  hasChosen = true;
  countdown.Stop();
  if (IsRealTime()) return Battle().SendChangePitcherSelected(true, pitcher->basicId);
  UserData::Instance()->pieceOfMemoryData->SetLastRelayPitcher(pitcher->basicId);
  InGame().ChangePitcherSelected(pitcher->basicId);
}

// A battle server may have chosen for the user.
Sequence InGameChangePitcherUI::Co_Close() {
  // Clicks during the closing animation are ignored from here on.
  hasChosen = true;
  countdown.Stop();
  anim->Play("ChangePitcherOFF");
  co_await Seconds(SecondsToClose);
  object->Hide();
}
