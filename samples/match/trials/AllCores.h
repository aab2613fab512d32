// Shares work among all cores, each in a process of its own with a started client.
#pragma once

#include <algorithm>
#include <array>
#include <bit>
#include <functional>
#include <thread>
#include <vector>

#include "engine/scene/App.h"
#include "samples/OwnProcess.h"
#include "samples/Stage.h"

// Adds two books member by member. They hold doubles and nothing else.
template <class Book>
void AddUp(Book& sum, const Book& more) {
  using Counts = std::array<double, sizeof(Book) / sizeof(double)>;
  Counts counts = std::bit_cast<Counts>(sum);
  std::ranges::transform(counts, std::bit_cast<Counts>(more), counts.begin(), std::plus());
  sum = std::bit_cast<Book>(counts);
}

// The sum of the books that the cores give. No App may stand when it starts.
template <class Sum>
Sum OnAllCores(const std::function<Sum(int core, int cores)>& work) {
  const int cores = static_cast<int>(std::thread::hardware_concurrency());
  std::vector<OwnProcess<Sum>> shares;
  shares.reserve(cores);
  for (int core = 0; core < cores; ++core) {
    shares.emplace_back([&] {
      App app;
      App::Enter in(app);
      Stage::StartClient();
      return work(core, cores);
    });
  }
  Sum sum;
  for (OwnProcess<Sum>& share : shares) AddUp(sum, share.Result());
  return sum;
}
