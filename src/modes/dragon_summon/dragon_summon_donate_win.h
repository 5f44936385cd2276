// Donates one of the four resources toward the guild's dragon, in steps that earn one medal each.
#pragma once
#include "shell/windows/window.h"

class DragonSummonDonateWin : public Window {
 public:
  static constexpr const char* kPath = "DragonSummon/DragonSummonDonateWin";
  static void OpenWindow();
  void InitialData();
  void Refresh() override;
  void RefreshMaxRes();
  void SelectResource();
  void DonateSliderChange();
  void DonateInPutEdit();    // leaves the text alone while the player types
  void DonateInPutChange();  // after typing, shows the amount to be given
  void DonateResource();

  Field<ProgressBar> res_progress_slider;
  Field<Label> res_progress_label, iron_label, oil_label, silicon_label, gold_label;
  Field<CheckBox> iron_check, oil_check, silicon_check, gold_check;
  Field<Slider> res_donate_slider;
  Field<TextField> res_donate_input;
  Field<Label> medal_label, cost_label;
  Field<Sprite> cost_icon;
  BOOST_DESCRIBE_CLASS(DragonSummonDonateWin, (Window),
                       (SelectResource, DonateSliderChange, DonateInPutEdit, DonateInPutChange,
                        DonateResource, res_progress_slider, res_progress_label, iron_label,
                        oil_label, silicon_label, gold_label, iron_check, oil_check, silicon_check,
                        gold_check, res_donate_slider, res_donate_input, medal_label, cost_label,
                        cost_icon),
                       (), ())

 private:
  void SetAmount(uint32_t amount);
  void Take(uint32_t amount);  // like SetAmount, but leaves the text field alone
  void ShowShareOfStock();     // moves the slider
  uint32_t InWholeMedals(uint32_t amount) const;

  uint32_t donate_res_type = 0;  // a RESOURCE_TYPE
  uint32_t need = 0;     // how much is still missing, of any resource, before the dragon comes
  uint32_t res_max = 0;  // the player's stock of that type, or less if the guild needs less
  uint32_t donate_num = 0;
};
