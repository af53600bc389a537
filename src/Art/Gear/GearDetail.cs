namespace Diya.Art;

/// <summary>Shows gear in finer triangles on a stage, with or without somebody who wears it, and in fewer on somebody at a distance.</summary>
public sealed class GearDetail : Component
{
    /// <summary>The child that holds the light around what glows; from afar nobody sees it.</summary>
    public const string Halo = "Halo";

    public string Gear = "";

    DetailByDistance? wearer;
    Detail shown = Detail.Near;

    protected override void OnStarted()
    {
        var isOnStage = Camera.Main is { } player && Stage.IsOn(Object, player);
        if (isOnStage) Show(Detail.Close);
        else wearer = GetInParents<DetailByDistance>();
    }

    protected override void OnLateFrame()
    {
        if (wearer?.Shown is { } detail && detail != shown) Show(detail);
    }

    void Show(Detail detail)
    {
        shown = detail;
        Get<MeshRenderer>()?.Mesh = Art.Gear.Cut(Gear, detail).Mesh;
        Object.Find(Halo)?.Active = detail is Detail.Close or Detail.Near;
    }
}
