// SHA-256, by which a long random secret can be recognised without being kept. Not for what people choose themselves.
#pragma once

#include <string>

#include "engine/base/Bytes.h"

// In hexadecimal.
std::string Fingerprint(ByteView bytes);
