#include "ui/players/PlayerListUI.h"

#include "app/lobby/LobbyController.h"
#include "core/widgets/scroll/ReuseScrollView.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Tweens.h"
#include "model/cards/UserPlayerData.h"
#include "tables/SysMessageTable.h"
#include "tables/cards/GrowthTables.h"

using namespace CustomReuseScroll;

namespace {

// Each of the orders gives three numbers; the cards with the lowest come first.
using SortKey = std::array<int, 4>;

SortKey ByRating(const UserPlayerData& card, int direction) {
  return {!card.IsOwn(), direction * card.OVR(), direction * +card.rarity, direction * +card.cardPosition};
}

SortKey ByPromotion(const UserPlayerData& card, const QuintaroTable::StarPiece& piece) {
  const bool isNext = card.star + 1 == piece.StarGrade && !card.IsDispatching() && card.PromoteAbleCheck(false);
  return {!card.IsOwn(), !isNext, -+card.rarity};
}

}  // namespace

SCREEN(PlayerListUI, Screen,
  WIDGETS(reuseView)
  OPTIONAL(btn_Close, lb_CardNum, titles, noPlayer, confrontation, scaleAni)
  SETTINGS(firstCard, cardStep, cardsPerRow, orderType)
  EVENTS(OnClickClose))

SCREEN_PATH(PlayerListUI, "UI/Prefabs/players/OverallPlayerPopUpUI")

void PlayerListUI::OnCreate() { WhileShown(&LobbyController::playerCardUpdate, &PlayerListUI::UpdateList); }

void PlayerListUI::SetCardList(const List<Ref<UserPlayerData>>& players, bool init) {
  const bool isOfAnotherLength = players.Count() != playerList.Count();  // A club's season may have ended meanwhile.
  playerList = players;
  SetSortedData();
  const int pool = isConfrontation;
  if (init || isOfAnotherLength) {
    const Action<int> pick{this, [this](int index) { cardClk(playerList[index]); }};
    const auto cardAt = [this](int index) { return playerList[index]; };
    reuseView->SetReuseDataGetter(pool, New<ScrollItemLinkData<Ref<UserPlayerData>>>(cardAt, pick));
    reuseView->Initialize(
        ReuseDataGropVertical(firstCard, cardStep, cardsPerRow, players.Count(), 0, pool).GetReuseDataList());
  } else {
    UpdateList();
  }

  const auto owned = std::ranges::count_if(players, [](const auto& card) { return card->IsOwn(); });
  if (lb_CardNum) {
    lb_CardNum->text = Format("{0} {1}/{2}", TextOf(SysMessageType::Management_NumberOfCard), owned, players.size());
  }
  if (noPlayer) noPlayer->SetActive(owned == 0);
}

// Each card is rated once, not at every comparison.
void PlayerListUI::SetSortedData() {
  std::vector<std::pair<SortKey, Ref<UserPlayerData>>> sorted;
  const int direction = orderType == E_SORTINGORDER::RARITY_ASC ? 1 : -1;
  for (const Ref<UserPlayerData>& card : playerList) {
    sorted.emplace_back(pieceData ? ByPromotion(*card, *pieceData) : ByRating(*card, direction), card);
  }
  std::ranges::stable_sort(sorted, {}, &std::pair<SortKey, Ref<UserPlayerData>>::first);
  std::ranges::transform(sorted, playerList.begin(), [](const auto& keyed) { return keyed.second; });
}

void PlayerListUI::UpdateList() { reuseView->UpdateList(false); }

void PlayerListUI::SetCloseBtn(bool enable, Action<> closed) {
  btn_Close->SetActive(enable);
  closeClk = std::move(closed);
}

void PlayerListUI::SetConfrontation(bool isClubs) {
  isConfrontation = isClubs;
  for (int i = 0; i < std::ssize(titles); ++i) titles[i]->SetActive(i == int(isClubs));
  if (confrontation) confrontation->SetActive(isClubs);
}

void PlayerListUI::SetScaleAni(bool enable) {
  if (!scaleAni) return;
  scaleAni->SetEnabled(enable);
  if (enable) scaleAni->Replay();
}

void PlayerListUI::ClearData() {
  playerList = {};
  cardClk = {};
  closeClk = {};
}
