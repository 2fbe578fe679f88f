/*
 * Checks that files and secrets of the player survive failed writes and damage. Two tests use a
 * real folder, which is made anew for each test and deleted by Dispose; the damage test works on
 * files in memory. A second SecretStore over the same files plays the next start of the program,
 * as it can know only what the first one has stored.
 */
namespace Engine.Tests;

public sealed class PlayerFilesTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("player-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    private string At(string name) => Path.Combine(_folder, name);

    [Fact]
    public void A_failed_write_keeps_the_old_text()
    {
        var files = new FolderFiles(_folder);
        files.Write("book", "old");
        // Stands in the way of the new file, as a full disk would.
        Directory.CreateDirectory(At("book.new"));
        Assert.ThrowsAny<Exception>(() => files.Write("book", "new"));
        Assert.Equal("old", files.Read("book"));
    }

    [Fact]
    public void Secrets_are_kept_but_not_readable_in_the_file()
    {
        var secrets = new SecretStore(new FolderFiles(_folder));
        secrets.Set("token", "open sesame");
        secrets.Set("gone", "x");
        secrets.Delete("gone");

        var later = new SecretStore(new FolderFiles(_folder));
        Assert.Equal(("open sesame", null), (later.Get("token"), later.Get("gone")));
        Assert.DoesNotContain("sesame", File.ReadAllText(At("secrets")));
        Assert.DoesNotContain(Convert.ToBase64String("sesame"u8)[..6], File.ReadAllText(At("secrets")));
        foreach (var file in Directory.GetFiles(_folder))
        {
            // The lower six bits are the rights of the group and of all others, and none may be
            // set. Windows is asked about first, because GetUnixFileMode throws there.
            const UnixFileMode others = (UnixFileMode)0b111_111;
            Assert.True(OperatingSystem.IsWindows() || (File.GetUnixFileMode(file) & others) == 0, $"Others can read {file}.");
        }
    }

    /// <summary>
    /// Null leaves the file missing, the other texts replace its content: too short, not base64, or
    /// empty.
    /// </summary>
    [Theory]
    [InlineData("secrets", "AAAA")]
    [InlineData("secrets", "no base64")]
    [InlineData("secrets", null)]
    [InlineData("secrets.key", "")]
    [InlineData("secrets.key", null)]
    public void Secrets_outlive_damage_to_one_of_their_files_and_start_anew_after_more(string name, string? text)
    {
        var files = new MemoryFiles();
        new SecretStore(files).Set("token", "old");
        // The second round damages the same file again, which shows that the secret can still be
        // recovered after one recovery.
        for (var times = 0; times < 2; times++)
        {
            Damage(name);
            Assert.Equal("old", new SecretStore(files).Get("token"));
        }

        Damage(name);
        // The name of the copy comes from replacing the first part: "secrets" gives "secrets.copy"
        // and "secrets.key" gives "secrets.copy.key".
        Damage(name.Replace("secrets", "secrets.copy"));
        var secrets = new SecretStore(files);
        Assert.Null(secrets.Get("token"));
        // With both gone the old secret is lost, but the store must still take a new one and keep
        // it for the next start.
        secrets.Set("token", "new");
        Assert.Equal("new", new SecretStore(files).Get("token"));

        void Damage(string file)
        {
            files.Delete(file);
            if (text is not null)
            {
                files.Write(file, text);
            }
        }
    }
}
