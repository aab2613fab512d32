// server [--listen ADDRESS] [--port NUMBER] [--data FOLDER]
// Runs the local server alone, until it is interrupted. Without --data, its accounts last as long.
#include <ifaddrs.h>
#include <net/if.h>
#include <netdb.h>

#include <chrono>
#include <csignal>
#include <ctime>
#include <filesystem>
#include <iomanip>
#include <iostream>
#include <thread>

#include "core/settings/ResourceManager.h"
#include "engine/base/Format.h"
#include "engine/device/Locale.h"
#include "engine/scene/App.h"
#include "engine/transport/Network.h"
#include "engine/transport/RealCarrier.h"
#include "localserver/Alone.h"
#include "localserver/features/player/Profile.h"
#include "tables/TableManager.h"

namespace {

constexpr char Usage[] =
    "Usage: server [--listen ADDRESS] [--port NUMBER] [--data FOLDER]\n"
    "  --listen  an address of this machine, or 0.0.0.0 for all; without it, only this machine can play\n"
    "  --port    without it, 8400; matches use the next one; 0 takes free ones\n"
    "  --data    where the accounts are kept; ./serve has them in ~/.local/share/pelandrix-server\n";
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

// Whose accounts these are: started by another user, it serves others.
void TellTeams(LocalServer::Server& server, const std::string& folder) {
  const LocalServer::Transaction undone(*server.archive);
  int teams = 0;
  for (const auto& account : server.accounts.All()) teams += account->Kept<LocalServer::Profile>()->HasTeam();
  std::cout << "Teams: " << teams << ", kept in " << std::filesystem::absolute(folder).string() << std::endl;
  if (server.accounts.Count() > 0) return;
  const std::time_t now = std::time(nullptr);
  std::cout << "Days will follow this machine's time zone, " << std::put_time(std::localtime(&now), "%Z")
            << ". For another: TZ=America/New_York ./serve" << std::endl;
}

// Those by which other machines may reach this one.
std::vector<std::string> OwnAddresses() {
  std::vector<std::string> addresses;
  ifaddrs* first = nullptr;
  if (getifaddrs(&first) != 0) return addresses;
  for (const ifaddrs* entry = first; entry; entry = entry->ifa_next) {
    const bool isOutside = (entry->ifa_flags & (IFF_RUNNING | IFF_LOOPBACK)) == IFF_RUNNING;
    if (!isOutside || !entry->ifa_addr || entry->ifa_addr->sa_family != AF_INET) continue;
    char address[NI_MAXHOST];
    getnameinfo(entry->ifa_addr, sizeof(sockaddr_in), address, sizeof address, nullptr, 0, NI_NUMERICHOST);
    addresses.push_back(address);
  }
  freeifaddrs(first);
  return addresses;
}

void TellGate(const std::string& gate, const std::string& address) {
  std::vector<std::string> gates{gate};
  if (address == "0.0.0.0" || address == "::") {
    for (const std::string& own : OwnAddresses()) gates.push_back("http://" + own + gate.substr(gate.rfind(':')));
    if (gates.size() > 1) gates.erase(gates.begin());
  }
  std::cout << "The gate is " << gates.front() << std::endl;
  if (IsLoopback(address)) {
    std::cout << "Only this computer can play. For others: ./serve --listen 0.0.0.0" << std::endl;
    return;
  }
  for (const std::string& reached : gates) std::cout << "Play on it with ./play --gate " << reached << std::endl;
  std::cout << "It speaks plain HTTP: use it on a network that you trust." << std::endl;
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
  const auto interrupt = [](int) { interrupted = true; };
  for (int signal : {SIGINT, SIGTERM}) std::signal(signal, interrupt);
  if (std::signal(SIGHUP, interrupt) == SIG_IGN) std::signal(SIGHUP, SIG_IGN);  // As nohup wants it.
  if (!arguments.dataFolder.empty()) TellTeams(*server, arguments.dataFolder);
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
