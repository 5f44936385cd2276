#include "social/chat/chat_win.h"

#include "config/text_length.h"
#include "config/tips.h"
#include "player/player_record.h"
#include "shell/parts/rows.h"
#include "shell/windows/notices.h"
#include "social/chat/chat_item.h"

void ChatWin::RevealPanel() {
  const int32_t channel = ChatManager::instance().chat_channel;
  if (channel == ALLIANCE_CHANNEL) alliance_channel_tab->Set(true);
  if (channel == PRIVATE_CHANNEL) private_channel_tab->Set(true);
  ChangeChannel();
}

void ChatWin::ChangeChanelToPrivate() {
  private_channel_tab->Set(true);
  ChangeChannel();
}

void ChatWin::ChangeChannel() {
  ChatManager& chat = ChatManager::instance();
  if (all_channel_tab->on()) {
    chat.chat_channel = ALL_CHANNEL;
    chanel_label->SetText(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::CHAT_WOLRD_CHANEL));
  } else if (alliance_channel_tab->on()) {
    chat.chat_channel = ALLIANCE_CHANNEL;
    chanel_label->SetText(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::CHAT_GUILD_CHANEL));
  } else {
    chat.chat_channel = PRIVATE_CHANNEL;
    const std::string partner = ChatText(chat.to_char_name);
    chanel_label->SetText(partner.empty() ? "" : FormatText("to:{0}", partner));
  }
  input_text->SetText("");
  chat.refresh_chat = to_field_ = true;
  chat.RefreshChatSmpUI();
  RefreshUI();
}

std::string ChatWin::WhyEmpty(bool has_lines) const {
  if (alliance_channel_tab->on() && CommonData::player_online_info.AllianceID == 0)
    return PelmCmn::GetWarnErrTipFromMB(MB_TEXT::YOU_NOT_IN_GUILD);
  if (has_lines) return "";
  if (private_channel_tab->on() && ChatManager::instance().to_char_id == 0)
    return "Tap a player's line in another channel to whisper.";
  return "Nobody has said anything here yet.";
}

void ChatWin::RefreshUI() {
  constexpr size_t kFewestRows = 6;  // blank rows keep a short chat down by the field
  ChatManager& chat = ChatManager::instance();
  ChatManager::Lines rows = all_channel_tab->on()        ? chat.WorldChatDataList
                            : alliance_channel_tab->on() ? chat.AllianceChatDataList
                                                         : chat.PrivateChatDataList;
  no_guild_content->SetText(WhyEmpty(!rows.empty()));
  notice_plate->Show(!no_guild_content->text().empty());
  // A player who has scrolled back is left there, unless the new line is the player's own.
  const bool at_end = chat_panel->Room() == 0 || chat_panel->value() > .99f;
  if (std::exchange(chat.refresh_chat, false) || at_end) to_newest_ = true;
  while (rows.size() < kFewestRows) rows.emplace_front();
  float gone = 0;  // the height of the lines that are no longer kept
  for (const auto& row : chat_table->object().children())
    if (row->shown() && !ChatManager::CheckDataExist(rows, row->Get<ChatItem>()->now_unit.ChatId))
      gone += row->NaturalSize().y + chat_table->object().arrangement.gap;
  chat_panel->Shift(-gone);
  RefillRows<ChatItem>(*chat_table, rows, ChatManager::chat_item_max);
}

// The blank rows share the height that the lines leave free, so that there is nothing to scroll to.
void ChatWin::FitBlankRows() {
  float left = chat_panel->object().size().y;
  std::vector<Object*> blank;
  for (const auto& row : chat_table->object().children()) {
    if (!row->shown()) continue;
    left -= chat_table->object().arrangement.gap;
    if (row->Get<ChatItem>()->now_unit.ChatType == 0)
      blank.push_back(row.get());
    else
      left -= row->NaturalSize().y;
  }
  for (Object* const row : blank) {
    row->place.height = std::max(0.f, std::floor(left / static_cast<float>(blank.size())));
    row->Changed();
  }
}

void ChatWin::LateUpdate() {
  Window::LateUpdate();
  if (std::exchange(to_newest_, false)) {
    object().Arrange();
    FitBlankRows();
    chat_panel->SetValue(1);
  }
  if (std::exchange(to_field_, false) && !input_text->writing()) input_text->Write();
}

void ChatWin::SendChatData() {
  constexpr size_t kLongestLine = 200;
  const std::string text = input_text->text();
  if (PelmCmn::Utf16Length(text) <= kLongestLine) to_field_ = true;
  ChatManager& chat = ChatManager::instance();
  if (text.empty() || chat.IsBanned()) return;
  if (PelmCmn::Utf16Length(text) > kLongestLine) return WarnWithTip(MB_TEXT::CONTENT_TOO_LONG);
  if (!chat.MayWriteIn(chat.chat_channel)) return;

  if (chat.chat_channel == ALL_CHANNEL) {
    chat.SendWorldData(text, {});
  } else if (chat.chat_channel == ALLIANCE_CHANNEL) {
    chat.SendAlliancedData(text, {});
  } else if (chat.to_char_id != 0 && chat.to_char_id != CommonData::player_online_info.AccountID) {
    chat.SendPrivateData(text);
  } else {
    PromptWithTip(MB_TEXT::YOU_NOT_SELECT_PRIVATE);
  }
  input_text->SetText("");
}
