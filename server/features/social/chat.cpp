#include "server/features/social/chat.h"

#include "net/text.h"
#include "protocol/chat.h"
#include "server/core/days.h"
#include "server/world/people.h"
#include "server/world/player.h"

namespace server {

namespace {

using ChatLines = std::vector<STC_GAMECMD_CHAT_WORLD_T>;  // the oldest first

constexpr size_t kLinesKept = 20;

struct RecentChat {
  ChatLines world{}, guild{};
  std::vector<STC_GAMECMD_WORLD_NOTIFY_T> notices{};
  uint32_t last_id = 0;
};

struct WhisperAnswered {
  uint64_t by = 0;
};

template <class Line>
void Keep(std::vector<Line>& lines, const Line& line) {
  lines.push_back(line);
  if (lines.size() > kLinesKept) lines.erase(lines.begin());
}

uint32_t NextChatId(Game& game) { return ++game.Get<RecentChat>().last_id; }

void SayInChannel(Game& game, uint32_t channel, uint64_t ruler, const std::string& text,
                  const Bytes& report) {
  const Ruler from = GetRuler(game, ruler);
  STC_GAMECMD_CHAT_WORLD_T line{.nChatID1 = NextChatId(game),
                                .szFrom3 = from.name,
                                .szFromGuildName5 = GetGuild(game, from.guild).name,
                                .nAccountID6 = from.id,
                                .nTime7 = game.Now(),
                                .nVip8 = from.shows_vip ? from.vip : 0};
  DataConvert::SetArray(line.nTextLen9, line.szText10, text);
  DataConvert::SetArray(line.nExtDataLen11, line.szExtData12, report);
  game.Push(channel, line);
  RecentChat& recent = game.Get<RecentChat>();
  ChatLines& kept = channel == GAMECMD_CHAT_WORLD ? recent.world : recent.guild;
  // Of each other ruler only the last line is kept: an old call for help would mislead a player who
  // reads it hours later.
  if (ruler != kPlayerId)
    std::erase_if(kept, [=](const auto& each) { return each.nAccountID6 == ruler; });
  Keep(kept, line);
}

void PushWhisper(Game& game, const Ruler& from, const Ruler& to, const std::string& text) {
  STC_GAMECMD_CHAT_PRIVATE_T line{.nChatID1 = NextChatId(game),
                                  .szFrom3 = from.name,
                                  .szFromGuildName5 = GetGuild(game, from.guild).name,
                                  .nFromAccountID6 = from.id,
                                  .szTo8 = to.name,
                                  .nToAccountID9 = to.id,
                                  .nTime10 = game.Now(),
                                  .nVip11 = from.shows_vip ? from.vip : 0};
  DataConvert::SetArray(line.nTextLen12, line.szText13, text);
  game.Push(GAMECMD_CHAT_PRIVATE, line);
}

void HearWorldLine(Game& game, const CTS_GAMECMD_CHAT_WORLD_T& request) {
  SayToWorld(game, kPlayerId, DataConvert::BytesToStr(request.szText4), request.szExtData6);
}

void HearGuildLine(Game& game, const CTS_GAMECMD_CHAT_GUILD_T& request) {
  if (game.Get<Player>().guild == 0) return;
  SayToGuild(game, kPlayerId, DataConvert::BytesToStr(request.szText4), request.szExtData6);
}

void HearWhisper(Game& game, const CTS_GAMECMD_CHAT_PRIVATE_T& request) {
  const Ruler to = GetRuler(game, request.nPeerAccountID3);
  if (to.id == 0 || to.id == kPlayerId) {
    return game.Push(GAMECMD_CHAR_IS_ONLINE,
                     STC_GAMECMD_CHAR_IS_ONLINE_T{.nAccountID2 = request.nPeerAccountID3});
  }
  PushWhisper(game, GetRuler(game, kPlayerId), to, DataConvert::BytesToStr(request.szText7));
  game.At(game.Now() + 3, WhisperAnswered{to.id});
}

void AnswerWhisper(Game& game, const WhisperAnswered& answer) {
  constexpr const char* kAnswers[] = {"Good to hear from you, Commander.",
                                      "My troops are out gathering. Ask me again later.",
                                      "Hello, Commander. Keep your wall manned."};
  PushWhisper(game, GetRuler(game, answer.by), GetRuler(game, kPlayerId),
              kAnswers[game.Get<RecentChat>().last_id / 2 % std::size(kAnswers)]);
}

void TellRecentWorldChat(Game& game, const CTS_GAMECMD_GET_CHAT_WORLD_T&) {
  for (const auto& line : game.Get<RecentChat>().world) game.Push(GAMECMD_CHAT_WORLD, line);
  for (const auto& line : game.Get<RecentChat>().notices) {
    if (SecondsSince(game, line.nTime2) < kSecondsADay) game.Push(GAMECMD_WORLD_NOTIFY, line);
  }
}

void TellRecentGuildChat(Game& game, const CTS_GAMECMD_GET_CHAT_GUILD_T&) {
  for (const auto& line : game.Get<RecentChat>().guild) game.Push(GAMECMD_CHAT_GUILD, line);
}

void ForgetGuildChat(Game& game, const ChangedGuild& change) {
  if (change.ruler == kPlayerId) game.Get<RecentChat>().guild.clear();
}

void FirstChatLines(Game& game) {
  if (!game.StartsGrown()) return;
  const std::vector<Ruler> all = Rulers(game);
  SayToWorld(game, all[all.size() / 4].id, "Has anybody seen the dragon by the coast?");
  SayToWorld(game, all[all.size() / 2].id, "Yes, and it saw me. Bring tanks!");
  SayToWorld(game, all.back().id, "Selling oil, buying silicon.");
  const uint64_t guild = game.Get<Player>().guild;
  if (guild != 0) SayToGuild(game, Members(game, guild).back().id, "Welcome back, Commander!");
}

}  // namespace

void SayToWorld(Game& game, uint64_t ruler, const std::string& text, const Bytes& report) {
  SayInChannel(game, GAMECMD_CHAT_WORLD, ruler, text, report);
}

void SayToGuild(Game& game, uint64_t ruler, const std::string& text, const Bytes& report) {
  SayInChannel(game, GAMECMD_CHAT_GUILD, ruler, text, report);
}

void NotifyWorld(Game& game, const std::string& text) {
  STC_GAMECMD_WORLD_NOTIFY_T notice{.nChatID1 = NextChatId(game), .nTime2 = game.Now()};
  DataConvert::SetArray(notice.nTextLen3, notice.szText4, text);
  game.Push(GAMECMD_WORLD_NOTIFY, notice);
  Keep(game.Get<RecentChat>().notices, notice);
}

void AddChat(Game& game) {
  game.Keep<RecentChat>("chat");
  game.Once("first_chat", FirstChatLines);
  game.On(HearWorldLine);
  game.On(HearGuildLine);
  game.On(HearWhisper);
  game.On(TellRecentWorldChat);
  game.On(TellRecentGuildChat);
  game.OnTime("whisper_answered", AnswerWhisper);
  game.Listen(ForgetGuildChat);
}

}  // namespace server
