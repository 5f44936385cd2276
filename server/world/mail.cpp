#include "server/world/mail.h"

#include "server/world/people.h"

namespace server {

namespace {

void MakeRoom(Game& game, bool system) {
  auto& mails = game.Get<Mailbox>().mails;
  std::vector<std::pair<bool, uint32_t>> side;  // whether it is an award, its id
  for (const auto& [id, mail] : mails) {
    if ((mail.unit.nType3 == MAIL_TYPE_SYSTEM) != system) continue;
    side.emplace_back(mail.unit.nFlag4 == MAIL_FLAG_AWARD, id);
  }
  if (side.size() >= kMostMails)
    Give(game, mails.extract(std::ranges::min(side).second).mapped().award);
}

}  // namespace

uint32_t SendMail(Game& game, const Letter& letter) {
  MakeRoom(game, letter.type == MAIL_TYPE_SYSTEM);
  Mailbox& box = game.Get<Mailbox>();
  const Ruler sender = letter.from == 0 ? Ruler{} : GetRuler(game, letter.from);
  MailUnit unit{.nMailID1 = ++box.last_id,
                .nSenderID2 = sender.id,
                .nType3 = letter.type,
                .nFlag4 = letter.flag,
                .nTime6 = game.Now(),
                .szSender8 = sender.name,
                .szGuildName10 = GetGuild(game, sender.guild).name};
  DataConvert::SetArray(unit.nTitleLen11, unit.szTitle12, letter.title);
  DataConvert::SetArray(unit.nTextLen13, unit.szText14, letter.text);
  DataConvert::SetArray(unit.nExtDataLen15, unit.szExtData16, letter.data);
  game.Push(GAMECMD_NEW_MAIL, unit);
  box.mails[unit.nMailID1] = {unit};
  return unit.nMailID1;
}

uint32_t SendAward(Game& game, const std::string& title, const std::string& text,
                   const Reward& award) {
  const uint32_t id = SendMail(game, {.title = title,
                                      .text = text,
                                      .flag = MAIL_FLAG_AWARD,
                                      .data = DataConvert::StrToBytes(AwardText(award))});
  game.Get<Mailbox>().mails.at(id).award = award;
  return id;
}

void AddMailbox(Game& game) { game.Keep<Mailbox>("mailbox"); }

}  // namespace server
