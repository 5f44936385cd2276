#include "shell/windows/ways.h"

#include "shell/windows/notices.h"

void SayNotOpenYet() { PelmCmn::ShowPromptWindow(true, "This is not open yet."); }

void LeadTo(std::string_view object, std::string_view method, const std::any& argument) {
  bool understood = false;
  if (const Object* found = engine::Find(object))
    for (size_t i = 0; i < found->parts().size(); i++)  // a method may add more
      understood |= found->parts()[i]->Call(method, argument);
  if (!understood) SayNotOpenYet();
}
