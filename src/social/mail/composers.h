// The windows for writing mail. They only collect the texts: MessageManager checks and sends them,
// and closes the window when the server has accepted the mail.
#pragma once

#include "shell/windows/shortcuts.h"
#include "shell/windows/window.h"

// To one player. PelmCmn::WritePrivateMail opens it with the recipient fixed.
class WriteMessageWin : public Window {
 public:
  static constexpr const char* kPath = kLetterPath;
  static WriteMessageWin& OpenWindow() { return ::OpenWindow<WriteMessageWin>(); }
  void SendMailMessage();

  Field<TextField> recv_input, title_input, content_input;
  BOOST_DESCRIBE_CLASS(WriteMessageWin, (Window),
                       (SendMailMessage, recv_input, title_input, content_input), (), ())
};

// To the game's staff or to the whole guild: WriteSpecialMessageWin::OpenWindow().WriteToGM().
class WriteSpecialMessageWin : public Window {
 public:
  enum SpecialMailType : int32_t { GM = 1, GUILD = 2 };
  static constexpr const char* kPath = "Message/WriteSpecialMessageWin";
  static WriteSpecialMessageWin& OpenWindow() { return ::OpenWindow<WriteSpecialMessageWin>(); }
  void WriteToGM() { Address(GM, "GM"); }
  void WriteToGuild() { Address(GUILD, "Alliance Members"); }
  void SendMailMessage();

  Field<TextField> title_input, content_input;
  SpecialMailType mail_type{};
  BOOST_DESCRIBE_CLASS(WriteSpecialMessageWin, (Window),
                       (SendMailMessage, title_input, content_input), (), ())

 private:
  void Address(SpecialMailType type, const std::string& title);
};
