/*
 * Checks the sounds and songs that are built from lines of text. Most tests write the text, build,
 * and measure the finished samples: peaks, steps between neighbours, zero crossings or the moment
 * of the loudest one. SamplesOf opens the packs for them and so needs a build first. Songs have
 * two interleaved channels and sounds have one, which the index arithmetic has to respect. Other
 * tests compare the mistakes that Build returns.
 */
using Engine;

namespace Content.Tests;

public sealed class SoundTests : IDisposable
{
    private readonly ContentTrial _trial = new();

    public void Dispose() => _trial.Dispose();

    [Fact]
    public void Sounds_are_equally_loud_however_they_were_written()
    {
        _trial.Write("sounds/sounds.txt", """
            sound quiet
            sine f=440 d=.4 v=.01
            sound loud
            sine f=440 d=.4 v=3
            sound softer level=-6
            sine f=440 d=.4 v=1
            """);
        Assert.Empty(_trial.Build());
        var peaks = new[] { "quiet", "loud", "softer" }.Select(name => SamplesOf(name).Max(x => Math.Abs((int)x))).ToList();
        Assert.InRange(peaks[0], 3000, 32000);
        Assert.Equal(peaks[0], peaks[1], 5.0);
        // A level of -6 decibels is a factor of 10^(-6/20), about 0.501, hence half the peak.
        Assert.Equal(peaks[0] / 2, peaks[2], 50.0);
    }

    [Theory]
    [InlineData("sounds", "sound trial loop=0.5\nstruck f=220 a=.02 d=2")]
    [InlineData("music", "song trial 120\ninst bell struck a=.02 d=2\nbell c4 . e4 - g4 . c5+e5 .")]
    public void A_loop_goes_on_without_a_seam(string file, string text)
    {
        // In the first case d=2 outlasts the loop of 0.5 s, so the tail has to ring on at the
        // beginning of the loop.
        _trial.Write($"sounds/{file}.txt", text);
        Assert.Empty(_trial.Build());
        var samples = SamplesOf("trial");
        var channels = file == "music" ? 2 : 1;
        // The seam may be no steeper than the steepest step inside the clip. Neighbours in the
        // same channel lie as many samples apart as there are channels.
        var largestStep = Enumerable.Range(channels, samples.Length - channels).Max(i => Math.Abs(samples[i] - samples[i - channels]));
        Assert.InRange(Math.Abs(samples[0] - samples[^channels]), 0, largestStep);
        // Something still rings where the loop closes.
        Assert.True(samples[..480].Max(x => Math.Abs((int)x)) > 500);
    }

    /// <summary>
    /// With low=c4 the notes of Am count upwards as c4 e4 a4 c5 e5, so 1 is 262 Hz and 5 is 659 Hz.
    /// R takes the note after the slash, e4. S gives the seventh of Bb7, a flat 4 at 415 Hz, and O
    /// gives f#5, an octave above f#4.
    /// </summary>
    [Theory]
    [InlineData("a4", "C", 440)]
    [InlineData("1", "Am", 262)]
    [InlineData("5", "Am", 659)]
    [InlineData("R", "C/E", 330)]
    [InlineData("S", "Bb7", 415)]
    [InlineData("O", "F#m", 740)]
    public void Players_find_their_notes_in_the_chord(string sign, string chord, float expected)
    {
        _trial.Write("sounds/music.txt", $"song trial 60\ninst one sine hold=.9 d=.01 low=c4\npart A C {chord}\none . . . . . . . . {sign} - - - - - - -");
        Assert.Empty(_trial.Build());
        // A step lasts half a second at 60 beats a minute, so the sign in step 8 sounds from 4 s
        // to 8 s. The second from 5 s on lies well inside, and the even samples are one channel.
        var second = SamplesOf("trial").Where((_, i) => i % 2 == 0).Skip(5 * AudioClip.Rate).Take(AudioClip.Rate).ToArray();
        // A wave rises through zero once in each period, so the rises within one second are its
        // frequency in hertz.
        var beats = second.Zip(second.Skip(1)).Count(x => x.First < 0 && x.Second >= 0);
        Assert.Equal(expected, beats, 2f);
    }

    [Fact]
    public void Parts_follow_the_plan_in_its_speed()
    {
        _trial.Write("sounds/music.txt", """
            song trial 60
            inst one sine
            part A C
            one c4 - - - - - - -
            part B like A F G
            play A B 120 A
            """);
        Assert.Empty(_trial.Build());
        // A has one chord of four beats and takes 4 s at 60. B has two chords and takes 8 s, and
        // the last A at 120 takes 2 s.
        Assert.Equal(4 + 8 + 2, _trial.Open().Find<AudioClip>("trial")!.Length, 0.01f);
    }

