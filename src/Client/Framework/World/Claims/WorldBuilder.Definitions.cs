namespace Selvane;

// What the definition server says of buildings.
public sealed partial class WorldBuilder
{
    static SelvanePrefabManager Definitions => SelvanePrefabManager.Instance!;

    [Notice]
    public void ClientReady()
    {
        Log.Info("WorldBuilder ClientReady");
        SelvaneNetworkHelper.Instance!.RegisterPrefabMessageHandler("BuildingObject", HandleBuildObjectPrefabData);
        SelvaneNetworkHelper.Instance.RegisterPrefabMessageHandler("BuildingObjectIcon", HandleBuilObjIcon);
    }

    public void HandleBuildObjectPrefabData(Dictionary<string, EncodedValue> properties) => DefinitionReply.Read("Exception loading building object prefab data ", () =>
    {
        if (!Definitions.ReceiveBuildObjects(properties)) return;
        buildObjectTemplates.Clear();
        foreach (var template in Definitions.LoadAllBuildObject()) buildObjectTemplates[template.id] = template;
        SelvaneEventSystem.DispatchEvent(EVENTS.BUILDER_UPDATE, "");
    });

    public void HandleBuilObjIcon(Dictionary<string, EncodedValue> properties) => DefinitionReply.Read("Exception loading building object icon prefab data ", () =>
    {
        Definitions.ReceiveBuildObjectIcons(properties);
        SelvaneEventSystem.DispatchEvent(EVENTS.BUILDER_ICON_UPDATE, "");
    });
}
