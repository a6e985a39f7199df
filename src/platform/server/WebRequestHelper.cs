using System.Net;
using System.Net.Http.Headers;
using System.Text;

namespace Zephra;

/// <summary>
/// Sends HTTP requests. Failures are returned as values, with the answer's text if there's one. A time-out limits the time without new
/// data, not the whole request: an answer that keeps arriving isn't cut off.
/// </summary>
public static class WebRequestHelper
{
    internal const float DefaultTimeoutSeconds = 15;

    /// <summary>The longest frame that counts towards a time-out. After a longer frame the program was probably paused.</summary>
    const float MaxFrameSeconds = 0.5f;

    /// <summary>
    /// The size of the longest answer that is accepted, in bytes. The services usually send less than a tenth of this, and players can't
    /// make them send more than this.
    /// </summary>
    internal const int MaxAnswerBytes = 4 * 1024 * 1024;

    sealed class Transfer
    {
        public volatile int Received, Length;

        /// <summary>The received part of the answer, from 0 to 1. 0 while the answer's length isn't known.</summary>
        public float Progress => Length > 0 ? (float)Received / Length : 0;
    }

    static readonly HttpClient client = new(new SocketsHttpHandler
    {
        ConnectTimeout = TimeSpan.FromSeconds(10), PooledConnectionLifetime = TimeSpan.FromMinutes(5), UseCookies = false,
    }) { Timeout = Timeout.InfiniteTimeSpan };

    static readonly Dictionary<string, string> plainText = new() { ["Content-Type"] = "text/plain" };

    static readonly PerRun<Dictionary<int, CancellationTokenSource>> runningReqs = new(() => []);

    /// <summary>The id of the last request. The next request's id is one higher.</summary>
    static int nextReqId = 1;

    static int running;

    /// <summary>Whether a request, or work for one, is under way.</summary>
    public static bool IsBusy => running > 0;

    /// <summary>Sends a HEAD request. The headers are null if there was no answer.</summary>
    public static async Task<(WebRequestError Error, Dictionary<string, string>? Headers)> Head(string url, float timeout,
        CancellationToken cancel = default)
    {
        var (error, _, headers) = await Send(new(HttpMethod.Head, url), timeout, cancel);
        return (error, headers);
    }

    public static async Task<(WebRequestError Error, string? Text)> Get(string url, float timeout, CancellationToken cancel = default)
    {
        var (error, text, _) = await Send(new(HttpMethod.Get, url), timeout, cancel);
        return (error, text);
    }

    /// <summary>Posts a text. Without headers, it's sent as plain text. An empty text is sent without a body.</summary>
    public static Task<(WebRequestError Error, string? Text)> Post(string url, string data, float timeout,
        IReadOnlyDictionary<string, string>? headers = null, CancellationToken cancel = default) =>
        Post(url, data == "" ? null : Encoding.UTF8.GetBytes(data), timeout, headers, cancel);

    /// <summary>Compresses and posts the data. The headers must say that it's compressed.</summary>
    public static async Task<(WebRequestError Error, string? Text)> PostForGzip(string url, string uriFormData, float timeout,
        IReadOnlyDictionary<string, string>? headers = null, CancellationToken cancel = default) =>
        await Post(url, uriFormData == "" ? null : await Elsewhere(() => GZipCompressor.Compress(uriFormData)), timeout, headers, cancel);

    public static async Task<(WebRequestError Error, string? Text)> Post(string url, byte[]? rawData, float timeout,
        IReadOnlyDictionary<string, string>? headers = null, CancellationToken cancel = default)
    {
        var (error, text, _) = await Send(Request(HttpMethod.Post, url, rawData, headers ?? plainText), timeout, cancel);
        return (error, text);
    }

    /// <summary>
    /// Posts a text for callers that don't await the answer. `callback` gets the result, even if the request was cancelled.
    /// `progressCallback` gets the progress from 0 to 1. Returns the id for <see cref="Stop"/>.
    /// </summary>
    public static int Post(string url, string data, float timeout,
        Action<WebRequestError, string?>? callback, Action<float>? progressCallback = null, CancellationToken cancel = default)
    {
        int id = nextReqId + 1; // Send takes this id before its first await
        SendAndCallBack().Forget();
        return id;

        async Task SendAndCallBack()
        {
            var (error, text) = (WebRequestError.Canceled, (string?)null);
            try
            {
                (error, text, _) = await Send(Request(HttpMethod.Post, url, Encoding.UTF8.GetBytes(data), plainText), timeout, cancel,
                    progressCallback);
            }
            catch (OperationCanceledException)
            {
            }
            callback?.Invoke(error, text);
        }
    }

    /// <summary>Cancels a request. Its callback gets the error <see cref="WebRequestError.Canceled"/>.</summary>
    public static void Stop(int reqId)
    {
        if (runningReqs.Value.TryGetValue(reqId, out var end)) end.Cancel();
    }

