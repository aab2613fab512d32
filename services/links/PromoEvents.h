// Not called by the game.
// Shows the server's promotions one after the other, in the caller's window. The player may hide them until midnight.
#pragma once

#include <string>

#include "engine/base/Action.h"
#include "engine/base/List.h"

namespace ZezGame {
struct EventItem;
}

namespace Vastel::PromoEvents {

using OnCloseWindow = Action<bool /*doNotShowAgainToday*/>;
using OnOpenPromoEventWindow = Action<std::string /*imageUrl*/, std::string /*destUrl*/, OnCloseWindow>;
using OnFinishedDelegate = Action<>;

// Finishes quietly when they are hidden, when there are none, and when the server refuses or does not answer.
void CheckPromoEvents(OnOpenPromoEventWindow onOpenPromoEventWindow, OnFinishedDelegate onFinished);
void ShowEvents(List<Ref<ZezGame::EventItem>> events, int eventIndex, OnOpenPromoEventWindow onOpenPromoEventWindow,
                OnFinishedDelegate onFinished);

}  // namespace Vastel::PromoEvents
