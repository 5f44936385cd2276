// Donating: the player first chooses the aim, which is the guild's next level or a technology, and
// then the resource to give.
#pragma once
#include "protocol/guild_hall.h"
#include "shell/windows/window.h"

class GuildDonateWin : public Window {
 public:
  static constexpr const char* kPath = "Guild/GuildDonateWin";
  void InitialData();  // draws the view that is shown
  void Refresh() override { InitialData(); }
  void AskAgain() override;

  void DonateGuildLevel() { OpenSelectResPanel(0); }
  void DonateGuildTech(const GuildTechUnit& tech_unit) { OpenSelectResPanel(tech_unit.nExcelID1); }
  void CloseSelectResPanel();
  void OpenDonateGuildIntroWin();
  void OpenDonationIntro();

  Field<Object> guild_tech_panel, select_res_obj, no_tech_label;
  Field<List> guild_tech_grid, select_res_grid;
  Field<Label> guild_name_label, guild_exp_label, donate_desc_label, aim_label, aim_dev_label;
  Field<ProgressBar> guild_exp_slider, aim_progress;
  Field<Sprite> aim_icon;
  Field<Scroll> select_res_panel;
  BOOST_DESCRIBE_CLASS(GuildDonateWin, (Window),
                       (InitialData, DonateGuildLevel, CloseSelectResPanel, OpenDonateGuildIntroWin,
                        OpenDonationIntro, guild_tech_panel, select_res_obj, no_tech_label,
                        guild_tech_grid, select_res_grid, guild_name_label, guild_exp_label,
                        donate_desc_label, aim_label, aim_dev_label, guild_exp_slider, aim_progress,
                        aim_icon, select_res_panel),
                       (), ())

 private:
  void SetGuildUpgradeInfo();
  void OpenSelectResPanel(uint32_t tech_id);
  void RefreshSelectResPanel();

  bool ShowResPanel = false;
  uint32_t now_tech_id = 0;  // 0: donating for the guild's level
};

class GuildTechItem : public Component {
 public:
  void InitialData(const GuildTechUnit& tech_unit);
  void DonateRes();
  void OpenTechIntroWin();

  Field<Sprite> tech_icon;
  Field<Label> tech_label, tech_dev_label;
  Field<ProgressBar> tech_dev_progress;
  BOOST_DESCRIBE_CLASS(GuildTechItem, (),
                       (DonateRes, OpenTechIntroWin, tech_icon, tech_label, tech_dev_label,
                        tech_dev_progress),
                       (), ())

 private:
  GuildTechUnit now_tech_unit;
};

// The next donation of one resource: its cost, in that resource or in diamonds, and what it brings.
class GuildDonateResItem : public Component {
 public:
  void InitialData(uint32_t res_type, uint32_t tech_id);
  void DonateRes() { Donate(0); }
  void DonateDiamond() { Donate(1); }

  Field<Sprite> res_icon, cost_icon;
  Field<Label> need_label, cost_label, need_diamond_label, point_label, medal_label;
  Field<Object> medal_obj, need_caption;
  Field<Button> donate_btn, diamond_donate_btn;
  BOOST_DESCRIBE_CLASS(GuildDonateResItem, (),
                       (DonateRes, DonateDiamond, res_icon, cost_icon, need_label, cost_label,
                        need_diamond_label, point_label, medal_label, medal_obj, need_caption,
                        donate_btn, diamond_donate_btn),
                       (), ())

 private:
  void Donate(uint8_t use_diamond);

  uint32_t now_res_type = 0, tech_excel_id = 0;
};
