using Brightfen.Selvane;
using Qel;

namespace Selvane;

/// <summary>
/// The body of a character as its window shows it: a copy of the model, with all its looks and gear, that only stands there.
/// The character's own appearance goes on dressing it.
/// </summary>
public sealed class CharacterCopy : Component
{
    int seenVersion = -1;

    /// <summary>Builds one. False when the game has no such model.</summary>
    /// <param name="keep">Puts it where those who dress it look for it.</param>
    internal static bool Show(SelvaneNode who, SceneObject stand, Action<SceneObject?> keep, bool mayStandIn)
    {
        if (ModelAt(Resources.Clean(who.GetProperty("model").ToString()), who.Name, mayStandIn) is not { } model) return false;
        var body = Looks.MakePreview(model, stand).Object;
        body.SetParent(stand.Root);
        body.SetPlace(stand.Position, stand.Rotation);
        QelWardrobeStage.Prepare(body);
        // There is room for one, not for pet and artifact beside it.
        var companions = body.Get<PetArtifactDisplayManager>();
        companions?.PetsContainer?.Active = false;
        companions?.ArtifactsContainer?.Active = false;
        keep(body);
        body.Get<ModularCustomizationManager>()?.ApplyAppearance(who.FindProperty);
        // What they hold is worth seeing, so it is in the hands.
        body.Get<SelvaneMobAppearance>()?.InCombatVisual = true;
        who.Get<SelvaneMobAppearance>()?.ReApplyEquipDisplay();
        body.Add<CharacterCopy>();
        return true;
    }

    static Template? ModelAt(string path, string name, bool mayStandIn)
    {
        if (mayStandIn || Resources.KindAt(path) is not null) return Looks.ModelAt(path, $"Could not find prefab: {path} for {name}");
        Log.Warning($"No Model {path}");
        return null;
    }

    /// <summary>Brings pieces that are put on later to the layer that the window's camera sees.</summary>
    protected override void OnLateFrame()
    {
        if (Object.TreeVersion == seenVersion) return;
        QelWardrobeStage.BringIntoView(Object, Object.Layer);
        seenVersion = Object.TreeVersion;
    }
}
