// The guild's board: its pages, a comment, and the form for a new one.
#pragma once
#include "protocol/guild_hall.h"
#include "shell/parts/pager.h"
#include "shell/windows/window.h"

class GuildCommentWin : public Window {
 public:
  static constexpr const char* kPath = "Guild/GuildCommentWin";
  static int32_t GetPageNum(int32_t num);  // at most max_comment_page: older comments are not shown

  void Start() override;
  void AskAgain() override { GetCommentData(); }
  void GetCommentData();  // requests the page that the pager shows
  void InitialData();
  void Refresh() override { InitialData(); }
  void OpenWriteCommentWin();

  Field<Scroll> comment_panel;
  Field<List> comment_table;
  Field<Object> no_comment_label;
  Field<Pager> pager;
  BOOST_DESCRIBE_CLASS(GuildCommentWin, (Window),
                       (OpenWriteCommentWin, comment_panel, comment_table, no_comment_label, pager),
                       (), ())
};

class GuildCommentItem : public Component {
 public:
  void InitialData(const GuildComment& comment_data);
  void WriteMail();
  void DeleteComment();

  Field<Label> charname, time, content;
  Field<Object> del_icon;
  BOOST_DESCRIBE_CLASS(GuildCommentItem, (),
                       (WriteMail, DeleteComment, charname, time, content, del_icon), (), ())

 private:
  static void SureDeleteComment(uint32_t id);  // static: the row may show another comment by then

  GuildComment now_comment;
};

// Stays open with its text until the server has accepted it.
class GuildWriteCommentWin : public Window {
 public:
  static constexpr const char* kPath = "Guild/GuildWriteCommentWin";
  void SendComment();

  Field<TextField> content_input;
  BOOST_DESCRIBE_CLASS(GuildWriteCommentWin, (Window), (SendComment, content_input), (), ())
};
