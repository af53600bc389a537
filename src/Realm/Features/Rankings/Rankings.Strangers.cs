namespace Realm;

// Who stands on the boards of the inhabited realm before the player has fought, until a game master empties them.
public sealed partial class Rankings
{
    /// <summary>Steps through the lists that are prime to their lengths, so that neighbours on a board are not alike.</summary>
    const int NameStep = 101, LevelStep = 7, RaceStep = 3, ClassStep = 5;
    /// <summary>The one in this place has half of the best one's points.</summary>
    const int HalvedAt = 12;

    [Saved("rankings")]
    sealed record Season { public bool WasReset { get; set; } }

    bool HasHistory => IsInhabited && !World.State<Season>().WasReset;

    protected override void Inhabit()
    {
        if (World.State<Season>().WasReset) return;
        foreach (var (name, points) in Data.Numbers("points of companions"))
            if (World.Accounts.FindCharacter(name) is { } companion && companion.State<Score>().Points == 0) Award(companion, points);
    }

    [On]
    void Honour(Welcomed welcome)
    {
        if (HasHistory && welcome.Player.Character.IsVeteran) Award(welcome.Player, Data.Int("points of the veteran"));
    }

    IEnumerable<Standing> Strangers()
    {
        if (!HasHistory) yield break;
        var firsts = Data.Texts("first syllables");
        var lasts = Data.Texts("last syllables");
        var guilds = Data.Texts("guilds of strangers");
        var races = World.Book["races"].ToArray();
        var classes = World.Book["classes"].ToArray();
        var rankings = All;
        var n = 0;
        foreach (var band in Data.Parts("strangers"))
        {
            var lowest = band.Int("lowest level");
            var levels = band.Int("highest level") - band.Int("lowest level") + 1;
            for (var place = 0; place < band.Int("count"); place++, n++)
            {
                var pair = n * NameStep % (firsts.Length * lasts.Length);
                yield return new(
                    firsts[pair % firsts.Length] + lasts[pair / firsts.Length], rankings[n % rankings.Length].Int("god"),
                    lowest + levels - 1 - place * LevelStep % levels, races[n * RaceStep % races.Length].Name,
                    classes[(n * ClassStep + n / races.Length) % classes.Length].Name, guilds[n % guilds.Length],
                    band.Long("best") * HalvedAt / (HalvedAt + place));
            }
        }
    }
}
