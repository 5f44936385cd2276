#include "items/equipment/operate_equip_panel.h"

#include <algorithm>
#include <set>

#include "config/combat_rules.h"
#include "config/tips.h"
#include "items/equip_manager.h"
#include "items/equipment/equip_properties.h"
#include "items/items_manager.h"
#include "shell/parts/buttons.h"
#include "shell/parts/rows.h"
#include "shell/parts/stars.h"

// The best loose piece for the slot if its quality is above `quality`; otherwise all zeros.
static EquipUnit GetTopEquipBySlot(uint32_t slot, uint32_t quality) {
  uint32_t best = 0;
  const EquipUnit piece = ItemsManager::instance().GetTopEquip(slot, best);
  return best > quality ? piece : EquipUnit{};
}

OperateEquipPanel::Offer OperateEquipPanel::InitialData(const CharEquip& worn) {
  const uint32_t slot = worn.nEquipType2;
  const bool empty = worn.nEquipID1 == 0;
  const EquipUnit better =
      GetTopEquipBySlot(slot, PelmCmn::GetEquipInfo(worn.nExcelID3, worn.nLevel4).Quality);
  std::vector<EquipUnit> materials;
  if (!empty && better.nEquipID1 == 0) materials = ItemsManager::instance().GetEquipForSlot(slot);
  const Offer offer = better.nEquipID1 != 0 ? (empty ? EQUIP : REPLACE)
                      : materials.empty()   ? NOTHING
                                            : FUSE;

  self_equip_obj->object().Show(!empty);
  const bool can_grow = InitialSelfEquip(worn);
  another_equip_obj->object().Show(better.nEquipID1 != 0);
  another_equip_obj->InitialData(better.nExcelID2, better.nLevel3);
  synth_equip_panel->object().Show(offer == FUSE);
  ListMaterials(materials);
  no_equip_label->object().Show(offer == NOTHING);
  no_equip_label->SetText(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::NO_EQUIP_TITLE));

  operate_btn->object().Show(offer != NOTHING);
  operate_btn->SetText(PelmCmn::GetWarnErrTipFromMB(offer == EQUIP     ? MB_TEXT::EQUIP
                                                    : offer == REPLACE ? MB_TEXT::UPGRADE_EQUP
                                                                       : MB_TEXT::SYNTH_EQUIP));
  EnableButton(*operate_btn, offer != FUSE || can_grow);
  operate_btn->on_click = [this, offer, worn, better] {
    offer == FUSE ? SynthEquip(worn) : EquipManager::instance().DressEquip(better);
  };
  return offer;
}

void OperateEquipPanel::StartAnew() {
  synth_equip_grid->Clear();
  synth_equip_panel->ToStart();
}

void OperateEquipPanel::ListMaterials(const std::vector<EquipUnit>& pieces) {
  std::set<uint64_t> ticked;
  for (const SynthEquipItem* row : Ticked()) ticked.insert(row->now_equip_unit.nEquipID1);
  FillRows<SynthEquipItem>(*synth_equip_grid, pieces,
                           [&](SynthEquipItem& row, const EquipUnit& piece) {
                             row.InitialData(piece);
                             row.select_checkbox->SetSilently(ticked.contains(piece.nEquipID1));
                           });
  RefreshExp();
}

bool OperateEquipPanel::InitialSelfEquip(const CharEquip& worn) {
  const uint32_t level = worn.nLevel4;
  const EquipInfo& next = PelmCmn::GetEquipInfo(worn.nExcelID3, level + 1);
  const bool can_grow = next.ExcelID != 0;
  self_equip_obj->InitialData(worn.nExcelID3, level);
  ShowNamedProperties(*high_equip_obj, next);
  self_equip_upgrade_title->SetText(can_grow ? FormatText("Lv.{0}->Lv.{1}", level, level + 1) : "");
  max_level_label->SetText(can_grow ? "" : PelmCmn::FormatTip(MB_TEXT::EQUIP_MAX_LEVEL, level));
  self_level_obj->Show(can_grow);
  self_level_label->SetText(FormatText("Lv.{0}", level));
  self_exp_label->SetText(FormatText("{0}/{1}", worn.nExp5, next.Exp));
  self_equip_exp_slider->Set(
      next.Exp == 0 ? 1 : static_cast<float>(worn.nExp5) / static_cast<float>(next.Exp));
  return can_grow;
}

std::vector<const SynthEquipItem*> OperateEquipPanel::Ticked() const {
  std::vector<const SynthEquipItem*> ticked;
  for (const auto& child : synth_equip_grid->object().children()) {
    const auto* const row = child->Get<SynthEquipItem>();
    if (row && row->select_checkbox->on()) ticked.push_back(row);
  }
  return ticked;
}

void OperateEquipPanel::RefreshExp() {
  uint64_t sum = 0;
  for (const SynthEquipItem* row : Ticked()) sum += row->synth_exp;
  total_synth_exp_label->SetText(sum ? PelmCmn::FormatTip(MB_TEXT::EQUIP_EXP_TOTAL, sum) : "");
}

void OperateEquipPanel::SynthEquip(const CharEquip& worn) {
  std::vector<const SynthEquipItem*> rows = Ticked();
  std::ranges::stable_sort(rows, std::greater{}, &SynthEquipItem::synth_exp);
  std::vector<uint64_t> ids;
  for (const SynthEquipItem* row : rows) ids.push_back(row->now_equip_unit.nEquipID1);
  EquipManager::instance().SynthEquip(worn, ids);
}

void EquipCard::InitialData(uint32_t excel_id, uint32_t level) {
  const EquipInfo& row = PelmCmn::GetEquipInfo(excel_id, level);
  equip_icon->SetArt(PelmCmn::GetEquipDesc(excel_id).IconName);
  equip_name->SetText(row.Name);
  PelmCmn::ShowEquipStar(*star_obj, static_cast<int32_t>(row.Quality));
  ShowNamedProperties(*property_obj, row);
}

void SynthEquipItem::InitialData(const EquipUnit& equip_unit) {
  now_equip_unit = equip_unit;
  const uint32_t kind = equip_unit.nExcelID2;
  synth_exp = PelmCmn::GetEquipSynthExp(kind, equip_unit.nLevel3) + equip_unit.nExp4;
  icon->SetArt(PelmCmn::GetEquipDesc(kind).IconName);
  equip_name->SetText(PelmCmn::GetEquipDesc(kind).Name);
  exp_label->SetText(FormatText("+{0}", synth_exp));
  PelmCmn::ShowEquipStar(*star_obj, static_cast<int32_t>(PelmCmn::GetEquipInfo(kind, 1).Quality));
}

void SynthEquipItem::SelectEquip() {
  select_checkbox->SetSilently(!select_checkbox->on());
  if (auto* const panel = object().Above<OperateEquipPanel>()) panel->RefreshExp();
}
