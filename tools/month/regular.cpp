#include "tools/month/regular.h"

#include "config/combat_rules.h"
#include "config/find.h"
#include "config/switches.h"
#include "config/tables/army_tables.h"
#include "config/tables/city_tables.h"
#include "config/tables/expedition_tables.h"
#include "config/tables/research_tables.h"
#include "protocol/arena.h"
#include "protocol/army.h"
#include "protocol/attacks.h"
#include "protocol/calendar.h"
#include "protocol/campaign.h"
#include "protocol/city.h"
#include "protocol/enums.h"
#include "protocol/equipment.h"
#include "protocol/expedition.h"
#include "protocol/guild.h"
#include "protocol/guild_hall.h"
#include "protocol/guild_instance.h"
#include "protocol/items.h"
#include "protocol/lottery.h"
#include "protocol/mail.h"
#include "protocol/market.h"
#include "protocol/player.h"
#include "protocol/quests.h"
#include "protocol/research.h"
#include "protocol/skills.h"
#include "protocol/special_tech.h"
#include "protocol/use_item.h"
#include "protocol/workshop.h"
#include "server/core/tables.h"
#include "server/core/work.h"
#include "server/features.h"
#include "server/features/city/city.h"
#include "server/features/city/research.h"
#include "server/features/modes/arena.h"
#include "server/features/modes/campaign.h"
#include "server/features/modes/expedition/expedition.h"
#include "server/features/modes/guild_instance.h"
#include "server/features/quests/calendar.h"
#include "server/features/quests/quests.h"
#include "server/features/trade/trade.h"
#include "server/world/army.h"
#include "server/world/bag.h"
#include "server/world/bonus.h"
#include "server/world/formations.h"
#include "server/world/mail.h"
#include "server/world/map.h"
#include "server/world/player.h"

using namespace server;

namespace {

constexpr uint32_t kMinute = 60, kLevelsInStage = 18;
constexpr uint32_t Goods::*kStored[] = {&Goods::iron, &Goods::oil, &Goods::silicon, &Goods::gold};
constexpr uint32_t kBarracks[] = {4, 5};              // the city's slots for them
constexpr uint32_t kSpeedUps[] = {1003, 1002, 1001};  // item ids, the longest speed-up first

}  // namespace

Regular::Regular() : now_(1'700'006'400 / 86400 * 86400 + 8 * 3600) {  // eight in the morning
  AddFeatures(game_);
  game_.SetSender([this](uint32_t number, Body body) {
    if (number == asked_) reply_.assign(body.begin(), body.end());
  });
  game_.Step(now_);
  game_.Get<Account>().character = "Regular";
  game_.Enter();
}

// Sends a request, and returns whether the server carried it out.
template <class Request>
bool Regular::Ask(const Request& request) {
  asked_ = request.nGameCmd2;
  reply_.clear();
  game_.Answer(asked_, DataConvert::StructToByte(request));
  return !reply_.empty() && DataConvert::ByteToStruct<int32_t>(reply_) == 0;
}

void Regular::Book(const std::string& what, const std::function<void()>& act) {
  const Gain before = Wealth();
  act();
  const Gain after = Wealth();
  gains[what].exp += after.exp - before.exp;
  gains[what].diamonds += after.diamonds - before.diamonds;
  gains[what].resources += after.resources - before.resources;
}

Regular::Gain Regular::Wealth() {
  int64_t exp = player().exp;
  for (uint32_t level = 2; level <= player().level; ++level)
    exp += Find(GameTables().CharLevelExp_Map, level).Exp;
  const Goods& owned = player().owned;
  return {exp, owned.diamonds, int64_t{owned.iron} + owned.oil + owned.silicon + owned.gold};
}

uint32_t Regular::Items(uint32_t id) { return Find(game_.Get<Bag>().items, id); }

void Regular::Wait(uint32_t seconds) {
  while (seconds > 0) {
    const uint32_t step = std::min(seconds, 10 * kMinute);
    seconds -= step;
    game_.Step(now_ += step);
    const auto is_full = [&](auto kind) {
      return player().owned.*kind >= BoostedAmount(game_, Boon::kStorage, player().room.*kind);
    };
    const double full = std::ranges::count_if(kStored, is_full);
    const double working = game_.Get<City>().being_built.size();
    rest.full += step * full / std::size(kStored);
    rest.idle += step * (1 - working / player().queues);
    rest.time += step;
  }
}

