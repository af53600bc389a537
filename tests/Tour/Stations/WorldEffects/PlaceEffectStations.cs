/*
 * Pictures effects that belong to a place or a mount: portals, wisps, the tail of light, lanterns
 * and moving parts. Portals and wisps are visited where they are in the game. Lanterns and parts
 * are instead built by hand into a scene registered under the name of their map, loaded beside the
 * current one and unloaded again. Two stations use ByDayAndNight, while the portals go through the
 * same hours by setting the sky themselves.
 */
using Diya.Art;
using Qel;

/// <summary>The effects of maps and mounts, and those that no door leads to.</summary>
static class PlaceEffectStations
{
    [Station]
    static async Task Portals_shine_in_town_and_on_a_battlefield(Tour tour)
    {
        var visit = await tour.EnterWorld();
        foreach (var (map, name) in ((string, string)[])[("Qel_MainWorld", "portal"), ("Qel_Vedid", "battle-portal")])
        {
            await visit.GoTo(map);
            // The portal nearest to the place of arrival is taken; a map without one would end the
            // station at the next line.
            var portal = Scenes.FindComponents<QelMapFx>().MinBy(light => Vector3.Distance(light.Object.Position, visit.Player.Position))!;
            // A spot 7 units before the portal, on the side where the visitor already is. If the
            // visitor is at -4 along the portal's own Z, the sign is -1 and the spot lies 7 units
            // behind it.
            var before = portal.Object.Position + portal.Object.Forward * 7 * MathF.Sign(portal.Object.LocalPoint(visit.Player.Position).Z);
            visit.InRealm(world => world.SetDown(visit.Guest, new(before.X, before.Y, before.Z)));
            await visit.Answered();
            await visit.Settle();
            // Looks from the spot to the portal, height left out, and 12 degrees past it, so that
            // the portal stands a little off the middle.
            visit.Controller.CameraYaw = Quaternion.Look((portal.Object.Position - before).Flat).Angles.Y + 12;
            await tour.Until(() => portal.IsShown);
            // The bridge would bring the server's time back over the hour set below. It is looked
            // up again on each map.
            Scenes.FindComponent<OndaraServerTimeBridge>()!.Enabled = false;
            foreach (var (hour, light) in SignStations.Hours)
            {
                LandStations.SetSky(hour);
                await tour.Seconds(1);
                await tour.Save($"{name}-{light}");
            }
        }
    }

    [Station]
    static async Task Wisps_and_mist_fill_the_halls_of_Zivu(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Try("level 120");
        await visit.Descend("zivu");
        await visit.Sees("fieldfx_" + FxScenery.Wisp);
        await tour.Seconds(4);
        await tour.Save("zivu-wisps");
    }

    [Station]
    static Task A_mount_draws_a_tail_of_light(Tour tour) => SignStations.ByDayAndNight(tour, async (visit, _) =>
    {
        await visit.Change(visit.Player, ("mount", Visit.Lion));
        await tour.Until(() => Scenes.FindComponent<QelTailFX>() is not null);
        await tour.Seconds(1.5);
        // The place tells the run. By day the player is near 0 and runs with D, which carries it
        // beyond 1; by night it therefore runs back with A.
        var isFirst = visit.Player.Position.X < 1;
        // Not awaited at once: the key is held for 0.7 seconds, and the picture at 0.4 falls into
        // the middle of the run. Awaiting it at the end sees the key released before the night
        // begins.
        var running = tour.Hold(isFirst ? Key.D : Key.A, seconds: 0.7);
        await tour.Seconds(0.4);
        // Not in a pause, in which a mount stands.
        await tour.Save(isFirst ? "mount-tail-day" : "mount-tail-night");
        await running;
    });

    [Station]
    static Task Lanterns_glow_on_their_map_and_parts_of_an_effect_move(Tour tour) => SignStations.ByDayAndNight(tour, async (visit, save) =>
    {
        var feet = visit.Player.Position;
        Scenes.Register("Qel_Rozoz", scene =>
        {
            // The last one has a number that the map does not list.
            foreach (var slice in (int[])[120, 121, 122, 123]) scene.Add("Lantern", lantern => Lantern(lantern, slice, feet));
            scene.Add("Effect", effect => MovingParts(effect, feet));
        });
        var map = Scenes.LoadNow("Qel_Rozoz", SceneMode.Additive);
        await tour.Seconds(0.7);
        await save("lanterns-and-parts");
        // Unloaded so that the night's lanterns do not stand among those of the day.
        Scenes.Unload(map);
    });

    /// <summary>
    /// The lanterns hang in a row around the player's middle: slices 120 to 123 give -2.4, -0.8,
    /// 0.8 and 2.4. Each has a material of its own, because the slice is set on the material.
    /// </summary>
    static void Lantern(SceneObject lantern, int slice, Vector3 feet)
    {
        var paper = new Material("Ondara/Map") { Tint = Colour.Parse("#C8A070") };
        paper.Set("_OndaraSlice", slice);
        lantern.Position = feet + new Vector3((slice - 121.5f) * 1.6f, 2.2f, 4);
        var shape = new Shape();
        shape.Paint(Colour.White).Ball(Vector3.Zero, new(0.3f, 0.38f, 0.3f), 12, 8);
        lantern.Add<MeshRenderer>(renderer =>
        {
            renderer.Mesh = shape.ToMesh("Lantern");
            renderer.Material = paper;
        });
    }

    /// <summary>
    /// Both parts are the same upright quad. What sets their movements apart is the mesh name,
    /// which the animator is configured from, so the names must stay as they are.
    /// </summary>
    static void MovingParts(SceneObject effect, Vector3 feet)
    {
        effect.Position = feet + new Vector3(0, 1, 2);
        effect.Add<OndaraEffectRoot>();
        foreach (var (mesh, texture, x) in ((string, string, float)[])[("MFL_1", "Agnew6", -2), ("MPOR_1", "ZurorudC", 2)])
        {
            var part = effect.Child(mesh);
            part.LocalPosition = Vector3.Right * x;
            var material = OndaraFxEffect.GetMaterial(Resources.Load<Texture>("Fx/Textures/" + texture), additive: true);
            part.Add<MeshRenderer>(renderer =>
            {
                renderer.Mesh = OndaraFxEffect.QuadUpright();
                renderer.Material = material;
            });
            part.Add<OndaraEffectAnimator>(animator => animator.ConfigureFromMeshName(mesh, transformDrivenByExternalClip: false));
        }
    }
}
