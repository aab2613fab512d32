/*
 * Hands each place of the line-up its record from the team manager, batters and relievers by their
 * index from 0.
 */
#include "ui/clubleague/ClubTeamPlaces.h"

#include "ui/clubleague/ConfrontationLineUpUI.h"

void ClubLineUp::Fill(Layout& layout) { WIDGETS(batters, sp, rps) }

void ClubLineUp::Show() const {
  using namespace ConfrontationTeamManager;
  for (int i = 0; i < std::ssize(batters); ++i) batters[i]->Set(GetBatter(i));
  sp->Set(GetSP());
  for (int i = 0; i < std::ssize(rps); ++i) rps[i]->Set(GetRP(i));
}
