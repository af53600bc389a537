/*
 * Checks how the realm makes a character from what a client asks for, and what the newcomer starts
 * with. Forge opens an account under a fresh name and hands the wishes to Welcome, giving back a
 * refusal in words or the character made. Most tests start from Wishes, a valid set, and change
 * what they are about. The last one stands apart: it measures the main map, so that automatic play
 * aimed at one kind of foe does not stray to another.
 */
namespace Tests;

public class NewcomerTests : RealmTest
{
    /// <summary>
    /// Built anew at each read, so no test sees another's changes.
    /// </summary>
    internal static Properties Wishes => new()
    {
        ["characterName"] = "Vinata", ["race"] = "Garuda", ["aspect"] = "Vuded", ["gender"] = "Female",
        ["prefab"] = "Characters/Garuda/Woman/Traveller",
    };

    (string? Refusal, Character? Made) Forge(Properties wishes, int admin = 0) => World.Do(world =>
    {
        world.Accounts.Create($"Player{world.NextId()}", "secret", "", out var account);
        account!.AdminLevel = admin;
        // The call fills made before the second half of the tuple reads it, so the order of the
        // two matters.
        return (world.Get<Welcome>().Forge(account, wishes, out var made), made);
    });

    [Theory]
    [InlineData("characterName", "Al", "3 to 16")]
    [InlineData("characterName", "AbcdefghijAbcdefg", "3 to 16")]
    [InlineData("characterName", 7, "3 to 16")]
    [InlineData("characterName", "<b>Ana</b>", "only letters")]
    [InlineData("characterName", "Two Words", "only letters")]
    [InlineData("characterName", "1000001", "only letters")]
    [InlineData("race", "Human", "No such tribe")]
    [InlineData("aspect", "Banar", "No such tribe")]
    [InlineData("gender", "Male", "such a body")]
    [InlineData("gender", null, "such a body")]
    [InlineData("prefab", "../Creatures/Colossus", "such a body")]
    public void A_wish_that_cannot_be_granted_is_refused_in_words(string key, object? value, string words)
    {
        var (refusal, made) = Forge(new(Wishes) { [key] = value });
        Assert.Contains(words, refusal);
        Assert.Null(made);
    }

    [Fact]
    public void Of_all_that_a_client_wishes_only_looks_are_kept()
    {
        var made = Forge(new(Wishes)
        {
            ["level"] = 99, ["raceId"] = 1, ["adminLevel"] = 5, ["custom:health"] = 9999, ["custom:ArmorDisplayID"] = "Gold",
            ["custom:BodyColor"] = new string('9', 100_000), ["custom:TuskModel"] = 2,
        }).Made!;
        // The race id 1 that was sent gives way to 4, which belongs to the tribe that was named.
        // The tusks are kept under the realm's own key, TusksModel, while a color of 100,000
        // characters is dropped.
        Assert.Equal((1, 4, 3, 2), (made.Level, made.Properties["raceId"], made.Properties["aspectId"], made.Properties["TusksModel"]));
        Assert.Empty(made.Properties.Keys.Intersect(["adminLevel", "health", "ArmorDisplayID", "BodyColor"]));
    }

    [Fact]
    public void A_newcomer_of_any_path_has_its_weapon_plain_clothes_and_a_letter()
    {
        World.Inhabit<Welcome>();
        foreach (var path in World.Book["classes"])
        {
            // Takes the first race open to this path and its first body, so each path is tried
            // once, not each pairing.
            var race = World.Book["races"].First(race => race.Texts("classes").Contains(path.Name));
            var gender = race.Parts("genders")[0];
            var owned = Forge(new()
            {
                ["characterName"] = path.Name, ["race"] = race.Name, ["aspect"] = path.Name, ["gender"] = gender.Name,
                ["prefab"] = $"{gender.Text("body")}/{path.Text("clothes")}",
            }).Made!.Belongings;
            Assert.Equal(path.Text("weapon"), World.Book.Find("items", owned.At(Spot.Worn("Main Hand"))!.Template)!.Name);
            Assert.NotNull(owned.At(Spot.Worn("Armor")));
            Assert.DoesNotContain("/try", Assert.Single(owned.Mail).Text);
        }
    }

    [Fact]
    public void The_first_letter_names_the_short_cuts_to_whoever_may_use_them()
    {
        World.Inhabit<Welcome>();
        Assert.Contains("/try", Assert.Single(Forge(Wishes, admin: 5).Made!.Belongings.Mail).Text);
    }

    [Theory]
    [InlineData("Mire")]
    [InlineData("Barley jackal")]
    [InlineData("Drowned pilgrim")]
    [InlineData("Temple lion")]
    public void Automatic_play_which_goes_to_whoever_is_nearest_stays_with_the_foes_of_an_errand(string kind)
    {
        var map = World.Maps["Qel_MainWorld"];
        // The appended default is a step of zero, which adds the place of the entry itself to
        // those around it.
        var all = map.Sheet.Parts("spawns").SelectMany(entry => entry.Places("round").Append(default).Select(step => (entry.Name, Place: map.PlaceOf(entry) + step)))
            .ToLookup(one => one.Name == kind, static one => one.Place);
        // Max throws on an empty sequence, so a kind that is not on the map fails here instead of
        // passing unseen.
        var farthest = all[true].Max(one => all[true].Max(other => Combat.Apart(one, other)));
        var nearestOther = all[true].Min(one => all[false].Min(other => Combat.Apart(one, other)));
        Assert.True(farthest < nearestOther, $"They are {farthest:0} m from one another, and {nearestOther:0} m from the next field.");
    }
}
