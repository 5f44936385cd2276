#pragma once

#include "protocol/enums.h"
#include "protocol/mail.h"
#include "server/world/rewards.h"

// How anything gets into the player's mailbox. The mail feature lists, deletes and pays out.
//
//   SendMail(game, {.title = "Victory", .flag = MAIL_FLAG_COMBAT, .data = battle.Log()});
//   SendAward(game, "Third in the arena", "Well fought!", {.goods = {.diamonds = 50}});
namespace server {

struct Letter {
  std::string title{}, text{};
  uint8_t type = MAIL_TYPE_SYSTEM;
  uint8_t flag = MAIL_FLAG_NORMAL;
  uint64_t from = 0;  // a ruler; 0: the game
  Bytes data{};       // what the flag says
};

struct Mail {
  MailUnit unit{};
  Reward award{};  // what claiming it gives
};

// The system's side holds this many. The oldest give way, awards last: one that has to go is paid
// out. The personal side holds the VIP level's MailBoxCap and loses nothing: when full, it refuses.
constexpr size_t kMostMails = 120;

struct Mailbox {
  std::map<uint32_t, Mail> mails{};  // by id
  uint32_t last_id = 0;
};

// Both push it and return its id; 0 for a letter that found the personal side full.
uint32_t SendMail(Game& game, const Letter& letter);
uint32_t SendAward(Game& game, const std::string& title, const std::string& text,
                   const Reward& award);

// Takes one of the system's letters out again, unclaimed.
void TakeBack(Game& game, uint32_t id);

// The head of a list of kPersonalBox or kSystemBox: how many it holds, how many are unread.
STC_GAMECMD_GET_MAIL_T CountMail(Game& game, uint8_t box);

void AddMailbox(Game& game);

}  // namespace server
