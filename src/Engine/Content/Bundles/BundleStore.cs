/*
 * Keeps downloaded content bundles on the device and reads files out of them. Get either answers
 * from what is present or queues a fetch. StartNext starts queued fetches while there are free
 * slots, and Run sees each one through Download, which writes beside the final name, checks the
 * hash and only then renames. Run then records the name, frees its slot and completes the task
 * that callers wait on. The collections and the running count are shared without a lock, so Read,
 * which may run on any thread, hands its change to Engine.Later.
 */
using System.IO.Compression;
using System.Net;
using System.Net.Http.Headers;
using System.Security.Cryptography;

namespace Diya;

/// <summary>
/// The bundles on this device. What has a bundle's name is whole: it is fetched beside it, checked, and only then given the name. A fetch
/// that was cut off goes on where it ended.
/// </summary>
static class BundleStore
{
    const string Unfinished = ".part";

    static readonly TimeSpan longestSilence = TimeSpan.FromSeconds(20);
    /// <summary>
    /// Keyed by file name, which contains the hash, so a changed bundle of the same name gets a
    /// fetch of its own.
    /// </summary>
    static readonly Dictionary<string, Fetch> fetching = [];
    static readonly Queue<Fetch> waiting = new();
    static readonly HashSet<string> here = [];
    static int running;

    /// <summary>How many bundles are fetched at once.</summary>
    public static int MostRequests { get; set; } = 6;

    /// <summary>A bundle on its way. It goes on for as long as somebody wants it; what has come stays for the next who does.</summary>
    internal sealed class Fetch(Bundle bundle, Fetch? before = null)
    {
        readonly CancellationTokenSource end = new();
        long bytes;
        int takers;
        public readonly Bundle Bundle = bundle;
        /// <summary>An earlier fetch, which nobody wanted any more and which may still hold the file.</summary>
        public readonly Fetch? Before = before;
        public readonly TaskCompletionSource Done = new();
        /// <summary>
        /// Written by the thread that downloads and read by whoever asks for progress, hence the
        /// volatile access.
        /// </summary>
        public long Bytes { get => Volatile.Read(ref bytes); set => Volatile.Write(ref bytes, value); }
        public CancellationToken End => end.Token;

        public void Want() => takers++;

        /// <summary>
        /// With two takers, the first to leave brings the count to 1 and the fetch goes on; the
        /// second brings it to 0 and cancels it, unless it is already done.
        /// </summary>
        public void LetGo()
        {
            if (--takers == 0 && !Done.Task.IsCompleted) end.Cancel();
        }
    }

    /// <summary>
    /// For a remote bundle this asks the set in memory, not the disk; a bundle that came with the
    /// game is looked up on disk each time.
    /// </summary>
    public static bool Has(Bundle bundle) => bundle.IsRemote ? here.Contains(bundle.FileName) : File.Exists(bundle.Address);

    static string PathOf(Bundle bundle) => bundle.IsRemote ? Files.DataPath("content", bundle.FileName) : bundle.Address;

    static string Folder => Path.GetDirectoryName(Files.DataPath("content", "any"))!;

    /// <summary>Deletes all others, whole or begun, so that updates do not fill the device.</summary>
    public static void KeepOnly(IEnumerable<Bundle> bundles)
    {
        var wanted = bundles.Select(static bundle => bundle.FileName).ToHashSet();
        foreach (var file in new DirectoryInfo(Folder).GetFiles("*.zip*"))
        {
            // Cutting the ending off lets a begun file count under its bundle's name, so a wanted
            // download can still be resumed.
            if (wanted.Contains(file.Name.Replace(Unfinished, ""))) continue;
            try
            {
                file.Delete();
                here.Remove(file.Name);
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException) { }
        }
    }

    /// <summary>Brings a bundle to the device; several who ask share one fetch.</summary>
    public static Fetch Get(Bundle bundle)
    {
        // A cancelled fetch stays listed until its Run ends. It is not shared but handed to the
        // new fetch as Before.
        if (fetching.TryGetValue(bundle.FileName, out var last) && !last.End.IsCancellationRequested) return last;
        var fetch = new Fetch(bundle, last);
        if (Has(bundle))
        {
            fetch.Bytes = bundle.Size;
            fetch.Done.SetResult();
        }
        else if (!bundle.IsRemote)
        {
            fetch.Done.SetException(new FileNotFoundException($"The bundle \"{bundle.Address}\" is missing."));
        }
        else
        {
            fetching[bundle.FileName] = fetch;
            waiting.Enqueue(fetch);
            StartNext();
        }
        return fetch;
    }

    /// <summary>
    /// Run raises the count before its first await, so this loop sees each start at once. A limit
    /// of 0 or less still lets one fetch run.
    /// </summary>
    static void StartNext()
    {
        while (running < Math.Max(1, MostRequests) && waiting.TryDequeue(out var next)) _ = Run(next);
    }

