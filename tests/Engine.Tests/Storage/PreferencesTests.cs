/*
 * Checks that Preferences outlast the object that wrote them and that an unreadable file does no
 * harm. Each test writes through one instance and reads through a second one over the same files,
 * so a value that was kept only in memory would be missed.
 */
namespace Engine.Tests;

public sealed class PreferencesTests
{
    [Fact]
    public void Values_stay_in_the_folder()
    {
        var folder = Directory.CreateTempSubdirectory("preferences-").FullName;
        try
        {
            var first = new Preferences(new FolderFiles(folder));
            first.Set("language", 3);
            first.Set("name", "سلام");
            first.Set("gone", "x");
            first.Delete("gone");

            var second = new Preferences(new FolderFiles(folder));
            Assert.Equal(3, second.GetInt("language"));
            Assert.Equal("سلام", second.GetString("name"));
            Assert.False(second.Has("gone"));
            // The value is there but is a text, so asking for a number gives the fallback.
            Assert.Equal(7, second.GetInt("name", 7));
            // All values share one file, and no helper file may be left beside it.
            Assert.Single(Directory.GetFiles(folder));
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>
    /// The first text is JSON cut off in the middle, the second is valid JSON that holds no object.
    /// </summary>
    [Theory]
    [InlineData("{ \"half\": ")]
    [InlineData("null")]
    public void A_damaged_file_starts_anew(string text)
    {
        var files = new MemoryFiles();
        files.Write("preferences.json", text);
        var preferences = new Preferences(files);
        Assert.False(preferences.Has("half"));
        preferences.Set("whole", 1);
        Assert.Equal(1, new Preferences(files).GetInt("whole"));
    }
}
