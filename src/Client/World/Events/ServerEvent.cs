using System.Globalization;

namespace Selvane;

/// <summary>An event that the server reports: its kind, a number and a text.</summary>
readonly record struct ServerEvent(string Code, int Val, string Data, string Name = "")
{
    public static ServerEvent From(Dictionary<string, EncodedValue> properties)
    {
        var reply = new ReplyReader(properties);
        return new(reply.Need<string>("event"), reply.Need<int>("val"), reply.Optional("data", ""), reply.Text("name"));
    }

    /// <summary>The value of a name that a text can use for the event; null for a skill or an item that the game does not know.</summary>
    public string? ValueOf(string name) => name switch
    {
        "val" => Val.ToString(CultureInfo.InvariantCulture),
        "data" => Data,
        "name" => Name,
        "winner" => Data.Split(',')[0],
        "loser" => Data.Split(',')[1],
        "skill" => Skills.Instance?.GetSkillByID(Val)?.skillname,
        "item" => SelvanePrefabManager.Instance?.LoadItem(Val)?.name,
        _ => throw new KeyNotFoundException($"An event has no \"{name}\"."),
    };
}
