/*
 * Prepares the store's review dialog and then launches it, as two steps of one routine. Each step
 * must answer before the next begins, and an error from either is logged and ends the run.
 */
namespace Tessaly.Ads;

/// <summary>Runs the store's review dialog. Its errors cost the player nothing, so they are only logged.</summary>
public sealed class InappReviewManager : Component
{
    public void showRateMenu() => StartRoutine(requireRate());

    public IEnumerator<Wait?> requireRate()
    {
        yield return Wait.RealSeconds(0.1);
        IReviewService review = OutsideServices.Current.Review;
        foreach (Action<Action<string?>> step in new[] { review.RequestReviewFlow, review.LaunchReviewFlow })
        {
            // Each step needs a source of its own, because a TaskCompletionSource accepts one
            // result and SetResult throws on a second.
            var answer = new TaskCompletionSource<string?>();
            step(answer.SetResult);
            yield return Wait.Until(() => answer.Task.IsCompleted);
            if (answer.Task.Result is { } error)
            {
                EngineLog.Information(AdConstants.Colorize(error, "orange"));
                yield break;
            }
        }
        EngineLog.Information(AdConstants.Colorize("Rate Us operation successfull", "green"));
    }
}
