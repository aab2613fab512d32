// Names that only one may have: nicknames, club names. Each kind is a world of its own. They are compared byte by byte,
// so whoever wants case not to count gives them folded.
#pragma once

#include "localserver/storage/Database.h"

namespace LocalServer {

class Names {
 public:
  explicit Names(Database& database) : database(database) {}
  static void MakeTable(Database& database);

  // In place of the owner's earlier name. False, and nothing changes, when another has it.
  [[nodiscard]] bool Claim(std::string_view kind, std::string_view name, int64_t owner);
  // Beside those that the owner has. Throws when it is taken.
  void Add(std::string_view kind, std::string_view name, int64_t owner);
  // 0 when nobody has it.
  int64_t Owner(std::string_view kind, std::string_view name) const;
  void Release(std::string_view kind, int64_t owner);
  // Of every kind but one.
  void ReleaseAllBut(std::string_view kind, int64_t owner);

 private:
  Database& database;
};

}  // namespace LocalServer
