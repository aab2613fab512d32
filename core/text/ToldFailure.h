// A failure whose cause a player can read in every language.
#pragma once

#include "core/text/TextManager.h"
#include "engine/base/Failure.h"

struct ToldFailure : Failure {
  // `why` is for logs. The cause's text may hold `detail`.
  ToldFailure(const std::string& why, Vastel::StringTag cause, std::string detail)
      : Failure(why), cause(cause), detail(std::move(detail)) {}

  Vastel::StringTag cause;
  std::string detail;
};