void Regular::StayAway(uint32_t seconds) {
  Book("while away", [&] { Wait(seconds); });
}

void Regular::Begin() {
  const auto finish = [&](uint32_t step) {
    Wait(kMinute);
    if (!Ask(CTS_GAMECMD_FINISH_NEWBIE_QUEST_T{.nStep3 = step}))
      throw std::logic_error("The guide stops at step " + std::to_string(step) + ".");
  };
  Ask(CTS_GAMECMD_CONSCRIPT_ARMY_T{.nExcelID3 = 1, .nLevel4 = 1, .nNum5 = 10, .nAutoID6 = 4});
  finish(1);
  FightInCampaign();
  finish(2);
  Ask(CTS_GAMECMD_BUILD_BUILDING_T{.nExcelID3 = BuildingSort::MINT, .nAutoID4 = 200});
  finish(3);
  Ask(CTS_GAMECMD_BUILD_BUILDING_T{.nExcelID3 = BuildingSort::CASTLE, .nAutoID4 = 1});
  finish(4);
  Ask(CTS_GAMECMD_BUILD_BUILDING_T{.nExcelID3 = BuildingSort::SteelFactory, .nAutoID4 = 100});
  finish(5);
  Dress();
  finish(6);
  Ask(CTS_GAMECMD_UPGRADE_SKILL_T{.nExcelID3 = 1});
  finish(7);
  Ask(CTS_GAMECMD_RESEARCH_T{.nExcelID3 = 1});
  finish(8);
  Ask(CTS_GAMECMD_USE_ITEM_STATUS_T{.nExcelID3 = 1020, .nNum4 = 1});
  finish(9);
}

void Regular::Visit(uint32_t minutes) {
  Ask(CTS_GAMECMD_GET_CHAR_ATB_T{});
  leaves_at_ = now_ + minutes * kMinute;
  for (uint32_t minute = 0; minute <= minutes; ++minute) {
    leaves_ = minute == minutes;
    Book("letters", [this] { OpenMail(); });
    Book("quests", [this] { ClaimQuests(); });
    Book("daily quests", [this] { TakeDailyQuest(); });
    Book("items", [this] { UseItems(); });
    LearnSkills();
    Dress();
    Book("hospital", [this] { Heal(); });
    Book("for diamonds", [this] { SpendDiamonds(); });
    Book("buildings", [this] { Build(); });
    HurryBuilders();
    Book("research", [this] { Research(); });
    Book("market", [this] { Trade(); });
    if (minute == 0) Book("guild", [this] { HelpGuild(); });
    if (minute == 1) Book("campaign", [this] { FightInCampaign(); });
    if (minute == 2) Book("expeditions", [this] { GoOnExpedition(); });
    if (minute % 11 == 3) Book("arena", [this] { FightInArena(); });  // its cooldown: 10 minutes
    if (minute % 5 == 4 || leaves_) Book("barracks", [this] { Train(); });
    if (leaves_) Book("workshop", [this] { MakeThings(); });
    if (leaves_) SendMarches();
    if (!leaves_) StayAway(kMinute);
  }
}

// ---- what is waiting at each visit

void Regular::OpenMail() {
  Ask(CTS_GAMECMD_GET_ONLINE_QUEST_T{});
  for (const uint32_t day : std::vector(game_.Get<Calendar>().waiting))
    Ask(CTS_GAMECMD_FINISH_ONLINE_QUEST_T{.nType3 = 1, .nVal4 = day});
  for (const auto& [id, mail] : std::map(game_.Get<Mailbox>().mails)) {
    if (mail.unit.nFlag4 != MAIL_FLAG_AWARD) continue;
    const std::string title = DataConvert::BytesToStr(mail.unit.szTitle12);
    if (const size_t at = title.find(": you took rank "); at != std::string::npos)
      ++places[title.substr(0, at) + title.substr(at + 15)];
    Ask(CTS_GAMECMD_FETCH_MAIL_AWARD_T{.nMailID3 = id});
  }
}

