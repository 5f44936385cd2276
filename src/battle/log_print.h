#pragma once

#include <iostream>
#include <sstream>
#include <string>

// Writes one line to standard output, three tabs after each value, and returns it.
template <class... Values>
std::string LogPrint(const Values&... values) {
  std::ostringstream line;
  ((line << values << "\t\t\t"), ...);
  std::cout << line.str() << std::endl;
  return line.str();
}
