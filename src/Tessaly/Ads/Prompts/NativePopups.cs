/*
 * Opens toasts, alerts, confirmations and prompts through the dialog service and brings the
 * answers back to the caller. For all but toasts, the callback is first stored under a new id in
 * one static table. The answer then comes from the service's own callback or as a text message to
 * the bridge object. Both ways meet in the same Invoke methods, which take the request out of the
 * table and run its callback.
 */
using System.Collections.Concurrent;

namespace Tessaly.Ads;

/// <summary>
/// The system's own dialogs. Each is a request that is answered at most once, by its buttons or by a message of a plug-in, and on
/// whichever thread that happens.
/// </summary>
public sealed class NativePopups : Component
{
    public const string BridgeGoName = "NativePopupsBridgeGO";

    private static readonly ConcurrentDictionary<string, Req> Reqs = new();

    private static IDialogs Dialogs => OutsideServices.Current.Dialogs;

    /// <summary>Makes the object to which a plug-in sends its messages, unless it is there.</summary>
    public static NativePopups Bootstrap() => One<NativePopups>.Instance ?? new SceneObject(BridgeGoName).Add<NativePopups>();

    public static void ShowToast(string message, bool longDuration = false) => Dialogs.ShowToast(message, longDuration);

    /// <summary>Returns the id of the request, as the other two do.</summary>
    public static string ShowAlert(string title, string message, string okText, Action? onOk)
    {
        string id = NewRequest(new Req(onOk: onOk));
        Dialogs.ShowAlert(title, message, okText, () => InvokeOk(id));
        return id;
    }

    public static string ShowConfirm(string title, string message, string okText, string cancelText, Action<bool>? onResult)
    {
        string id = NewRequest(new Req(onBool: onResult));
        Dialogs.ShowConfirm(title, message, okText, cancelText, ok => InvokeBool(id, ok));
        return id;
    }

    public static string ShowPrompt(string title, string hint, string okText, string cancelText, Action<bool, string>? onResult)
    {
        string id = NewRequest(new Req(onBoolString: onResult));
        Dialogs.ShowPrompt(title, hint, okText, cancelText, (ok, text) => InvokeBoolString(id, ok, text));
        return id;
    }

    /// <summary>A plug-in's messages are "id|value".</summary>
    public void OnAlertOk(string? payload) => InvokeOk(SplitPayload(payload).Id);

    public void OnConfirmResult(string? payload)
    {
        (string id, string value) = SplitPayload(payload);
        // Only the exact text OK is a yes, so "7f|ok" and a bare "7f" both answer false.
        InvokeBool(id, value == "OK");
    }

    public void OnPromptResult(string? payload)
    {
        (string id, string value) = SplitPayload(payload);
        // The message has no separate flag, so the text decides: "7f|Ann" answers true with "Ann",
        // and "7f|" answers false.
        InvokeBoolString(id, value.Length > 0, value);
    }

    protected override void OnCreated()
    {
        // One instance holds the claim. A later one removes itself before it takes the name by
        // which plug-ins address the bridge.
        if (!One.TryClaim(this))
        {
            SceneObject.Destroy();
            return;
        }
        SceneObject.Name = BridgeGoName;
        SceneObject.SurviveSceneLoads();
    }

    /// <summary>
    /// Splits at the first bar, so "7f|a|b" gives "7f" and "a|b". Without a bar, or with one at the
    /// very start, the whole payload becomes the id and the value is empty; null gives two empty
    /// strings.
    /// </summary>
    private static (string Id, string Value) SplitPayload(string? payload) =>
        payload?.IndexOf('|') is > 0 and int bar ? (payload[..bar], payload[(bar + 1)..]) : (payload ?? "", "");

    private static string NewRequest(Req request)
    {
        string id = Guid.NewGuid().ToString("N");
        Reqs[id] = request;
        return id;
    }

    /// <summary>
    /// Removal is atomic, so if two answers arrive for one id, even on two threads, one gets the
    /// request and the other gets null and does nothing.
    /// </summary>
    private static Req? Take(string id) => Reqs.TryRemove(id, out Req? request) ? request : null;

    private static void InvokeOk(string id) => Guarded(() => Take(id)?.onOk?.Invoke());

    private static void InvokeBool(string id, bool value) => Guarded(() => Take(id)?.onBool?.Invoke(value));

    private static void InvokeBoolString(string id, bool ok, string text) => Guarded(() => Take(id)?.onBoolString?.Invoke(ok, text));

    /// <summary>
    /// Keeps an exception of the caller's callback from reaching the dialog or plug-in that
    /// delivered the answer; it is logged instead.
    /// </summary>
    private static void Guarded(Action answer)
    {
        try
        {
            answer();
        }
        catch (Exception error)
        {
            EngineLog.Exception(error);
        }
    }

    private sealed record Req(Action? onOk = null, Action<bool>? onBool = null, Action<bool, string>? onBoolString = null);
}
