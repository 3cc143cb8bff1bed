#pragma once

namespace modules::rateus
{

/// What the phone has for ratings. How long ago the game crashed, `IVellUtils` knows on every phone.
class INativeRateUsProvider
{
public:
    virtual ~INativeRateUsProvider() = default;
    /// The phone's own dialog, so many milliseconds later.
    virtual void ShowRateDialog(int delayMilliseconds) = 0;
    /// False when the store can't be reached.
    virtual bool OpenAppInPlayStore() = 0;
};

class NativeRateUsProviderAndroid final : public INativeRateUsProvider
{
public:
    void ShowRateDialog(int delayMilliseconds) override;
    bool OpenAppInPlayStore() override;
};

/// Opens nothing there, and only tells whether the store can be reached.
class NativeRateUsProviderIos final : public INativeRateUsProvider
{
public:
    void ShowRateDialog(int) override {}
    bool OpenAppInPlayStore() override;
};

/// For devices without a store.
class NativeRateUsProviderMock final : public INativeRateUsProvider
{
public:
    void ShowRateDialog(int) override {}
    bool OpenAppInPlayStore() override { return true; }
};

} // namespace modules::rateus
