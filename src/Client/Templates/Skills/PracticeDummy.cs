using Diya.Art;

namespace Qel;

/// <summary>The straw figure of the practice ring, as the target of casts that have none.</summary>
static class PracticeDummy
{
    const string Creature = "Dummy";
    /// <summary>The radius of the sack, in metres.</summary>
    const float Girth = 0.22f;

    [OnLoad(StartStep.GameParts)]
    static void OfferClips() => Resources.AddMaker($"Clips/{Creature}_", static path =>
        Array.Find(Creatures.All[Creature].Clips(), clip => path.EndsWith(clip.Name, StringComparison.Ordinal)));

    [Template(OndaraSkillDummy.Path)]
    static void Build(SceneObject root)
    {
        Resources.Load<Template>("Creatures/" + Creature)!.Fill(root);
        var breast = root.Child("Din").LocalPosition;
        (string Name, Vector3 Way)[] sides = [("Left", Vector3.Left), ("Front", Vector3.Forward), ("Right", Vector3.Right), ("Back", Vector3.Back)];
        foreach (var (name, way) in sides) root.Child(name + "_Din").LocalPosition = breast + way * Girth;
        // Its movement is baked, so the animator has no bones to move: it only says which clip is shown.
        var model = root.Child("Model");
        model.Add<Skeleton>();
        model.Add<Animator>(animator => animator.Table = Resources.Load<StateTable>("Animation/dummy"));
        model.Add<VATAnimatorBridge>();
    }
}
