// What a request that changes an account costs, from its bytes to the disk and back, among few accounts and among many.
#include <filesystem>

#include "engine/transport/Network.h"
#include "localserver/Feature.h"
#include "localserver/rules/Belongings.h"
#include "protocol/account/SessionMessages.h"
#include "protocol/records/Player.h"
#include "tools/bench/Bench.h"

namespace {

using namespace LocalServer;
namespace Body = Vastel::Body;

constexpr int CardsEach = 100, FewAccounts = 10, ManyAccounts = 10'000, Playing = 500, Rounds = 300;

void Train(Call& call, const AliveReq&, AliveRes&) {
  // Needs an account with at least one batter, which Populate provides.
  ++call.account->Kept<Collection>()->Batters[0]->Xp;
  ++call.account->Wallet->FreeGold;
}

// A server on the disk, whose accounts take turns.
class World {
 public:
  World(const std::string& folder, int accounts) : app({folder}) {
    App::Enter in(app);
    server = Server::Start();
    // From here on Train answers this request, so that a small message changes both a card and the
    // wallet.
    server->Instead<AliveReq>(Train);
    // Accounts are made in batches of at most 100, one transaction each: 10 accounts take one
    // batch, 10,000 take a hundred.
    for (int made = 0; made < accounts; made += FewAccounts * 10) Populate(std::min(accounts, FewAccounts * 10));
    const std::vector<int64_t> suids = server->archive->Ids<Account>();
    // At most 500 accounts or so get a session, spread over the whole archive: of 10,000 it is
    // every twentieth, while of 10 the step would round down to 0 and is raised to 1.
    for (int i = 0; i < accounts; i += std::max(1, accounts / Playing))
      hashes.push_back(server->sessions.Open(suids[i]));
  }

  // In seconds.
  double TimeRequest() {
    // Both worlds are alive at once, so each request has to enter its own App first.
    App::Enter in(app);
    const uint32_t hash = hashes[app.random.Range(0, int(hashes.size()))];
    const Ref<Session> session = server->sessions.Find(hash);
    const ProtocolReq envelope(session->suid, New<AliveReq>(), app.clock.Local(), sequence);
    const Bytes body = Body::WriteRequest({Body::SessionLevel, hash}, envelope, session->keys);
    Ref<ProtocolRes> answer;
    // Writes to a local by reference, which holds because the loop below does not end before the
    // answer is there.
    auto read = [&](const HttpResult& result) { answer = Body::ReadAnswer(result.response.body, session->keys); };

    // The request is already written by now, so the time covers sending, serving and reading the
    // answer, but not building the message.
    const auto start = std::chrono::steady_clock::now();
    Network::Current().Send(HttpRequest::Post(server->GameUrl(), Body::ContentType, body), {Nobody, read});
    while (!answer) app.Frame();
    if (answer->Result != Result::OK) Fail("The request was refused");
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
  }

 private:
  void Populate(int accounts) {
    Transaction step(*server->archive);
    for (int i = 0; i < accounts; ++i) {
      const auto collection = server->accounts.Create()->Kept<Collection>();
      for (int number = 0; number < CardsEach; ++number) {
        const auto card = New<Batter>();
        card->BasicId = card->UniqueSkillId = card->EquippedCostume = 100'001 + number;
        card->PlayerSkillIds = {1001, 1002, 1003};
        card->Status = New<BatterStatus>();
        collection->Batters.Add(card);
      }
    }
    step.Commit();
  }

  App app;
  Ref<Server> server;
  std::vector<uint32_t> hashes;
  uint8_t sequence = 0;
};

double Median(std::vector<double> values) {
  std::ranges::sort(values);
  // For 300 rounds this is index 150 of the sorted times, the upper of the two middle ones. A few
  // slow requests do not move it.
  return values[values.size() / 2];
}

}  // namespace

// The two take turns request by request, since a disk's speed drifts.
void Measure() {
  std::string folder = std::filesystem::temp_directory_path() / "pelandrix-bench-XXXXXX";
  // mkdtemp replaces the X's in the string itself, so the folder has its real name from here on.
  if (!mkdtemp(folder.data())) Fail("Cannot make a folder for the server");
  {
    World few(folder + "/few", FewAccounts), many(folder + "/many", ManyAccounts);
    std::vector<double> amongFew, amongMany;
    for (int round = 0; round < Rounds; ++round) {
      amongFew.push_back(few.TimeRequest());
      amongMany.push_back(many.TimeRequest());
    }
    PrintFigure("server.request.ms", 1000 * Median(amongMany));
    // A growth of 1 means that the number of accounts does not matter; 3 ms among many against 2
    // ms among few gives 1.5.
    PrintFigure("server.request.growth", Median(amongMany) / Median(amongFew));
  }
  // The worlds ended with the block above, so their servers are gone before the files are.
  std::filesystem::remove_all(folder);
}
