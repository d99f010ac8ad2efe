namespace Tessaly.Ads;

/// <summary>The store's review dialog. Each request calls back once, with the name of an error or with null.</summary>
public interface IReviewService
{
    void RequestReviewFlow(Action<string?> done);

    /// <summary>Shows the dialog that the last request has prepared.</summary>
    void LaunchReviewFlow(Action<string?> done);
}
