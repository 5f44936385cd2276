// Turns a mail's bytes into what the mailbox shows.
#pragma once

#include "protocol/mail.h"
#include "quests/quest_reward.h"
#include "shell/parts/rewards.h"

std::string OneLine(Body bytes);  // a title or a name on one line, colour marks as plain text
std::string FromSystemLine();
std::string FromLine(const MailUnit& mail, bool with_guild);

// These read "kind*count*id,kind*count*id". Entries that are unknown or malformed are left out. In
// an award, soldiers have their level as a fourth number.
std::vector<Reward> ReadAwardText(std::string_view text);
std::vector<Reward> ReadLootText(std::string_view text);
QuestReward QuestRewardIn(std::string_view award_text);  // summed up, to tell it in words
