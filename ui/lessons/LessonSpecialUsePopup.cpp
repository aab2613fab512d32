/*
 * Asks for confirmation before a special ticket is used. With a ticket in hand the start button
 * runs the callback given to Setting; without one it opens the buying popup, and the count is
 * drawn again when that closes.
 */
#include "ui/lessons/LessonSpecialUsePopup.h"

#include "app/common/Texts.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/widgets/Label.h"
#include "model/account/MyLessonData.h"
#include "tables/SysMessageTable.h"
#include "ui/lessons/LessonSpecialBuyPopup.h"

SCREEN(LessonSpecialUsePopup, Screen, WIDGETS(UseCount, InvenCount) EVENTS(OnClickStart))
SCREEN_PATH(LessonSpecialUsePopup, "UI/Prefabs/lessons/LessonSpecialTicketUsePopupUI")

void LessonSpecialUsePopup::Setting(Action<> start) {
  StartCallback = std::move(start);
  ShowTickets();
}

void LessonSpecialUsePopup::ShowTickets() {
  const int held = MyLessonData::SpecialTicketCount();
  UseCount->color = held > 0 ? Color::White : Common::WarningColor;
  InvenCount->text = TextOf(SysMessageType::Common_Volumcolon) + " " + Common::GetNumberFormat(held);
}

void LessonSpecialUsePopup::OnClickStart() {
  AudioManager::Instance()->PlayUINormalClk();
  // Nothing is deducted here: LessonSelectTeam takes the ticket when the server's answer arrives.
  // After a purchase the player has to press start again.
  if (MyLessonData::SpecialTicketCount() > 0) return StartCallback();
  Open<LessonSpecialBuyPopup>({.closed = {this, &LessonSpecialUsePopup::ShowTickets}});
}
