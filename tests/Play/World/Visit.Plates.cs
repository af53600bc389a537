using Selvane;

namespace Tests;

// The names over people.
public sealed partial class Visit
{
    public static SelvaneMobName PlateOf(SelvaneObjectNode who) => who.SceneObject!.Get<SelvaneMobName>()!;

    /// <summary>The markup.</summary>
    public static string WordsOver(SelvaneObjectNode who) => PlateOf(who).NameRichLabel!.Text;

    /// <summary>Lets a person of this name appear, facing the player, and waits for the plate.</summary>
    public async Task<SelvaneObjectNode> MeetNamed(string name, Vector3 away, params (string Key, object? Value)[] properties)
    {
        var model = name[^1] is 'a' or 'e' or 'i' ? "Bodies/Woman/Traveller" : "Bodies/Man/Guard";
        var who = await Meet(model, away, 180, [("displayName", name), ("reaction", 1), .. properties]);
        await Game.Until(() => PlateOf(who).NameRichLabel is not null);
        return who;
    }

    /// <summary>All that a plate can carry at once.</summary>
    public static (string, object?)[] EveryHonour =>
    [
        ("qelPkOn", true), ("qelPatron", 2), ("subTitle", "Keeper of the Ford"), ("title", "Lamplighter"),
        ("guildName", "Reed Walkers"), ("guildEmblem", "35|25|1"), ("faction", 10), ("questavailable", true),
    ];
}
