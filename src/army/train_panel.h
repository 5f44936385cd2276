// One kind of troops, shown in place of the list in the window that makes them: what they can do,
// and how many to order.
#pragma once
#include "army/troop_card.h"
#include "army/troop_order.h"

class TrainPanel : public Component {
 public:
  void RevealPanel(uint32_t type, uint32_t level);
  void RefreshUI() { RevealPanel(now_type, now_level); }
  void Refresh();  // keeps the chosen number
  void OpenSoldierDetailWin();

  Field<TroopCard> troop_card;
  Field<TroopOrder> troop_order;
  Field<Button> train_btn, upgrade_btn;
  Field<Label> no_upgrade_label;
  BOOST_DESCRIBE_CLASS(TrainPanel, (),
                       (OpenSoldierDetailWin, troop_card, troop_order, train_btn, upgrade_btn,
                        no_upgrade_label),
                       (), ())

 protected:
  virtual TroopPrice GetPrice() const { return {}; }
  virtual void ShowUpgradeBtn() {}
  void OfferUpgrade(const std::string& why_not);  // "": it can be done

  uint32_t now_type = 0, now_level = 0;
};

class TrainSoldierPanel : public TrainPanel {
 public:
  void TrainSoldier();
  void InstantTrainSoldier();
  void UpgradeSoldier();
  BOOST_DESCRIBE_CLASS(TrainSoldierPanel, (TrainPanel),
                       (TrainSoldier, InstantTrainSoldier, UpgradeSoldier), (), ())

 private:
  TroopPrice GetPrice() const override { return SoldierPrice(now_type, now_level); }
  void ShowUpgradeBtn() override;
};

class TrainMechPanel : public TrainPanel {
 public:
  void TrainSoldier();
  void UpgradeMech();
  BOOST_DESCRIBE_CLASS(TrainMechPanel, (TrainPanel), (TrainSoldier, UpgradeMech), (), ())

 private:
  TroopPrice GetPrice() const override { return MechPrice(now_type, now_level); }
  void ShowUpgradeBtn() override;
};
