#include "game/endurance/doors.h"

#include "items/buy_items_win.h"
#include "items/change_ruler_wins.h"
#include "modes/dragon_summon/dragon_summon_manager.h"
#include "modes/dragon_tamer/use_dragon_egg_win.h"
#include "server/features/attacks/war.h"
#include "server/features/modes/dragons/dragons.h"
#include "server/features/modes/guild_instance.h"
#include "server/features/social/mail.h"
#include "server/world/map.h"
#include "server/world/marches.h"
#include "server/world/player.h"
#include "server/world/status.h"
#include "shell/scene/scene_manager.h"
#include "world/map/map_slot.h"

namespace {

// Looks first at what was opened last.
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
  return {{"Building/CastleInfoWin", {"CastleObj"}},
          {"Building/ResBuildingInfoWin", {"view_btn", "ResObj"}},
          {"KingdomStatus/KingdomStatusWin", {"build_dock"}},
          {"Army/BarrackWin", {"more_dock", "train_dock"}},
          {"Mech/MechPlantWin", {"MechPlant"}},
          {"Technology/UniversityWin", {"more_dock", "research_dock"}},
          {"Destroyer/DestroyerWin", {"more_dock", "warships_dock"}},
          {"AircraftCarrier/AircraftCarrierWin", {"more_dock", "equipment_dock"}},
          {"Workshop/WorkshopWin", {"WorkShopObj"}},
          {"Items/ItemsWin", {"bag_dock"}},
          {"CharInfo/CharInfoWin", {"portrait_btn"}},
          {"Setting/SettingWin", {"settings_btn"}}};
}

Doors DoorsToPeople() {
  return {{"Guild/GuildInfoWin", {"guild_dock"}},
          {"Guild/GuildDonateWin", {"guild_dock", "donate_btn"}},
          {"Message/MessageWin", {"mail_dock"}},
          {"Chat/ChatWin", {"chat_bar"}},
          {"Friend/FriendWin", {"more_dock", "friends_dock"}},
          {"OceanTrade/OceanTradeWin", {"more_dock", "shipping_dock"}},
          {"Rank/RankWin", {"more_dock", "ranking_dock"}},
          {"Market/MarketWin", {"MarketObj"}}};
}

Doors DoorsToRewards() {
  return {{"Quest/QuestWin", {"quests_dock"}},
          {"VIP/LoginRewardWin", {"more_dock", "calendar_dock"}},
          {"LimitShop/LimitShopWin", {"store_plate"}},
          {"Draw/DrawInfoWin", {"lottery_plate"}},
          {"VIP/VIPInfoWin", {"vip_label"}},
          {"Champion/ChampionWin", {"events_plate", "Championship"}},
          {"HolyGrailWar/HolyGrailWarWin", {"events_plate", "Grail war"}},
          {"VevuruZovivi/VevuruZoviviWin", {"events_plate", "Builders' race"}}};
}

Doors DoorsToBattles() {
  return {
      {"March/ArmyInfoWin", {"army_dock"}},
      {"VP/VPStageWin", {"battles_dock", "vp_btn", "Stage0"}},
      {"Battle/BattleScene",
       {"battles_dock", "vp_btn", "Stage0", "Level1", "MaxForce", "StartBattle"}},
      {"Arena/ArenaWin", {"battles_dock", "arena_dock", "deploy_btn", "max_force_obj", "save_btn"}},
      {"BT/BTRoomWin", {"battles_dock", "treasure_dock", "item00", "create_btn"}},
      {"Guild/GuildInstanceScene", {"guild_dock", "instance_btn"}},
      {"AllianceCrystal/AllianceCrystalScene", {"events_plate", "Crystal caves"}},
      {"DragonTamer/DragonTamerWin", {"events_plate", "Dragon hunt"}},
      {"DragonSummon/DragonSummonWin", {"events_plate", "Call the dragon"}}};
}

