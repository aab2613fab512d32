/*
 * Fills the tray and both sides' bubbles from the current rosters, then passes each incoming
 * emoticon to the side that sent it. Setting loads the rosters and the tray's state before it
 * shows the object, because OnShow picks its animation by that state. Clicks on the tray and on
 * mute are written to StoredSettings.
 */
#include "match/hud/emoticons/EmoticonUI.h"

#include "app/global/LiveBattle.h"
#include "app/global/StoredSettings.h"
#include "core/ui/UIManager.h"
#include "engine/world/Animator.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "match/hud/DefenceUI.h"
#include "match/hud/emoticons/EmoticonAnimations.h"
#include "match/hud/emoticons/EmoticonButton.h"
#include "match/play/DefenceManager.h"
#include "model/account/UserData.h"
#include "model/team/BattleTeamData.h"
#include "tables/TableManager.h"

namespace {

// A roster comes over the wire: unknown ids and repeats are passed over.
std::vector<Row<QuintaroTable::Emoticon>> EmoticonsOf(const BattleTeamData& team) {
  std::vector<Row<QuintaroTable::Emoticon>> known;
  for (const int id : team.EmoticonIds) {
    const auto emoticon = Tables().emoticonTable[id];
    // Order is kept: ids 3, 3 and 99, with 99 not in the table, give only the row of 3.
    if (emoticon && std::ranges::count(known, emoticon) == 0) known.push_back(emoticon);
  }
  return known;
}

}  // namespace

SCREEN(EmoticonUI, Screen,
  WIDGETS(pop, buttons, muteOn, muteOff, left, right)
  SETTINGS(ingameView)
  EVENTS(OnClickTray, OnClickMute))

Ref<EmoticonUI> EmoticonUI::InFront() {
  // A popup decides alone: the match's own is not tried after it.
  if (const Ref<SceneObject> popup = UIManager::Instance()->GetCurrentPopup()) return popup->GetBelow<EmoticonUI>();
  // The opponent may speak while this side is still loading.
  const Ref<InGameController> match = InGameController::Instance();
  const bool hasHud = match && match->m_defenceMgr && match->m_defenceMgr->m_defenceUI;
  return hasHud ? DefenceHud().emoticonUI : nullptr;
}

void EmoticonUI::Setting(EmoticonAnimation::ArrowDirection direction) {
  object->Hide();
  if (!IsRealTime()) return;

  const auto mine = EmoticonsOf(*Game().GetMyTeam());
  // Buttons past the end of the roster get null and hide themselves.
  for (size_t i = 0; i < buttons.size(); ++i) buttons[i]->Setting(i < mine.size() ? mine[i] : nullptr);
  SeatOf(true).Load(mine, direction);
  SeatOf(false).Load(EmoticonsOf(*Game().GetOpponentTeam()), direction);
  if (ingameView) on = StoredSettings::EmoticonOpen();
  object->Show();
}

void EmoticonUI::Show(bool show) { object->SetActive(show && IsRealTime()); }

// The tray's animator starts afresh at each showing.
void EmoticonUI::OnShow() {
  pop->Play(on ? "EmoticonPopupOn" : "EmoticonPopupRefusal");
  ShowMute();
}

void EmoticonUI::EmoticonView(int64_t suid, int id) {
  const bool isMine = suid == UserData::Instance()->Suid;
  // The opponent's emoticons are dropped unless battleExistOpponent is set. The user's own do not
  // depend on it.
  if (isMine || LiveBattle::Current().battleExistOpponent) SeatOf(isMine).SetSpeech(id);
}

EmoticonAnimations& EmoticonUI::SeatOf(bool isMine) const {
  const bool userSitsLeft = !ingameView || Game().m_data.m_myHomeAway == HomeAway::Away;
  // In the match a home user makes userSitsLeft false, so isMine true gives right and isMine false
  // gives left.
  return isMine == userSitsLeft ? *left : *right;
}

void EmoticonUI::OnClickTray() {
  on = !on;
  pop->Play(on ? "EmoticonPopupOn" : "EmoticonPopupOff");
  StoredSettings::SetEmoticonOpen(on);
}

void EmoticonUI::OnClickMute() {
  StoredSettings::SetEmoticonMute(!StoredSettings::EmoticonMute());
  ShowMute();
}

void EmoticonUI::ShowMute() {
  const bool mute = StoredSettings::EmoticonMute();
  muteOn->SetActive(mute);
  muteOff->SetActive(!mute);
  for (const Ref<EmoticonButton>& button : buttons) button->SetMute(mute);
}
