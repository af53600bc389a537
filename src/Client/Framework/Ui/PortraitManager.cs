namespace Selvane;

/// <summary>Where portraits come from: the character's model, its race and class, or the player's own choice.</summary>
public enum PortraitType { Prefab, Class, Custom }

/// <summary>Finds the portraits of characters for all frames that show one.</summary>
[Service]
public sealed partial class PortraitManager : Component
{
    public PortraitType portraitType;

    public static PortraitManager? Instance { get; private set; }

    protected override void OnStarted() => Instance ??= this;

    /// <summary>The portrait of a character of the world; null for none.</summary>
    public Picture? LoadPortrait(SelvaneNode? node)
    {
        if (node is null) return null;
        return portraitType != PortraitType.Prefab && node.PropertyExists(PROPS.PORTRAIT)
            ? Resources.Load<Picture>($"Portraits/{node.GetProperty(PROPS.PORTRAIT)}")
            : node.Get<SelvaneMobAppearance>()?.portraitIcon;
    }

    /// <summary>Null for somebody out of sight.</summary>
    public static Picture? ForOid(long oid) =>
        Qel.QelSafeClient.HasPlayer ? Instance?.LoadPortrait(ClientAPI.GetObjectNode(oid)?.SceneObject?.Get<SelvaneNode>()) : null;

    /// <summary>The picture of a race or a class, for the screens before the world. It is the same for every gender.</summary>
    public static Picture? GetCharacterSelectionPortrait(int genderId, int raceId, int classId, PortraitType portraitType) => portraitType switch
    {
        PortraitType.Prefab => SelvanePrefabManager.Instance?.GetRaceIconByID(raceId),
        PortraitType.Class => SelvanePrefabManager.Instance?.GetClassIconByID(raceId, classId),
        _ => null,
    };

    /// <summary>The portrait that a character's properties name: one of those to choose from, or one that came with the game.</summary>
    public Picture? LoadPortrait(string portraitName) =>
        SelvaneSettings.Instance?.Avatar(portraitName) ?? Resources.Load<Picture>($"Portraits/{portraitName}");
}
