// Where materials come from, with a way to each:  OpenWindow<EquipMaterialHelpWin>();
#pragma once
#include "shell/windows/window.h"

class EquipMaterialHelpWin : public Window {
 public:
  static constexpr const char* kPath = "Workshop/EquipMaterialHelpWin";
  void Start() override;
  void OpenBTWin();
  void OpenShopWin();
  void OpenConquest();

  Field<Object> chip9;  // names the ninth expedition, on servers that have it
  BOOST_DESCRIBE_CLASS(EquipMaterialHelpWin, (Window),
                       (OpenBTWin, OpenShopWin, OpenConquest, chip9), (), ())
};