Doors DoorsOfTheMap() {
  return {{"WorldMap/WorldResInfoWin", {"202,188"}},
          {"WorldMap/WorldCrystalMineInfoWin", {"202,185"}},
          {"WorldMap/WorldPlayerInfoWin", {"205,188"}},
          {"March/SoldierDeployWin", {"205,188", "besiege_btn"}},
          {"March/SoldierDeployWin", {"207,187", "assist_btn"}},
          {"HolyGrailWar/HolyCityWin", {"205,185"}},
          {"DragonTamer/DragonInfoWin", {"206,186"}},
          {"March/DefenseWarnWin",
           {"defense_warn_icon"},
           [](server::Game& game) { SendNeighbour(game, combat_type_pvp, 20); }},
          {"March/BesiegedWarnWin", {"siege_warn_icon"}, [](server::Game& game) {
             SendNeighbour(game, combat_type_occupy, 0);
           }}};
}

Doors RareDoors() {
  return {{"Arena/ArenaEventWin", {"events_plate", "Arena week"}},
          {"Event/AchievementWin", {"events_plate", "First to the stars"}},
          {"Event/TotalBuyWin", {"events_plate", "Purchase rewards"}},
          {"FreeGem/FreeGemWin", {"more_dock", "FreeGemBtn"}},
          {"Setting/RegisterAccountWin", {"settings_btn", "Link e-mail"}},
          {"RechargeWin/BillingWin", {"DiamondLabel", "buy_btn"}},
          {"Battle/BattleScene",  // a victory here shows what the guild has won
           {"guild_dock", "instance_btn", "Stage0", "attack_btn", "MaxForce", "StartBattle"},
           [](server::Game& game) { game.Get<server::Trials>() = {}; }},
          {"BT/BTBattleWin",
           {"battles_dock", "treasure_dock", "item00", "create_btn", "60 seconds", "troops_btn",
            "MaxForce", "StartBattle", "5 seconds", "start_btn"}},
          {"March/SiegeDetailWin",
           {"205,188", "besiege_btn", "MaxForce", "StartBattle", "1800 seconds", "army_dock",
            "situation_tab", "detail_btn"},
           [](server::Game& game) {
             server::EndStatus(game, STATUS_DETAIL_TYPE::PROTECT_SHIELD);
             const uint64_t host = server::TileAt(game, {205, 188}).ruler;
             server::MutableRuler(game, host).army = {{0, 0, 1, 1, 10}};
             server::Give(game, {.energy = 10, .troops = {{1, 4, 3000}}});
           }},
          {"PopWindow/PopSiegeWarnWin",
           {"205,188", "attack_btn", "MaxForce", "StartBattle"},
           [](server::Game& game) { SendNeighbour(game, combat_type_occupy, 0); }},
          {"March/AssistCounterSiegeWin",
           {"siege_warn_icon", "assistant_btn"},
           [](server::Game& game) {
             server::CallForHelp(game, combat_type_assist_defender, 0);
             SendNeighbour(game, combat_type_occupy, 0);
           }},
          {"March/AssistTroopDetailWin",
           {"assist_warn_icon", "operate_btn"},
           [](server::Game& game) { server::CallForHelp(game, combat_type_assist_defender, 0); }},
          {"DragonSummon/DragonInfoSummonWin",
           {},
           nullptr,
           [](server::Game& game) {
             const server::Tile tile{server::PlayerHome(game), server::Stands::kSummonedDragon, 2};
             const MapPlace at = server::RaiseDragon(game, tile).tile.place;
             DragonSummonManager::instance().GetDragonInfo(at.x, at.y);
           }},
          {"Items/ChangeNameWin",
           {},
           nullptr,
           [](server::Game& game) {
             server::Give(game, {.items = {{ItemExcelID::MODIFY_CHAR_NAME, 1}}});
             OpenWindow<ChangeNameWin>().InitialCharData();
           }},
          {"Items/UseDragonEggWin",
           {},
           nullptr,
           [](server::Game& game) {
             server::Give(game, {.items = {{ItemExcelID::NORMAL_DRAGON_EGG, 2}}});
             OpenWindow<UseDragonEggWin>().InitialData(
                 PelmCmn::GetItemInfo(ItemExcelID::NORMAL_DRAGON_EGG));
           }},
          {"Items/BuyMedalWin",
           {},
           nullptr,
           [](server::Game&) {
             OpenWindow<BuyMedalWin>().InitialShopData(PelmCmn::GetItemInfo(ItemExcelID::MEDAL));
           }},
          {"Message/AnnounceWin",
           {},
           nullptr,
           [](server::Game& game) { server::Announce(game, "Fair", "The fair opens."); }},
          {"PopWindow/LevelUpWin", {}, nullptr, [](server::Game& game) {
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
