/*
 * Stores scores in one SQLite table, a row for each Suid, board and period, and answers questions
 * of rank by query. No score is held in memory, so undoing a database transaction needs no further
 * step here. The order is the higher score first and then the lower Suid; the index, Rank and Top
 * all rely on it and have to change together.
 */
#include "localserver/storage/Boards.h"

namespace LocalServer {

// The index holds every column again, so SQLite's own check finds a bad byte in either.
void Boards::MakeTable(Database& database) {
  // The key begins with the Suid, which lets RemoveEverywhere find a player's rows without a
  // board.
  database.Run(
      "CREATE TABLE IF NOT EXISTS scores (suid INTEGER, board TEXT, period INTEGER, score INTEGER, "
      "PRIMARY KEY (suid, board, period)) WITHOUT ROWID");
  database.Run("CREATE INDEX IF NOT EXISTS scores_by_rank ON scores (board, period, score DESC, suid)");
}

void Boards::Set(const Board& board, int64_t suid, int64_t score) {
  // The primary key makes this overwrite an earlier score instead of adding a second row.
  database.Run("REPLACE INTO scores VALUES (?, ?, ?, ?)", {suid, board.name, board.period, score});
}

void Boards::Add(const Board& board, int64_t suid, int64_t points) {
  // A missing score counts as 0, so the first Add also enters the player.
  Set(board, suid, ScoreOf(board, suid).value_or(0) + points);
}

void Boards::Remove(const Board& board, int64_t suid) {
  database.Run("DELETE FROM scores WHERE suid = ? AND board = ? AND period = ?", {suid, board.name, board.period});
}

void Boards::RemoveEverywhere(int64_t suid) { database.Run("DELETE FROM scores WHERE suid = ?", {suid}); }

std::optional<int64_t> Boards::ScoreOf(const Board& board, int64_t suid) const {
  return database.Number("SELECT score FROM scores WHERE suid = ? AND board = ? AND period = ?",
                         {suid, board.name, board.period});
}

int Boards::Rank(const Board& board, int64_t suid) const {
  const std::optional<int64_t> score = ScoreOf(board, suid);
  if (!score) return 0;
  // Those with a higher score, plus the equals up to and including this Suid. With 90 for Suid 5
  // and 80 for both 3 and 8, Suid 3 is second and Suid 8 third.
  return CountAbove(board, *score) +
         *database.Number("SELECT count(*) FROM scores WHERE board = ? AND period = ? AND score = ? AND suid <= ?",
                          {board.name, board.period, *score, suid});
}

std::vector<BoardEntry> Boards::Top(const Board& board, int count) const {
  std::vector<BoardEntry> top;
  // The count is raised to at least 0 because SQLite takes a negative LIMIT as no limit.
  database.Run("SELECT suid, score FROM scores WHERE board = ? AND period = ? ORDER BY score DESC, suid LIMIT ?",
               {board.name, board.period, int64_t(std::max(count, 0))}, [&](Database::Row row) {
                 top.push_back({row.Number(0), row.Number(1)});
               });
  return top;
}

int Boards::Count(const Board& board) const {
  // Without GROUP BY, count(*) gives one row even for an empty board, so there is a value to
  // dereference.
  return *database.Number("SELECT count(*) FROM scores WHERE board = ? AND period = ?", {board.name, board.period});
}

// Equals are left out, and the score need not be on the board.
int Boards::CountAbove(const Board& board, int64_t score) const {
  return *database.Number("SELECT count(*) FROM scores WHERE board = ? AND period = ? AND score > ?",
                          {board.name, board.period, score});
}

}  // namespace LocalServer
