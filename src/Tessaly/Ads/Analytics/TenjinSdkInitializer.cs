using Tessaly.Foundation;

namespace Tessaly.Ads;

/// <summary>Reports the launch to the attribution service, and from then on what each ad earns.</summary>
public sealed class TenjinSdkInitializer : Component
{
    public static TenjinSdkInitializer? initializer => One<TenjinSdkInitializer>.Instance;

    public IAttributionService? instance { get; private set; }

    public void TenjinConnect()
    {
        instance = OutsideServices.Current.Attribution;
        instance.Connect(AdsIds.TenjinKey, PlatformDependentConstants.MarketName);
        OutsideServices.Current.Mediation.ImpressionPaid += instance.ReportImpression;
    }

    protected override void OnCreated() => One<TenjinSdkInitializer>.Replace(this);

    protected override void OnFirstFrame() => TenjinConnect();
}
