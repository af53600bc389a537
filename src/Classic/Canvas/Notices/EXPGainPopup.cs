using Qel;

namespace Selvane;

/// <summary>Tells how much experience a victory has brought. What came before moves up and fades.</summary>
public sealed class EXPGainPopup : ListeningComponent
{
    /// <summary>A text, and when it appeared.</summary>
    readonly List<(CanvasLabel Label, double Since)> activePopups = [];
    readonly List<CanvasLabel> pool = [];

    public SceneObject popupContainer = null!;
    public CanvasLabel popupPrefab = null!;
    public int maxPopups = 3;
    /// <summary>In seconds of the game.</summary>
    public float displayDuration = 1.5f, fadeDuration = 0.5f;
    public float spacing = 20;

    protected override void Listen(Wiring wiring) => wiring.Event("COMBAT_EVENT", happened =>
    {
        if (new CombatWords(happened.eventArgs) is { Kind: "CombatExpGained", Shown: { } amount }) ShowPopup($"+{amount} EXP");
    });

    protected override void OnFrame()
    {
        for (var i = activePopups.Count - 1; i >= 0; i--)
        {
            var (label, since) = activePopups[i];
            var faded = (float)(Clock.Time - since - displayDuration) / fadeDuration;
            label.Colour = label.Colour.WithAlpha(1 - Math.Clamp(faded, 0, 1));
            if (faded >= 1) Free(i);
        }
    }

    void ShowPopup(string text)
    {
        while (pool.Count < maxPopups) pool.Add(popupPrefab.Object.Copy(popupContainer).Get<CanvasLabel>()!);
        // The oldest gives up its place, and with it the time that it had left.
        if (activePopups.Count >= maxPopups) Free(0);
        foreach (var (shown, _) in activePopups) shown.Box.AnchoredPosition += new Vector2(0, spacing);
        if (pool.Find(label => !activePopups.Exists(shown => shown.Label == label)) is not { } free) return;
        free.Text = text;
        free.Object.Active = true;
        free.Box.AnchoredPosition = default;
        activePopups.Add((free, Clock.Time));
    }

    void Free(int place)
    {
        activePopups[place].Label.Object.Active = false;
        activePopups.RemoveAt(place);
    }
}
