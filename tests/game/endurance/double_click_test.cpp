// One tap is one wish. The answer to the first press of a double click may come before the second,
// and put something else under the pointer.
#include <gmock/gmock.h>

#include <thread>

#include "game/endurance/doors.h"
#include "items/items_win.h"
#include "player/status/kingdom_status_win.h"
#include "server/features/guild/guild.h"
#include "server/world/mail.h"
#include "server/world/people.h"
#include "social/mail/message_manager.h"
#include "support/playing.h"
#include "support/reading.h"

namespace {

struct Wish {
  const char* what;
  Steps way;
  std::string button, in;
};

void PrintTo(const Wish& wish, std::ostream* out) { *out << wish.what; }

struct DoubleClick : Playing, testing::WithParamInterface<Wish> {};

TEST_P(DoubleClick, IsOneWish) {
  for (int i = 0; i < 3; ++i) server::GiveGuildGift(server.game(), server::kPlayerId);
  EnterGame();
  for (const std::string& step : GetParam().way) {
    if (step.ends_with(" seconds")) {
      Skip(std::stoi(step));
    } else {
      ASSERT_TRUE(TakeStep(step, [this] { Settle(); })) << step;
    }
  }
  const engine::Vec at = hands::Middle(hands::The(GetParam().button, GetParam().in));
  sent.clear();
  hands::TapAt(at);
  HearAll();
  EXPECT_FALSE(sent.empty());
  const std::string screen = hands::Words(engine::Canvas());
  sent.clear();
  for (int more = 0; more < 2; ++more) hands::TapAgainAt(at);  // some hands press three times
  EXPECT_THAT(SentNumbers(), testing::IsEmpty());
  EXPECT_TRUE(hands::Words(engine::Canvas()) == screen) << "it did something";
}

const Steps kTwoAfield = {"207,187",     "assist_btn", "MaxForce",   "StartBattle",
                          "90 seconds",  "202,188",    "attack_btn", "MaxForce",
                          "StartBattle", "90 seconds", "army_dock",  "situation_tab"};

INSTANTIATE_TEST_SUITE_P(
    Everywhere, DoubleClick,
    testing::Values(Wish{"claims an award", {"mail_dock", "sys_msg_tab"}, "claim_btn", "item00"},
                    Wish{"deletes a letter", {"mail_dock"}, "delete_btn", "item00"},
                    Wish{"builds", {"build_dock"}, "build_btn", KingdomStatusWin::kPath},
                    Wish{"buys", {"bag_dock", "shop_tab"}, "buy_btn", ItemsWin::kPath},
                    Wish{
                        "buys an offer", {"store_plate", "item00"}, "buy_btn", "item_detail_panel"},
                    Wish{"uses", {"bag_dock", "battle_tab"}, "use_btn", ItemsWin::kPath},
                    Wish{"boosts", {"build_dock", "status_tab", "Attack"}, "use_btn", "Res00"},
                    Wish{"speeds up", {"build_dock", "build_btn", "acc_btn"}, "use_btn", "item00"},
                    Wish{"recalls an army", kTwoAfield, "operate_btn", "item01"},
                    Wish{"accepts a member", {"guild_dock", "apply_btn"}, "agree_btn", "Apply0"},
                    Wish{"refuses a member", {"guild_dock", "apply_btn"}, "refuse_btn", "Apply0"},
                    Wish{"opens a gift", {"guild_dock", "gift_btn"}, "open_btn", "gift_grid"}));

// A player who sees nothing happen clicks again, and the reply may have come just before.
TEST_F(Playing, ADoubleClickIsOneWishOnASlowLineToo) {
  EnterGame();
  Tap("bag_dock");
  Tap("shop_tab");
  const engine::Vec at = hands::Middle(hands::The("buy_btn", ItemsWin::kPath));
  const auto buy_slowly = [&] {
    const auto line = std::exchange(engine::on_message_step, {});
    hands::TapAt(at);
    hands::Pass(.6);
    engine::on_message_step = line;
    HearAll();
    sent.clear();
  };
  buy_slowly();
  hands::Pass(.1);
  hands::TapAgainAt(at);
  EXPECT_THAT(SentNumbers(), testing::IsEmpty());

  buy_slowly();
  hands::Pass(.3);  // a player who has seen the reply wants another one
  hands::TapAgainAt(at);
  EXPECT_THAT(SentNumbers(), testing::SizeIs(1));
  sent.clear();

  hands::Pass(.5);
  for (size_t wishes = 1; wishes < 4; ++wishes) {  // at an easy pace on a fast line
    engine::TouchDown(0, at);
    hands::Frames(6);
    engine::TouchUp(0, at);
    hands::Frames(2);
    EXPECT_EQ(sent.size(), wishes);
    hands::Pass(.3);
  }
}

// A new letter takes the place of the one that the player means.
TEST_F(Playing, ARowActsOnWhatItShowedWhenTheFingerCameDown) {
  EnterGame();
  Tap("mail_dock");
  const auto& mails = MessageManager::instance().PersonalMsgMap;
  const uint32_t meant = mails.rbegin()->first;
  const size_t held = mails.size();
  const engine::Vec at = hands::Middle(hands::The("delete_btn", "item00"));
  engine::TouchDown(0, at);
  hands::Frames();
  server::SendMail(server.game(), {.title = "Help, I am attacked!",
                                   .type = MAIL_TYPE_PRIVATE,
                                   .from = server::Others(server.game()).front()->id});
  for (int frame = 0; frame < 200; ++frame) {  // longer than the mail takes to arrive
    std::this_thread::sleep_for(std::chrono::microseconds(100));
    hands::Frames(1, 0);
  }
  EXPECT_EQ(mails.size(), held);
  engine::TouchUp(0, at);
  hands::Frames();
  Settle();
  EXPECT_EQ(mails.size(), held);
  EXPECT_FALSE(mails.contains(meant));
  EXPECT_EQ(hands::TextOf("title_label", "item00"), "Help, I am attacked!");
}

}  // namespace
