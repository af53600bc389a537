namespace Selvane;

// The server gives a character another model altogether.
public sealed partial class SelvaneMobAppearance
{
    void ModelHandler(SelvaneObjectNode sender, PropertyChangeEventArgs args)
    {
        SelvaneLogger.LogDebugMessage("Got model");
        if (UpdateModel(Text("model") ?? "")) ReApplyEquipDisplay();
    }

    /// <summary>
    /// Puts a new body in the place of this one, which goes at the end of the frame; false when this one stays.
    /// The name is only looked up, so it cannot lead out of the game's resources.
    /// </summary>
    public bool UpdateModel(string model)
    {
        if (OwnNode is not { } own || FindModel(Resources.Clean(model)) is not { } template) return false;
        var body = template.Make(Object.Position, Object.Rotation);
        body.Name = Name;
        Looks.BringToLife(body, own.IsPlayer());
        Unbind();
        // With its node the new body is told all of the character's looks and gear.
        own.ReplaceSceneObject(body);
        if (!own.IsPlayer() && Text("state") == "spirit") body.Active = false;
        return true;
    }

    Template? FindModel(string path)
    {
        if (Resources.Load<Template>(path) is { } template) return template;
        if (Resources.KindAt(path) is { } other)
        {
            SelvaneLogger.LogError(
                $"Failed to load prefab: {path} object not Game Object Type  {other.Name}. Different files in resources can't have same name");
            return null;
        }
        SelvaneLogger.LogError($"Could not find prefab: {path} for {Name}");
        return Resources.Load<Template>(Looks.ExampleCharacter);
    }
}
