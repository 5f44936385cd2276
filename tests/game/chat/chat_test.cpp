#include "server/features/social/chat.h"

#include "config/tips.h"
#include "engine/scene/desktop.h"
#include "protocol/guild.h"
#include "protocol/player.h"
#include "server/world/fight.h"
#include "server/world/mail.h"
#include "server/world/people.h"
#include "server/world/status.h"
#include "social/chat/chat_item.h"
#include "social/chat/chat_manager.h"
#include "social/chat/chat_pop_ups.h"
#include "social/chat/chat_win.h"
#include "support/playing.h"

namespace {

using hands::TextOf;

class InTheChat : public Playing {
 protected:
  // Writes without a tap on the field, which must be ready by itself.
  void Say(const std::string& text) {
    ASSERT_TRUE(engine::EntryTarget());
    engine::EntryTarget()->Insert(text);
    engine::EntryTarget()->Submit();
    Settle();
  }
  static engine::Object& Newest() {
    engine::Object* last = &hands::The("item00", "chat_table");
    for (const auto& row : hands::The("chat_table").children())
      if (row->Visible()) last = &*row;
    return *last;
  }
  static std::string NewestText() { return Newest().Child<Label>("content")->text(); }
};

TEST_F(InTheChat, LinesComeBackAndAreThereAfterARestart) {
  EnterGame();
  Tap("chat_bar");
  for (const char* tab : {"alliance_channel_tab", "all_channel_tab"}) Tap(tab);
  sent.clear();
  Say("Hi");
  ASSERT_FALSE(sent.empty());
  EXPECT_EQ(sent.front(), (Bytes{6, 0xFB, 0x2A, 0, 0, 2, 0, 0, 0, 'H', 'i', 0, 0, 0, 0}));
  EXPECT_EQ(NewestText(), "Hi");
  Tap("alliance_channel_tab");
  Say("Friends");
  EXPECT_EQ(NewestText(), "Friends");
  const uint64_t mate = ChatManager::instance().AllianceChatDataList.front().nCharID;
  for (const char* text : {"Who can free me?", "I am free again."})
    server::SayToGuild(server.game(), mate, text);
  server::NotifyWorld(server.game(), "A rich day has begun.");
  RestartAfter(5);
  LogInAgain();
  EXPECT_EQ(ChatManager::instance().WorldChatDataList.size(), 5u);
  EXPECT_EQ(ChatManager::instance().WorldChatDataList.back().szText, "A rich day has begun.");
  std::vector<std::string> texts;
  for (const CHAT_DATA& line : ChatManager::instance().AllianceChatDataList)
    texts.push_back(line.szText);
  EXPECT_THAT(texts, testing::ElementsAre("Friends", "I am free again."));
}

TEST_F(InTheChat, AnExpelledPlayerStillSeesWhatTheGuildSaid) {
  EnterGame();
  Tap("chat_bar");
  Tap("alliance_channel_tab");
  Say("Friends");
  EXPECT_FALSE(engine::Find("notice_plate"));
  server::SetGuild(server.game(), server::kPlayerId, 0, 0);
  server.game().Push(GAMECMD_EXPELED_FROM_GUILD, STC_GAMECMD_EXPELED_FROM_GUILD_T{});
  Settle();
  EXPECT_EQ(TextOf("no_guild_content"), Tip(MB_TEXT::YOU_NOT_IN_GUILD));
  Tap("close", "Chat/ChatWin");
  EXPECT_THAT(TextOf("chat_smp_label1"), testing::HasSubstr("Friends"));
}

TEST_F(InTheChat, AShortChatLiesAtTheFieldWithNothingToScrollTo) {
  EnterGame();
  Tap("chat_bar");
  Tap("alliance_channel_tab");
  const auto& panel = *hands::The("chat_panel").Get<Scroll>();
  const float bottom = hands::Middle(panel.object()).y - panel.object().size().y / 2;
  ChatManager::Lines& lines = ChatManager::instance().AllianceChatDataList;
  lines.resize(1);
  for (; lines.size() < 5; lines.push_back(lines.back())) {
    SCOPED_TRACE(lines.size());
    engine::FindFirst<ChatWin>()->RefreshUI();
    Settle();
    EXPECT_EQ(panel.Room(), 0);
    EXPECT_NEAR(hands::Middle(Newest()).y - Newest().size().y / 2, bottom, 6);
  }
}

TEST_F(InTheChat, AWhisperIsAnswered) {
  EnterGame();
  Tap("chat_bar");
  const CHAT_DATA line = ChatManager::instance().WorldChatDataList.back();
  Tap(Newest());
  Tap("private_chat_btn");
  EXPECT_EQ(TextOf("chanel_label"), FormatText("to:{0}", line.szFrom));
  Say("How much?");
  Skip(5);
  const auto& lines = ChatManager::instance().PrivateChatDataList;
  ASSERT_EQ(lines.size(), 2u);
  EXPECT_EQ(lines.back().nCharID, line.nCharID);

  CHAT_DATA own = lines.front();
  EXPECT_EQ(ChatItem::GetPrivateTitle(own),
            PelmCmn::FormatTip(MB_TEXT::ME_SAY_TO_WHO, ChatText(line.szFrom)));
  own.szFrom = "My name before";
  EXPECT_EQ(ChatItem::GetPrivateTitle(own), PelmCmn::FormatTip(MB_TEXT::WHO_SAY_TO_ME, own.szFrom));
}

TEST_F(InTheChat, TheFieldIsReadyAgainAfterACard) {
  EnterGame();
  Tap("chat_bar");
  Tap(Newest());
  EXPECT_FALSE(engine::EntryTarget());
  Tap("close", "Chat/ChatCharInfoWin");
  Say("Back");
  EXPECT_EQ(NewestText(), "Back");
}

TEST_F(InTheChat, TheFourthLineInTenSecondsIsRefused) {
  EnterGame();
  Tap("chat_bar");
  for (const char* text : {"1", "2", "3", "4"}) Say(text);
  EXPECT_EQ(NewestText(), "3");
  EXPECT_EQ(TextOf("pop_text"), PelmCmn::GetMBText(MB_TEXT::SEND_CHAT_TOO_MANY));
  Skip(11);
  hands::Pass(2);
  ChatManager::instance().SendWorldData("5", {});
  Settle();
  EXPECT_EQ(NewestText(), "5");
}

TEST_F(InTheChat, ALineThatIsNotAllowedIsNotSent) {
  EnterGame();
  server::SetGuild(server.game(), server::kPlayerId, 0);
  ComeBackAfter(1);
  for (uint32_t id = 1; id <= 4; id++)
    ChatManager::instance().AddChatContent({.ChatId = id,
                                            .ChatType = GAMECMD_CHAT_GUILD,
                                            .szFrom = "Bo",
                                            .szText = "Said before he left"});
  Tap("chat_bar");
  const struct {
    const char* tab;
    std::string text;
    int32_t tip;
    bool kept;
  } cases[] = {{"alliance_channel_tab", "Anybody?", MB_TEXT::YOU_NOT_IN_GUILD, true},
               {"private_channel_tab", "You there?", MB_TEXT::YOU_NOT_SELECT_PRIVATE, false},
               {"alliance_channel_tab", std::string(201, 'x'), MB_TEXT::CONTENT_TOO_LONG, true}};
  sent.clear();
  for (const auto& [tab, text, tip, kept] : cases) {
    hands::Pass(3);
    Tap(tab);
    Say(text);
    EXPECT_EQ(TextOf("pop_text"), PelmCmn::GetMBText(tip));
    EXPECT_EQ(TextOf("input_text"), kept ? text : "");
  }
  Tap("Button");
  Tap("private_channel_tab");
  Tap("all_channel_tab");
  server::GiveStatus(server.game(), STATUS_DETAIL_TYPE::BAN_CHAT, 60);
  Settle();
  Say("Banned");
  EXPECT_EQ(TextOf("input_text"), "Banned");
  EXPECT_FALSE(engine::Find("pop_text"));
  for (const uint32_t number : SentNumbers()) EXPECT_FALSE(number >= 11001 && number <= 11003);
}

TEST_F(InTheChat, ThePopUpsLeadWhereTheySay) {
  EnterGame();
  const CHAT_DATA line = ChatManager::instance().WorldChatDataList.back();
  const auto choose = [&](const char* button) {
    OpenWindow<SelectCharWin>().RevealPanel(line);
    Settle();
    Tap(button, SelectCharWin::kPath);
    EXPECT_FALSE(engine::Find(SelectCharWin::kPath));
  };
  choose("private_chat_btn");
  EXPECT_EQ(TextOf("chanel_label"), FormatText("to:{0}", line.szFrom));
  choose("mail_btn");
  EXPECT_EQ(TextOf("recv_input"), line.szFrom);
  sent.clear();
  choose("card_btn");
  EXPECT_EQ(SentNumbers(), std::vector<uint32_t>{GAMECMD_GET_PLAYER_CARD});

  OpenWindow<PopWriteChatMsg>();
  Settle();
  hands::Type("chatInput", "Lucky me");
  Tap("ButtonTo");
  EXPECT_FALSE(engine::Find(PopWriteChatMsg::kPath));
  EXPECT_EQ(ChatManager::instance().WorldChatDataList.back().szText, "Lucky me");
}

TEST_F(InTheChat, AReportIsForwardedAndOpenedFromItsLine) {
  EnterGame();
  server::Game& game = server.game();
  const server::Battle battle =
      server::Fight(game, combat_type_worldres,
                    server::PlayerSide(game, {{0, 0, SWORDSMAN, 2, 900}}, server::Losses::kNone),
                    {.name = "Raiders", .army = server::ToCombatUnits({{0, 1, ARCHER, 2, 20}})});
  server::SendMail(game, {.title = "Victory", .flag = MAIL_FLAG_COMBAT, .data = battle.Log()});
  Settle();
  Tap("mail_dock");
  Tap("sys_msg_tab");
  Tap("item00", "sys_msg_grid");
  Tap("forward_btn");
  engine::PressEscape();  // closes the menu, not the report
  Settle();
  Tap("forward_btn");
  Tap("world_btn", "Battle/BattleLogWin");
  ComeBackAfter(1);
  Tap("chat_bar");
  Tap(Newest());
  Tap("watch_btn");
  Tap("skip_btn");
}

TEST_F(InTheChat, ReportsAreForwardedOneAtATimeAndToAGuildOnlyByItsMembers) {
  server::SetGuild(server.game(), server::kPlayerId, 0);
  EnterGame();
  ChatManager::instance().SendAlliancedData("To nobody", {1});
  EXPECT_EQ(TextOf("pop_text"), PelmCmn::GetMBText(MB_TEXT::YOU_NOT_IN_GUILD));
  server::SetGuild(server.game(), server::kPlayerId, server::kIronDawn);
  ComeBackAfter(1);
  ChatManager& chat = ChatManager::instance();
  for (const char* text : {"First", "Too soon"}) chat.SendAlliancedData(text, {1});
  Settle();
  EXPECT_EQ(TextOf("pop_text"), PelmCmn::GetMBText(MB_TEXT::FORWARD_BATTLELOG_FAST));
  EXPECT_EQ(chat.AllianceChatDataList.back().szText, "First");
}

TEST_F(InTheChat, ALineLeavesTheRowsOfOtherWindowsAsTheyAre) {
  EnterGame();
  Tap("bag_dock");
  const Ref<engine::Object> row = hands::The("item00", "shelf_grid");
  server::SayToWorld(server.game(), server::Others(server.game()).front()->id, "More");
  Settle();
  EXPECT_EQ(ChatManager::instance().AllChatDataList.back().szText, "More");
  EXPECT_TRUE(row) << "a full server brings ten lines a second";
}

TEST_F(InTheChat, HostileLinesAreTextAndAFloodKeepsTwenty) {
  onlooker.Allow("{0}");
  EnterGame();
  Tap("chat_bar");
  const uint64_t other = server::Others(server.game()).front()->id;
  for (int i = 0; i < 30; i++) server::SayToWorld(server.game(), other, "More");
  server::NotifyWorld(server.game(), "The fair opens.");
  for (const std::string& text : {std::string(200, 'W'), std::string("\xff\xc3 {0}\n\n\nx")})
    server::SayToWorld(server.game(), other, text);
  server::SayToWorld(server.game(), other, "[FF0000]red");
  Until([] { return NewestText().ends_with("red"); });
  Settle();
  EXPECT_EQ(NewestText(), engine::EscapeMarkup("[FF0000]red"));
  EXPECT_EQ(ChatManager::instance().AllChatDataList.size(), 20u);
  EXPECT_EQ(hands::The("chat_table").children().size(), 20u);
  EXPECT_FLOAT_EQ(hands::The("chat_panel").Get<Scroll>()->value(), 1);
}

TEST_F(InTheChat, WhatIsReadStaysInPlaceWhenTheOldestLinesGo) {
  EnterGame();
  Tap("chat_bar");
  const uint64_t other = server::Others(server.game()).front()->id;
  const auto say = [&](const std::string& text) { server::SayToWorld(server.game(), other, text); };
  for (int i = 0; i < 20; i++) say(FormatText("Line {0} {1}", i, std::string(i % 3 * 60, 'w')));
  Settle();
  hands::The("chat_panel").Get<Scroll>()->SetValue(.6f);
  Settle();
  const auto place = [] {
    for (const auto& row : hands::The("chat_table").children())
      if (row->Child<Label>("content")->text().starts_with("Line 12")) return hands::Middle(*row).y;
    return 0.f;
  };
  const float before = place();
  for (const char* text : {"One more", "And another"}) {
    say(text);
    Settle();
    EXPECT_NEAR(place(), before, .1f);
  }
}

}  // namespace
