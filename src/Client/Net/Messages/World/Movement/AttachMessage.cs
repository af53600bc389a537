/*
 * Reads a target, a slot, a mesh file and pairs of submesh and material names.
 */
namespace Selvane;

/// <summary>A model is fastened to an object.</summary>
public sealed class AttachMessage() : TargetMessage(WorldMessageType.Attach)
{
    public string SlotName { get; set; } = "";
    public string MeshFile { get; set; } = "";
    public List<string>? SubmeshNames { get; set; }
    public List<string?>? MaterialNames { get; set; }

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        base.ParseMessage(incoming);
        SlotName = incoming.ReadString();
        MeshFile = incoming.ReadString();
        var count = incoming.ReadCount(8);
        // With no pairs both lists stay null, so readers must expect that.
        if (count == 0) return;
        SubmeshNames = new(count);
        MaterialNames = new(count);
        while (count-- > 0)
        {
            SubmeshNames.Add(incoming.ReadString());
            // An empty material name becomes null but is still added, so that index i means the
            // same submesh in both lists.
            MaterialNames.Add(incoming.ReadString() is { Length: > 0 } material ? material : null);
        }
    }
}
