#include <filesystem>
#include <thread>

#include "engine/base/Fields.h"
#include "engine/base/Strings.h"
#include "engine/transport/Network.h"
#include "localserver/Alone.h"
#include "protocol/account/SessionMessages.h"
#include "tests/support/AppTest.h"

namespace ArchiveTests {

using LocalServer::Archive, LocalServer::Board, LocalServer::BoardEntry, LocalServer::DatabaseFile,
    LocalServer::Transaction;

struct Dugout {
  static constexpr char KeptAs[] = "Dugout";
  Text Motto;
  int32_t Seats = 9;
  FIELDS(Motto, Seats)
};

struct RebuiltDugout {
  static constexpr char KeptAs[] = "Dugout";
  int32_t Steps = 3;
  FIELDS(Steps)
};

// On the disk and in memory.
class ArchiveTest : public testing::TestWithParam<bool> {
 protected:
  void Reopen(const std::function<void()>& meanwhile = [] {}) {
    archive = nullptr;
    meanwhile();
    archive = New<Archive>();
  }

  void Spoil(const char* name, const std::function<void(Bytes&)>& damage) {
    Bytes bytes = files.Read(name).value();
    damage(bytes);
    files.Write(name, bytes);
  }

  static std::function<void(Bytes&)> BadByteIn(std::string text) {
    return [text](Bytes& bytes) { bytes.at(AsText(bytes).find(text) + text.size() - 1) ^= 1; };
  }

