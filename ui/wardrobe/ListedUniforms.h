// The uniforms that a list shows just now.
#pragma once

#include <vector>

#include "tables/Table.h"

namespace QuintaroTable {
struct Uniform;
}

// What the player owns first, and then by id.
std::vector<Row<QuintaroTable::Uniform>> ListedUniforms();
