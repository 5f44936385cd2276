#pragma once

#include "protocol/enums.h"
#include "protocol/mail.h"
#include "server/world/rewards.h"

// Puts letters into the player's mailbox. The mail feature lists, deletes and pays them out.
//
//   SendMail(game, {.title = "Victory", .flag = MAIL_FLAG_COMBAT, .data = battle.Log()});
//   SendAward(game, "Third in the arena", "Well fought!", {.goods = {.diamonds = 50}});
namespace server {

struct Letter {
  std::string title{}, text{};
  uint8_t type = MAIL_TYPE_SYSTEM;
  uint8_t flag = MAIL_FLAG_NORMAL;
  uint64_t from = 0;  // a ruler; 0: the game
  Bytes data{};       // as the flag requires
};

struct Mail {
  MailUnit unit{};
  Reward award{};  // what claiming it gives
};

// How many letters the system's side of the mailbox holds. When it is full, the oldest gives way,
// awards last; an award that has to go is paid out. The personal side holds the VIP level's
// MailBoxCap and loses nothing: when it is full, it refuses new letters.
constexpr size_t kMaxSystemMails = 120;

struct Mailbox {
  std::map<uint32_t, Mail> mails{};  // by id
  uint32_t last_id = 0;
};

// Both push the letter and return its id, or 0 if the personal side was full.
uint32_t SendMail(Game& game, const Letter& letter);
uint32_t SendAward(Game& game, const std::string& title, const std::string& text,
                   const Reward& award);

// Removes one of the system's letters, without paying out its award.
void TakeBack(Game& game, uint32_t id);

// Counts all and unread letters in kPersonalBox or kSystemBox, as the head of a list has them.
STC_GAMECMD_GET_MAIL_T CountMail(Game& game, uint8_t box);

void AddMailbox(Game& game);

}  // namespace server
