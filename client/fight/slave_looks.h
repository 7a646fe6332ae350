#pragma once

#include "client/kit/ui.h"
#include "client/player/record/slavery.h"

/// What the cage, its row and the questions about a slave have in common.
namespace qv
{

/// A robot has the one that its battle gave it.
std::string slaveName(const record::SlaveSlot& slave);
/// False as soon as his time is up, also before the server has said so.
bool isWorking(const record::SlaveSlot& slave);
/// The two largest units; never below a second, which would leave no number.
std::string timeLeftText(int64_t seconds);
/// Closes a question about his work when that is over: the answer would only be refused.
void closeWhenServed(Node& question, const std::string& uid);

/// Fills `head`, `ttf_level` and `ttf_name` below a path such as "cage_1/".
void showSlave(Ui& ui, const std::string& path, const record::SlaveSlot& slave);
int nationOf(const record::SlaveSlot& slave);
/// Fills a bar by the share of his term that he has worked.
void showWork(Ui& ui, std::string_view bar, const record::SlaveSlot& slave);
/// In place of an earlier one, with his feet on that node. Without a clip there is none.
void showPrisoner(Node& place, std::string_view clip, int nation);

} // namespace qv
