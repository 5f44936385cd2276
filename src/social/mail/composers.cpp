#include "social/mail/composers.h"

#include "social/mail/message_manager.h"

void WriteMessageWin::SendMailMessage() {
  MessageManager::instance().SendMailByName(recv_input->text(), title_input->text(),
                                            content_input->text());
}

void WriteSpecialMessageWin::Address(SpecialMailType type, const std::string& title) {
  mail_type = type;
  title_input->SetText(title);
  title_input->Enable(false);
}

void WriteSpecialMessageWin::SendMailMessage() {
  MessageManager& mail = MessageManager::instance();
  if (mail_type == GUILD) mail.SendGuildMail(title_input->text(), content_input->text());
  if (mail_type == GM) mail.SendGMMail(content_input->text());
}