void Regular::ClaimQuests() {
  Ask(CTS_GAMECMD_GET_CHAR_QUEST_T{});
  Ask(CTS_GAMECMD_GET_BUILDING_QUEST_T{});
  for (const auto& [type, chain] : std::map(game_.Get<Chains>().of_ruler))
    while (Ask(CTS_GAMECMD_FINISH_CHAR_QUEST_T{.nType3 = type})) {
    }
  for (const auto& [building, chain] : std::map(game_.Get<Chains>().of_city))
    while (Ask(CTS_GAMECMD_FINISH_BUILDING_QUEST_T{.nBuildingID3 = building})) {
    }
}

// Accepts the one with the most stars, but never the gathering: the marches are to bring crystals.
void Regular::TakeDailyQuest() {
  Ask(CTS_GAMECMD_GET_DAILY_QUEST_T{});
  Ask(CTS_GAMECMD_FINISH_DAILY_QUEST_T{});
  std::vector<DailyQuest> offered = game_.Get<DailyQuests>().offered;
  std::ranges::sort(offered, std::greater(), &DailyQuest::nStar2);
  for (const DailyQuest& quest : offered)
    if (quest.nType1 != 3 && Ask(CTS_GAMECMD_ACCEPT_DAILY_QUEST_T{.nType3 = quest.nType1})) return;
}

void Regular::UseItems() {
  while (Ask(CTS_GAMECMD_DRAW_LOTTERY_T{.nType3 = DrawType::NORMAL_DRAW})) {
  }
  for (const auto& [id, num] : std::map(game_.Get<Bag>().items)) {
    Ask(CTS_GAMECMD_USE_ITEM_BOX_T{.nExcelID3 = id, .nNum4 = num});
    Ask(CTS_GAMECMD_USE_ITEM_BOX_RAND_T{.nExcelID3 = id, .nNum4 = num});
    Ask(CTS_GAMECMD_USE_ITEM_ARMY_T{.nExcelID3 = id, .nNum4 = num});
    Ask(CTS_GAMECMD_USE_ITEM_EXP_T{.nExcelID3 = id, .nNum4 = num});
    Ask(CTS_GAMECMD_USE_ITEM_STATUS_T{.nExcelID3 = id, .nNum4 = num});
    const ItemInfo& item = PelmCmn::GetItemInfo(id, GameTables());
    if (item.UseType != ItemUse::RESOURCE) continue;
    const auto kind = kGoods[item.ItemStr.at(0) - '1'];
    while (player().owned.*kind < player().room.*kind / 2 &&
           Ask(CTS_GAMECMD_USE_ITEM_RESOURCE_T{.nExcelID3 = id, .nNum4 = 1})) {
    }
  }
}

void Regular::LearnSkills() {
  for (const auto& [skill, levels] : GameTables().SkillInfo_Map)
    while (Ask(CTS_GAMECMD_UPGRADE_SKILL_T{.nExcelID3 = skill})) {
    }
}

// Wears the better piece, and fuses the others into it.
void Regular::Dress() {
  const auto slot_of = [](const EquipUnit& piece) {
    return PelmCmn::GetEquipInfo(piece.nExcelID2, piece.nLevel3, GameTables()).Slot;
  };
  Bag& bag = game_.Get<Bag>();
  for (const auto& [id, piece] : std::map(bag.loose)) {
    if (Find(bag.worn, slot_of(piece)).nExcelID3 < piece.nExcelID2)
      Ask(CTS_GAMECMD_EQUIP_EQUIPMENT_T{.nEquipID3 = id});
  }
  for (const auto& [id, piece] : std::map(bag.loose)) {
    Ask(CTS_GAMECMD_FUSE_EQUIPMENT_T{
        .nEquipID3 = bag.worn[slot_of(piece)].nEquipID1, .nNum4 = 1, .EquipArray5 = {id}});
  }
}

// ---- the city

