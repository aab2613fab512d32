// Marks a base class whose Refs travel as [tag, record], so that a reader learns which class to make.
#pragma once

// Inside the base, which needs a virtual destructor. The name is the one that errors use. Refs to the derived
// classes still travel as bare records. Cases are added with UnionCase (engine/base/Type.h).
#define UNION(Base, name) \
  using UnionBase = Base; \
  static constexpr const char* UnionName = name;
