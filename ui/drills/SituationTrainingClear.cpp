/*
 * Presents what a cleared drill has brought. SetClearResult is the way in: it shows the tickets
 * left, marks the difficulty, starts the captain's celebration and joins the direct and the mailed
 * things into one list. ShowRewards deals that list out to a fixed number of places, where a plain
 * thing takes a place of its own and the star pieces of one position share one. The grid is laid
 * out last, when it is settled which places are in use.
 */
#include "ui/drills/SituationTrainingClear.h"

#include "app/common/Items.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "match/character/CharacterManager.h"
#include "match/modes/StModeRule.h"
#include "model/account/UserData.h"
#include "model/team/ModeTeams.h"
#include "protocol/economy/RewardRecords.h"
#include "tables/TableManager.h"
#include "tables/cards/GrowthTables.h"
#include "tables/modes/SituationTrainingTables.h"
#include "ui/cards/UIModelView.h"
#include "ui/drills/Drills.h"

SCREEN(SituationTrainingClear, DrillExits,
  WIDGETS(rewardPieceList, rewardGrid, difficultObjs, modelView, retryDim, lb_ticket)
  EVENTS(RewardGetSoundPlay))
SCREEN_PATH(SituationTrainingClear, "UI/Prefabs/drills/SituationTrainingClear")

void SituationTrainingClear::SituationGetReward::Grade::Fill(Layout& layout) { WIDGETS(row, count, grade) }

void SituationTrainingClear::SituationGetReward::Fill(Layout& layout) { WIDGETS(slot, Puzzle, RewardLabel, Info, Star) }

void SituationTrainingClear::SituationGetReward::SetReward(const Zez::Item& item) const {
  slot->Show();
  Puzzle->picture = Common::GetItemTexture(item);
  RewardLabel->text = Format("x{0}", item.Count);
  Info->Hide();
}

// Needs at least one piece. The picture comes from the first, which after the sort in ShowRewards
// has the lowest Rarity. The counts stand in the Star rows, so the common label is emptied.
void SituationTrainingClear::SituationGetReward::SetRewardPiece(const std::vector<PieceRewardData>& pieces) const {
  slot->Show();
  Puzzle->picture = Common::GetItemTexture(*pieces[0].item);
  RewardLabel->text = "";
  for (size_t i = 0; i < Star.size(); ++i) {
    Star[i].row->SetActive(i < pieces.size());
    if (i >= pieces.size()) continue;
    Star[i].count->text = Format("x{0}", pieces[i].item->Count);
    Star[i].grade->text = ToText(pieces[i].starPiece->StarGrade);
  }
}

void SituationTrainingClear::SetClearResult(const List<Ref<Zez::Item>>& getItems,
                                            const List<Ref<Zez::MailItem>>& mailItems) {
  ShowTickets();
  const int level = (*StModeRule::trainingTable)->Difficulty;
  // Difficulty counts from 1, the objects from 0: difficulty 2 lights object 1.
  for (int i = 0; i < std::ssize(difficultObjs); ++i) difficultObjs[i]->SetActive(i + 1 == level);
  ShowCaptain();

  // A list of its own, as the mailed things are added to it.
  auto items = List<Ref<Zez::Item>>::From(getItems);
  for (const Ref<Zez::MailItem>& mail : mailItems) items.Add(mail->Item);
  ShowRewards(items);
}

void SituationTrainingClear::ShowTickets() {
  const SituationTrainingData& offer = Drills::Offer();
  retryDim->SetActive(offer.TicketCount < 1);
  lb_ticket->text = Format("{0}/{1}", std::max(offer.TicketCount, 0), offer.TicketMaxCount);
}

// The plain things come first, and then the pieces of each position, whose rarity rises. What is unknown is left out.
void SituationTrainingClear::ShowRewards(const List<Ref<Zez::Item>>& items) {
  for (const SituationGetReward& place : rewardPieceList) place.slot->Hide();
  // Counts the places taken, across both loops. Given a thing, a piece of rarity 3, another thing
  // and a piece of the same position with rarity 1, places 0 and 1 get the things and place 2 the
  // pieces, 1 before 3. What finds no place is dropped.
  size_t filled = 0;
  std::vector<std::vector<PieceRewardData>> positions;
  for (const Ref<Zez::Item>& item : items) {
    if (!item) continue;
    if (item->Type != Zez::ItemType::StarPiece) {
      if (filled < rewardPieceList.size()) rewardPieceList[filled++].SetReward(*item);
      continue;
    }
    const auto piece = Tables().starPieceTable[item->BasicId];
    if (!piece) continue;
    auto same = std::ranges::find_if(
        positions, [&](const auto& pieces) { return pieces[0].starPiece->PositionType == piece->PositionType; });
    // The new group is empty until the next line gives it a piece; the search above relies on that
    // when it reads pieces[0].
    if (same == positions.end()) same = positions.emplace(same);
    same->push_back({item, piece});
  }
  for (auto& pieces : positions) {
    // Stable, so pieces of equal rarity keep the order in which they came.
    std::ranges::stable_sort(pieces, {}, [](const PieceRewardData& piece) { return piece.starPiece->Rarity; });
    if (filled < rewardPieceList.size()) rewardPieceList[filled++].SetRewardPiece(pieces);
  }
  rewardGrid->Reposition();
}

void SituationTrainingClear::ShowCaptain() {
  modelView->Init(UIModelView::E_DEPTH::DEPTH1);
  modelView->ModelSet(UserData::Instance()->GetLobbyMainCharData());
  modelView->GetCharacterManager()->SuccessAniStart();
}

// Reached through EVENTS; no method of the class calls it.
void SituationTrainingClear::RewardGetSoundPlay() {
  AudioManager::Instance()->PlaySFX("Sound/FX/Effect_WorldLeagueReward");
}
