#pragma once

namespace ZezBattle {
struct MatchTerms;
}

// Sets the match up as a battle server describes it. Throws for a start or a team that no match could have.
void SetUpMatch(const ZezBattle::MatchTerms& terms);
