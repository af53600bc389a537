/*
 * Builds the bank of interface clips in code: a maker registered at start answers a load of the
 * bank's path with an object whose clips come from the sounds folder. QelUIAudio looks the bank up
 * once and keeps the result, so the maker has to be registered before the first cue.
 */
namespace Qel;

/// <summary>A clip for each cue of <see cref="QelUIAudio"/>; any may be missing.</summary>
public sealed class QelUISfxBank
{
    public const string Path = "QelUISfxBank";
    /// <summary>
    /// Also used by QelUIAudio when there is no bank.
    /// </summary>
    public const float DefaultVolume = 0.8f;

    public SoundClip? tick, confirm, open, coin, error, prompt, destroy;
    public SoundClip? equipWeapon, equipArmor, equipJewel, unequip, use, move, bagOpen;
    /// <summary>
    /// Without a clip, altarSuccess and altarFail stay silent; the others here fall back to a
    /// commoner cue.
    /// </summary>
    public SoundClip? altarOpen, altarClose, altarRite, altarSuccess, altarFail, altarBreak, urnDonate;
    /// <summary>
    /// Multiplied by the cue's gain: a tick at 0.8 plays at 0.64.
    /// </summary>
    public float volume = DefaultVolume;

    [OnLoad(StartStep.GameParts)]
    static void Register() => Resources.AddMaker(Path, _ => new QelUISfxBank
    {
        tick = Sound("tick"),
        confirm = Sound("confirm"),
        open = Sound("open"),
        coin = Sound("coin"),
        error = Sound("error"),
        prompt = Sound("prompt"),
        destroy = Sound("destroy"),
        equipWeapon = Sound("equipWeapon"),
        equipArmor = Sound("equipArmor"),
        equipJewel = Sound("equipJewel"),
        unequip = Sound("unequip"),
        use = Sound("use"),
        move = Sound("move"),
        bagOpen = Sound("bagOpen"),
        altarOpen = Sound("altarOpen"),
        altarClose = Sound("altarClose"),
        altarRite = Sound("altarRite"),
        altarSuccess = Sound("altarSuccess"),
        altarFail = Sound("altarFail"),
        altarBreak = Sound("altarBreak"),
        urnDonate = Sound("urnDonate"),
    });

    static SoundClip? Sound(string name) => Resources.Load<SoundClip>("Sounds/" + name);
}
