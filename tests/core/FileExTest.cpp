/*
 * Checks path helpers on plain strings and then file operations on real files inside a
 * ScratchFolder. The file tests first write a small tree, run one operation and read the disk
 * again to see what remains.
 */
#include "core/toolbox/FileEx.h"
#include "engine/base/Files.h"
#include "tests/support/Test.h"

using namespace G::Util;

TEST(FileExTest, SplitsAndRelatesPaths) {
  EXPECT_EQ(FileEx::GetDirectory("a/b/c.txt"), "a/b");
  EXPECT_EQ(FileEx::GetDirectory("a\\b\\c.txt"), "a\\b");
  EXPECT_EQ(FileEx::GetDirectory("c.txt"), "");
  // An empty path has no result at all, unlike a bare file name, whose directory is the empty
  // text.
  EXPECT_FALSE(FileEx::GetDirectory(""));

  EXPECT_EQ(DirectoryEx::GetRelativePath("/x/y", "/x/z/w"), "../z/w/");
  EXPECT_EQ(DirectoryEx::GetRelativePath("/x/y/", "/x/y/z"), "z/");
  EXPECT_EQ(DirectoryEx::GetRelativePath("/x/y", "/x/y"), "");
  // The first argument counts as a directory, so one step up leaves "a" and reaches "here".
  EXPECT_EQ(FileEx::GetRelativePath("here/a", "here/b/c.txt"), "../b/c.txt");
}

TEST(FileExTest, ListsFindsAndDeletes) {
  ScratchFolder folder;
  for (const char* name : {"/top.txt", "/a/one.txt", "/a/one.csv", "/a/b/two.txt"})
    Files::Write(folder.path + name, {});
  EXPECT_EQ(DirectoryEx::GetFiles(folder.path + "/a").size(), 2u);
  EXPECT_EQ(DirectoryEx::GetAllFiles(folder.path, "*.txt").size(), 3u);
  // Two steps up from b reach the scratch folder. The ".." parts stay in the returned path. One
  // step reaches only a, which holds no top.txt.
  EXPECT_EQ(FileEx::SearchParentDirectory(folder.path + "/a/b/top.txt", 2), folder.path + "/a/b/../../top.txt");
  EXPECT_FALSE(FileEx::SearchParentDirectory(folder.path + "/a/b/top.txt", 1));

  // With true, a folder that exists is emptied, so top.txt is the one file left.
  DirectoryEx::Create(folder.path + "/a", true);
  EXPECT_EQ(DirectoryEx::GetAllFiles(folder.path).size(), 1u);
  EXPECT_TRUE(DirectoryEx::Delete(folder.path + "/a"));
  EXPECT_FALSE(DirectoryEx::Delete(folder.path + "/a"));
}

TEST(FileExTest, MovingReplacesAFileOnlyWithAnother) {
  ScratchFolder folder;
  const std::string target = folder.path + "/target";
  Files::Write(folder.path + "/new.txt", AsBytes("new"));
  for (const char* name : {"/new.txt", "/missing.txt", "/there.txt"}) Files::Write(target + name, AsBytes("old"));

  // The blank entry and the missing source are skipped, and the old missing.txt in the target
  // survives. A file already in the target must not be deleted by a move onto itself.
  FileEx::MoveTo(target, {" ", folder.path + "/missing.txt", target + "/there.txt", folder.path + "/new.txt"});
  EXPECT_EQ(Files::Read(target + "/new.txt"), ToBytes("new"));
  EXPECT_FALSE(Files::Read(folder.path + "/new.txt"));
  EXPECT_EQ(Files::Read(target + "/missing.txt"), ToBytes("old"));
  EXPECT_EQ(Files::Read(target + "/there.txt"), ToBytes("old"));
}
