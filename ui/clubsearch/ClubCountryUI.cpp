#include "ui/clubsearch/ClubCountryUI.h"

#include "app/common/Flags.h"
#include "core/CountriesFlags.h"
#include "engine/base/Strings.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"

SCREEN(ClubCountryUI, Screen, WIDGETS(clubContry, lb_Country))

void ClubCountryUI::Setting(std::string code) {
  country = std::move(code);
  const auto& names = CountriesFlags::countryCodes_NamesMapping();
  clubContry->picture = CountriesFlags::LoadFlagTexture(country);
  lb_Country->text = names.Contains(country) ? Trim(names[country]) : "";
}
