#include "shell/windows/ways.h"

#include "shell/windows/notices.h"

void SayNotOpenYet() { PelmCmn::ShowPromptWindow(true, "This is not open yet."); }

void LeadTo(std::string_view object, std::string_view method, const std::any& argument) {
  const Object* const found = engine::Find(object);
  if (!found) return SayNotOpenYet();
  bool understood = false;
  for (size_t i = 0; i < found->parts().size(); i++)  // a method may add more
    understood |= found->parts()[i]->Call(method, argument);
  if (understood) return;
  if (engine::on_dead_call) engine::on_dead_call(*found, method);
  SayNotOpenYet();
}
