// The mailbox, and the list of the storage.
#include "engine/base/Records.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Grant.h"
#include "protocol/economy/MailMessages.h"

namespace LocalServer {
namespace {

void ListMailbox(Call& call, const MailBoxListGetReq&, MailBoxListGetRes& answer) { answer.Mails = ListMails(call); }

// A mail for which there is no room stays as it is, and brings no reward. Granted, it would only come back as a new
// one.
void ReceiveMail(Call& call, const MailBoxReceiveReq& request, MailBoxReceiveRes& answer) {
  const auto& mails = call.account->Kept<Inbox>()->Mails.All;
  const Ref<MailItem> mail = mails.Find([&](const Ref<MailItem>& one) { return one->Seq == request.Seq; });
  const bool holdsTickets = mail && mail->Item->Type == ItemType::QuickDeliveryTicket;
  if (holdsTickets && RoomForExpressTickets(call) == 0) return;
  answer.Reward = Grant(call, {TakeMail(call, request.Seq)});
}

void ReceiveListedMails(Call& call, const MailBoxReceiveAllReq&, MailBoxReceiveAllRes& answer) {
  List<Prize> prizes;
  int room = RoomForExpressTickets(call);
  for (const Ref<MailItem>& mail : ListMails(call)) {
    if (mail->Item->Type == ItemType::QuickDeliveryTicket) {
      if (room < 1) continue;
      room -= mail->Item->Count;
    }
    prizes.Add(TakeMail(call, mail->Seq));
  }
  answer.Reward = Grant(call, prizes);
}

// Copies: what the same request grants afterwards must not show in them.
void ListStorage(Call& call, const StorageListGetReq&, StorageListGetRes& answer) {
  const auto storage = call.account->Kept<Storage>();
  for (const Ref<Item>& stack : storage->Stacks) answer.Items.Add(Clone(stack));
  for (const Ref<MailItem>& entry : storage->Sealed.All) answer.MailItems.Add(Clone(entry));
}

SERVE(ListMailbox, ReceiveMail, ReceiveListedMails, ListStorage)

}  // namespace
}  // namespace LocalServer
