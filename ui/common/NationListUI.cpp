/*
 * Lists the countries and keeps the choice as an index into them. The rows are drawn from copies
 * that are marked on request, so a tap only has to move the index, refresh the list and run the
 * action.
 */
#include "ui/common/NationListUI.h"

#include "app/common/Flags.h"
#include "core/AudioManager.h"
#include "core/CountriesFlags.h"
#include "core/widgets/scroll/ReuseScrollView.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"

using namespace CustomReuseScroll;

SCREEN(NationListItem, ReuseScrollItem, WIDGETS(tx_Icon, lb_Name, sp_Frame))
SCREEN(NationListUI, Screen, WIDGETS(reuseView) SETTINGS(firstRow, rowStep))

void NationListItem::UpdateItem(int idx, const Ref<ScrollItemLink>& link) {
  ReuseScrollItem::UpdateItem(idx, link);
  const auto nation = Data<NationData>();
  tx_Icon->picture = CountriesFlags::LoadFlagTexture(nation.key);
  lb_Name->text = nation.name;
  sp_Frame->SetActive(nation.check);
}

void NationListUI::SetList(std::string_view country, Action<> changed) {
  chosen = std::move(changed);
  for (const auto& [code, name] : CountriesFlags::countryCodes_NamesMapping()) {
    // Read before the entry is added, so it is the entry's own index: 2 for the third country.
    // Without a match it stays at -1.
    if (code == country) selectedIdx = std::ssize(nationDatas);
    nationDatas.push_back({code, name});
  }

  auto nationAt = [this](int index) { return GetScrollPictureData(index); };
  const Action<int> tapped{this, &NationListUI::NationClk};
  reuseView->SetReuseDataGetter(0, New<ScrollItemLinkData<NationData>>(nationAt, tapped));
  reuseView->Initialize(ReuseDataGropVertical(firstRow, rowStep, 1, std::ssize(nationDatas)).GetReuseDataList());
  reuseView->MoveScrollFromIdx(selectedIdx, false);
}

NationData NationListUI::GetScrollPictureData(int idx) const {
  NationData nation = nationDatas.at(idx);
  // Worked out at each read, so the stored entries need no unmarking when the choice moves.
  nation.check = idx == selectedIdx;
  return nation;
}

void NationListUI::NationClk(int idx) {
  AudioManager::Instance()->PlayUINormalClk();
  // Tapping the chosen country again makes the sound but does not run the action.
  if (idx == selectedIdx) return;
  // Set before the refresh and the action, which both have to see the new choice.
  selectedIdx = idx;
  reuseView->UpdateList(false);
  chosen();
}
