/*
 * Writes each batch of entries to a first file and then to its copy, with a count of saves in the
 * same batch. On opening, the counts tell which store is newer, and each is given what it lacks
 * from the other. Only then does the first store alone suffice for reading.
 */
#include "engine/store/twin_store.h"

#include "base/log.h"
#include "base/text.h"
#include "base/value.h"

#include <set>

namespace qv
{

namespace
{

constexpr const char* savesKey = "saves";

int64_t savesOf(const KeyValueStore& store) { return Value(store.text(savesKey)).toInt(); }

} // namespace

TwinStore::TwinStore(const std::string& file) : store_(file)
{
    if (file.empty() || store_.fault() == Fault::inUse)
        return;
    copy_.emplace(file + ".copy");
    mend();
}

void TwinStore::mend()
{
    // One of them may lack the last saves: the process was killed between the two, or what it had yet to
    // put in place was lost.
    const bool copyIsNewer = savesOf(*copy_) > savesOf(store_);
    KeyValueStore &newer = copyIsNewer ? *copy_ : store_, &older = copyIsNewer ? store_ : *copy_;
    std::map<std::string, std::string> forNewer, forOlder;
    std::set<std::string> keys;
    for (const KeyValueStore* store : {&newer, &older})
        for (std::string& key : store->keys())
            keys.insert(std::move(key));
    for (const std::string& key : keys) {
        // Empty text means missing or damaged. If the newer has "3" and the older "2", the older
        // gets "3"; if the newer has nothing, it takes the "2". The count of saves is a key like
        // the others, so it is evened out too.
        std::string text = newer.text(key), other = older.text(key);
        if (text.empty() && !other.empty())
            forNewer[key] = std::move(other);
        else if (text != other)
            forOlder[key] = std::move(text);
    }
    for (const auto& [store, entries] : {std::pair(&newer, &forNewer), std::pair(&older, &forOlder)}) {
        if (const Result<void> written = store->setTexts(*entries); !written)
            logError(written.error());
    }
    saves_ = savesOf(store_);
}

Result<void> TwinStore::setTexts(std::map<std::string, std::string> entries)
{
    if (entries.empty())
        return {};
    // In the same batch as the entries, so that a count cannot be there without them.
    entries[savesKey] = std::to_string(saves_ + 1);
    if (Result<void> written = store_.setTexts(entries); !written)
        return written;
    // The first store decides about success. A copy that fails is only logged, and its lower count
    // shows at the next opening.
    ++saves_;
    if (copy_)
        if (const Result<void> written = copy_->setTexts(entries); !written)
            logError(written.error());
    return {};
}

} // namespace qv
