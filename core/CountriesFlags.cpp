/*
 * Expands the country list that also makes the enum CountriesNames into a map, built once on the
 * first call.
 */
#include "core/CountriesFlags.h"

namespace CountriesFlags {

const Map<std::string, std::string>& countryCodes_NamesMapping() {
  static const Map<std::string, std::string> names{
#define COUNTRY(code, name) {#code, " " name},
#include "core/Countries.inc"
#undef COUNTRY
  };
  return names;
}

}  // namespace CountriesFlags
