// The three views of the main scene: city, farm and world map, and the jumps between them.
//
// What the layout "scenes/mainscene" holds for it: the farm's root, named "farm_scene", and the
// view button below this object. Objects tagged "Global" show in the world view only, those tagged
// "UnGlobal" in the others. Tag only what nobody else shows or hides.
#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "shell/manager.h"

inline namespace CMNCMD {
enum SCENE_TYPE : uint32_t { NO_SCENE = 0, MAIN_CITY = 1, FARM_CITY = 2, WORLD_MAP = 3 };
}

// Where the world map opens when it has just been loaded; taken once.
struct GlobeMapLocation {
  static inline uint8_t& byFastLocation = OfThisLogin<uint8_t>();  // 1: there is such a place
  static inline int32_t& PosX = OfThisLogin<int32_t>();
  static inline int32_t& PosY = OfThisLogin<int32_t>();
};

struct MapTile {
  int32_t PosX = 0, PosY = 0;
};

class SceneManager : public Component {
 public:
  // A blank one before the main scene: the login takes its presence for a game that runs already.
  static SceneManager& instance();
  static inline SCENE_TYPE& now_scene = OfThisLogin<SCENE_TYPE>(NO_SCENE);

  void SwitchScene();  // city, farm, world, and again
  void BackToMainCity();
  void OpenFarmMap();
  void OpenWorldMap();
  void OpenGlobalMapLocation(uint32_t x, uint32_t y);  // and goes there; no window is in the way

  void LocateMe();         // the map finds the player's city; the view stays
  void InitialWorldMap();  // given; loads the map at its middle
  void SearchInMap();
  void OpenFavoriteWin();

  // The world map, once it is there.
  void SetWorldMap(Object& root);

  void Start() override;
  void LoginOver();          // all that the main scene asked for has come, or was awaited too long
  static bool CheckEvent();  // true once a day: the player is to see which events are on

  Field<Sprite> switch_scene_btn;
  Field<Label> switch_scene_label;  // where it leads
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

  std::map<std::string, std::vector<Ref<Object>>> TagObj_Map;  // as they were at the first use
  Ref<Object> world_map_obj;
  bool map_asked = false;    // it is being loaded
  bool map_awaited = false;  // under the veil
};
