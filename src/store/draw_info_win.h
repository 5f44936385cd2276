// The lottery: nine prizes gather in the middle and come back as closed boxes, and the player opens
// one.
//
//   DrawInfoWin::OpenWindow().GetDrawLottery();
#pragma once
#include <vector>

#include "shell/windows/window.h"
#include "store/draw_manager.h"

class DrawItem : public Component {
 public:
  void InitialData(const LotteryUnit& unit);  // shows the prize
  void MoveCenter(Vec position, uint32_t draw_type);
  void StartDraw();
  void Open();

  Field<Sprite> bg;
  Field<Label> name_label;
  Field<Object> plate, picture, glow;
  BOOST_DESCRIBE_CLASS(DrawItem, (), (StartDraw, bg, name_label, plate, picture, glow), (), ())

 private:
  void MoveCenterFinish(Tween& anim);
  void AnimFinish();
  void PlacePicture(float scale, float y);  // and stops its animation

  uint32_t now_type = DrawType::NORMAL_DRAW;
  bool can_draw = false;
};

class DrawInfoWin : public Window {
 public:
  static constexpr const char* kPath = "Draw/DrawInfoWin";
  static DrawInfoWin& OpenWindow() { return ::OpenWindow<DrawInfoWin>(); }

  void GetDrawLottery();  // the replies fill the window
  void AskAgain() override {
    if (!got_item->shown()) GetDrawLottery();  // a prize on show stays
  }
  void RereshUI();  // prepares the next draw
  void ChangePanel();
  void InitialData();
  void Refresh() override { RefreshRes(); }  // leaves a draw under way alone

  void StartDraw();
  void Pick(DrawItem& box);
  void ShowDrawResult(const STC_GAMECMD_DRAW_LOTTERY_T& record);

  Field<CheckBox> free_draw_tab, spend_draw_tab;
  Field<Object> free_draw_obj, spend_draw_obj, free_develop_point_obj, spend_develop_point_obj;
  Field<List> free_box_obj, spend_box_obj;
  Field<Label> free_draw_desc, spend_draw_desc, free_develop_point_label, spend_develop_point_label;
  Field<Label> point_label, price_label, got_item_name;
  Field<Object> got_item, start_btn, font_prompt;
  Field<Sprite> lottery_icon, price_icon, got_item_bg;
  Field<Tween> got_tween;
  BOOST_DESCRIBE_CLASS(DrawInfoWin, (Window),
                       (GetDrawLottery, RereshUI, ChangePanel, InitialData, StartDraw,
                        free_draw_tab, spend_draw_tab, free_draw_obj, spend_draw_obj,
                        free_develop_point_obj, spend_develop_point_obj, free_box_obj,
                        spend_box_obj, free_draw_desc, spend_draw_desc, free_develop_point_label,
                        spend_develop_point_label, point_label, price_label, got_item_name,
                        got_item, start_btn, font_prompt, lottery_icon, price_icon, got_item_bg,
                        got_tween),
                       (), ())

 private:
  // For the lottery whose tab is on.
  bool ForDiamonds() const { return spend_draw_tab->on(); }
  uint32_t Type() const { return ForDiamonds() ? DrawType::HIGH_DRAW : DrawType::NORMAL_DRAW; }
  uint32_t Price() const;
  const DrawManager::Pool& Prizes() const;

  void RefreshRes();
  void InitialBoxes(List& board);
  void ShowOtherPrizes(uint32_t won_chance_type);

  std::vector<Ref<DrawItem>> boxes_;
  Ref<DrawItem> select_obj;
};
