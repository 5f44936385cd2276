#include "server/world/mail.h"

#include "server/world/bonus.h"
#include "server/world/people.h"

namespace server {

namespace {

void DropOldestSystemMail(Game& game) {
  auto& mails = game.Get<Mailbox>().mails;
  std::vector<std::pair<bool, uint32_t>> side;  // whether it is an award, its id
  for (const auto& [id, mail] : mails) {
    if (mail.unit.nType3 == MAIL_TYPE_SYSTEM)
      side.emplace_back(mail.unit.nFlag4 == MAIL_FLAG_AWARD, id);
  }
  const uint32_t id = std::ranges::min(side).second;
  Give(game, mails.extract(id).mapped().award);
  TakeBack(game, id);
}

bool MakeRoom(Game& game, uint8_t type) {
  if (type == MAIL_TYPE_SYSTEM) {
    if (std::cmp_greater_equal(CountMail(game, kSystemBox).nTotalMailNum3, kMaxSystemMails))
      DropOldestSystemMail(game);
    return true;
  }
  const auto counts = CountMail(game, kPersonalBox);
  if (counts.nTotalMailNum3 < VipRights(game).MailBoxCap) return true;
  game.Push(GAMECMD_GET_MAIL, counts);  // makes the client warn of the full box
  return false;
}

}  // namespace

STC_GAMECMD_GET_MAIL_T CountMail(Game& game, uint8_t box) {
  STC_GAMECMD_GET_MAIL_T counts{.nMailType2 = box};
  for (const auto& [id, mail] : game.Get<Mailbox>().mails) {
    if (!(mail.unit.nType3 & box)) continue;
    ++counts.nTotalMailNum3;
    if (mail.unit.bReaded5 == 0) ++counts.nUnreadMailNum4;
  }
  return counts;
}

uint32_t SendMail(Game& game, const Letter& letter) {
  if (!MakeRoom(game, letter.type)) return 0;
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

// No message reports a mail that has been removed, so the client is told that it has deleted the
// mail itself. The true counts follow, since it may never have fetched that mail.
void TakeBack(Game& game, uint32_t id) {
  game.Get<Mailbox>().mails.erase(id);
  game.Push(GAMECMD_DELETE_MAIL, STC_GAMECMD_DELETE_MAIL_T{.nMailID2 = id});
  game.Push(GAMECMD_GET_MAIL, CountMail(game, kSystemBox));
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
