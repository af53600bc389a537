namespace Diya;

/// <summary>Where a child stands in the room it has: from the left, or from the top.</summary>
public enum StackAlign { Start, Centre, End, Stretch }

/// <summary>Puts its children one below the other, or side by side. Each keeps its own length, fits its content or grows.</summary>
public sealed class CanvasStack : CanvasArranger
{
    public bool IsRow { get; set => Change(ref field, value); }
    public float Spacing { get; set => Change(ref field, value); }

    /// <summary>Across the stack.</summary>
    public StackAlign Align { get; set => Change(ref field, value); } = StackAlign.Stretch;

    /// <summary>Along the stack, when no child grows.</summary>
    public StackAlign Justify { get; set => Change(ref field, value); }

    BoxFit Main => IsRow ? BoxFit.Width : BoxFit.Height;

    private protected override float WantedInside(BoxFit side)
    {
        var members = Members;
        var wanted = side == Main ? Gaps(members) : 0;
        foreach (var member in members) wanted = side == Main ? wanted + Basis(member) : MathF.Max(wanted, member.Wanted(side));
        return wanted;
    }

    internal override void Arrange(BoxFit side)
    {
        if (side == Main) ArrangeAlong();
        else ArrangeAcross(side);
    }

    void ArrangeAlong()
    {
        var members = Members;
        float spare = Room(Main) - Gaps(members), shares = 0;
        foreach (var member in members) (spare, shares) = (spare - Least(member), shares + MathF.Max(0, member.Grow));
        spare = MathF.Max(0, spare);

        var start = Padding.Before(Main) + (shares > 0 ? 0 : spare * ShareOf(Justify));
        foreach (var member in members)
        {
            var length = Least(member) + (member.Grow > 0 ? spare * member.Grow / shares : 0);
            member.Put(Main, start, length);
            start += length + Spacing;
        }
    }

    void ArrangeAcross(BoxFit side)
    {
        var room = Room(side);
        foreach (var member in Members)
        {
            var length = Align == StackAlign.Stretch ? room : member.Wanted(side);
            member.Put(side, Padding.Before(side) + (room - length) * ShareOf(Align), length);
        }
    }

    // A box that grows starts from its least size: the one it has now is what it was given the last time.
    float Least(CanvasBox member) => member.Grow > 0 ? member.LeastSize.Along(Main) : member.Wanted(Main);
    float Basis(CanvasBox member) => (member.Fit & Main) != 0 ? member.Wanted(Main) : Least(member);
    float Gaps(List<CanvasBox> members) => Spacing * Math.Max(0, members.Count - 1);
    static float ShareOf(StackAlign align) => align switch { StackAlign.Centre => 0.5f, StackAlign.End => 1, _ => 0 };
}
