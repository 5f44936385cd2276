/*
 * Prints the parts of a war by building on one another: scheduled damage and moves print their
 * warriors, and a warrior prints its position. Warriors are read through pointers, so the text
 * shows their state at the time of printing, not at the time of scheduling.
 */
#include "battle/guildwar/text.h"

namespace Brackfold {

std::ostream& operator<<(std::ostream& out, const Position& position) {
  return out << "x:" << position.x << ",y:" << position.y;
}

std::ostream& operator<<(std::ostream& out, const Warrior& warrior) {
  return out << "Warrior= name:" << warrior.Name
             << ", tag:" << (warrior.Tag == TagType::Left ? "Left" : "Right")
             << ", face:" << (warrior.Face == Direction::Left ? "Left" : "Right")
             << ", isalive:" << warrior.isAlive << ", isattack:" << warrior.isAttack
             << ", ismove:" << warrior.isMove << ", pos:" << warrior.Pos << ", hp:" << warrior.HP();
}

std::ostream& operator<<(std::ostream& out, const BattleWarrior& warrior) {
  // Indexed by the number of the WarriorType, so the names must keep the order of that enum, and a
  // new type needs a name here.
  constexpr const char* kTypes[] = {"Archers", "Cavalrys",  "Catapults",
                                    "Lancers", "Swordsmen", "LeaderSwordsmen"};
  return out << "Warrior:TeamID-" << warrior.TeamID << ",\tSequence-" << warrior.Sequence
             << ",\tForce-" << warrior.Force << ",Type-\t"
             << kTypes[static_cast<size_t>(warrior.ArmType)];
}

std::ostream& operator<<(std::ostream& out, const VitalityTickArgs& args) {
  return out << "attack:" << *args.Attack << "\t\t\tbeAttack:" << *args.BeAttack
             << "\t\t\tdamage:" << args.Damage;
}

// The warrior's own pos is the cell where it is shown now, while position is the one this entry
// will set.
std::ostream& operator<<(std::ostream& out, const PositionTickArgs& args) {
  return out << "warrior:" << *args.Mover << "\t\t\tposition:" << args.Cell
             << "\t\t\tarriave:" << args.HasArrive;
}

}  // namespace Brackfold
