namespace Selvane;

/// <summary>A portrait to choose.</summary>
public sealed class CanvasAvatarSlot : CanvasPart
{
    public CanvasPicture? slotOverlay, avatarIcon;

    CanvasAvatarList? list;

    public int slotNumber { get; private set; }

    public void SelectAvatar()
    {
        // The tribes and paths come back to where the portraits were.
        Router.CountOnce();
        list?.SelectAvatar(slotNumber);
    }

    internal void Show(CanvasAvatarList list, int slotNumber, Picture? icon)
    {
        this.list = list;
        this.slotNumber = slotNumber;
        avatarIcon?.Picture = icon;
    }

    internal void Selected(int id) => slotOverlay?.Enabled = id == slotNumber;
}
