/*
 * Watches the popup's "Screen" element on a timer and reacts when its display changes, since
 * nothing here is told of a popup opening. Shown then sorts the message into question, trouble or
 * notice, calms its capitals, starts the entrance and takes the keyboard; Hidden undoes the
 * entrance and gives the keyboard back. OnKey and a press on the veil answer the popup, both by
 * way of the popup's own buttons where these are visible. The wiring lives from OnEnabled to
 * OnDisabled.
 */
using Selvane;

namespace Qel;

/// <summary>Gives the framework's popup the game's manners: a heading, calm letters, an entrance, and keys to answer it with.</summary>
[Needs(typeof(Document))]
public sealed class QelDialogUI : Component
{
    const string InClass = "qel-notice--in";
    /// <summary>Fewer capitals than this may be a name or a code.</summary>
    const int ShoutedLetters = 12;
    static readonly string[] TroubleWords =
        ["incorrect", "invalid", "fail", "banned", "unable", "cannot", "could not", "error", "wrong", "expired", "try again"];

    readonly Wiring wiring = new();
    Element? screen, card, veil;
    Label? message, eyebrow;
    Button? confirm, cancel;
    /// <summary>Gets the keyboard back.</summary>
    Element? focusedBefore;
    bool wasVisible;

    protected override void OnEnabled()
    {
        if (Get<Document>()!.Root is not { } root) return;
        screen = root.Find("Screen");
        card = root.Find("panel_popup");
        veil = root.Find("qel_noticeVeil");
        message = root.Find<Label>("messageLabel");
        eyebrow = root.Find<Label>("qel_noticeEyebrow");
        confirm = root.Find<Button>("confirmButton");
        cancel = root.Find<Button>("cancelButton");
        if (veil is not null) wiring.On<PointerDown>(veil, _ => Dismiss());
        // Without this element there is nothing to watch or to hear keys on; only the veil stays
        // wired.
        if (screen is null) return;
        wiring.On<KeyDown>(screen, OnKey, Way.Down);
        wiring.Every(root, 33, Watch);
    }

    protected override void OnDisabled() => wiring.Dispose();

    void Watch()
    {
        var visible = screen!.Resolved.Display == Display.Flex;
        // A form that is filled in behind it takes the keyboard, and no key would close it any more.
        if (visible && wasVisible && !screen.Holds(KeyboardFocus.Element)) screen.Focus();
        if (visible == wasVisible) return;
        wasVisible = visible;
        if (visible) Shown();
        else Hidden();
    }

    void Shown()
    {
        var text = message?.Text ?? "";
        Classify(text);
        if (LooksShouted(text)) message?.Text = SentenceCase(text);
        screen!.Schedule.Once(() => SetIn(true), 16);
        QelUIMotionUI.Reveal(card, 40, 5);
        // Must be read before the next line moves the focus, or Hidden would have nothing outside
        // the popup to return to.
        focusedBefore = KeyboardFocus.Element;
        screen.Focus();
        screen.Schedule.Once(() =>
        {
            if (confirm is { IsShown: true }) confirm.Focus();
        }, 80);
    }

    void Hidden()
    {
        SetIn(false);
        // Focus goes back only if nobody has it or the popup still does, so an element that took
        // it meanwhile keeps it.
        if (focusedBefore is { IsShown: true } && (KeyboardFocus.Element is null || screen!.Holds(KeyboardFocus.Element))) focusedBefore.Focus();
        focusedBefore = null;
    }

    void SetIn(bool on)
    {
        card?.Classes.Set(InClass, on);
        veil?.Classes.Set(InClass, on);
    }

    void OnKey(KeyDown key)
    {
        if (key.Key is not (Key.Return or Key.KeypadEnter or Key.Escape)) return;
        // Stopped even when repeated, so a held key neither answers the popup nor reaches the
        // focused button.
        key.Stop();
        // The key that caused the message may still be down.
        if (key.Repeated) return;
        // Enter confirms wherever the focus is, except on the cancel button, where it answers no
        // like Escape.
        if (key.Key == Key.Escape || key.Target == cancel) Dismiss();
        else if (UITools.IsVisibleElement(confirm)) confirm!.Send(UiEvent.Take<Submit>());
    }

    /// <summary>Answers no, or closes what asks nothing.</summary>
    public void Dismiss()
    {
        if (UISelvaneDialogPopupManager.Instance is not { IsVisible: true } popup) return;
        // Submitting the button runs whatever is tied to a "no"; hiding the popup alone would skip
        // that.
        if (UITools.IsVisibleElement(cancel)) cancel!.Send(UiEvent.Take<Submit>());
        else popup.HideDialogPopup();
    }

    void Classify(string text)
    {
        var ask = UITools.IsVisibleElement(cancel);
        // A question never counts as trouble: "Unable to connect. Try again?" with a cancel button
        // is headed CONFIRM, without one SOMETHING WENT WRONG.
        var trouble = !ask && Array.Exists(TroubleWords, word => text.Contains(word, StringComparison.OrdinalIgnoreCase));
        eyebrow?.Text = ask ? "CONFIRM" : trouble ? "SOMETHING WENT WRONG" : "NOTICE";
        card?.Classes.Set("qel-notice--trouble", trouble);
        card?.Classes.Set("qel-notice--ask", ask);
    }

    /// <summary>
    /// True when there are at least 12 letters and each is a capital. "INVALID PASSWORD" has 15 and
    /// passes; "ERROR 42" has 5 and stays as it is.
    /// </summary>
    public static bool LooksShouted(string text) =>
        text.Count(char.IsLetter) is >= ShoutedLetters and var letters && text.Count(char.IsUpper) == letters;

    public static string SentenceCase(string text)
    {
        var signs = text.ToLowerInvariant().ToCharArray();
        var atStart = true;
        foreach (ref var sign in signs.AsSpan())
        {
            if (atStart) sign = char.ToUpperInvariant(sign);
            // A digit uses up the start of a sentence too, while spaces and other signs leave it
            // open: "3 TRIES LEFT. HURRY" becomes "3 tries left. Hurry".
            if (char.IsLetterOrDigit(sign)) atStart = false;
            else if (sign is '.' or '!' or '?') atStart = true;
        }
        return new(signs);
    }
}
