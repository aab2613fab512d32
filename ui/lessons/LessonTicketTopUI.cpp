/*
 * Shows the lesson tickets as held out of maximum and, while some are missing, a countdown to the
 * next. OnShow starts the countdown coroutine only below the maximum.
 */
#include "ui/lessons/LessonTicketTopUI.h"

#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "model/account/MyLessonData.h"
#include "model/account/UserData.h"
#include "tables/SysMessageTableHelper.h"

SCREEN(LessonTicketTopUI, Screen, WIDGETS(ticket, timeObject, ticketRemainTime))

void LessonTicketTopUI::OnShow() {
  ShowCount();
  timeObject->Hide();
  MyLessonData& lessons = *UserData::Instance()->myLessonData;
  if (lessons.LessonTicket() < lessons.LessonTicketMax()) Start(AddTicketProc());
}

void LessonTicketTopUI::ShowCount() {
  MyLessonData& lessons = *UserData::Instance()->myLessonData;
  ticket->text = Format("{0}/{1}", lessons.LessonTicket(), lessons.LessonTicketMax());
}

Sequence LessonTicketTopUI::AddTicketProc() {
  const Ref<MyLessonData> lessons = UserData::Instance()->myLessonData;
  timeObject->Show();
  // Both the time and the count are redrawn every second, so a ticket gained on the way shows up
  // without an event.
  for (; lessons->LessonTicket() < lessons->LessonTicketMax(); co_await Seconds(1)) {
    ticketRemainTime->text = SysMessageTableHelper::GetRemainTimeStr(lessons->AddChargePointRemainTime->Time());
    ShowCount();
  }
  // The loop ends before drawing the full count; without this call the label would stay at, say,
  // 2/3.
  ShowCount();
  timeObject->Hide();
}
