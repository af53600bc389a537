/*
 * Seats figures on the sanctum's stage and joins the pictures of one station into a single sheet.
 * A station opens a Gallery, calls Seat for each body or Take for a further look at the same one,
 * and ends with Save. Seat leads to Take, which checks the silhouette and adds the stage's texture
 * to the gallery's list; Save lays that list out four to a row. Save needs at least one picture,
 * because it reads the size from the first.
 */
using Qel;

/// <summary>The sanctum's stage without its window: rows of figures on a dark ground, with the floor line drawn in.</summary>
static class SanctumStations
{
    [Station]
    static async Task Everybody_sits_equally_tall_in_the_sanctum(Tour tour)
    {
        var gallery = await Gallery.Open(tour);
        (string Tribe, string Clothes, string Hat)[] people =
            [("Deva", "Guard", ""), ("Gandharva", "Traveller", "Turban"), ("Zivu", "Elder", ""), ("Rakshasa", "Merchant", "WatchHelm")];
        // Two sexes with four people each make eight pictures, so the sheet has the men in its
        // upper row and the women in the lower, with each tribe in one column.
        foreach (var sex in new[] { "Man", "Woman" })
            foreach (var (tribe, clothes, hat) in people)
            {
                var sitter = await gallery.Visit.Meet($"Characters/{tribe}/{sex}/{clothes}", new(0, 0, 3), 180, Visit.Wearing("Helmet", hat));
                await gallery.Seat(sitter.SceneObject);
            }
        gallery.Save("sanctum-people");
    }

    [Station]
    static async Task Nothing_but_body_and_clothes_comes_into_the_sanctum(Tour tour)
    {
        var gallery = await Gallery.Open(tour);
        var visit = gallery.Visit;
        var rig = gallery.Rig;
        // The player is loaded with arms, wings, a pet, effects and a mount, and photographed that
        // way in the world. The sheet can then be held against that picture to see what the stage
        // left out.
        await visit.Arm(visit.Player, ("One Hand Sword", "Sword"), ("Shield", "Shield"));
        await visit.SetOwn(Visit.Wearing("Armor", "WatchCuirass"), Visit.Wearing("Boots", "RoadBoots"), Visit.Wearing("Helmet", "Turban"),
            Visit.Wearing("Gloves", "TravellerGloves"), Visit.Wearing("Wings", "Wings"), Visit.Wearing("Pet", "NightCub"));
        foreach (var effect in new[] { "Iron Skin", "Lulled", "Veiled", "Winged" }) await visit.Try($"effect {effect}");
        await visit.SetOwn(("mount", Visit.Lion));
        await tour.Seconds(2);
        await tour.Save("sanctum-source");
        await gallery.Seat(null);
        foreach (var slot in new[] { "Helmet", "Chest", "Gloves", "Pants", "Greaves" })
        {
            // A slot that does not light up stops the station, while a figure that is cut is
            // merely logged by Take.
            if (!rig.HighlightSlot(slot)) throw new InvalidOperationException($"Nothing lights up for {slot}.");
            await tour.Seconds(0.55);
            gallery.Take();
        }
        await tour.Seconds(0.6);
        rig.Pulse(new(1, 0.45f, 0.3f));
        await tour.Seconds(0.1);
        gallery.Take();
        // Wearing without an item empties the helmet slot, so the wig is not tried together with
        // the turban. This last seating is the eighth picture and completes the second row.
        await visit.SetOwn(Visit.Wearing("Costume", "FestivalDress"), Visit.Wearing("Helmet"), Visit.Wearing("Wigs", "HermitCoils"));
        await gallery.Seat(null);
        gallery.Save("sanctum-stripped-and-lit");
    }

