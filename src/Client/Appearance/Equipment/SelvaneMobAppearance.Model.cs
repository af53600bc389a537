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
    /// Shows the character as a model, in all its looks; false when the name is that of something else.
    /// The name is only looked up, so it cannot lead out of the game's resources.
    /// </summary>
    public bool UpdateModel(string model)
    {
        model = Resources.Clean(model);
        if (OwnNode is not { } own || Looks.ModelAt(model, $"Could not find prefab: {model} for {Name}") is not { } template) return false;
        // A character's properties may come just after its body, and name the model that it has.
        var body = template == Object.MadeFrom ? Restyle(own) : ReplaceBy(template, own);
        if (!own.IsPlayer() && Text("state") == "spirit") body.Active = false;
        return true;
    }

    SceneObject Restyle(SelvaneNode own)
    {
        Body?.ApplyAppearance(property => Value(own, property));
        return Object;
    }

    /// <summary>This body goes at the end of the frame. With its node the new one is told all of the character's looks and gear.</summary>
    SceneObject ReplaceBy(Template model, SelvaneNode own)
    {
        var body = model.Make(Object.Position, Object.Rotation);
        body.Name = Name;
        Looks.BringToLife(body, own.IsPlayer());
        Unbind();
        own.ReplaceSceneObject(body);
        return body;
    }
}
