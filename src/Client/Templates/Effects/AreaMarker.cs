using Selvane;
using static Qel.ProceduralMeshGenerator;

namespace Qel;

/// <summary>The mark of an area on the ground: a rim with fangs that point inwards, and a wave that runs out to it.</summary>
static class AreaMarker
{
    const float WaveSeconds = 1.1f;

    /// <summary>For which the ground lights up as a foe's blow falls on it.</summary>
    public const float FlashSeconds = 0.4f;

    /// <summary>Around a whole circle.</summary>
    const int Fangs = 24;

    /// <summary>The mark of an area that is being placed: warm in range, red out of it.</summary>
    [Template(AoeAbilityObject.Usual)]
    static void Marker(SceneObject root)
    {
        var (inRange, outOfRange) = (root.Child("In range"), root.Child("Out of range"));
        Rim(inRange, QelAoEPlace.MarkerBaseRadius, Fangs, Colour.Parse("#FFD27A"), spin: 10);
        Rim(outOfRange, QelAoEPlace.MarkerBaseRadius, Fangs, Colour.Parse("#FF3B30"), spin: 0);
        outOfRange.Active = false;
        root.Add<AoeAbilityObject>(marker => (marker.posivive, marker.nagative) = (inRange, outOfRange));
    }

    [Template("Indicators/Circle")]
    static void Circle(SceneObject root) => Indicator(root, QelAoECircle.CircleBaseRadius, Fangs, spin: 10);

    [Template("Indicators/Cone")]
    static void Cone(SceneObject root)
    {
        // The mesh opens from X on, and a cone is to open from its front.
        var turned = root.Child("Turned");
        turned.LocalAngles = new(0, -90, 0);
        Indicator(turned, QelAoECircle.ConeBaseRadius, Fangs / 2, spin: 0);
    }

    /// <summary>The mark of a place where a foe is about to strike. It opens from the right of its front, as all cones do.</summary>
    public static void Danger(SceneObject root, float radius, float angle, float seconds)
    {
        var red = Colour.Parse("#FF2A1C");
        var turned = root.Child("Turned");
        turned.LocalAngles = new(0, -90, 0);
        var fangs = Math.Max(4, (int)(2 * Fangs * angle / 360));
        var rim = Disc(turned.Child("Rim"), radius, fangs, red, "Fangs");
        var wave = Disc(turned.Child("Wave"), radius, 1, red, "Wave");
        var flash = Disc(turned.Child("Flash"), radius, fangs, Colour.Parse("#FFB080"), "Fangs");
        foreach (var emitter in (ParticleEmitter[])[rim, wave, flash]) (emitter.Loops, emitter.Lifetime) = (false, seconds);
        wave.SizeOverLife = Curve.Linear((0, 0.05f), (1, 1));
        flash.StartDelay = seconds;
        flash.Lifetime = FlashSeconds;
        flash.ColourOverLife = new([(0, Colour.White), (1, Colour.Black)]);
        foreach (var disc in turned.GetAllInChildren<ProceduralMeshGenerator>(inactive: true)) disc.angle = angle;
    }

    static void Indicator(SceneObject root, float radius, int fangs, float spin)
    {
        var ember = Colour.Parse("#FF9A4A");
        Rim(root.Child("Rim"), radius, fangs, ember, spin);
        var wave = Disc(root.Child("Wave"), radius, 1, ember, "Wave");
        wave.Duration = WaveSeconds;
        wave.Lifetime = WaveSeconds;
        wave.SizeOverLife = Curve.Linear((0, 0.1f), (0.5f, 0.7f), (1, 1));
        wave.ColourOverLife = new([(0, Colour.Black), (0.5f, Colour.White), (1, Colour.Black)]);
    }

    static void Rim(SceneObject at, float radius, int fangs, Colour colour, float spin)
    {
        var rim = Disc(at, radius, fangs, colour, "Fangs");
        rim.Loops = false;
        rim.Lifetime = float.MaxValue;
        rim.Spin = spin;
    }

    static ParticleEmitter Disc(SceneObject at, float radius, int repeats, Colour colour, string picture)
    {
        var emitter = at.Add<ParticleEmitter>();
        emitter.Shape = EmitterShape.Point;
        emitter.Rate = 0;
        emitter.Bursts = [new(0, 1)];
        emitter.StartColour = colour;
        emitter.Material = Resources.Load<Material>("Indicators/" + picture);
        at.Add<ProceduralMeshGenerator>(disc =>
        {
            disc.shape = ShapeType.Radial;
            disc.outerRadius = radius;
            disc.segments = 2 * Fangs;
            disc.tiling = new(repeats, 1);
        });
        return emitter;
    }
}
