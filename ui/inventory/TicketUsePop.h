// Spends a ticket of the storage on one more game of a challenge that is played with tickets.
#pragma once

#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"
#include "protocol/core/ItemEnums.h"

class Button;

namespace ZezGame {
struct StorageItemUseRes;
}

class TicketUsePop : public Screen {
 public:
  // Runs after the use.
  void SetOkCallback(const Action<>& callback) { okcallback = callback; }

 protected:
  // The games that are left.
  struct Entries {
    int& count;
    int max;
  };

  void Fill(Layout& layout) override;
  void OnStart() override;

  virtual Zez::ItemType Ticket() const = 0;
  virtual Entries Left() const = 0;

 private:
  void OnClickUse();
  void RcvStorageItemUse(Ref<ZezGame::StorageItemUseRes> answer);

  Ref<Button> btn;
  Held<> okcallback{this};
};

class PomTicketUsePopup : public TicketUsePop {
 private:
  Zez::ItemType Ticket() const override { return Zez::ItemType::POMTicket; }
  Entries Left() const override;
};

class SituationTicketUsePop : public TicketUsePop {
 private:
  Zez::ItemType Ticket() const override { return Zez::ItemType::SituationTrainingTicket; }
  Entries Left() const override;
};
