/*
 * The column for a batter, marked with his place in the field.
 */
#pragma once

#include "tables/CardEnums.h"
#include "ui/team/ChangePlayerItem.h"

class ChangeBatterItem : public ChangePlayerItem {
 public:
  void Set(const Ref<UserPlayerData>& batter, DefencePosition position);
};
