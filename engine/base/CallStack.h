// Where an exception was thrown, whoever threw it.
#pragma once

#include <string>
#include <vector>

namespace CallStack {

// The calls that led to this thread's latest throw, innermost first.
std::vector<void*> OfLastThrow();

// One indented "file:line:column" a line, each after a line break. It asks an outside program, so it is slow.
std::string Describe(const std::vector<void*>& calls);

}  // namespace CallStack