    [Station]
    static async Task The_sanctum_has_three_ways_of_fitting(Tour tour)
    {
        var gallery = await Gallery.Open(tour);
        var rig = gallery.Rig;
        await gallery.Seat(null);
        // The settings are switched off one after another and not restored: the first picture has
        // both fits, the second lacks boneFit, and the last two lack pixelFit as well.
        rig.boneFit = false;
        await gallery.Seat(null);

        // This body is made from a template and not met in the world, so it gets its Animator and
        // state table by hand.
        var body = Resources.Load<Template>("Bodies/Woman/Traveller")!.Make();
        body.Add<Animator>().Table = Resources.Load<StateTable>("Animation/person");
        rig.pixelFit = false;
        await gallery.Seat(body);

        // Without a seated clip only the settling is left.
        body.Add<ClipMixer>();
        await gallery.Seat(body);
        gallery.Save("sanctum-fits");
    }

    sealed class Gallery(Tour tour, Visit visit, QelSanctumStageRig rig)
    {
        const int InARow = 4;
        static readonly Colour Ground = Colour.Parse("#1A1410"), FloorLine = Colour.Parse("#82704C");

        readonly List<Texture> pictures = [];

        public Visit Visit => visit;
        public QelSanctumStageRig Rig => rig;

        public static async Task<Gallery> Open(Tour tour)
        {
            var visit = await tour.EnterWorld(new() { Wishes = { ["prefab"] = "Characters/Deva/Woman/Traveller" } });
            await visit.Settle();
            // The rig is configured in the callback, before any Seat opens it. With the sit-down
            // transition on, a figure needs time before it can be photographed.
            return new(tour, visit, new SceneObject("Sanctum").Add<QelSanctumStageRig>(rig =>
            {
                rig.playSitDownTransition = true;
                rig.figureScaleMultiplier = 1;
                rig.displayRowsHint = 640;
            }));
        }

        /// <summary>Without a body, the player's.</summary>
        public async Task Seat(SceneObject? body)
        {
            // ProbeSource is static, so it is set on each call, and to null for the player.
            // Otherwise the body of an earlier call would be seated again. It has to be in place
            // before Open.
            QelSanctumStageRig.ProbeSource = body is null ? null : () => body;
            rig.Open();
            await tour.Seconds(2);
            Take();
        }

        public void Take()
        {
            var drawn = rig.ReadSilhouette();
            // A missing silhouette fails this pattern too and is logged. The number is that of the
            // picture about to be added, counted from 1, and the picture is kept even when it is
            // cut, so that the sheet shows the trouble.
            if (drawn is not { TouchTop: false, TouchSide: false, Lo: > 0 }) Log.Error($"Figure {pictures.Count + 1} is cut: {drawn}");
            pictures.Add(rig.Texture!.Read());
        }

        public void Save(string name)
        {
            var width = pictures[0].Width;
            var height = pictures[0].Height;
            // Rounds up to whole rows: eight pictures give 11 / 4 = 2, and five give 8 / 4 = 2 as
            // well. Places without a picture keep the default colour.
            var rows = (pictures.Count + InARow - 1) / InARow;
            var floor = (int)(rig.groundRowFromBottom / QelSanctumStageRig.VIEW_H * height);
            var sheet = new Colour[InARow * width * rows * height];
            foreach (var (n, picture) in pictures.Index())
                for (var pixel = 0; pixel < width * height; pixel++)
                {
                    // The quotient is the row and the remainder the column: with a width of 640,
                    // pixel 1300 is y = 2, x = 20.
                    var (y, x) = Math.DivRem(pixel, width);
                    Colour drawn = picture.Texel(x, y);
                    // Rows count from the bottom, so the sheet row is turned round to put the
                    // first picture at the top left. With two rows, picture 5 lands in the bottom
                    // row, second column.
                    var at = ((rows - 1 - n / InARow) * height + y) * InARow * width + n % InARow * width + x;
                    // The figure's alpha serves as the weight of the blend and is set to 1 in the
                    // colour itself, so it counts once. Where the figure is transparent, the
                    // ground or the floor line shows through.
                    sheet[at] = Colour.Lerp(y == floor ? FloorLine : Ground, drawn.WithAlpha(1), drawn.A);
                }
            tour.Save(name, Texture.FromPixels(InARow * width, rows * height, sheet));
        }
    }
}
