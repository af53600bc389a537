/*
 * Checks how the realm reads its description files: a broken one has to stop the start with a
 * useful message, and a changed one may not cost players what they own. AddFile puts a file in
 * place before a start, the first use of Realm, World or Ann starts the realm, and Close ends it
 * so that the next use reads the files anew. A file added under the same name takes the place of
 * the earlier one.
 */
namespace Tests;

public class DataTests : RealmTest
{
    /// <summary>
    /// The third value is a piece of the expected message. Entries are counted from 1, so "items 1"
    /// is the first in the list. Names clash regardless of case, as "lampwort" does with Lampwort,
    /// and they may not be those of a currency either.
    /// </summary>
    [Theory]
    [InlineData("features/test", "{\n \"items\": [ }", "features/test.json, line 2")]
    [InlineData("features/test", "[]", "features/test: a description stands in { }")]
    [InlineData("features/test", """{ "items": [], "items": [] }""", "features/test.json: Duplicate property 'items'")]
    [InlineData("features/test", """{ "items": [{ "id": 1, "name": null }] }""", "items 1: the entry has a \"name\" that makes no sense")]
    [InlineData("effects", "{}", "effects.json: the file has to be a list")]
    [InlineData("features/test", """{ "items": [{ "name": "Nail" }] }""", "features/test, items 1: Nail has no \"id\"")]
    [InlineData("features/test", """{ "items": [{ "id": 1403, "name": "Nail" }] }""", "Nail has the id 1403, which Lampwort in items has too")]
    [InlineData("features/test", """{ "items": [{ "id": 1, "name": "lampwort" }] }""", "lampwort has a name that is used in items too")]
    [InlineData("features/test", """{ "items": [{ "id": 1, "name": "Verida" }] }""", "Verida has the name of a currency")]
    [InlineData("features/test", """{ "items": [{ "id": 1, "name": "Nail", "stack": "many" }] }""", "Nail has a \"stack\" that makes no sense")]
    [InlineData("features/test", """{ "newcomer": { "Nail": 1 } }""", "features/test: the entry speaks of \"Nail\" in \"newcomer\"")]
    [InlineData("features/test", """{ "kits": { "nails": { "Nail": 1 } } }""", "features/test, kits: the entry speaks of \"Nail\" in \"nails\"")]
    [InlineData("features/test", """{ "veteran": { "Verida": -1 } }""", "\"Verida\" in \"veteran\" a count below 1")]
    [InlineData("features/test", """{ "creatures": [{ "id": 999, "name": "Imp", "level": "high" }] }""", "Imp has a \"level\" that makes no sense")]
    [InlineData("maps/Moor", """{ "name": "Moor" }""", "maps/Moor: Moor has no place \"Gate\"")]
    [InlineData("maps/Moor", """{ "places": { "Gate": [0, 0] } }""", "maps/Moor, places: the entry has a \"Gate\" that makes no sense")]
    [InlineData("maps/Moor", """{ "id": 1, "places": { "Gate": [0, 0, 0] } }""", "has the id 1, which")]
    [InlineData("maps/Moor", """{ "places": { "Gate": [0, 0, 0] }, "people": [{ "name": "Imp" }] }""", "maps/Moor, people 1: Imp speaks of \"Imp\"")]
    [InlineData("maps/Moor", """{ "places": { "Gate": [0, 0, 0] }, "spawns": [{ "name": "Mire", "at": "Bog" }] }""", "Mire is at \"Bog\"")]
    public void A_broken_file_stops_the_start_with_file_entry_and_reason(string file, string json, string fault)
    {
        // AddFile changes Options, so the sound ones are kept here for the second start.
        var sound = Options;
        AddFile(file, json);
        // Realm has to be touched for the first time inside the lambda, as that is what starts it;
        // an earlier use of World or Ann would throw outside Throws.
        Assert.Contains(fault, Assert.Throws<InvalidDataException>(() => Realm).Message);

        // The failed start has left nothing in the way of the next.
        Options = sound;
        Assert.True(Ann.IsPresent);
    }

    [Fact]
    public void An_item_that_the_files_have_lost_is_unseen_until_they_have_it_again()
    {
        const string Nail = """{ "items": [{ "id": 1, "name": "Nail", "stack": 9 }] }""";
        AddFile("features/test", Nail);
        Deal(deal => deal.Give(Ann, "Nail", 4));
        // Up to nine Nails share a stack, so the four count as one item, and the number shown
        // drops by one once the files lose them.
        var shown = Ann.Last("BagInventoryUpdate")!.Need<int>("numItems");
        Close();
        AddFile("features/test", "{}");
        // This deal brings a new bag update, and it stores Ann's belongings while the Nails are
        // unknown. They have to survive that, as the count of 4 at the end shows. Verida is a
        // currency and adds no item.
        Assert.Equal(Hindrance.None, Deal(deal => deal.Give(Ann, "Verida")));
        Assert.Equal(shown - 1, Ann.Last("BagInventoryUpdate")!["numItems"]);
        Close();
        AddFile("features/test", Nail);
        Assert.Equal(4, Ledger.Count(Ann, "Nail"));
    }

    [Fact]
    public void What_lies_in_a_bag_that_the_files_have_made_smaller_stops_no_deal_and_can_be_fetched()
    {
        static string Sack(int slots) => $$"""{ "items": [{ "id": 1, "name": "Test Sack", "slots": {{slots}} }] }""";
        AddFile("features/test", Sack(4));
        // The sack is given first, as the Lampwort goes into it within the same deal.
        Deal(deal => deal.Give(Ann, Ledger.Make("Test Sack"), Spot.AsBag(1)).Give(Ann, Ledger.Make("Lampwort"), Spot.InBag(1, 3)));
        Close();

        // With two slots left, place 3 lies outside the sack. An unrelated deal has to go through
        // nonetheless, and At still finds the Lampwort there, so that Fetch can move it by its id.
        AddFile("features/test", Sack(2));
        Assert.Equal(Hindrance.None, Deal(deal => deal.Give(Ann, "Verida")));
        Assert.Equal(Hindrance.None, Deal(deal => deal.Fetch(Ann, Ann.Belongings.At(Spot.InBag(1, 3))!.Id, Area.Bags)));
    }
}
