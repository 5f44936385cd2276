#include "config/tips.h"
#include "net/text.h"
#include "player/player_record.h"
#include "protocol/account.h"
#include "server/features/mail.h"
#include "server/features/player.h"
#include "server/world/people.h"
#include "shell/windows/shortcuts.h"
#include "social/mail/composers.h"
#include "social/mail/mail_texts.h"
#include "social/mail/message_manager.h"
#include "support/playing.h"

namespace {

using hands::TextOf;

class AtTheMailbox : public Playing {
 protected:
  void SendReports(int count) {
    for (int i = 1; i <= count; i++)
      server::SendMail(server.game(), {.title = FormatText("Report {0}", i)});
  }
  static engine::Object& Row(const char* list, const char* row) { return hands::The(row, list); }
  static std::string TitleOf(const char* list, const char* row) {
    return Row(list, row).Child<Label>("title_label")->text();
  }
};

TEST_F(AtTheMailbox, ALetterIsReadAnsweredAndDeleted) {
  EnterGame();
  EXPECT_EQ(TextOf("unread_icon"), "4");
  Tap("mail_dock");
  Tap("item00", "personal_msg_grid");
  EXPECT_EQ(TextOf("title_label", "mail_detail_panel"), "Good to have you near");
  EXPECT_EQ(TextOf("unread_icon"), "3");

  Tap("reply_obj");
  hands::Type("title_input", "Thanks");
  hands::Type("content_input", "I will.");
  Tap("send_btn");
  EXPECT_FALSE(engine::Find("Message/WriteMessageWin"));
  Tap("delete_obj");
  EXPECT_FALSE(engine::Find("mail_detail_panel"));
  Skip(10);
  EXPECT_EQ(TitleOf("personal_msg_grid", "item00"), "Re: Thanks");
  EXPECT_EQ(MessageManager::instance().personal_msg_total_num, 2);
}

TEST_F(AtTheMailbox, AnAwardOutlivesDeleteAllAndIsPaidOnce) {
  EnterGame();
  const auto diamonds = [&] {
    return server::GetRuler(server.game(), server::kPlayerId).owned.diamonds;
  };
  const uint32_t before = diamonds();
  Tap("mail_dock");
  Tap("sys_msg_tab");
  MessageManager::DeleteAll(4);
  Settle();
  ASSERT_EQ(MessageManager::instance().SysMsgMap.size(), 1u);
  const uint32_t id = MessageManager::instance().SysMsgMap.begin()->first;
  Tap("item00", "sys_msg_grid");
  EXPECT_FALSE(engine::Find("delete_obj"));
  EXPECT_EQ(MessageManager::instance().sys_unread_num, 1);
  Tap("claim_obj");
  MessageManager::ClaimAwardMail(id);
  Settle();
  EXPECT_EQ(diamonds(), before + 50);
  EXPECT_TRUE(engine::Find("no_mail_label"));
}

TEST_F(AtTheMailbox, PagesLoseNothingWhileNewMailArrives) {
  EnterGame();
  SendReports(23);
  ComeBackAfter(1);
  Tap("mail_dock");
  Tap("sys_msg_tab");
  EXPECT_EQ(TextOf("page_label", "turn_page_obj"), "1/3");
  server::SendMail(server.game(), {.title = "Newest"});
  Settle();
  EXPECT_EQ(TitleOf("sys_msg_grid", "item09"), "Report 15");
  sent.clear();
  Tap("next_btn", "turn_page_obj");
  ASSERT_FALSE(sent.empty());
  EXPECT_EQ(sent.front(), (Bytes{6, 0xA3, 0x0F, 0, 0, 10, 0, 0, 0, 19, 0, 0, 0, 4}));
  EXPECT_EQ(TitleOf("sys_msg_grid", "item00"), "Report 14");
  Tap(*Row("sys_msg_grid", "item00").FindChild("delete_btn"));
  EXPECT_EQ(TitleOf("sys_msg_grid", "item09"), "Report 4");
}

TEST_F(AtTheMailbox, ARefusedLetterStaysOpen) {
  EnterGame();
  const std::pair<std::string, int32_t> cases[] = {{"", 106},
                                                   {"ääääääääääääääääää", 109},
                                                   {"Nobody at all", 228},
                                                   {CommonData::player_online_info.CharName, 436}};
  for (const auto& [name, tip] : cases) {
    PelmCmn::WritePrivateMail(name);
    MessageManager::instance().SendMailByName(name, "", "Hello");
    Settle();
    EXPECT_EQ(TextOf("pop_text"), PelmCmn::GetMBText(tip));
    EXPECT_TRUE(engine::Find("Message/WriteMessageWin"));
    Tap("Button");
  }
}

TEST_F(AtTheMailbox, TheStaffAnswersAndTheGuildGetsItsMail) {
  EnterGame();
  for (const auto address :
       {&WriteSpecialMessageWin::WriteToGM, &WriteSpecialMessageWin::WriteToGuild}) {
    (WriteSpecialMessageWin::OpenWindow().*address)();
    Settle();
    hands::Type("content_input", "Hello");
    Tap("send_btn");
    EXPECT_FALSE(engine::Find("Message/WriteSpecialMessageWin"));
  }
  Skip(10);
  Tap("mail_dock");
  EXPECT_TRUE(TitleOf("personal_msg_grid", "item00").starts_with("Alliance Members"));
  Tap("sys_msg_tab");
  Tap("item00", "sys_msg_grid");
  Tap("reply_obj");
  EXPECT_EQ(TextOf("title_input"), "GM");
}

TEST_F(AtTheMailbox, AGiftCodeSaysWhatItGave) {
  EnterGame();
  Send(CTS_GAMECMD_USE_CARD_T{.szCard4 = "WELCOME"});
  Settle();
  const MailUnit& mail = MessageManager::instance().SysMsgMap.rbegin()->second;
  EXPECT_EQ(mail.nFlag4, 5);
  EXPECT_EQ(DataConvert::BytesToStr(mail.szExtData16), "5*100*0");
}

TEST_F(AtTheMailbox, AnAnnouncementPopsUpOnceAndStaysListed) {
  EnterGame();
  server::Announce(server.game(), "Fair", "The fair opens.");
  Settle();
  EXPECT_EQ(TextOf("text_label", "Message/AnnounceWin"), "The fair opens.");
  RestartAfter(5);
  EXPECT_FALSE(engine::Find("Message/AnnounceWin"));
  Tap("mail_dock");
  Tap("announce_tab");
  Tap("item00", "announce_grid");
  EXPECT_EQ(TextOf("content_label"), "The fair opens.");
}

TEST(MailTexts, SkipWhatIsUnknownOrNoNumber) {
  const auto told = [](const std::vector<Reward>& rewards) {
    std::string text;
    for (const Reward& each : rewards) text += FormatText("{0}={1} ", each.icon, each.num);
    return text;
  };
  EXPECT_EQ(told(ReadAwardText("1*5*0,,9*1*1,4*x*1,4*100*2,5*20*3*2,1*99999999999*0")),
            "diamond_icon=5 oilicon=100 soldier3_2=20 ");
  EXPECT_EQ(told(ReadLootText("11*3*0,7*9*0,1*4*0*1,12*1*0,4*8*0")), "dragon_medal=3 goldicon=8 ");
}

}  // namespace
