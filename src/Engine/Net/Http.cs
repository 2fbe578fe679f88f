namespace Engine;

/// <summary>Requests to web servers. Routines wait for the task; it never fails, errors are part of the answer.</summary>
public static class Http
{
    /// <summary>No answer of a server needs more, and a broken or hostile one must not fill the memory.</summary>
    public const int LongestMessage = 16 << 20;

    private static readonly HttpClient Client = new(new SocketsHttpHandler { Proxy = new OutsideProxy() }) { MaxResponseContentBufferSize = LongestMessage };

    public static async Task<HttpAnswer> Post(string address, byte[] body, IEnumerable<KeyValuePair<string, string>> headers)
    {
        try
        {
            using var request = new HttpRequestMessage(HttpMethod.Post, WebAddress.Check(address));
            request.Content = new ByteArrayContent(body);
            foreach (var (name, value) in headers)
            {
                if (!request.Headers.TryAddWithoutValidation(name, value))
                {
                    request.Content.Headers.TryAddWithoutValidation(name, value);
                }
            }
            using var response = await Client.SendAsync(request).ConfigureAwait(false);
            return Answer(response, await response.Content.ReadAsByteArrayAsync().ConfigureAwait(false));
        }
        catch (Exception error)
        {
            return new HttpAnswer(0, error.Message, []);
        }
    }

    /// <param name="progress">From 0 to 1 where the server tells the length, on any thread.</param>
    /// <param name="longest">More bytes than these are an error.</param>
    public static async Task<HttpAnswer> Get(string address, Action<float>? progress = null, int longest = LongestMessage)
    {
        try
        {
            using var response = await Client.GetAsync(WebAddress.Check(address), HttpCompletionOption.ResponseHeadersRead).ConfigureAwait(false);
            await using var body = await response.Content.ReadAsStreamAsync().ConfigureAwait(false);
            var received = new MemoryStream();
            var piece = new byte[1 << 16];
            for (int count; (count = await body.ReadAsync(piece).ConfigureAwait(false)) > 0;)
            {
                if (received.Length + count > longest)
                {
                    return new HttpAnswer(0, $"The answer is longer than {longest} bytes.", []);
                }
                received.Write(piece, 0, count);
                if (response.Content.Headers.ContentLength is { } length)
                {
                    progress?.Invoke((float)received.Length / length);
                }
            }
            return Answer(response, received.ToArray());
        }
        catch (Exception error)
        {
            return new HttpAnswer(0, error.Message, []);
        }
    }

    private static HttpAnswer Answer(HttpResponseMessage response, byte[] body)
    {
        var code = (int)response.StatusCode;
        return new HttpAnswer(code, response.IsSuccessStatusCode ? null : $"{code} {response.ReasonPhrase}", body);
    }
}
