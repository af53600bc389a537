namespace Diya.Art;

/// <summary>The pedestal of a ware that is shown: the lotus of the hall, one metre from the middle to the rim, its top at its own place.</summary>
static class Dais
{
    const float Size = 0.4f;

    static readonly Colour stone = new(0.62f, 0.47f, 0.42f);

    [Template("Stages/Dais")]
    static void Build(SceneObject dais)
    {
        var lotus = dais.Child("Lotus");
        lotus.LocalScale = Vector3.One * Size;
        lotus.LocalPosition = Vector3.Down * (LotusStone.Height * Size);
        Works.Raise(lotus, stone, (0, LotusStone.Lotus));
        var shadow = dais.Child(GroundShadow.ObjectName);
        shadow.LocalPosition = Vector3.Up * 0.012f;
        shadow.LocalScale = Vector3.One * 0.5f;
        shadow.Add<MeshRenderer>(GroundShadow.Darken);
    }
}
