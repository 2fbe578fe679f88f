namespace Engine;

/// <summary>Requests to web servers. Routines wait for the task; it never fails, errors are part of the answer.</summary>
public static class Http
{
    static readonly HttpClient Client = new();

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
            var answer = await response.Content.ReadAsByteArrayAsync().ConfigureAwait(false);
            var code = (int)response.StatusCode;
            return new HttpAnswer(code, response.IsSuccessStatusCode ? null : $"{code} {response.ReasonPhrase}", answer);
        }
        catch (Exception error)
        {
            return new HttpAnswer(0, error.Message, []);
        }
    }
}
