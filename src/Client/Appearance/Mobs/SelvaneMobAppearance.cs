namespace Selvane;

/// <summary>How a character looks.</summary>
public partial class SelvaneMobAppearance : Component
{
    /// <summary>The face that frames show for this model.</summary>
    public Picture? portraitIcon;
}
