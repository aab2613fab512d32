/*
 * Shows the skills that one slot of a card can draw, with the details of the one tapped, and lets
 * the player open the next locked one for gems. SetPop makes the rows once; from then on UpdateUI
 * works out the places again from the card and refills everything on screen. The rows, the details
 * and the purchase share skillDataList and currentSelectedIdx, where a row's number is also its
 * index in the list. A purchase goes to the server first, and the card changes only when the
 * answer comes.
 */
#include "ui/skills/PlayerSkillListPop.h"

#include "app/common/Prices.h"
#include "app/lobby/NotifyLobby.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/CommonDefine.h"
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "model/cards/UserPlayerData.h"
#include "protocol/player/SkillMessages.h"
#include "protocol/records/PlayerStatus.h"
#include "tables/SysMessageTable.h"
#include "tables/SysMessageTableHelper.h"
#include "tables/TableManager.h"
#include "tables/cards/GrowthTables.h"
#include "tables/cards/SkillOperationTables.h"
#include "tables/cards/SkillTables.h"
#include "ui/common/CurrencyUI.h"
#include "ui/common/StarGradeUI.h"
#include "ui/growth/StarPromotePop.h"
#include "ui/skills/PlayerSkillListItem.h"
#include "ui/skills/SkillGradesUI.h"

SCREEN(PlayerSkillListPop, Screen,
  WIDGETS(lb_SlotType, minStar, maxStar, btn_Promote, baseObj, skillInfoObj, gridParent, listItem, ratePop, rateParents)
  WIDGETS(sp_SkillIcon, lb_SkillName, lb_SkillDesc, grades, lockObj, openCover, openPrice, lb_LockInfo)
  EVENTS(RatePopOpen, RatePopClose, PromoteClk, DirectOpenClk))
SCREEN_PATH(PlayerSkillListPop, "UI/Prefabs/skills/SkillListPopup")

void PlayerSkillListPop::Rates::Fill(Layout& layout) { WIDGETS(grades) }

// Worked out afresh from the card's upgrade and its PlayerOpenSkills at each call, so a caller
// that has changed either must call again to see which places are open now.
std::vector<SkillPlace> PlayerSkillListPop::PlacesOf(const UserPlayerData& card, int slot) {
  return SkillPlacesOf(card.basicId, slot, card.upgrade, card.PlayerOpenSkills);
}

int PlayerSkillListPop::GetDirectSkillOpenAbleCount(const UserPlayerData& card, int slot) {
  return NextSkillToBuy(PlacesOf(card, slot));
}

void PlayerSkillListPop::SetPop(const Ref<UserPlayerData>& card, int shownSlot, Action<> request) {
  playerData = card;
  slot = shownSlot;
  requestCall = std::move(request);
  lb_SlotType->text = SysMessageTableHelper::GetSkillTypeString(card->GetPlayerType(), slot);
  // Rows are made here and nowhere else. Later updates refill them and read skillDataList at the
  // same index, so a card and slot must keep their number of places while the popup is open.
  for (size_t i = 0; i < PlacesOf(*card, slot).size(); ++i) {
    listItems.push_back(Make<PlayerSkillListItem>(listItem, gridParent));
  }
  UpdateUI();
}

// Runs at opening, after a skill was opened for gems, and as the callback given to the promotion
// popup. The places come first, because SkillInfoSet and SkillListUpdate both read them.
void PlayerSkillListPop::UpdateUI() {
  skillDataList = PlacesOf(*playerData, slot);
  const auto range = Tables().skillOperatePlayerSkillGetTable.GetDataFromGrade(playerData->star);
  minStar->SetStar(range->SkillStarGradeMin);
  maxStar->SetStar(range->SkillStarGradeMax);
  const int promoteFrom =
      Tables().contentsOpenTable.GetContentsOpenUpgrade(E_CONTENTS_OPEN_TYPE::PROMOTE, playerData->rarity);
  // Promotion needs the upgrade at which it opens for the card's rarity, and a card that isn't
  // away on dispatch.
  btn_Promote->SetActive(playerData->upgrade >= promoteFrom && !playerData->IsDispatching());
  SkillInfoSet();
  SkillListUpdate();
}

void PlayerSkillListPop::SkillListUpdate() {
  // Found once for the whole list, then matched against each place's skillOpenCount, which is not
  // the row number.
  const int next = NextSkillToBuy(skillDataList);
  for (int i = 0; i < std::ssize(listItems); ++i) {
    listItems[i]->SetSkillUI(*playerData, skillDataList[i], i, skillDataList[i].skillOpenCount == next,
                             {this, &PlayerSkillListPop::SkillItemClk});
  }
}

void PlayerSkillListPop::SkillItemClk(int row) {
  AudioManager::Instance()->PlayUINormalClk();
  // A second tap on the same row still clicks, but has nothing to refresh.
  if (row == currentSelectedIdx) return;
  currentSelectedIdx = row;
  for (int i = 0; i < std::ssize(listItems); ++i) listItems[i]->SetSelect(i == row);
  // The first choice swaps the opening view for the details; on later taps these two calls change
  // nothing.
  baseObj->Hide();
  skillInfoObj->Show();
  SkillInfoSet();
}

