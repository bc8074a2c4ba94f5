using System.Collections.Concurrent;
using System.IO.Compression;
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using Wuvi.Services;

namespace Wuvi.Desktop;

/// <summary>How a server treats whoever asks for something. Calm is slow too, but not too slow.</summary>
public enum Manners { Polite, Calm, Silent, Slow, Error, Half, Huge, Nonsense }

/// <summary>What somebody asked of the server; the body is empty unless something was sent.</summary>
public sealed record Request(string Method, string Path, string Body);

/// <summary>
/// Serves the folder "examples/services" on this machine and takes whatever is posted. Tests use it too, on a free port each, and tell it
/// to misbehave. In its files, <see cref="WrittenAddress"/> stands for whatever address it really has.
/// </summary>
public sealed class ExampleServer : IDisposable
{
    public const string WrittenAddress = "http://localhost:8090";

    const string PackagesFolder = "packages";
    const int HugeBlock = 1 << 20, CalmBlock = 300, SlowMilliseconds = 100;

    static readonly string[] texts = [".json", ".xml", ".txt", ".html"];

    readonly string folder;
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly CancellationTokenSource closing = new();
    readonly Dictionary<string, Manners> manners = [];
    readonly ConcurrentDictionary<string, byte[]> news = [];
    readonly List<Request> requests = [];
    readonly Dictionary<string, byte[]> packages;

    /// <param name="content">The content folder, which the examples lie beside.</param>
    public ExampleServer(string content)
    {
        folder = Path.GetFullPath(Path.Combine(content, "../examples/services"));
        if (!Directory.Exists(folder)) throw new UsageException($"the example is missing: {folder}");
        packages = Directory.GetDirectories(Path.Combine(folder, PackagesFolder)).ToDictionary(package => Path.GetFileName(package)!, Pack);
        listener.Start();
        Address = $"http://localhost:{((IPEndPoint)listener.LocalEndpoint).Port}";
        _ = Listen();
    }

    /// <summary>Without a slash at its end.</summary>
    public string Address { get; }

    /// <summary>Everything that the example offers. The packages are packed at the start, so only the server knows their hashes.</summary>
    public ServiceSettings Settings =>
        ServiceSettings.Parse(Encoding.UTF8.GetString(Read(ServiceSettings.FileName)!), Path.Combine(folder, ServiceSettings.FileName)) with
        {
            PackageHashes = packages.ToDictionary(package => package.Key, package => Convert.ToHexString(SHA256.HashData(package.Value))),
        };

    /// <summary>In the order in which they came.</summary>
    public IReadOnlyList<Request> Requests
    {
        get
        {
            lock (requests) return [.. requests];
        }
    }

    /// <summary>Hears of each request, on another thread.</summary>
    public event Action<Request>? Asked;

    /// <summary>By path, such as "remote.json"; "" is for all that have none of their own.</summary>
    public Manners this[string path]
    {
        get
        {
            lock (manners) return manners.TryGetValue(path, out var own) ? own : manners.GetValueOrDefault("");
        }
        set
        {
            lock (manners) manners[path] = value;
        }
    }

    /// <summary>From now on that file holds something else, or is new; the folder stays as it is.</summary>
    public void Publish(string path, byte[] body) => news[path] = body;

    public void Dispose()
    {
        closing.Cancel();
        listener.Dispose();
    }

    async Task Listen()
    {
        try
        {
            while (true) _ = Serve(await listener.AcceptTcpClientAsync(closing.Token));
        }
        catch (Exception end) when (end is OperationCanceledException or SocketException or ObjectDisposedException) { }
    }

    async Task Serve(TcpClient client)
    {
        using (client)
            try
            {
                var stream = client.GetStream();
                if (await ReadRequest(stream) is not { } request) return;
                lock (requests) requests.Add(request);
                Asked?.Invoke(request);
                await Answer(stream, request, this[request.Path]);
                client.Client.Shutdown(SocketShutdown.Send);
            }
            // Whoever asked has lost patience, or the server closes.
            catch (Exception end) when (end is IOException or OperationCanceledException or SocketException or ObjectDisposedException) { }
    }

