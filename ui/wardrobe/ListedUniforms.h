// The uniforms that a list shows, each with what the player owns first, and then by id.
#pragma once

#include <vector>

#include "tables/Table.h"

namespace QuintaroTable {
struct Uniform;
}

// What is owned or on sale just now.
std::vector<Row<QuintaroTable::Uniform>> ListedUniforms();
std::vector<Row<QuintaroTable::Uniform>> AllUniforms();
