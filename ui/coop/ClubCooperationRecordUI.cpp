/*
 * Turns the event's records into lines for the base class, and hands them over with tickets as the
 * first sort, ascending.
 */
#include "ui/coop/ClubCooperationRecordUI.h"

#include "protocol/club/CooperationMessages.h"

SCREEN(ClubCooperationRecordUI, ClubRecordUI)
SCREEN_PATH(ClubCooperationRecordUI, "UI/Prefabs/coop/ClubCooperationRecordUI")

void ClubCooperationRecordUI::Set(const ZezGame::ClubCooperationRecordRes& answer) {
  std::vector<ClubRecordLine> lines;
  for (const auto& member : answer.Records) {
    // The values stand in the order of SORT, so keep the two in step.
    lines.push_back({.suid = member->Suid,
                     .nickname = member->UserName,
                     .country = member->Country,
                     .photo = member->PhotoUrl,
                     .values = {member->RemainTicket, member->Today, member->Total},
                     .scores = member->Scores.ToVector()});
  }
  SetRecords(std::move(lines), +SORT::TICKET, ORDER::ASC);
}
