// Counts the scene's objects by kind, each time that the game stands at the same place, to find what only ever grows.
// Pools that fill up grow too, but not again and again. Things in different places are of different kinds: so a page
// that is kept, and whose tabs each fill when they are first opened, is told from one that is made again.
#pragma once

#include <map>
#include <string>
#include <vector>

class SceneObject;

class Census {
 public:
  // Names a kind that has kept growing. Empty if there is none.
  std::string Take();

 private:
  struct Kind {
    std::string name;
    int count = 0, counted = 0;  // At the last census, and at this one.
    int rises = 0;               // Since it last fell.
  };

  void CountBelow(const SceneObject& object, size_t place);
  void Count(size_t place, const std::string& name, int count);

  std::map<size_t, Kind> kinds;  // By a hash of all that an object is in.
  std::vector<size_t> above;     // The hashes of the names on the way down.
};
