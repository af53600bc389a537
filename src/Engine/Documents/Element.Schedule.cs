namespace Diya;

public partial class Element
{
    Schedule? schedule;

    /// <summary>Work for later, or again and again, while the element is in a panel.</summary>
    public Schedule Schedule => schedule ??= new(this);
}
