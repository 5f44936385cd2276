// The buttons of the main screen (Main/Hub.xml) that call other features' managers. Buttons that
// only open a window call BuildingManager.
//
// A manager looks up its badge or sign by name when it is created, and shows or hides it:
//   unread_icon = engine::Root().Child<Badge>("unread_icon");
#pragma once
#include "shell/engine_names.h"

class Hub : public Component {
 public:
  void OpenGuildWin();
  void OpenResearch();
  void OpenFriendWin();
  void OpenChatWin();
  void OpenQuestWin();
  void OpenGuideQuestWin();
  void OpenNewbieQuestWin();
  void OpenDefenseWarnWin();
  void OpenAssistWarnWin();
  void OpenBesiegedWarnWin();

  BOOST_DESCRIBE_CLASS(Hub, (),
                       (OpenGuildWin, OpenResearch, OpenFriendWin, OpenChatWin, OpenQuestWin,
                        OpenGuideQuestWin, OpenNewbieQuestWin, OpenDefenseWarnWin,
                        OpenAssistWarnWin, OpenBesiegedWarnWin),
                       (), ())
};
