/*
 * Holds doctest's implementation and the main function of the tests, and makes logged errors count
 * as failures. After each test case ErrorWatch takes the errors still in the log, prints them with
 * the test's name and sets a flag, which main() adds to doctest's own result.
 */
#define DOCTEST_CONFIG_IMPLEMENT
#include <doctest/doctest.h>

#include "base/log.h"

#include <iostream>

namespace
{

/// A test that leaves errors in the log has failed. One that means to cause some reads them with
/// takeLoggedErrors().
struct ErrorWatch final : doctest::IReporter {
    // Static, since doctest creates the listener itself and main() has no instance to ask.
    static inline bool found = false;
    std::string test;

    explicit ErrorWatch(const doctest::ContextOptions&) {}

    // Kept because the statistics passed to test_case_end do not carry the name.
    void test_case_start(const doctest::TestCaseData& data) override { test = data.m_name; }
    void test_case_end(const doctest::CurrentTestCaseStats&) override
    {
        for (const std::string& error : qv::takeLoggedErrors()) {
            std::cerr << "Test \"" << test << "\" failed, it logged an error: " << error << '\n';
            found = true;
        }
    }

    // IReporter declares these as pure virtual, so they must be there even though they do nothing.
    void report_query(const doctest::QueryData&) override {}
    void test_run_start() override {}
    void test_run_end(const doctest::TestRunStats&) override {}
    void test_case_reenter(const doctest::TestCaseData&) override {}
    void test_case_exception(const doctest::TestCaseException&) override {}
    void subcase_start(const doctest::SubcaseSignature&) override {}
    void subcase_end() override {}
    void log_assert(const doctest::AssertData&) override {}
    void log_message(const doctest::MessageData&) override {}
    void test_case_skipped(const doctest::TestCaseData&) override {}
};

REGISTER_LISTENER("errors", 1, ErrorWatch);

} // namespace

int main(int count, char** arguments)
{
    const int result = doctest::Context(count, arguments).run();
    // Errors found by the listener are not in doctest's tally: its summary can report success
    // while the process still exits with 1.
    return result != 0 || ErrorWatch::found;
}
