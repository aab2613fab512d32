// What an account has beside its wallet. Features read these records; things come in by Grant and go out by Pay.
#pragma once

#include "localserver/rules/Prize.h"
#include "protocol/records/Player.h"

namespace LocalServer {

// Boxes and limits grow with it.
struct Career {
  static constexpr char KeptAs[] = "Career";

  UserClass Class = UserClass::Rookie;
  LeagueGrade Grade = LeagueGrade::Bronze1;
  FIELDS(Class, Grade)
};

struct Collection {
  static constexpr char KeptAs[] = "Collection";

  // Absent for a card that the account never had. One whose copies are used up stays.
  Ref<Player> Find(int basicId) const;

  List<Ref<Batter>> Batters;
  List<Ref<Pitcher>> Pitchers;
  FIELDS(Batters, Pitchers)
};

// Star pieces were numbered otherwise once, and older records still name them so.
void RenumberPiece(Item& item);

// What is owned once or not at all, by basic id. A card's own costume is not listed.
struct Locker {
  static constexpr char KeptAs[] = "Locker";

  List<int32_t> Uniforms;
  List<int32_t> Costumes;
  List<int32_t> Shifts;
  List<int32_t> Emoticons;  // No item stands for one.
  FIELDS(Uniforms, Costumes, Shifts, Emoticons)
};

// Entries that requests name by their Seq, the oldest first.
struct Entries {
  // Gives the entry as the client is told it.
  Ref<MailItem> Add(const Prize& prize, DateTime now, MailTitle title = MailTitle::Normal, Text body = {});
  // Absent when there is none.
  Ref<MailItem> Remove(int64_t seq);

  List<Ref<MailItem>> All;
  int64_t LastSeq{};
  FIELDS(All, LastSeq)
};

struct Storage {
  static constexpr char KeptAs[] = "Storage";

  int32_t CountOf(ItemType type, int32_t basicId) const;
  // A stack that runs out is gone.
  void Change(ItemType type, int32_t basicId, int32_t by);
  void OnRead();

  List<Ref<Item>> Stacks;  // Tickets, star pieces, consumables.
  Entries Sealed;          // Boxes, packs, choices.
  int32_t HonorPoints{};
  Map<int32_t, DateTime> UnlimitedUntil;  // By the consumable that is free to use until then.
  FIELDS(Stacks, Sealed, HonorPoints, UnlimitedUntil)
};

struct Inbox {
  static constexpr char KeptAs[] = "Inbox";

  void OnRead();

  Entries Mails;  // With those that have expired: see ListMails.
  FIELDS(Mails)
};

// The oldest that have not expired, with the time that they have left.
List<Ref<MailItem>> ListMails(Call& call);
// Only Grant calls this. It gives the mail as it would be listed.
Ref<MailItem> SendMail(Call& call, const Prize& prize, MailTitle title, Text body);

// Each removes an entry and gives what it held, for Grant or Open, or refuses.
Prize TakeMail(Call& call, int64_t seq);
Prize TakeFromStorage(Call& call, int64_t seq);

}  // namespace LocalServer
