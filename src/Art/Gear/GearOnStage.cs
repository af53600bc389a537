namespace Diya.Art;

/// <summary>Shows gear in finer triangles if it stands on a stage, with or without somebody who wears it.</summary>
sealed class GearOnStage : Component
{
    public string Gear = "";

    protected override void OnStarted()
    {
        if (Camera.Main is not { } player || !Stage.IsOn(Object, player) || Get<MeshRenderer>() is not { } renderer) return;
        var (mesh, matters) = Art.Gear.Cut(Gear, close: true);
        (renderer.Mesh, renderer.Materials) = (mesh, Surfaces.For(matters));
    }
}
