#include "ui/clubsearch/ClubCountryUI.h"

#include "app/common/Flags.h"
#include "core/CountriesFlags.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"

SCREEN(ClubCountryUI, Screen, WIDGETS(clubContry, lb_Country))

void ClubCountryUI::Setting(std::string code) {
  country = std::move(code);
  clubContry->picture = CountriesFlags::LoadFlagTexture(country);
  lb_Country->text = CountriesFlags::countryCodes_NamesMapping().Find(country);
}
