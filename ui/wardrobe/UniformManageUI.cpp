#include "ui/wardrobe/UniformManageUI.h"

#include "app/common/Cards.h"
#include "app/common/Prices.h"
#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/widgets/CustomToggleTap.h"
#include "engine/base/Format.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TouchArea.h"
#include "match/character/CharacterManager.h"
#include "model/account/UserData.h"
#include "model/shop/HonorShopData.h"
#include "model/team/UserTeamData.h"
#include "protocol/player/ProfileMessages.h"
#include "tables/SysMessageTableHelper.h"
#include "tables/TableManager.h"
#include "tables/economy/UniformTables.h"
#include "ui/cards/UIModelView.h"
#include "ui/wardrobe/ListedUniforms.h"
#include "ui/wardrobe/UniformListUI.h"

namespace {

constexpr int BodyCards[] = {200001, 100002, 100009};  // By E_BODY.
constexpr int StatRowCount = 4;
constexpr float StatRowHeight = 52;

}  // namespace

SCREEN(UniformManageUI, Screen,
  WIDGETS(modelUI, charEvent, uniformStatObj, grid, uniformListObj, bg_Home, bg_Away, btn_Apply, btn_Buy, ButtonDimObj)
  WIDGETS(bodyTap)
  EVENTS(HomeBtnClk, AwayBtnClk, ApplyBtnClk, BuyBtnClk))

void UniformManageUI::OnCreate() {
  WhileShown(&LobbyController::honorShopUpdate, &UniformManageUI::UpdateUI);
  charEvent->dragged.Add({modelUI, &UIModelView::Turn});
  bg_Away->Hide();
  modelUI->Init(UIModelView::E_DEPTH::DEPTH3);
  bodyTap->Init({this, &UniformManageUI::BodyTapClk});
  bodyTap->SetTap(+bodyType, false);
}

// What the player has tried on stays, as long as it is listed.
void UniformManageUI::UpdateUI() {
  const int worn = UserData::Instance()->EquippedUniformID;
  const int shown = currentUniformIdx < 0 ? worn : uniformDatas[currentUniformIdx]->UniformBasicId;
  FillRows();
  currentUniformIdx = -1;
  const int index = IndexOf(shown);
  UniformSelect(index < 0 ? IndexOf(worn) : index, false);
}

void UniformManageUI::FillRows() {
  uniformDatas = ListedUniforms();
  while (uniformList.size() < uniformDatas.size()) {
    uniformList.push_back(Make<UniformListUI>(uniformListObj, grid->object));
  }
  for (int i = 0; i < std::ssize(uniformList); ++i) {
    const bool isListed = i < std::ssize(uniformDatas);
    uniformList[i]->object->SetActive(isListed);
    if (isListed) uniformList[i]->SetUniform(i, uniformDatas[i], {this, &UniformManageUI::UniformSelect});
  }
  grid->Reposition();
}

int UniformManageUI::IndexOf(int uniformId) const {
  const auto found = std::ranges::find(uniformDatas, uniformId, [](const auto& row) { return row->UniformBasicId; });
  return found == uniformDatas.end() ? -1 : static_cast<int>(found - uniformDatas.begin());
}

void UniformManageUI::UniformSelect(int index, bool soundPlay) {
  if (soundPlay) AudioManager::Instance()->PlayUINormalClk();
  if (index == currentUniformIdx) return;
  currentUniformIdx = index;
  CharModelSet();
  SetStatInfo();

  const Ref<UserData> user = UserData::Instance();
  const int id = uniformDatas.at(index)->UniformBasicId;
  const bool isOwned = user->IsExistUniform(id);
  btn_Apply->SetActive(isOwned);
  btn_Buy->SetActive(!isOwned);
  ButtonDimObj->SetActive(isOwned && id == user->EquippedUniformID);
  for (int i = 0; i < std::ssize(uniformDatas); ++i) uniformList[i]->SetSelect(i == index);
}

void UniformManageUI::CharModelSet() {
  const Ref<UserPlayerData> card = UserData::Instance()->team->GetPlayerData(BodyCards[+bodyType]);
  modelUI->ModelSet(card, uniformDatas.at(currentUniformIdx)->UniformBasicId, currentHomeAway);
}

void UniformManageUI::SetStatInfo() {
  const auto stats = Tables().uniformStatusTable.GetUniformStatList(uniformDatas.at(currentUniformIdx)->UniformBasicId);
  uniformStatObj->SetActive(!stats.empty());
  for (int n = 1; n <= StatRowCount; ++n) {
    const bool isUsed = n <= stats.Count();
    PartAt(uniformStatObj, ToText(n))->SetActive(isUsed);
    if (!isUsed) continue;
    const auto& stat = stats[n - 1];
    Layout::Need<Sprite>(*PartAt(uniformStatObj, Format("{0}/Icon", n)))->image =
        Common::GetUniformStatIcon(+stat->PositionType);
    Layout::Need<Label>(*PartAt(uniformStatObj, Format("{0}/Label", n)))->text =
        Format("{0}+{1}", SysMessageTableHelper::GetStatName(StatusType(stat->StatusType)), stat->UpStatusValue);
  }
  Layout::Need<Sprite>(*PartAt(uniformStatObj, "Back"))->size.y = StatRowHeight * static_cast<float>(stats.Count());
}

void UniformManageUI::BodyTapClk(int index) {
  if (bodyType == E_BODY(index)) return;
  bodyType = E_BODY(index);
  CharModelSet();
}

void UniformManageUI::TurnTo(Zez::HomeAway version) {
  AudioManager::Instance()->PlayUINormalClk();
  if (version == currentHomeAway) return;
  currentHomeAway = version;
  bg_Home->SetActive(version == Zez::HomeAway::Home);
  bg_Away->SetActive(version == Zez::HomeAway::Away);
  CharModelSet();
}

void UniformManageUI::ApplyBtnClk() {
  AudioManager::Instance()->PlayUINormalClk();
  const int id = uniformDatas.at(currentUniformIdx)->UniformBasicId;
  if (id == UserData::Instance()->EquippedUniformID) return;
  const auto message = New<ZezGame::UniformEquipReq>();
  message->UniformId = id;
  Quintaro2WebClient::Request(message, true, {this, &UniformManageUI::RcvUniformEquip});
}

void UniformManageUI::RcvUniformEquip(Ref<ZezGame::UniformEquipRes> answer) {
  UserData::Instance()->SetCurrentUniform(answer->UniformId);
  if (const Ref<LobbyController> lobby = LobbyController::Instance()) lobby->uniformChange.Notify();
  if (!object) return;
  UniformSelect(std::exchange(currentUniformIdx, -1), false);
  modelUI->GetCharacterManager()->SetLobbyAni("UniformEquip");
}

void UniformManageUI::BuyBtnClk() {
  AudioManager::Instance()->PlayUINormalClk();
  const bool isForHonor =
      UserData::Instance()->honorShopData->SellsUniform(uniformDatas.at(currentUniformIdx)->UniformBasicId);
  Common::MoveToShopPage(isForHonor ? E_TYPE_SHOPENTER::HONOR : E_TYPE_SHOPENTER::UNIFORM);
}
