/*
 * Shows the equipped emoticons and the collection in two grids, and exchanges two emoticons by two
 * taps. The first tap selects one and marks the cells it may be exchanged with; a second tap on
 * one of those builds a new list of equipped ids and sends it. The account's list changes only
 * when the answer arrives, after which both grids are filled again and the selection is dropped.
 */
#include "ui/profile/UserEmoticon.h"

#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Sprite.h"
#include "model/account/UserData.h"
#include "model/progress/UserEmoticonData.h"
#include "protocol/player/ProfileMessages.h"
#include "tables/TableManager.h"
#include "tables/economy/ShopTables.h"
#include "ui/profile/UserEmoticonPopupUI.h"

SCREEN(UserEmotionItem, Screen,
  WIDGETS(EmoticonSprite, select, changeEff, equip)
  EVENTS(OnClickInfo, OnClickBtn))
SCREEN(UserEmoticon, Screen, WIDGETS(EquipTrans, WholeTrans, EmoticonInfoItem))

void UserEmotionItem::Setting(int emoticon, Action<int> tapped) {
  id = emoticon;
  clkCall = std::move(tapped);
  EmoticonSprite->image = std::string(Tables().emoticonTable[id]->BtnName);
  equip->SetActive(UserData::Instance()->emoticonData->IsEquip(id));
  Mark(false, false);
}

void UserEmotionItem::Mark(bool isSelected, bool isTarget) {
  select->SetActive(isSelected);
  changeEff->SetActive(isTarget);
}

void UserEmotionItem::OnClickInfo() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<UserEmoticonPopupUI>()->Setting(id);
}

// Doubles as the reset: it forgets the selection, and filling the cells again clears their marks.
void UserEmoticon::Setting() {
  const UserEmoticonData& owned = *UserData::Instance()->emoticonData;
  selectedId = -1;
  SettingEmoticonList(EquipTrans, Equip, owned.EquipEmoticonIds);
  SettingEmoticonList(WholeTrans, Whole, owned.GetSortTableIds());
}

// Cells from earlier calls are filled again, and new ones are made only for the ids beyond their
// number.
void UserEmoticon::SettingEmoticonList(const Ref<Grid>& place, std::vector<Ref<UserEmotionItem>>& cells,
                                       const std::vector<int>& ids) {
  while (cells.size() < ids.size()) cells.push_back(Make<UserEmotionItem>(EmoticonInfoItem, place->object));
  for (int i = 0; i < std::ssize(ids); ++i) cells[i]->Setting(ids[i], {this, &UserEmoticon::OnclickItem});
  place->Reposition();
}

void UserEmoticon::OnclickItem(int id) {
  const UserEmoticonData& owned = *UserData::Instance()->emoticonData;
  if (!owned.IsOwn(id)) return;
  AudioManager::Instance()->PlayUINormalClk();
  // A second tap on the selected emoticon cancels the selection.
  if (id == selectedId) return Setting();
  // An exchange needs a selection and at least one equipped emoticon of the two. Otherwise the tap
  // just moves the selection.
  if (selectedId < 0 || (!owned.IsEquip(id) && !owned.IsEquip(selectedId))) return Select(id);

  std::vector<int> ids = owned.EquipEmoticonIds;
  // Swaps the two ids in one pass. With 4, 7, 9 equipped, 7 selected and 12 tapped, the result is
  // 4, 12, 9. With 4 selected and 9 tapped, both equipped, it is 9, 7, 4.
  for (int& slot : ids) slot = slot == id ? selectedId : slot == selectedId ? id : slot;
  ChangeEmoticonRequest(ids);
}

void UserEmoticon::Select(int id) {
  const UserEmoticonData& owned = *UserData::Instance()->emoticonData;
  selectedId = id;
  for (const auto* cells : {&Equip, &Whole}) {
    for (const Ref<UserEmotionItem>& cell : *cells) {
      // The same condition as in OnclickItem, so the marked cells are those where a tap leads to
      // an exchange.
      const bool canChange = owned.IsOwn(cell->id) && (owned.IsEquip(id) || owned.IsEquip(cell->id));
      cell->Mark(cell->id == id, cell->id != id && canChange);
    }
  }
}

void UserEmoticon::ChangeEmoticonRequest(std::vector<int> ids) {
  const auto message = New<ZezGame::EmoticonIdsChangeReq>();
  for (const int id : ids) message->EmoticonIds.Add(id);
  // The answer's content is not read: the list that was sent is captured by value and becomes the
  // equipped one.
  auto answered = [this, ids](Ref<ZezGame::EmoticonIdsChangeRes>) {
    UserData::Instance()->emoticonData->EquipEmoticonIds = ids;
    if (object) Setting();
  };
  Quintaro2WebClient::Request(message, true, {this, answered}, {this, &UserEmoticon::Setting});
}
