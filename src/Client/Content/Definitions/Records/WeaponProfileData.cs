/*
 * Keeps a weapon profile read from the server's row; Read passes WeaponProfileActionData.Read to
 * Rows, so the action's own reader builds the entries of the list.
 */
namespace Selvane;

/// <summary>Which abilities a kind of weapon has at hand.</summary>
public sealed class WeaponProfileData : IDefinition
{
    public int id { get; set; }
    public string? name { get; set; }
    public long date { get; set; }
    public List<WeaponProfileActionData> actions { get; set; } = [];

    public static WeaponProfileData Read(DefinitionRow row) => new()
    {
        id = row.Int("id"),
        name = row.Text("name"),
        date = row.Long("date"),
        actions = row.Rows("sNum", "s", WeaponProfileActionData.Read),
    };
}
