namespace Tests;

/// <summary>A realm with a few goods of its own, so that the game's can change.</summary>
public abstract class LedgerTest : RealmTest
{
    protected LedgerTest() => AddFile("features/test", """
        {
          "items": [
            { "id": 1, "name": "Nail", "stack": 10 },
            { "id": 2, "name": "Oath", "binds": "when found", "stack": 3 },
            { "id": 3, "name": "Crown", "binds": "when worn" },
            { "id": 4, "name": "Test Sack", "slots": 4 },
            { "id": 5, "name": "Dust", "stack": 2147483647 }
          ],
          "currencies": [
            { "id": 901, "name": "Stars", "most": 9223372036854775807 },
            { "id": 902, "name": "Pence", "most": 100 }
          ]
        }
        """);

    /// <summary>Somebody's first stack of an item.</summary>
    protected Item Stack(Companion owner, string name) => owner.Belongings.Items.First(item => item.Template == Ledger.Make(name).Template);
}
