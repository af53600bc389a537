using Selvane;

namespace Qel;

/// <summary>
/// The player and the target for whoever may ask at any time: before the login, between scenes and after a disconnect nothing is there, and
/// nothing fails.
/// </summary>
public static class QelSafeClient
{
    public static SelvaneWorldManager? World => SelvaneClient.Instance.Live()?.WorldManager;

    public static SelvanePlayer? Player => World?.Player;
    public static bool HasPlayer => Player is not null;
    public static SelvaneMobNode? Target => World?.Target;

    /// <summary>0 without a world.</summary>
    public static long PlayerOid => World?.PlayerId ?? 0;

    /// <summary>A property of the player; null when it is missing, or when he is.</summary>
    public static EncodedValue OfPlayer(string prop) => Player?.Properties.GetValueOrDefault(prop) ?? default;

    /// <summary>A property as a whole number; 0 when it is missing or no number. A text is never parsed.</summary>
    public static int Stat(SelvaneObjectNode? node, string prop)
    {
        if (node is null || !node.Properties.TryGetValue(prop, out var value)) return 0;
        if (value.Is(out int whole)) return whole;
        if (value.Is(out long wide)) return unchecked((int)wide);
        if (value.Is(out float single)) return (int)MathF.Round(single);
        return value.Is(out double exact) ? (int)exact : 0;
    }

    /// <summary>The first of these properties that a node has, for values that servers name in several ways.</summary>
    public static string? FirstProp(SelvaneObjectNode? node, params ReadOnlySpan<string> names)
    {
        if (node is null) return null;
        foreach (var name in names)
            if (node.PropertyExists(name)) return name;
        return null;
    }

    /// <summary>Whether a text field or the overlay has the keyboard, so that no hotkey may act.</summary>
    public static bool UIHasFocus() => Router.IsTyping || ClientAPI.Instance.Live() is { UiElementFocused: true };
}
