using Selvane;

namespace Qel;

/// <summary>Asks for another weapon set, and tells the player once when it is in hand.</summary>
public static class QelWeaponSwitch
{
    /// <summary>In seconds: between two requests, and within which a change counts as the answer to one.</summary>
    const float Gap = 0.75f, AnswerWithin = 5;
    const double Never = -10;

    static readonly string[] Numerals = ["I", "II", "III", "IV"];

    static double lastAskAt = Never;

    /// <summary>-1 until it has been reported.</summary>
    public static int Selected { get; private set; } = -1;

    public static string Notice => QelDesktopMode.On
        ? "You've switched weapons. Press Q again to switch back."
        : "You've switched weapons. Tap the switch button again to switch back.";

    public static string Label(int index) => $"WEAPON SET {Numerals.ElementAtOrDefault(index) ?? $"{index + 1}"}";

    public static void Request(int index)
    {
        if (Inventory.Instance is not { } inventory || inventory.sets.ElementAtOrDefault(index) is not { } set) return;
        if (set == inventory.setSelected || Clock.UnscaledTime - lastAskAt < Gap) return;
        lastAskAt = Clock.UnscaledTime;
        NetworkAPI.SendRequest("inventory.SWITCH_WEAPON", new() { ["set"] = set });
    }

    public static void Next()
    {
        if (Inventory.Instance is { sets: { Count: > 1 } sets, setSelected: var selected }) Request((sets.IndexOf(selected) + 1) % sets.Count);
    }

    public static void Observe(int selected)
    {
        var changed = Selected >= 0 && selected != Selected;
        Selected = selected;
        if (!changed || Clock.UnscaledTime - lastAskAt > AnswerWithin) return;
        lastAskAt = Never;
        SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, Notice);
    }
}
