/*
 * Turns a list of computer players into cards and places. Each player becomes a batter or pitcher
 * card, joins the team, and takes the next free cell of the one deck that the builder shares with
 * it.
 */
#include "model/team/BotLineUp.h"

#include "protocol/records/Player.h"

namespace {

template <class Record>
Record BotRecordOf(const BotLineUp::Player& player) {
  Record record;
  record.BasicId = player.basicId;
  record.Level = player.level;
  record.BotStatusId = player.botStatusId;
  record.UniqueSkillId = player.skills[0];
  record.IsUniqueSkillActived = true;
  record.PlayerSkillIds = {player.skills[1], player.skills[2]};
  return record;
}

// A player beyond the last cell is logged and gets no place, though the card has joined the team
// by then.
void PutInCell(std::span<int> cells, size_t index, int basicId) {
  if (index >= cells.size()) return Log::Error("A computer team has a player for whom there is no place");
  cells[index] = basicId;
}

}  // namespace

BotLineUp::BotLineUp(UserTeamData& team) : team(team) { team.decks.push_back(deck); }

void BotLineUp::Add(const Player& player) {
  const bool starts = player.position == Zez::PositionType::SP;
  if (starts || player.position == Zez::PositionType::RP) {
    const Ref<UserPitcherData> card = UserPitcherData::PitcherDataCreate(BotRecordOf<Zez::Pitcher>(player));
    card->pitchAbleCount = card->GetBallCountMax();
    team.Add(card);
    return starts ? PutInCell(deck->pitcherOrderID, starters++, player.basicId)
                  : PutInCell(deck->pitcherRelayID, relievers++, player.basicId);
  }
  team.Add(UserBatterData::BatterDataCreate(BotRecordOf<Zez::Batter>(player)));
  PutInCell(deck->battingOrder, hitters++, player.basicId);
  // Indexed by position, not by arrival: of two batters with one position, the later takes the
  // cell, yet both bat.
  PutInCell(deck->defencePos, +player.position, player.basicId);
}
