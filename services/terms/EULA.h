// The terms check: asks the server which terms the player must accept, has the game show them, and sends the answer.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Action.h"
#include "engine/base/Enum.h"
#include "engine/base/List.h"
#include "engine/base/Text.h"
#include "engine/scene/App.h"

namespace ZezGame {
struct Terms;
}

namespace Vastel::EULA {

ENUM(EULAResult, int32_t, OK, ParentalConsent, Failed)

// Which of the three terms are accepted, whether the player is over the age limit, and a parent's address or none.
using OnConfirmEULA = Action<bool, bool, bool, bool, Text>;
// titles, contents, isChecked, checkAge, ageYears, onConfirm
using OnOpenEULADialog = Action<const std::vector<std::string>&, const std::vector<std::string>&,
                                const std::vector<bool>&, bool, int, OnConfirmEULA>;
using OnFinishedEULADelegate = Action<EULAResult>;
using OnParentalConsentVerifyFinished = Action<bool>;

// The age limit that the server named; 0 until it has.
inline PerApp<int> ageYears;

// Called before sign-in and again after it. A new player accepts before, and that is sent after. A player who has an
// account is only asked after: before sign-in the result is then OK, inside the call.
void CheckEULA(OnOpenEULADialog onOpenDialog, OnFinishedEULADelegate onFinished, bool isLoginFinished);
void VerifyParentalConsentCode(const std::string& verifyCode, OnParentalConsentVerifyFinished onFinished);
// True when none of the required terms is still unconfirmed.
bool IsNotRequiredEULA(const List<Ref<ZezGame::Terms>>& list);

}  // namespace Vastel::EULA
