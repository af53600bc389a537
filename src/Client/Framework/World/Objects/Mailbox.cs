namespace Selvane;

/// <summary>A letter box in the world. A press on it opens the mail, until the player walks away.</summary>
public sealed class Mailbox : Component, IPointerTarget
{
    void IPointerTarget.OnPointerPressed() => Mailing.Instance?.RequestMailList(Object.Position.X, Object.Position.Y, Object.Position.Z);

    [Template("Props/Mailbox")]
    static void Build(SceneObject box)
    {
        Resources.Load<Template>("Places/LetterBox")!.Fill(box);
        box.Add<BoxCollider>(body => (body.Centre, body.Size) = (new(0, 1, 0), new(0.8f, 2, 0.7f)));
        box.Add<Mailbox>();
    }
}
