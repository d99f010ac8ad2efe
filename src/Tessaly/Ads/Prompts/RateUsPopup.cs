/*
 * Counts played seconds in OnFrame and opens the question when enough have passed. A click on a
 * star starts one of two routines: a good rating is stored, asks for the store's review and
 * removes the popup, while a poor one swaps the question for the thanks. Closing either panel runs
 * Leave, which hides the background and lets the world go on. The world is stopped with this
 * object as the key, so every way out has to release it again.
 */
using Engine.Widgets;
using Tessaly.UI;

namespace Tessaly.Ads;

/// <summary>Asks for one to five stars every now and then. Four or five are final and lead on to the store's review.</summary>
public sealed class RateUsPopup : Component
{
    private const string IsRatedKey = "RateUsPopup_IsRated";
    private const string FirstTimeKey = "IsFirstTimeRateUsDisplayed";
    private const int FirstInterval = 60;
    /// <summary>
    /// An index, not a count: index 3 is the fourth star, so four and five stars are good and index
    /// 2, three stars, is poor.
    /// </summary>
    private const int FirstHappyStar = 3;
    private Routine? _rating;

    public static bool IsRated
    {
        get => Preferences.GetInt(IsRatedKey) == 1;
        set => Preferences.SetInt(IsRatedKey, value ? 1 : 0);
    }

    public static bool IsFirstTimeRateUsDisplayed
    {
        get => Preferences.GetInt(FirstTimeKey) == 1;
        set => Preferences.SetInt(FirstTimeKey, value ? 1 : 0);
    }

    /// <summary>Holds both panels, and is active while one of them shows.</summary>
    public required SceneObject rateUsBG { get; init; }

    public required DefaultWnd rateUsPanel { get; init; }

    public required DefaultWnd thankYouPanel { get; init; }

    /// <summary>The lit stars, from the first to the fifth.</summary>
    public required SceneObject[] stars { get; init; }

    /// <summary>Seconds played since the last question or thanks.</summary>
    public float timerCount { get; private set; }

    public void ShowRateUI()
    {
        timerCount = 0f;
        PlayTime.Stop(this);
        LightStars(0);
        thankYouPanel.Hide();
        rateUsBG.SetActive(true);
        rateUsPanel.Show();
        FirstLook.Give(rateUsPanel);
    }

    /// <summary>The index is 0 for one star. Clicks while an answer is being taken don't count.</summary>
    public void StarClick(int index)
    {
        // The routine stays unfinished during its wait, so a second click can't start another
        // rating or change the stars.
        if (_rating is { IsDone: false })
            return;
        LightStars(index + 1);
        _rating = StartRoutine(index >= FirstHappyStar ? TakeGoodRating(index + 1) : TakePoorRating());
    }

    protected override void OnCreated()
    {
        if (IsRated)
            SceneObject.Destroy();
        rateUsPanel.Closed += _ => Leave();
        thankYouPanel.Closed += _ => Leave();
        // TakeGoodRating destroys the object without calling Leave, so the pause must also be
        // released when the component ends.
        AtEnd(() => PlayTime.GoOn(this));
        // The box goes on the parent, the dark star, which stays active; the lit star is switched
        // off until it is chosen and couldn't take the click.
        foreach ((int index, SceneObject star) in stars.Index())
            star.Parent!.Add<TouchBox>().Clicked += () => StarClick(index);
    }

    protected override void OnFrame()
    {
        // A setting of zero or less turns the prompt off. Time stands still while the popup is
        // open or a rating is being taken.
        if (ZYNRemoteConfig.Rate_us_popup <= 0 || rateUsBG.IsActive || _rating is { IsDone: false } || PlayTime.Delta == 0f)
            return;
        timerCount += PlayTime.Delta;
        // With Rate_us_popup at 300, the first question comes after 60 played seconds and the next
        // after 300 more, since showing it resets the timer. The stored flag keeps the short wait
        // from returning at the next start.
        if (timerCount >= FirstInterval && !IsFirstTimeRateUsDisplayed)
        {
            IsFirstTimeRateUsDisplayed = true;
            ShowRateUI();
        }
        else if (timerCount >= ZYNRemoteConfig.Rate_us_popup)
        {
            ShowRateUI();
        }
    }

    private void Leave()
    {
        rateUsBG.SetActive(false);
        PlayTime.GoOn(this);
    }

    private void LightStars(int count)
    {
        for (int i = 0; i < stars.Length; i++)
            stars[i].SetActive(i < count);
    }

    private IEnumerator<Wait?> TakeGoodRating(int count)
    {
        ZYNAnalysisManager.Instance?.CustomEvent($"Rate_US_{count}_Star");
        // Stored before the review is requested, so the question doesn't come back even if the
        // store's dialog fails.
        IsRated = true;
        AdController.Instance?.iapInstance?.showRateMenu();
        yield return Wait.Seconds(1);
        SceneObject.Destroy();
    }

    private IEnumerator<Wait?> TakePoorRating()
    {
        yield return Wait.Seconds(0.5);
        rateUsPanel.Hide();
        // Stops the world and shows the background once more, in case hiding the question has
        // raised Closed and so run Leave.
        PlayTime.Stop(this);
        rateUsBG.SetActive(true);
        thankYouPanel.Show();
        timerCount = 0f;
        ZYNAnalysisManager.Instance?.CustomEvent("Rate_US_Less_Then_4");
    }
}
