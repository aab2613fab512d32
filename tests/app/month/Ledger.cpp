/*
 * Keeps the books by comparing balances from frame to frame, so no habit has to report what it
 * earned. A component on an object that outlives scene changes calls Look late in each frame. Look
 * books the time to the current habit, then hands each balance to Note and the cards to NoteXp,
 * which book the differences. The first look after Open only sets the starting point.
 */
#include "tests/app/month/Ledger.h"

#include "engine/base/Format.h"
#include "engine/scene/Component.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "model/cards/UserPlayerData.h"
#include "model/progress/UserStorageData.h"
#include "model/team/UserTeamData.h"
#include "tables/TableManager.h"
#include "tables/cards/GrowthTables.h"

// Holds a plain pointer, so the ledger must outlive this object.
class Bookkeeper : public Component {
 public:
  Ledger* ledger = nullptr;

 private:
  void OnLateFrame() override { ledger->Look(); }
};

void Ledger::Open() {
  const Ref<SceneObject> desk = SceneObject::Make("Bookkeeper");
  desk->KeepAcrossScenes();
  desk->Add<Bookkeeper>()->ledger = this;
  // Totals stay when the book is opened again after a restart; only the next look is kept from
  // counting as income. With lastMinutes at 0, that look books all of realTime so far to the
  // current habit.
  isNew = true;
  lastMinutes = 0;
}

void Ledger::Look() {
  const UserData& user = *UserData::Instance();
  const double minutes = App::Current().clock.realTime.TotalMinutes();
  wages[habit].minutes += minutes - lastMinutes;
  lastMinutes = minutes;

  Note("Gold", user.money->GetTotalGold());
  Note("Gem", user.money->GetTotalGem());
  Note("Clover", user.money->GetClover());
  Note("HonorPoint", user.HonorPoint);
  if (!user.userStorageData->Items.IsAbsent()) NoteStorage(user.userStorageData->Items);
  NoteXp();
  isNew = false;
}

void Ledger::NoteStorage(const List<Ref<Zez::Item>>& items) {
  std::map<std::string, int64_t> stored;
  // An item that is used up may be missing from the list. Starting known names at 0 lets Note see
  // that they went.
  for (const auto& [name, flow] : currencies) {
    if (name.starts_with("stored ")) stored[name] = 0;
  }
  for (const auto& item : items) stored["stored " + ToText(item->Type)] += item->Count;
  for (const auto& [name, count] : stored) Note(name, count);
}

void Ledger::Note(const std::string& currency, int64_t has) {
  Flow& flow = currencies[currency];
  // From 300 to 500, 200 came and the habit earned 200. Back to 300, 200 went, but the habit's
  // earnings stay.
  const int64_t change = has - std::exchange(flow.has, has);
  if (isNew || change == 0) return;
  if (change > 0) wages[habit].earned[currency] += change;
  (change > 0 ? flow.came : flow.went) += std::abs(change);
}

// Each full gauge becomes a copy.
void Ledger::NoteXp() {
  for (const auto& card : UserData::Instance()->team->AllPlayers()) {
    Gauge& gauge = gauges[card->basicId];
    const int gained = card->xp - std::exchange(gauge.xp, card->xp);
    const int copies = card->count - std::exchange(gauge.copies, card->count);
    if (isNew || gained == 0) continue;
    // A filled gauge starts over, so its size is added back for each new copy. From 80 XP to 10
    // with one more copy and a gauge of 100, the gain is -70 + 100 = 30. Copies that were spent
    // count as 0.
    wages[habit].earned["XP"] += gained + std::max(copies, 0) * Tables().playerXpTable.GetMaxXP(+card->rarity);
  }
}

std::vector<std::string> Ledger::Balance() const {
  std::vector<std::string> lines;
  for (const auto& [name, flow] : currencies)
    lines.push_back(Format("{0}: {1:n0} came, {2:n0} went, {3:n0} are left", name, flow.came, flow.went, flow.has));
  for (const auto& [name, wage] : wages) {
    // The rate divides by at least 0.1 minutes, so a habit that took no time does not divide by
    // zero.
    std::string& line = lines.emplace_back(Format("{0}: {1:F1} minutes", name, wage.minutes));
    for (const auto& [currency, earned] : wage.earned)
      line += Format(", {0} {1:n0} ({2:F1} a minute)", currency, earned, earned / std::max(wage.minutes, 0.1));
  }
  return lines;
}
