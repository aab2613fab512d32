/*
 * Builds the computer's side for situation training, lessons and stages. Each Of sends the players
 * of its record through SideOfBots, which fills the deck and puts the starter on the mound, and
 * then adds the name, country and uniform from the tables or the account. The source record is
 * kept on the side, because Clone builds a fresh side from it.
 */
#include "model/team/ModeTeams.h"

#include "engine/base/Format.h"
#include "model/account/UserData.h"
#include "model/team/BotLineUp.h"
#include "protocol/modes/LessonRecords.h"
#include "protocol/modes/PomMessages.h"
#include "protocol/modes/SituationTrainingMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/modes/LessonTables.h"
#include "tables/modes/SituationTrainingTables.h"
#include "tables/modes/StageTables.h"

namespace {

std::array<int, 3> BotSkillsOf(const auto& player) { return {player.SkillId1, player.SkillId2, player.SkillId3}; }

// Chosen over the general form for these players, whose skills come as a list. Missing skills stay
// 0 and those after the third are ignored: a list of 5, 7 gives 5, 7, 0.
std::array<int, 3> BotSkillsOf(const ZezGame::PomPlayer& player) {
  std::array<int, 3> skills{};
  std::copy_n(player.Skills.begin(), std::min(skills.size(), player.Skills.size()), skills.begin());
  return skills;
}

template <class Side>
Ref<Side> SideOfBots(const auto& players) {
  const auto side = New<Side>();
  BotLineUp lineUp(*side);
  for (const auto& player : players) {
    lineUp.Add({player->BasicId, player->Level, player->PositionType, player->BotStatusId, BotSkillsOf(*player)});
  }
  // This has to follow the loop, since the deck has no starter before. A new deck's pitcherIndex
  // is 0, so it is the first SP listed. Without it GetCurrentPitcher, which goes by this id on a
  // battle side, would look for id 0.
  side->currentPitcherId = side->GetCurrentDeck()->GetStartingPitcherBasicID();
  return side;
}

}  // namespace

Ref<SituationTrainingTeamData> SituationTrainingTeamData::Of(const Ref<ZezGame::SituationTrainingTeam>& team) {
  const auto side = SideOfBots<SituationTrainingTeamData>(team->Players);
  const auto row = Tables().situationTrainingTable.GetData(team->SituationTrainingId);
  const auto drill = Tables().situationTrainingBasicTable.GetData(row->SituationTrainingBasicId);
  side->info = team;
  side->defaultOvr = team->TeamOvr;
  // Difficulty counts from 1: difficulty 3 adds 2 to the first step's text id, and so gives the
  // third step's text.
  side->nickname = TextOf(drill->SituationTrainingName) + "_" +
                   TextOf(SysMessageType::SituationTraining_Step_1 + (team->Difficulty - 1));
  side->country = UserData::Instance()->Country;
  side->Wear(row->UniformBasicId);
  return side;
}

// The sides keep the order of the answer's teams. A remaining time of zero or less is raised to
// one second.
SituationTrainingData::SituationTrainingData(const ZezGame::SituationTrainingInfoGetRes& answer)
    : SituationTrainingBasicId(answer.SituationTrainingBasicId),
      TicketMaxCount(answer.TicketMax),
      TicketCount(answer.TicketCount),
      // A screen that finds it run out asks again at once.
      RefreshRemainTime(New<RemainTime>(std::max(answer.RefreshRemainTime, TimeSpan::FromSeconds(1)))) {
  for (const auto& team : answer.Teams) teams.push_back(SituationTrainingTeamData::Of(team));
}

Ref<MyLessonTeamData> MyLessonTeamData::Of(const Ref<Zez::LessonTeamData>& team) {
  const auto side = SideOfBots<MyLessonTeamData>(team->Players);
  const auto row = Tables().lessonTeamTable.Get(team->LessonTeamId);
  side->info = team;
  side->teamTable = row;
  side->nickname = TextOf(row->NameId);
  side->country = row->Nation;
  // A picture from the tables, not an address: id 12 gives "PicId:12".
  side->photoUrl = Format("PicId:{0}", row->ProfilePictureId);
  side->Wear(row->UniformBasicId);
  return side;
}

Ref<POMTeamData> POMTeamData::Of(const Row<QuintaroTable::StageMode>& stage,
                                 const List<Ref<ZezGame::PomPlayer>>& players) {
  const auto side = SideOfBots<POMTeamData>(players);
  side->stageMode = stage;
  side->pomPlayers = players;
  side->nickname = TextOf(Tables().stageArticleTitleTable[stage->StageArticleId]->ArticleTitleDefault);
  side->country = UserData::Instance()->Country;
  side->Wear(stage->UniformBasicId);
  return side;
}
