using Engine;
using Game;

namespace Bench;

/// <summary>A player's folder, in which this program plays as another process. It is deleted in the end.</summary>
internal sealed class PlayFolder : IDisposable
{
    private readonly string _path = Directory.CreateTempSubdirectory("meadowguard-bench-").FullName;

    public PlayFolder() => new Preferences(new FolderFiles(_path)).Set(UIPrivacyAgreement.AgreedKey, 1);

    /// <summary>Starts this program anew to play what the word says, and reads its figures.</summary>
    public double[] Play(string word) => [.. PlayInWords(word).Split(' ').Select(double.Parse)];

    public string PlayInWords(string word) => OtherProgram.Run(Environment.ProcessPath!, word, _path).Trim();

    public void Dispose() => Directory.Delete(_path, recursive: true);
}
