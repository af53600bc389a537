namespace Qel;

/// <summary>Stands in for every character whose model the game does not have.</summary>
static class ExampleCharacter
{
    [Template("ExampleCharacter")]
    static void Build(SceneObject root) => Resources.Load<Template>("Bodies/Man/Traveller")?.Make(root);
}
