using System.Diagnostics;
using System.Net;
using System.Net.NetworkInformation;
using System.Text;

namespace Wuvi.Services.Web;

/// <summary>
/// The town's only way out. It speaks https, and plain http only with this machine; it follows no redirections, takes no more than was
/// asked for, and waits only as long as something arrives. Nothing is thrown: every failure is an answer.
/// </summary>
public sealed class WebClient(TimeSpan patience) : IDisposable
{
    /// <summary>Enough for a list or a picture.</summary>
    public const int UsualLimit = 4 << 20;

    const int SecondsToConnect = 5, BlockSize = 1 << 16;

    /// <summary>A long download has its time, as long as it does not dawdle.</summary>
    const double SlowestBytesPerSecond = 1024;

    readonly CancellationTokenSource closing = new();
    readonly Lazy<HttpClient> client = new(() => new(new SocketsHttpHandler
    {
        AllowAutoRedirect = false, UseCookies = false, Proxy = new Detour(), ConnectTimeout = TimeSpan.FromSeconds(SecondsToConnect),
    })
    {
        Timeout = Timeout.InfiniteTimeSpan,
    });
    int underWay;

    /// <summary>Pulls the plug, as a parent does, or a test.</summary>
    public bool IsUnplugged { get; set; }

    /// <summary>Whether there is a network at all; this machine can always be asked.</summary>
    public bool HasNetwork => !IsUnplugged && NetworkInterface.GetIsNetworkAvailable();

    /// <summary>A safe address, and a way that leads there.</summary>
    public bool CanAsk(string address) => IsSafe(address, out var page) && HasWayTo(page);

    /// <summary>How many questions wait for their answers.</summary>
    public int UnderWay => Volatile.Read(ref underWay);

    /// <summary>A whole address that may be asked or opened.</summary>
    public static bool IsSafe(string address, out Uri page) =>
        Uri.TryCreate(address, UriKind.Absolute, out page!)
        && (page.Scheme == Uri.UriSchemeHttps || page.Scheme == Uri.UriSchemeHttp && page.IsLoopback);

    public WebAnswer Get(string address, int mostBytes = UsualLimit) => Ask(HttpMethod.Get, address, null, mostBytes);

    public WebAnswer Post(string address, JsonNode json) =>
        Ask(HttpMethod.Post, address, new StringContent(json.ToJsonString(), Encoding.UTF8, "application/json"), UsualLimit);

    public WebAnswer Post(string address, params (string Name, string Value)[] form)
    {
        var fields = form.Select(field => KeyValuePair.Create(field.Name, field.Value));
        return Ask(HttpMethod.Post, address, new FormUrlEncodedContent(fields), UsualLimit);
    }

    public void Dispose()
    {
        closing.Cancel();
        if (client.IsValueCreated) client.Value.Dispose();
    }

    WebAnswer Ask(HttpMethod method, string address, HttpContent? content, int mostBytes)
    {
        var answer = new WebAnswer(address);
        if (!IsSafe(address, out var page)) answer.Fail($"\"{address}\" is no https address");
        else
        {
            Interlocked.Increment(ref underWay);
            // To put a question takes long, and even to look for a network: not on the thread that draws.
            _ = Task.Run(() => Fetch(answer, new(method, page) { Content = content }, mostBytes));
        }
        return answer;
    }

    bool HasWayTo(Uri page) => page.IsLoopback ? !IsUnplugged : HasNetwork;

    async Task Fetch(WebAnswer answer, HttpRequestMessage request, int mostBytes)
    {
        try
        {
            if (!HasWayTo(request.RequestUri!))
            {
                answer.Fail("there is no network");
                return;
            }
            using var end = CancellationTokenSource.CreateLinkedTokenSource(closing.Token);
            end.CancelAfter(patience);
            using var response =
                await client.Value.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, end.Token).ConfigureAwait(false);
            if (!response.IsSuccessStatusCode) answer.Fail($"the server answers {(int)response.StatusCode}");
            else if (await ReadAll(response, answer, mostBytes, end).ConfigureAwait(false) is { } bytes) answer.Succeed(bytes);
            else answer.Fail($"it is longer than {mostBytes} bytes");
        }
        // Whatever it is: without an answer somebody would wait for ever.
        catch (Exception failure)
        {
            answer.Fail(failure is OperationCanceledException ? "no answer in time" : failure.Message);
        }
        finally
        {
            request.Dispose();
            Interlocked.Decrement(ref underWay);
        }
    }

    async Task<byte[]?> ReadAll(HttpResponseMessage response, WebAnswer answer, int mostBytes, CancellationTokenSource end)
    {
        long? length = response.Content.Headers.ContentLength;
        if (length > mostBytes) return null;
        var (whole, block, begin) = (new MemoryStream(), new byte[BlockSize], Stopwatch.GetTimestamp());
        await using var stream = await response.Content.ReadAsStreamAsync(end.Token).ConfigureAwait(false);
        while (await stream.ReadAsync(block, end.Token).ConfigureAwait(false) is > 0 and var count)
        {
            whole.Write(block, 0, count);
            var left = patience + TimeSpan.FromSeconds(whole.Length / SlowestBytesPerSecond) - Stopwatch.GetElapsedTime(begin);
            end.CancelAfter(left > TimeSpan.Zero ? left : TimeSpan.Zero);
            if (whole.Length > mostBytes) return null;
            if (length > 0) answer.Progress = (float)whole.Length / length.Value;
        }
        return whole.ToArray();
    }

    /// <summary>The proxy that this machine is set to use, which is no way to the machine itself.</summary>
    sealed class Detour : IWebProxy
    {
        public ICredentials? Credentials
        {
            get => HttpClient.DefaultProxy.Credentials;
            set => HttpClient.DefaultProxy.Credentials = value;
        }

        public Uri? GetProxy(Uri page) => HttpClient.DefaultProxy.GetProxy(page);

        public bool IsBypassed(Uri page) => page.IsLoopback || HttpClient.DefaultProxy.IsBypassed(page);
    }
}
