// Each feature adds what its manager requests at login and keeps up to date from then on, and what
// its windows request. End times are left out: they are sent as seconds left, so they may differ by
// one second.
#include "support/beliefs.h"

#include "army/mech_manager.h"
#include "army/soldier_manager.h"
#include "city/building_manager.h"
#include "city/research/destroyer_manager.h"
#include "city/research/technology_manager.h"
#include "config/text_format.h"
#include "guild/guild_manager.h"
#include "guild/windows/guild_donate_win.h"
#include "guild/windows/guild_info_win.h"
#include "items/equip_manager.h"
#include "items/items_manager.h"
#include "items/workshop/workshop_manager.h"
#include "march/defense/defense_manager.h"
#include "march/march_manager.h"
#include "modes/arena/arena_manager.h"
#include "modes/campaign/vp_manager.h"
#include "modes/caves/alliance_crystal_manager.h"
#include "modes/championship/champion_win.h"
#include "modes/championship/holy_grail_war_manager.h"
#include "modes/dragon_summon/dragon_summon_manager.h"
#include "modes/dragon_tamer/dragon_tamer_manager.h"
#include "modes/expedition/bt_manager.h"
#include "net/text.h"
#include "player/player_record.h"
#include "player/skills/skill_manager.h"
#include "player/status/kingdom_status_manager.h"
#include "quests/events/vevuru_zovivi_manager.h"
#include "quests/quest_manager.h"
#include "social/friends/friend_manager.h"
#include "social/mail/message_manager.h"
#include "store/free_gem_manager.h"
#include "store/limit_shop_manager.h"
#include "trade/market_manager.h"
#include "world/bookmarks/favorite_manager.h"

void AskWhatWindowsAsk() {
  ArenaManager::instance().GetChallengeData();
  ArenaManager::instance().GetMirrorData();
  ChampionManager::instance().GetStatus();
  HolyGrailWarManager::instance().GetStatus();
  DragonTamerManager::instance().GetStatus();
  DragonSummonManager::instance().GetEventAndDragonStatus();
  AllianceCrystalManager::instance().GetStatus();
  FreeGemManager::instance().ReqFreeGemData();
  MarketManager& market = MarketManager::instance();
  market.GetTradeResourceData(0, 0, 0, 50, /*my_offer=*/1);
  market.GetAllianceTradeResourceData(0, 0, 50, /*my_offer=*/1);
  market.GetResourceTradingData();
  market.GetAllianceResourceTradingData();
  FriendManager::instance().ReqFriendData(0, 100);
  if (auto* guild = engine::FindFirst<GuildManager>()) {
    guild->ReqMyGuildMemberData();
    guild->ReqGuildTechInfo(false);
  }
  QuestManager::instance().ReqContinuesLoginReward(false);  // counts the day on which it is asked
}

static void BelieveMembers(Beliefs& all) {
  const auto* guild = engine::FindFirst<GuildManager>();  // a new one would send a request
  if (!guild || CommonData::player_online_info.AllianceID == 0) return;
  all["members of the guild"] = std::to_string(guild->member_list.size());
  for (const GuildMemberUnit& member : guild->member_list)
    if (member.nAccountID1 == CommonData::player_online_info.AccountID)
      all["given to the guild"] = std::to_string(member.nDev5);
}

static void BelieveGiftsOfToday(Beliefs& all) {
  const auto* guild = engine::FindFirst<GuildManager>();
  if (!guild || CommonData::player_online_info.AllianceID == 0) return;
  for (const auto& [resource, given] : guild->guild_donation_map)
    all[FormatText("gifts of resource {0} today", resource)] = std::to_string(given.nTimes2);
}

Beliefs WhatOpenWindowsBelieve() {
  Beliefs all;
  if (engine::Find(GuildInfoWin::kPath)) BelieveMembers(all);
  if (engine::Find(GuildDonateWin::kPath)) BelieveGiftsOfToday(all);
  return all;
}

