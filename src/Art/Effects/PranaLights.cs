namespace Diya.Art;

/// <summary>The lights that an orb of prana is made of, and the material that adds them to what lies behind.</summary>
static class PranaLights
{
    const string Folder = "QelFx/";

    /// <summary>They are the white sparks of the interface, which the material turns to jade.</summary>
    static readonly Dictionary<string, string> sparks = new()
    {
        ["Alare3"] = "UIFx/fxp_soft",
        ["Flare5Green"] = "UIFx/fxp_twinkle",
        ["StarGreen"] = "UIFx/fxp_star",
        ["SpikystarBW"] = "UIFx/fxp_rays",
    };

    [OnLoad(StartStep.GameParts)]
    static void Offer()
    {
        Resources.AddMaker(Folder, static path => Resources.Load<Texture>(sparks.GetValueOrDefault(path[Folder.Length..])));
        Resources.AddMaker(Folder + "qel_prana_add", static _ =>
        {
            var adding = new Material("OFX/FX") { Tint = Colour.Parse("#73D9A6") };
            adding.Set("_DstBlend", 1);
            return adding;
        });
    }
}
