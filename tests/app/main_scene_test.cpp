// The main scene as the game lays it out.
#include <gmock/gmock.h>

#include "engine/layout/layout.h"
#include "engine/scene/world.h"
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
  std::vector<std::string> all, expected;
  AddClasses(engine::Canvas(), all);
  engine::ClearWorld();

  std::erase_if(all, [&](auto& name) { return std::ranges::count(order, name) == 0; });
  for (auto& name : order)  // a feature that isn't made yet is left out
    if (engine::FindClass(name)) expected.push_back(name);
  EXPECT_EQ(all, expected);
}

}  // namespace
