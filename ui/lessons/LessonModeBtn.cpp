/*
 * Rewrites the ticket count once a second from freshly read lesson data. The loop has no end of
 * its own and is started by OnShow.
 */
#include "ui/lessons/LessonModeBtn.h"

#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "model/account/MyLessonData.h"
#include "model/account/UserData.h"

SCREEN(LessonModeBtn, Screen, WIDGETS(ticket))

Sequence LessonModeBtn::TicketProc() {
  for (;; co_await Seconds(1)) {
    MyLessonData& lessons = *UserData::Instance()->myLessonData;
    ticket->text = Format("{0}/{1}", lessons.LessonTicket(), lessons.LessonTicketMax());
  }
}