void PlayerSkillListPop::SkillInfoSet() {
  // Nothing is chosen until the first tap, and UpdateUI already comes through here at opening,
  // when the index is still -1.
  if (currentSelectedIdx < 0) return;
  const SkillPlace& place = skillDataList.at(currentSelectedIdx);
  const auto basic = Tables().skillBasicTable[place.skillBasicId];
  const auto skills = Tables().skillTable.GetAllGradeSkill(place.skillBasicId, +playerData->rarity);
  sp_SkillIcon->image = basic->SkillIcon;
  lb_SkillDesc->text = TextOf(basic->SkillInfoId);
  // The name and the description are shown once for all grades, and the name is read from the
  // first of them, so the skill needs at least one grade for this rarity.
  lb_SkillName->text = TextOf(skills[0]->SkillNameId);
  grades->Setting(skills, playerData->GetActiveSkillFromSlot(slot));
  ShowLock(place);
}

// An open place hides the lock and leaves the price and the text below it as they were. A locked
// one gets both, and the cover as well unless it is the next in turn to be opened.
void PlayerSkillListPop::ShowLock(const SkillPlace& place) {
  lockObj->SetActive(!place.isOpen);
  if (place.isOpen) return;
  openCover->SetActive(place.skillOpenCount != NextSkillToBuy(skillDataList));
  openPrice->Setting(PriceOfSkillPlace(playerData->basicId, place.skillOpenCount), Zez::PriceType::Gem);
  // The table of names starts at upgrade 1, hence the step back: a place that opens at upgrade 3
  // takes entry 2 for the name and 3 for the number. An openUpgrade of 0 would fall outside the
  // table.
  lb_LockInfo->text = Format(TextOf(SysMessageType::Card_Skill_Lock_Info),
                             CommonDefine::TrascendLv.at(place.openUpgrade - 1), place.openUpgrade);
}

// Opening a skill for gems.

void PlayerSkillListPop::DirectOpenClk() {
  if (currentSelectedIdx < 0) return;
  const SkillPlace& place = skillDataList.at(currentSelectedIdx);
  // Skills open for gems strictly in turn, so a locked place further on is turned away here,
  // before any sound or price check.
  if (place.skillOpenCount != NextSkillToBuy(skillDataList)) return;
  AudioManager::Instance()->PlayUIConfirmClk();
  // The price is worked out from the same card and open count as the one ShowLock displays, so the
  // two agree.
  if (!Common::CheckPrice(Zez::PriceType::Gem, PriceOfSkillPlace(playerData->basicId, place.skillOpenCount))) return;
  const auto message = New<ZezGame::PlayerSkillImmediateOpenReq>();
  message->PlayerBasicId = playerData->basicId;
  message->SkillSlotIndex = slot;
  message->SkillOpenCount = int8_t(place.skillOpenCount);
  Quintaro2WebClient::Request(message, true, {this, &PlayerSkillListPop::RcvDirectOpen});
}

// The opened place is added to the card itself first, since UpdateUI works out the places from
// there. The effect comes last because SetSkillUI, which UpdateUI runs for each row, hides it
// again.
void PlayerSkillListPop::RcvDirectOpen(Ref<ZezGame::PlayerSkillImmediateOpenRes> answer) {
  playerData->PlayerOpenSkills.Add(
      New<Zez::PlayerSkillOpen>(slot, skillDataList.at(currentSelectedIdx).skillOpenCount));
  UserData::Instance()->money->UpdateMoney(answer->Money);
  NotifyLobby(&LobbyController::playerCardUpdate);
  UpdateUI();
  listItems.at(currentSelectedIdx)->SetOpenEff();
}

// Chances and promotion.

void PlayerSkillListPop::RatePopOpen() {
  AudioManager::Instance()->PlayUINormalClk();
  ratePop->Show();
  // The chances depend on no card, so they are filled at the first showing and kept for the
  // popup's life.
  if (isRateSet) return;
  isRateSet = true;
  for (int p = 0; p < std::ssize(rateParents); ++p) {
    // The table counts both rarity and grade from 1 while the labels count from 0:
    // rateParents[0].grades[2] shows the chance for rarity 1 at grade 3.
    for (int grade = 1; grade <= std::ssize(rateParents[p].grades); ++grade) {
      rateParents[p].grades[grade - 1]->text =
          ToText(Tables().skillOperatePlayerSkillTable.SkillGetRate(p + 1, grade)) + "%";
    }
  }
}

void PlayerSkillListPop::RatePopClose() {
  AudioManager::Instance()->PlayUINormalClk();
  ratePop->Hide();
}

void PlayerSkillListPop::PromoteClk() {
  AudioManager::Instance()->PlayUINormalClk();
  // UpdateUI goes along as the callback, so the star range, the places and the grades can be read
  // again from the promoted card.
  Open<StarPromotePop>()->Init(playerData, {this, &PlayerSkillListPop::UpdateUI});
}