// First the castle, which opens everything else, and then mints if gold is short. After that comes
// whatever is done before the visit ends, the shortest first, and then the rest, the longest first.
void Regular::Build() {
  std::multimap<int32_t, CTS_GAMECMD_BUILD_BUILDING_T> plans;
  const City& city = game_.Get<City>();
  const Goods& owned = player().owned;
  const bool lacks_gold = owned.gold < std::min(owned.iron, player().room.gold / 2);
  for (const auto& [id, levels] : GameTables().BuildingInfo_Map) {
    const auto type = static_cast<uint32_t>(id);
    if (type == BuildingSort::CITYWALL) continue;  // no window upgrades it
    const uint32_t last = levels.at(1).EndID;
    for (uint32_t slot = levels.at(1).BeginID; slot <= last; ++slot) {
      const Building built = Find(city.buildings, slot);
      const auto next = levels.find(built.level + 1);
      // The number of a free farm plot decides which of the three kinds it gets, to have equally
      // many of each.
      const bool other = built.type == 0 && type >= 100 && type < 200 && type % 3 != slot % 3;
      if (next == levels.end() || other || (built.type != 0 && built.type != type)) continue;
      const int32_t seconds = next->second.BuildTime;
      const bool done_here = std::cmp_less(now_ + seconds, leaves_at_);
      plans.emplace(type == BuildingSort::CASTLE               ? 0
                    : type == BuildingSort::MINT && lacks_gold ? 1
                    : done_here                                ? seconds
                                                               : INT32_MAX - seconds,
                    CTS_GAMECMD_BUILD_BUILDING_T{.nExcelID3 = type, .nAutoID4 = slot});
    }
  }
  for (const auto& [order, plan] : plans) {
    if (city.being_built.size() >= player().queues) return;
    Ask(plan);
  }
}

void Regular::HurryBuilders() {
  for (const uint32_t item : kSpeedUps) {
    const uint32_t saves = std::stoul(PelmCmn::GetItemInfo(item, GameTables()).ItemStr);
    for (const auto& [event, slot] : std::map(game_.Get<City>().being_built)) {
      if (const uint32_t num = std::min(Items(item), SecondsLeft(game_, event) / saves))
        Ask(CTS_GAMECMD_USE_ITEM_ACCELERATE_T{
            .nExcelID3 = item, .nNum4 = num, .nEventID5 = event, .nTEType6 = te_type_building});
    }
  }
}

// Buys builders first, then the cheapest levels of anything that lasts.
void Regular::SpendDiamonds() {
  Ask(CTS_GAMECMD_BUY_BUILD_QUEUE_T{});
  constexpr uint32_t kSavedDiamonds = 500;  // diamonds kept for the next builder
  const auto buy_cheapest = [&] {
    std::multimap<uint32_t, std::function<bool()>> offers;  // by price
    const auto offer = [&](uint32_t price, const auto& request) {
      offers.emplace(price, [this, request] { return Ask(request); });
    };
    for (const auto& [slot, built] : game_.Get<City>().buildings) {
      const auto& next = PelmCmn::GetBuildingInfoFromMb(built.type, built.level + 1, GameTables());
      if (next.ID != 0 && built.type != BuildingSort::CITYWALL)
        offer(next.DiamondPrice,
              CTS_GAMECMD_DIRECT_BUILD_BUILDING_T{.nExcelID3 = built.type, .nAutoID4 = slot});
    }
    for (const auto& [tech, levels] : GameTables().TechInfo_Map) {
      const auto next = levels.find(Facts(game_).research_level(tech) + 1);
      if (next != levels.end())
        offer(next->second.Diamond, CTS_GAMECMD_DIRECT_RESEARCH_T{.nExcelID3 = tech});
    }
    for (const uint32_t ship : {1, 2}) {
      const auto& next =
          PelmCmn::GetSpecialTechInfoFromMb(ship, Facts(game_).ship_level(ship) + 1, GameTables());
      if (next.ID != 0)
        offer(next.InstantGems, CTS_GAMECMD_DIRECT_UPGRADE_MAGIC_T{.nExcelID3 = ship});
    }
    return std::ranges::any_of(offers, [&](const auto& each) {
      return player().owned.diamonds >= kSavedDiamonds + each.first && each.second();
    });
  };
  while (buy_cheapest()) {
  }
}

