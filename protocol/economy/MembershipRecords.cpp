/*
 * Picks a membership's texts by language and its mail title by id.
 */
#include "protocol/economy/MembershipRecords.h"

#include "protocol/economy/Translations.h"

namespace Zez {

// All eight arguments are Text, so a swapped pair would still compile and show the wrong language.
Text MembershipBasic::GetName(Language language) const {
  return PickTranslation(language, {NameKr, NameEn, NameJp, NameTw, NameEs, NameCn, NameDe, NameFr});
}

Text MembershipBasic::GetInfoPopUp(Language language) const {
  return PickTranslation(language, {InfoPopUpKr, InfoPopUpEn, InfoPopUpJp, InfoPopUpTw, InfoPopUpEs, InfoPopUpCn,
                                    InfoPopUpDe, InfoPopUpFr});
}

MailTitle MembershipBasic::GetMailTitle() const {
  // An id without a case, such as 901301 or the initial 0, gets the special title.
  switch (MembershipBasicId) {
    case 901302: return MailTitle::MembershipPremiumGemReward;
    case 901303: return MailTitle::MembershipGemPackedReward;
    case 901304: return MailTitle::MembershipAdPassReward;
    default: return MailTitle::MembershipSpecialReward;
  }
}

}  // namespace Zez
