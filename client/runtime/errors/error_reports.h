#pragma once

#include <set>
#include <string>
#include <vector>

namespace qv
{

struct CaughtError;

/// What the error trap remembers as long as the process lives.
class ErrorReports
{
public:
    void caught(const CaughtError& error);
    void sendWaiting();

private:
    std::set<std::string> known_;
    std::vector<std::string> waiting_; // for a login
};

} // namespace qv
