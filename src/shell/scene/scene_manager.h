// The three views of the main scene: city, farm and world map, and the jumps between them.
//
// The layout "scenes/mainscene" has to hold the farm's root, named "farm_scene", and the view
// button inside this object. Objects tagged "Global" are shown in the world view only, those tagged
// "UnGlobal" only in the others. Don't tag what other code shows or hides.
#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "shell/manager.h"

inline namespace CMNCMD {
enum SCENE_TYPE : uint32_t { NO_SCENE = 0, MAIN_CITY = 1, FARM_CITY = 2, WORLD_MAP = 3 };
}

// Where a newly loaded world map opens. Used once; without it, the map opens at the player's city.
struct GlobeMapLocation {
  static inline uint8_t& byFastLocation = PerLogin<uint8_t>();  // 1: the place is set
  static inline int32_t& PosX = PerLogin<int32_t>();
  static inline int32_t& PosY = PerLogin<int32_t>();
};

struct MapTile {
  int32_t PosX = 0, PosY = 0;
};

class SceneManager : public Component {
 public:
  // Returns a blank before the main scene. It never adds one to the scene: the login would take
  // that for a game in progress.
  static SceneManager& instance();
  static inline SCENE_TYPE& now_scene = PerLogin<SCENE_TYPE>(NO_SCENE);

  void SwitchScene();  // from city to farm, farm to world, world to city
  void BackToMainCity();
  void OpenFarmMap();
  void OpenWorldMap();
  void OpenGlobalMapLocation(uint32_t x, uint32_t y);  // shows this tile; closes the windows

  void LocateMe();         // moves the map to the player's city without showing it
  void InitialWorldMap();  // given; loads the map at its middle
  void SearchInMap();
  void OpenFavoriteWin();

  // Called by the world map once it has loaded.
  void SetWorldMap(Object& root);

  void Start() override;
  void LoginOver();          // all that the main scene asked for has come, or timed out
  static bool CheckEvent();  // true at most once a day: time to show the events

  Field<Sprite> switch_scene_btn;
  Field<Label> switch_scene_label;  // the view that the button leads to
  BOOST_DESCRIBE_CLASS(SceneManager, (),
                       (SwitchScene, BackToMainCity, OpenFarmMap, OpenWorldMap, LocateMe,
                        InitialWorldMap, SearchInMap, OpenFavoriteWin, LoginOver, switch_scene_btn,
                        switch_scene_label),
                       (), ())

 private:
  void QuitWorldMap();
  void LoadWorldMap();
  void LoadWorldMapAt(MapTile tile);
  void ShowFarm(bool shown);
  void SetObjVisibleByTag(const std::string& tag, bool shown);

  // The objects with each tag, as found at its first use.
  std::map<std::string, std::vector<Ref<Object>>> TagObj_Map;
  Ref<Object> world_map_obj;
  bool map_asked = false;    // the map has been loaded, or is being loaded
  bool map_awaited = false;  // the player waits for the map under the veil
};
