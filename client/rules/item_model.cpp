/*
 * Reads an item's row of configuration once, when the model is made, and answers quality, colour
 * and texts from that copy or by asking ConfigHelp again with the id.
 */
#include "client/rules/item_model.h"

#include "client/tables/config_help.h"
#include "client/tables/config_items.h"

namespace qv
{

// config_ is looked up with id_, so id_ has to stay declared before it in the class.
ItemModel::ItemModel(Value id, int64_t count)
    : id_(std::move(id)), config_(ConfigHelp::getItemConfig(ConfigHelp::getConnectIdById(id_))), count_(count)
{
}

int ItemModel::getQuality() const { return config_.has("quality") ? ConfigHelp::getQuality(id_) : 0; }

Color ItemModel::getQualityTextColor() const
{
    constexpr Color white{255, 255, 255};
    constexpr Color byRank[] = {white,         {214, 0, 49}, {255, 184, 5}, {166, 0, 219},
                                {2, 167, 255}, {2, 255, 82}, white};
    // The rank is used as the index and has to lie in 0 to 6; both ends, no quality and the
    // commonest, are white.
    return byRank[getQuality()];
}

std::string ItemModel::getQualityText() const
{
    return ConfigHelp::getTipStr(config_.has("quality") ? config_["quality"] : Value(2037));
}

std::string ItemModel::getIconUrl() const { return config_.has("icon") ? getIcon() + ".png" : ""; }

std::string ItemModel::getNameStr() const { return config_.isMap() ? ConfigHelp::getConfigName(id_) : ""; }

std::string ItemModel::getDescribe() const { return ConfigHelp::getItemConfigDescribe1(id_); }

} // namespace qv
