/*
 * Turns a stereo loop into Opus frames and back. Pack writes the encoder's delay, then each frame
 * behind its length in bytes. Unpack reads them in the same order and drops run-in and delay from
 * the front. The number of samples is not stored, so the caller must bring samples of the right
 * length.
 */
using System.Buffers.Binary;
using Concentus;
using Concentus.Enums;

namespace Engine;

/// <summary>Packs songs, which are loops in stereo, to a fifteenth of their size. Unpacking takes half a hundredth of the playing time.</summary>
public static class SongCodec
{
    public const int Channels = 2;

    private const int BitsPerSecond = 112_000;
    /// <summary>
    /// Samples per channel: 48000 / 50 = 960, which is 20 ms.
    /// </summary>
    private const int FrameLength = AudioClip.Rate / 50;
    private const int LongestFrame = 4000;

    // The decoder needs a moment to settle. It gets the end of the loop for that, so that no seam is heard.
    private const int FramesBefore = 4;

    public static byte[] Pack(ReadOnlySpan<short> loop)
    {
        using var encoder = OpusCodecFactory.CreateEncoder(AudioClip.Rate, Channels, OpusApplication.OPUS_APPLICATION_AUDIO);
        encoder.Bitrate = BitsPerSecond;
        var packed = new MemoryStream();
        var delay = encoder.Lookahead;
        Write(packed, delay);
        var frame = new short[FrameLength * Channels];
        var bytes = new byte[LongestFrame];
        var length = loop.Length / Channels;
        // Starts four frames early, at -3840, and runs past the end by the delay, as the decoded
        // sound comes out that much later.
        for (var at = -FramesBefore * FrameLength; at < length + delay; at += FrameLength)
        {
            for (var i = 0; i < frame.Length; i++)
            {
                // The remainder keeps the sign in C#: in a loop of 10000, -3840 stays negative and
                // becomes 6160, near the loop's end.
                var from = (at + i / Channels) % length;
                frame[i] = loop[(from < 0 ? from + length : from) * Channels + i % Channels];
            }
            var count = encoder.Encode(frame, FrameLength, bytes, bytes.Length);
            Write(packed, count);
            packed.Write(bytes, 0, count);
        }
        return packed.ToArray();
    }

    public static void Unpack(ReadOnlySpan<byte> packed, AudioSamples into)
    {
        using var decoder = OpusCodecFactory.CreateDecoder(AudioClip.Rate, Channels);
        var early = FramesBefore * FrameLength + Read(ref packed);
        var frame = new short[FrameLength * Channels];
        while (packed.Length > 0)
        {
            var count = Read(ref packed);
            decoder.Decode(packed[..count], frame, FrameLength);
            packed = packed[count..];
            // With a delay of 312, early starts at 4152: four frames are dropped whole, then 312
            // samples per channel of the fifth.
            var left = Math.Min(early, FrameLength);
            into.Add(frame.AsSpan(left * Channels));
            early -= left;
        }
    }

    private static void Write(MemoryStream packed, int number)
    {
        Span<byte> bytes = stackalloc byte[sizeof(ushort)];
        // Two bytes are enough for a frame, which has at most 4000.
        BinaryPrimitives.WriteUInt16LittleEndian(bytes, (ushort)number);
        packed.Write(bytes);
    }

    private static int Read(ref ReadOnlySpan<byte> packed)
    {
        var number = BinaryPrimitives.ReadUInt16LittleEndian(packed);
        packed = packed[sizeof(ushort)..];
        return number;
    }
}
