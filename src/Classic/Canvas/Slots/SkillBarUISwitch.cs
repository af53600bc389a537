namespace Selvane;

/// <summary>Swaps two sets of skill slots: one fades out while the other fades in and grows to its size.</summary>
public sealed class SkillBarUISwitch : CanvasPart
{
    public CanvasGroup setA = null!, setB = null!;
    public SceneObject? indicatorA, indicatorB;

    /// <summary>In seconds.</summary>
    public float fadeDuration = 0.12f;

    public float startScale = 0.97f;

    Routine? swap;
    bool showingA = true;

    /// <summary>One that comes during a swap begins it anew.</summary>
    public void Switch()
    {
        swap?.Stop();
        swap = StartRoutine(Swap());
    }

    protected override void OnStarted() => ShowIndicators();

    IEnumerator<Wait?> Swap()
    {
        var (outgoing, incoming) = showingA ? (setA, setB) : (setB, setA);
        incoming.Object.Active = true;
        (incoming.Interactable, incoming.BlocksPointer) = (false, false);
        for (var t = 0f; t < 1;)
        {
            t += Clock.Step / fadeDuration;
            (outgoing.Opacity, incoming.Opacity) = (1 - t, t);
            incoming.Object.LocalScale = Vector3.One * Maths.Lerp(startScale, 1, Maths.Clamp01(t));
            yield return null;
        }
        (outgoing.Interactable, outgoing.BlocksPointer, outgoing.Object.Active) = (false, false, false);
        (incoming.Interactable, incoming.BlocksPointer) = (true, true);
        showingA = !showingA;
        ShowIndicators();
    }

    void ShowIndicators()
    {
        indicatorA?.Active = showingA;
        indicatorB?.Active = !showingA;
    }
}
