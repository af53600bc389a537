using Silk.NET.OpenGL;
using static Diya.Gpu;

namespace Diya;

/// <summary>Hears from the graphics driver whether anything of a thing is to be seen, a frame or two later and without waiting for it.</summary>
sealed class Sight
{
    /// <summary>In pixels. So little does not count.</summary>
    const int Speck = 60;

    /// <summary>
    /// Each frame asks, in turn: software renderers translate the shader once for pictures that count pixels and once for others.
    /// </summary>
    readonly GpuName?[] questions = new GpuName?[4];

    Renderer? thing;
    int asked, answered, last;
    bool shows;

    /// <summary>How many pixels of the thing showed when that was last heard; all of them while nothing is known.</summary>
    public int Pixels { get; private set; } = int.MaxValue;

    /// <summary>
    /// False when the last pictures had nothing of it, though it lies in the camera's direction. Stepped frames do not depend on how fast
    /// the driver answers.
    /// </summary>
    public bool MayShow(Renderer of)
    {
        if (Clock.SteppedBy is not null) return true;
        // Whatever comes into view is taken to be seen.
        if (thing != of || last < Clock.Frame - 2)
        {
            thing = of;
            answered = asked;
            shows = true;
            Pixels = int.MaxValue;
        }
        last = Clock.Frame;
        for (; answered < asked; answered++)
        {
            if (questions[answered % questions.Length] is not { } question || question.Generation != Generation) continue;
            Gl.GetQueryObject(question.Id, QueryObjectParameterName.ResultAvailable, out int isThere);
            if (isThere == 0) break;
            Gl.GetQueryObject(question.Id, QueryObjectParameterName.Result, out int pixels);
            Pixels = pixels;
            shows = pixels > Speck;
        }
        return shows;
    }

    /// <summary>Before the thing is drawn; true when <see cref="End"/> is to follow.</summary>
    public bool Begin(Renderer? drawn)
    {
        if (drawn is null || drawn != thing || last != Clock.Frame) return false;
        ref var question = ref questions[asked % questions.Length];
        if (question?.Generation != Generation) question = new(Gl.GenQuery(), GpuName.Query);
        Gl.BeginQuery(QueryTarget.SamplesPassed, question.Id);
        answered = Math.Max(answered, ++asked - questions.Length);
        return true;
    }

    public void End() => Gl.EndQuery(QueryTarget.SamplesPassed);
}
