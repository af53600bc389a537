/*
 * Turns stands of plants into a prop library whose placements lie cell by cell, so that
 * OndaraInstancedMapRenderer can skip a whole cell at once. Bake makes one prop per stand, cuts
 * its sorted placements into runs, and gathers the runs of a cell under one box. Dress has to
 * follow before anything shows, since the renderer passes over props without a material.
 */
using Diya.Art;
using static Qel.OndaraPropLibrary;

namespace Qel;

/// <summary>Makes a library of props from what grows in a country.</summary>
public static class PropBaker
{
    /// <summary>On any thread, and therefore without materials.</summary>
    public static OndaraPropLibrary Bake(string map, IEnumerable<Stand> stands, float cellSide)
    {
        (int, int) CellOf(Vector3 place) => ((int)MathF.Floor(place.X / cellSide), (int)MathF.Floor(place.Z / cellSide));
        // Sorting puts a cell's placements side by side, so that a start and a count can describe
        // them. Floor keeps cells equal across zero: with a side of 10, X = -3 falls in cell -1
        // and X = 3 in cell 0, where a bare cast would give 0 for both.
        Prop[] props = [.. stands.Select(stand => PropOf(stand.Plant, stand.Plants.OrderBy(plant => CellOf(plant.Position))))];
        Mesh[] meshes = [.. props.SelectMany(static prop => prop.lods).OfType<Mesh>()];
        // Numbered before grouping, so Start counts within the prop's whole array: cells A, A, B
        // give the runs (A, 0, 2) and (B, 2, 1).
        var runs = props.SelectMany((prop, number) => prop.placements.Index()
            .GroupBy(entry => CellOf(entry.Item.position), (cell, run) => new Run(cell, number, run.First().Index, run.Count())));
        return new()
        {
            props = props,
            cells = [.. runs.GroupBy(static run => run.Cell, (_, within) => Gather(props, [.. within]))],
            sourceMap = map,
            globalScale = 1,
            totalPlacements = props.Sum(static prop => prop.placements.Length),
            uniqueVertices = meshes.Sum(static mesh => mesh.VertexCount),
            uniqueTriangles = meshes.Sum(static mesh => mesh.IndexCount / 3),
        };
    }

    /// <summary>Gives the materials to a library that was baked from these stands.</summary>
    public static void Dress(OndaraPropLibrary library, IEnumerable<Stand> stands)
    {
        // Pairs by position alone, so the stands must come in the order that Bake had.
        foreach (var (prop, stand) in library.props.Zip(stands)) prop!.material = stand.Plant.Material();
    }

    /// <summary>The placements of one prop in one cell.</summary>
    readonly record struct Run((int, int) Cell, int Prop, int Start, int Count);

    static Prop PropOf(Plant plant, IEnumerable<Planted> plants)
    {
        // At least one mesh is needed, as Aggregate without a seed throws on an empty sequence.
        var meshes = plant.MakeMeshes();
        return new()
        {
            name = plant.Name,
            lods = meshes,
            lodDistances = [.. plant.Forms.Select(static form => form.Until)],
            placements = [.. plants.Select(static one =>
                new OndaraPropLibrary.Placement(one.Position, Quaternion.About(Vector3.Up, one.Turn), one.Scale))],
            localBounds = meshes.Select(static mesh => mesh.Bounds).Aggregate(static (all, one) => all.Including(one)),
        };
    }

    /// <summary>The box holds whole crowns, so that none vanishes at the edge of the view.</summary>
    static Cell Gather(Prop[] props, Run[] runs) => new()
    {
        bounds = runs.SelectMany(run => props[run.Prop].placements.Skip(run.Start).Take(run.Count)
                .Select(placement => props[run.Prop].localBounds.Transformed(placement.ToMatrix())))
            .Aggregate(static (all, one) => all.Including(one)),
        propIndices = [.. runs.Select(static run => run.Prop)],
        placementStart = [.. runs.Select(static run => run.Start)],
        placementCount = [.. runs.Select(static run => run.Count)],
    };
}
