/*
 * Reduces Google Benchmark to a single number. SecondsPerCall registers the work, runs it in
 * repetitions and hands the results to a reporter that keeps the fastest repetition's mean time
 * instead of printing. main leaves the measuring to the program's Measure().
 */
#include "tools/bench/Bench.h"

#include <benchmark/benchmark.h>

#include <algorithm>
#include <cstdio>
#include <limits>

namespace {

struct BestRound : benchmark::BenchmarkReporter {
  bool ReportContext(const Context&) override { return true; }
  void ReportRuns(const std::vector<Run>& runs) override {
    for (const Run& run : runs) {
      if (run.run_type == Run::RT_Iteration) seconds = std::min(seconds, run.real_accumulated_time / run.iterations);
    }
  }

  double seconds = std::numeric_limits<double>::infinity();
};

}  // namespace

double SecondsPerCall(const std::function<void()>& work) {
  auto rounds = [&](benchmark::State& state) {
    for (auto _ : state) work();
  };
  benchmark::RegisterBenchmark("work", rounds)->MinTime(0.05)->Repetitions(9);
  BestRound best;
  benchmark::RunSpecifiedBenchmarks(&best);
  // The registry is global: without this, the next call would run this work again.
  benchmark::ClearRegisteredBenchmarks();
  return best.seconds;
}

void PrintFigure(std::string_view name, double value) {
  std::printf("%.*s: %.4g\n", static_cast<int>(name.size()), name.data(), value);
}

int main(int argumentCount, char** arguments) {
  benchmark::Initialize(&argumentCount, arguments);
  Measure();
}
