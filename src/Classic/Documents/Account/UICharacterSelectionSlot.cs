namespace Selvane;

/// <summary>One of the account's characters, in the column of all.</summary>
public sealed class UICharacterSelectionSlot : AccountSlot<UICharacterSelectionSlot>
{
    // A player may call a character anything that the server lets through.
    public void SetCharacterName(string text) => Find<Label>("character-name")?.Plain = text;
    public void SetCharacterRace(string text) => Write("character-race", text);
    public void SetCharacterClass(string text) => Write("character-class", text);
    public void SetCharacterLevel(string text) => Write("character-level", text);
    public void SetCharacterIcon(Picture? picture) => Find("character-icon")?.Style.BackgroundImage = picture;

    void Write(string label, string text) => Find<Label>(label)?.Text = text;
}