Beliefs WhatTheClientBelieves() {
  Beliefs all;
  // believe(3, "item {0}", 1002) adds "item 1002": "3". Zero and empty values are left out.
  const auto believe = [&](const auto& value, const char* what, const auto&... which) {
    const std::string text = FormatText("{0}", value);
    if (text != "0" && !text.empty()) all[FormatText(what, which...)] = text;
  };

  const CMN_PLAYER_CARD_INFO& player = CommonData::player_online_info;
  believe(player.CharName, "name");
  believe(player.nHeadID, "portrait");
  believe(player.Iron, "iron");
  believe(player.Oil, "oil");
  believe(player.Silicon, "silicon");
  believe(player.Gold, "gold");
  believe(player.Diamond, "diamonds");
  believe(player.Energy, "energy");
  believe(player.Level, "level");
  believe(player.Exp, "experience");
  believe(player.Vip, "VIP level");
  believe(player.VipPoint, "VIP points");
  believe(player.TotalDiamond, "diamonds bought");
  believe(player.PosX, "x of the city");
  believe(player.PosY, "y of the city");
  believe(player.AllianceID, "guild");
  believe(player.TotalBuildNum, "build queues");
  for (const auto& [event, status] : KingdomStatusManager::instance().KingdomStatusMap)
    believe(status.nExcelID2, "status of event {0}", event);
  for (uint32_t skill = 1; skill <= kCommandSkill; ++skill)
    believe(SkillManager::instance().GetSkillInfo(skill).nLevel2, "level of skill {0}", skill);

  for (const BuildingStateInfo& on : BuildingManager::instance().GetAllBuildingState())
    believe(on.Level, "level of building {0} on slot {1}", on.ExcelID, on.AutoID);
  for (const auto& [event, work] : BuildingManager::BuildingTeMap)
    believe(work.nAutoID4, "slot of building event {0}", event);

  const SoldierManager& army = SoldierManager::instance();
  for (const auto& [kind, stack] : army.SoldierMap) believe(stack.nNum3, "soldiers {0}", kind);
  for (const auto& [kind, stack] : army.HurtSoldierMap) believe(stack.nNum3, "wounded {0}", kind);
  for (const auto& order : army.TrainList)
    believe(order.nNum7, "soldiers in training {0}", order.nEventID1);
  for (const auto& order : army.WaitTrainList)
    believe(order.nNum5, "soldiers in waiting order {0}", order.nID1);
  for (const auto& order : MechManager::instance().TrainList)
    believe(order.nNum4, "machines in order {0}", order.nEventID1);

  for (const auto& [id, item] : ItemsManager::instance().ItemMap)
    believe(item.nNum2, "item {0}", id);
  for (const auto& [id, piece] : ItemsManager::instance().EquipMap)
    believe(FormatText("{0} {1} {2}", piece.nExcelID2, piece.nLevel3, piece.nExp4), "piece {0}",
            id);
  for (const auto& [slot, piece] : EquipManager::instance().MyEquipMap)
    believe(FormatText("{0} {1} {2}", piece.nEquipID1, piece.nLevel4, piece.nExp5), "slot {0}",
            slot);

  const WorkshopManager& workshop = WorkshopManager::instance();
  for (const auto& [event, order] : workshop.MakingPropsMap)
    believe(order.num, "items in order {0}", event);
  for (const auto& [id, order] : workshop.MakingWaitPropsMap)
    believe(order.nNum3, "items in waiting order {0}", id);
  believe(workshop.MakingEquipsEvent.event, "order of equipment");
  believe(workshop.MakingGemEvent.event, "order of diamonds");

  const TechnologyManager& university = TechnologyManager::instance();
  for (const auto& [id, tech] : university.TechMap)
    believe(tech.nLevel2, "level of technology {0}", id);
  for (const auto& [event, research] : university.ResearchingTechMap)
    believe(research.nExcelID2, "technology of research {0}", event);
  for (const auto& [place, research] : university.ResearchWaitTechMap)
    believe(research.nExcelID2, "technology waiting in place {0}", place);
  for (const auto& [id, ship] : DestroyerManager::instance().DestroyerTechMap)
    believe(ship.nLevel2, "level of ship {0}", id);
  for (const auto& [event, research] : DestroyerManager::instance().ResearchingSpecialTechMap)
    believe(research.nExcelID2, "ship of research {0}", event);

  for (const PositionMark& mark : FavoriteManager::instance().FavoriteDataList)
    believe(FormatText("{0}, type {1}", DataConvert::BytesToStr(mark.szName5), mark.nType3),
            "bookmark at {0},{1}", mark.nPosX1, mark.nPosY2);

  for (const auto& [event, march] : MarchManager::instance().MarchMap)
    believe(march.nMarchType3, "leg of march {0}", event);
  for (const auto& [event, collection] : MarchManager::instance().CollectMap)
    believe(collection.nLoad10, "load of collection {0}", event);
  believe(MarchManager::instance().Besieged_Info.EnemyID, "occupier");
  believe(MarchManager::instance().Besieged_Info.ArmyForce, "power of the occupier");
  believe(MarchManager::instance().SiegeMap.size(), "occupations");
  believe(MarchManager::instance().SentAssistMap.size(), "reinforcements sent");
  believe(MarchManager::instance().GetRecievedAssist(), "reinforcements received");
  for (const auto& attack : MarchManager::instance().DefList)
    believe(attack.nCombatType2, "kind of incoming march {0}", attack.nEventID1);
  for (const auto& [place, guards] : DefenseManager::instance().defense_soldier_map)
    believe(guards.nNum3, "guards {0}_{1} in place {2}", guards.nExcelID1, guards.nLevel2, place);
  believe(DefenseManager::instance().auto_accept_assist, "a stronger ally defends");

  believe(player.AllianceName, "name of the guild");
  if (const auto* guild = engine::FindFirst<GuildManager>()) {  // a new one would send a request
    believe(guild->OpenRechargeGuildGift, "gifts for the guild");
    for (const auto& [id, tech] : guild->guild_tech_map)
      believe(tech.nLevel2, "level of guild technology {0}", id);
  }

  const MessageManager& mail = MessageManager::instance();
  believe(mail.personal_msg_total_num, "personal mails");
  believe(mail.personal_unread_num, "unread personal mails");
  believe(mail.sys_msg_total_num, "system mails");
  believe(mail.sys_unread_num, "unread system mails");

  believe(player.FriendBuyTimes, "places bought for friends");
  const FriendManager& friends = FriendManager::instance();
  for (const BlackListUnit& blocked : friends.black_list)
    believe(blocked.nLevel4, "level of blocked player {0}", blocked.nAccountID1);
  for (const FriendUnit& each : friends.friend_list)
    believe(each.nLevel4, "level of friend {0}", each.nAccountID1);
  believe(int{friends.new_friend_apply}, "somebody who asks for friendship");
  believe(int{engine::Root().Child<Object>("ship_trading_obj")->shown()}, "the trade ship at sea");

  believe(player.NewbieGuideStep, "newbie quests claimed");
  const QuestManager& quests = QuestManager::instance();
  believe(int{quests.can_claim_quest}, "a quest to claim");
  for (const CharQuest& quest : quests.CharQuestList)
    believe(int{quest.bFinished4}, "finished quest {0} {1}", quest.nType1, quest.nVal2);
  for (const BuildingQuest& quest : quests.BuildQuestList)
    believe(int{quest.bFinished3}, "finished building {0} {1}", quest.nBuildingID1, quest.nVal2);

  believe(quests.LoginQuestStatus.nVal2, "days in a row");
  for (const OnlineQuestRecord& day : quests.LoginQuestRewardList)
    believe(1, "the reward of day {0}", day.nVal2);

  believe(VevuruZoviviManager::instance().start_event ? 1 : 0, "the race for development points");
  believe(ChampionManager::instance().score, "points in the championship");
  believe(HolyGrailWarManager::instance().score, "grails");
  believe(DragonTamerManager::instance().score, "medals of the dragon hunt");
  const DragonSummonManager& summon = DragonSummonManager::instance();
  believe(summon.score, "medals of the called dragon");
  believe(summon.status.nLevel4, "level of the called dragon");
  believe(summon.status.nCurResNum8, "donations for the dragon");
  believe(summon.status.nArmyForce5, "power of the called dragon");

  const ArenaManager& arena = ArenaManager::instance();
  believe(arena.my_rank, "rank in the arena");
  believe(arena.left_challenge_times, "tries in the arena");
  believe(arena.buy_challenge_times, "tries bought in the arena");
  for (const ArmyDeploy& troop : arena.mirror_list)
    believe(troop.nNum5, "defender {0}_{1} in the arena", troop.nRow1, troop.nCol2);

  for (const TimedOffer& offer : LimitShopManager::instance().item_list) {
    if (offer.end > engine::UnixNow())
      believe(offer.nBoughtNum5, "bought of offer {0}", offer.nExcelID2);
  }
  for (const auto& [source, gems] : FreeGemManager::instance().FreeGemStatusMap)
    believe(int{gems.CanFetch4}, "free diamonds {0}", source);

  const MarketManager& market = MarketManager::instance();
  all["caravans at home"] = std::to_string(market.left_caravan_num);
  BelieveMembers(all);
  BelieveGiftsOfToday(all);
  believe(market.finish_requst_num, "requests of today");
  for (const auto& [id, trade] : market.resource_trading_map)
    believe(FormatText("{0} {1}", trade.FromMarchType, trade.FromResNum), "trade {0}", id);
  for (const auto& delivery : market.alliance_resource_trading_list)
    believe(FormatText("{0} {1}", delivery.nMarchType4, delivery.nResNum7), "delivery {0}",
            delivery.nTransactionID2);

  if (const auto* campaign = engine::FindFirst<VPManager>()) {
    believe(campaign->total_star_num, "stars of the campaign");
    believe(campaign->max_stage, "open stages of the campaign");
    believe(campaign->try_num, "tries of the campaign");
  }

  if (const auto* caves = engine::FindFirst<AllianceCrystalManager>())
    believe(caves->occupy_cave_id, "cave");

  // The player's tries and stages are left out, as they are requested anew at each visit.
  if (const auto* expedition = engine::FindFirst<BTManager>()) {
    believe(expedition->bt_status.nInstanceID2, "team");
    believe(int{expedition->TroopsCommitted()}, "troops in the team");
    believe(int{expedition->UnderWay()}, "expedition under way");
    if (expedition->bt_status.nInstanceID2 != 0) {
      believe(expedition->bt_status.nCreatorID10, "leader of the team");
      for (const BuriedTreasureTeam& member : expedition->member_list)
        believe(member.nLeftArmyForce8, "power of member {0}", member.nAccountID1);
    }
  }

  return all;
}
