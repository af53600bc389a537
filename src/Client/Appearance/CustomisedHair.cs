namespace Selvane;

/// <summary>The hair of a body that is not modular: one model, which a property of the character names, hung under a joint.</summary>
public sealed class CustomisedHair : Component
{
    /// <summary>The models that a creation screen steps through. Only their names are used.</summary>
    public List<Template> hairModels = [];
    public SceneObject? parentJoint;
    public string hairPropertyName = "HairTest";
    /// <summary>The folder of the models among the resources; empty for their root.</summary>
    public string hairDirectory = "";
    public int switchHair;

    SceneObject? activeHair;
    PropertyWatch? watch;

    public SceneObject? ActiveHair => activeHair.Live();

    /// <summary>No name, or one that the game does not have, leaves the head bare. It is only looked up, so it cannot lead to a file.</summary>
    public void UpdateHairModel(string? name)
    {
        ActiveHair?.Destroy();
        activeHair = null;
        if (string.IsNullOrEmpty(name)) return;
        if (Resources.Load<Template>(hairDirectory.Length > 0 ? $"{hairDirectory}/{name}" : name) is not { } model) return;
        var joint = parentJoint.Live() ?? Object;
        activeHair = model.Make(joint.Position, joint.Rotation, joint);
        activeHair.Name = model.Name;
    }

    public void SwitchHairForward()
    {
        if (hairModels.Count == 0) return;
        switchHair = (switchHair + 1) % hairModels.Count;
        UpdateHairModel(hairModels[switchHair].Name);
    }

    [Notice]
    void ObjectNodeReady()
    {
        if (Get<SelvaneNode>() is not { } node) return;
        watch?.End();
        watch = new(node);
        watch.Follow(hairPropertyName, HandleHairChange);
    }

    void HandleHairChange(EncodedValue name) => UpdateHairModel(name.Boxed as string);

    protected override void OnDestroyed() => watch?.End();
}
