namespace Qel;

// Stars and notes are kept on this device, for each of the player's characters; the server never hears of them.
public sealed partial class QelFellowWindow
{
    static string FavKey(long oid) => CharacterKey.Of("qel.fellow.fav.", Src.PlayerOid, $".{oid}");
    static string NoteKey(long oid) => CharacterKey.Of("qel.fellow.note.", Src.PlayerOid, $".{oid}");

    static bool IsFav(long oid) => Preferences.GetInt(FavKey(oid)) == 1;
    static string NoteOf(long oid) => Preferences.GetText(NoteKey(oid));

    static void SetFav(long oid, bool on)
    {
        if (on) Preferences.Set(FavKey(oid), 1);
        else Preferences.Remove(FavKey(oid));
    }

    static void SetNote(long oid, string note)
    {
        if (note.Length > 0) Preferences.Set(NoteKey(oid), note);
        else Preferences.Remove(NoteKey(oid));
    }
}
