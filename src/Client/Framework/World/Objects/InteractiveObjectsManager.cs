namespace Selvane;

/// <summary>The things of the world that players can use.</summary>
[Service]
public sealed partial class InteractiveObjectsManager : Component
{
    readonly Dictionary<int, InteractiveObject> interactiveObjects = [];

    public static InteractiveObjectsManager? Instance { get; private set; }

    /// <summary>All their profiles are known.</summary>
    public bool interactiveObjectsLoaded { get; set; }

    public InteractiveObject? getInteractiveObject(int id) => interactiveObjects.GetValueOrDefault(id);

    protected override void OnStarted()
    {
        if (Instance is not null) return;
        Instance = this;
        SelvaneNetworkHelper.Instance!.RegisterPrefabMessageHandler("InteractiveObjects", InteractiveObjectProfilePrefabHandler);
    }

    public void InteractiveObjectProfilePrefabHandler(Dictionary<string, EncodedValue> properties) => DefinitionReply.Read("Exception loading interactive object profile data ", () =>
    {
        if (!SelvanePrefabManager.Instance!.ReceiveInteractiveObjectProfiles(properties)) return;
        interactiveObjectsLoaded = true;
        SelvaneEventSystem.DispatchEvent("INTERACTIVE_OBJECT_PROFILE_UPDATE");
    });
}
