/*
 * Puts the server's books through full disks, power cuts and damaged files. Small disks are
 * mounted for the tests that need real ones, which takes Linux and root; elsewhere these tests are
 * skipped. The tests on damage rely on the copy of the books that a restart leaves behind: they
 * write one name before the restart and sometimes another after it, and the name found later tells
 * whether books or copy were used. Files are damaged only while the server is stopped.
 */
using System.Diagnostics;
using System.Security.Cryptography;
using MessageStruct;

namespace Server.Tests;

/// <summary>Disks that are full and files that are damaged cost nobody more than they must.</summary>
public sealed class DiskTests : IDisposable
{
    private readonly RunningServer _running = new();

    public void Dispose() => _running.Dispose();

    private string At(string file) => Path.Combine(_running.DataFolder, "server", file);

    private Task<SimulatedPlayer> Enter(string device) => SimulatedPlayer.Enter(_running.Server.Address, device);

    /// <summary>
    /// Connects and leaves again within the call, so that no player is online when the server is
    /// restarted.
    /// </summary>
    private async Task Rename(string name)
    {
        using var player = await Enter("device");
        Assert.Equal(1, (await player.Ask(new C_To_S_1003 { cat = InventoryChange.Rename, value3 = name })).ret);
    }

    private async Task<string> Name()
    {
        using var player = await Enter("device");
        return (await player.Profile()).name!;
    }

    [Fact]
    public async Task A_full_disk_is_the_servers_trouble_and_the_same_request_works_once_there_is_room()
    {
        using var player = await SimulatedPlayer.Connect(_running.Server.Address);
        SetMostPages(1);
        S_To_C_1001 refused;
        var guests = 0;
        do
        {
            // Ends the test if the disk never fills: after 91 guests without a refusal this fails.
            Assert.InRange(guests, 0, 90);
            refused = await player.LogIn(new C_To_S_1001 { uuid = $"guest {++guests}" });
        }
        while (refused.ret == 1);
        Assert.Equal(Ret.ServerTrouble, refused.ret);
        Assert.Contains("disk is full", refused.info);

        SetMostPages(1 << 20);
        // The number still is that of the guest who was refused, so this repeats the very same
        // request.
        Assert.Equal(1, (await player.LogIn(new C_To_S_1001 { uuid = $"guest {guests}" })).ret);

        // Never less than there are.
        void SetMostPages(int count) => _running.Server.Database.Do(sql => sql.Number($"PRAGMA max_page_count = {count}"));
    }

    [Fact]
    public void A_full_disk_is_named_at_the_start_and_no_file_changes()
    {
        var disk = Path.Combine(_running.DataFolder, "disk");
        Directory.CreateDirectory(disk);
        // Run is not reached on other systems, and it returns false where mounting is not allowed.
        if (!OperatingSystem.IsLinux() || !Run("mount", "-t", "tmpfs", "-o", "size=2m", "tmpfs", disk))
        {
            Assert.Skip("Only root can make a small disk.");
        }
        try
        {
            GameServerOptions options = new() { DataFolder = disk, ContentFolder = RunningServer.Rules, Clock = _running.Clock };
            GameServer.Start(options).Dispose();
            // The second start finds books already there, so the state compared below is that of a
            // server in use, not of a new one.
            GameServer.Start(options).Dispose();
            var before = Files();
            Fill(Path.Combine(disk, "rest"));
            _running.Clock.Pass(TimeSpan.FromMinutes(1));
            Assert.Equal(DiskTrouble.Full, Assert.Throws<DiskException>(() => GameServer.Start(options).Dispose()).Trouble);
            // Names and hashes must both agree: the failed start may neither add, remove nor
            // change a file.
            Assert.Equal(before, Files());
            File.Delete(Path.Combine(disk, "rest"));
            GameServer.Start(options).Dispose();
        }
        finally
        {
            // The disk must be released even after a failure, or the data folder could not be
            // deleted.
            Run("umount", disk);
        }

        // Sorted, because the system promises no order of files and the lists are compared one by
        // one.
        List<string> Files() => [.. Directory.GetFiles(Path.Combine(disk, "server")).Order()
            .Select(static file => $"{file} {Convert.ToHexString(SHA256.HashData(File.ReadAllBytes(file)))}")];

        // Little by little, or some room would stay.
        static void Fill(string file)
        {
            // Without a buffer each write reaches the disk at once, so the exception comes inside
            // the try and not when the file is closed.
            using var rest = File.Create(file, bufferSize: 0);
            try
            {
                while (true)
                {
                    rest.Write(new byte[1024]);
                }
            }
            catch (IOException)
            {
            }
        }
    }

