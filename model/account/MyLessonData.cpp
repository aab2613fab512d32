/*
 * Keeps lesson tickets, the day's special tickets and the progress through a lesson's teams. No
 * timer runs here: charges and the day's change are settled when somebody asks, so reads go
 * through LessonTicket and LessonSpecialTicketBuyCount, which may change state. Progress is stored
 * as a team id in the server's record and turned into an index through the lesson chosen in
 * selectLessonBasicId.
 */
#include "model/account/MyLessonData.h"

#include "model/account/UserData.h"
#include "model/progress/UserSuperPassData.h"
#include "tables/TableManager.h"
#include "tables/economy/ItemTables.h"
#include "tables/modes/LessonTables.h"

namespace {

int SpecialTicketId() { return Tables().itemManageListTable[+Zez::ItemType::SpecialLessonTicket]->BasicId; }

}  // namespace

MyLessonData::MyLessonData(const Ref<Zez::LessonData>& record)
    : data(record),
      SpecialTicketRemainTime(New<RemainTime>(record->SpecialTicketResetRemainTime)),
      lessonTicket(record->LessonTicket) {
  if (lessonTicket < LessonTicketMax()) AddChargePointRemainTime->SetTime(data->ChargeRemainTime);
  // The lesson must be chosen before SetClearedTeamId, which looks for the team among that
  // lesson's teams.
  if (const auto team = Tables().lessonTeamTable.Get(data->LessonTeamId)) selectLessonBasicId = team->LessonBasicId;
  SetClearedTeamId(data->LessonTeamId);
}

int MyLessonData::LessonTicket() {
  CheckLessonTicket();
  return lessonTicket;
}

void MyLessonData::SetLessonTicket(int count) {
  lessonTicket = count;
  CheckLessonTicket();
}

int MyLessonData::LessonTicketMax() const {
  return UserData::Instance()->superPassData->IsSuperPassApply() ? data->LessonTicketPassMax : data->LessonTicketMax;
}

void MyLessonData::CheckLessonTicket() {
  RemainTime& charge = *AddChargePointRemainTime;
  if (lessonTicket < LessonTicketMax()) {
    const bool isDue = charge.NoTime();
    if (isDue) ++lessonTicket;
    // The second test catches the endless time left from when the tickets were full: going from 5
    // of 5 to 4 starts one whole charge.
    if (isDue || charge.Time() > data->ChargeTime) charge.SetTime(data->ChargeTime);
  }
  // Tested again because the ticket just added may have been the last one lacking.
  if (lessonTicket >= LessonTicketMax()) charge.SetTime(TimeSpan::Max());
}

int MyLessonData::LessonSpecialTicketBuyCount() {
  if (SpecialTicketRemainTime->NoTime()) {
    // The new day lasts 24 hours from this call, not from the moment the old one ran out.
    SpecialTicketRemainTime->SetTime(TimeSpan::FromDays(1));
    data->SpecialTicketBuyCount = 0;
  }
  return data->SpecialTicketBuyCount;
}

int MyLessonData::SpecialTicketCount() {
  return UserData::Instance()->GetInventoryItemCount(Zez::ItemType::SpecialLessonTicket, SpecialTicketId());
}

// The day's count is one of uses here, and one of purchases on the server, which is asked only by who has none.
void MyLessonData::TakeSpecialTicket() {
  UserData::Instance()->SetItemCount(
      New<Zez::Item>(Zez::ItemType::SpecialLessonTicket, SpecialTicketId(), SpecialTicketCount() - 1));
  // The getter clears a past day's count first, so the first use of a new day gives 1.
  data->SpecialTicketBuyCount = LessonSpecialTicketBuyCount() + 1;
}

void MyLessonData::SetClearedTeamId(int teamId) {
  data->LessonTeamId = teamId;
  // The id has to be stored first, since ClearedIndex reads it from data.
  if (ClearedIndex() < 0) data->LessonTeamId = 0;
}

int MyLessonData::ClearedIndex() const {
  const auto teams = Tables().lessonTeamTable.All(&QuintaroTable::LessonTeam::LessonBasicId, selectLessonBasicId);
  const int index = teams.IndexWhere([this](const auto& team) { return team->LessonTeamId == data->LessonTeamId; });
  // With three teams, index 1 stays 1, while index 2, the last, becomes -1, the same as a team
  // that is not found.
  return index == teams.Count() - 1 ? -1 : index;
}

void MyLessonData::PlayRecordInit() {
  using Kind = Zez::LessonXpGetType;
  using Outcome = Zez::WinLoseType;
  // A new record each time, so the keys added below cannot meet those of the previous lesson.
  playRecord = New<Zez::LessonRecord>();
  for (Outcome outcome : {Outcome::Win, Outcome::Lose, Outcome::Draw})
    playRecord->GoldGetCount.Add(outcome, New<Zez::LessonGold>());
  for (Kind kind : {Kind::H1b, Kind::H2b, Kind::H3b, Kind::HR, Kind::Out, Kind::RBI})
    playRecord->XpGetCount.Add(kind, New<Zez::LessonXp>());
}
