namespace Selvane;

/// <summary>Names one world, in a document of its own. No played scene has it.</summary>
[Needs(typeof(Document))]
public sealed class UISelvaneCharacterServerItem : Component
{
    public void SetServerDetails(WorldServerEntry world) =>
        Get<Document>()!.Root?.Find<Label>("server-name")?.Plain =
            world.Name == SelvaneClient.Instance?.WorldId ? $"{world.Name}(current)"
            : world.IsOnline ? world.Name
            : $"{world.Name} ({world.Status})";
}
