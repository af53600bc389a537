/*
 * Gathers what the files of a map place on it and reports whatever stands in something else.
 * ThingsOf reads the map's own sheet, GrowthsOf the realm's mining sheet, and BuildingsOf the
 * buildings and dressing; all three give Things, which are circles on the ground. The test
 * compares these in pairs, probes the loaded scene for colliders, and looks for low plants on
 * floors. Faults are collected and shown together at the end, so one run names all that were found
 * on a map.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Diya.Art;
using Qel;

namespace Tests.Maps;

/// <summary>Whoever places something on a map sees only its own file. Here all of them stand side by side.</summary>
public class PlacedThingsTests
{
    /// <summary>
    /// Radii for things whose size is not taken from a model.
    /// </summary>
    const float Person = 0.35f, Pole = 0.12f, Vein = 0.75f, Herb = 0.3f;

    /// <param name="Walks">Has a round, or is a step on one. Two who walk make way for each other.</param>
    sealed record Thing(string Name, Vector3 Place, float Radius, bool IsBuilt = false, bool HasFloor = false, bool Walks = false, bool IsStep = false);

    /// <summary>
    /// Every map file in the content folder gives a row, so a new map is tested without a change
    /// here.
    /// </summary>
    public static TheoryData<string> Maps => [.. Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "content", "maps"), "*.json")
        .Select(static path => Path.GetFileNameWithoutExtension(path)).Order()];

    [Theory]
    [MemberData(nameof(Maps))]
    public void Nothing_that_is_placed_stands_in_something_else(string scene) => Game.Play(async game =>
    {
        var map = MapDescription.Of(scene)!;
        // Gives a downloaded map a scene under its own name. This has to come before LoadNow,
        // which asks for that name.
        if (map.IsDownloaded) Scenes.Register(scene, static made => made.Add("Map", place => Resources.Load<Template>("Maps/OfThisScene")!.Fill(place)));
        Scenes.LoadNow(scene);
        await game.Frames(2);
        Thing[] things = [.. ThingsOf(map), .. GrowthsOf(map), .. BuildingsOf(map)];
        List<string> faults = [];
        for (var i = 0; i < things.Length; i++)
        {
            // Looks only at earlier things, so each pair is tested once. Two walkers are let off
            // if one of them is a step on a round, but not where both have their standing places.
            // The factor 0.9 allows a slight overlap: two people of radius 0.35 may come as near
            // as 0.63.
            foreach (var other in things[..i])
                if (!(things[i].Walks && other.Walks && (things[i].IsStep || other.IsStep)) && (things[i].Place - other.Place).Flat.Length < 0.9f * (things[i].Radius + other.Radius))
                    faults.Add($"{things[i].Name} stands in {other.Name}");
            // Portals, tokens and dressing are marked as built and are not probed for colliders.
            if (!things[i].IsBuilt && Solid(things[i].Place, things[i].Radius) is { } solid) faults.Add($"{things[i].Name} stands in {PathOf(solid)}");
        }
        // A scene without a Landscape has no undergrowth, and the check of the floors then finds
        // nothing.
        Planted[] undergrowth = [.. (Scenes.FindComponent<Landscape>()?.Stands ?? []).Where(static stand => stand.Plant.IsLow).SelectMany(static stand => stand.Plants)];
        faults.AddRange(from thing in things where thing.HasFloor && undergrowth.Any(plant => (plant.Position - thing.Place).Flat.Length < 0.9f * thing.Radius)
            select $"Grass or flowers grow through the floor of {thing.Name}");
        Assert.True(faults.Count == 0, $"On {scene}:\n{string.Join('\n', faults.Distinct())}");
    }, Desktop.Options([]) with { Screen = ScreenKind.OffScreen, FirstScene = null });

    static IEnumerable<Thing> ThingsOf(MapDescription map)
    {
        var sheet = JsonNode.Parse(map.Source)!;
        // A kind that the sheet does not have counts as an empty list.
        foreach (var kind in new[] { "people", "spawns", "companions", "portals", "tokens", "fixtures", "objects" })
            foreach (var entry in sheet[kind]?.AsArray() ?? [])
            {
                var site = entry.Deserialize<Site>(Json.Options)!;
                // The model decides the radius if the entry names one. Otherwise a portal is
                // measured by the common portal model, and anything else counts as a person.
                var radius = entry!["model"] is { } model ? RadiusOf(model.GetValue<string>()) : kind == "portals" ? RadiusOf("Places/Portal") : Person;
                yield return new($"{entry["name"]}", map.Places[site.At] + site.Offset, radius, kind is "portals" or "tokens",
                    HasFloor: kind == "portals" || $"{entry["model"]}" == "Objects/Arch", Walks: entry["round"] is not null);
                // Steps take the creature's girth from the combat sheet, while the standing place
                // above uses the radius of the model.
                foreach (var step in StepsOf(entry, map.Places[site.At] + site.Offset)) yield return new($"{entry["name"]} on its round", step, GirthOf($"{entry["name"]}"), Walks: true, IsStep: true);
            }
    }

    static float GirthOf(string creature)
    {
        const float Usual = 0.5f;
        // Falls back to 0.5 both for a creature that the sheet does not list and for one without a
        // girth.
        return Sheet("combat")["creatures"]!.AsArray().FirstOrDefault(kind => $"{kind!["name"]}" == creature)?["girth"]?.GetValue<float>() ?? Usual;
    }

    static JsonObject Sheet(string feature) =>
        Json.Read<JsonObject>(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "realm", "features", $"{feature}.json")))!;

    /// <summary>From where it stands over each mark and back, a step at a time.</summary>
    static IEnumerable<Vector3> StepsOf(JsonNode entry, Vector3 start)
    {
        const float Step = 0.5f;
        var marks = entry["round"]?.Deserialize<Vector3[]>(Json.Options) ?? [];
        // Marks are offsets from the start, not from the mark before. An entry without a round
        // gives a single leg of length 0 and so no steps.
        Vector3[] round = [start, .. marks.Select(mark => start + mark), start];
        // Yields only points strictly within a leg: one of 1.2 gives 0.5 and 1.0, one of 1.0 gives
        // just 0.5.
        foreach (var (from, to) in round.Zip(round.Skip(1)))
            for (var gone = Step; gone < (to - from).Length; gone += Step) yield return from + (to - from).Normalised * gone;
    }

    /// <summary>What is so small that one looks at it from above. Houses have walls, which <see cref="Solid"/> finds.</summary>
    static IEnumerable<Thing> BuildingsOf(MapDescription map)
    {
        const float Small = 3;
        // Union yields equal entries once; a building named in both lists would otherwise stand in
        // itself.
        foreach (var building in (map.Land?.Buildings ?? []).Union(map.Dressing))
        {
            var box = BoundsOf(building.Template);
            // A festoon becomes two thin poles, half its scaled width to either side and turned
            // with its facing. With a width of 6 and a scale of 1 they stand 3 from the middle.
            if (building.Template == "Places/Festoon")
            {
                // One walks below its rope.
                foreach (var end in (float[])[-0.5f, 0.5f])
                    yield return new("a pole of " + building.Template,
                        building.Position + Quaternion.About(Vector3.Up, building.Facing) * new Vector3(end * building.Scale * box.Size.X, 0, 0), Pole, IsBuilt: true);
                continue;
            }
            // The mean of half the width and half the depth: 4 by 2 gives 1.5.
            var radius = (box.Size.X + box.Size.Z) / 4 * building.Scale;
            // Leaves out what is large, what is as flat as a rug, and what hangs 1 or more above
            // its origin. Height and lower edge are those of the unscaled template; only the
            // radius has the scale in it.
            if (radius < Small && box.Size.Y > 0.4f && box.Min.Y < 1) yield return new(building.Template, building.Position, radius, IsBuilt: true);
        }
    }

    /// <summary>Veins, herbs and fruit trees.</summary>
    static IEnumerable<Thing> GrowthsOf(MapDescription map)
    {
        // One sheet holds the fields of several maps, so only those of this scene are taken.
        foreach (var field in Sheet("mining")["fields"]!.AsArray().Where(field => field!["map"]!.GetValue<string>() == map.Scene))
            foreach (var entry in field!["nodes"]!.AsArray())
            {
                var site = entry.Deserialize<Site>(Json.Options)!;
                yield return new($"the {entry!["plant"] ?? "vein"} at {site.At} {site.Offset}", map.Places[site.At] + site.Offset,
                    entry["plant"] is null ? Vein : Herb);
            }
    }

    static float RadiusOf(string model) => BoundsOf(model).Size is var size ? (size.X + size.Z) / 4 : 0;

    /// <summary>
    /// Makes the model in the running scene just to measure it. The bounds are read into an array
    /// before the model is destroyed, and it must be gone before Solid probes the scene, or it
    /// could be found there. A model without mesh renderers gives empty bounds.
    /// </summary>
    static Bounds BoundsOf(string model)
    {
        var made = Resources.Load<Template>(model)!.Make();
        var parts = made.GetAllInChildren<MeshRenderer>().Select(static part => part.Bounds).ToArray();
        made.DestroyNow();
        return parts.Length == 0 ? default : parts.Aggregate(static (all, one) => all.Including(one));
    }

    /// <summary>
    /// Returns the first collider in a box above the place, or null if there is none. The ground is
    /// passed over, since things are meant to stand on it.
    /// </summary>
    static Collider? Solid(Vector3 place, float radius)
    {
        List<Collider> found = [];
        Physics.InBox(place + Vector3.Up * 0.62f, new(radius * 1.6f, 0.94f, radius * 1.6f), Quaternion.Identity, found, triggers: false);
        return found.Find(static solid => solid is not GroundCollider);
    }

    static string PathOf(Collider solid) => $"{solid.Object.Parent?.Parent?.Name}/{solid.Object.Parent?.Name}/{solid.Object.Name} at {solid.Object.Position}";
}
