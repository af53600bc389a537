using Qel;

namespace Selvane;

/// <summary>A place in the world at which things are made. A click on it opens the work.</summary>
public sealed class CraftingStation : Component, IPointerTarget
{
    public string stationType = "";
    public Texture? cursorIcon;
    /// <summary>The effect that is seen while something is made here.</summary>
    public string? coordEffect;

    HoverPicture Hover => field ??= new(this);

    SelvaneNode Node => Object.GetOrAdd<SelvaneNode>();

    public void ActivateCraftingStation()
    {
        if (Crafting.Instance is { } crafting)
        {
            crafting.Station = this;
            crafting.StationType = stationType;
            crafting.CoordEffect = coordEffect;
        }
        HandWork.BeginAtWindow();
        SelvaneEventSystem.DispatchEvent("CRAFTING_START", "");
    }

    void IPointerTarget.OnPointerOver() => Hover.Show(cursorIcon);
    public void OnPointerLeft() => Hover.Hide();

    void IPointerTarget.OnPointerPressed()
    {
        if (!ClickToMoveTargetableObject.WaitsForRelease(Object)) WorldUse.Press(Object, Use);
    }

    void Use()
    {
        if (SelvaneCursor.PointsAtUI) return;
        // From further off the work would end in the frame in which it begins.
        if (Crafting.IsBeyond(this, Crafting.StationReach))
            SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, Translations.Say("You are too far away from the object to use it"));
        else
            ActivateCraftingStation();
    }

    protected override void OnStarted()
    {
        if (!Node.PropertyExists("craftingStation")) Node.AddLocalProperty("craftingStation", stationType);
        Node.AddLocalProperty("targetable", false);
    }

    protected override void OnFrame()
    {
        if (Hover.IsOver && Input.WasPressed(Key.Mouse1)) Use();
    }

    protected override void OnDisabled() => OnPointerLeft();
}
