/*
 * Carries an ability's texts, cooldowns and properties. Nothing on the wire names a field, so
 * ParseMessage and WriteMessage must keep the same order and change together.
 */
namespace Selvane;

public sealed class AbilityInfoMessage() : BaseWorldMessage(WorldMessageType.AbilityInfo)
{
    public string Name { get; set; } = "";
    public string Icon { get; set; } = "";
    public string Description { get; set; } = "";
    public List<string> Cooldowns { get; private set; } = [];
    public Dictionary<string, string> Properties { get; private set; } = [];

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        Name = incoming.ReadString();
        Icon = incoming.ReadString();
        Description = incoming.ReadString();
        // An entry takes at least 4 bytes, the length of its text.
        Cooldowns = incoming.ReadList(4, static incoming => incoming.ReadString());
        // The callback reads the value alone; ReadTable deals with the key, as WriteTable does on
        // the way out.
        Properties = incoming.ReadTable(4, static incoming => incoming.ReadString());
    }

    public override void WriteMessage(SelvaneOutgoingMessage outgoing)
    {
        outgoing.Write(Name);
        outgoing.Write(Icon);
        outgoing.Write(Description);
        outgoing.WriteList(Cooldowns, static (outgoing, cooldown) => outgoing.Write(cooldown));
        outgoing.WriteTable(Properties, static (outgoing, value) => outgoing.Write(value));
    }
}
