// The mailbox, on a server from which its mails can be claimed.
#include "core/ui/Open.h"
#include "engine/scene/Sample.h"
#include "samples/Stage.h"
#include "ui/inventory/MailBoxListPop.h"
#include "ui/inventory/UnlimitedConsumableApplyPopupUI.h"

SAMPLE(MailBoxListPop) {
  Stage::StartInLobby();
  Open<MailBoxListPop>();
}

SAMPLE(EmptyMailBox) {
  Stage::StartInLobby(Stage::Account::New);
  Open<MailBoxListPop>();
}

SAMPLE(UnlimitedConsumableApplyPopupUI) {
  Stage::Start();
  Open<UnlimitedConsumableApplyPopupUI>()->Setting(Zez::Item(Zez::ItemType::Consumable, 13, 1));
}
