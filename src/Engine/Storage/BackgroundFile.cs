namespace Engine;

/// <summary>
/// A file that is written often. A slow disk holds up no frame: writing happens elsewhere, and of several texts in a row only the newest
/// matters.
/// </summary>
/// <param name="onError">May be called on any thread.</param>
public sealed class BackgroundFile(IFileStore files, string name, Action<Exception> onError)
{
    private readonly Lock _gate = new();
    private string? _next;
    private Task _writing = Task.CompletedTask;
    private bool _isWriting;

    /// <returns>Ends when this text, or a newer one, is on the disk.</returns>
    public Task Write(string text)
    {
        lock (_gate)
        {
            _next = text;
            if (!_isWriting)
            {
                _isWriting = true;
                _writing = Task.Run(WriteNewest);
            }
            return _writing;
        }
    }

    /// <summary>Returns when the newest text is on the disk.</summary>
    public void Finish() => _writing.Wait();

    private void WriteNewest()
    {
        while (TakeNext() is { } text)
        {
            try
            {
                files.Write(name, text);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                onError(error);
            }
        }
    }

    private string? TakeNext()
    {
        lock (_gate)
        {
            var text = _next;
            _next = null;
            _isWriting = text is not null;
            return text;
        }
    }
}
