using System.Globalization;
using Qel;

namespace Selvane;

/// <summary>Drifting smoke over the world, for as long as the player is blinded. The HUD stays clear above it.</summary>
public sealed class QelBlindVeil : Component
{
    const float POLL = 0.15f;
    const int SORT = 350;
    /// <summary>Rounds a second; how deep the smoke breathes; the seconds of a breath.</summary>
    const float SmokeDrift = 0.035f, SmokeBreath = 0.18f, SmokeBreathPeriod = 5.5f;

    static readonly int[] BLIND_EFFECTS = [230292, 230293];

    Element? veil, smokeA, smokeB;
    /// <summary>The server never changes a list: it sends another.</summary>
    object? lastEffects;
    double next;

    public bool IsUp { get; private set; }

    /// <summary>The documents have their HUD lower than the other set-ups.</summary>
    static float Order => Setup.Current == Setups.Documents ? DocumentUi.PanelOrder - 1 : SORT;

    static object? Effects => QelSafeClient.Player?.Properties.GetValueOrDefault("effects").Boxed;

    public static bool LocalPlayerBlind() =>
        Effects is IEnumerable<EncodedValue> effects && effects.Any(static effect => effect.Is(out string? entry) && Blinds(entry));

    /// <summary>An entry begins with the id of its effect.</summary>
    static bool Blinds(ReadOnlySpan<char> entry)
    {
        if (entry.IndexOf(',') is > 0 and var comma) entry = entry[..comma];
        return int.TryParse(entry, CultureInfo.InvariantCulture, out var id) && BLIND_EFFECTS.Contains(id);
    }

    protected override void OnFrame()
    {
        if (Clock.Time >= next)
        {
            next = Clock.Time + POLL;
            if (Effects != lastEffects) Show(LocalPlayerBlind());
            lastEffects = Effects;
        }
        if (IsUp) Drift(Clock.UnscaledTime);
    }

    protected override void OnDisabled()
    {
        lastEffects = null;
        Show(false);
    }

    void Show(bool up)
    {
        if (up == IsUp) return;
        IsUp = up;
        if (up && veil?.Panel is null) Build();
        veil?.Displayed = up;
        Log.Info(up ? "[BLIND] veil up" : "[BLIND] veil down");
    }

    void Build()
    {
        var owner = Object.Child("Blind veil");
        var root = (owner.Get<Document>() ?? WindowPanel.Show(owner, "combat/blind", "Blind", Order)).Root;
        veil = root?.Need("qel_blind_veil");
        smokeA = root?.Need("qel_blind_smoke_a");
        smokeB = root?.Need("qel_blind_smoke_b");
    }

    /// <summary>The two layers move and breathe against each other.</summary>
    void Drift(double now)
    {
        var phase = 50 * (float)(now * SmokeDrift % 1);
        var breath = 1 + SmokeBreath * (float)Math.Sin(Math.Tau * now / SmokeBreathPeriod);
        Place(smokeA, new(-0.5f * phase, 0.15f * phase), breath * 0.55f);
        Place(smokeB, new(0.35f * phase - 25, -0.25f * phase), (2 - breath) * 0.4f);
    }

    static void Place(Element? smoke, Vector2 percent, float opacity)
    {
        smoke?.Style.Translate = new LengthPair(Length.Percent(percent.X), Length.Percent(percent.Y));
        smoke?.Style.Opacity = opacity;
    }
}
