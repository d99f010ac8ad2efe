using Tessaly.Foundation;

namespace Tessaly.Ads;

// Kinds of ad that this game does not show. Nothing uses these types, and they do no harm.

public sealed class AppOpenAdManager;

public sealed class AdmobRewardedInterstitialManager : GenericSingletonClass<AdmobRewardedInterstitialManager>
{
    public bool hasGaveReward { get; set; }
}

public sealed class IdleMrecManager : GenericSingletonClass<IdleMrecManager>;

public sealed class LowIntersititialManager : GenericSingletonClass<LowIntersititialManager>;

public sealed class FindAdsPluginFolder : Component;

public sealed class ResourcesTextureOptimization : Component;
