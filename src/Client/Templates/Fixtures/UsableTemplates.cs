using Selvane;

namespace Qel;

/// <summary>Things that the server sets into the world and keeps in a state of their own, and the ways into other places.</summary>
static class UsableTemplates
{
    [Template("Objects/Shrine")]
    static void Shrine(SceneObject root)
    {
        Build(root, "Models/WayShrine", size: new(0.9f, 2, 0.8f), "ShrineDark", "ShrineLit");
        StatePart.Add(root, "Flame", static flame => flame.ShownIn = "ShrineLit");
    }

    [Template("Objects/Lever")]
    static void Lever(SceneObject root)
    {
        Build(root, "Models/Lever", size: new(0.7f, 1.3f, 0.8f), "LeverUp", "LeverDown");
        StatePart.Add(root, "Arm", static arm => arm.Tips = new() { ["LeverUp"] = -38, ["LeverDown"] = 38 });
    }

    [Template("Objects/Cellar")]
    static void Cellar(SceneObject root) => Build(root, "Models/Cellar", size: new(2.4f, 1.1f, 2.2f));

    /// <summary>An arch that one walks into. Its stones stand in the way by themselves.</summary>
    [Template("Objects/Arch")]
    static void Arch(SceneObject root)
    {
        Resources.Load<Template>("Places/Portal")!.Fill(root.Child("Model"));
        root.Layer = Layers.IgnoreRays;
        root.Add<BoxCollider>(way =>
        {
            way.IsTrigger = true;
            way.Centre = new(0, 1.5f, 0);
            way.Size = new(3.4f, 3, 0.7f);
        });
        root.Add<InstancePortal>();
        root.Add<Numbered>();
    }

    static void Build(SceneObject root, string model, Vector3 size, params string[] states)
    {
        Resources.Load<Template>(model)!.Fill(root.Child("Model"));
        root.Tag = InteractWithObject.Tag;
        root.Layer = Layers.Targetable;
        root.Add<BoxCollider>(box => (box.Size, box.Centre) = (size, Vector3.Up * size.Y / 2));
        root.Add<InteractiveObject>(thing =>
        {
            thing.activateCoordEffects = states;
            thing.highlightColour = Highlighting.Lamplight;
        });
        root.Add<Numbered>();
    }

    /// <summary>Gives the thing the numbers by which the server knows it and its kind.</summary>
    sealed class Numbered : Component
    {
        PropertyWatch? watch;

        [Notice]
        public void ObjectNodeReady()
        {
            watch?.End();
            watch = new(Get<SelvaneNode>()!);
            watch.Follow("profileId", id => Get<InteractiveObject>()?.profileId = id.ToInt());
            watch.Follow("objectId", id =>
            {
                Get<InstancePortal>()?.instanceID = id.ToInt();
                if (Get<InteractiveObject>() is not { } thing) return;
                thing.id = id.ToInt();
                thing.ObjectNodeReady();
            });
        }

        protected override void OnDestroyed() => watch?.End();
    }
}
