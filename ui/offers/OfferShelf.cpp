/*
 * Keeps the position the view had at creation, since later starts are reckoned from it and not
 * from wherever scrolling has left the view.
 */
#include "ui/offers/OfferShelf.h"

#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Spring.h"

SCREEN(OfferShelf, ShopCategory, WIDGETS(scView, grid, listItem))

void OfferShelf::OnCreate() { scrollPos = scView->object->position; }

void OfferShelf::SetScrolling(bool isLong, bool initPos) {
  scView->SetEnabled(isLong);
  const Vec3 start = isLong ? scrollPos - Widening(*scView) : scrollPos;
  // A long shelf stays where the player left it unless initPos is set.
  if (!isLong || initPos) Spring::Begin(scView->object, start, Spring::AtOnce);
}
