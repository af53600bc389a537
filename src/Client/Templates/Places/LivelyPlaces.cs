using Diya.Art;
using Selvane;

namespace Qel;

/// <summary>Places that change with the hour, with a match, and with who comes by.</summary>
static class LivelyPlaces
{
    /// <summary>Lamps that the lake people set afloat at dusk.</summary>
    [Template("Places/NightLamps")]
    static void NightLamps(SceneObject place)
    {
        const int Lamps = 7;
        var lamps = new SceneObject[Lamps];
        for (var i = 0; i < Lamps; i++)
        {
            lamps[i] = Put(place, "Places/FloatingLamp");
            lamps[i].LocalPosition = Quaternion.About(Vector3.Up, i * 137.5f) * new Vector3(0, 0, 1.4f * MathF.Sqrt(i));
        }
        place.Add<TimeEventController>(night =>
        {
            night.objectsToToggle = lamps;
            night.activateHour = 18;
            night.activateMinute = 30;
            night.deactivateHour = 6;
        });
    }

    /// <summary>Crystals that only shine for somebody who stands among the stones.</summary>
    [Template("Places/HiddenLight")]
    static void HiddenLight(SceneObject place)
    {
        place.Layer = Layers.IgnoreRays;
        var light = Put(place, "Places/ShiningStones");
        light.Active = false;
        place.Add<SphereCollider>(static room => (room.Radius, room.IsTrigger) = (7, true));
        place.Add<ObjectCollisionTrigger>(secret => secret.objects = [light]);
    }

    /// <summary>Behind its bars the champions wait, until the match begins.</summary>
    [Template("Places/ArenaGate")]
    static void ArenaGate(SceneObject place)
    {
        Put(place, "Models/ChampionsGate");
        var bars = place.Child("Bars");
        bars.Add<ArenaObject>(static gate =>
        {
            gate.moveDistanceY = 2.7f;
            gate.soundClip = [.. Life.Sounds("door")];
        });
        GivesWay.Past(place, Put(bars, "Models/Portcullis"), (new(-1.35f, 0, -0.1f), new(1.35f, 3.2f, 0.1f)));
    }

    static SceneObject Put(SceneObject place, string template)
    {
        var part = new SceneObject(template[(template.IndexOf('/') + 1)..], place);
        Resources.Load<Template>(template)!.Fill(part);
        return part;
    }
}
