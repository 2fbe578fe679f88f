/*
 * Checks which addresses Device.OpenPage passes on and which it refuses. A recorder installed as
 * Device.Shell notes what reaches it, so the returned answer can be compared with what was really
 * opened.
 */
namespace Engine.Tests;

public sealed class DeviceTests
{
    private sealed class Recorder : IShell
    {
        public readonly List<string> Opened = [];

        public string CopiedText => "";

        public void CopyText(string text) { }

        public void OpenPage(Uri address) => Opened.Add(address.AbsoluteUri);
    }

    [Theory]
    [InlineData("https://example.org/a?b=c", true)]
    [InlineData("HTTP://example.org/", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("/usr/bin/xterm", false)]
    [InlineData("xterm", false)]
    [InlineData("mailto:a@example.org", false)]
    [InlineData("", false)]
    public void Opens_web_addresses_only(string address, bool opened)
    {
        var shell = new Recorder();
        Device.Shell = shell;
        Assert.Equal(opened, Device.OpenPage(address));
        // The answer alone is not enough: a refused address must not reach the shell either.
        Assert.Equal(opened ? 1 : 0, shell.Opened.Count);
        Device.Shell = null;
    }
}
