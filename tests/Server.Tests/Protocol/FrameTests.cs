/*
 * Pins the binary form of messages: the fixed head that MessageFrame writes before the body, and
 * the BrixLib cipher. Expected heads are spelled out in hex, then read back through
 * Helper.BytesToStruct, so a moved or resized field fails here. The cipher tests need no known
 * output; they check round trips, unchanged length and decryption from the middle.
 */
using System.Text;
using MessageStruct;

namespace Server.Tests;

public class FrameTests
{
    [Fact]
    public void Head_lies_on_the_wire_byte_for_byte()
    {
        var login = new MessageHead { func_id = 1001, send_time = 1_700_000_000_000 };
        // Little-endian, 48 bytes in all: 22 zero bytes, 8 of send_time, 4 of func_id (1001 is
        // 0x3E9, so E9030000), 14 zero bytes.
        var expected = new string('0', 44) + "0068E5CF8B010000" + "E9030000" + new string('0', 28);
        Assert.Equal(expected, Convert.ToHexString(MessageFrame.Write(login, [])));

        var full = new MessageHead
        {
            head_pad = 1,
            content = 2,
            msg_id = 3,
            user_id = 0x01020304,
            token = -2,
            key = 5,
            send_time = 6,
            func_id = 7,
            hold_1 = 8,
            hold_2 = 9,
            hold_3 = 10,
            hold_4 = 11,
            hold_5 = 12,
            size = 13,
            check = 14,
            end_pad = 15,
        };
        var frame = MessageFrame.Write(full, "{}"u8);
        Assert.Equal(50, frame.Length);
        Assert.Equal("04030201" + "FEFFFFFF", Convert.ToHexString(frame, 6, 8));
        // The leading 9 shifts the frame by one byte to test the offset. Size comes back as 13
        // although the body has 2 bytes, so Write takes the head as given.
        Assert.Equal(full, Helper.BytesToStruct<MessageHead>([9, .. frame], offset: 1));
    }

    [Fact]
    public void Truncated_head_is_refused()
    {
        // 50 bytes less the offset of 3 leave 47, one short of a head.
        var error = Assert.Throws<ArgumentException>(() => Helper.BytesToStruct<MessageHead>(new byte[50], offset: 3));
        Assert.Equal("Data length is insufficient for the target struct.", error.Message);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(7)]
    [InlineData(4096)]
    [InlineData(10_001)]
    public void Cipher_hides_keeps_the_length_and_leaves_the_original(int length)
    {
        var plain = Encoding.ASCII.GetBytes(new string('a', length));
        var cipher = BrixLib.Encrypt(plain);

        Assert.Equal(length, cipher.Length);
        Assert.DoesNotContain("aaaa", Encoding.Latin1.GetString(cipher));
        Assert.All(plain, letter => Assert.Equal((byte)'a', letter));
        Assert.Equal(plain, BrixLib.Decrypt(cipher));
    }

    [Theory]
    [InlineData(0, 5)]
    [InlineData(4093, 9)]
    [InlineData(8192, 4096)]
    public void A_piece_of_a_file_can_be_read_without_the_rest(int at, int length)
    {
        var plain = new byte[20_000];
        Random.Shared.NextBytes(plain);
        var piece = BrixLib.Encrypt(plain)[at..(at + length)];
        // Apply works in place on the slice, which is a copy, and needs the position where the
        // piece began in the whole.
        BrixLib.Apply(piece, at);
        Assert.Equal(plain[at..(at + length)], piece);
    }

    [Fact]
    public void Empty_stays_empty()
    {
        byte[] none = [];
        Assert.Same(none, BrixLib.Decrypt(none));
        Assert.Null(BrixLib.Encrypt(null));
        Assert.Empty(BrixLib.EncryptString(null));
        Assert.Equal("", BrixLib.DecryptToString(none));
        Assert.Equal("草 {}", BrixLib.DecryptToString(BrixLib.EncryptString("草 {}")));
    }
}
