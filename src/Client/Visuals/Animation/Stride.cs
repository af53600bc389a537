/*
 * Scales the ground speed of a walking or running clip to the legs of the body that plays it. A
 * table keyed by clip name pairs a speed with the leg length it holds for, and NoSlide multiplies
 * that speed by the ratio of the body's leg to the clip's. A name that is not in the table is no
 * error: NoSlide then works from the fallback it was given, and LegOf answers 0. The table is only
 * read once it is built, so calls need no order.
 */
namespace Qel;

/// <summary>At which speed a walk or a run has to be played for the feet to stay where they touch the ground.</summary>
static class Stride
{
    /// <summary>The leg, in metres, for which the speeds of unknown clips are meant.</summary>
    const float UsualLeg = 1.33f;

    /// <summary>The leg that a clip was made on; 0 when the clip is not known.</summary>
    public static float LegOf(Clip clip) => known.GetValueOrDefault(clip.Name).Leg;

    /// <summary>In metres a second, on a body with legs of that length; 0 stands for a length that is not known.</summary>
    public static float NoSlide(Clip clip, float leg, float fallback)
    {
        // An unknown clip takes the caller's fallback as its speed, paired with UsualLeg, so it is
        // scaled like a known one: a fallback of 4 on a leg of 1.197 gives 4 * 1.197 / 1.33 = 3.6.
        var (speed, clipLeg) = known.GetValueOrDefault(clip.Name, (fallback, UsualLeg));
        // Longer legs cover more ground in the same stride, so speed grows in proportion:
        // PC_ASU_RUN on a leg of 1 m gives 7.693 * 1 / 1.253, about 6.14. Without a positive leg
        // the speed comes back unscaled. The divisor is a leg from the table or UsualLeg, all
        // above zero.
        return leg > 0 ? speed * leg / clipLeg : speed;
    }

