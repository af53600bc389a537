namespace Qel;

// How the window answers: a line for a while, and the sound of what was done.
public sealed partial class QelInventoryWindow
{
    const float NoteSeconds = 4;

    Toast note = null!, bagNote = null!, petNote = null!;

    void BuildNotes()
    {
        Toast = note = new(Need("iv_note"), "iv__note--on", NoteSeconds * 1000);
        bagNote = new(Need("iv_bagnote"), "iv__bagnote--on", NoteSeconds * 1000);
        petNote = new(Need("iv_pet_note"), "pet__note--on", NoteSeconds * 1000);
    }

    void HideNotes()
    {
        foreach (var line in (ReadOnlySpan<Toast>)[note, bagNote, petNote]) line.Hide();
    }

    void Note(string? text, float seconds = NoteSeconds) => NoteOn(note, text, seconds);

    /// <summary>No text takes the line away. Notes name items, so none is read as markup.</summary>
    void NoteOn(Toast line, string? text, float seconds = NoteSeconds)
    {
        if (!IsOpen) return;
        if (string.IsNullOrEmpty(text)) line.Hide();
        else line.Show(RichText.Escape(text), seconds * 1000);
    }

    void Refuse(string? reason)
    {
        QelUIAudio.Error();
        Note(reason);
    }

    /// <summary>The one place where the outcome of a request for an item is told.</summary>
    void Report(InvResult result, string verb, InvItem? item)
    {
        if (Answer(result, verb, item) is { } refusal) Note(refusal);
    }

    /// <summary>Sounds the outcome. For a refusal it gives the words.</summary>
    static string? Answer(InvResult result, string verb, InvItem? item)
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

    static void PlayCue(string verb, InvItem? item)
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
