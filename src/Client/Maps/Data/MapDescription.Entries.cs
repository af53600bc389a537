using Diya.Art;

namespace Qel;

public sealed partial class MapDescription
{
    /// <summary>One of the realm's creatures, by name.</summary>
    public sealed class Inhabitant : Site
    {
        public string Name = "";
        /// <summary>The wayfinder's words about them.</summary>
        public string Note = "";
        public int Level;
    }

    /// <summary>A place that the maps show and the wayfinder lists.</summary>
    public sealed class Landmark : Site
    {
        public string Name = "";
        /// <summary>The minimap leaves it out.</summary>
        public bool IsMinor;
    }

    public sealed class Portal : Site
    {
        public int Id;
        public string Name = "";
        public Route[] Routes = [];
    }

    public sealed class Route
    {
        public int Id;
        public string Name = "";
        /// <summary>The scene that it leads to; empty for the portal's own.</summary>
        public string Map = "";
        /// <summary>The named place there.</summary>
        public string To = "Gate";
        public int Fee, Level;
    }

    public sealed class Usable : Site
    {
        public string Model = "";
    }

    public sealed class Token : Site
    {
        public int Id;
        public string Name = "";
    }

    /// <summary>Where the forge or the urn is opened. Its model is one of the map's buildings.</summary>
    public sealed class Altar : Site
    {
        public QelAltarStation.Kind Kind;
        public string Name = "";
    }

    /// <summary>Words in the air over a place.</summary>
    public sealed class Sign : Site
    {
        public string Term = "";
    }

    public enum ZoneKind
    {
        /// <summary>Nobody is attacked there.</summary>
        Sanctuary,
        /// <summary>A part of a sanctuary with a name of its own.</summary>
        Quarter,
    }

    public sealed class Zone : Patch
    {
        public string Name = "";
        public ZoneKind Kind;
        /// <summary>Played there in place of the map's safe music.</summary>
        public string[] Music = [];
    }

    /// <summary>A rectangle in which players fight one another.</summary>
    public sealed class PvpGround : Patch
    {
        public string Name = "";
        /// <summary>"gods", "guild", "party" or "everyone".</summary>
        public string Sides = "";
        /// <summary>The id of the currency that a kill brings.</summary>
        public int Pays;
        /// <summary>Minutes until the same victim brings it again.</summary>
        public int Again;
    }

    /// <summary>Tracks by their content keys.</summary>
    public sealed class Playlists
    {
        public string[] Outside = [], Safe = [];
    }
}
