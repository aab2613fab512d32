// For macros that define a variable only for what its initialiser does, such as a registration.
#pragma once

#define UNIQUE_NAME(stem) UNIQUE_NAME_NUMBERED(stem, __COUNTER__)
#define UNIQUE_NAME_NUMBERED(stem, number) UNIQUE_NAME_JOINED(stem, number)
#define UNIQUE_NAME_JOINED(stem, number) stem##number

// Makes a call that gives a bool before main begins.
#define AT_START(...) [[maybe_unused]] static const bool UNIQUE_NAME(atStart) = __VA_ARGS__;
