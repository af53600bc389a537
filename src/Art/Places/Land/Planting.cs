namespace Diya.Art;

public readonly record struct Planted(Vector3 Position, float Turn, float Scale);

/// <summary>All plants of one kind in a country.</summary>
public sealed record Stand(Plant Plant, List<Planted> Plants);

/// <summary>Decides where each plant of a plan stands. It comes out the same for every player, since they walk around the same trunks.</summary>
sealed class Planting(Terrain terrain, RoadNet roads, LandPalette palette)
{
    /// <summary>Obstacles keep this far from their like, so that there is always a passage between.</summary>
    const float Room = 5.5f;

    readonly Dictionary<string, Stand> stands = [];
    readonly Dictionary<(int, int), Vector2> taken = [];

    /// <param name="isSeen">Without a screen only what stands in the way matters.</param>
    public List<Stand> Grow(bool isSeen)
    {
        foreach (var (number, growth) in terrain.Plan.Growths.Index())
        {
            if (!stands.TryGetValue(growth.Plant, out var stand))
                stands[growth.Plant] = stand = new(Plant.Named(growth.Plant, palette), []);
            if (isSeen || stand.Plant.Girth > 0) Sow(growth, stand, new Random(terrain.Plan.Seed * 1000 + number), number);
        }
        return [.. stands.Values];
    }

    void Sow(LandPlan.Growth growth, Stand stand, Random dice, int number)
    {
        if (growth.Spacing <= 0)
        {
            Put(stand, new(growth.Position.X, growth.Position.Z), growth.Facing, growth.Scale);
            return;
        }
        var isEverywhere = growth.Frame.IsEmpty;
        var frame = isEverywhere ? new(terrain.Origin.X, terrain.Origin.Y, terrain.Side, terrain.Side) : growth.Frame;
        var stray = growth.Spacing * (growth.InRows ? 0.25f : 0.9f);
        for (var z = frame.Y + growth.Spacing / 2; z < frame.Bottom; z += growth.Spacing)
            for (var x = frame.X + growth.Spacing / 2; x < frame.Right; x += growth.Spacing)
            {
                var at = new Vector2(x + dice.Between(-stray, stray) / 2, z + dice.Between(-stray, stray) / 2);
                // Towards its edge it thins out.
                if (!isEverywhere && growth.Distance(at.X, at.Y) > -dice.NextSingle() * growth.Radius * 0.3f) continue;
                if (growth.Cover < 1 && Drift(at, stand.Plant, number) > growth.Cover) continue;
                if (Thrives(stand.Plant, at, growth.InRows)) Put(stand, at, dice.Between(0, 360), growth.Scale * dice.Between(0.78f, 1.25f));
            }
    }

    /// <summary>Spread about evenly from 0 to 1, and alike for neighbours.</summary>
    float Drift(Vector2 at, Plant plant, int number) => terrain.Swell(at.X, at.Y, plant.Girth > 0 ? 45 : 11, 50 + number, layers: 1);

    bool Thrives(Plant plant, Vector2 at, bool isSown)
    {
        var aboveWater = terrain.HeightAt(at.X, at.Y) - Terrain.WaterLevel;
        if (aboveWater < plant.AboveWater.From || aboveWater > plant.AboveWater.To) return false;
        if (roads.DistanceAt(at.X, at.Y) < (plant.Girth > 0 ? 2.5f : plant.IsLow ? 0.2f : 1.2f)) return false;
        if (terrain.NormalAt(at.X, at.Y).Y < 0.8f || Patch.AnyHolds(terrain.Plan.Pavings, at, 0.3f)) return false;
        if (Patch.AnyHolds(terrain.Plan.Crossings, at, 0)) return false;
        if (!isSown && Patch.AnyHolds(terrain.Plan.Soils, at, plant.IsLow ? 0 : 2)) return false;
        if (plant.IsLow) return terrain.Inland.Contains(at);
        return !Patch.AnyHolds(terrain.Plan.Levels, at, 1) && (plant.Girth <= 0 || HasRoom(at));
    }

    bool HasRoom(Vector2 at)
    {
        var (column, row) = CellOf(at);
        for (var z = row - 2; z <= row + 2; z++)
            for (var x = column - 2; x <= column + 2; x++)
                if (taken.TryGetValue((x, z), out var other) && Vector2.Distance(other, at) < Room) return false;
        return true;
    }

    /// <summary>Cells so small that none can hold two.</summary>
    static (int, int) CellOf(Vector2 at) => ((int)MathF.Floor(at.X / Room * 1.5f), (int)MathF.Floor(at.Y / Room * 1.5f));

    void Put(Stand stand, Vector2 at, float turn, float scale)
    {
        // Only now, after the dice: all other plants stay where they are.
        if (stand.Plant.Girth <= 0 && Patch.AnyHolds(terrain.Plan.Clearings, at, 0)) return;
        stand.Plants.Add(new(new(at.X, terrain.HeightAt(at.X, at.Y), at.Y), turn, scale));
        if (stand.Plant.Girth > 0) taken[CellOf(at)] = at;
    }
}
