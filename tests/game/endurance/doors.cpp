#include "game/endurance/doors.h"

#include "items/buy_items_win.h"
#include "items/change_ruler_wins.h"
#include "modes/dragon_summon/dragon_summon_manager.h"
#include "modes/dragon_tamer/use_dragon_egg_win.h"
#include "server/features/attacks/war.h"
#include "server/features/modes/dragons/dragons.h"
#include "server/features/modes/guild_instance.h"
#include "server/features/player/player.h"
#include "server/features/player/status.h"
#include "server/features/social/chat.h"
#include "server/features/social/mail.h"
#include "server/world/map.h"
#include "server/world/marches.h"
#include "shell/scene/scene_manager.h"
#include "shell/windows/prefab_name.h"
#include "world/map/map_slot.h"

namespace {

// What was opened last comes first.
Object* FindShown(Object& object, const std::function<bool(Object&)>& is) {
  if (!object.alive() || !object.shown() || object.untouched) return nullptr;
  if (is(object)) return &object;
  const auto& all = object.children();
  for (size_t i = 0; i < all.size(); ++i) {
    Object& child = *all[&object == &engine::Canvas() ? all.size() - 1 - i : i];
    if (Object* found = FindShown(child, is)) return found;
  }
  return nullptr;
}

Component* ButtonOf(const std::string& name) {
  Object* found = FindShown(engine::Canvas(), [&](Object& object) {
    const auto* label = object.Get<Label>();
    return object.name() == name || (label && label->text() == name && object.Above<Button>());
  });
  if (!found) return nullptr;
  if (auto* box = found->Get<CheckBox>()) return box;
  Button* button = found->Get<Label>() ? found->Above<Button>() : found->Below<Button>();
  return button && button->enabled() ? button : nullptr;
}

Component* SlotOf(MapTile tile) {
  Object* found = FindShown(engine::Root(), [&](Object& object) {
    const auto* slot = object.Get<TiledStorgeSlot>();
    return slot && slot->mapX() == tile.PosX && slot->mapY() == tile.PosY;
  });
  return found ? found->Get<TiledStorgeSlot>() : nullptr;
}

}  // namespace

bool TakeStep(const std::string& step, const std::function<void()>& settle) {
  MapTile tile;
  const bool on_map = std::sscanf(step.c_str(), "%d,%d", &tile.PosX, &tile.PosY) == 2;
  if (on_map) {
    SceneManager::instance().OpenGlobalMapLocation(tile.PosX, tile.PosY);
    settle();
  }
  Component* target = on_map ? SlotOf(tile) : ButtonOf(step);
  if (!target) return false;
  target->Tap();
  settle();
  return true;
}

void SendNeighbour(server::Game& game, uint32_t combat_type, uint32_t seconds) {
  const server::Player& player = game.Get<server::Player>();
  const server::Ruler ruler = server::GetRuler(game, server::TileAt(game, {205, 188}).ruler);
  server::EndStatus(game, STATUS_DETAIL_TYPE::PROTECT_SHIELD);
  server::SendIncoming(game, {combat_type,
                              ruler.id,
                              player.x,
                              player.y,
                              "",
                              {{0, 0, 1, 4, 20000}, {0, 1, 2, 4, 20000}},
                              seconds});
}

Doors DoorsOfTheCity() {
  return {{PrefabName::CastleInfoWin, {"CastleObj"}},
          {PrefabName::ResBuildingInfoWin, {"view_btn", "ResObj"}},
          {PrefabName::KingdomStatusWin, {"build_dock"}},
          {PrefabName::BarrackWin, {"more_dock", "train_dock"}},
          {PrefabName::MechPlantWin, {"MechPlant"}},
          {PrefabName::UniversityWin, {"more_dock", "research_dock"}},
          {PrefabName::DestroyerWin, {"more_dock", "warships_dock"}},
          {PrefabName::AircraftCarrierWin, {"more_dock", "equipment_dock"}},
          {PrefabName::WorkShopWin, {"WorkShopObj"}},
          {PrefabName::ItemsWin, {"bag_dock"}},
          {PrefabName::CharInfoWin, {"portrait_btn"}},
          {PrefabName::SettingWin, {"settings_btn"}}};
}

