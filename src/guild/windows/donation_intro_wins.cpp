#include "guild/windows/donation_intro_wins.h"

#include "config/guild_rules.h"
#include "config/tables/tables.h"
#include "config/tips.h"
#include "shell/format/icons.h"

DonateTechIntroWin& DonateTechIntroWin::OpenWindow() {
  auto& window = OpenPopUp<DonateTechIntroWin>();
  window.Appear();
  return window;
}

void DonateTechIntroWin::InitialTechData(const GuildTechUnit& tech_unit) {
  const Development tech = Development::OfTech(tech_unit);
  icon->SetArt(PelmCmn::GetPropertyIconName(tech_unit.nExcelID1));
  Show(tech, PelmCmn::FormatTip(MB_TEXT::GUILD_TECH_DESC, tech.name),
       PelmCmn::GetWarnErrTipFromMB(MB_TEXT::GUILD_TECH_LIMIT_LEVEL));
}

void DonateTechIntroWin::InitialGuildData() {
  icon->SetArt("i_guild");
  Show(Development::OfGuild(), PelmCmn::GetWarnErrTipFromMB(MB_TEXT::DONATE_GUILD_DESC), "");
}

void DonateTechIntroWin::Show(const Development& development, const std::string& desc,
                              const std::string& limit) {
  name_label->SetText(development.Title());
  desc_label->SetText(desc);
  const bool top = development.need == 0;
  dev_need_label->SetText(
      top ? "Highest level"
          : PelmCmn::FormatTip(MB_TEXT::GUILD_TECH_NEED_DEV, development.Missing()));
  level_limit_label->SetText(limit);
  level_limit_label->object().Show(!limit.empty());
}

DonationIntroWin& DonationIntroWin::OpenWindow() {
  auto& window = OpenPopUp<DonationIntroWin>();
  window.Appear();
  return window;
}

void DonationIntroWin::InitialData() {
  std::string lines;
  int number = 0;
  for (const auto& [key, step] : CommonMB::tables.GuildDonationInfo_Map) {
    const uint32_t medals = MedalsOf(step);
    lines +=
        medals != 0
            ? PelmCmn::FormatTip(MB_TEXT::DONATE_INTRO_HAVE_MEDAL, ++number, step.DevAdd, medals)
            : PelmCmn::FormatTip(MB_TEXT::DONATE_INTRO_NO_MEDAL, ++number, step.DevAdd);
    lines += '\n';
  }
  desc_label->SetText(lines);
}
