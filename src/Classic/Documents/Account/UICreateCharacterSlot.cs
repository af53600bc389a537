namespace Selvane;

/// <summary>One choice among several, shown as a picture: a race, a class, a gender or a portrait.</summary>
public sealed class UICreateCharacterSlot : Element
{
    Element? icon;

    public UICreateCharacterSlot() => On<Click>(_ => Press());

    public event Action<UICreateCharacterSlot>? clicked;

    /// <summary>The class that it has while it is selected.</summary>
    public string SelectedClassName { get; set; } = "UICreateCharacterSlot__selected";

    /// <summary>Of the slot's own size.</summary>
    public int IconSizePercentage { get; set; } = 78;

    public bool IsSelected { get; private set; }

    public void Select() => Mark(true);
    public void Unselect() => Mark(false);
    public void Show() => Displayed = true;
    public void Hide() => Displayed = false;

    public void SetIcon(Picture? picture)
    {
        if (icon is null) return;
        (icon.Style.BackgroundImage, icon.Style.BackgroundColour) = (picture, Colour.Clear);
    }

    protected override void OnLoaded()
    {
        icon?.RemoveFromParent();
        icon = new() { Name = "item-icon", IgnoresPointer = true };
        icon.Style.Width = icon.Style.Height = Diya.Length.Percent(IconSizePercentage);
        Add(icon);
    }

    /// <summary>It lets go of itself as well. Whoever wants it to stay selected selects it again.</summary>
    void Press()
    {
        Mark(!IsSelected);
        clicked?.Invoke(this);
    }

    void Mark(bool selected)
    {
        IsSelected = selected;
        Classes.Set(SelectedClassName, selected);
    }
}