void Regular::Research() {
  std::map<int32_t, uint32_t> techs_by_iron;
  for (const auto& [tech, levels] : GameTables().TechInfo_Map) {
    const auto next = levels.find(Facts(game_).research_level(tech) + 1);
    if (next != levels.end()) techs_by_iron.emplace(next->second.Iron, tech);
  }
  for (const auto& [iron, tech] : techs_by_iron) {
    if (!game_.Get<server::Research>().running.empty()) return;
    Ask(CTS_GAMECMD_RESEARCH_T{.nExcelID3 = tech});
  }
  for (const uint32_t ship : {1, 2}) Ask(CTS_GAMECMD_UPGRADE_MAGIC_T{.nExcelID3 = ship});
}

// Offers what is most plentiful for what is scarcest.
void Regular::Trade() {
  const auto share = [&](auto kind) { return 1. * player().owned.*kind / player().room.*kind; };
  const auto least = std::ranges::min_element(kStored, {}, share);
  const auto most = std::ranges::max_element(kStored, {}, share);
  const auto type = [](auto kind) { return static_cast<uint32_t>(kind - kStored + 1); };
  const uint32_t num = LoadOf(FreeCaravans(game_), OwnMarket(game_));
  if (num == 0 || share(*most) < 2 * share(*least)) return;
  Ask(CTS_GAMECMD_MARKET_RESOURCE_ADD_DEAL_T{.nResType3 = type(most),
                                             .nResNum4 = num,
                                             .nRequireResType5 = type(least),
                                             .nRequireResNum6 = num});
}

// Trains the best soldiers that each barracks can, of the kind that the army has fewest of. It
// orders no more than can be done by the next call: five minutes later or, at the end of a visit,
// after about 11.5 hours.
void Regular::Train() {
  const double share = leaves_ ? 0.5 : 0.15;  // of the goods, for each barracks
  const double seconds = leaves_ ? 11.5 * 3600 : 5 * kMinute;
  for (const uint32_t slot : kBarracks) {
    const auto rank = [&](const SoldierMBInfo& soldier) {
      int64_t owned = 0;
      for (const auto& [type, level, num] : game_.Get<Army>().troops)
        if (std::cmp_equal(type, soldier.ExcelID) && std::cmp_equal(level, soldier.Level))
          owned += num;
      return std::pair(soldier.Level, -owned);
    };
    const uint32_t barracks = Find(game_.Get<City>().buildings, slot).level;
    const SoldierMBInfo* best = nullptr;
    for (const SoldierMBInfo& soldier : GameTables().SoldierMB_List) {
      const bool is_machine = soldier.Level >= 100;  // only the machine plant makes them
      if (!is_machine && std::cmp_less_equal(soldier.BarrackLevel, barracks) &&
          (!best || rank(soldier) > rank(*best)))
        best = &soldier;
    }
    if (!best) continue;
    const double quicker = (1 + PelmCmn::GetBarrackInfo(barracks, GameTables()).TrainAcc) *
                           Bonus(game_, Boon::kTraining);
    const Goods& owned = player().owned;
    const double num =
        std::min({share * owned.iron / best->Iron, share * owned.oil / best->Oil,
                  share * owned.silicon / best->Silicon, share * owned.gold / best->Gold,
                  seconds * quicker / best->TrainTime});
    Ask(CTS_GAMECMD_CONSCRIPT_ARMY_T{.nExcelID3 = static_cast<uint32_t>(best->ExcelID),
                                     .nLevel4 = static_cast<uint32_t>(best->Level),
                                     .nNum5 = static_cast<uint32_t>(num),
                                     .nAutoID6 = slot});
  }
}

void Regular::Heal() {
  for (const auto& [type, level, num] : std::vector(game_.Get<Army>().hurt))
    Ask(CTS_GAMECMD_HEAL_ARMY_T{.nExcelID3 = type, .nLevel4 = level, .nNum5 = num});
}

