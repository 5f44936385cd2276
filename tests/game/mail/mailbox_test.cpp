#include "config/tips.h"
#include "net/text.h"
#include "player/player_record.h"
#include "protocol/account.h"
#include "protocol/mail.h"
#include "server/features/social/mail.h"
#include "server/world/people.h"
#include "server/world/player.h"
#include "server/world/status.h"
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
  Tap("delete_all_btn");
  Agree();
  ASSERT_EQ(MessageManager::instance().SysMsgMap.size(), 1u);
  EXPECT_FALSE(engine::Find("delete_all_btn")) << "it would do nothing";
  const uint32_t id = MessageManager::instance().SysMsgMap.begin()->first;
  Tap("item00", "sys_msg_grid");
  EXPECT_FALSE(engine::Find("delete_obj"));
  EXPECT_EQ(MessageManager::instance().sys_unread_num, 1);
  Tap("claim_obj");
  EXPECT_EQ(TextOf("pop_text", "reward_prompt_win"),
            "Reward: Diamonds*50, Iron*20K, Oil*20K, Gold*15K");
  MessageManager::ClaimAwardMail(id);
  Settle();
  EXPECT_EQ(diamonds(), before + 50);
  EXPECT_TRUE(engine::Find("no_mail_label"));
}

TEST_F(AtTheMailbox, AnAwardPaidAsTheLineBrokeDisappearsAtTheNextClaim) {
  EnterGame();
  GoOffline();  // as if the reply to "Claim" had been lost
  const auto& held = MessageManager::instance().SysMsgMap;
  const uint32_t award = held.rbegin()->first;
  server.game().Get<server::Mailbox>().mails.erase(award);
  LogInAgain();
  Tap("mail_dock");
  Tap("sys_msg_tab");
  Tap("item00", "sys_msg_grid");
  Tap("claim_obj");
  EXPECT_FALSE(held.contains(award));
  EXPECT_FALSE(engine::Find("claim_obj"));
}

TEST_F(AtTheMailbox, DeleteAllLeavesTheAwardsOfALaterPageInSight) {
  for (int i = 1; i <= 30; ++i) {
    const std::string title = FormatText("Mail {0}", i);
    i % 2 ? server::SendAward(server.game(), title, "", {.goods = {.iron = 1}})
          : server::SendMail(server.game(), {.title = title});
  }
  EnterGame();
  Tap("mail_dock");
  Tap("sys_msg_tab");
  Tap("next_btn", "turn_page_obj");
  Scroll& list = *hands::The("sys_msg_panel").Get<Scroll>();
  list.SetValue(1);
  Tap("delete_all_btn");
  Agree();
  EXPECT_EQ(TitleOf("sys_msg_grid", "item00"), "Mail 9");
  EXPECT_GT(list.Room(), 0);
  EXPECT_EQ(list.value(), 0);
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
  EXPECT_EQ(sent.front(), Wire(GAMECMD_GET_MAIL).U32({10, 19}).U8({4}).bytes);
  EXPECT_EQ(TitleOf("sys_msg_grid", "item00"), "Report 14");
  Tap(*Row("sys_msg_grid", "item00").FindChild("delete_btn"));
  EXPECT_EQ(TitleOf("sys_msg_grid", "item09"), "Report 4");

  Tap("next_btn", "turn_page_obj");
  EXPECT_EQ(TitleOf("sys_msg_grid", "item00"), "Report 3");
  Tap("previous_btn", "turn_page_obj");
  sent.clear();
  Tap("next_btn", "turn_page_obj");
  EXPECT_EQ(SentNumbers(), std::vector<uint32_t>{GAMECMD_GET_MAIL}) << "the last page is not full";
}

TEST_F(AtTheMailbox, NoMailIsSkippedAfterALostConnection) {
  EnterGame();
  SendReports(8);
  Settle();
  GoOffline();
  for (int i = 1; i <= 15; i++)
    server::SendMail(server.game(), {.title = FormatText("Late {0}", i)});
  hands::Frames(5);
  Hear(GAMECMD_NEW_MAIL, server.game().Get<server::Mailbox>().mails.rbegin()->second.unit);
  LogInAgain();
  Tap("mail_dock");
  Tap("sys_msg_tab");
  Tap("next_btn", "turn_page_obj");
  EXPECT_EQ(TitleOf("sys_msg_grid", "item00"), "Late 5");
  sent.clear();
  Tap("previous_btn", "turn_page_obj");
  EXPECT_EQ(TitleOf("sys_msg_grid", "item00"), "Late 15");
  EXPECT_TRUE(sent.empty());
}

TEST_F(AtTheMailbox, AFullBoxKeepsItsLettersRefusesNewOnesAndWarnsOnce) {
  server.game().Get<server::Player>().vip = 1;  // room for 30 letters
  EnterGame();
  const MessageManager& store = MessageManager::instance();
  const auto write = [&](int letters) {
    const uint64_t from = server::Others(server.game()).front()->id;
    while (letters-- > 0)
      server::SendMail(server.game(), {.type = MAIL_TYPE_PRIVATE, .from = from});
    Settle();
  };
  const uint32_t oldest = store.PersonalMsgMap.begin()->first;
  write(28);
  EXPECT_FALSE(engine::Find("pop_text"));
  write(1);
  EXPECT_EQ(TextOf("pop_text"), PelmCmn::GetMBText(MB_TEXT::PRIVATE_MAIL_IS_FULL));
  Tap("Button");
  write(1);
  EXPECT_FALSE(engine::Find("pop_text"));
  EXPECT_EQ(store.personal_msg_total_num, 30);
  EXPECT_TRUE(server.game().Get<server::Mailbox>().mails.contains(oldest));

  MessageManager::ReqDeleteMail(oldest);
  Settle();
  write(1);
  EXPECT_EQ(store.personal_msg_total_num, 30);
}

