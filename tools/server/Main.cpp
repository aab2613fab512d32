// server [--listen ADDRESS] [--port NUMBER] [--data FOLDER]
// Runs the local server alone, until it is interrupted.
#include <chrono>
#include <csignal>
#include <iostream>
#include <thread>

#include "core/settings/ResourceManager.h"
#include "engine/base/Format.h"
#include "engine/device/Locale.h"
#include "engine/scene/App.h"
#include "engine/transport/Network.h"
#include "engine/transport/RealCarrier.h"
#include "localserver/Alone.h"
#include "tables/TableManager.h"

namespace {

constexpr char Usage[] =
    "Usage: server [--listen ADDRESS] [--port NUMBER] [--data FOLDER]\n"
    "  --listen  an address of this machine, or 0.0.0.0 for all; without it, only this machine can play\n"
    "  --port    without it, 8400; matches use the next one; 0 takes free ones\n"
    "  --data    where the accounts are kept; without it, they last as long as the program\n";
constexpr std::chrono::milliseconds Rest(5);

struct Arguments {
  std::string address = "127.0.0.1";
  int port = 8400;
  std::string dataFolder;
};

volatile std::sig_atomic_t interrupted = false;

std::optional<Arguments> Parse(const std::vector<std::string>& words) {
  Arguments arguments;
  if (words.size() % 2 != 0) return std::nullopt;
  for (size_t i = 0; i < words.size(); i += 2) {
    if (words[i] == "--port") {
      arguments.port = ParseInt(words[i + 1]).value_or(-1);
    } else if (words[i] == "--listen") {
      arguments.address = words[i + 1];
    } else if (words[i] == "--data") {
      arguments.dataFolder = words[i + 1];
    } else {
      return std::nullopt;
    }
  }
  if (arguments.port < 0 || arguments.port > UINT16_MAX) return std::nullopt;
  return arguments;
}

void LoadTables() {
  const std::string pack = ResourceManager::MainPack;
  ResourceManager::Instance()->aabBundles.Set(pack, New<AssetBundle>(AssetBundle{pack}));
  TableManager::Instance()->Load();
}

void RunFrames(App& app) {
  using namespace std::chrono;
  for (auto last = steady_clock::now(); !interrupted; std::this_thread::sleep_for(Rest)) {
    const auto now = steady_clock::now();
    const auto elapsed = TimeSpan::FromSeconds(duration<double>(now - std::exchange(last, now)).count());
    Locale::ReadTime();
    app.clock.utc -= elapsed;
    app.Frame(elapsed);
  }
}

void TellGate(const std::string& gate, const std::string& address) {
  const bool isEverywhere = address == "0.0.0.0" || address == "::";
  std::cout << "The gate is " << gate << "\nPlay on it with ./play --gate ";
  std::cout << (isEverywhere ? "http://THIS-MACHINE" + gate.substr(gate.rfind(':')) : gate) << std::endl;
  if (!IsLoopback(address)) std::cout << "It speaks plain HTTP: use it on a network that you trust." << std::endl;
}

void Serve(const Arguments& arguments) {
  App app({arguments.dataFolder, Random::Unpredictable()});
  App::Enter in(app);
  Locale::ReadTime();
  const auto carrier = std::make_shared<RealCarrier>();
  carrier->servesOtherMachines = true;
  Network::Current().Use(carrier);
  LoadTables();
  const auto server = LocalServer::StartAlone(arguments.port, arguments.address);
  for (int signal : {SIGINT, SIGTERM}) std::signal(signal, [](int) { interrupted = true; });
  TellGate(server->GateUrl(), arguments.address);
  RunFrames(app);
}

}  // namespace

int main(int count, char** words) {
  const std::optional<Arguments> arguments = Parse({words + 1, words + count});
  if (!arguments) {
    std::cerr << Usage;
    return 2;
  }
  try {
    Serve(*arguments);
    return 0;
  } catch (const std::exception& failure) {
    std::cerr << failure.what() << "\n";
    return 1;
  }
}
