/*
 * Picks the texts of a pass offer in one language from the columns that the record holds for each.
 */
#include "protocol/economy/SuperPassRecords.h"

#include "protocol/economy/Translations.h"

namespace Zez {

// The list carries no language names, only positions, so its order is the contract with
// PickTranslation: Kr, En, Jp, Tw, Es, Cn, De, Fr. Swapping two entries compiles but shows the
// wrong language.
Text SuperPassPurchase::GetSuperPassName(Language language) const {
  return PickTranslation(language, {SuperPassNameKr, SuperPassNameEn, SuperPassNameJp, SuperPassNameTw, SuperPassNameEs,
                                    SuperPassNameCn, SuperPassNameDe, SuperPassNameFr});
}

// Must keep the same order as the names above.
Text SuperPassPurchase::GetSuperPassInfoPopUp(Language language) const {
  return PickTranslation(language,
                         {SuperPassInfoPopUpKr, SuperPassInfoPopUpEn, SuperPassInfoPopUpJp, SuperPassInfoPopUpTw,
                          SuperPassInfoPopUpEs, SuperPassInfoPopUpCn, SuperPassInfoPopUpDe, SuperPassInfoPopUpFr});
}

}  // namespace Zez
