// N positions of a record that no member holds: written as nil, skipped whatever they hold.
#pragma once

#include <cstdint>

template <uint32_t N>
struct Gap {};
