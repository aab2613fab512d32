// The name of a class as its source spells it: "Zez::Batter".
#pragma once

#include <string>
#include <typeinfo>

std::string TypeName(const std::type_info& type);
