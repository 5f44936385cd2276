// What the members tell and give each other: board, log and gifts.
#include "config/text_format.h"
#include "server/core/days.h"
#include "server/features/guild/hall.h"
#include "server/features/modes/arena.h"
#include "server/world/bag.h"
#include "server/world/deeds.h"

namespace server {

namespace {

constexpr uint32_t kGuildGiftItem = 3005;  // the item in a gift, a chest
constexpr uint32_t kGiftSeconds = kSecondsADay;

// ---- the board

void TellNewestComment(Game& game, const CTS_GAMECMD_GET_GUILD_COMMENT_MAX_ID_T&) {
  using Reply = STC_GAMECMD_GET_GUILD_COMMENT_MAX_ID_T;
  if (OwnGuild(game) == 0) return game.Reply(Reply{kNoGuild});
  const auto& board = OwnHall(game).board;
  game.Reply(Reply{.nMaxID2 = board.empty() ? 0 : board.front().id});
}

void ListComments(Game& game, const CTS_GAMECMD_GET_GUILD_COMMENT_T& request) {
  using Reply = STC_GAMECMD_GET_GUILD_COMMENT_T;
  if (OwnGuild(game) == 0) return game.Reply(Reply{kNoGuild});
  const auto& board = OwnHall(game).board;
  std::vector<GuildComment> rows;
  for (const Hall::Comment& each : PageOf(board, request.nPage3, request.nPageSize4)) {
    rows.push_back({each.author, GetRuler(game, each.author).name, each.id, each.time});
    DataConvert::SetArray(rows.back().nTextLen6, rows.back().szText7, each.text);
  }
  game.Reply(Reply{.nTotalNum2 = static_cast<uint32_t>(board.size())}, rows);
}

void PostComment(Game& game, const CTS_GAMECMD_ADD_GUILD_COMMENT_T& request) {
  using Reply = STC_GAMECMD_ADD_GUILD_COMMENT_T;
  if (OwnGuild(game) == 0) return game.Reply(Reply{Reply::RST_NO_GUILD});
  const Body text =
      Body(request.szText4).first(std::min(request.szText4.size(), kMaxGuildTextSize));
  game.Reply(
      Reply{.nID2 = WriteComment(game, OwnGuild(game), kPlayerId, DataConvert::BytesToStr(text))});
  ReactToComment(game);
}

void DeleteComment(Game& game, const CTS_GAMECMD_DEL_GUILD_COMMENT_T& request) {
  using Reply = STC_GAMECMD_DEL_GUILD_COMMENT_T;
  if (OwnGuild(game) == 0) return game.Reply(Reply{Reply::RST_NO_GUILD});
  auto& board = OwnHall(game).board;
  const auto comment = std::ranges::find(board, request.nID3, &Hall::Comment::id);
  if (comment == board.end() ||
      (comment->author != kPlayerId && OwnRights(game).ModifyComment != 1))
    return game.Reply(Reply{Reply::RST_NO_RIGHT});
  board.erase(comment);
  game.Reply(Reply{});
}

// ---- the log

void ListGuildEvents(Game& game, const CTS_GAMECMD_GET_GUILD_EVENT_T& request) {
  using Reply = STC_GAMECMD_GET_GUILD_EVENT_T;
  if (OwnGuild(game) == 0) return game.Reply(Reply{kNoGuild});
  std::vector<GuildEvent> all;
  for (const Hall::Entry& each : OwnHall(game).log) {
    if ((each.kind & request.nEventType3) == 0) continue;
    all.push_back({each.id, each.kind, each.time});
    DataConvert::SetArray(all.back().nLength4, all.back().Content5, each.text);
  }
  const auto page = PageOf(all, request.nPage4, request.nPageSize5);
  game.Reply(Reply{.nTotalNum2 = static_cast<uint32_t>(all.size())}, page);
}

// Every fight is first logged as lost. A victory is told right after it, and replaces that line.
void LogFight(Game& game, const Done& done) {
  const bool won = done.deed == Deed::kWon;
  if ((!won && done.deed != Deed::kFought) || done.enemy == 0 || OwnGuild(game) == 0) return;
  if (done.combat_type == kArenaFight) return;  // a sport, not the guild's war
  const auto line = [&](std::string_view text) {
    return FormatText(text, GetRuler(game, kPlayerId).name, GetRuler(game, done.enemy).name);
  };
  const std::string lost = line("{0} lost a battle against {1}.");
  auto& log = OwnHall(game).log;
  if (won && !log.empty() && log.front().text == lost) log.erase(log.begin());
  LogGuildEvent(game, OwnGuild(game), GuildEventKind::guild_event_combat,
                won ? line("{0} won a battle against {1}.") : lost);
}

// ---- gifts

std::vector<GuildLife::Gift>& UnexpiredGifts(Game& game) {
  auto& gifts = game.Get<GuildLife>().gifts;
  std::erase_if(gifts, [&](const GuildLife::Gift& each) { return each.end <= game.Now(); });
  return gifts;
}

void ListGifts(Game& game, const CTS_GAMECMD_GET_RECHARGE_GUILD_AWARD_T&) {
  std::vector<RechargeGuildAward> rows;
  for (const auto& gift : UnexpiredGifts(game))
    rows.push_back({gift.id, gift.end - game.Now(), gift.opened});
  game.Reply(STC_GAMECMD_GET_RECHARGE_GUILD_AWARD_T{}, rows);
}

STC_GAMECMD_CAN_FETCH_RECHARGE_GUILD_AWARD_T GiftWaits(Game& game) {
  return {.bCanFetch2 =
              std::ranges::count(UnexpiredGifts(game), false, &GuildLife::Gift::opened) != 0};
}

void TellIfGiftWaits(Game& game, const CTS_GAMECMD_CAN_FETCH_RECHARGE_GUILD_AWARD_T&) {
  game.Reply(GiftWaits(game));
}

void OpenGift(Game& game, const CTS_GAMECMD_FETCH_RECHARGE_GUILD_AWARD_T& request) {
  using Reply = STC_GAMECMD_FETCH_RECHARGE_GUILD_AWARD_T;
  auto& gifts = UnexpiredGifts(game);
  const auto gift = std::ranges::find(gifts, request.nEventID3, &GuildLife::Gift::id);
  if (gift == gifts.end() || std::exchange(gift->opened, true)) return game.Reply(Reply{-1});
  const std::vector<ItemUnit> inside{{kGuildGiftItem, 1}};
  PutItems(game, inside);
  game.Reply(Reply{.nEventID2 = gift->id}, inside);
}

void TellGiftSwitch(Game& game, const CTS_GAMECMD_GET_IS_RECHARGE_GUILD_AWARD_T&) {
  game.Reply(STC_GAMECMD_GET_IS_RECHARGE_GUILD_AWARD_T{0, game.Get<GuildLife>().gives_gifts});
}

void SetGiftSwitch(Game& game, const CTS_GAMECMD_SET_IS_RECHARGE_GUILD_AWARD_T& request) {
  const bool on = game.Get<GuildLife>().gives_gifts = request.bIsRechageGuildAward3 == 1;
  game.Reply(STC_GAMECMD_SET_IS_RECHARGE_GUILD_AWARD_T{0, on});
}

}  // namespace

void GiveGuildGift(Game& game, uint64_t buyer) {
  GuildLife& life = game.Get<GuildLife>();
  const bool member = OwnGuild(game) != 0 && GetRuler(game, buyer).guild == OwnGuild(game);
  if (!member || (buyer == kPlayerId && !life.gives_gifts)) return;
  UnexpiredGifts(game).push_back({++life.last_id, game.Now() + kGiftSeconds});
  game.Push(GAMECMD_CAN_FETCH_RECHARGE_GUILD_AWARD, GiftWaits(game));  // lights the badge
  LogAbout(game, OwnGuild(game), buyer, "{0} sent every member a gift.");
}

void AddGuildNews(Game& game) {
  game.On(TellNewestComment);
  game.On(ListComments);
  game.On(PostComment);
  game.On(DeleteComment);
  game.On(ListGuildEvents);
  game.Listen(LogFight);
  game.On(ListGifts);
  game.On(TellIfGiftWaits);
  game.On(OpenGift);
  game.On(TellGiftSwitch);
  game.On(SetGiftSwitch);
}

}  // namespace server
