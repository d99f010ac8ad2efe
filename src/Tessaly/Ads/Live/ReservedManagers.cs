using Tessaly.Foundation;

namespace Tessaly.Ads;

// Kinds of ad that this game does not show. The types are kept for scenes and plug-ins that name them.

public sealed class AppOpenAdManager;

public sealed class AdmobRewardedInterstitialManager : GenericSingletonClass<AdmobRewardedInterstitialManager>
{
    public bool hasGaveReward { get; set; }
}

public sealed class IdleMrecManager : GenericSingletonClass<IdleMrecManager>;

public sealed class LowIntersititialManager : GenericSingletonClass<LowIntersititialManager>;

public sealed class FindAdsPluginFolder : Component;

public sealed class ResourcesTextureOptimization : Component;
