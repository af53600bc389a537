namespace Selvane;

/// <summary>One of the canvas tooltip's three cards: a head, and rows that are queued and then built at once.</summary>
[Needs(typeof(CanvasGroup))]
public sealed partial class CanvasTooltipCard : CanvasPart
{
    public CanvasLabel? title, RichTitle, type, RichType, weight, RichWeight, description, RichDescription;
    public SceneObject? contentPanel, iconPanel;
    public CanvasPicture? itemIcon;

    /// <summary>Takes the colour of the quality.</summary>
    public CanvasGraphic? overlayIcon;

    CanvasTooltip Owner => field ??= GetInParents<CanvasTooltip>()!;

    /// <summary>Writing a line of a card at the side also shows that line.</summary>
    bool IsBeside => this != Owner.main;

    public void SetTitle(string text)
    {
        (title, RichTitle).Write(text);
        SetTitleColour(Owner.defaultTitleColor);
        if (IsBeside) HideTitle(false);
    }

    /// <summary>A weapon's type begins with a blank, which would push it out of line with the title.</summary>
    public void SetType(string text)
    {
        (type, RichType).Write(text.TrimStart());
        if (IsBeside) HideType(false);
    }

    public void SetWeight(string? text)
    {
        (weight, RichWeight).Write(text);
        if (IsBeside) HideWeight(false);
    }

    public void HideTitle(bool hidden) => (title, RichTitle).SetActive(!hidden);
    public void HideType(bool hidden) => (type, RichType).SetActive(!hidden);
    public void HideWeight(bool hidden) => (weight, RichWeight).SetActive(!hidden);
    public void SetTitleColour(Colour colour) => (title, RichTitle).Tint(colour);
    public void SetTypeColour(Colour colour) => (type, RichType).Tint(colour);
    public void SetDescription(string? text) => (description, RichDescription).WriteOrDisable(text);
    public void EnableIcon(bool shown) => iconPanel?.Active = shown;

    public void SetIcon(Picture? icon)
    {
        EnableIcon(icon is not null);
        if (icon is not null) itemIcon?.Picture = icon;
    }

    public void SetQualityColor(Colour colour)
    {
        overlayIcon?.Colour = colour;
        SetTitleColour(colour);
    }
}
