/*
 * A switch runs as a routine that blends both sets frame by frame, then turns the old one's object
 * off. The flag for the set on show changes only after the fade, and the indicators follow it.
 * Another switch during a fade therefore starts the same fade again, towards the same set.
 */
namespace Selvane;

/// <summary>Fades from one whole set of slots to the other.</summary>
public sealed class SkillBarUISwitch : Component
{
    /// <summary>The first is on show when the scene begins.</summary>
    public CanvasGroup? setA, setB;
    public SceneObject? indicatorA, indicatorB;
    /// <summary>In seconds.</summary>
    public float fadeDuration = 0.12f;
    public float startScale = 0.97f;

    Routine? swap;

    public bool showingA { get; private set; } = true;

    public void Switch()
    {
        swap?.Stop();
        swap = StartRoutine(Swap());
    }

    protected override void OnStarted() => UpdateIndicators();

    IEnumerable<Wait?> Swap()
    {
        if ((showingA ? (setA, setB) : (setB, setA)) is not ({ Destroyed: false } outgoing, { Destroyed: false } incoming)) yield break;
        incoming.Object.Active = true;
        // The incoming set takes no clicks until it has fully appeared.
        Unlock(incoming, false);
        for (var t = 0f; t < 1;)
        {
            // A duration of 0 adds the whole way at once, so the loop runs a single time.
            t += fadeDuration > 0 ? Clock.Step / fadeDuration : 1;
            outgoing.Opacity = 1 - t;
            incoming.Opacity = t;
            incoming.Object.LocalScale = Vector3.One * Maths.Lerp(startScale, 1, t);
            yield return null;
        }
        Unlock(outgoing, false);
        outgoing.Object.Active = false;
        Unlock(incoming, true);
        showingA = !showingA;
        UpdateIndicators();
    }

    static void Unlock(CanvasGroup set, bool usable) => set.Interactable = set.BlocksPointer = usable;

    void UpdateIndicators()
    {
        indicatorA.Live()?.Active = showingA;
        indicatorB.Live()?.Active = !showingA;
    }
}
