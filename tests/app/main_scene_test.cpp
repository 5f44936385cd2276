// The main scene as the game lays it out.
#include <gmock/gmock.h>

#include "engine/draw/painter.h"
#include "engine/layout/layout.h"
#include "engine/scene/world.h"
#include "engine/widgets/widgets.h"
#include "net/game_logic.h"
#include "support/whole_game.h"

namespace {

void AddClasses(const engine::Object& object, std::vector<std::string>& all) {
  for (auto& part : object.parts())
    if (const engine::Class* known = engine::FindClass(typeid(*part))) all.push_back(known->name);
  for (auto& child : object.children()) AddClasses(*child, all);
}

TEST(MainScene, ManagersAskTheServerInTheirOrder) {
  const std::vector<std::string> order = {
      "PlayerInfoManager", "BuildingManager", "SoldierManager",   "MarchManager",    "ItemsManager",
      "TechnologyManager", "SkillManager",    "DestroyerManager", "WorkshopManager", "QuestManager",
      "MessageManager",    "FavoriteManager", "VPManager",        "FriendManager",   "GuildManager",
      "BTManager",         "SceneManager"};
  LoadWholeGame();
  engine::BuildLayout("scenes/mainscene", engine::Canvas());
  std::vector<std::string> all;
  AddClasses(engine::Canvas(), all);
  engine::ClearWorld();

  std::erase_if(all, [&](auto& name) { return std::ranges::count(order, name) == 0; });
  EXPECT_EQ(all, order);
}

TEST(MainScene, IsPlayableOnceAllTheseRepliesHaveCome) {
  LoadWholeGame();
  // The messages' numbers, as servers send them. The login test in game/start has their names.
  EXPECT_THAT(GameLogicMsg::start_up_replies,
              testing::UnorderedElementsAre(2003, 2004, 8003, 5001, 6003, 12001, 12002, 12003, 4003,
                                            1006, 6004, 15001, 7900, 16001, 3003, 3004, 2006, 9001,
                                            9002, 14001, 5005, 8102));
}

void SwitchOn(engine::Object& object) {
  object.Show();
  if (auto* list = object.Get<engine::List>())
    for (int i = 0; i < 3; i++) list->AddRow();
  if (auto* label = object.Get<engine::Label>(); label && label->text().empty())
    label->SetText("88.8M");
  for (auto& child : object.children())
    if (child->name() != "drawer") SwitchOn(*child);
}

TEST(MainScene, HasRoomForEverythingAtOnce) {
  LoadWholeGame();
  for (const int width : {960, 1138, 1536}) {
    engine::OpenScreen({width, 640, false});
    engine::Object& scene = engine::BuildLayout("scenes/mainscene", engine::Canvas());
    const engine::Box screen{{}, engine::ScreenSize()};
    const auto box_of = [&](engine::Object& part) {
      SwitchOn(part);
      const engine::Box box{scene.OnScreen().Into(part.OnScreen().at), part.size()};
      EXPECT_TRUE(screen.Has(box.at - box.size / 2) && screen.Has(box.at + box.size / 2));
      return box;
    };
    const std::vector<const char*> in_city = {"dock",     "chat_bar", "signs",
                                              "warnings", "guidance", "running_work",
                                              "plates",   "yields",   "view_btn"};
    const std::vector<const char*> in_map = {
        "dock", "chat_bar", "signs", "warnings", "map_buttons", "running_work_in_map", "view_btn"};
    for (const auto& names : {in_city, in_map}) {
      std::map<std::string, engine::Box> parts;
      for (const char* name : names) {
        SCOPED_TRACE(std::string(name) + " at " + std::to_string(width));
        const engine::Box box = box_of(*scene.FindChild(name));
        for (const auto& [other_name, other] : parts) {
          constexpr float kShadow = 3;  // lies outside the plates
          const engine::Box near{other.at, other.size + box.size - engine::Vec{2, 2} * kShadow};
          EXPECT_FALSE(near.Has(box.at)) << "lies over " << other_name;
        }
        parts[name] = box;
      }
    }
    for (auto& tile : scene.FindChild("dock")->children())
      if (auto* drawer = tile->FindChild("drawer")) box_of(*drawer->children().back());
    engine::ClearWorld();
  }
  engine::CloseScreen();
}

}  // namespace
