// The first page of the deployment window: the six places, and the facts about the march.
#pragma once
#include "config/tips.h"
#include "march/formation/command_panel.h"
#include "march/formation/formation_editor.h"

struct Deployment;

// A text such as "Load {0}" as a row: the words on the left, the value on the right.
class FactRow : public Component {
 public:
  template <class... Args>
  void Show(int32_t tip, const Args&... args) {
    ShowFilled(tip, PelmCmn::FormatTip(tip, args...));
  }
  void ShowFilled(int32_t tip, const std::string& text);

  Field<Label> caption, value;
  BOOST_DESCRIBE_CLASS(FactRow, (), (caption, value), (), ())
};

class SoldierDeployPanel : public Component {
 public:
  void InitialData(const Deployment& deployment, Formation& formation);

  Field<FormationEditor> position_obj;
  Field<CommandPanel> command_panel;
  Field<FactRow> target_obj, march_time_obj, transport_obj, march_num_obj;
  Field<Object> advice_obj;  // fills the space while target_obj is hidden
  Field<Button> enemy_obj;
  BOOST_DESCRIBE_CLASS(SoldierDeployPanel, (),
                       (position_obj, command_panel, target_obj, march_time_obj, transport_obj,
                        march_num_obj, advice_obj, enemy_obj),
                       (), ())
};
