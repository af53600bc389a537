using Selvane;

namespace Qel;

/// <summary>The short sounds of windows, HUD and overlay. A caller names what happened, never a clip; what is missing stays silent.</summary>
public static class QelUIAudio
{
    /// <summary>Seconds after an error in which further ones stay silent: refusals come in bursts.</summary>
    const double ErrorQuiet = 0.6;

    static readonly string[] weaponSlots = ["hand", "bow", "ammo"];
    static readonly string[] jewelSlots = ["ring", "neck", "ear", "amulet", "bracelet", "jewel", "talisman", "card"];

    static QelUISfxBank? bank;
    static bool bankLooked;
    static SoundSource? voice;
    static double errorQuietUntil;
    static (SoundClip? Clip, int Frame) last;

    /// <summary>The scene's own voice for tick, confirm and open, if it has one.</summary>
    public static QelUISfx? Sfx => QelUISfx.Newest.Live();

    public static QelUISfxBank? Bank
    {
        get
        {
            if (bankLooked) return bank;
            bankLooked = true;
            return bank = Resources.Load<QelUISfxBank>(QelUISfxBank.Path);
        }
    }

    public static void Tick()
    {
        if (Sfx is { } own) own.Tick();
        else Play(Bank?.tick, 0.8f);
    }

    public static void Confirm()
    {
        if (Sfx is { } own) own.Confirm();
        else Play(Bank?.confirm);
    }

    public static void Open()
    {
        if (Sfx is { } own) own.Open();
        else Play(Bank?.open);
    }

    public static void Error()
    {
        if (Clock.UnscaledTime < errorQuietUntil) return;
        errorQuietUntil = Clock.UnscaledTime + ErrorQuiet;
        Play(Bank?.error);
    }

    public static void Coin() => Play(Bank?.coin);
    public static void Prompt() => PlayOr(Open, Bank?.prompt);
    public static void Destroyed() => Play(Bank?.destroy);

    public static void AltarOpen() => PlayOr(Open, Bank?.altarOpen);
    public static void AltarClose() => PlayOr(Tick, Bank?.altarClose);
    public static void AltarRite() => PlayOr(Confirm, Bank?.altarRite, 0.9f);
    public static void AltarSuccess() => Play(Bank?.altarSuccess);
    public static void AltarFail() => Play(Bank?.altarFail);
    public static void AltarBreak() => PlayOr(Destroyed, Bank?.altarBreak);
    public static void UrnDonate() => PlayOr(Coin, Bank?.urnDonate);

    public static void Unequip() => Play(Bank?.unequip);
    public static void Use() => Play(Bank?.use);
    public static void Move() => Play(Bank?.move);
    public static void BagOpen() => PlayOr(Open, Bank?.bagOpen);

    /// <summary>Steel, jewel or armour, by the words of the item's type and slot.</summary>
    public static void Equip(string? itemType, string? slot)
    {
        if (Names(itemType, "weapon") || Names(slot, weaponSlots)) Play(Bank?.equipWeapon);
        else Play(Names(slot, jewelSlots) ? Bank?.equipJewel : Bank?.equipArmor);
    }

    static bool Names(string? text, params string[] words) =>
        text is not null && words.Any(word => text.Contains(word, StringComparison.OrdinalIgnoreCase));

    public static SoundClip? Clip(Func<QelUISfxBank, SoundClip?> picker) => Bank is { } clips ? picker(clips) : null;

    /// <summary>
    /// Plays a clip once, over whatever still sounds. A reply that also closes the talk ticks for both, which would only be twice as loud.
    /// </summary>
    public static void Play(SoundClip? clip, float gain = 1)
    {
        if (clip is null || last == (clip, Clock.Frame)) return;
        last = (clip, Clock.Frame);
        voice = voice.Live() ?? Scenes.Kept.Add("Qel UI Audio", made => made.Add<SoundSource>()).Get<SoundSource>()!;
        voice.Group ??= SelvaneSettings.Instance?.masterMixer?.Find("SFX");
        voice.PlayOnce(clip, (bank?.volume ?? QelUISfxBank.DefaultVolume) * gain);
    }

    static void PlayOr(Action otherwise, SoundClip? clip, float gain = 1)
    {
        if (clip is null) otherwise();
        else Play(clip, gain);
    }
}
