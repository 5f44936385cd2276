// One line in the chat window. A tap opens the report that it forwards, or its sender's card.
#pragma once
#include "social/chat/chat_manager.h"

class ChatItem : public Component {
 public:
  void InitialData(const CHAT_DATA& line);
  static std::string GetPrivateTitle(const CHAT_DATA& line);
  void SelectItem();

  CHAT_DATA now_unit;
  Field<Label> title, charname, time, content, guild_label;
  Field<Sprite> chanel_icon, vip_icon;
  Field<Object> report_mark;
  BOOST_DESCRIBE_CLASS(ChatItem, (),
                       (SelectItem, title, charname, time, content, guild_label, chanel_icon,
                        vip_icon, report_mark),
                       (), ())
};
