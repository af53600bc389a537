/*
 * Covers the start of the game with a loader and then fades over to the login. OnCreated sets the
 * opening state, with the loader opaque and both the canvas group and the document invisible and
 * closed to input. Boot then goes through the waits of Prepare, crossfades over fadeSeconds and
 * sets IsOver last, once the loader is switched off.
 */
namespace Qel;

/// <summary>Shows a loader while the game starts, which then gives way to the canvas of the login.</summary>
public sealed class QelLoginBootGate : LoginBoot
{
    public CanvasGroup? loaderGroup, uiGroup;
    public Document? uiDocument;
    public CanvasSlider? progressBar;
    public CanvasLabel? statusText;
    public float fadeSeconds = 0.45f;

    public QelLoginBootGate()
    {
        initMessage = "Initialising…";
        sceneMessage = "Preparing the hall…";
        readyMessage = "Ready";
    }

    public override void SetProgress(float value, string message)
    {
        progressBar?.SetSilently(Maths.Clamp01(value));
        statusText?.Text = message;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        loaderGroup?.Object.Active = true;
        Open(loaderGroup, 1, isOpen: true);
        Open(uiGroup, 0, isOpen: false);
        SetDocumentAlpha(0, pickableWhenVisible: false);
        SetProgress(0, initMessage);
    }

    protected override void OnStarted() => StartRoutine(Boot());

    protected override string Caption(string said, string otherwise) => otherwise;

    IEnumerable<Wait?> Boot()
    {
        foreach (var wait in Prepare(Clock.UnscaledTime, "opening")) yield return wait;
        // The loader is still visible during the fade, but must no longer catch clicks meant for
        // the login, which is open from the first step.
        loaderGroup?.BlocksPointer = false;
        // With 0.45 seconds and steps of 0.1, the last share is 0.4 / 0.45, about 0.89, so the
        // lines after the loop set the full value. A fade of 0 skips the loop and its division.
        for (var passed = 0f; passed < fadeSeconds; passed += Clock.UnscaledStep)
        {
            var share = passed / fadeSeconds;
            loaderGroup?.Opacity = 1 - share;
            Open(uiGroup, share, isOpen: true);
            SetDocumentAlpha(share, pickableWhenVisible: true);
            yield return null;
        }
        Open(uiGroup, 1, isOpen: true);
        SetDocumentAlpha(1, pickableWhenVisible: true);
        loaderGroup?.Object.Active = false;
        IsOver = true;
    }

    static void Open(CanvasGroup? group, float opacity, bool isOpen)
    {
        if (group is null) return;
        group.Opacity = opacity;
        group.BlocksPointer = isOpen;
        group.Interactable = isOpen;
    }

    public void SetDocumentAlpha(float alpha, bool pickableWhenVisible)
    {
        if (uiDocument?.Root is not { } root) return;
        root.Style.Opacity = alpha;
        root.IsInert = !pickableWhenVisible;
    }
}
