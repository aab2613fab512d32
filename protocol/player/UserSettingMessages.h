// What the server keeps for the user's own game: its language, and how far the tutorial has come.
#pragma once

#include "protocol/core/AccountEnums.h"
#include "protocol/core/Protocol.h"

namespace ZezGame {

struct LanguageSetReq : Request<ProtocolId::LanguageSet, struct LanguageSetRes> {
  Zez::Language Language{};
  FIELDS_AFTER(Protocol, Language)
};

struct LanguageSetRes : Response<ProtocolId::LanguageSet> {};

struct TutorialStepChangeReq : Request<ProtocolId::TutorialStepChange, struct TutorialStepChangeRes> {
  int8_t Step{};
  FIELDS_AFTER(Protocol, Step)
};

struct TutorialStepChangeRes : Response<ProtocolId::TutorialStepChange> {
  int8_t Step{};
  FIELDS_AFTER(ProtocolRes, Step)
};

}  // namespace ZezGame