void Regular::MakeThings() {
  Ask(CTS_GAMECMD_MAKE_DIAMOND_T{.nNum3 = Items(ItemExcelID::CRYSTAL) / 10});
  std::vector<std::pair<uint32_t, uint32_t>> pieces;
  for (const auto& [kind, recipe] : GameTables().EquipMakeInfo_Map) {
    const uint32_t slot = PelmCmn::GetEquipInfo(kind, 1, GameTables()).Slot;
    if (Find(game_.Get<Bag>().worn, slot).nExcelID3 < kind) pieces.emplace_back(recipe.Star, kind);
  }
  std::ranges::sort(pieces, std::greater());
  for (const auto& [stars, kind] : pieces)
    if (Ask(CTS_GAMECMD_MAKE_EQUIPMENT_T{.nExcelID3 = kind, .nNum4 = 1})) return;
}

// ---- the troops

std::vector<ArmyDeploy> Regular::BestTroops() {
  return StrongestFormation(game_, game_.Get<Army>().troops);
}

Regular::Outlook Regular::Against(Side enemy) {
  constexpr int kFights = 3;
  Side mine = PlayerSide(game_, BestTroops(), Losses::kNone);
  mine.id = enemy.id = 0;  // armies of nobody, so that the fight has no consequences
  Outlook outlook;
  for (int i = 0; i < kFights; ++i) {
    const Battle battle = Fight(game_, combat_type_pvp, mine, enemy);
    double sent = 0, left = 0;
    for (const CombatArmyUnit& troop : mine.army) sent += troop.nNum7;
    for (const CombatArmyUnit& troop : battle.Attackers()) left += troop.nNum7;
    outlook.won += battle.Won() ? 1. / kFights : 0;
    outlook.lost += (1 - left / std::max(sent, 1.)) / kFights;
  }
  return outlook;
}

// Fights for the next level if it can be won at a fair price, otherwise for the last one before it
// that costs hardly any losses.
void Regular::FightInCampaign() {
  while (CampaignTries(game_).left > 0) {
    Heal();
    const std::vector<ArmyDeploy> army = BestTroops();
    int level = static_cast<int>(game_.Get<Campaign>().stars.size());
    for (int last = level; level >= 0; --level) {
      const VictorPathInfo& row = PelmCmn::GetVPInfoByID(level / kLevelsInStage + 1,
                                                         level % kLevelsInStage + 1, GameTables());
      if (row.Stage == 0) continue;
      const Outlook outlook = Against(TableSide(row.Name, row));
      if (outlook.won > 0.6 && outlook.lost < (level == last ? 0.45 : 0.05)) break;
    }
    if (army.empty() || level < 0) return;
    CTS_GAMECMD_START_COMBAT_VICTORPATH_T request{.nStage3 = level / kLevelsInStage + 1,
                                                  .nLevel4 = level % kLevelsInStage + 1};
    DataConvert::SetArray(request.nSize5, request.nArmyData6, DataConvert::StructArrayToByte(army));
    if (!Ask(request)) return;
  }
}

// Challenges the highest-ranked of the offered opponents who can be beaten.
void Regular::FightInArena() {
  const std::vector<ArmyDeploy> army = BestTroops();
  CTS_GAMECMD_UPLOAD_ARENA_T defence;
  DataConvert::SetArray(defence.nSize3, defence.nArmyData4, DataConvert::StructArrayToByte(army));
  const int32_t open = PelmCmn::GetCmnDefNum(CMN_DEF::ARENA_PLAYER_LEVEL, GameTables());
  if (std::cmp_less(player().level, open) || !Ask(defence)) return;
  Ask(CTS_GAMECMD_GET_ARENA_INFO_T{});
  for (const uint64_t id : std::vector(game_.Get<Arena>().offered)) {
    if (Against(RulerSide(game_, id, Losses::kNone)).won < 0.6) continue;
    Ask(CTS_GAMECMD_START_COMBAT_ARENA_T{.nObjID3 = id});
    return;
  }
}

