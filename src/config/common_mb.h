#pragma once

struct Tables;

// Every feature reads the tables here. Lookups take them as their last argument, because the local
// server keeps a copy of its own.
namespace CommonMB {
extern Tables tables;
}  // namespace CommonMB
