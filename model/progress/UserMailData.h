// Not called by the game: RemoveMailData.
// The mailbox.
#pragma once

#include <vector>

#include "core/RemainTime.h"
#include "protocol/records/Item.h"

struct MailData {
  explicit MailData(const Ref<Zez::MailItem>& mail)
      : MailBox(mail), RemainTime(New<::RemainTime>(mail->RemainTime.value_or(TimeSpan()))) {}

  Ref<Zez::MailItem> MailBox;
  Ref<::RemainTime> RemainTime;  // Zero for one that is kept for ever.
};

class UserMailData {
 public:
  static constexpr size_t MAX_MAIL_COUNT = 100;

  void SetMailList(const List<Ref<Zez::MailItem>>& mails);
  void AddMailDatas(const List<Ref<Zez::MailItem>>& mails);
  void RemoveMailData(int64_t seq);
  void ClearMailList() { mailDatas.clear(); }

  std::vector<Ref<MailData>> mailDatas;
  bool mailIsFull = false;  // The last delivery had more than fit. The rest is still on the server.
};