Doors DoorsToPeople() {
  return {{PrefabName::GuildInfoWin, {"guild_dock"}},
          {PrefabName::GuildDonateWin, {"guild_dock", "donate_btn"}},
          {PrefabName::MessageWin, {"mail_dock"}},
          {"Chat/ChatWin", {"chat_bar"}},
          {PrefabName::FriendWin, {"more_dock", "friends_dock"}},
          {PrefabName::OceanTradeWin, {"more_dock", "shipping_dock"}},
          {PrefabName::RankWin, {"more_dock", "ranking_dock"}},
          {PrefabName::MarketWin, {"MarketObj"}}};
}

Doors DoorsToRewards() {
  return {{PrefabName::QuestWin, {"quests_dock"}},
          {PrefabName::LoginRewardWin, {"more_dock", "calendar_dock"}},
          {PrefabName::LimitShopWin, {"store_plate"}},
          {PrefabName::DrawInfoWin, {"lottery_plate"}},
          {PrefabName::VIPInfoWin, {"vip_label"}},
          {PrefabName::ChampionWin, {"events_plate", "Championship"}},
          {PrefabName::HolyGrailWarWin, {"events_plate", "Grail war"}},
          {PrefabName::VevuruZoviviWin, {"events_plate", "Race of builders"}}};
}

Doors DoorsToBattles() {
  return {{PrefabName::ArmyInfoWin, {"army_dock"}},
          {PrefabName::VPStageWin, {"battles_dock", "vp_btn", "Stage0"}},
          {PrefabName::BattleScene,
           {"battles_dock", "vp_btn", "Stage0", "Level1", "MaxForce", "StartBattle"}},
          {PrefabName::ArenaWin,
           {"battles_dock", "arena_dock", "deploy_btn", "max_force_obj", "save_btn"}},
          {PrefabName::BTRoomWin, {"battles_dock", "treasure_dock", "item00", "create_btn"}},
          {PrefabName::GuildInstanceScene, {"guild_dock", "instance_btn"}},
          {PrefabName::AllianceCrystalScene, {"events_plate", "Crystal caves"}},
          {PrefabName::DragonTamerWin, {"events_plate", "Dragon hunt"}},
          {PrefabName::DragonSummonWin, {"events_plate", "Call the dragon"}}};
}

Doors DoorsOfTheMap() {
  return {{PrefabName::WorldResInfoWin, {"202,188"}},
          {PrefabName::WorldCrystalMineInfoWin, {"202,185"}},
          {PrefabName::WorldPlayerInfoWin, {"205,188"}},
          {PrefabName::SoldierDeployWin, {"205,188", "besiege_btn"}},
          {PrefabName::SoldierDeployWin, {"207,187", "assist_btn"}},
          {PrefabName::HolyCityWin, {"205,185"}},
          {PrefabName::DragonInfoWin, {"206,186"}},
          {PrefabName::DefenseWarnWin,
           {"defense_warn_icon"},
           [](server::Game& game) { SendNeighbour(game, combat_type_pvp, 20); }},
          {PrefabName::BesiegedWarnWin, {"siege_warn_icon"}, [](server::Game& game) {
             SendNeighbour(game, combat_type_occupy, 0);
           }}};
}

