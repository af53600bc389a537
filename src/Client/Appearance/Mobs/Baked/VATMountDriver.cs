namespace Selvane;

/// <summary>How the seat moves in one clip: a place and a turn for each of its evenly spaced steps.</summary>
public sealed record SeatClipTrack(string clip, Vector3[] pos, Quaternion[] rot);

/// <summary>Lets a mount with baked movement stand, walk or run as fast as it is moved, and carries the seat along with its back.</summary>
public sealed class VATMountDriver : Component
{
    public VATPlayer? vat;
    public SceneObject? seat;
    public SeatClipTrack[] seatTracks = [];
    public string idleClip = "", walkClip = "", runClip = "";
    public float walkThreshold = 0.32f, runThreshold = 2.5f;

    Mover? mover;
    SeatClipTrack? track;
    float time, length;

    /// <summary>Empty before the first frame.</summary>
    public string CurrentClip { get; private set; } = "";

    protected override void OnEnabled()
    {
        mover = GetInParents<Mover>();
        vat?.externalDrive = true;
    }

    protected override void OnFrame()
    {
        if (vat.Live() is not { } player || ClipFor(mover?.Velocity.Length ?? 0) is not { Length: > 0 } clip) return;
        if (clip != CurrentClip) Begin(player, clip);
        if (length == 0) return;
        time = (time + Clock.Step) % length;
        player.SetFrameByClip(clip, time / length, loopClip: true);
        if (track is not null && seat.Live() is { } saddle) Carry(saddle, track, time / length);
    }

    string ClipFor(float speed)
    {
        if (speed < walkThreshold) return idleClip;
        var (fitting, other) = speed < runThreshold ? (walkClip, runClip) : (runClip, walkClip);
        return fitting.Length > 0 ? fitting : other.Length > 0 ? other : idleClip;
    }

    void Begin(VATPlayer player, string name)
    {
        CurrentClip = name;
        time = 0;
        length = player.clips.Find(clip => clip.name == name) is { name: not null } found ? MathF.Max(found.length, 0.0001f) : 0;
        track = Array.Find(seatTracks, candidate => candidate.clip == name && candidate.pos.Length > 0);
    }

    static void Carry(SceneObject saddle, SeatClipTrack track, float phase)
    {
        var count = track.pos.Length;
        var step = MathF.Floor(count * phase);
        var from = (int)step % count;
        var to = ((int)step + 1) % count;
        var share = count * phase - step;
        saddle.SetLocalPlace(Vector3.Lerp(track.pos[from], track.pos[to], share), Quaternion.Slerp(track.rot[from], track.rot[to], share));
    }
}
