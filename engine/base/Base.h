// What nearly every file uses. The build precompiles it; files still include what they need.
#pragma once

#include <algorithm>
#include <array>
#include <cmath>
#include <coroutine>
#include <cstdint>
#include <cstring>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/base/Action.h"
#include "engine/base/Bytes.h"
#include "engine/base/Enum.h"
#include "engine/base/Fields.h"
#include "engine/base/Geometry.h"
#include "engine/base/List.h"
#include "engine/base/Log.h"
#include "engine/base/Map.h"
#include "engine/base/Numbers.h"
#include "engine/base/Ref.h"
#include "engine/base/Text.h"
