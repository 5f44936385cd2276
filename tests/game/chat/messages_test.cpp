// The bytes that go out, and what the client makes of bytes that come in.
#include <gmock/gmock.h>

#include "config/tips.h"
#include "social/chat/chat_manager.h"
#include "support/playing.h"

namespace {

class ChatMessages : public Playing {
 protected:
  static constexpr int64_t kSender = 0x1122334455, kLater = 1'800'000'000;

  static Wire Line(uint32_t channel, int64_t id, int64_t time, const std::string& text) {
    return Wire(channel)
        .U32({id})
        .Name("Bo")
        .Name("Owls")
        .U64({kSender})
        .U32({time, 3})
        .Counted(text)
        .Counted("log");
  }
};

TEST_F(ChatMessages, Requests) {
  EnterGame();
  ChatManager& chat = ChatManager::instance();
  chat.to_char_id = kSender;
  chat.to_char_name = "Bo";
  sent.clear();
  ChatManager::ReqRecentWorldChatData();
  ChatManager::ReqRecentGuildChatData();
  chat.SendAlliancedData("Grüß", {'l', 'o', 'g'});
  chat.SendPrivateData("Psst");
  EXPECT_THAT(sent,
              testing::ElementsAre(
                  Wire(11005).bytes, Wire(11006).bytes,
                  Wire(GAMECMD_CHAT_GUILD).Counted("Grüß").Counted("log").bytes,
                  Wire(GAMECMD_CHAT_PRIVATE).U64({kSender}).Name("Bo").Counted("Psst").bytes));
  Settle();  // the server says that nobody has the id kSender
  EXPECT_EQ(hands::TextOf("pop_text"), PelmCmn::GetMBText(MB_TEXT::PLAYER_NO_ONLINE));
}

TEST_F(ChatMessages, Pushes) {
  using testing::FieldsAre;
  EnterGame();
  const ChatManager& chat = ChatManager::instance();
  const Bytes log{'l', 'o', 'g'};
  Hear(Line(GAMECMD_CHAT_WORLD, 900, kLater, "To all"));
  EXPECT_THAT(chat.WorldChatDataList.back(), FieldsAre(900, GAMECMD_CHAT_WORLD, "Bo", "", "Owls",
                                                       kSender, kLater, "To all", 3, log));
  Hear(Line(GAMECMD_CHAT_GUILD, 900, kLater, "To us"));
  EXPECT_THAT(chat.AllianceChatDataList.back(),
              FieldsAre(900, GAMECMD_CHAT_GUILD, "Bo", "", "", kSender, kLater, "To us", 3, log));
  Hear(Wire(GAMECMD_CHAT_PRIVATE)
           .U32({901})
           .Name("Bo")
           .Name("Owls")
           .U64({kSender})
           .Name("Ada")
           .U64({5})
           .U32({kLater, 3})
           .Counted("To you"));
  EXPECT_THAT(chat.PrivateChatDataList.back(),
              FieldsAre(901, GAMECMD_CHAT_PRIVATE, "Bo", "Ada", "Owls", kSender, kLater, "To you",
                        3, Bytes{}));
  Hear(Wire(GAMECMD_WORLD_NOTIFY).U32({902, kLater}).Counted("Hear ye"));
  const std::string system = PelmCmn::GetMBText(MB_TEXT::SYSTEM);
  EXPECT_THAT(chat.WorldChatDataList.back(), FieldsAre(902, GAMECMD_WORLD_NOTIFY, system, "", "", 0,
                                                       kLater, "Hear ye", 0, Bytes{}));
  EXPECT_EQ(hands::TextOf("chat_smp_label1"), FormatText("[00FF00]{0}[-]: Hear ye", system));
  EXPECT_EQ(hands::TextOf("chat_smp_label2"), "[00FF00]Bo[-]: To you");

  Hear(Line(GAMECMD_CHAT_WORLD, 902, kLater + 1, "An id that is held"));
  Hear(Line(GAMECMD_CHAT_WORLD, 903, kLater - 1, "Late"));
  EXPECT_EQ(chat.WorldChatDataList.back().szText, "Hear ye");
  EXPECT_EQ(chat.WorldChatDataList.rbegin()[2].szText, "Late");
  Settle();
  Tap("chat_bar");
  Tap("private_channel_tab");
  EXPECT_EQ(hands::TextOf("chat_smp_label1"), "[00FF00]Bo[-]: To you");
}

}  // namespace
