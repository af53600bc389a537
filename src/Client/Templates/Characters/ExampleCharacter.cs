namespace Qel;

/// <summary>Stands in for every character whose model the game does not have.</summary>
static class ExampleCharacter
{
    [Template(Selvane.Looks.ExampleCharacter)]
    static void Build(SceneObject root) => Resources.Load<Template>("Characters/Deva/Man/Traveller")?.Fill(root);
}