TEST_F(AtTheMailbox, CountsStayTrueWhenOldReportsGiveWay) {
  EnterGame();
  SendReports(125);  // the client holds the reports that are dropped
  Settle();
  EXPECT_EQ(MessageManager::instance().SysMsgMap.size(), 120u);
  EXPECT_EQ(MessageManager::instance().sys_msg_total_num, 120);

  ComeBackAfter(1);
  Tap("mail_dock");
  Tap("sys_msg_tab");
  Scroll& list = *hands::The("sys_msg_panel").Get<Scroll>();
  list.SetValue(1);
  SendReports(3);  // the client has never fetched those dropped now
  Settle();
  EXPECT_EQ(TextOf("page_label", "turn_page_obj"), "1/12");
  EXPECT_EQ(MessageManager::instance().sys_unread_num, 120);
  EXPECT_FLOAT_EQ(list.value(), 1);
}

TEST_F(AtTheMailbox, AScoutReportIsReadOnlyIfItOpens) {
  EnterGame();
  for (const size_t bytes : {150, 149})
    server::SendMail(server.game(), {.title = "Scouted", .flag = 6, .data = Bytes(bytes)});
  Settle();
  Tap("mail_dock");
  Tap("sys_msg_tab");
  sent.clear();
  Tap("item00", "sys_msg_grid");
  EXPECT_FALSE(engine::Find("result_title"));
  EXPECT_TRUE(sent.empty());
  Tap("item01", "sys_msg_grid");
  EXPECT_TRUE(engine::Find("result_title"));
  EXPECT_EQ(SentNumbers(), std::vector<uint32_t>{GAMECMD_READ_MAIL});
}

TEST_F(AtTheMailbox, TheLongestAndTheHostileKeepTheirPlaces) {
  EnterGame();
  server::Game& game = server.game();
  server::SendMail(game, {.title = std::string("[FF0000]Red\n\n\n").append(60, 'W'),
                          .text = std::string("[00FF00]\xff").append(1000, 'm'),
                          .type = MAIL_TYPE_GUILD,
                          .from = server::FindRuler(game, "Maximiliana von Hohenwaldenburgh").id});
  server::SendAward(game, "Everything", "Yours.",
                    {.goods = {.iron = 123456789, .oil = 99999, .gold = 1, .diamonds = 5000},
                     .troops = {{1, 2, 300}, {3, 1, 20}}});
  Settle();
  Tap("mail_dock");
  Tap("item00", "personal_msg_grid");
  EXPECT_TRUE(TextOf("title_label", "mail_detail_panel")
                  .starts_with(engine::EscapeMarkup("[FF0000]Red   W")));
  EXPECT_TRUE(TextOf("content_label").starts_with(engine::EscapeMarkup("[00FF00]")));
  Tap("sys_msg_tab");
  Tap("item00", "sys_msg_grid");
  EXPECT_EQ(hands::The("award_obj").children().size(), 6u);
  Tap("delete_all_btn");
  EXPECT_EQ(TextOf("Text1"), PelmCmn::GetMBText(MB_TEXT::SURE_CLEAR_MAIL));
  Tap("Button1");
  Tap("claim_obj");
  EXPECT_EQ(MessageManager::instance().sys_msg_total_num, 1);
}

TEST_F(AtTheMailbox, ABanStopsOnlyItsOwnKindOfMail) {
  EnterGame();
  const auto write_all = [&] {
    Settle();
    sent.clear();
    MessageManager& store = MessageManager::instance();
    store.SendMailByName("Greta Marsh", "", "Hello");
    store.SendGuildMail("", "Hello");
    store.SendGMMail("Hello");
    return SentNumbers();
  };
  server::GiveStatus(server.game(), STATUS_DETAIL_TYPE::BAN_MAIL, 60);
  EXPECT_EQ(write_all(), std::vector<uint32_t>{4200});
  Skip(61);
  server::GiveStatus(server.game(), STATUS_DETAIL_TYPE::BAN_GM_MAIL, 60);
  EXPECT_EQ(write_all(), (std::vector<uint32_t>{4009, 4100}));
}

TEST_F(AtTheMailbox, ARefusedLetterStaysOpen) {
  EnterGame();
  const std::pair<std::string, int32_t> cases[] = {
      {"", MB_TEXT::RECEIVER_IS_NULL},
      {"ääääääääääääääääää", MB_TEXT::TITLE_TOO_LONG},
      {"Nobody at all", MB_TEXT::NO_FIND_THIS_PLAYER},
      {CommonData::player_online_info.CharName, MB_TEXT::NOT_SEND_MAIL_SELF}};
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

TEST_F(AtTheMailbox, AnnouncementsAreReadFromTheTopAndNeverDeleted) {
  for (int i = 0; i < 8; i++) server::Announce(server.game(), "Fair", "The fair opens.");
  EnterGame();
  Tap("close", "Message/AnnounceWin");
  Tap("mail_dock");
  Tap("announce_tab");
  Scroll& list = *hands::The("announce_panel").Get<Scroll>();
  list.SetValue(1);
  Tap("item07", "announce_grid");
  Tap("close_mail_btn");
  EXPECT_EQ(list.value(), 0);
  sent.clear();
  engine::SendMessage("Message/MessageWin", "TryDeleteAll");
  Agree();
  EXPECT_TRUE(sent.empty());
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
