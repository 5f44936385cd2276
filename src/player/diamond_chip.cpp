#include "player/diamond_chip.h"

#include "player/player_info_manager.h"
#include "player/player_record.h"

void DiamondChip::Created() {
  PlayerInfoManager::instance().RefreshPlayerDataCallBack.Add<&DiamondChip::Refresh>(*this);
  Refresh();
}

void DiamondChip::Refresh() {
  diamond_label->SetText(std::to_string(CommonData::player_online_info.Diamond));
}
