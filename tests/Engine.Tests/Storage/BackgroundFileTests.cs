/*
 * Checks that BackgroundFile writes the newest text last, never two at once, and lives on after a
 * failed write. Write hands over a text and Finish waits until the work is done, so the tests look
 * at the disk only after Finish. SlowDisk takes its time over each text and notes whether two
 * writers were ever inside together.
 */
using System.Collections.Concurrent;

namespace Engine.Tests;

public sealed class BackgroundFileTests
{
    [Fact]
    public void The_newest_text_is_written_last_and_none_twice_at_once()
    {
        var disk = new SlowDisk();
        var file = new BackgroundFile(disk, "book", _ => { });
        for (var i = 0; i <= 200; i++)
        {
            file.Write(i.ToString());
        }
        file.Finish();
        Assert.Equal("200", disk.Written[^1]);
        // Of the 201 texts at most 100 may reach the disk: those overtaken by a newer one while
        // the disk was busy are left out.
        Assert.InRange(disk.Written.Count, 1, 100);
        Assert.False(disk.Overlapped);

        // Finish does not close the file for good; a later text must be written as well.
        file.Write("again");
        file.Finish();
        Assert.Equal("again", disk.Written[^1]);
    }

    [Fact]
    public void A_failure_is_reported_and_the_next_text_written()
    {
        var disk = new SlowDisk { IsFull = true };
        var errors = new ConcurrentQueue<Exception>();
        var file = new BackgroundFile(disk, "book", errors.Enqueue);
        file.Write("lost");
        file.Finish();
        disk.IsFull = false;
        file.Write("kept");
        file.Finish();
        Assert.Equal("full", Assert.Single(errors).Message);
        // The text that failed is not tried again, so "lost" is missing here even though the disk
        // has room by then.
        Assert.Equal(["kept"], disk.Written);
    }

    private sealed class SlowDisk : IFileStore
    {
        private int _writers;

        public List<string> Written { get; } = [];

        public bool IsFull { get; set; }

        public bool Overlapped { get; private set; }

        public void Write(string name, string text)
        {
            // Increment returns the number of writers including this one, so 2 means that another
            // is still inside. The |= keeps that finding through later writes.
            Overlapped |= Interlocked.Increment(ref _writers) > 1;
            Thread.Sleep(5);
            if (IsFull)
            {
                // The count has to go down before the throw too, or the next write would look like
                // an overlap.
                Interlocked.Decrement(ref _writers);
                throw new IOException("full");
            }
            Written.Add(text);
            Interlocked.Decrement(ref _writers);
        }

        public string? Read(string name) => null;

        public byte[]? ReadBytes(string name) => null;

        public void WriteBytes(string name, byte[] data) => throw new NotSupportedException();

        public void Rename(string name, string newName) => throw new NotSupportedException();

        public void Delete(string name) => throw new NotSupportedException();
    }
}
