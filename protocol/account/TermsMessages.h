// The terms of service: which documents there are, and which of them the user accepts.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "engine/base/Text.h"
#include "protocol/core/AccountEnums.h"
#include "protocol/core/Protocol.h"

namespace ZezGame {

struct Terms {
  int32_t Kind{};  // from 1; as it comes from the server, so check it before using it as a position
  int32_t Version{};
  Text Title;
  Text Content;  // a web address, or the text itself
  bool IsRequired{};
  bool IsConfirmed{};  // this version was accepted before
  FIELDS(Kind, Version, Title, Content, IsRequired, IsConfirmed)
};

// One accepted document.
struct TermsKindVersion {
  int32_t Kind{};
  int32_t Version{};
  FIELDS(Kind, Version)
};

// The documents before sign-in.
struct TermsListAllReq : Request<ProtocolId::TermsListAll, struct TermsListAllRes> {
  Zez::Language Language{};
  Zez::PublisherType Publisher{};
  FIELDS_AFTER(Protocol, Language, Publisher)
};

struct TermsListAllRes : Response<ProtocolId::TermsListAll> {
  ::List<Ref<Terms>> List;
  int32_t AgeToCheck{};  // in years; 0 or less means no age check
  FIELDS_AFTER(ProtocolRes, List, AgeToCheck)
};

// The documents after sign-in, with what this account has accepted.
struct TermsListReq : Request<ProtocolId::TermsList, struct TermsListRes> {
  Zez::Language Language{};
  Zez::PublisherType Publisher{};
  FIELDS_AFTER(Protocol, Language, Publisher)
};

struct TermsListRes : Response<ProtocolId::TermsList> {
  ::List<Ref<Terms>> List;
  Zez::AgeCheckState AgeCheckState{};
  int32_t AgeToCheck{};
  FIELDS_AFTER(ProtocolRes, List, AgeCheckState, AgeToCheck)
};

struct TermsConfirmReq : Request<ProtocolId::TermsConfirm, struct TermsConfirmRes> {
  List<Ref<TermsKindVersion>> Confirms;
  int8_t Publisher{};
  bool OverYearsOld{};
  Text Email;  // a parent's, for consent
  FIELDS_AFTER(Protocol, Confirms, Publisher, OverYearsOld, Email)
};

struct TermsConfirmRes : Response<ProtocolId::TermsConfirm> {};

}  // namespace ZezGame
