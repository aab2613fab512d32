/*
 * Picks a package's name by language; the list keeps the language order that MembershipBasic uses
 * too.
 */
#include "protocol/economy/PackageRecords.h"

#include "protocol/economy/Translations.h"

namespace Zez {

Text PackageBasic::GetPackageName(Language language) const {
  return PickTranslation(language, {PackageNameKr, PackageNameEn, PackageNameJp, PackageNameTw, PackageNameEs,
                                    PackageNameCn, PackageNameDe, PackageNameFr});
}

}  // namespace Zez
