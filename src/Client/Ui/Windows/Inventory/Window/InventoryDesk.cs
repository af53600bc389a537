namespace Qel;

/// <summary>The inventory window as its pages see it: it answers by a line for a while, and by the sound of what was done.</summary>
sealed class InventoryDesk
{
    const float NoteSeconds = 4;

    readonly GameWindow window;
    readonly Toast bagNote, petNote;

    public InventoryDesk(GameWindow window)
    {
        this.window = window;
        Toast = Line("iv_note", "iv__note--on");
        bagNote = Line("iv_bagnote", "iv__bagnote--on");
        petNote = Line("iv_pet_note", "pet__note--on");

        Toast Line(string name, string shown) => new(window.Need(name), shown, NoteSeconds * 1000);
    }

    /// <summary>The line over the whole window.</summary>
    public Toast Toast { get; }

    public void PaintSoon() => window.PaintSoon();

    public void After(float seconds, Action action) => window.After(seconds, action);

    public void HideNotes()
    {
        foreach (var line in (ReadOnlySpan<Toast>)[Toast, bagNote, petNote]) line.Hide();
    }

    public void Note(string? text, float seconds = NoteSeconds) => NoteOn(Toast, text, seconds);

    public void NoteOnBags(string text) => NoteOn(bagNote, text);

    public void NoteOnPet(string? text) => NoteOn(petNote, text);

    /// <summary>No text takes the line away. Notes name items, so none is read as markup.</summary>
    void NoteOn(Toast line, string? text, float seconds = NoteSeconds)
    {
        if (!window.IsOpen) return;
        if (string.IsNullOrEmpty(text)) line.Hide();
        else line.Show(RichText.Escape(text), seconds * 1000);
    }

    public void Refuse(string? reason)
    {
        QelUIAudio.Error();
        Note(reason);
    }

    /// <summary>Tells the outcome of a request for an item.</summary>
    public void Report(InvResult result, string verb, InvItem? item)
    {
        if (Answer(result, verb, item) is { } refusal) Note(refusal);
    }

    /// <summary>Sounds the outcome. For a refusal it gives the words.</summary>
    public static string? Answer(InvResult result, string verb, InvItem? item)
    {
        if (result == InvResult.Sent)
        {
            PlayCue(verb, item);
            return null;
        }
        QelUIAudio.Error();
        return verb + result switch
        {
            InvResult.NotConnected => ": no connection.",
            InvResult.NoSpace => ": your bags are full.",
            InvResult.NotEquippable => ": this item has no slot to go in.",
            InvResult.Forbidden => ": not allowed for this item.",
            _ => $" refused ({result}).",
        };
    }

    public static void PlayCue(string verb, InvItem? item)
    {
        switch (verb)
        {
            case "EQUIP": QelUIAudio.Equip(item?.itemType, item?.equipSlot); break;
            case "EQUIP BAG": QelUIAudio.Equip("Bag", "bag"); break;
            case "LOAD": QelUIAudio.Equip("Ammo", "Ammo"); break;
            case "UNEQUIP" or "UNEQUIP BAG" or "UNLOAD": QelUIAudio.Unequip(); break;
            case "SPLIT": QelUIAudio.Move(); break;
            case "DROP" or "DELETE": QelUIAudio.Destroyed(); break;
            case "SELL": QelUIAudio.Coin(); break;
            case "USE": QelUIAudio.Use(); break;
        }
    }
}
