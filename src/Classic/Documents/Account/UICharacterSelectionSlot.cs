namespace Selvane;

/// <summary>One of the account's characters, in the column of all.</summary>
public sealed class UICharacterSelectionSlot : Element
{
    public UICharacterSelectionSlot() => On<Click>(_ => onClick());

    public event Action<UICharacterSelectionSlot>? clicked;

    /// <summary>The class that it has while it is selected.</summary>
    public string SelectedClassName { get; set; } = "UICharacterSelectionSlot__selected";

    public bool IsSelected { get; private set; }

    public void Select() => Mark(true);
    public void Unselect() => Mark(false);
    public void Show() => Displayed = true;
    public void Hide() => Displayed = false;

    // A player may call a character anything that the server lets through.
    public void SetCharacterName(string text) => Find<Label>("character-name")?.Plain = text;
    public void SetCharacterRace(string text) => Write("character-race", text);
    public void SetCharacterClass(string text) => Write("character-class", text);
    public void SetCharacterLevel(string text) => Write("character-level", text);
    public void SetCharacterIcon(Picture? picture) => Find("character-icon")?.Style.BackgroundImage = picture;

    void Write(string label, string text) => Find<Label>(label)?.Text = text;

    /// <summary>It lets go of itself as well. Whoever wants it to stay selected selects it again.</summary>
    void onClick()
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
