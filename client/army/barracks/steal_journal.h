#pragma once

#include "client/kit/lists/row_list.h"
#include "client/rules/training.h"

namespace qv
{

/// The thefts of soldiers between the player and others, the newest first.
class StealJournal : public Node
{
public:
    StealJournal();

    /// The `data` of the server's answer.
    void show(const Value& records);

private:
    struct Theft {
        int64_t time = 0;
        bool isGain = false;
        Batches soldiers;
        std::string uid, name; // empty when the other player is unknown
        int64_t guildId = 0;
        std::string guildName, flag, emblem;
    };

    void fillRow(Ui& row, const Theft& theft);

    Ui ui_;
    RowList<Theft> rows_;
};

} // namespace qv
