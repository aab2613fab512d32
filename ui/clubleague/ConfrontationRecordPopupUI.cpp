/*
 * Turns the answer's member records into lines for the base list, which starts with the highest
 * Score on top.
 */
#include "ui/clubleague/ConfrontationRecordPopupUI.h"

#include "protocol/club/ConfrontationMessages.h"

SCREEN(ConfrontationRecordPopupUI, ClubRecordUI)
SCREEN_PATH(ConfrontationRecordPopupUI, "UI/Prefabs/clubleague/ConfrontationRecordPopupUI")

void ConfrontationRecordPopupUI::Setting(const ZezGame::ConfrontationRecordRes& answer) {
  std::vector<ClubRecordLine> lines;
  for (const auto& member : answer.Records) {
    // The values stand in the order of SORT, whose entries index them: CP finds Score and COUNT
    // finds PlayCount.
    lines.push_back({.suid = member->Suid,
                     .nickname = member->UserNickname,
                     .country = member->Country,
                     .values = {member->Score, member->PlayCount}});
  }
  SetRecords(std::move(lines), +SORT::CP, ORDER::DESC);
}