    [Fact]
    public void Notes_of_a_packed_song_sound_in_their_time()
    {
        _trial.Write("sounds/music.txt", "song trial 120\ninst drum noise lp=3000 a=.001 d=.02\ndrum . . . x . . . .");
        Assert.Empty(_trial.Build());
        var samples = SamplesOf("trial");
        Assert.Equal(2 * AudioClip.Rate * 2, samples.Length);
        // The index is divided by the two channels and the rate to give seconds. The x follows
        // three steps of 0.25 s, hence 0.75.
        var loudest = Enumerable.Range(0, samples.Length).MaxBy(i => Math.Abs((int)samples[i])) / 2f / AudioClip.Rate;
        // Hands are a little early or late.
        Assert.Equal(0.75f, loudest, 0.015f);
    }

    [Theory]
    [InlineData(0.9f, true)]
    [InlineData(0.5f, false)]
    public void What_is_blown_sings_on_into_the_next_note(float hold, bool sings)
    {
        _trial.Write("sounds/music.txt", $"song trial 60\ninst one blown hold={hold} d=.05\none c4 - - - d4 - - -");
        Assert.Empty(_trial.Build());
        var samples = SamplesOf("trial");
        // Rate / 50 values last a hundredth of a second, as two channels share them. 1.98 s is
        // just before d4, which begins after four steps, at 2 s.
        int LoudestAt(float seconds) => samples.Skip((int)(seconds * AudioClip.Rate) * 2).Take(AudioClip.Rate / 50).Max(x => Math.Abs((int)x));
        Assert.Equal(sings, LoudestAt(1.98f) > LoudestAt(0.5f) / 2);
    }

    [Fact]
    public void Every_mistake_is_named_with_its_line()
    {
        _trial.Write("sounds/sounds.txt", """
            sound one
            sine f=0
            sound two 0.5
            organ f=440
            sound three
            """);
        _trial.Write("sounds/music.txt", """
            song tune 100
            inst flute sine
            flute c4 h4 . .
            drum x
            inst bass saw
            bass c2 .
            song parts 100
            inst bass saw
            part A C H7
            part B
            bass c2 . | R . . . . . . .
            part C
            bass R . . .
            play A D
            """);
        Assert.Equal([
            "sounds/music.txt:1", "sounds/music.txt:3", "sounds/music.txt:4",
            "sounds/music.txt:9", "sounds/music.txt:11", "sounds/music.txt:12", "sounds/music.txt:14",
            "sounds/sounds.txt:1", "sounds/sounds.txt:2", "sounds/sounds.txt:3", "sounds/sounds.txt:4", "sounds/sounds.txt:5",
        ], _trial.Build().Select(x => x[..x.IndexOf(": ", StringComparison.Ordinal)]));
    }

    [Fact]
    public void A_sound_that_nobody_hears_is_a_mistake_again_and_again()
    {
        _trial.Write("sounds/sounds.txt", "sound mute\nsine v=0");
        // Nothing changes between the two builds, so a failed sound must not be remembered as
        // done.
        for (var i = 0; i < 2; i++)
        {
            Assert.StartsWith("sounds/sounds.txt:1: Nothing is heard of 'mute'.", Assert.Single(_trial.Build()));
        }
    }

    [Theory]
    [InlineData("sine f=50 d=.4", "hardly heard from small speakers")]
    [InlineData("noise hp=9000 d=.2", "hisses")]
    [InlineData("noise a=.0001 d=.0004", "too soft")]
    [InlineData("sine f=440 d=.4 at=.1", "100 ms after its moment")]
    public void Sounds_that_no_ear_likes_are_mistakes(string tone, string why)
    {
        _trial.Write("sounds/sounds.txt", $"sound bad\n{tone}");
        Assert.Contains(why, Assert.Single(_trial.Build()));
    }

    /// <summary>
    /// The samples arrive after the clip is found, so this waits until all are there and fails the
    /// test after ten seconds. Those of a song come interleaved, two for each moment.
    /// </summary>
    private short[] SamplesOf(string name)
    {
        var samples = _trial.Open().Find<AudioClip>(name)!.Samples;
        Assert.True(SpinWait.SpinUntil(() => samples.Arrived.Length == samples.Length, TimeSpan.FromSeconds(10)));
        return samples.Arrived.ToArray();
    }
}
