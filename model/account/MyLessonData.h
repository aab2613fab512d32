// The player's progress in the lessons, and their tickets.
#pragma once

#include "core/RemainTime.h"
#include "protocol/modes/LessonRecords.h"

namespace ZezGame {
struct LessonGameEndRes;
}

class MyLessonData {
 public:
  explicit MyLessonData(const Ref<Zez::LessonData>& record);

  // Both first add a ticket if its time has come: one, however late they are asked.
  int LessonTicket();
  void SetLessonTicket(int count);
  int LessonTicketMax() const;
  // Today's.
  int LessonSpecialTicketBuyCount();
  // Those for a master class lie in the account's storage.
  static int SpecialTicketCount();
  void TakeSpecialTicket();

  // The last team that was beaten in the chosen lesson. After its last team the lesson begins again: id 0, index -1.
  int ClearedTeamId() const { return data->LessonTeamId; }
  void SetClearedTeamId(int teamId);
  int ClearedIndex() const;

  // Before a lesson: every counter of playRecord at zero.
  void PlayRecordInit();

  Ref<Zez::LessonData> data;
  Ref<RemainTime> AddChargePointRemainTime = New<RemainTime>(TimeSpan::Max());  // Endless while the tickets are full.
  Ref<RemainTime> SpecialTicketRemainTime;

  // Of the lesson that is being played.
  int selectLessonBasicId = 0, SelectTeamId = 0;
  bool SpecialTicket = false;
  Ref<Zez::LessonRecord> playRecord = New<Zez::LessonRecord>();
  Ref<ZezGame::LessonGameEndRes> res;

 private:
  void CheckLessonTicket();

  int lessonTicket;
};
