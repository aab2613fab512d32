// The rules of baseball, written apart from the match so that they are a second opinion on it. Each function gives what
// was broken, in words.
#pragma once

#include <string>
#include <vector>

class GameManager;
struct TurnRecord;

namespace Rulebook {

std::vector<std::string> JudgeTurn(const TurnRecord& turn);
// Of a whole ninth inning.
std::vector<std::string> JudgeResult(const GameManager& game);
// Enough to set it up again.
std::string Describe(const TurnRecord& turn);

}  // namespace Rulebook
