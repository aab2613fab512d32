// The game's page in the phone's store.
#pragma once

namespace Common {

void OpenStorePage();

}  // namespace Common
