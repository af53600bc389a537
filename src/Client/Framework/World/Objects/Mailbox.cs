using Qel;

namespace Selvane;

/// <summary>A letter box in the world. A press on it leads up to it and opens the mail, until the player walks away.</summary>
public sealed class Mailbox : Component, IPointerTarget
{
    void IPointerTarget.OnPointerPressed() => WorldUse.Press(Object, Open);

    public void Open()
    {
        var place = Object.Position;
        // From further off the window would close in the frame in which it opens.
        if (QelSafeClient.Player is { } player && Vector3.Distance(player.Position, place) > Mailing.Reach)
            SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, "The mailbox is too far away.");
        else
        {
            HandWork.BeginAtWindow();
            Mailing.Instance!.RequestMailList(place.X, place.Y, place.Z);
        }
    }

    [Template("Props/Mailbox")]
    static void Build(SceneObject box)
    {
        Resources.Load<Template>("Places/LetterBox")!.Fill(box);
        box.Add<BoxCollider>(body =>
        {
            body.Centre = new(0, 1, 0);
            body.Size = new(0.8f, 2, 0.7f);
        });
        box.Add<Mailbox>();
    }
}
