/*
 * Loads a still plate and a strip of frames for each tier, sets them as backgrounds, and moves the
 * frames by a repeating job for each element. The pictures are loaded once, at the first request,
 * and shared by all elements. Animate decides whether an element's job runs; FrameAt turns the
 * time into a frame.
 */
using System.Runtime.CompilerServices;

namespace Qel;

// The plates as pictures of elements, and the gleam that passes over them.
public static partial class QelPatronTag
{
    const float ChipTickMs = 83, LongestPhase = 8;

    /// <summary>In each cycle the frames from the first on play for so many seconds; for the rest of it frame 0 shows.</summary>
    sealed record Timing(float Cycle, float Playing, int First, int Count);

    /// <param name="Strip">Null when a frame is missing.</param>
    sealed record Pictures(Picture? Still, Picture[]? Strip);

    /// <summary>
    /// The table holds its elements weakly, so an entry here does not keep a discarded element
    /// alive.
    /// </summary>
    sealed class ChipAnim
    {
        /// <summary>So that no two chips gleam in step.</summary>
        readonly float phase = Chance.Value * LongestPhase;
        readonly Element element;
        readonly ScheduledJob steps;
        int tier;

        public ChipAnim(Element element)
        {
            steps = element.Schedule.Every(ChipTickMs, Step);
            this.element = element;
        }

        public void Play(int played)
        {
            tier = played;
            steps.Resume();
            // Shows the right frame at once instead of after the next tick.
            Step();
        }

        public void Stop() => steps.Pause();

        void Step()
        {
            // The switches are read at each tick. Turning one off brings back the still plate and
            // pauses the job; turning it on again moves nothing until Animate is called.
            var moves = Animated && AnimateChips;
            // The strip cannot be null here, since Animate starts only tiers that have one and the
            // sheet is never reloaded.
            element.Style.BackgroundImage = moves ? Strip(tier)![FrameAt(tier, Clock.UnscaledTime + phase)] : Plate(tier);
            if (!moves) Stop();
        }
    }

    static readonly Timing vipTiming = new(4, 0.8f, 1, 10), vvipTiming = new(2.5f, 2.5f, 0, 30);
    static readonly ConditionalWeakTable<Element, ChipAnim> anims = [];
    /// <summary>
    /// Stays set even when pictures are missing, so neither the loading nor the warning is
    /// repeated.
    /// </summary>
    static (Pictures Vip, Pictures Vvip)? sheet;

    public static Picture? Plate(int tier) => tier < Vip ? null : PicturesOf(tier).Still;

    /// <summary>Width over height.</summary>
    public static float Aspect(int tier) => Plate(tier)?.Size is { Y: > 0 } size ? size.X / size.Y : tier >= Vvip ? 3.2f : 2.6f;

    public static Element MakePlate(int tier, float height, string name = "")
    {
        var plate = new Element { Name = name, IgnoresPointer = true, Style = { Shrink = 0 } };
        SetPlate(plate, tier, height);
        return plate;
    }

    public static void SetPlate(Element? element, int tier, float height)
    {
        if (element is null) return;
        var plate = Plate(tier);
        var style = element.Style;
        style.BackgroundImage = plate;
        style.BackgroundSize = BackgroundSize.Contain;
        style.Tint = Diya.Colour.White;
        (style.Width, style.Height) = (plate is null ? 0 : MathF.Round(Aspect(tier) * height), height);
        // Must follow the setting of the background: stopping leaves the picture as it is, while
        // starting replaces it with a frame. Without a plate the element gets width 0 but keeps
        // its height.
        Animate(element, plate is null ? None : tier);
    }

    public static int FrameAt(int tier, double seconds)
    {
        var (cycle, playing, first, count) = TimingOf(tier);
        var within = seconds - cycle * Math.Floor(seconds / cycle);
        // For VIP at 8.4 seconds, 0.4 of the cycle has passed; half of the 0.8 playing seconds
        // times 9 frames is 4.5, cut to 4, so frame 5 shows. The minimum keeps the index inside
        // the strip.
        return within >= playing ? 0 : Math.Min(first + (int)(within / playing * (count - first)), count - 1);
    }

    static void Animate(Element element, int tier)
    {
        // An animation is created only when one is to play; stopping looks for an existing one.
        if (tier > None && Animated && AnimateChips && Strip(tier) is not null) anims.GetValue(element, static chip => new(chip)).Play(tier);
        else if (anims.TryGetValue(element, out var anim)) anim.Stop();
    }

    static Timing TimingOf(int tier) => tier >= Vvip ? vvipTiming : vipTiming;
    static Picture[]? Strip(int tier) => PicturesOf(tier).Strip;

    static Pictures PicturesOf(int tier)
    {
        var (vip, vvip) = sheet ??= LoadSheet();
        return tier >= Vvip ? vvip : vip;
    }

    static (Pictures, Pictures) LoadSheet()
    {
        var (vip, vvip) = (Load(Vip), Load(Vvip));
        if (vip.Still is null && vvip.Still is null)
            Log.Warning("[Qel Patron] the tag sheet (Resources/Sprite Assets/QelPatronTag) is missing - tags print as text.");
        return (vip, vvip);
    }

    static Pictures Load(int tier)
    {
        var path = $"Sprite Assets/{BedSpriteAsset}/{SpriteName(tier)}";
        var count = TimingOf(tier).Count;
        // The strip is all or nothing, because FrameAt counts on the full length. For VIP the
        // names must run from _f00 to _f09; if one is missing, the plate stays still.
        Picture[] frames = [.. Enumerable.Range(0, count).Select(frame => Resources.Load<Picture>($"{path}_f{frame:00}")).OfType<Picture>()];
        return new(Resources.Load<Picture>(path), frames.Length == count ? frames : null);
    }
}
