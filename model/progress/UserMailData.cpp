/*
 * Wraps delivered mails with timers and keeps at most MAX_MAIL_COUNT of them.
 */
#include "model/progress/UserMailData.h"

#include "model/account/AccountChange.h"

void UserMailData::SetMailList(const List<Ref<Zez::MailItem>>& mails) {
  mailDatas.clear();
  mailIsFull = false;
  AddMailDatas(mails);
}

void UserMailData::AddMailDatas(const List<Ref<Zez::MailItem>>& mails) {
  if (mails.empty()) return;
  for (const Ref<Zez::MailItem>& mail : mails) mailDatas.push_back(New<MailData>(mail));
  // The flag has to be set before the cut: 95 held and 10 more make 105, so it turns true and the
  // last five go. Exactly 100 is not full.
  mailIsFull = mailDatas.size() > MAX_MAIL_COUNT;
  if (mailIsFull) mailDatas.resize(MAX_MAIL_COUNT);
  (*accountChanged)(AccountChange::Mail);
}

void UserMailData::RemoveMailData(int64_t seq) {
  std::erase_if(mailDatas, [seq](const Ref<MailData>& mail) { return mail->MailBox->Seq == seq; });
}
