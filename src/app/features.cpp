#include "app/features.h"

#include <utility>

#include "app/after_login.h"
#include "army/army_feature.h"
#include "city/city_feature.h"
#include "city/research/research_feature.h"
#include "config/update/updater.h"
#include "engine/scene/register.h"
#include "guild/guild_feature.h"
#include "items/items_feature.h"
#include "items/workshop/workshop_feature.h"
#include "login/login_feature.h"
#include "march/march_feature.h"
#include "modes/arena/arena_feature.h"
#include "modes/campaign/campaign_feature.h"
#include "modes/caves/caves_feature.h"
#include "modes/championship/championship_feature.h"
#include "modes/dragon_summon/dragon_summon_feature.h"
#include "modes/dragon_tamer/dragon_tamer_feature.h"
#include "modes/expedition/expedition_feature.h"
#include "modes/guild_instance/guild_instance_feature.h"
#include "player/player_feature.h"
#include "quests/events/events_feature.h"
#include "quests/guide/guide_feature.h"
#include "quests/quests_feature.h"
#include "replay/replay_feature.h"
#include "shell/scene/scene_hooks.h"
#include "shell/shell.h"
#include "social/chat/chat_feature.h"
#include "social/friends/friends_feature.h"
#include "social/mail/mail_feature.h"
#include "social/ranks/ranks_feature.h"
#include "store/store_feature.h"
#include "trade/trade_feature.h"
#include "world/world_feature.h"

// Each feature has one function for this: objects that register themselves would be lost in
// linking.
void RegisterFeatures() {
  static bool done = false;
  if (std::exchange(done, true)) return;
  engine::Register<MBAutoUpdate>("MBAutoUpdate");
  RegisterShell();
  scene_hooks.LoginOver = AfterLogin;
  scene_hooks.LoggedInAgain = AfterNewLogin;

  AddPlayerFeature();
  AddLoginFeature();
  AddCityFeature();
  AddArmyFeature();
  AddItemsFeature();
  AddResearchFeature();
  AddWorkshopFeature();
  AddWorldFeature();
  AddMarchFeature();
  AddAttacksFeature();
  AddReplayFeature();
  AddGuildFeature();
  AddChatFeature();
  AddMailFeature();
  AddFriendsFeature();
  AddRanksFeature();
  AddTradeFeature();
  AddStoreFeature();
  AddQuestsFeature();
  AddGuideFeature();
  AddEventsFeature();
  AddChampionshipFeature();
  AddCampaignFeature();
  AddGuildInstanceFeature();
  AddArenaFeature();
  AddExpeditionFeature();
  AddDragonSummonFeature();
  AddDragonTamerFeature();
  AddCavesFeature();
}
