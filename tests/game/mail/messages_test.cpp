// The bytes that go out, and what the client makes of bytes that come in.
#include <gmock/gmock.h>

#include "config/tips.h"
#include "net/text.h"
#include "player/player_record.h"
#include "shell/windows/shortcuts.h"
#include "social/mail/message_manager.h"
#include "support/playing.h"

namespace {

class MailMessages : public Playing {
 protected:
  static MessageManager& store() { return MessageManager::instance(); }
  void HearWire(const Wire& wire) {
    sent.clear();
    Hear(wire);
  }
  static Bytes Unit(int64_t id, int64_t type) {
    return Wire()
        .U32({id})
        .U64({0x1122334455})
        .U8({type, 3, 0})
        .U32({1234})
        .Name("Bo")
        .Name("Owls")
        .Counted("Title")
        .Counted("Text")
        .Counted("1*5*0")
        .bytes;
  }
  static Bytes Range(int64_t from, int64_t to, int64_t box) {
    return Wire(GAMECMD_GET_MAIL).U32({from, to}).U8({box}).bytes;
  }
};

TEST_F(MailMessages, Requests) {
  EnterGame();
  const uint32_t id = store().PersonalMsgMap.begin()->first;
  Pretend();
  sent.clear();
  store().Start();
  store().ReadMail(id);
  store().ReadMail(id);  // sends no second request
  MessageManager::ReqDeleteMail(700);
  MessageManager::DeleteAll(3);
  MessageManager::ClaimAwardMail(701);
  store().SendMailByName("Greta Marsh", "", " Grüß ");
  store().SendGuildMail("All", "Rally");
  store().SendGMMail("Help");
  const std::vector<Bytes> expected{
      Wire(GAMECMD_GET_NOTIFICATION).U32({0}).bytes,
      Range(0, 9, 3),
      Range(0, 9, 4),
      Wire(GAMECMD_READ_MAIL).U32({id}).bytes,
      Wire(GAMECMD_DELETE_MAIL).U32({700}).bytes,
      Wire(GAMECMD_DELETE_MAIL_ALL).U32({3}).bytes,
      Wire(GAMECMD_FETCH_MAIL_AWARD).U32({701}).bytes,
      Wire(4009).Name("Greta Marsh").Counted("").Counted(" Grüß ").bytes,
      Wire(GAMECMD_ADD_GUILD_MAIL).Counted("All").Counted("Rally").bytes,
      Wire(GAMECMD_ADD_GM_MAIL).Counted("Help").bytes};
  EXPECT_EQ(sent, expected);
}

TEST_F(MailMessages, RepliesKeepTheCountsAndRefillThePage) {
  using testing::ElementsAre;
  EnterGame();
  Tap("mail_dock");
  const auto counts = [] {
    return std::vector{store().personal_msg_total_num, store().personal_unread_num,
                       store().sys_msg_total_num, store().sys_unread_num};
  };
  HearWire(Wire(GAMECMD_GET_MAIL).U32({0, 4, 12, 2, 0}));
  HearWire(Wire(GAMECMD_GET_MAIL)
               .U32({0, 3, 12, 7, 3})
               .Add(Unit(100, 2))
               .Add(Unit(101, 4))
               .Add(Unit(102, 3)));
  EXPECT_THAT(counts(), ElementsAre(12, 7, 12, 2));
  EXPECT_EQ(store().GetMailTypeFromID(101), 4);  // its own type, not that of the list
  EXPECT_FALSE(store().FindMail(102));
  const MailUnit mail = store().PersonalMsgMap.at(100);
  EXPECT_EQ(std::tie(mail.nSenderID2, mail.nFlag4, mail.bReaded5, mail.nTime6),
            std::tuple(0x1122334455u, 3, 0, 1234u));
  std::vector<std::string> texts;
  for (const Body field : std::initializer_list<Body>{
           mail.szSender8, mail.szGuildName10, mail.szTitle12, mail.szText14, mail.szExtData16})
    texts.push_back(DataConvert::BytesToStr(field));
  EXPECT_THAT(texts, ElementsAre("Bo", "Owls", "Title", "Text", "1*5*0"));

  const struct {
    Wire message;
    std::vector<int32_t> counts;
    std::vector<Bytes> asks{};
  } steps[] = {{Wire(GAMECMD_NEW_MAIL).Add(Unit(103, 4)), {12, 7, 13, 3}},
               {Wire(GAMECMD_GET_MAIL).U32({-1000, 3, 0, 0, 0}), {12, 7, 13, 3}},
               {Wire(GAMECMD_READ_MAIL).U32({0, 100}), {12, 6, 13, 3}},
               {Wire(GAMECMD_DELETE_MAIL).U32({-1, 100}), {12, 6, 13, 3}},
               {Wire(GAMECMD_DELETE_MAIL).U32({0, 999}), {12, 6, 13, 3}},
               {Wire(GAMECMD_DELETE_MAIL).U32({0, 100}), {11, 5, 13, 3}, {Range(2, 9, 3)}},
               {Wire(GAMECMD_DELETE_MAIL).U32({0, 101}), {11, 5, 12, 2}, {Range(2, 9, 4)}},
               {Wire(GAMECMD_FETCH_MAIL_AWARD).U32({-20, 103, 9}), {11, 5, 12, 2}},
               {Wire(GAMECMD_FETCH_MAIL_AWARD).U32({0, 103, 5}), {11, 5, 11, 1}, {Range(2, 9, 4)}},
               {Wire(GAMECMD_DELETE_MAIL_ALL).U32({0, 4}),
                {11, 5, 11, 1},
                {Range(0, 9, 4), Range(10, 10, 4)}},
               {Wire(GAMECMD_DELETE_MAIL_ALL).U32({-1000, 3}), {11, 5, 11, 1}},
               {Wire(GAMECMD_DELETE_MAIL_ALL).U32({0, 3}), {0, 0, 11, 1}},
               {Wire(GAMECMD_NEW_MAIL).Add(Unit(104, 2)), {1, 1, 11, 1}},
               {Wire(GAMECMD_FETCH_MAIL_AWARD).U32({0, 104, 0}), {1, 1, 11, 1}}};
  const auto diamonds = CommonData::player_online_info.Diamond;
  for (const auto& step : steps) {
    SCOPED_TRACE(&step - steps);
    HearWire(step.message);
    EXPECT_EQ(counts(), step.counts);
    EXPECT_EQ(sent, step.asks);
  }
  EXPECT_EQ(CommonData::player_online_info.Diamond, diamonds + 5);
}

TEST_F(MailMessages, SayWhatBecameOfALetter) {
  using namespace MB_TEXT;
  EnterGame();
  const struct {
    int32_t code, tip;  // tip 0: nothing is said
    bool closes = false;
  } cases[] = {{-1, NO_FIND_THIS_PLAYER},
               {-2, SEND_TOO_MUCH},
               {-3, OTHER_MAIL_IS_FULL},
               {-1001, NOT_SEND_MAIL_SELF},
               {-4, 0},
               {-1000, 0},
               {-10, 0, true},
               {0, 0, true}};
  for (const auto& [code, tip, closes] : cases) {
    SCOPED_TRACE(code);
    PelmCmn::WritePrivateMail("Bo");
    HearWire(Wire(GAMECMD_ADD_MAIL).U32({code}));
    Settle();
    EXPECT_EQ(!engine::Find("Message/WriteMessageWin"), closes);
    ASSERT_EQ(engine::Find("pop_text") != nullptr, tip != 0);
    if (tip == 0) continue;
    EXPECT_EQ(hands::TextOf("pop_text"), PelmCmn::GetMBText(tip));
    Tap("Button");
  }
}

TEST_F(MailMessages, UnseenAnnouncementsComeTogetherTheNewestFirst) {
  EnterGame();
  const auto notice = [](int64_t id, const std::string& text) {
    return Wire().U32({77, id, 1234}).Counted("Title").Counted(text).bytes;
  };
  HearWire(Wire(GAMECMD_GET_NOTIFICATION)
               .U32({0, 3})
               .Add(notice(6, "Six"))
               .Add(notice(7, "Seven"))
               .Add(notice(0, "None")));
  EXPECT_EQ(hands::TextOf("text_label", "Message/AnnounceWin"), "Seven\n\nSix");
  EXPECT_EQ(store().AnnounceMsgMap.at(6).nTime3, 1234u);
  HearWire(Wire(GAMECMD_GET_NOTIFICATION).U32({-1, 0}));
  HearWire(Wire(GAMECMD_NEW_NOTIFICATION).Add(notice(5, "Old")));
  HearWire(Wire(GAMECMD_NEW_NOTIFICATION).Add(notice(8, "Eight")));
  EXPECT_EQ(hands::TextOf("text_label", "Message/AnnounceWin"), "Eight");
  EXPECT_EQ(store().AnnounceMsgMap.size(), 5u);
}

}  // namespace
