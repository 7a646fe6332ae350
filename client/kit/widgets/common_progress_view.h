#pragma once

#include "engine/ui/progress_bar.h"

#include <optional>

namespace qv
{

/// The bar for amounts that fill up, such as the keys for a chest. When it is full it changes its colour and
/// shines. It has no groove: the layout has one.
class CommonProgressView : public ProgressBar
{
public:
    enum class Types { currency_1 = 1, currency_2 = 2 }; // the usual look, and that of cages

    struct Params {
        NodeRef oldNode; // whose size it takes
        std::optional<float> width, height;
        double percent = 0;
        Types types = Types::currency_1;
    };

    explicit CommonProgressView(const Params& params);

    /// Rounded to a whole number; less than 3 would be a speck, and shows as 0.
    CommonProgressView& setPercentNew(double percent, bool noShine = false);

    std::string_view className() const override { return "CommonProgressView"; }

protected:
    void sizeChanged() override;

private:
    void showPicture(bool finished);

    Types types_;
};

std::unique_ptr<CommonProgressView> CreateCommonProgressView(const CommonProgressView::Params& params);

} // namespace qv
