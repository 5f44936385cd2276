// A city on the map, and what the player can do about it.
#pragma once
#include "world/map_target_win.h"
#include "world/tile_entries.h"

class WorldPlayerInfoWin : public TileWin {
 public:
  static constexpr const char* kPath = "WorldMap/WorldPlayerInfoWin";
  void InitialData(const TiledCityEntry& citycard);

  void PvpAttack() { Deploy(combat_type_pvp); }
  void BesiegeCity() { Deploy(combat_type_occupy); }
  void AssistFriend() { Deploy(combat_type_assist_defender, now_entry.nAccountID); }
  void RescueFriend() { Deploy(combat_type_rescue, now_entry.nAccountID); }
  void DetectPlayer();
  static void SureDetectRes(MapPlace tile);
  void WriteMail();
  void AddFriend();
  void BackToCity();

  Field<Label> charname_label, guild_label, force_label;
  Field<Object> mail_btn, favorite_btn, detect_btn, attack_btn, assist_btn, friend_btn,
      backcity_btn, besiege_btn, rescue_btn;
  Field<Object> no_guild, fire, march_row;
  BOOST_DESCRIBE_CLASS(WorldPlayerInfoWin, (TileWin),
                       (PvpAttack, BesiegeCity, AssistFriend, RescueFriend, DetectPlayer, WriteMail,
                        AddFriend, BackToCity, charname_label, guild_label, force_label, mail_btn,
                        favorite_btn, detect_btn, attack_btn, assist_btn, friend_btn, backcity_btn,
                        besiege_btn, rescue_btn, no_guild, fire, march_row),
                       (), ())

 private:
  bool ShowAsOnMap(int32_t x, int32_t y) override;

  TiledCityEntry now_entry;
};
