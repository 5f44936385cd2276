#include "shell/scene/remind_manager.h"

#include "shell/scene/scene_hooks.h"
#include "shell/windows/window.h"

static constexpr size_t kReminderIcons = 4;

static std::string GetIconName(uint8_t type) {
  if (type == REMIND_TYPE::ANNOUNCE_REMIND) return "laba";
  return type == REMIND_TYPE::ALLIANCE_APPLY ? "lianmengtishi" : "";
}

static void Reveal(const char* window) {
  PelmCmn::GetObjFromPrefab(window);
  PelmCmn::SendMessage(window, "RevealPanel");
}

void RemindManager::Start() {
  remind_array.clear();
  for (size_t i = 1; i <= kReminderIcons; i++) {
    remind_array.push_back({"remind" + std::to_string(i)});
    object().Child<Object>(remind_array.back().name)->Hide();
  }
  Stop("CheckRemind");
  Run("CheckRemind", CheckRemind());
}

Routine RemindManager::CheckRemind() {
  for (;;) {
    scene_hooks.CheckUnreadAnnounce();
    co_await Wait(2);
  }
}

void RemindManager::RefreshRemindIcon() {
  for (size_t i = 0; i < remind_array.size(); i++) {
    const bool used = i < remind_list.size();
    remind_array[i].type = used ? remind_list[i] : uint8_t{REMIND_TYPE::NO_REMIND};
    const auto icon = object().Child<Sprite>(remind_array[i].name);
    icon->SetArt(GetIconName(remind_array[i].type));
    icon->object().Show(used);
  }
}

void RemindManager::Operate(const Object& icon) {
  switch (GetTypeByObjName(icon.name())) {
    case REMIND_TYPE::ANNOUNCE_REMIND:
      return Reveal("MessageWin");
    case REMIND_TYPE::FRIEND_APPLY:
      return Reveal("FriendWin");
    case REMIND_TYPE::GOLD_RIPE:
      return PelmCmn::SendMessage("BuildingManager", "RevealJinKuangPanel");
    case REMIND_TYPE::ALLIANCE_APPLY:
      return Reveal("AllianceWin");
  }
}

uint8_t RemindManager::GetTypeByObjName(std::string_view name) const {
  for (auto& remind : remind_array)
    if (remind.name == name) return remind.type;
  return REMIND_TYPE::NO_REMIND;
}
