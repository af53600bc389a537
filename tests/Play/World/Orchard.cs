/*
 * Answers for the gathering window behind Door<IMiningGround> with fixed or settable values, after
 * Plant has removed the component that stood there and registered an orchard holding the given
 * veins.
 */
using Qel;

namespace Tests;

/// <summary>A gathering ground for the minimap to show.</summary>
public sealed class Orchard : Component, IMiningGround
{
    public List<Vein> Veins { get; } = [];
    /// <summary>
    /// Null until OpenResources is called, then the page of the latest call.
    /// </summary>
    public string? OpenedPage { get; private set; }

    public bool InMiningMap => true;
    public bool InRuzize { get; set; }
    public bool IsBusy => false;
    public bool HasPickaxe { get; set; } = true;
    public float Reach => 5;
    public float AutoFloorGap => 6;
    public IReadOnlyList<Vein> LiveVeins => Veins;

    /// <summary>
    /// A repeated call replaces the earlier orchard if that is still the door's window.
    /// </summary>
    public static Orchard Plant(params Vein[] veins)
    {
        (Door<IMiningGround>.Window as Component)?.DestroyNow();
        var orchard = new SceneObject("Orchard").Add<Orchard>(fresh => fresh.Veins.AddRange(veins));
        Doors.Add(orchard);
        return orchard;
    }

    public bool InArea(Vein vein, Vector3 player) => true;
    public bool IsCamp(Vector3 place) => false;
    public bool Strike() => false;
    public void OpenResources(string page) => OpenedPage = page;
}
