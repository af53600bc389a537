namespace Diya;

/// <summary>Fades, locks or opens everything below it at once. A window is hidden this way, and so goes on listening and counting.</summary>
public sealed class CanvasGroup : CanvasPart
{
    /// <summary>At 0 nothing in it is painted or pointed at.</summary>
    public float Opacity { get; set => field = Maths.Clamp01(value); } = 1;

    /// <summary>Whether the controls in it can be used.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>Without it the pointer goes through to what lies behind.</summary>
    public bool BlocksPointer { get; set; } = true;

    /// <summary>The groups around this one have no say in it.</summary>
    public bool IgnoresOuterGroups
    {
        get;
        set
        {
            if (field != value) ApartVersion++;
            field = value;
        }
    }

    /// <summary>Counts how often any group began or ceased to ignore those around it.</summary>
    internal static int ApartVersion { get; private set; }

    /// <summary>Opaque and in the pointer's way, or neither.</summary>
    public bool Shown
    {
        get => Opacity > 0;
        set => (Opacity, BlocksPointer) = (value ? 1 : 0, value);
    }
}

/// <summary>The groups at and above a box, taken together.</summary>
readonly record struct Groups(float Opacity, bool Interactable, bool BlocksPointer)
{
    public static Groups None => new(1, true, true);

    public static Groups Of(SceneObject? element) => element is null ? None : Of(element.Parent).With(element);

    public Groups With(SceneObject element)
    {
        if (element.Get<CanvasGroup>() is not { Enabled: true } group) return this;
        var outer = group.IgnoresOuterGroups ? None : this;
        return new(outer.Opacity * group.Opacity, outer.Interactable && group.Interactable, outer.BlocksPointer && group.BlocksPointer);
    }
}