    /// <summary>Sends a request with any method, and also returns the answer's headers.</summary>
    public static Task<(WebRequestError Error, string? Text, Dictionary<string, string>? Headers)> Ask(HttpMethod method, string url,
        string? data, float timeout, IReadOnlyDictionary<string, string> headers) =>
        Send(Request(method, url, data == null ? null : Encoding.UTF8.GetBytes(data), headers), timeout, default);

    /// <summary>Does long work on another thread, such as parsing a text. On the main thread, it would hold up a frame.</summary>
    internal static Task<T> Elsewhere<T>(Func<T> work) => Elsewhere(() => Task.FromResult(work()));

    /// <summary>Does work on another thread, for a request that is sent afterwards.</summary>
    internal static Task DoBefore(Action work) => Elsewhere(() =>
    {
        work();
        return true;
    });

    /// <summary>Does work on another thread. <see cref="IsBusy"/> is true until the work is done.</summary>
    static Task<T> Elsewhere<T>(Func<Task<T>> work)
    {
        Interlocked.Increment(ref running);
        var working = Task.Run(work);
        _ = working.ContinueWith(_ => Interlocked.Decrement(ref running), TaskContinuationOptions.ExecuteSynchronously);
        return working;
    }

    static HttpRequestMessage Request(HttpMethod method, string url, byte[]? data, IReadOnlyDictionary<string, string> headers)
    {
        var request = new HttpRequestMessage(method, url) { Content = method == HttpMethod.Get ? null : new ByteArrayContent(data ?? []) };
        foreach (var (name, value) in headers)
            if (!request.Headers.TryAddWithoutValidation(name, value)) request.Content?.Headers.TryAddWithoutValidation(name, value);
        return request;
    }

    static async Task<(WebRequestError Error, string? Text, Dictionary<string, string>? Headers)> Send(HttpRequestMessage request,
        float timeout, CancellationToken cancel, Action<float>? progress = null)
    {
        using var end = CancellationTokenSource.CreateLinkedTokenSource(cancel);
        int id = ++nextReqId;
        runningReqs.Value.Add(id, end);
        try
        {
            return await WaitForRequest(request, timeout, end, progress);
        }
        finally
        {
            runningReqs.Value.Remove(id);
        }
    }

    static async Task<(WebRequestError, string?, Dictionary<string, string>?)> WaitForRequest(HttpRequestMessage request, float timeout,
        CancellationTokenSource end, Action<float>? progress)
    {
        var (transfer, ending) = (new Transfer(), end.Token);
        var answer = Elsewhere(() => Run(request, transfer, ending));
        float silence = 0;
        for (int received = 0;; await After.Frame(ending))
        {
            bool isOver = answer.IsCompleted; // read before the progress, so that the last part is reported, too
            if (transfer.Received != received)
            {
                received = transfer.Received;
                silence = 0;
                progress?.Invoke(transfer.Progress);
            }
            if (isOver) return await answer;
            if (silence > timeout)
            {
                end.Cancel();
                return (WebRequestError.Timeout, null, null);
            }
            if (Clock.FrameDelta < MaxFrameSeconds) silence += Clock.FrameDelta;
        }
    }

    /// <summary>Sends the request and reads the answer, on another thread. Throws only if it's cancelled.</summary>
    static async Task<(WebRequestError, string?, Dictionary<string, string>?)> Run(HttpRequestMessage request, Transfer transfer,
        CancellationToken cancel)
    {
        try
        {
            using (request)
            using (var answer = await client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, cancel))
            {
                string text = await Read(answer.Content, transfer, cancel);
                string? error = answer.IsSuccessStatusCode ? null : $"HTTP/1.1 {(int)answer.StatusCode} {answer.ReasonPhrase}";
                return (new(false, answer.StatusCode >= HttpStatusCode.BadRequest, error, answer.StatusCode), text,
                    Headers(answer.Headers, answer.Content.Headers));
            }
        }
        catch (Exception e) when (e is not OperationCanceledException || !cancel.IsCancellationRequested)
        {
            return (new(true, false, e.Message), null, null);
        }
    }

    static async Task<string> Read(HttpContent content, Transfer transfer, CancellationToken cancel)
    {
        transfer.Length = (int)Math.Min(content.Headers.ContentLength ?? 0, MaxAnswerBytes);
        using var body = await content.ReadAsStreamAsync(cancel);
        using var whole = new MemoryStream();
        var part = new byte[16 * 1024];
        for (int length; (length = await body.ReadAsync(part, cancel)) > 0; transfer.Received = (int)whole.Length)
        {
            whole.Write(part, 0, length);
            if (whole.Length > MaxAnswerBytes) throw new IOException("The answer is too long");
        }
        return Encoding.UTF8.GetString(whole.GetBuffer(), 0, (int)whole.Length);
    }

    static Dictionary<string, string> Headers(params ReadOnlySpan<HttpHeaders> all)
    {
        var headers = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        foreach (var some in all)
            foreach (var (name, values) in some) headers[name] = string.Join(", ", values);
        return headers;
    }
}