  ScratchFolder folder;
  App app{{.dataFolder = GetParam() ? folder.path : ""}};
  App::Enter current{app};
  LocalFiles& files = LocalFiles::Current();
  Ref<Archive> archive = New<Archive>();
};

INSTANTIATE_TEST_SUITE_P(OnDiskAndInMemory, ArchiveTest, testing::Bool());

TEST_P(ArchiveTest, RecordsAreMadeFoundListedAndDeleted) {
  const std::string odd("'); DROP TABLE records; --\0é", 29);
  {
    Transaction step(*archive);
    for (int i = 0; i < 3; ++i) archive->Make<Dugout>(archive->NewId<Dugout>(100))->Motto = odd;
    archive->Part<Dugout>("Dugout", 102)->Seats = 1;
    EXPECT_THROW(archive->Make<Dugout>(100), Failure);
    archive->Delete<Dugout>(102);
    EXPECT_FALSE(archive->Find<Dugout>(102));
    step.Commit();
  }
  Reopen();
  EXPECT_THAT(archive->Ids<Dugout>(), ElementsAre(100, 101));
  EXPECT_EQ(archive->Find<Dugout>(101)->Motto, odd);
  EXPECT_EQ(archive->Part<Dugout>("Dugout", 102)->Seats, 9);
  EXPECT_EQ(archive->NewId<Dugout>(100), 103);
}

TEST_P(ArchiveTest, AStepThatIsNotCommittedLeavesNoTraceNotEvenOfItsInnerSteps) {
  const auto held = archive->Make<Dugout>(1), doomed = archive->Make<Dugout>(2);
  held->Seats = 10;
  {
    Transaction outer(*archive);
    held->Seats = 11;
    {
      Transaction undone(*archive);
      held->Seats = 12;
    }
    EXPECT_EQ(held->Seats, 11);

    Transaction inner(*archive);
    archive->Delete<Dugout>(2);
    archive->Make<Dugout>(3);
    archive->Part<Dugout>("Dugout", 1)->Seats = 13;
    EXPECT_TRUE(archive->names.Claim("club", "owls", 1));
    archive->boards.Set({"league"}, 1, 5);
    inner.Commit();
  }
  EXPECT_EQ(held->Seats, 10);
  EXPECT_EQ(archive->Find<Dugout>(2), doomed);
  EXPECT_FALSE(archive->Find<Dugout>(3));
  EXPECT_EQ(archive->Part<Dugout>("Dugout", 1)->Seats, 9);
  EXPECT_EQ(archive->names.Owner("club", "owls"), 0);
  EXPECT_EQ(archive->boards.Count({"league"}), 0);
}

TEST_P(ArchiveTest, OnlyWhatIsHeldStaysInMemory) {
  const auto held = archive->Make<Dugout>(1);
  const Weak<Dugout> loose = archive->Make<Dugout>(2);
  archive->Save();
  EXPECT_FALSE(loose.Lock());
  held->Seats = 4;
  archive->Save();
  Reopen();
  EXPECT_EQ(archive->Find<Dugout>(1)->Seats, 4);
}

TEST_P(ArchiveTest, ANameHasOneOwner) {
  auto& names = archive->names;
  EXPECT_TRUE(names.Claim("nickname", "ace", 1));
  EXPECT_TRUE(names.Claim("nickname", "ace", 1));
  EXPECT_TRUE(names.Claim("nickname", "slugger", 2));
  EXPECT_FALSE(names.Claim("nickname", "ace", 2));
  EXPECT_EQ(names.Owner("nickname", "slugger"), 2);
  EXPECT_TRUE(names.Claim("club", "ace", 2));
  EXPECT_TRUE(names.Claim("nickname", "closer", 1));
  EXPECT_EQ(names.Owner("nickname", "ace"), 0);
}

TEST_P(ArchiveTest, ABoardRanksOnePeriod) {
  auto& boards = archive->boards;
  const Board week{"league", 7};
  for (auto [suid, score] : {BoardEntry{1, 50}, {2, 30}, {3, 30}, {4, 40}, {1, 10}}) boards.Set(week, suid, score);
  boards.Set({"league", 8}, 5, 99);
  boards.Set({"survival", 7}, 5, 99);
  EXPECT_THAT(boards.Top(week, 3), ElementsAre(BoardEntry{4, 40}, BoardEntry{2, 30}, BoardEntry{3, 30}));
  std::vector<int> ranks;
  for (int suid = 1; suid <= 5; ++suid) ranks.push_back(boards.Rank(week, suid));
  EXPECT_THAT(ranks, ElementsAre(4, 2, 3, 1, 0));
  EXPECT_EQ(boards.Count(week), 4);
  EXPECT_EQ(boards.CountAbove(week, 30), 1);
}

TEST_P(ArchiveTest, EachDamageFallsBackOnTheCopyAndIsKeptApart) {
  archive->Make<Dugout>(1)->Motto = "play ball";
  EXPECT_TRUE(archive->names.Claim("club", "night owls", 1));
  archive->boards.Set({"pennant"}, 1, 5);
  archive->Save();
  const std::function<void(Bytes&)> damages[] = {
      [](Bytes& bytes) { bytes.resize(bytes.size() / 2); },
      BadByteIn("play ball"),
      BadByteIn("night owls"),
      BadByteIn("pennant"),
      BadByteIn("SQLite format"),
      BadByteIn("sum INTEGER, body"),
      [](Bytes& bytes) { bytes.clear(); },
  };
  std::vector<Bytes> damaged;
  for (const auto& damage : damages) {
    SCOPED_TRACE(&damage - damages);
    Reopen([&] {
      Spoil(DatabaseFile::Name, damage);
      damaged.push_back(*files.Read(DatabaseFile::Name));
    });
    EXPECT_EQ(files.TakeLoss(), DataLoss::Recent);
    EXPECT_EQ(archive->Find<Dugout>(1)->Motto, "play ball");
    EXPECT_EQ(archive->names.Owner("club", "night owls"), 1);
  }
  for (size_t i = 0; i < damaged.size(); ++i) {
    EXPECT_TRUE(files.Read(DatabaseFile::Damaged + std::to_string(i + 1)).value_or(Bytes()) == damaged[i]) << i;
  }
  Reopen();
  EXPECT_EQ(files.TakeLoss(), DataLoss::None);
}

// SQLite tells the two alike.
TEST_P(ArchiveTest, AFailedReadIsNoDamage) {
  archive->Make<Dugout>(1)->Motto = "play ball";
  archive = nullptr;
  static int failures;
  const auto open = [](int failing) {
    failures = failing;
    DatabaseFile file([](LocalServer::Database&) {
      if (--failures >= 0) throw LocalServer::DatabaseDamaged("a failed read");
    });
  };
  open(1);
  EXPECT_THAT([&] { open(2); }, testing::ThrowsMessage<Failure>(HasSubstr("a failed read")));
  EXPECT_EQ(files.TakeLoss(), DataLoss::None);
  EXPECT_FALSE(files.Exists(DatabaseFile::Damaged + std::string("1")));
}

// A crash would otherwise cost all that has been played since the start.
TEST_P(ArchiveTest, AnHourOfPlayIsCopied) {
  constexpr std::chrono::milliseconds Moment(5);
  const auto isCopied = [&](const char* motto) {
    const std::optional<Bytes> copy = files.Read(DatabaseFile::Copy);
    return copy && Contains(AsText(*copy), motto);
  };
  archive->Make<Dugout>(1);
  Reopen();
  const auto dugout = archive->Find<Dugout>(1);
  for (const char* motto : {"first evening", "second evening"}) {
    app.clock.realTime += TimeSpan::FromHours(20);
    dugout->Seats += 1;
    archive->Save();
    app.clock.realTime += TimeSpan::FromMinutes(50);
    dugout->Motto = motto;
    archive->Save();
    EXPECT_FALSE(isCopied(motto));
    app.clock.realTime += TimeSpan::FromMinutes(10);
    dugout->Seats += 1;
    archive->Save();
    for (int looks = 0; looks < 1000 && !isCopied(motto); ++looks) std::this_thread::sleep_for(Moment);
    EXPECT_TRUE(isCopied(motto));
  }
}

TEST_P(ArchiveTest, AccountsOfANewerVersionAreRefusedAndStayAsTheyAre) {
  archive->Make<Dugout>(1)->Motto = "play ball";
  archive->Save();
  archive = nullptr;
  const Bytes today = *files.Read(DatabaseFile::Name);
  const auto written = [&](auto... statements) {
    LocalServer::Database database(today);
    (database.Run(statements), ...);
    files.Write(DatabaseFile::Name, database.Image());
    return database.Image();
  };
  using Sql = LocalServer::Database::Sql;
  const Bytes newer[] = {
      written(Sql("UPDATE sizes SET size = 3 WHERE name = 'Dugout'")),
      written(Sql("ALTER TABLE scores ADD COLUMN place"), Sql("UPDATE sizes SET size = 5 WHERE name = 'scores'")),
  };
  for (const Bytes& file : newer) {
    files.Write(DatabaseFile::Name, file);
    EXPECT_THAT([] { New<Archive>(); }, testing::ThrowsMessage<Failure>(HasSubstr("from a newer version")));
    EXPECT_TRUE(files.Read(DatabaseFile::Name) == file);
  }
  // One that knows a record less, and one from before there were sizes.
  written(Sql("INSERT INTO sizes VALUES ('Mascot', 2)"));
  EXPECT_EQ(New<Archive>()->Find<Dugout>(1)->Motto, "play ball");
  written(Sql("DROP TABLE sizes"));
  EXPECT_EQ(New<Archive>()->Find<Dugout>(1)->Motto, "play ball");
}

// The copy is gone too, or the database was emptied before there was one.
TEST_P(ArchiveTest, ALossIsToldByTheStartAfterAKillToo) {
  for (auto [withCopy, expected] : {std::pair{true, DataLoss::Recent}, {false, DataLoss::All}}) {
    Reopen([&] {
      Spoil(DatabaseFile::Name, [](Bytes& bytes) { bytes.clear(); });
      if (!withCopy) files.Delete(DatabaseFile::Copy);
    });
    archive = nullptr;
    App next({app.options});
    App::Enter in(next);
    LocalFiles::Current().memory = files.memory;
    New<Archive>();
    EXPECT_EQ(LocalFiles::Current().TakeLoss(), expected);
    EXPECT_EQ(LocalFiles::Current().TakeLoss(), DataLoss::None);
  }
}

TEST(ArchiveOnDiskTest, AccountsThatCannotBeReadStopTheStartAndStay) {
  ScratchFolder folder;
  App app({folder.path});
  App::Enter in(app);
  New<Archive>()->Make<Dugout>(1);
  const std::string file = folder.path + "/" + DatabaseFile::Name, copy = folder.path + "/" + DatabaseFile::Copy;
  std::filesystem::remove(file);
  std::filesystem::create_symlink(file, file);
  std::filesystem::rename(copy, folder.path + "/away");
  for (int starts = 0; starts < 2; ++starts) {
    EXPECT_THAT([] { New<Archive>(); }, testing::ThrowsMessage<Failure>(HasSubstr("Cannot read " + file)));
  }
  EXPECT_TRUE(std::filesystem::is_symlink(file));

  std::filesystem::rename(folder.path + "/away", copy);
  EXPECT_TRUE(New<Archive>()->Find<Dugout>(1));
  EXPECT_EQ(LocalFiles::Current().TakeLoss(), DataLoss::Recent);
  EXPECT_TRUE(std::filesystem::is_symlink(folder.path + "/" + DatabaseFile::Damaged + "1"));
}

// A host may have deleted the database to go back to its copy.
TEST(ArchiveOnDiskTest, WhatACrashLeavesOfAStepIsNotPlayedIntoTheCopy) {
  ScratchFolder folder;
  App app({folder.path});
  App::Enter in(app);
  LocalFiles& files = LocalFiles::Current();
  const std::string journal = DatabaseFile::Name + std::string("-journal");
  New<Archive>()->Make<Dugout>(1);
  const Bytes copy = files.Read(DatabaseFile::Copy).value();
  New<Archive>()->Delete<Dugout>(1);
  std::optional<Bytes> left;
  {
    LocalServer::Database crashing(folder.path + "/" + DatabaseFile::Name);
    crashing.Run("PRAGMA synchronous = OFF");  // Its journal counts from the first byte then.
    crashing.Begin();
    crashing.Run("INSERT INTO records VALUES ('Dugout', 2, '', 0, '')");
    left = files.Read(journal);
    crashing.RollBack();
  }
  files.Delete(DatabaseFile::Name);
  files.Write(DatabaseFile::Copy, copy);
  files.Write(journal, left.value());
  EXPECT_TRUE(New<Archive>()->Find<Dugout>(1));
}

TEST(ArchiveOnDiskTest, DamageThatStopsTheCopiesIsNoticed) {
  ScratchFolder folder;
  App app({folder.path});
  App::Enter in(app);
  static std::atomic<int> looks;
  looks = 0;
  const DatabaseFile file([](LocalServer::Database& database) {
    database.Run("CREATE TABLE IF NOT EXISTS seats (row)");
    if (++looks > 2) throw LocalServer::DatabaseDamaged("a bad page");
  });
  for (int waits = 0; waits < 1000 && !file.IsDamaged(); ++waits)
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
  EXPECT_TRUE(file.IsDamaged());
}

TEST(ArchiveOnDiskTest, AHeaderThatForbidsWritingIsDamage) {
  constexpr size_t WriteVersion = 18;
  ScratchFolder folder;
  App app({folder.path});
  App::Enter in(app);
  New<Archive>()->Make<Dugout>(1);
  Bytes bytes = LocalFiles::Current().Read(DatabaseFile::Name).value();
  bytes.at(WriteVersion) = 0xC1;
  LocalFiles::Current().Write(DatabaseFile::Name, bytes);
  EXPECT_TRUE(New<Archive>()->Find<Dugout>(1));
  EXPECT_EQ(LocalFiles::Current().TakeLoss(), DataLoss::Recent);
}

TEST_P(ArchiveTest, WithoutAGoodCopyAServerBeginsAnewAndTellsItsPlayers) {
  archive->Make<Dugout>(1)->Motto = "play ball";
  archive->Save();
  archive = nullptr;
  for (const char* name : {DatabaseFile::Name, DatabaseFile::Copy}) Spoil(name, BadByteIn("play ball"));
  const auto server = LocalServer::StartAlone(0, "127.0.0.1");
  EXPECT_THAT(server->archive->Ids<Dugout>(), IsEmpty());
  EXPECT_TRUE(Contains(server->notice("English")->Message, "lost"));
  EXPECT_TRUE(WasLogged("no good copy"));
}

TEST_P(ArchiveTest, APartOfAnotherShapeBeginsAnewOnceAndItsBytesStay) {
  archive->Part<Dugout>("Account", 1)->Motto = "play ball";
  archive->Save();
  ExpectError("has another shape");
  archive->Part<RebuiltDugout>("Account", 1)->Steps += 1;
  archive->Save();
  Reopen();
  EXPECT_EQ(archive->Part<RebuiltDugout>("Account", 1)->Steps, 4);
  EXPECT_TRUE(Contains(AsText(*files.Read(DatabaseFile::Copy)), "play ball"));
}

}  // namespace ArchiveTests
