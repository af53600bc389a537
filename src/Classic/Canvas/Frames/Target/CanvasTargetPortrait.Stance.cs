using Qel;

namespace Selvane;

// How the target stands to the player, in colours and marks.
public sealed partial class CanvasTargetPortrait
{
    public CanvasPicture? LightImage, mobTypeImage;
    public Picture? friendlyImage, neutralImage, enemyImage;
    public Colour friendlyNameColour = new(0, 1, 0), neutralNameColour = Colour.FromBytes(255, 235, 4), enemyNameColour = new(1, 0, 0);
    public List<TargetMobTyp> mobtypeDefinition = [];
    /// <summary>Puts the mark of the kind on both sides of the name.</summary>
    public bool mobTypeAddStars;

    /// <summary>The mark of a fight between players runs out, and its colour with it.</summary>
    bool isBlinking;

    /// <summary>Lights the lamp, and gives the colour of the name.</summary>
    Colour ShowStance(SelvaneObjectNode target)
    {
        var stance = Portrayed.StanceOf(target);
        var isKnown = target.PropertyExists("reaction");
        var isEnemy = isKnown && (target.CheckBooleanProperty("aggressive") || QelSafeClient.Stat(target, "reaction") < 0);
        var isFriend = isKnown && !isEnemy && QelSafeClient.Stat(target, "reaction") > 0;
        isBlinking = QelSafeClient.Stat(target, "pvpMark") == 1;

        agroImage?.Enabled = isEnemy;
        LightImage?.Enabled = isKnown;
        LightImage?.Picture = isEnemy ? enemyImage : isFriend ? friendlyImage : neutralImage;
        return stance switch
        {
            "pvp-chaotic-mark" => SelvaneSettings.Instance!.MobNamePvpAttackedColor,
            "pvp-chaotic-karma" => SelvaneSettings.Instance!.MobNamePvpFullColor,
            _ when !isKnown => Colour.White,
            _ => isEnemy ? enemyNameColour : isFriend ? friendlyNameColour : neutralNameColour,
        };
    }

    /// <summary>Gives what stands beside the name.</summary>
    string ShowMobType(int? kind)
    {
        var definition = kind is null ? null : mobtypeDefinition.FindLast(one => one.Mobtype == kind);
        mobTypeImage?.Picture = definition?.additionalImage;
        mobTypeImage?.Object.Active = definition?.additionalImage is not null;
        return mobTypeAddStars && definition is not null ? definition.mark : "";
    }
}
