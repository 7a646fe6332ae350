#pragma once

#include "engine/scene/ref.h"

#include <map>
#include <string>
#include <string_view>

namespace qv
{

class Node;
class StatusMark;
struct StatusRow;

/// A period of a status begins. All are seconds.
struct StatusPeriod {
    double span = 0;      // of this period; the whole time of a status without periods
    double remaining = 0; // of the status
    double whole = 0;

    bool isFirst() const;
};

/// What statuses show on one unit. Each mark is made once, and begins anew in every period.
class StatusMarks
{
public:
    struct Bearer {
        NodeRef avatar; // stands on its feet
        float barHeight = 75;
        int tilesX = 1, tilesY = 1;
    };
    explicit StatusMarks(Bearer bearer) : bearer_(std::move(bearer)) {}

    void show(const StatusRow& status, const StatusPeriod& period);
    /// A class by its name, at the health bar.
    void show(std::string_view look, const StatusPeriod& period = {});
    /// Its marks fade, unless another status has shown them since.
    void end(const StatusRow& status);
    void onHideStatusItems();

private:
    struct Request {
        std::string_view name;
        bool isFigure = false; // and no class
        bool isBehind = false, isOnBody = false;
        const StatusRow* status = nullptr;
    };
    struct Kept {
        Ref<StatusMark> mark;
        const StatusRow* status = nullptr; // that showed it last
    };
    void show(const Request& request, const StatusPeriod& period);

    Bearer bearer_;
    std::map<std::string, Kept, std::less<>> statusItems_;
};

} // namespace qv
