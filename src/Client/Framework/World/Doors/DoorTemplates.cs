using Diya.Art;

namespace Qel;

static class DoorTemplates
{
    [Template("Doors/Leaves")] static void Leaves(SceneObject root) => Build(root, DoorModels.Kind.Leaves);
    [Template("Doors/Gate")] static void Gate(SceneObject root) => Build(root, DoorModels.Kind.Gate);

    /// <summary>The model is a child, so that it can sink while the door's place stays.</summary>
    static void Build(SceneObject root, DoorModels.Kind kind)
    {
        DoorModels.Build(root.Child("Model"), kind);
        root.Add<QelDoor>();
    }
}
