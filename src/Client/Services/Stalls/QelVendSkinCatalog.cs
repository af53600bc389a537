namespace Qel;

/// <summary>The looks that a stall's box can have.</summary>
public sealed class QelVendSkinCatalog
{
    public const string UsualOpenClip = "a_shop_OPN";

    public sealed class Skin
    {
        /// <summary>The server's name for it.</summary>
        public string id = "";
        public string displayName = "", tier = "", blurb = "";
        /// <summary>Its price where the server names none.</summary>
        public int tickets = 1;
        /// <summary>Everybody owns it.</summary>
        public bool free;
        public Material? material;
        public Picture? thumbnail;
    }

    /// <summary>The box that wears the skins.</summary>
    public Template? boxPrefab;
    /// <summary>The plainer box as which the free skin may show instead.</summary>
    public Template? generalPrefab;
    public Picture? generalThumb;
    public string openClip = UsualOpenClip;
    public List<Skin> skins = [];

    public static QelVendSkinCatalog? Load() => Resources.Load<QelVendSkinCatalog>("QelVendSkins");

    /// <summary>The first skin stands in for one that is not known.</summary>
    public Skin? Get(string? id) => skins.Find(skin => skin.id == id) ?? skins.FirstOrDefault();
}
