namespace Selvane;

/// <summary>One choice among several, shown as a picture: a race, a class, a gender or a portrait.</summary>
public sealed class UICreateCharacterSlot : AccountSlot<UICreateCharacterSlot>
{
    Element? icon;

    /// <summary>The icon's share of the slot's own size, in percent.</summary>
    public int IconSizePercentage { get; set; } = 78;

    public void SetIcon(Picture? picture)
    {
        if (icon is null) return;
        icon.Style.BackgroundImage = picture;
        icon.Style.BackgroundColour = Colour.Clear;
    }

    protected override void OnLoaded()
    {
        icon?.RemoveFromParent();
        icon = new() { Name = "item-icon", IgnoresPointer = true };
        icon.Style.Width = icon.Style.Height = Diya.Length.Percent(IconSizePercentage);
        Add(icon);
    }
}
