/*
 * Keeps a profile's slot names, which Read takes from the server's row; LoadSlotsProfilesData
 * looks it up by id and asks for it when unknown.
 */
namespace Selvane;

/// <summary>A set of equipment slots, by name.</summary>
public sealed class SlotsProfileData : IDefinition
{
    public int id { get; set; }
    public string? name { get; set; }
    public long date { get; set; }
    public List<string> slots { get; set; } = [];

    public static SlotsProfileData Read(DefinitionRow row) => new()
    {
        id = row.Int("id"),
        name = row.Text("name"),
        date = row.Long("date"),
        slots = row.Texts("num", "s"),
    };
}
