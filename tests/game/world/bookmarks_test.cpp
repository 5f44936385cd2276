#include "server/features/world/bookmarks.h"

#include "game/world/on_map.h"
#include "net/text.h"
#include "world/bookmarks/favorite_manager.h"

namespace {

using hands::TextOf;

constexpr const char *kList = "Favorite/FavoriteWin", *kDialog = "Favorite/CollectPosWin";

PositionMark Mark(uint32_t x, uint32_t y, uint32_t type, const std::string& name) {
  return {x, y, type, static_cast<int32_t>(name.size()), DataConvert::StrToBytes(name)};
}

std::string Listed() {
  std::string all;
  for (auto& row : hands::The("favorite_grid").children())
    all += row->name() + " " + row->Child<Label>("name_label")->text() + "; ";
  return all;
}

void SetName(const std::string& name) { hands::The("name_input").Get<TextField>()->SetText(name); }

TEST_F(OnMap, ABookmarkIsFoundAfterARestartAndLeadsToItsTile) {
  OpenMap();
  Tap("bookmarks_btn");
  EXPECT_TRUE(engine::Find("no_bookmarks"));
  Tap("close", kList);

  TapTile(202, 188);
  EXPECT_FALSE(engine::Find("collect_ok_btn"));
  Tap("favorite_btn");
  EXPECT_FALSE(engine::Find("WorldMap/WorldResInfoWin"));
  EXPECT_EQ(TextOf("name_input"), "Iron mine Lv.1");
  SetName("");
  Tap("save_btn");
  EXPECT_EQ(TextOf("pop_text"), "Please enter a name.");
  Tap("Button");
  SetName("Öl");
  Tap("enemy_tab");
  sent.clear();
  Tap("save_btn");
  EXPECT_EQ(sent.at(0), (Bytes{6, 0x41, 0x1f, 0, 0, 202, 0, 0, 0, 188,  0,    0,
                               0, 3,    0,    0, 0, 3,   0, 0, 0, 0xc3, 0x96, 'l'}));
  EXPECT_EQ(TextOf("pop_text"), "Saved in your bookmarks.");
  EXPECT_FALSE(engine::Find(kDialog));

  RestartAfter(3600);
  GoTo(10, 10);
  Tap("bookmarks_btn");
  EXPECT_EQ(Listed(), "item00 Öl; ");
  EXPECT_EQ(TextOf("pos_label", kList), "[202,188]");
  Tap("go_btn");
  EXPECT_FALSE(engine::Find(kList));
  Tap(Slot(202, 188).object());
  EXPECT_TRUE(engine::Find("collect_ok_btn"));
  Tap("favorite_btn");
  Tap("save_btn");
  EXPECT_EQ(TextOf("pop_text"), "This place is already in your bookmarks.");
}

TEST_F(OnMap, BookmarksAreListedByTypeEditedInPlaceAndDeleted) {
  const std::string longest(32, 'W');
  server.game().Get<server::Bookmarks>().marks = {Mark(1, 2, 1, "Ore"), Mark(399, 399, 3, longest),
                                                  Mark(5, 6, 0, ""), Mark(7, 8, 1, "Oil")};
  OpenMap();
  Tap("bookmarks_btn");
  EXPECT_EQ(Listed(), "item00 Ore; item01 " + longest + "; item02 ; item03 Oil; ");
  Tap("res_tab");
  EXPECT_EQ(Listed(), "item00 Ore; item03 Oil; ");

  Tap("edit_btn", "item03");
  SetName("Bo");
  Tap("friend_tab", kDialog);
  Tap("save_btn");
  Tap("Button");
  EXPECT_EQ(Listed(), "item00 Ore; ");
  Tap("friend_tab", kList);
  EXPECT_EQ(Listed(), "item03 Bo; ");
  EXPECT_EQ(hands::The("marck_icon").Get<Sprite>()->art(), "friend_active");

  Tap("delete_btn");
  FavoriteManager::instance().GetFavoriteData();  // the row is built anew under the question
  Settle();
  sent.clear();
  Tap("Button1");
  EXPECT_EQ(sent.at(0), Asked({GAMECMD_POSITION_MARK_DEL_RECORD, 7, 8}));
  EXPECT_EQ(Listed(), "");
}

TEST_F(OnMap, WhatTheServerRefusesLeavesTheBookmarksAsTheyWere) {
  auto& marks = server.game().Get<server::Bookmarks>().marks;
  for (uint32_t x = 0; x < 100; x++) marks.push_back(Mark(x, 1, 1, "Site"));
  OpenMap();
  TapTile(205, 188);
  Tap("favorite_btn");
  EXPECT_EQ(TextOf("name_input"), "Pip Farthing");
  Tap("save_btn");
  EXPECT_EQ(TextOf("pop_text"), "Your bookmarks are full. Delete one first.");
  EXPECT_TRUE(engine::Find(kDialog));

  FavoriteManager& bookmarks = FavoriteManager::instance();
  bookmarks.GetFavoriteDataRst(Bytes{0x38, 0xff, 0xff, 0xff, 0, 0, 0, 0});
  EXPECT_THROW(bookmarks.GetFavoriteDataRst(Bytes{0, 0, 0, 0, 1, 0, 0, 0, 9}), BadMessage);
  EXPECT_EQ(bookmarks.FavoriteDataList.size(), 100u);
}

}  // namespace
