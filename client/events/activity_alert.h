#pragma once

#include "client/kit/dialog.h"

namespace qv
{

/// Something that ends soon, with the way to it.
class AlertActivityView : public Dialog
{
public:
    struct Notice {
        std::string title, text, button;
        std::unique_ptr<Node> picture;
        int64_t endTime = 0;
        std::function<void()> go;
    };
    explicit AlertActivityView(Notice notice);
};

/// Soldiers cost half until then: to the barracks.
void offerHalfPrice(int64_t endTime);
/// An issue of the shop ends then, and its vouchers with it, which look like `picture`.
void tellShopEnds(int64_t endTime, const std::string& picture);

} // namespace qv
