// The explanations that the donation window shows on request.
#pragma once
#include "guild/guild_texts.h"
#include "shell/windows/pop_up.h"

// What the next level of the guild, or of one technology, brings and still needs.
class DonateTechIntroWin : public PopUp {
 public:
  static constexpr const char* kPath = "Guild/DonateTechIntroWin";
  static DonateTechIntroWin& OpenWindow();
  void InitialTechData(const GuildTechUnit& tech_unit);
  void InitialGuildData();

  Field<Sprite> icon;
  Field<Label> name_label, desc_label, level_limit_label, dev_need_label;
  BOOST_DESCRIBE_CLASS(DonateTechIntroWin, (PopUp),
                       (icon, name_label, desc_label, level_limit_label, dev_need_label), (), ())

 private:
  void Show(const Development& development, const std::string& desc, const std::string& limit);
};

// What each successive donation brings.
class DonationIntroWin : public PopUp {
 public:
  static constexpr const char* kPath = "Guild/DonationIntroWin";
  static DonationIntroWin& OpenWindow();
  void InitialData();

  Field<Label> title_label, desc_label;
  BOOST_DESCRIBE_CLASS(DonationIntroWin, (PopUp), (title_label, desc_label), (), ())
};
