#pragma once

#include "client/kit/dialog.h"

namespace qv
{

/// Buttons in a bubble beside a node. The first press, a tap elsewhere or the back key closes it.
class CountryButtonTip : public Dialog
{
public:
    struct Entry {
        std::string title;
        std::function<void()> run;
    };

    /// `heading` may be empty.
    explicit CountryButtonTip(NodeRef target, std::vector<Entry> entries, std::string_view heading = {});

    void onEnter() override;

private:
    void addButton(const Entry& entry, float top);
    void place();

    NodeRef target_;
};

} // namespace qv
