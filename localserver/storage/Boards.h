// Score boards. The highest score is first; of two with the same, the lower id.
#pragma once

#include <vector>

#include "localserver/storage/Database.h"

namespace LocalServer {

struct Board {
  std::string name;
  int64_t period = 0;
};

struct BoardEntry {
  int64_t suid = 0;
  int64_t score = 0;

  bool operator==(const BoardEntry&) const = default;
};

class Boards {
 public:
  explicit Boards(Database& database) : database(database) {}
  static void MakeTable(Database& database);

  void Set(const Board& board, int64_t suid, int64_t score);
  // To what stands there, or to nothing.
  void Add(const Board& board, int64_t suid, int64_t points);
  void Remove(const Board& board, int64_t suid);
  void RemoveEverywhere(int64_t suid);

  // Nothing for one who is not on it.
  std::optional<int64_t> ScoreOf(const Board& board, int64_t suid) const;
  // From 1; 0 for one who is not on it.
  int Rank(const Board& board, int64_t suid) const;
  std::vector<BoardEntry> Top(const Board& board, int count) const;
  int Count(const Board& board) const;
  int CountAbove(const Board& board, int64_t score) const;

 private:
  Database& database;
};

}  // namespace LocalServer
