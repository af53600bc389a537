using Selvane;

namespace Qel;

/// <summary>Things that the server sets into the world for the prompt to offer: what they are for, it says in their properties.</summary>
static class FixtureTemplates
{
    [Template("Fixtures/Chest")] static void Chest(SceneObject root) => Build(root, "Models/Chest", size: new(1, 0.7f, 0.62f));
    [Template("Fixtures/Parcel")] static void Parcel(SceneObject root) => Build(root, "Models/Parcel", size: new(0.6f, 0.4f, 0.45f));
    [Template("Fixtures/Anvil")] static void Anvil(SceneObject root) => Build(root, "Models/Anvil", size: new(0.7f, 0.85f, 0.6f));
    [Template("Fixtures/Refinery")] static void Refinery(SceneObject root) => Build(root, "Models/Refinery", size: new(1, 1.5f, 1));
    [Template("Fixtures/Vein")] static void Vein(SceneObject root) => Build(root, "Finds/Ore", size: new(1, 1, 1), 3.4f, "Finds/RichOre");
    [Template("Fixtures/Herb")] static void Herb(SceneObject root) => Build(root, "Finds/Herb", size: new(0.6f, 0.7f, 0.6f), scale: 2.2f);

    /// <param name="varieties">How a resource node's further varieties look; the first one has the usual model.</param>
    static void Build(SceneObject root, string model, Vector3 size, float scale = 1, params string[] varieties)
    {
        List<SceneObject> models = [];
        foreach (var name in varieties.Prepend(model))
        {
            var shown = new SceneObject("Model", root);
            shown.LocalScale = Vector3.One * scale;
            shown.Active = models.Count == 0;
            Resources.Load<Template>(name)!.Fill(shown);
            models.Add(shown);
        }
        root.Tag = InteractWithObject.Tag;
        root.Layer = Layers.Targetable;
        root.Add<BoxCollider>(box => (box.Size, box.Centre) = (size, Vector3.Up * size.Y / 2));
        root.Add<Workplace>(place => place.Varieties = models);
    }

    /// <summary>Makes a station or a resource node of it, when the server says that it is one.</summary>
    sealed class Workplace : Component
    {
        /// <summary>In metres: where a walk to it ends. Half as far again, it could still be used.</summary>
        const float StopsAt = 2;

        public List<SceneObject> Varieties = [];

        PropertyWatch? watch;

        [Notice]
        public void ObjectNodeReady()
        {
            watch?.End();
            var known = Get<SelvaneNode>()!;
            watch = new(known);
            watch.Follow("craftingStation", kind =>
            {
                var station = Object.GetOrAdd<CraftingStation>();
                station.stationType = kind.Boxed as string ?? "";
                station.cursorIcon = Resources.Load<Texture>("Pointers/use");
                station.coordEffect = station.stationType == "Anvil" ? "Forge" : null;
                BeWalkedTo();
            });
            watch.Follow("resourceNodeId", id =>
            {
                var node = Object.GetOrAdd<ResourceNode>();
                node.id = id.ToInt();
                node.profileId = known.FindProperty("profileId").ToInt(-1);
                node.highlightColour = Highlighting.Lamplight;
                node.subProfileModels = Varieties;
                BeWalkedTo();
            });
        }

        void BeWalkedTo()
        {
            var usable = Object.GetOrAdd<ClickToMoveTargetableObject>();
            usable.distanceToStopAt = StopsAt;
            usable.activateTarget = Object;
        }

        protected override void OnDestroyed() => watch?.End();
    }
}
