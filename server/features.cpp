#include "server/features.h"

#include "server/core/dice.h"
#include "server/core/work.h"
#include "server/features/army/army.h"
#include "server/features/army/defense.h"
#include "server/features/army/mech.h"
#include "server/features/attacks/attacks.h"
#include "server/features/city/city.h"
#include "server/features/city/research.h"
#include "server/features/city/warships.h"
#include "server/features/events/championship.h"
#include "server/features/events/events.h"
#include "server/features/guild/guild.h"
#include "server/features/items/equipment.h"
#include "server/features/items/items.h"
#include "server/features/items/speed_up.h"
#include "server/features/items/use_items.h"
#include "server/features/items/workshop.h"
#include "server/features/modes/arena.h"
#include "server/features/modes/campaign.h"
#include "server/features/modes/caves/caves.h"
#include "server/features/modes/dragons/dragons.h"
#include "server/features/modes/expedition/expedition.h"
#include "server/features/modes/guild_instance.h"
#include "server/features/player/account.h"
#include "server/features/player/player.h"
#include "server/features/player/skills.h"
#include "server/features/quests/calendar.h"
#include "server/features/quests/quests.h"
#include "server/features/social/chat.h"
#include "server/features/social/friends/friends.h"
#include "server/features/social/friends/shipping.h"
#include "server/features/social/mail.h"
#include "server/features/social/ranks.h"
#include "server/features/store/store.h"
#include "server/features/trade/trade.h"
#include "server/features/world/bookmarks.h"
#include "server/features/world/world.h"
#include "server/world/events.h"
#include "server/world/mail.h"
#include "server/world/marches.h"
#include "server/world/people.h"
#include "server/world/status.h"

namespace server {

void AddFeatures(Game& game) {
  AddAccount(game);
  AddPlayer(game);
  AddDice(game);
  AddPeople(game);
  AddMailbox(game);
  AddEventRounds(game);
  AddStatus(game);
  AddSkills(game);
  AddUseItems(game);
  AddWork(game);
  AddSpeedUp(game);
  AddCity(game);
  AddArmy(game);
  AddItems(game);
  AddMech(game);
  AddResearch(game);
  AddWarships(game);
  AddEquipment(game);
  AddWorkshop(game);
  AddWorld(game);
  AddBookmarks(game);
  AddMarches(game);
  AddIncoming(game);
  AddDefense(game);
  AddAttacks(game);
  AddGuild(game);
  AddChat(game);
  AddMail(game);
  AddFriends(game);
  AddShipping(game);
  AddRanks(game);
  AddTrade(game);
  AddStore(game);
  AddCalendar(game);
  AddQuests(game);
  AddEvents(game);
  AddChampionship(game);
  AddCampaign(game);
  AddGuildInstance(game);
  AddArena(game);
  AddExpedition(game);
  AddDragons(game);
  AddDragonSummon(game);
  AddDragonTamer(game);
  AddCaves(game);
}

}  // namespace server
