using static Qel.QelFellowWindow;

namespace Qel;

/// <summary>Stars and notes are kept on this device, for each of the player's characters; the server never hears of them.</summary>
static class FriendNotes
{
    static string FavKey(long oid) => CharacterKey.Of("qel.fellow.fav.", Src.PlayerOid, $".{oid}");
    static string NoteKey(long oid) => CharacterKey.Of("qel.fellow.note.", Src.PlayerOid, $".{oid}");

    public static bool IsFav(long oid) => Preferences.GetInt(FavKey(oid)) == 1;
    public static string NoteOf(long oid) => Preferences.GetText(NoteKey(oid));

    public static void SetFav(long oid, bool on)
    {
        if (on) Preferences.Set(FavKey(oid), 1);
        else Preferences.Remove(FavKey(oid));
    }

    public static void SetNote(long oid, string note)
    {
        if (note.Length > 0) Preferences.Set(NoteKey(oid), note);
        else Preferences.Remove(NoteKey(oid));
    }
}
