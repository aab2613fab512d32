/*
 * Registers both setting requests; each request type names its own answer.
 */
#include "protocol/player/UserSettingMessages.h"

#include "protocol/core/Messages.h"

namespace ZezGame {

REGISTER_MESSAGES(LanguageSetReq, TutorialStepChangeReq)

}  // namespace ZezGame
