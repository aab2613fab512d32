// A benchmark program defines Measure() and prints its figures, one a line as "name: value".
#pragma once

#include <functional>
#include <string_view>

void Measure();

// The seconds that one call takes: the best of several timed rounds, since other programs only ever add to it.
double SecondsPerCall(const std::function<void()>& work);

void PrintFigure(std::string_view name, double value);