    [Fact]
    public async Task A_power_cut_takes_back_nothing_that_was_paid_and_of_the_rest_only_the_last_moments()
    {
        var disk = Directory.CreateDirectory(Path.Combine(_running.DataFolder, "disk")).FullName;
        var image = Path.Combine(_running.DataFolder, "image");
        using (var file = File.Create(image))
        {
            // 16 << 20 bytes are 16 MiB.
            file.SetLength(16 << 20);
        }
        if (!OperatingSystem.IsLinux() || !Run("mkfs.ext4", "-q", image) || !Run("mount", "-o", "loop", image, disk))
        {
            Assert.Skip("Only root can make a disk of his own.");
        }
        // Every receipt counts as paid, so no shop is asked.
        GameServerOptions options = new() { DataFolder = disk, ContentFolder = RunningServer.Rules, IsPaid = static (_, _) => true };
        try
        {
            using var server = GameServer.Start(options);
            using var player = await SimulatedPlayer.Enter(server.Address, "device");
            Assert.Equal(1, (await player.Ask(new C_To_S_1052 { receipt = "a", product_id = "rubies", shop_id = 7001 })).ret);
            // Copying the image of a mounted disk shows what a power cut would leave: what the
            // file system still holds in memory is missing from it.
            File.Copy(image, image + " after the payment");
            var order = PaymentOrder.Parse((await player.Ask(new C_To_S_1006 { id = 7101, cat = 2 })).info!);
            await server.Deliver(order);
            File.Copy(image, image + " after the order");
            Assert.Equal(1, (await player.Ask(new C_To_S_1003 { cat = InventoryChange.Rename, value3 = "Anna" })).ret);
            // A change of name is not paid for and may reach the disk a little later, but within
            // these two seconds.
            await Task.Delay(TimeSpan.FromSeconds(2));
            File.Copy(image, image + " after two seconds");
        }
        finally
        {
            // Server and player are already disposed here. The folder must be free, because the
            // copies are mounted in the same place.
            LeaveDisk();
        }
        // Each of the two purchases brings 60 rubies, and neither may wait for the disk. The name
        // is still the one that new players get.
        Assert.Equal((60, "Friend"), await Find(" after the payment"));
        Assert.Equal((120, "Friend"), await Find(" after the order"));
        Assert.Equal((120, "Anna"), await Find(" after two seconds"));

        // At once: a process that another test is starting may hold on to it for a moment.
        void LeaveDisk() => Run("umount", "-l", disk);

        // Starts a server on one of the copied disks and reads what the player has left. The same
        // device name leads to the same player.
        async Task<(int Rubies, string? Name)> Find(string moment)
        {
            Assert.True(Run("mount", "-o", "loop", image + moment, disk));
            try
            {
                using var server = GameServer.Start(options);
                using var player = await SimulatedPlayer.Enter(server.Address, "device");
                var profile = await player.Profile();
                return (profile.red_diamond, profile.name);
            }
            finally
            {
                LeaveDisk();
            }
        }
    }

    [Theory]
    [InlineData("overwritten")]
    [InlineData("no database at all")]
    [InlineData("")]
    [InlineData(null)]
    public async Task Damaged_books_make_room_for_their_copy_and_are_kept(string? damage)
    {
        await Rename("Before");
        // The restart makes the copy, so it holds the first name, while the second one is only in
        // the books.
        _running.Restart();
        await Rename("After");
        // Of a program that has died the journal stays. It must not run into the copy.
        var journal = File.ReadAllBytes(At("books.db-wal"));
        // An orderly end removes the journal, so it was read before and is put back afterwards.
        _running.Server.Dispose();
        File.WriteAllBytes(At("books.db-wal"), journal);
        switch (damage)
        {
            // Null stands for books that are missing; any text but "overwritten" becomes the whole
            // content of the file.
            case null:
                File.Delete(At("books.db"));
                break;
            case "overwritten":
                Overwrite(At("books.db"));
                break;
            default:
                File.WriteAllText(At("books.db"), damage);
                break;
        }

        _running.Restart();
        Assert.Equal("Before", await Name());
        // The time of the copy is compared with real time, not with the clock of the tests.
        Assert.InRange(_running.Server.Repair!.From!.Value, DateTimeOffset.UtcNow.AddMinutes(-5), DateTimeOffset.UtcNow);
        Assert.NotEmpty(Directory.GetFiles(At(""), "books.db.damaged-*"));

        _running.Restart();
        // The repair is reported only by the start that made it; the next one finds sound books.
        Assert.Null(_running.Server.Repair);
        Assert.Equal("Before", await Name());
    }

    [Fact]
    public async Task Without_a_good_copy_books_begin_anew_and_the_damaged_ones_are_kept()
    {
        await Rename("Before");
        _running.Restart();
        _running.Server.Dispose();
        Overwrite(At("books.db"));
        Overwrite(At("books.copy.db"));

        _running.Restart();
        // No time means that there was no copy to go back to.
        Assert.Equal(new Repair(From: null), _running.Server.Repair);
        Assert.NotEqual("Before", await Name());
        Assert.Equal(3, Directory.GetFiles(At(""), "*.damaged-*").Length);
    }

    [Fact]
    public async Task A_copy_that_cannot_be_written_stays_as_it_was_and_holds_up_no_start()
    {
        await Rename("Before");
        _running.Restart();
        var copy = File.ReadAllBytes(At("books.copy.db"));
        await Rename("After");
        // Stands in the way of the new copy, as a full disk would.
        Directory.CreateDirectory(At("books.copy.db.new"));

        _running.Restart();
        Assert.Equal("After", await Name());
        // The start succeeds with the newer name, while the old copy remains byte for byte.
        Assert.Equal(copy, File.ReadAllBytes(At("books.copy.db")));
    }

    /// <summary>
    /// Waits for the program and returns whether it ended with 0. The words are passed on one by
    /// one without a shell, so paths may contain spaces. A program that does not exist throws
    /// instead of returning false.
    /// </summary>
    private static bool Run(string program, params string[] words)
    {
        using var process = Process.Start(new ProcessStartInfo(program, words) { RedirectStandardError = true })!;
        process.WaitForExit();
        return process.ExitCode == 0;
    }

    /// <summary>All but the first pages.</summary>
    private static void Overwrite(string file)
    {
        using var damaged = File.OpenWrite(file);
        damaged.Position = 3 * 4096;
        // Zeros from the fourth page up to the last but one: of ten pages, 4 to 9 are lost, while
        // the first three, the last and the length stay. A file of less than four pages would
        // throw, as the size becomes negative.
        damaged.Write(new byte[(int)damaged.Length - (4 * 4096)]);
    }
}
