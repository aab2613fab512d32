// Counts the scene's objects by kind, each time that the game stands at the same place, to find what only ever grows.
// Pages that are kept and pools that fill up grow too, but not again and again.
#pragma once

#include <map>
#include <string>

class Census {
 public:
  // Names a kind that has kept growing. Empty if there is none.
  std::string Take();

 private:
  struct Kind {
    int count = 0;
    int rises = 0;  // Since it last fell.
  };

  std::map<std::string, Kind> kinds;
};
