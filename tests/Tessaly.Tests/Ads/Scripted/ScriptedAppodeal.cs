using Tessaly.Ads;

namespace Tessaly.Tests.Ads;

/// <summary>A network of the older mediation that has every ad loaded, and notes what it is asked.</summary>
internal sealed class ScriptedAppodeal : IAppodealSdk
{
    public (string Key, AppodealFlags Kinds) Started { get; private set; }

    public List<AppodealFlags> Shown { get; } = [];

    public List<AppodealFlags> Hidden { get; } = [];

    public void Initialize(string appKey, AppodealFlags kinds, AppodealOptions options, AppodealAd receiver) => Started = (appKey, kinds);
    public bool IsLoaded(AppodealFlags kind) => true;
    public bool IsPrecache(AppodealFlags kind) => false;
    public void Show(AppodealFlags kind) => Shown.Add(kind);
    public void Hide(AppodealFlags kind) => Hidden.Add(kind);
    public void Cache(AppodealFlags kind) { }
    public void Resume() { }
}
