using System.Text.Json.Serialization;

namespace Diya.Art;

/// <summary>How the ground of a map is shaped, and what grows and stands on it. Lines run through points of X and Z.</summary>
public sealed class LandPlan
{
    /// <summary>The same seed gives the same slopes and the same trees.</summary>
    public int Seed;
    /// <summary>The height by which open country rises and falls, in metres.</summary>
    public float Roll = 4;
    /// <summary>The mountains along the map's edge. Nobody gets beyond their foothills.</summary>
    public float RimWidth = 70, RimHeight = 40;

    /// <summary>Each is as high as its site.</summary>
    public Patch[] Hills = [];
    public Patch[] Lakes = [];
    public Level[] Levels = [];
    public Soil[] Soils = [];
    public Patch[] Pavings = [];
    public Road[] Roads = [];
    public Wall[] Walls = [];
    public Growth[] Growths = [];
    public Building[] Buildings = [];
    /// <summary>Where something that is built leads out over deep water, so that the shore must not hold people back.</summary>
    public Patch[] Crossings = [];

    /// <summary>Where things stand that the plan does not know of. Grass and flowers would grow through their floors.</summary>
    [JsonIgnore] public Patch[] Clearings = [];

    public IEnumerable<Site> Sites => [.. Hills, .. Lakes, .. Levels, .. Soils, .. Pavings, .. Growths, .. Buildings, .. Crossings];

    /// <summary>
    /// Ground made flat at the height of its site and kept free of trees. The realm knows no slopes, so its people stand on these.
    /// </summary>
    public sealed class Level : Patch
    {
        /// <summary>Over how many metres it meets the country around. A short bank makes a cliff.</summary>
        public float Bank = 22;
    }

    /// <summary>Bare or tilled ground, on which nothing grows wild.</summary>
    public sealed class Soil : Patch
    {
        /// <summary>The palette's earth when none is given.</summary>
        public Colour? Colour;
        public bool Furrows;
    }

    public sealed class Road
    {
        public Vector2[] Through = [];
        public float Width = 4;
        /// <summary>Metres from one lamp to the next; 0 for a dark road.</summary>
        public float Lamps;
    }

    public sealed class Wall
    {
        public Vector2[] Through = [];
        public float Height = 3.2f;
    }

    /// <summary>Plants of one kind on a patch. A patch of no extent is one plant, or with a spacing the whole country.</summary>
    public sealed class Growth : Patch
    {
        public string Plant = "";
        /// <summary>Metres between neighbours where it is thickest.</summary>
        public float Spacing;
        /// <summary>The share of the ground that it covers, in groves and drifts.</summary>
        public float Cover = 1;
        public float Scale = 1;
        /// <summary>Sown by hand, on soil too.</summary>
        public bool InRows;
    }

    /// <summary>A template that stands on the ground, or over water at the height of its site.</summary>
    public sealed class Building : Site
    {
        public string Template = "";
        public float Scale = 1;

        internal void PutUp(SceneObject among, Vector3 footing)
        {
            var template = Resources.Load<Template>(Template) ?? throw new InvalidDataException($"There is no \"{Template}\".");
            TempleTown.Put(among, template.Name, footing, Facing, place =>
            {
                place.LocalScale = Vector3.One * Scale;
                template.Fill(place);
            });
        }
    }
}
