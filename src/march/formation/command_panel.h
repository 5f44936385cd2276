// Shown beside a formation that is being edited: how many troops a place can hold, and how long the
// two boosts still last. Each leads to the window where the player can get more.
#pragma once
#include "shell/engine_names.h"

class CommandPanel : public Component {
 public:
  void InitialData();
  void AddCom();
  void OpenEnhanceAtkPanel();
  void OpenEnhanceDefPanel();

  Field<Label> com_label, atk_status_label, def_status_label;
  BOOST_DESCRIBE_CLASS(CommandPanel, (),
                       (AddCom, OpenEnhanceAtkPanel, OpenEnhanceDefPanel, com_label,
                        atk_status_label, def_status_label),
                       (), ())

 private:
  void InitialEnhanceStatus();
};
