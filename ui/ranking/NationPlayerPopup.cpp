/*
 * Fills a popup for one country, with its flag and name above, and below them the managers from an
 * answer that the caller has already fetched.
 */
#include "ui/ranking/NationPlayerPopup.h"

#include "core/CountriesFlags.h"
#include "core/ui/Open.h"
#include "engine/widgets/Label.h"
#include "protocol/league/RankingMessages.h"
#include "ui/common/PhotoUI.h"
#include "ui/ranking/RankListUI.h"

SCREEN(NationPlayerPopup, Screen, WIDGETS(photoUI, lb_Nation, list))
SCREEN_PATH(NationPlayerPopup, "UI/Prefabs/ranking/NationalPlayerListPopupUI")

void NationPlayerPopup::Init(const ZezGame::NationalUserListGetRes& answer, const std::string& country) {
  photoUI->SetFlag(country);
  lb_Nation->text = CountriesFlags::countryCodes_NamesMapping().Find(country);
  list->UpdateUI(answer);
}
