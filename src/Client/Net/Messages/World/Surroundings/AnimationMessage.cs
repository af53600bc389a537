namespace Selvane;

public sealed record AnimationEntry(string AnimationName, float AnimationSpeed, bool Loop);

/// <summary>Changes the row of animations that an object plays.</summary>
public sealed class AnimationMessage() : BaseWorldMessage(WorldMessageType.Animation)
{
    public bool Clear { get; private set; }
    public List<AnimationEntry> Animations { get; } = [];

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        for (var left = incoming.ReadCount(4); left > 0; left--)
        {
            switch (incoming.ReadString())
            {
                case "add":
                    var animation = new AnimationEntry(incoming.ReadString(), 1, incoming.ReadBool());
                    // What loops never ends by itself, so the next one takes its place.
                    if (Animations is [.., { Loop: true }]) Animations.RemoveAt(Animations.Count - 1);
                    Animations.Add(animation);
                    break;
                case "clear":
                    Animations.Clear();
                    Clear = true;
                    break;
            }
        }
    }
}
