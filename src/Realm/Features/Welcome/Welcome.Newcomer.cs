namespace Realm;

// A new character: what a client may wish for, and what it sets out with.
public sealed partial class Welcome
{
    /// <summary>Makes the character that a client asks for, or says why not.</summary>
    public string? Forge(Account account, Properties wishes, out Character? character)
    {
        character = null;
        string Wish(string key) => wishes.Find<string>(key) ?? "";

        var lineage = Lineage.AllIn(World.Book).FirstOrDefault(known => known.Race.Name == Wish("race") && known.Class.Name == Wish("aspect"));
        if (lineage is null) return "No such tribe walks such a path.";
        var gender = Array.Find(lineage.Genders, known => known.Name == Wish("gender"));
        if (gender is null || lineage.ModelOf(gender) != Wish("prefab")) return "Nobody of this tribe and path has such a body.";

        var properties = new Properties(CustomLooks.Keep(wishes))
        {
            ["model"] = lineage.ModelOf(gender),
            ["race"] = lineage.Race.Name, ["raceId"] = lineage.Race.Id,
            ["aspect"] = lineage.Class.Name, ["aspectId"] = lineage.Class.Id,
            ["gender"] = gender.Name, ["genderId"] = gender.Id,
        };
        var refusal = World.Accounts.AddCharacter(account, Wish("characterName").Trim(), properties, out character);
        if (character is null) return refusal;
        if (IsInhabited) Outfit(character, lineage, Practice.IsFor(account));
        if (World.SaveFirst()) return null;
        // The hall would show one that is gone after the next start.
        World.Accounts.DeleteCharacter(account, character.Id);
        character = null;
        return "Your character could not be saved. The realm's disk may be full.";
    }

    /// <summary>Dresses a new character, which stands in the hall before its first entry. Its other gifts wait for that.</summary>
    void Outfit(Character character, Lineage lineage, bool mayPractise)
    {
        Dress(character, new(Data.Entries("firstClothes")) { ["Main Hand"] = lineage.Class.Text("weapon") });
        var letter = Data.Part("letter");
        var text = letter.Text("text") + (mayPractise ? "\n" + letter.Text("short cuts") : "");
        Ledger.Deal().Send(character, new(letter.Text("from"), letter.Text("subject"), text)).Close();
    }
}
