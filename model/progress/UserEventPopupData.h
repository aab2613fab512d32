// An announcement with a picture and a link, which the player may hide for the rest of the day.
#pragma once

#include "protocol/modes/NoticeMessages.h"

class Picture;

class UserEventPopupData : public Object {
 public:
  explicit UserEventPopupData(const ZezGame::EventPopupData& record)
      : id(record.Id), linkType(record.LinkType), link(record.Link) {}

  bool Viewable() const;
  void TodayDisable() const;
  void SetTexture(Ref<Picture> picture) { texture = std::move(picture); }

  int id;
  Zez::LinkType linkType;
  std::string link;
  Ref<Picture> texture;  // Whoever makes a viewable one fetches it.
};