// Plays the highest stage whose last army is no stronger than the ruler's own, with four others.
void Regular::GoOnExpedition() {
  Expeditions& expeditions = game_.Get<Expeditions>();
  uint32_t stage = expeditions.max_stage + 1;
  const auto too_strong = [&] {
    const BTMBInfo& last = PelmCmn::GetBTLevelInfoFromMb(stage, kExpeditionLevels, GameTables());
    return last.Stage == 0 ||
           std::cmp_greater(PelmCmn::GetBTLevelForce(last, GameTables()), player().force);
  };
  while (stage > 0 && too_strong()) --stage;
  if (stage == 0 || !Ask(CTS_GAMECMD_CREATE_BURIED_TREASURE_T{.nStage3 = stage})) return;
  CTS_GAMECMD_BURIED_TREASURE_CONFIG_ARMY_T request;
  DataConvert::SetArray(request.nSize3, request.ArmyBuff4,
                        DataConvert::StructArrayToByte(BestTroops()));
  Ask(request);
  const Team& team = expeditions.own;
  while (team.id != 0 && team.members.size() < 5) Wait(3);
  while (team.id != 0) {
    Wait(3);
    if (team.level == 0) {
      Ask(CTS_GAMECMD_START_BURIED_TREASURE_T{});
      continue;
    }
    for (const TeamMember& member : std::vector(team.members))
      if (Ask(CTS_GAMECMD_START_COMBAT_BURIED_TREASURE_T{.nObjID3 = member.id})) break;
  }
}

void Regular::HelpGuild() {
  if (player().guild == 0) {
    for (const auto& [id, guild] : Guilds(game_))
      if (Ask(CTS_GAMECMD_JOIN_GUILD_T{.nGuildID3 = id})) return;
    return;
  }
  Ask(CTS_GAMECMD_GET_GUILD_INFO_T{});
  for (uint32_t kind = 1; kind <= 4; ++kind) {
    const auto goods = kGoods[kind - 1];
    while (player().owned.*goods > player().room.*goods / 5 &&
           Ask(CTS_GAMECMD_GUILD_DONATE_T{.nResType3 = kind})) {
    }
  }
  const TrialProgress& trial = game_.Get<Trials>().guilds[player().guild];
  for (;;) {
    const uint32_t stage = trial.finished + 1;
    const auto garrison =
        trial.left.empty()
            ? ParseGuard(PelmCmn::GetGuildInstanceInfo(stage, GameTables()).ArmyLevelStr)
            : trial.left;
    Heal();
    if (garrison.empty() || Against({.army = ToCombatUnits(garrison)}).won < 0.5) break;
    CTS_GAMECMD_START_COMBAT_ELITECHALLENGE_T request{.nStage3 = stage};
    DataConvert::SetArray(request.nSize4, request.nArmyData5,
                          DataConvert::StructArrayToByte(BestTroops()));
    if (!Ask(request)) break;
  }
  for (uint32_t stage = 1; stage <= trial.finished; ++stage)
    Ask(CTS_GAMECMD_FETCH_ELITE_CHALLENGE_AWARD_T{.nStage3 = stage});
}

// Sends marches to the best crystal mines nearby, with just enough troops to carry everything, and
// then to the sites.
void Regular::SendMarches() {
  constexpr uint32_t kFar = 25;
  std::vector<Tile> tiles = TilesIn(game_, {player().x - kFar, player().y - kFar},
                                    {player().x + kFar, player().y + kFar});
  std::erase_if(tiles, [&](const Tile& tile) {
    return (tile.stands != Stands::kMine && tile.stands != Stands::kSite) ||
           HolderOf(game_, tile.place).ruler != 0;
  });
  std::ranges::stable_sort(tiles, std::greater(), [](const Tile& tile) {
    return std::pair(tile.stands == Stands::kMine, tile.level);
  });
  for (const Tile& tile : tiles) {
    const bool mine = tile.stands == Stands::kMine;
    const uint32_t most =
        mine ? PelmCmn::GetCrystalMineInfo(tile.level, GameTables()).Capcity : UINT32_MAX;
    std::vector<ArmyDeploy> army = BestTroops();
    std::ranges::reverse(army);
    while (army.size() > 1 && LoadOf({army.begin() + 1, army.end()}) >= most)
      army.erase(army.begin());
    CTS_GAMECMD_START_COMBAT_WORLDRES_T request{
        .nGameCmd2 = mine ? GAMECMD_START_COMBAT_DIAMOND_ORE : GAMECMD_START_COMBAT_WORLDRES,
        .nPosX3 = tile.place.x,
        .nPosY4 = tile.place.y};
    DataConvert::SetArray(request.nSize5, request.ArmyData6, DataConvert::StructArrayToByte(army));
    if (army.empty() || !Ask(request)) return;
  }
}
