// Uniforms and costumes, and the stats that they add.
#pragma once

#include "tables/Table.h"

namespace QuintaroTable {

struct CostumeBasic {
  FIELDS()
};

struct CostumeStatus {
  FIELDS()
};

struct Uniform {
  FIELDS()
};

struct UniformStatus {
  FIELDS()
};

}  // namespace QuintaroTable
