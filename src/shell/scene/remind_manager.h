// A regular check for new announcements, and up to four icons for things that await the player.
// given: nothing fills `remind_list`, so the icons never show.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "shell/engine_names.h"
#include "shell/login_state.h"

inline namespace CMNCMD {
namespace REMIND_TYPE {
enum : uint8_t {
  NO_REMIND = 0,
  ANNOUNCE_REMIND = 1,
  FRIEND_APPLY = 2,
  GOLD_RIPE = 3,
  ALLIANCE_APPLY = 4,
};
}
}  // namespace CMNCMD

class RemindManager : public Component {
 public:
  // What awaits the player. Only the first four are shown.
  static inline auto& remind_list = PerLogin<std::vector<uint8_t>>();

  void Start() override;
  Routine CheckRemind();
  void RefreshRemindIcon();          // given
  void Operate(const Object& icon);  // an icon was tapped

  BOOST_DESCRIBE_CLASS(RemindManager, (), (CheckRemind, RefreshRemindIcon, Operate), (), ())

 private:
  struct Remind {
    std::string name{};
    uint8_t type = REMIND_TYPE::NO_REMIND;
  };
  uint8_t GetTypeByObjName(std::string_view name) const;

  std::vector<Remind> remind_array;
};