    static async Task Run(Fetch fetch)
    {
        running++;
        var path = PathOf(fetch.Bundle);
        Exception? failure = null;
        try
        {
            // Both would write the same part file, which allows one opener. The queue is first in,
            // first out, so the earlier fetch has already started and waiting for it in this slot
            // cannot block it.
            if (fetch.Before is { } before)
                await before.Done.Task.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);
            // Asked again because the earlier fetch may have finished the file despite being
            // cancelled.
            if (!Has(fetch.Bundle)) await Clock.KeepPaceWith(Task.Run(() => Download(fetch, path), fetch.End));
            here.Add(fetch.Bundle.FileName);
        }
        catch (OperationCanceledException) when (!fetch.End.IsCancellationRequested)
        {
            failure = new TimeoutException($"The server of {fetch.Bundle} fell silent.");
        }
        catch (Exception exception)
        {
            failure = exception;
        }
        running--;
        // A newer fetch may have taken this entry and must stay listed. The entry goes before Done
        // completes, so a caller who retries after a failure gets a new fetch.
        if (fetching.GetValueOrDefault(fetch.Bundle.FileName) == fetch) fetching.Remove(fetch.Bundle.FileName);
        StartNext();
        if (failure is null) fetch.Done.SetResult();
        else fetch.Done.SetException(failure);
    }

    static async Task Download(Fetch fetch, string path)
    {
        var bundle = fetch.Bundle;
        var address = new Uri(bundle.Address);
        if (!Web.IsSafe(address)) throw new InvalidDataException($"{bundle} is not fetched from {address}, because only https is safe.");
        var part = path + Unfinished;
        // Nobody else writes here, not even a second run of the game.
        await using (var file = new FileStream(part, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None))
        {
            // A part file of full size has nothing left to request, so it starts again from zero.
            if (file.Length >= bundle.Size) file.SetLength(0);
            using var silence = CancellationTokenSource.CreateLinkedTokenSource(fetch.End);
            silence.CancelAfter(longestSilence);
            using var request = new HttpRequestMessage(HttpMethod.Get, address);
            if (file.Length > 0) request.Headers.Range = new RangeHeaderValue(file.Length, null);
            using var answer = await Web.Client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, silence.Token);
            answer.EnsureSuccessStatusCode();
            // With 400 of 1000 bytes here, the request asks from byte 400. Only a partial answer
            // starting at exactly 400 is appended; a server that sends the whole file makes it
            // start at 0.
            if (answer.StatusCode != HttpStatusCode.PartialContent || answer.Content.Headers.ContentRange?.From != file.Length) file.SetLength(0);
            file.Position = fetch.Bytes = file.Length;
            await using var stream = await answer.Content.ReadAsStreamAsync(silence.Token);
            var piece = new byte[81920];
            for (int count; (count = await stream.ReadAsync(piece, silence.Token)) > 0;)
            {
                // Each piece restarts the 20 seconds, so the limit is on silence and not on the
                // length of the download.
                silence.CancelAfter(longestSilence);
                if (file.Length + count > bundle.Size) throw Refuse(file, $"{bundle} is larger than its catalogue says.");
                file.Write(piece, 0, count);
                fetch.Bytes = file.Length;
            }
            // The bytes are kept here, unlike in a refusal, so that the next fetch can go on from
            // them.
            if (file.Length < bundle.Size) throw new IOException($"The fetch of {bundle} was cut off after {file.Length} of {bundle.Size} bytes.");
            // The hash covers the whole file, including bytes from earlier attempts.
            file.Position = 0;
            if (Convert.ToHexStringLower(await SHA256.HashDataAsync(file)) != bundle.Hash)
                throw Refuse(file, $"{bundle} is not what its catalogue says; it was thrown away.");
            Files.Flush(file);
        }
        // Stands outside the block because the stream, opened without sharing, has to be closed
        // before the file is renamed.
        File.Move(part, path, overwrite: true);
    }

    /// <summary>
    /// Empties the file so that the next fetch does not continue from bad bytes.
    /// </summary>
    static InvalidDataException Refuse(FileStream file, string why)
    {
        file.SetLength(0);
        return new(why);
    }

    /// <summary>Takes a file out of a bundle that is here. For any thread.</summary>
    public static byte[] Read(Bundle bundle, string path)
    {
        try
        {
            return Read(PathOf(bundle), path);
        }
        catch (Exception exception) when (bundle.IsRemote && exception is (InvalidDataException or EndOfStreamException))
        {
            // Damaged since it was checked: the next one who asks fetches it anew.
            Engine.Later(() => here.Remove(bundle.FileName));
            throw;
        }
    }

    public static byte[] Read(string file, string path)
    {
        // 268,435,456 bytes, compared with the length the archive states before that much memory
        // is allocated.
        const long Largest = 256 << 20;
        using var archive = ZipFile.OpenRead(file);
        var entry = archive.GetEntry(path) ?? throw new FileNotFoundException($"There is no \"{path}\" in {Path.GetFileName(file)}.");
        if (entry.Length > Largest) throw new InvalidDataException($"\"{path}\" in {Path.GetFileName(file)} is too large to be true.");
        var content = new byte[entry.Length];
        using var stream = entry.Open();
        stream.ReadExactly(content);
        return content;
    }

    /// <summary>
    /// Names ending in .zip are taken as whole without hashing them again; begun files end in .part
    /// and do not match.
    /// </summary>
    [OnLoad(StartStep.EngineParts)]
    static void Reset()
    {
        fetching.Clear();
        waiting.Clear();
        here.Clear();
        running = 0;
        MostRequests = 6;
        here.UnionWith(Directory.EnumerateFiles(Folder, "*.zip").Select(file => Path.GetFileName(file)));
    }
}
