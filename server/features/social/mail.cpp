#include "server/features/social/mail.h"

#include "config/text_format.h"
#include "net/text.h"
#include "server/core/days.h"
#include "server/features/social/friends/friends.h"
#include "server/world/bonus.h"
#include "server/world/people.h"
#include "server/world/player.h"

namespace server {

namespace {

constexpr size_t kMaxMailTextSize = 3 * 1024;  // bytes
constexpr uint32_t kLetterAnswerSeconds = 8;

struct Announcements {
  std::vector<Web_Notification_T> all{};  // the oldest first
};

struct LettersWritten {
  uint32_t day = 0;
  int32_t count = 0;
};

struct LetterAnswered {
  uint64_t by = 0;  // 0: the staff
  std::string title{};
};

bool IsMailBox(uint32_t box) { return box == kPersonalBox || box == kSystemBox; }

void ListMail(Game& game, const CTS_GAMECMD_GET_MAIL_T& request) {
  using Reply = STC_GAMECMD_GET_MAIL_T;
  if (!IsMailBox(request.nMailType5)) return game.Reply(Reply{Reply::RST_ERR_TYPE});
  Reply reply = CountMail(game, request.nMailType5);
  uint32_t position = 0;
  std::vector<MailUnit> rows;
  const auto& mails = game.Get<Mailbox>().mails;
  for (auto each = mails.rbegin(); each != mails.rend(); ++each) {
    const MailUnit& mail = each->second.unit;
    if (!(mail.nType3 & request.nMailType5)) continue;
    if (position >= request.nFromNum3 && position <= request.nToNum4) rows.push_back(mail);
    ++position;
  }
  game.Reply(reply, rows);
}

Mail* MailInBox(Game& game, uint32_t id) {
  auto& mails = game.Get<Mailbox>().mails;
  return mails.contains(id) ? &mails.at(id) : nullptr;
}

void MarkMailRead(Game& game, const CTS_GAMECMD_READ_MAIL_T& request) {
  if (Mail* mail = MailInBox(game, request.nMailID3)) mail->unit.bReaded5 = 1;
  game.Reply(STC_GAMECMD_READ_MAIL_T{.nMailID2 = request.nMailID3});
}

// Mail that has already given way to newer mail counts as deleted: the client may still show it.
void DeleteOneMail(Game& game, const CTS_GAMECMD_DELETE_MAIL_T& request) {
  using Reply = STC_GAMECMD_DELETE_MAIL_T;
  const Mail* mail = MailInBox(game, request.nMailID3);
  if (mail && mail->unit.nFlag4 == MAIL_FLAG_AWARD)
    return game.Reply(Reply{Reply::MAIL_CANNOT_DEL, request.nMailID3});
  game.Get<Mailbox>().mails.erase(request.nMailID3);
  game.Reply(Reply{Reply::RST_OK, request.nMailID3});
}

void DeleteAllMail(Game& game, const CTS_GAMECMD_DELETE_MAIL_ALL_T& request) {
  using Reply = STC_GAMECMD_DELETE_MAIL_ALL_T;
  if (!IsMailBox(request.nMailType3)) return game.Reply(Reply{Reply::RST_ERR_TYPE});
  std::erase_if(game.Get<Mailbox>().mails, [&](const auto& each) {
    const MailUnit& mail = each.second.unit;
    return (mail.nType3 & request.nMailType3) && mail.nFlag4 != MAIL_FLAG_AWARD;
  });
  game.Reply(Reply{Reply::RST_OK, request.nMailType3});
}

void ClaimMailAward(Game& game, const CTS_GAMECMD_FETCH_MAIL_AWARD_T& request) {
  using Reply = STC_GAMECMD_FETCH_MAIL_AWARD_T;
  const uint32_t id = request.nMailID3;
  const Mail* mail = MailInBox(game, id);
  if (!mail) return game.Reply(Reply{Reply::MAIL_NOT_EXISTS, id});
  if (mail->unit.nFlag4 != MAIL_FLAG_AWARD) return game.Reply(Reply{Reply::ERR_AWARD, id});
  const Reward award = mail->award;
  game.Get<Mailbox>().mails.erase(id);
  Give(game, award);
  game.Reply(Reply{Reply::RST_OK, id, award.goods.diamonds});
}

void WriteToRuler(Game& game, const CTS_GAMECMD_ADD_MAIL_BY_NAME_T& request) {
  using Reply = STC_GAMECMD_ADD_MAIL_T;
  const uint64_t to = FindRuler(game, DataConvert::BytesToStr(request.szToCharName4)).id;
  if (to == 0) return game.Reply(Reply{Reply::RST_RECEIVER_NOT_EXIST});
  if (to == kPlayerId) return game.Reply(Reply{Reply::RST_CANNOT_SEND_SELF});
  if (std::max(request.szTitle6.size(), request.szText8.size()) > kMaxMailTextSize)
    return game.Reply(Reply{Reply::RST_TEXT_TOO_LONG});
  LettersWritten& written = game.Get<LettersWritten>();
  if (NewDays(game, written.day) != 0) written.count = 0;
  if (written.count >= VipRights(game).SendMailTop)
    return game.Reply(Reply{Reply::RST_SENDER_SEND_MAX});
  ++written.count;
  game.At(game.Now() + kLetterAnswerSeconds,
          LetterAnswered{to, DataConvert::BytesToStr(request.szTitle6)});
  game.Reply(Reply{});
}

void WriteToGuild(Game& game, const CTS_GAMECMD_ADD_GUILD_MAIL_T& request) {
  using Reply = STC_GAMECMD_ADD_GUILD_MAIL_T;
  if (game.Get<Player>().guild == 0) return game.Reply(Reply{Reply::RST_NO_GUILD});
  if (std::max(request.szTitle4.size(), request.szText6.size()) > kMaxMailTextSize)
    return game.Reply(Reply{Reply::RST_TEXT_TOO_LONG});
  // The player gets the letter, too, as a member.
  SendMail(game, {.title = DataConvert::BytesToStr(request.szTitle4),
                  .text = DataConvert::BytesToStr(request.szText6),
                  .type = MAIL_TYPE_GUILD,
                  .from = kPlayerId});
  game.Reply(Reply{});
}

void WriteToStaff(Game& game, const CTS_GAMECMD_ADD_GM_MAIL_T& request) {
  using Reply = STC_GAMECMD_ADD_GM_MAIL_T;
  if (request.szText4.size() > kMaxMailTextSize) return game.Reply(Reply{Reply::RST_TEXT_TOO_LONG});
  game.At(game.Now() + kLetterAnswerSeconds, LetterAnswered{});
  game.Reply(Reply{});
}

void AnswerLetter(Game& game, const LetterAnswered& answer) {
  if (answer.by == 0) {
    SendMail(game, {.title = "Your message",
                    .text = "Thank you for writing, Commander. This world runs on your own "
                            "computer, so your message has not left it.",
                    .flag = MAIL_GM});
    return;
  }
  if (IsBlocked(game, answer.by)) return;
  SendMail(game,
           {.title = FormatText("Re: {0}", answer.title.empty() ? "your letter" : answer.title),
            .text = "Your letter has reached me, thank you. May your walls stand firm.",
            .type = MAIL_TYPE_PRIVATE,
            .from = answer.by});
}

Web_Notification_T NoticeOf(int32_t id, uint32_t time, const std::string& title,
                            const std::string& text) {
  Web_Notification_T notice{.nNotificationID2 = id, .nTime3 = time};
  DataConvert::SetArray(notice.nTitleLen4, notice.pszTitle5, title);
  DataConvert::SetArray(notice.nContentLen6, notice.pszContent7, text);
  return notice;
}

void ListAnnouncements(Game& game, const CTS_GAMECMD_GET_NOTIFICATION_T&) {
  const auto& all = game.Get<Announcements>().all;
  game.Reply(STC_GAMECMD_GET_NOTIFICATION_T{}, all);
}

void SendWelcomeMail(Game& game) {
  // An announcement with an id below 1 is listed, but never pops up.
  game.Get<Announcements>().all.push_back(
      NoticeOf(-1, game.Now(), "Welcome to Quendirt",
               "Raise your city, train your troops and find a guild.\n\nReports of your battles "
               "and your awards arrive under System."));
  if (!game.StartsGrown()) return;
  SendMail(game, {.title = "The harbour is open again",
                  .text = "The storm has passed and the ships are back at their berths."});
  SendAward(game, "For holding the coast",
            "Commander,\n\nYour city has kept the coast safe for another season. The war office "
            "thanks you.",
            {.goods = {.iron = 20000, .oil = 20000, .gold = 15000, .diamonds = 50}});
  const std::vector<Ruler> guild = Members(game, kIronDawn);
  if (guild.size() < 3) return;
  SendMail(game, {.title = "Donations",
                  .text = "Please give what you can spare this week. Our next technology is close.",
                  .type = MAIL_TYPE_GUILD,
                  .from = guild[1].id});
  SendMail(game, {.title = "Good to have you near",
                  .text = "If anybody troubles your gatherers, send word and I will march.",
                  .type = MAIL_TYPE_PRIVATE,
                  .from = guild[2].id});
}

}  // namespace

void Announce(Game& game, const std::string& title, const std::string& text) {
  constexpr size_t kMostAnnouncements = 10;
  auto& all = game.Get<Announcements>().all;
  // The client remembers the newest for all worlds together, so ids follow the clock.
  const int32_t last = all.empty() ? 0 : all.back().nNotificationID2;
  const int32_t id = std::max(last + 1, static_cast<int32_t>(game.Now() / 60));
  all.push_back(NoticeOf(id, game.Now(), title, text));
  game.Push(GAMECMD_NEW_NOTIFICATION, all.back());
  if (all.size() > kMostAnnouncements) all.erase(all.begin());
}

void AddMail(Game& game) {
  game.Keep<Announcements>("announcements");
  game.Keep<LettersWritten>("letters_written");
  game.Once("first_mail", SendWelcomeMail);
  game.On(ListMail);
  game.On(MarkMailRead);
  game.On(DeleteOneMail);
  game.On(DeleteAllMail);
  game.On(ClaimMailAward);
  game.On(WriteToRuler);
  game.SetReplyNumber(GAMECMD_ADD_MAIL_BY_NAME, GAMECMD_ADD_MAIL);
  game.On(WriteToGuild);
  game.On(WriteToStaff);
  game.On(ListAnnouncements);
  game.OnTime("letter_answered", AnswerLetter);
}

}  // namespace server
