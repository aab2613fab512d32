/*
 * Runs a wardrobe as rows of uniforms beside a model that wears the chosen one. A derived screen
 * hands its rows to SetUniforms, which fills the row widgets and picks one through UniformSelect;
 * a tap on a row comes back to the same method. The choice, the body and the home or away side are
 * kept as state, and CharModelSet reads all three to dress the model. Applying goes out through
 * RequestUniformEquip, and ShowEquipped must follow once the worn uniform has changed.
 */
#include "ui/wardrobe/UniformChooser.h"

#include "app/common/Cards.h"
#include "app/common/Prices.h"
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
#include "tables/SysMessageTable.h"
#include "tables/SysMessageTableHelper.h"
#include "tables/TableManager.h"
#include "tables/economy/UniformTables.h"
#include "ui/cards/UIModelView.h"
#include "ui/wardrobe/UniformListUI.h"

namespace {

// The value of E_BODY is the index, so the order here must match the enum.
constexpr int BodyCards[] = {200001, 100002, 100009};  // By E_BODY.
constexpr int StatRowCount = 4;
constexpr float StatRowHeight = 52;

}  // namespace

void UniformChooser::Fill(Layout& layout) {
  WIDGETS(modelUI, charEvent, uniformStatObj, grid, uniformListObj, bg_Home, bg_Away, btn_Apply, btn_Buy)
  WIDGETS(ButtonDimObj, lb_Dim, bodyTap)
  EVENTS(HomeBtnClk, AwayBtnClk, ApplyBtnClk, BuyBtnClk)
}

void UniformChooser::OnCreate() {
  charEvent->dragged.Add({modelUI, &UIModelView::Turn});
  // Matches the initial currentHomeAway, since TurnTo changes nothing for the side already shown.
  bg_Away->Hide();
  modelUI->Init(UIModelView::E_DEPTH::DEPTH3);
  bodyTap->Init({this, &UniformChooser::BodyTapClk});
  bodyTap->SetTap(+bodyType, false);
}

void UniformChooser::SetUniforms(std::vector<Row<QuintaroTable::Uniform>> uniforms) {
  const int worn = WornUniform();
  // The id is read before the rows are replaced, because currentUniformIdx points into the old
  // ones.
  const int shown = currentUniformIdx < 0 ? worn : uniformDatas[currentUniformIdx]->UniformBasicId;
  uniformDatas = std::move(uniforms);
  FillRows();
  // Forces a full refresh in UniformSelect even if the index comes out the same. With neither
  // uniform listed, the index is -1 too, and UniformSelect returns before it reads a row.
  currentUniformIdx = -1;
  const int index = IndexOf(shown);
  UniformSelect(index < 0 ? IndexOf(worn) : index, false);
}

void UniformChooser::FillRows() {
  // Row widgets are reused and never removed: after 12 uniforms, a list of 9 hides the last 3.
  while (uniformList.size() < uniformDatas.size()) {
    uniformList.push_back(Make<UniformListUI>(uniformListObj, grid->object));
  }
  for (int i = 0; i < std::ssize(uniformList); ++i) {
    const bool isListed = i < std::ssize(uniformDatas);
    uniformList[i]->object->SetActive(isListed);
    if (isListed) uniformList[i]->SetUniform(i, uniformDatas[i], {this, &UniformChooser::UniformSelect});
  }
  grid->Reposition();
}

int UniformChooser::IndexOf(int uniformId) const {
  const auto found = std::ranges::find(uniformDatas, uniformId, [](const auto& row) { return row->UniformBasicId; });
  return found == uniformDatas.end() ? -1 : static_cast<int>(found - uniformDatas.begin());
}

