namespace Qel;

/// <summary>Totems, which a player sets down to call creatures.</summary>
static class Totems
{
    [Template("Totems/Guda")]
    static void Guda(SceneObject root)
    {
        Resources.Load<Template>("Creatures/Totem")!.Fill(root);
        root.Add<QelGudaTotemFx>();
    }
}
