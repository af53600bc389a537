/*
 * Lays out a box's children when the box settles, all widths before any heights. For each side a
 * box that fits its content first asks for the wanted length, padding included, then Arrange runs.
 * Changed settings only mark the box and those above it unsettled.
 */
namespace Diya;

/// <summary>Gives the active children of its box their places.</summary>
public abstract class CanvasArranger : CanvasPart, IBoxContent
{
    readonly List<CanvasBox> members = [];

    public Sides<float> Padding { get; set => Change(ref field, value); }

    /// <summary>The children that take room. A label that fits its text takes none while it is disabled.</summary>
    private protected List<CanvasBox> Members
    {
        get
        {
            // One list is refilled at each read, so reading again while looping over it breaks the
            // loop.
            members.Clear();
            var children = Object.Children;
            for (var i = 0; i < children.Count; i++)
            {
                if (children[i] is not { Active: true, Box: { IsLoose: false } box }) continue;
                // With no fit at all, a box keeps its room even when its label is disabled.
                if (box.Fit == BoxFit.None || box.Get<CanvasLabel>() is not { Enabled: false }) members.Add(box);
            }
            return members;
        }
    }

    float IBoxContent.Wanted(BoxFit side) => Padding.Along(side) + WantedInside(side);

    internal abstract void Arrange(BoxFit side);
    private protected abstract float WantedInside(BoxFit side);
    /// <summary>
    /// Padding of 60 on both sides of a 100 wide box gives 0, not -20.
    /// </summary>
    private protected float Room(BoxFit side) => MathF.Max(0, Box.Area.Size.Along(side) - Padding.Along(side));

    private protected override void Attached() => Object.Box?.Unsettle();
    protected internal override void OnEnabled() => Box.Unsettle();

    private protected void Change<T>(ref T setting, T value)
    {
        if (EqualityComparer<T>.Default.Equals(setting, value)) return;
        setting = value;
        Box.Unsettle();
    }
}
