namespace Diya;

/// <summary>Lays the effects of the scene's <see cref="PostVolume"/> over the player's view.</summary>
sealed class PictureFinish
{
    /// <summary>The steps of the shader "Internal/Finish", by number.</summary>
    enum Step { Bright, Smaller, Larger, Compose, Corners, Darken, Move, Distance, Adapt, Mirror }

    /// <summary>Light spreads over pictures of a half to a thirty-second of the size.</summary>
    const int Sizes = 5;
    /// <summary>Effects that follow the eye slower than this many seconds may be forgotten after a jump to another place.</summary>
    const float SecondsToAdapt = 1.5f;

    static readonly ShaderProperty light = "_Light", spread = "_Spread", bloom = "_Bloom", vignette = "_Vignette",
        grading = "_Grading", fringe = "_Fringe", dither = "_Dither", exposure = "_Exposure", adapted = "_Adapted", share = "_Share",
        strength = "_Strength", blurred = "_Blurred", earlier = "_Earlier";

    readonly RenderTarget[] sizes = new RenderTarget[Sizes];
    readonly Vector4[] before = new Vector4[4];
    Material? made;
    RenderTarget? eye;
    Camera? last;
    Matrix lastView;
    int lastFrame;
    bool wasAway;

    Material Shader => made.Live() ?? (made = new("Internal/Finish"));

    static float Corners => PostVolume.StrengthOf("AmbientOcclusion");
    public static float Mirrors => PostVolume.StrengthOf("ScreenSpaceReflections");
    static float Distance => PostVolume.StrengthOf("DepthOfField");
    static float Motion => PostVolume.StrengthOf("MotionBlur");

    /// <summary>Whether anything will ask how far the solid things are.</summary>
    public static bool NeedsDepth => Corners + Mirrors + Distance + Motion > 0;

    /// <summary>
    /// Darkens corners and mirrors lights on wet stone. That belongs to the solid things and lies below smoke and light, so it is called between the
    /// two.
    /// </summary>
    public void ShadeSolids(FrameBuffer picture)
    {
        if (Corners is > 0 and var dark) DarkenCorners(picture, dark);
        if (Mirrors is > 0 and var wet) MirrorOnWetStone(picture, wet);
    }

    void DarkenCorners(FrameBuffer picture, float dark)
    {
        var found = RenderTarget.Borrow(picture.Width / 2, picture.Height / 2);
        Shader.Set(strength, dark);
        found.Fill(Texture.White, Shader, (int)Step.Corners);
        PicturePass.Draw(found, picture, Shader, (int)Step.Darken, PictureBlend.Multiply);
        found.GiveBack();
    }

    void MirrorOnWetStone(FrameBuffer picture, float wet)
    {
        var scene = RenderTarget.Borrow(picture.Width, picture.Height);
        picture.CopyTo(scene.Buffer!);
        // Rough stone gives back no sharp picture.
        var soft = Shrink(scene);
        Shader.Set(strength, wet);
        Shader.Set(blurred, soft);
        PicturePass.Draw(scene, picture, Shader, (int)Step.Mirror, PictureBlend.Over);
        scene.GiveBack();
        soft.GiveBack();
    }

    /// <summary>A borrowed picture of a quarter of the width and height.</summary>
    RenderTarget Shrink(RenderTarget from)
    {
        var half = RenderTarget.Borrow(from.Width / 2, from.Height / 2);
        var quarter = RenderTarget.Borrow(from.Width / 4, from.Height / 4);
        half.Fill(from, Shader, (int)Step.Smaller);
        quarter.Fill(half, Shader, (int)Step.Smaller);
        half.GiveBack();
        return quarter;
    }

    /// <summary>Everything else. The result is in the first picture again.</summary>
    public void Apply(Camera camera, in Matrix viewProjection, SolidDepth depth, ref RenderTarget from, ref RenderTarget to)
    {
        wasAway = last != camera || lastFrame < Clock.Frame - 2;
        if (depth.IsTaken)
        {
            depth.Bind();
            if (Motion is > 0 and var motion && !wasAway) BlurMotion(motion, viewProjection, ref from, ref to);
            if (Distance is > 0 and var far) BlurDistance(far, ref from, ref to);
        }
        last = camera;
        lastView = viewProjection;
        lastFrame = Clock.Frame;
        Compose(ref from, ref to);
    }

    void BlurMotion(float motion, in Matrix now, ref RenderTarget from, ref RenderTarget to)
    {
        if (lastView.Equals(now)) return;
        before[0] = lastView.X;
        before[1] = lastView.Y;
        before[2] = lastView.Z;
        before[3] = lastView.W;
        Shader.Set(strength, motion);
        Shader.Properties.Set(earlier, before);
        Take(Step.Move, ref from, ref to);
    }

    void BlurDistance(float far, ref RenderTarget from, ref RenderTarget to)
    {
        var soft = Shrink(from);
        Shader.Set(strength, far);
        Shader.Set(blurred, soft);
        Take(Step.Distance, ref from, ref to);
        soft.GiveBack();
    }

    void Compose(ref RenderTarget from, ref RenderTarget to)
    {
        var glow = PostVolume.StrengthOf("Bloom");
        if (glow > 0) Spread(from);
        Shader.Set(bloom, glow);
        Shader.Set(light, glow > 0 ? sizes[0] : null);
        Shader.Set(vignette, PostVolume.StrengthOf("Vignette"));
        Shader.Set(grading, PostVolume.StrengthOf("ColorGrading"));
        Shader.Set(fringe, PostVolume.StrengthOf("ChromaticAberration"));
        Shader.Set(dither, PostVolume.StrengthOf("Dithering"));
        Shader.Set(exposure, PostVolume.StrengthOf("AutoExposure"));
        Adapt(from);
        Take(Step.Compose, ref from, ref to);
        if (glow <= 0) return;
        foreach (var size in sizes) size.GiveBack();
    }

    /// <summary>Bright light spreads from size to size and comes back, which makes a small hot heart and a wide faint halo.</summary>
    void Spread(RenderTarget from)
    {
        for (var i = 0; i < Sizes; i++)
        {
            sizes[i] = RenderTarget.Borrow(from.Width >> i + 1, from.Height >> i + 1);
            sizes[i].Fill(i == 0 ? from : sizes[i - 1], Shader, (int)(i == 0 ? Step.Bright : Step.Smaller));
        }
        for (var i = Sizes - 2; i >= 0; i--)
        {
            var sum = RenderTarget.Borrow(sizes[i].Width, sizes[i].Height);
            Shader.Set(spread, sizes[i]);
            sum.Fill(sizes[i + 1], Shader, (int)Step.Larger);
            sizes[i].GiveBack();
            sizes[i] = sum;
        }
    }

    /// <summary>The eye gets used to light and dark. What it is used to is kept in one pixel, finely enough to creep on.</summary>
    void Adapt(RenderTarget from)
    {
        var isNew = wasAway || eye.Live() is null;
        var now = RenderTarget.Borrow(1, 1);
        Shader.Set(share, isNew ? 1 : 1 - MathF.Exp(-Clock.Step / SecondsToAdapt));
        Shader.Set(adapted, isNew ? null : eye);
        now.Fill(from, Shader, (int)Step.Adapt);
        eye?.GiveBack();
        eye = now;
        Shader.Set(adapted, now);
    }

    void Take(Step step, ref RenderTarget from, ref RenderTarget to)
    {
        to.Fill(from, Shader, (int)step);
        (from, to) = (to, from);
    }
}
