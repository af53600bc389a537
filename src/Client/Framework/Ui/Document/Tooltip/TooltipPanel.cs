using Qel;

namespace Selvane;

/// <summary>One of the document tooltip's three cards: a head, and rows that are queued and then built at once.</summary>
public sealed partial class TooltipPanel
{
    readonly UISelvaneTooltip owner;
    readonly Element? iconPanel, overlayIcon, itemIcon;
    readonly Label? title, type, weight, description, grade;

    /// <param name="noRowsError">What is logged when the card has no place for rows.</param>
    internal TooltipPanel(UISelvaneTooltip owner, Element? card, string noRowsError)
    {
        this.owner = owner;
        this.noRowsError = noRowsError;
        Card = card;
        title = card?.Find<Label>("Title");
        type = card?.Find<Label>("Type");
        weight = card?.Find<Label>("Weight");
        grade = card?.Find<Label>("Grade");
        description = card?.Find<Label>("Description");
        iconPanel = card?.Find("IconPanel");
        overlayIcon = iconPanel?.Find("quality");
        itemIcon = iconPanel?.Find("icon");
        iconPanel?.Find<Label>("count")?.Text = "";
        attributesContainer = card?.Find("attributesContainer");
    }

    public Element? Card { get; }

    /// <summary>It also takes back the name of the quality, which belonged to what was shown before.</summary>
    public void SetTitle(string text)
    {
        title?.Text = text;
        SetTitleColour(owner.defaultTitleColor);
        SetGrade("");
    }

    public void SetTitleColour(Colour colour) => title?.Style.Colour = colour;
    public void HideTitle(bool hidden) => UITools.SetShown(title, !hidden);

    /// <summary>A weapon's type begins with a blank, which would push it out of line with the title.</summary>
    public void SetType(string text) => type?.Text = text.TrimStart();
    public void SetTypeColour(Colour colour) => type?.Style.Colour = colour;
    public void HideType(bool hidden) => UITools.SetShown(type, !hidden);

    public void SetWeight(string? text) => Write(weight, text);

    public void SetGrade(string text) => Write(grade, text);
    public void SetDescription(string? text) => Write(description, text);

    /// <summary>For a picture that may still be on its way.</summary>
    public void SetIcon(Func<Picture?> find)
    {
        EnableIcon(find() is not null);
        if (itemIcon is not null) LateIcon.Show(itemIcon, find, standIn: find());
    }

    public void EnableIcon(bool shown) => UITools.SetShown(iconPanel, shown);

    public void SetQualityColor(Colour colour)
    {
        overlayIcon?.Style.Colour = colour;
        SetTitleColour(colour);
        var shown = Rarity.OfColour(colour);
        for (var rarity = 0; rarity < Rarity.Count; rarity++)
        {
            Card?.Classes.Set($"qel-tt__card--{rarity}", rarity == shown);
            overlayIcon?.Classes.Set($"k-cell--{rarity}", rarity == shown);
        }
    }

    static void Write(Label? label, string? text)
    {
        label?.Text = text ?? "";
        UITools.SetShown(label, !string.IsNullOrEmpty(text));
    }
}
