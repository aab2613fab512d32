/*
 * Shows club members' records in a scrolling list whose rows are reused, sorted by one figure up
 * or down. SetRecords keeps the lines in the order they came, and UpdateUI sorts a copy and lays
 * out the list anew. The two button handlers change one sort setting each and run UpdateUI again.
 * Rows take their line from the sorted copy through the getter that OnCreate sets.
 */
#include "ui/clubleague/ClubRecordUI.h"

#include "core/AudioManager.h"
#include "core/widgets/scroll/ReuseScrollView.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "model/account/UserData.h"
#include "tables/SysMessageTable.h"
#include "ui/common/PhotoUI.h"

using namespace CustomReuseScroll;

SCREEN(ClubRecordItem, ReuseScrollItem,
  WIDGETS(nickName, photoUI, values)
  OPTIONAL(meObjs, slots))
SCREEN(ClubRecordUI, Screen,
  WIDGETS(lbOrder, spOrder, reuseView, empty, sortOffBtns)
  SETTINGS(firstRow, rowStep)
  EVENTS(OrderTapClk, SortClk))

void ClubRecordItem::Slot::Fill(Layout& layout) { WIDGETS(score, played, open) }

void ClubRecordItem::UpdateItem(int idx, const Ref<ScrollItemLink>& link) {
  ReuseScrollItem::UpdateItem(idx, link);
  const auto line = Data<ClubRecordLine>();
  nickName->text = line.nickname;
  photoUI->Setting(line.photo, line.country);
  for (const auto& mark : meObjs) mark->SetActive(line.suid == UserData::Instance()->Suid);
  // The labels take the last figures: with three values and two labels unseen is 1, so they show
  // values 1 and 2. A line needs at least as many values as the row has labels, or at throws.
  const int unseen = std::ssize(line.values) - std::ssize(values);
  for (int i = 0; i < std::ssize(values); ++i) values[i]->text = ToText(line.values.at(unseen + i));
  // With two scores and three slots the third slot gets an empty label and the open mark. Both
  // marks are set each time, because a reused row still has those of its last line.
  for (int i = 0; i < std::ssize(slots); ++i) {
    const bool isPlayed = i < std::ssize(line.scores);
    slots[i].score->text = isPlayed ? ToText(line.scores[i]) : "";
    slots[i].played->SetActive(isPlayed);
    slots[i].open->SetActive(!isPlayed);
  }
}

void ClubRecordUI::OnCreate() {
  // Looks into records at the time of the call, so a new sort needs no new getter.
  auto recordAt = [this](int index) { return records.at(index); };
  reuseView->SetReuseDataGetter(0, New<ScrollItemLinkData<ClubRecordLine>>(recordAt));
}

void ClubRecordUI::SetRecords(std::vector<ClubRecordLine> lines, int sort, ORDER order) {
  answer = std::move(lines);
  sortType = sort;
  orderType = order;
  empty->SetActive(answer.empty());
  UpdateUI();
}

// Equal ones stand as the server has them, whatever was sorted before.
void ClubRecordUI::UpdateUI() {
  const bool descending = orderType == ORDER::DESC;
  records = answer;
  std::ranges::stable_sort(records, [this, descending](const ClubRecordLine& a, const ClubRecordLine& b) {
    // Both directions compare strictly, so equal lines count as neither before nor after and the
    // stable sort leaves them alone. The sort index has to exist in the values of the lines
    // compared.
    return descending ? a.values.at(sortType) > b.values.at(sortType) : a.values.at(sortType) < b.values.at(sortType);
  });
  lbOrder->text = TextOf(descending ? SysMessageType::Management_Own_Sort_6 : SysMessageType::Management_Own_Sort_5);
  spOrder->flipY = descending;
  for (int i = 0; i < std::ssize(sortOffBtns); ++i) sortOffBtns[i]->SetActive(i != sortType);
  reuseView->Initialize(ReuseDataGropVertical(firstRow, rowStep, 1, std::ssize(records)).GetReuseDataList());
}

void ClubRecordUI::OrderTapClk() {
  AudioManager::Instance()->PlayUINormalClk();
  orderType = orderType == ORDER::ASC ? ORDER::DESC : ORDER::ASC;
  UpdateUI();
}

void ClubRecordUI::SortClk(int sort) {
  // An index into values and sortOffBtns alike; the direction stays as it was.
  sortType = sort;
  UpdateUI();
}
