// Puts a player of the line-up beside a replacement. The two can be exchanged, grown, renamed and dressed.
#pragma once

#include "engine/scene/Screen.h"

class UserPlayerData;

class PlayerChangePop : public Screen {
 public:
  // For a player of the line-up: the other side lists who could come in.
  void SetPopList(const Ref<UserPlayerData>& player);
  // For any other: the other side is whom that card would replace.
  void SetPopTarget(const Ref<UserPlayerData>& target);
};
