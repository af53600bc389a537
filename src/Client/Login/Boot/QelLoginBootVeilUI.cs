/*
 * Runs the login's start as one routine: it looks for the veil, covers the login, passes on the
 * waits of the base class's preparation, then lifts the veil and replays the form's entrance.
 */
namespace Qel;

/// <summary>Covers the login document while the game starts.</summary>
public sealed class QelLoginBootVeilUI : LoginBoot
{
    const float BindSeconds = 2;

    public Document? uiDocument;

    BootVeil? veil;

    public override void SetProgress(float value, string message) => veil?.SetProgress(value, message);

    protected override void OnCreated()
    {
        base.OnCreated();
        uiDocument ??= Scenes.FindComponents<Document>().Find(shown => shown.Root?.Find("panel_login") is not null);
    }

    protected override void OnStarted() => StartRoutine(Boot());

    IEnumerable<Wait?> Boot()
    {
        var start = Clock.UnscaledTime;
        // Looks again each frame, root included, for up to 2 seconds.
        for (veil = BootVeil.Of(uiDocument?.Root); veil is null && Clock.UnscaledTime - start < BindSeconds; veil = BootVeil.Of(uiDocument?.Root))
            yield return null;
        if (veil is null)
        {
            Log.Warning("[QelLoginBootVeil] qel_bootVeil not found in the login document — no boot cover.", this);
            IsOver = true;
            yield break;
        }
        veil.Cover();
        // Time spent finding the veil counts too: found after 1.5 s, it leaves 18.5 of the default
        // 20.
        foreach (var wait in Prepare(start, "lifting")) yield return wait;
        // Without the form there would be nothing but darkness behind it.
        yield return Wait.Until(() => uiDocument.Live()?.Root?.Find("Screen") is not { Displayed: false });
        // Only a Screen that exists and is hidden delays this; a missing one does not.
        veil.Lift();
        IsOver = true;
        QelLoginUI.ReplayEntrance();
    }
}
