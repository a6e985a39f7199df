using System.Buffers.Text;
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using System.Web;

namespace Zephra;

/// <summary>
/// Asks a social network who the player is (OAuth 2 with PKCE). The browser is redirected to a local port on which the game listens.
/// </summary>
sealed class BrowserSignIn : IDisposable
{
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly string state = Random();
    readonly TaskCompletionSource<string?> answer = new(TaskCreationOptions.RunContinuationsAsynchronously);
    readonly CancellationTokenSource end = new();

    /// <summary>The page that the browser shows after the sign-in.</summary>
    readonly byte[] donePage = Encoding.UTF8.GetBytes(Resources.Page("done", LocalizationHelper.LanguageCode)
        .Replace("{picture}", Resources.Text("art/sprites/img_pinwheel.svg")));

    public BrowserSignIn(string authorizeUrl, string client, string scope)
    {
        listener.Start();
        RedirectUri = $"http://127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}/";
        string challenge = Base64Url.EncodeToString(SHA256.HashData(Encoding.ASCII.GetBytes(Verifier)));
        Url = $"{authorizeUrl}?response_type=code&scope={Uri.EscapeDataString(scope)}&client_id={Uri.EscapeDataString(client)}"
            + $"&state={state}&code_challenge={challenge}&code_challenge_method=S256&redirect_uri={Uri.EscapeDataString(RedirectUri)}"
            + $"&ui_locales={LocalizationHelper.LanguageCode}";
        // On another thread, as the player may have minimised the game: then there are no frames.
        Task.Run(Listen).Forget();
    }

    /// <summary>The address of the sign-in page.</summary>
    public string Url { get; }

    /// <summary>The address on this computer to which the browser is redirected.</summary>
    public string RedirectUri { get; }

    /// <summary>The value that proves to the network that this game has asked.</summary>
    public string Verifier { get; } = Random();

    /// <summary>
    /// Returns the code that the network sends after the sign-in, or null if the player has refused. If the player closes the page, the
    /// game doesn't hear of it, and waits until the caller cancels.
    /// </summary>
    public Task<string?> Code(CancellationToken cancel) => answer.Task.WaitAsync(cancel);

    static string Random() => Base64Url.EncodeToString(RandomNumberGenerator.GetBytes(32));

    /// <summary>Handles each connection separately: browsers also open spare connections, and ask for an icon.</summary>
    async Task Listen()
    {
        try
        {
            while (true) Handle(await listener.AcceptTcpClientAsync(end.Token)).Forget();
        }
        catch (Exception e) when (e is SocketException or InvalidOperationException)
        {
            // The listener was closed by Dispose.
        }
    }

    async Task Handle(TcpClient caller)
    {
        try
        {
            using var _ = caller;
            string line = await new StreamReader(caller.GetStream()).ReadLineAsync(end.Token) ?? "";
            var values = HttpUtility.ParseQueryString(line.Split(' ') is [_, ['/', .. var query], ..] ? query : "");
            bool isOurs = values["state"] == state;
            if (isOurs) answer.TrySetResult(values["code"]); // before the page, as the browser may have closed the connection
            byte[] body = isOurs ? donePage : [];
            string header = $"HTTP/1.1 {(isOurs ? "200 OK" : "404 Not Found")}\r\nContent-Type: text/html\r\n"
                + $"Content-Length: {body.Length}\r\nConnection: close\r\n\r\n";
            await caller.GetStream().WriteAsync((byte[])[.. Encoding.ASCII.GetBytes(header), .. body]);
        }
        catch (IOException)
        {
            // The browser has closed the connection.
        }
    }

    public void Dispose()
    {
        end.Cancel();
        listener.Dispose();
    }
}
