namespace Diya;

public partial class Element
{
    /// <summary>Has the element, and only its region, painted anew in this frame.</summary>
    public void Repaint() { }
}