void UniformChooser::UniformSelect(int index, bool soundPlay) {
  if (soundPlay) AudioManager::Instance()->PlayUINormalClk();
  if (index == currentUniformIdx) return;
  currentUniformIdx = index;
  CharModelSet();
  SetStatInfo();

  const QuintaroTable::Uniform& uniform = *uniformDatas.at(index);
  const bool isOwned = UserData::Instance()->IsExistUniform(uniform.UniformBasicId);
  btn_Apply->SetActive(isOwned);
  btn_Buy->SetActive(!isOwned);
  // An owned uniform is dimmed when it is already worn, a missing one when it is not for sale.
  ButtonDimObj->SetActive(isOwned ? uniform.UniformBasicId == WornUniform() : !IsForSale(uniform));
  lb_Dim->text = TextOf(isOwned ? SysMessageType::Costume_Equipped : SysMessageType::Management_Emoticon_GoToGet);
  for (int i = 0; i < std::ssize(uniformDatas); ++i) SetSelect(*uniformList[i], i == index);
}

void UniformChooser::CharModelSet() {
  // The body and side buttons can get here before anything is chosen.
  if (currentUniformIdx < 0) return;
  const Ref<UserPlayerData> card = UserData::Instance()->team->GetPlayerData(BodyCards[+bodyType]);
  modelUI->ModelSet(card, uniformDatas.at(currentUniformIdx)->UniformBasicId, currentHomeAway);
}

void UniformChooser::SetStatInfo() {
  const auto stats = Tables().uniformStatusTable.GetUniformStatList(uniformDatas.at(currentUniformIdx)->UniformBasicId);
  uniformStatObj->SetActive(!stats.empty());
  for (int n = 1; n <= StatRowCount; ++n) {
    const bool isUsed = n <= stats.Count();
    PartAt(uniformStatObj, ToText(n))->SetActive(isUsed);
    if (!isUsed) continue;
    // The widgets are named from 1, the list counts from 0.
    const auto& stat = stats[n - 1];
    Layout::Need<Sprite>(*PartAt(uniformStatObj, Format("{0}/Icon", n)))->image =
        Common::GetUniformStatIcon(+stat->PositionType);
    Layout::Need<Label>(*PartAt(uniformStatObj, Format("{0}/Label", n)))->text =
        Format("{0}+{1}", SysMessageTableHelper::GetStatName(StatusType(stat->StatusType)), stat->UpStatusValue);
  }
  // Two stats give a back of 104.
  Layout::Need<Sprite>(*PartAt(uniformStatObj, "Back"))->size.y = StatRowHeight * static_cast<float>(stats.Count());
}

void UniformChooser::BodyTapClk(int index) {
  if (bodyType == E_BODY(index)) return;
  bodyType = E_BODY(index);
  CharModelSet();
}

void UniformChooser::TurnTo(Zez::HomeAway version) {
  AudioManager::Instance()->PlayUINormalClk();
  if (version == currentHomeAway) return;
  currentHomeAway = version;
  bg_Home->SetActive(version == Zez::HomeAway::Home);
  bg_Away->SetActive(version == Zez::HomeAway::Away);
  CharModelSet();
}

void UniformChooser::ApplyBtnClk() {
  AudioManager::Instance()->PlayUINormalClk();
  const int id = uniformDatas.at(currentUniformIdx)->UniformBasicId;
  if (id != WornUniform()) RequestUniformEquip(id);
}

void UniformChooser::ShowEquipped() {
  // The index is set to -1 while the old one is passed on, so that UniformSelect doesn't stop at
  // its equality check and refreshes the buttons and the worn marks.
  UniformSelect(std::exchange(currentUniformIdx, -1), false);
  modelUI->GetCharacterManager()->SetLobbyAni("UniformEquip");
}

void UniformChooser::BuyBtnClk() {
  AudioManager::Instance()->PlayUINormalClk();
  GoToShop();
}

void UniformChooser::GoToShop() {
  const bool isForHonor =
      UserData::Instance()->honorShopData->SellsUniform(uniformDatas.at(currentUniformIdx)->UniformBasicId);
  Common::MoveToShopPage(isForHonor ? E_TYPE_SHOPENTER::HONOR : E_TYPE_SHOPENTER::UNIFORM);
}
