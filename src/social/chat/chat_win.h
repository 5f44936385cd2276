// The lines of one channel and the field to write in. Channel and partner are ChatManager's, so it
// opens as it was left.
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
  Field<Object> notice_plate;  // a former guild's lines may lie behind the notice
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

  // Both wait for the end of the frame: rows have to be laid out, and Enter ends the entry.
  bool to_newest_ = false, to_field_ = false;
};
