// The rows of KingdomStatusWin.
#pragma once
#include "config/tables/item_tables.h"
#include "shell/engine_names.h"

// A resource: what it brings in, how full its stores are, and its boost.
class ResStatusItem : public Component {
 public:
  void InitialData(const StatusInfo& status_info);
  void OpenItemPanel();

  Field<Sprite> res_icon;
  Field<Label> res_name, res_production, res_add_label, res_cap_label;
  Field<ProgressBar> res_cap_slider;
  BOOST_DESCRIBE_CLASS(ResStatusItem, (),
                       (OpenItemPanel, res_icon, res_name, res_production, res_add_label,
                        res_cap_label, res_cap_slider),
                       (), ())

 private:
  StatusInfo now_info;
};

// Any other status, and how long it still runs.
class OtherStatusItem : public Component {
 public:
  void InitialData(const StatusInfo& status_info);
  void OpenItemPanel();

  Field<Sprite> status_icon;
  Field<Label> status_name, status_desc, time_label;
  Field<Object> time_obj;
  BOOST_DESCRIBE_CLASS(OtherStatusItem, (),
                       (OpenItemPanel, status_icon, status_name, status_desc, time_label, time_obj),
                       (), ())

 private:
  StatusInfo now_info;
};

// An item that starts a status.
class PropsStatusItem : public Component {
 public:
  void InitialData(uint32_t excel_id);
  void UseItem();
  void BuyUseItem();

  Field<Sprite> item_icon;
  Field<Label> title_label, have_label, desc_label, diamond_num;
  Field<Object> use_btn, buy_use_btn;
  BOOST_DESCRIBE_CLASS(PropsStatusItem, (),
                       (UseItem, BuyUseItem, item_icon, title_label, have_label, desc_label,
                        diamond_num, use_btn, buy_use_btn),
                       (), ())

 private:
  void Use(bool buy);

  ItemInfo now_item_info;
};
