// The lines of one channel and a field to write in. ChatManager keeps the channel and the partner,
// so the window opens as it was left.
#pragma once
#include "shell/windows/window.h"

class ChatWin : public Window {
 public:
  static constexpr const char* kPath = "Chat/ChatWin";
  void RevealPanel();
  void ChangeChannel();
  void ChangeChanelToPrivate();  // given
  void RefreshUI();
  void Refresh() override { RefreshUI(); }
  void SendChatData();
  void LateUpdate() override;

  Field<TextField> input_text;
  Field<Label> chanel_label, no_guild_content;
  Field<Object> notice_plate;  // keeps a former guild's lines from showing through the notice
  Field<Scroll> chat_panel;
  Field<List> chat_table;
  Field<Tab> all_channel_tab, alliance_channel_tab, private_channel_tab;
  BOOST_DESCRIBE_CLASS(ChatWin, (Window),
                       (RevealPanel, ChangeChannel, ChangeChanelToPrivate, SendChatData, input_text,
                        chanel_label, no_guild_content, notice_plate, chat_panel, chat_table,
                        all_channel_tab, alliance_channel_tab, private_channel_tab),
                       (), ())

 private:
  std::string WhyEmpty(bool has_lines) const;
  void FitBlankRows();

  // To scroll to the newest line, and to give the field the keyboard. Both wait for the end of the
  // frame: rows have to be laid out first, and Enter ends the typing only after SendChatData.
  bool to_newest_ = false, to_field_ = false;
};