    /// <summary>
    /// Speed and leg of a row belong together, so change them as a pair. Names must match exactly,
    /// case included; a renamed clip quietly drops to the fallback. The wording differs between
    /// bodies and even within one: PC_RAK runs with 2H_SWORD but walks with 2H_WEAPON. A repeated
    /// key would not throw, as the later row replaces the earlier.
    /// </summary>
    static readonly Dictionary<string, (float Speed, float Leg)> known = new()
    {
        ["PC_ASU_RUN"] = (7.693f, 1.253f),
        ["PC_ASU_WLK"] = (1.855f, 1.38f),
        ["PC_ASU_ATK_RUN_1H_WEAPON"] = (7.692f, 1.253f),
        ["PC_ASU_ATK_RUN_2H_SWORD"] = (7.148f, 1.333f),
        ["PC_ASU_ATK_RUN_BOW"] = (7.693f, 1.253f),
        ["PC_ASU_ATK_RUN_SPEAR"] = (7.694f, 1.253f),
        ["PC_ASU_ATK_WLK_1H_WEAPON"] = (1.855f, 1.38f),
        ["PC_ASU_ATK_WLK_2H_SWORD"] = (1.829f, 1.38f),
        ["PC_ASU_ATK_WLK_BOW"] = (1.85f, 1.38f),
        ["PC_ASU_ATK_WLK_SPEAR"] = (1.855f, 1.38f),

        ["PC_DEV_RUN"] = (5.314f, 1.324f),
        ["PC_DEV_WLK"] = (1.308f, 1.378f),
        ["PC_DEV_ATK_RUN_1H_WEAPON"] = (5.314f, 1.324f),
        ["PC_DEV_ATK_RUN_2H_SWORD"] = (5.251f, 1.324f),
        ["PC_DEV_ATK_RUN_SPEAR"] = (4.641f, 1.357f),
        ["PC_DEV_ATK_WLK_1H_WEAPON"] = (1.308f, 1.378f),
        ["PC_DEV_ATK_WLK_2H_SWORD"] = (1.336f, 1.378f),
        ["PC_DEV_ATK_WLK_SPEAR"] = (1.318f, 1.378f),

        ["PC_GAN_RUN"] = (4.471f, 1.289f),
        ["PC_GAN_WLK"] = (1.952f, 1.308f),
        ["PC_GAN_ATK_RUN_1H_WEAPON"] = (4.566f, 1.29f),
        ["PC_GAN_ATK_RUN_2H_WEAPON"] = (4.658f, 1.287f),
        ["PC_GAN_ATK_RUN_SPEAR"] = (4.54f, 1.29f),
        ["PC_GAN_ATK_WLK_1H_WEAPON"] = (1.947f, 1.308f),
        ["PC_GAN_ATK_WLK_2H_WEAPON"] = (1.947f, 1.308f),
        ["PC_GAN_ATK_WLK_SPEAR"] = (1.896f, 1.308f),

        ["PC_GAR_RUN"] = (4.388f, 1.301f),
        ["PC_GAR_WLK"] = (1.908f, 1.353f),
        ["PC_GAR_ATK_RUN_1H_WEAPON"] = (4.443f, 1.299f),
        ["PC_GAR_ATK_RUN_2H_WEAPON"] = (4.862f, 1.306f),
        ["PC_GAR_ATK_RUN_SPEAR"] = (4.336f, 1.301f),
        ["PC_GAR_ATK_WLK_1H_WEAPON"] = (1.954f, 1.354f),
        ["PC_GAR_ATK_WLK_2H_WEAPON"] = (1.943f, 1.354f),
        ["PC_GAR_ATK_WLK_SPEAR"] = (1.943f, 1.354f),

        ["PC_KIM_RUN"] = (5.611f, 1.448f),
        ["PC_KIM_WLK"] = (2.065f, 1.536f),
        ["PC_KIM_ATK_RUN_1H_WEAPON"] = (5.839f, 1.448f),
        ["PC_KIM_ATK_RUN_2H_WEAPON"] = (5.617f, 1.448f),
        ["PC_KIM_ATK_RUN_SPEAR"] = (5.587f, 1.447f),
        ["PC_KIM_ATK_WLK_1H_WEAPON"] = (2.065f, 1.536f),
        ["PC_KIM_ATK_WLK_2H_WEAPON"] = (2.106f, 1.536f),
        ["PC_KIM_ATK_WLK_SPEAR"] = (2.109f, 1.536f),

        ["PC_NAG_RUN"] = (6.076f, 1.299f),
        ["PC_NAG_WLK"] = (2.159f, 1.33f),
        ["PC_NAG_ATK_RUN_1H_WEAPON"] = (6.076f, 1.299f),
        ["PC_NAG_ATK_RUN_2H_SWORD"] = (6.076f, 1.299f),
        ["PC_NAG_ATK_RUN_SPEAR"] = (5.432f, 1.33f),
        ["PC_NAG_ATK_WLK_1H_WEAPON"] = (2.192f, 1.331f),
        ["PC_NAG_ATK_WLK_2H_SWORD"] = (2.191f, 1.331f),
        ["PC_NAG_ATK_WLK_SPEAR"] = (2.163f, 1.331f),

        ["PC_RAK_RUN"] = (5.061f, 1.388f),
        ["PC_RAK_WLK"] = (1.705f, 1.385f),
        ["PC_RAK_ATK_RUN_1H_WEAPON"] = (5.03f, 1.39f),
        ["PC_RAK_ATK_RUN_2H_SWORD"] = (5.293f, 1.39f),
        ["PC_RAK_ATK_RUN_BOW"] = (4.779f, 1.388f),
        ["PC_RAK_ATK_RUN_SPEAR"] = (4.777f, 1.39f),
        ["PC_RAK_ATK_WLK_1H_WEAPON"] = (1.686f, 1.404f),
        ["PC_RAK_ATK_WLK_2H_WEAPON"] = (1.669f, 1.405f),
        ["PC_RAK_ATK_WLK_BOW"] = (1.713f, 1.393f),
        ["PC_RAK_ATK_WLK_SPEAR"] = (1.681f, 1.405f),

        ["PC_YAK_RUN"] = (6.188f, 1.375f),
        ["PC_YAK_WLK"] = (2.62f, 1.412f),
        ["PC_YAK_ATK_RUN_1H_WEAPON"] = (6.182f, 1.375f),
        ["PC_YAK_ATK_RUN_2H_SWORD"] = (6.202f, 1.375f),
        ["PC_YAK_ATK_RUN_SPEAR"] = (5.91f, 1.35f),
        ["PC_YAK_ATK_WLK_1H_WEAPON"] = (2.625f, 1.412f),
        ["PC_YAK_ATK_WLK_2H_SWORD"] = (2.612f, 1.412f),
        ["PC_YAK_ATK_WLK_SPEAR"] = (2.625f, 1.412f),
    };
}
