namespace Qel;

// The notes as the web site sends them, and as they are kept on the device.
public sealed partial class QelPatchNotes
{
    public enum State { Loading, Live, Stale, Empty }

    public sealed class Feed
    {
        /// <summary>The newest first; null in an answer that is no feed.</summary>
        public List<Release>? releases;
        public string fetchedAt = "";
    }

    public sealed class Release
    {
        public string version = "", date = "", lede = "";
        public List<Entry?> entries = [];
    }

    public sealed class Entry
    {
        /// <summary>"added", "changed" or "fixed".</summary>
        public string kind = "";
        public string text = "";
    }
}
