#include "server/features.h"

#include "server/core/dice.h"
#include "server/core/work.h"
#include "server/features/account.h"
#include "server/features/arena.h"
#include "server/features/army.h"
#include "server/features/attacks/attacks.h"
#include "server/features/bookmarks.h"
#include "server/features/campaign.h"
#include "server/features/caves/caves.h"
#include "server/features/chat.h"
#include "server/features/city.h"
#include "server/features/defense.h"
#include "server/features/dragons/dragons.h"
#include "server/features/equipment.h"
#include "server/features/events/championship.h"
#include "server/features/events/events.h"
#include "server/features/expedition/expedition.h"
#include "server/features/friends/friends.h"
#include "server/features/friends/shipping.h"
#include "server/features/guild/guild.h"
#include "server/features/guild_instance.h"
#include "server/features/items.h"
#include "server/features/mail.h"
#include "server/features/mech.h"
#include "server/features/player.h"
#include "server/features/quests/calendar.h"
#include "server/features/quests/quests.h"
#include "server/features/ranks.h"
#include "server/features/research.h"
#include "server/features/skills.h"
#include "server/features/status.h"
#include "server/features/store/store.h"
#include "server/features/trade/trade.h"
#include "server/features/use_items.h"
#include "server/features/warships.h"
#include "server/features/workshop.h"
#include "server/features/world.h"
#include "server/world/events.h"
#include "server/world/mail.h"
#include "server/world/marches.h"
#include "server/world/people.h"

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
