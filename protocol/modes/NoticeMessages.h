// What the operators announce: event popups, the notice page and promotions.
#pragma once

#include "engine/base/Fields.h"
#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "protocol/core/AccountEnums.h"
#include "protocol/core/Protocol.h"

namespace ZezGame {

struct EventPopupData {
  int32_t Id{};
  Zez::LinkType LinkType{};  // where its button leads
  Text Link;
  Text Texture;  // the web address of its picture
  FIELDS(Id, LinkType, Link, Texture)
};

// A promotion.
struct EventItem {
  Text Image;  // a web address
  Text Uri;    // where the picture leads
  DateTime StartTime;
  DateTime EndTime;
  FIELDS(Image, Uri, StartTime, EndTime)
};

struct EventPopupCheckReq : Request<ProtocolId::EventPopupCheck, struct EventPopupCheckRes> {
  Text Language;  // a member name of Zez::Language
  FIELDS_AFTER(Protocol, Language)
};

struct EventPopupCheckRes : Response<ProtocolId::EventPopupCheck> {
  List<Ref<EventPopupData>> EventPopups;
  bool IsChineseIp{};
  FIELDS_AFTER(ProtocolRes, EventPopups, IsChineseIp)
};

struct NoticeReq : Request<ProtocolId::Notice, struct NoticeRes> {
  Text Lang;  // a member name of Zez::Language
  FIELDS_AFTER(Protocol, Lang)
};

struct NoticeRes : Response<ProtocolId::Notice> {
  Text Url;  // empty when there is no notice
  DateTime UpdateTime;
  FIELDS_AFTER(ProtocolRes, Url, UpdateTime)
};

struct EventListReq : Request<ProtocolId::EventList, struct EventListRes> {};

struct EventListRes : Response<ProtocolId::EventList> {
  List<Ref<EventItem>> Events;
  FIELDS_AFTER(ProtocolRes, Events)
};

}  // namespace ZezGame
