// If the game is never closed and its player does the same every day, objects, memory and the saved
// world stop growing.
#include <malloc.h>

#include <filesystem>

#include "engine/draw/text.h"
#include "game/endurance/at_random.h"
#include "game/endurance/round.h"
#include "server/world/mail.h"
#include "server/world/marches.h"
#include "server/world/rewards.h"
#include "social/chat/chat_manager.h"
#include "social/mail/message_manager.h"

#ifdef __SANITIZE_ADDRESS__
extern "C" size_t __sanitizer_get_current_allocated_bytes();
#endif

namespace {

size_t BytesInUse() {
#ifdef __SANITIZE_ADDRESS__
  return __sanitizer_get_current_allocated_bytes();
#else
  const auto heap = mallinfo2();
  return heap.uordblks + heap.hblkhd;
#endif
}

size_t CountObjects(const Object& object) {
  size_t count = 1 + object.parts().size();
  for (const auto& child : object.children()) count += CountObjects(*child);
  return count;
}

// The median growth per day, as what is loaded once is no growth. It is measured over several days
// at a time, since gathering and the like come and go.
int64_t UsualGrowth(const std::vector<int64_t>& days) {
  const auto apart = days.size() / 3;
  std::vector<int64_t> growth;
  for (size_t day = apart; day < days.size(); ++day)
    growth.push_back((days[day] - days[day - apart]) / static_cast<int64_t>(apart));
  std::ranges::sort(growth);
  return growth[growth.size() / 2];
}

class AWeek : public AtRandom {
 protected:
  static constexpr double kHour = 60 * 60;

  void Do(const Steps& steps) { EXPECT_TRUE(Follow(steps)) << testing::PrintToString(steps); }

  void March(const std::string& tile) {
    Do({tile, "attack_btn", "MaxForce", "StartBattle"});
    TakeStep("Button1", [this] { Settle(); });  // agrees that the shield ends
    Skip(kHour);
  }

  void WatchBattle() {
    hands::Pass(1);
    Tap("skip_btn");
    hands::Pass(1);
  }

  void LiveADay(bool looks_around) {
    const double morning = now();
    Provide();
    server::Give(game(), {.troops = {{1, 4, 3000}}});
    for (const Door& door : AllDoors()) {
      if (looks_around && !door.before) Enter(door);
    }
    ChatManager::instance().SendWorldData("Good morning", {});
    Do({"205,188", "detect_btn"});
    if (server::Marches(game()).empty()) March("202,188");  // gathering takes more than a day
    March("205,188");
    Do({"battles_dock", "vp_btn", "Stage0", "Level1", "MaxForce", "StartBattle"});
    WatchBattle();
    Do({"lottery_plate", "draw_btn", "item02"});
    SendNeighbour(game(), combat_type_pvp, 60);
    Skip(kHour);
    LogInAgain();
    Skip(morning + 24 * kHour - now());
    ClearMailbox();
    Follow({});
    Rest(3);
  }

  void ClearMailbox() {
    for (const auto& [id, mail] : std::map(game().Get<server::Mailbox>().mails)) {
      if (mail.unit.nFlag4 == MAIL_FLAG_AWARD) MessageManager::instance().ClaimAwardMail(id);
    }
    MessageManager::DeleteAll(kSystemBox);
    MessageManager::DeleteAll(kPersonalBox);
    Settle();
  }
};

TEST_F(AWeek, LeavesNothingGrowing) {
  EnterGame();
  ComeBackAfter(30 * 24 * kHour);  // every event has had a round, and keeps its boards
  std::vector<int64_t> objects, memory, saved;
  for (int day = 0; day < (LongRound() ? 84 : 7); ++day) {
    LiveADay(/*looks_around=*/day % 2 == 0);
    ASSERT_FALSE(GivenUp());
    sent = std::vector<Bytes>();
    engine::ForgetTexts();                      // kept texts pile up to a limit, which takes months
    for (int i = 0; i < 2; ++i) game().Save();  // waits for the thread that holds the spare copy
    objects.push_back(CountObjects(engine::Root()));
    memory.push_back(BytesInUse());
    saved.push_back(std::filesystem::file_size(engine::DataFolder() + "/ironhold.json"));
  }
  // Chat and the guild's log take a month to fill, so the long round looks only at later days.
  if (LongRound()) {
    for (auto* days : {&objects, &memory, &saved}) days->erase(days->begin(), days->begin() + 42);
  }
  EXPECT_LE(UsualGrowth(objects), 0) << testing::PrintToString(objects);
  // Freed memory that malloc() keeps at hand counts as in use. That adds up to 10,000 bytes.
  EXPECT_LE(UsualGrowth(memory), LongRound() ? 2000 : 32000) << testing::PrintToString(memory);
  EXPECT_LE(UsualGrowth(saved), LongRound() ? 100 : 1500) << testing::PrintToString(saved);
}

}  // namespace
