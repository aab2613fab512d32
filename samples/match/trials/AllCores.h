// Shares work among all cores, each in a process of its own with a started client.
#pragma once

#include <functional>
#include <thread>
#include <vector>

#include "engine/scene/App.h"
#include "samples/OwnProcess.h"
#include "samples/Stage.h"

// The sum of what the cores give. No App may stand when it starts.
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
  for (OwnProcess<Sum>& share : shares) sum += share.Result();
  return sum;
}
