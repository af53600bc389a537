/*
 * Registers two makers at start-up: one for the catalogue of skins, one for the boxes asked for
 * under "Stalls/". Both draw on the same looks: a look is painted into a material, the material
 * goes into a box, and a thumbnail photographs such a box on a stage. The general box is kept
 * apart from the chests, so it has its own fields in the catalogue and is not listed among the
 * skins.
 */
using Diya.Art;
using Qel;

namespace Selvane;

/// <summary>The skins of stalls: their catalogue, and the boxes that servers name as "Stalls/tiger".</summary>
static class StallSkins
{
    const string General = "general";
    const int ThumbWidth = 320, ThumbHeight = 280;

    /// <param name="Colours">Of the body, the lining, the inlays and the metal.</param>
    sealed record Look(string Id, string Name, string Tier, int Tickets, string[] Colours, string Blurb);

    static readonly Look crate = new(General, "General box", "", 0, ["#9A6A3E", "#2F4A6B", "#E6CFA0", "#8E96A2"], "");

    /// <summary>
    /// The first entry must stay the classic one, since it is both the catalogue's box and the
    /// fallback for unknown ids.
    /// </summary>
    static readonly Look[] chests =
    [
        new(QelVendState.ClassicSkin, "Classic", "CLASSIC", 0, ["#4A2A20", "#7A1F2A", "#6B4028", "#D89C48"], ""),
        new("vermilion", "Vermilion Court", "STANDARD", 1, ["#C8321E", "#1E1618", "#24141A", "#EEBE58"],
            "Twelve coats of red lacquer, as on the gates of the palace."),
        new("porcelain", "Porcelain Lake", "PREMIUM", 2, ["#E9EDF0", "#24489A", "#2F5FB8", "#AEB9C8"],
            "White as the mist at dawn, blue as the water below it."),
        new("crane", "Jade Crane", "PREMIUM", 2, ["#2E7A62", "#EADFC8", "#F2EDE2", "#D8DCE2"],
            "For those who can stand very still until the price is right."),
        new("tiger", "Golden Tiger", "EXCLUSIVE", 3, ["#E08A24", "#5A1418", "#1A1412", "#FFD878"],
            "Nobody haggles with it twice."),
    ];

    [OnLoad(StartStep.GameParts)]
    static void Offer()
    {
        Resources.AddMaker<QelVendSkinCatalog>("QelVendSkins", static _ => Catalogue());
        // Takes what follows the first slash as the id: "Stalls/tiger" gives "tiger".
        Resources.AddMaker<Template>("Stalls/", static path => InWorld(path[(path.IndexOf('/') + 1)..]));
    }

    /// <summary>
    /// The chests share one prefab, painted as the classic; a skin differs from it by its material
    /// alone. Free follows from a price of 0 tickets.
    /// </summary>
    static QelVendSkinCatalog Catalogue() => new()
    {
        boxPrefab = Box(chests[0], StallBoxes.OpenClip),
        generalPrefab = Box(crate, StallBoxes.OpenClip),
        generalThumb = Thumbnail(crate),
        skins = [.. chests.Select(look => new QelVendSkinCatalog.Skin
        {
            id = look.Id, displayName = look.Name, tier = look.Tier, blurb = look.Blurb,
            tickets = look.Tickets, free = look.Tickets == 0,
            material = Paint(look), thumbnail = Thumbnail(look),
        })],
    };

    /// <summary>A skin that this client does not know shows as the classic one.</summary>
    static Template InWorld(string id)
    {
        // The general id is tested first because the crate is not among the chests and would
        // otherwise fall back to the classic.
        var box = Box(id == General ? crate : Array.Find(chests, look => look.Id == id) ?? chests[0], StallBoxes.IdleClip);
        return new(id, root =>
        {
            box.Fill(root.Child("Model"));
            // It comes as an inhabitant, and would be pushed off by a collider of its own.
            root.Add<Mover>(mover =>
            {
                // The centre lies at half the height, so the capsule reaches from the ground, 0,
                // up to 0.9.
                mover.Radius = 0.45f;
                mover.Height = 0.9f;
                mover.Centre = Vector3.Up * 0.45f;
            });
            root.Add<SelvaneMobName>(static plate => (plate.minFontSize, plate.shopScale) = (0.5f, 18));
        });
    }

    static StallBoxes.Kind KindOf(Look look) => look == crate ? StallBoxes.Kind.Crate : StallBoxes.Kind.Chest;

    /// <summary>
    /// Reads four colours by position, so a look with fewer would throw here.
    /// </summary>
    static Material Paint(Look look) => StallBoxes.Paint(KindOf(look), look.Id, look.Colours[0], look.Colours[1], look.Colours[2], look.Colours[3]);

    static Template Box(Look look, string clip)
    {
        // Painted once, outside the builder, so that whatever is made from this template shares
        // the material.
        var material = Paint(look);
        return new("StallBox", root => StallBoxes.Build(root, KindOf(look), material, clip));
    }

    static Picture Thumbnail(Look look) => Busts.Take($"Stall {look.Id}", ThumbWidth, ThumbHeight, stage =>
    {
        stage.Add(Box(look, StallBoxes.IdleClip).Make());
        return () => stage.LightPerson(0.8f).Look(from: new(-1.3f, 1.5f, 3.1f), at: new(0, 0.46f, -0.06f), fieldOfView: 21);
    });
}
