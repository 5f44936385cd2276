#include "guild/windows/guild_donate_win.h"

#include "config/count_text.h"
#include "config/guild_rules.h"
#include "config/labels.h"
#include "config/tips.h"
#include "guild/guild_manager.h"
#include "guild/guild_texts.h"
#include "guild/windows/donation_intro_wins.h"
#include "shell/format/icons.h"
#include "shell/parts/buttons.h"

namespace {

void ShowDevelopment(const Development& development, Label& title, Label& points, Slider& bar) {
  title.SetText(development.Title());
  points.SetText(development.Points());
  bar.Set(development.Share());
}

}  // namespace

void GuildDonateWin::InitialData() {
  if (ShowResPanel) return RefreshSelectResPanel();
  select_res_obj->Hide();
  engine::TweenOf(*select_res_obj, Tween::Kind::kAlpha).Reset();
  guild_tech_panel->Show();
  SetGuildUpgradeInfo();
  guild_tech_grid->Clear();
  int index = 0;
  for (const auto& [id, tech] : GuildManager::instance().guild_tech_map)
    guild_tech_grid->Row<GuildTechItem>(FormatText("Tech{0:D2}", index++)).InitialData(tech);
  no_tech_label->Show(index == 0);
  donate_desc_label->SetText(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::GUILD_DONATE_DESC));
}

void GuildDonateWin::AskAgain() { GuildManager::instance().ReqGuildTechInfo(false); }

void GuildDonateWin::SetGuildUpgradeInfo() {
  ShowDevelopment(Development::OfGuild(), *guild_name_label, *guild_exp_label, *guild_exp_slider);
}

void GuildDonateWin::OpenSelectResPanel(uint32_t tech_id) {
  ShowResPanel = true;
  now_tech_id = tech_id;
  select_res_obj->Show();
  engine::TweenOf(*select_res_obj, Tween::Kind::kAlpha).PlayForward();
  guild_tech_panel->Hide();
  RefreshSelectResPanel();
  select_res_panel->ToStart();
}

void GuildDonateWin::RefreshSelectResPanel() {
  aim_icon->SetArt(now_tech_id == 0 ? "i_guild" : PelmCmn::GetPropertyIconName(now_tech_id));
  const Development aim =
      now_tech_id == 0
          ? Development::OfGuild()
          : Development::OfTech(GuildManager::instance().GetGuildTechInfo(now_tech_id));
  ShowDevelopment(aim, *aim_label, *aim_dev_label, *aim_progress);
  select_res_grid->Clear();
  for (uint32_t res = RESOURCE_TYPE::IRON; res <= RESOURCE_TYPE::GOLD; res++)
    select_res_grid->Row<GuildDonateResItem>(FormatText("Res{0:D2}", res))
        .InitialData(res, now_tech_id);
}

void GuildDonateWin::CloseSelectResPanel() {
  ShowResPanel = false;
  InitialData();
}

void GuildDonateWin::OpenDonateGuildIntroWin() {
  DonateTechIntroWin::OpenWindow().InitialGuildData();
}

void GuildDonateWin::OpenDonationIntro() { DonationIntroWin::OpenWindow().InitialData(); }

void GuildTechItem::InitialData(const GuildTechUnit& tech_unit) {
  now_tech_unit = tech_unit;
  tech_icon->SetArt(PelmCmn::GetPropertyIconName(tech_unit.nExcelID1));
  ShowDevelopment(Development::OfTech(tech_unit), *tech_label, *tech_dev_label, *tech_dev_progress);
}

void GuildTechItem::DonateRes() {
  if (auto* window = object().Above<GuildDonateWin>()) window->DonateGuildTech(now_tech_unit);
}

void GuildTechItem::OpenTechIntroWin() {
  DonateTechIntroWin::OpenWindow().InitialTechData(now_tech_unit);
}

void GuildDonateResItem::InitialData(uint32_t res_type, uint32_t tech_id) {
  now_res_type = res_type;
  tech_excel_id = tech_id;
  const auto& given = GuildManager::instance().guild_donation_map;
  const uint32_t times = given.contains(res_type) ? given.at(res_type).nTimes2 : 0;
  const GuildDonationInfo& step = PelmCmn::GetGuildDonationInfo(times + 1);
  const uint32_t own = PelmCmn::GetOwnResNumByType(res_type), medals = MedalsOf(step);
  const bool open = step.DonateNum != 0, enough = own >= step.ResCost;

  res_icon->SetArt(PelmCmn::GetResIconName(res_type));
  cost_icon->SetArt(res_icon->art());
  medal_obj->Show(open && medals != 0);
  need_caption->Show(open);
  medal_label->SetText("+" + std::to_string(medals));
  EnableButton(*donate_btn, open && enough, "button1");
  EnableButton(*diamond_donate_btn, open, "button2");
  if (!open) return need_label->SetText(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::GUILD_DONATE_FULL));

  cost_label->SetText(PelmCmn::GetNumStr(step.ResCost));
  cost_label->SetColor(enough ? "dark" : "off");
  need_label->SetText(FormatText(enough ? "{0}/{1}" : "[FF0000]{0}[-]/{1}", PelmCmn::GetNumStr(own),
                                 cost_label->text()));
  need_diamond_label->SetText(std::to_string(step.DiamondCost));
  point_label->SetText(PelmCmn::FormatTip(MB_TEXT::ADD_GUILD_DEV, step.DevAdd));
}

void GuildDonateResItem::Donate(uint8_t use_diamond) {
  GuildManager& guild = GuildManager::instance();
  if (tech_excel_id != 0) return guild.DonateGuildTech(tech_excel_id, now_res_type, use_diamond);
  guild.DonateGuildUpgrade(now_res_type, use_diamond);
}
