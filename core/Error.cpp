/*
 * Logs a failure with the number of its code and, if asked, then quits the App.
 */
#include "core/Error.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/App.h"

void Error::Log(ErrorCode code, std::string_view message, bool quit) {
  ::Log::Error(Format("[ErrCode: {0}] {1}", +code, message.empty() ? ToText(code) : std::string(message)));
  if (quit) App::Current().Quit();
}
