// Keeps book of what an account gets and spends: of each currency in all, and of each habit's gold, gems and XP for the
// minutes that it takes. What it had when the book was opened is no income.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "protocol/records/Item.h"

class Ledger {
 public:
  // Looks at the account each frame from now on, as long as this App runs.
  void Open();
  // What is noted from now on comes from that.
  void TurnTo(const std::string& newHabit) { habit = newHabit; }

  // A line for each currency, and one for each habit.
  std::vector<std::string> Balance() const;

 private:
  friend class Bookkeeper;
  struct Flow {
    int64_t came = 0, went = 0, has = 0;
  };
  struct Gauge {
    int xp = 0, copies = 0;
  };
  struct Wage {
    double minutes = 0;
    std::map<std::string, int64_t> earned;
  };

  void Look();
  void Note(const std::string& currency, int64_t has);
  void NoteStorage(const List<Ref<Zez::Item>>& items);
  void NoteXp();

  std::map<std::string, Flow> currencies;
  std::map<std::string, Wage> wages;
  std::map<int, Gauge> gauges;  // By card.
  std::string habit;
  bool isNew = true;
  double lastMinutes = 0;
};
