using Diya.Art;
using Selvane;

namespace Qel;

/// <summary>The portals, tokens, altars and signs of a map.</summary>
static class Waysides
{
    /// <summary>In metres: the prompt comes up a couple of steps outside of it.</summary>
    const float PortalSensor = 4, TokenSensor = 1.5f, AltarReach = 4.5f;

    public static void AddTo(Scene scene, MapDescription map)
    {
        foreach (var site in map.Portals)
            Put(scene, site.Name, "Places/Portal", site, PortalSensor, sensor => sensor.Add<QelPortal>(portal =>
            {
                portal.areaId = site.Id;
                portal.portalName = site.Name;
                portal.Object.Add<QelMapFx>(light => light.fx = QelGodWar.IsBattlefield(map.Scene) ? QelMapFx.BattlePortal : QelMapFx.Portal);
                portal.routes = [.. site.Routes.Select(route => RouteOf(route, map))];
            }));
        foreach (var site in map.Tokens)
            Put(scene, site.Name, "Places/Urn", site, TokenSensor, sensor =>
            {
                sensor.Add<QelRarirToken>(token => (token.tokenId, token.displayName) = (site.Id, site.Name));
                LetPress(sensor, new(1.1f, 1.7f, 1.1f));
            });
        foreach (var site in map.Altars) PutAltar(scene, site);
        foreach (var site in map.Signs) PutSign(scene, site);
    }

    static void PutAltar(Scene scene, MapDescription.Altar site) => scene.Add(site.Name, place =>
    {
        place.LocalPosition = site.Position;
        place.Layer = Layers.IgnoreRays;
        place.Add<QelAltarStation>(altar =>
        {
            altar.kind = site.Kind;
            altar.displayName = site.Name;
            altar.radius = AltarReach;
        });
        // Past its front edge one presses the urn beside it.
        if (site.Kind == QelAltarStation.Kind.Forge) LetPress(place, new(3.1f, 2.6f, 2), behind: 0.15f);
        // The older windows have none for the urn, and there one walks up to it.
        else if (Setup.Current == Setups.Game) LetPress(place, new(2, 2.6f, 2));
    });

    /// <summary>The body that one sees belongs to the scenery, so the pointer finds another one around it.</summary>
    static void LetPress(SceneObject thing, Vector3 size, float behind = 0) => new SceneObject("Body", thing).Add<BoxCollider>(body =>
    {
        body.Centre = new(0, size.Y / 2, behind);
        body.Size = size;
        body.IsTrigger = true;
    });

    static void PutSign(Scene scene, MapDescription.Sign site) => scene.Add(site.Term, place =>
    {
        place.LocalPosition = site.Position;
        place.Add<SelvaneObjectText>(sign =>
        {
            sign.textfield = site.Term;
            sign.textColour = Colour.Parse("#FFEBB8");
            sign.height = 5;
            sign.minFontSize = 3;
            sign.maxFontSize = 13;
        });
    });

    static void Put(Scene scene, string name, string template, Site site, float reach, Action<SceneObject> giveUse) => scene.Add(name, place =>
    {
        place.SetLocalPlace(site.Position, site.Rotation);
        Resources.Load<Template>(template)!.Fill(place);
        // Only the prompt is to find it: clicks and the camera pass through.
        var sensor = new SceneObject("Sensor", place) { Layer = Layers.IgnoreRays };
        sensor.Add<SphereCollider>(sphere => (sphere.Radius, sphere.IsTrigger) = (reach, true));
        giveUse(sensor);
    });

    static QelPortal.Route RouteOf(MapDescription.Route route, MapDescription from)
    {
        var to = route.Map.Length == 0 ? from : MapDescription.Of(route.Map);
        return new()
        {
            objectId = route.Id,
            destName = route.Name,
            destMap = QelPortal.MapOf(to?.Scene ?? route.Map),
            destInstance = to?.Id ?? 0,
            fee = route.Fee,
            minLevel = route.Level,
            landing = to?.Places.GetValueOrDefault(route.To) ?? Vector3.Zero,
        };
    }
}