Doors RareDoors() {
  return {{PrefabName::ArenaEventWin, {"events_plate", "Arena week"}},
          {PrefabName::AchievementWin, {"events_plate", "First to the stars"}},
          {PrefabName::TotalBuyWin, {"events_plate", "Purchase rewards"}},
          {PrefabName::FreeGemWin, {"more_dock", "FreeGemBtn"}},
          {PrefabName::RegisterAccountWin, {"settings_btn", "Bind e-mail"}},
          {"RechargeWin/BillingWin", {"DiamondLabel", "buy_btn"}},
          {PrefabName::BattleScene,  // whose victory shows what the guild has won
           {"guild_dock", "instance_btn", "Stage0", "attack_btn", "MaxForce", "StartBattle"},
           [](server::Game& game) { game.Get<server::Trials>() = {}; }},
          {PrefabName::BTBattleWin,
           {"battles_dock", "treasure_dock", "item00", "create_btn", "60 seconds", "troops_btn",
            "MaxForce", "StartBattle", "5 seconds", "start_btn"}},
          {PrefabName::SiegeDetailWin,
           {"205,188", "besiege_btn", "MaxForce", "StartBattle", "1800 seconds", "army_dock",
            "situation_tab", "detail_btn"},
           [](server::Game& game) {
             server::EndStatus(game, STATUS_DETAIL_TYPE::PROTECT_SHIELD);
             const uint64_t host = server::TileAt(game, {205, 188}).ruler;
             server::ChangeRuler(game, host).army = {{0, 0, 1, 1, 10}};
             server::Give(game, {.energy = 10, .troops = {{1, 4, 3000}}});
           }},
          {PrefabName::PopSiegeWarnWin,
           {"205,188", "attack_btn", "MaxForce", "StartBattle"},
           [](server::Game& game) { SendNeighbour(game, combat_type_occupy, 0); }},
          {PrefabName::AssistCounterSiegeWin,
           {"siege_warn_icon", "assistant_btn"},
           [](server::Game& game) {
             server::CallForHelp(game, combat_type_assist_defender, 0);
             SendNeighbour(game, combat_type_occupy, 0);
           }},
          {PrefabName::AssistTroopDetailWin,
           {"assist_warn_icon", "operate_btn"},
           [](server::Game& game) { server::CallForHelp(game, combat_type_assist_defender, 0); }},
          {PrefabName::DragonInfoSummonWin,
           {},
           nullptr,
           [](server::Game& game) {
             const server::Tile tile{server::PlayerHome(game), server::Stands::kSummonedDragon, 2};
             const MapPlace at = server::RaiseDragon(game, tile).tile.place;
             DragonSummonManager::instance().GetDragonInfo(at.x, at.y);
           }},
          {PrefabName::ChangeNameWin,
           {},
           nullptr,
           [](server::Game& game) {
             server::Give(game, {.items = {{ItemExcelID::MODIFY_CHAR_NAME, 1}}});
             OpenWindow<ChangeNameWin>().InitialCharData();
           }},
          {PrefabName::UseDragonEggWin,
           {},
           nullptr,
           [](server::Game& game) {
             server::Give(game, {.items = {{ItemExcelID::NORMAL_DRAGON_EGG, 2}}});
             OpenWindow<UseDragonEggWin>().InitialData(
                 PelmCmn::GetItemInfo(ItemExcelID::NORMAL_DRAGON_EGG));
           }},
          {PrefabName::BuyMedalWin,
           {},
           nullptr,
           [](server::Game&) {
             OpenWindow<BuyMedalWin>().InitialShopData(PelmCmn::GetItemInfo(ItemExcelID::MEDAL));
           }},
          {PrefabName::AnnounceWin,
           {},
           nullptr,
           [](server::Game& game) { server::Announce(game, "Fair", "The fair opens."); }},
          {PrefabName::LevelUpWin, {}, nullptr, [](server::Game& game) {
             server::Give(game, {.exp = 1'000'000});
           }}};
}

Doors AllDoors() {
  Doors all;
  for (const Doors& doors :
       {DoorsOfTheCity(), DoorsToPeople(), DoorsToRewards(), DoorsToBattles(), DoorsOfTheMap()})
    all.insert(all.end(), doors.begin(), doors.end());
  return all;
}
