// The rows of the arena's window: an opponent who may be challenged, and a place on the ladder.
#pragma once
#include "protocol/arena.h"
#include "shell/engine_names.h"

class ChallengeItem : public Component {
 public:
  void InitialData(const ArenaUnit& unit);
  void ChallengeTarget();
  void OpenPlayerCard();

  Field<Label> rank_label, name_label, level_label;
  Field<Button> challenge_btn;
  Field<Sprite> challenge_icon;
  BOOST_DESCRIBE_CLASS(ChallengeItem, (),
                       (ChallengeTarget, OpenPlayerCard, rank_label, name_label, level_label,
                        challenge_btn, challenge_icon),
                       (), ())

 private:
  ArenaUnit now_unit;
};

class ArenaRankItem : public Component {
 public:
  void InitialData(const ArenaUnit& rank_data);
  static std::string SetFontColor(const std::string& str, uint32_t rank);  // top three in white
  static std::string FirstColor(const std::string& str);
  static std::string SecondColor(const std::string& str) { return FirstColor(str); }
  static std::string ThirdColor(const std::string& str) { return FirstColor(str); }

  Field<Label> rank_label, level_label, char_name, force_label, score_label;
  Field<Object> own_obj;
  BOOST_DESCRIBE_CLASS(ArenaRankItem, (),
                       (rank_label, level_label, char_name, force_label, score_label, own_obj), (),
                       ())
};