    async Task<Request?> ReadRequest(Stream stream)
    {
        var (all, block) = (new MemoryStream(), new byte[4096]);
        int end, length = 0;
        while ((end = all.GetBuffer().AsSpan(0, (int)all.Length).IndexOf("\r\n\r\n"u8)) < 0 || all.Length < end + 4 + length)
        {
            int count = await stream.ReadAsync(block, closing.Token);
            if (count == 0) return null;
            all.Write(block, 0, count);
            string head = Encoding.ASCII.GetString(all.GetBuffer(), 0, (int)all.Length).Split("\r\n\r\n")[0];
            foreach (string line in head.Split("\r\n"))
                if (line.Split(':', 2) is [var name, var value] && name.Equals("Content-Length", StringComparison.OrdinalIgnoreCase))
                    length = int.Parse(value);
        }
        string text = Encoding.UTF8.GetString(all.ToArray());
        return text.Split(' ', 3) is [var method, var target, _]
            ? new(method, Uri.UnescapeDataString(target.Split('?')[0].TrimStart('/')), text[(text.IndexOf("\r\n\r\n") + 4)..])
            : null;
    }

    async Task Answer(Stream stream, Request request, Manners treatment)
    {
        var body = request.Method == "GET" ? Read(request.Path) : [];
        string status = treatment == Manners.Error ? "500 Internal Server Error" : body == null ? "404 Not Found" : "200 OK";
        if (treatment == Manners.Silent) await Task.Delay(Timeout.Infinite, closing.Token);
        if (treatment == Manners.Nonsense) body = [.. "<!doctype"u8, .. Enumerable.Range(0, 1000).Select(number => (byte)(number * 7))];
        if (treatment == Manners.Error || body == null) body = [.. "<h1>"u8, .. Encoding.ASCII.GetBytes(status)];
        string type = status != "200 OK" || request.Path.EndsWith(".html") ? "text/html; charset=utf-8" : "application/octet-stream";
        string length = treatment == Manners.Huge ? "" : $"Content-Length: {body.Length}\r\n";
        string head = $"HTTP/1.1 {status}\r\nContent-Type: {type}\r\n{length}Connection: close\r\n\r\n";
        await stream.WriteAsync(Encoding.ASCII.GetBytes(head), closing.Token);
        if (treatment == Manners.Half) body = body[..(body.Length / 2)];
        while (treatment == Manners.Huge) await stream.WriteAsync(new byte[HugeBlock], closing.Token);
        int size = treatment switch { Manners.Slow => 1, Manners.Calm => CalmBlock, _ => Math.Max(body.Length, 1) };
        foreach (byte[] block in body.Chunk(size))
        {
            await stream.WriteAsync(block, closing.Token);
            if (size < body.Length) await Task.Delay(SlowMilliseconds, closing.Token);
        }
    }

    /// <summary>A folder as a zip.</summary>
    static byte[] Pack(string package)
    {
        var zip = new MemoryStream();
        using (var archive = new ZipArchive(zip, ZipArchiveMode.Create))
            foreach (string file in Directory.GetFiles(package, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
                archive.CreateEntryFromFile(file, Path.GetRelativePath(Path.GetDirectoryName(package)!, file).Replace('\\', '/'),
                    CompressionLevel.NoCompression);
        return zip.ToArray();
    }

    /// <summary>None when there is no such file in the folder.</summary>
    byte[]? Read(string path)
    {
        if (news.TryGetValue(path, out byte[]? published)) return published;
        if (path.Split('/') is [PackagesFolder, var name] && packages.TryGetValue(name, out byte[]? package)) return package;
        string file = Path.GetFullPath(Path.Combine(folder, path));
        if (!file.StartsWith(folder + Path.DirectorySeparatorChar) || !File.Exists(file)) return null;
        return texts.Contains(Path.GetExtension(file))
            ? Encoding.UTF8.GetBytes(File.ReadAllText(file).Replace(WrittenAddress, Address))
            : File.ReadAllBytes(file);
    }
}
