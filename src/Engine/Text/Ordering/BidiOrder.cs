/*
 * Gives each character of a text an embedding level, and puts runs of such levels in the order
 * seen. Resolve classifies the characters, pairs the isolates, sets levels from the embedding
 * marks, then settles weak classes, brackets and neutrals for each sequence, and blanks last. The
 * steps share arrays indexed by character: _given keeps the class as found, while _classes is
 * rewritten from rule to rule. Turn needs none of this state; the caller cuts its lines into runs
 * first and passes those.
 */
namespace Engine;

/// <summary>
/// Finds the direction of every character of a paragraph that mixes scripts, by the rules of the Unicode standard. Levels are even
/// for text that runs to the right and odd for text that runs to the left; deeper levels are turned within their surroundings.
/// The buffers are reused, so that one instance serves one thread without allocating.
/// </summary>
internal sealed class BidiOrder
{
    /// <summary>
    /// The standard's limit. Levels are stored as bytes, and text may be raised by up to two more
    /// at the end, so 127 is the highest that can occur.
    /// </summary>
    private const int DeepestLevel = 125;
    private const int OpenBrackets = 63;

    /// <summary>
    /// Stays as classified. The later rules consult it when they must know what a character was
    /// before an override or a rule changed its class in _classes.
    /// </summary>
    private BidiClass[] _given = new BidiClass[256];
    private BidiClass[] _classes = new BidiClass[256];
    private byte[] _levels = new byte[256];
    /// <summary>
    /// The level from embedding marks alone, which cuts the text into sequences. _levels starts as
    /// a copy and is then raised.
    /// </summary>
    private byte[] _explicit = new byte[256];
    private int[] _partner = new int[256];
    /// <summary>
    /// Text indices of the sequence at hand. The weak, bracket and neutral rules walk this list, so
    /// that neighbours in it may lie far apart in the text.
    /// </summary>
    private int[] _sequence = new int[256];
    /// <summary>
    /// A stack with two uses, one after the other: text indices of open isolates in FindPartners,
    /// later positions in the sequence of open brackets in FindPairs.
    /// </summary>
    private int[] _open = new int[256];
    private (int First, int Last)[] _pairs = new (int, int)[64];
    /// <summary>
    /// Each push raises the level by at least one and none passes 125, so from level 0 at most 126
    /// entries are in use.
    /// </summary>
    private readonly (byte Level, BidiClass Override, bool Isolate)[] _stack = new (byte, BidiClass, bool)[DeepestLevel + 2];
    private int _count;

    /// <summary>
    /// One level for each character, valid until the next call. Without a direction the first strong letter decides; the direction
    /// found is the lowest level.
    /// </summary>
    /// <param name="wholeNumbers">
    /// True keeps the signs of a number at their places, as in "+20%" or "3-10". The standard only does so for some signs.
    /// </param>
    public ReadOnlySpan<byte> Resolve(ReadOnlySpan<char> text, bool? rightToLeft, out int paragraphLevel, bool wholeNumbers = false)
    {
        // The arrays may be longer than the text and hold leftovers, so loops must stop at _count
        // and not at an array's length.
        _count = text.Length;
        if (_levels.Length < _count)
        {
            Grow(Math.Max(_count, _levels.Length * 2));
        }
        Classify(text);
        if (wholeNumbers)
        {
            // Must come after Classify, which fills both arrays, and before the explicit levels,
            // whose overrides have the last word.
            ReadSignsAsDigits(text);
        }
        FindPartners();
        // FirstStrong needs the partners to jump over isolates. Its -1, for a text without a
        // strong letter, becomes level 0.
        paragraphLevel = rightToLeft switch
        {
            true => 1,
            false => 0,
            null => Math.Max(0, FirstStrong(0, _count, inIsolate: false)),
        };
        SetExplicitLevels((byte)paragraphLevel);
        ResolveSequences(text, paragraphLevel);
        SettleBlanks((byte)paragraphLevel);
        return _levels.AsSpan(0, _count);
    }

    /// <summary>
    /// Contents are not kept, since each call writes them again before reading. _stack and _pairs
    /// are left out because their sizes do not follow the text's length.
    /// </summary>
    private void Grow(int size)
    {
        _given = new BidiClass[size];
        _classes = new BidiClass[size];
        _levels = new byte[size];
        _explicit = new byte[size];
        _partner = new int[size];
        _sequence = new int[size];
        _open = new int[size];
    }

    private void Classify(ReadOnlySpan<char> text)
    {
        for (var i = 0; i < _count; i++)
        {
            if (char.IsHighSurrogate(text[i]) && i + 1 < _count && char.IsLowSurrogate(text[i + 1]))
            {
                _given[i] = BidiClasses.Of(char.ConvertToUtf32(text[i], text[i + 1]));
                // The second half follows the first wherever it goes.
                _given[++i] = BidiClass.BN;
            }
            else
            {
                _given[i] = BidiClasses.Of(text[i]);
            }
        }
        _given.AsSpan(0, _count).CopyTo(_classes);
    }

    private void ReadSignsAsDigits(ReadOnlySpan<char> text)
    {
        // Neighbours are tested in _given, so one sign turned into a digit does not pull in the
        // next. In "3-10" the hyphen has a digit after it and becomes EN; in "1, 2" the comma has
        // a blank after it and stays CS. Arabic digits become EN as well, so that a number and its
        // signs have one class and get one level.
        for (var i = 0; i < _count; i++)
        {
            var belongs = _given[i] switch
            {
                BidiClass.EN or BidiClass.AN => true,
                BidiClass.ET => IsDigit(i - 1) || IsDigit(i + 1),
                BidiClass.ES => IsDigit(i + 1),
                BidiClass.CS => IsDigit(i - 1) && IsDigit(i + 1),
                BidiClass.ON => text[i] == '×' && IsDigit(i + 1),
                _ => false,
            };
            if (belongs)
            {
                _classes[i] = BidiClass.EN;
            }
        }
    }

    private bool IsDigit(int index) => index >= 0 && index < _count && _given[index] is BidiClass.EN or BidiClass.AN;

    private static bool OpensIsolate(BidiClass value) => value is BidiClass.LRI or BidiClass.RLI or BidiClass.FSI;

    /// <summary>Characters that the later rules do not see.</summary>
    private static bool IsSkipped(BidiClass value) =>
        value is BidiClass.BN or BidiClass.LRE or BidiClass.RLE or BidiClass.LRO or BidiClass.RLO or BidiClass.PDF;

    private void FindPartners()
    {
        var depth = 0;
        for (var i = 0; i < _count; i++)
        {
            // -1 marks everything without a partner, including isolates never closed and closings
            // never opened.
            _partner[i] = -1;
            if (OpensIsolate(_given[i]))
            {
                _open[depth++] = i;
            }
            else if (_given[i] == BidiClass.PDI && depth > 0)
            {
                var opening = _open[--depth];
                _partner[opening] = i;
                _partner[i] = opening;
            }
            else if (_given[i] == BidiClass.B)
            {
                // Isolates left open end with their paragraph and must not pair with a closing
                // beyond it.
                depth = 0;
            }
        }
    }

    /// <summary>0 or 1 by the first letter with a direction that lies in no inner isolate, or -1.</summary>
    private int FirstStrong(int from, int to, bool inIsolate)
    {
        for (var i = from; i < to; i++)
        {
            switch (_given[i])
            {
                case BidiClass.L:
                    return 0;
                case BidiClass.R or BidiClass.AL:
                    return 1;
                case BidiClass.LRI or BidiClass.RLI or BidiClass.FSI:
                    // An isolate that is never closed hides all the rest, so nothing can be found
                    // after it.
                    if (_partner[i] < 0)
                    {
                        return -1;
                    }
                    // Jumps to the closing mark; the loop's own step then passes it.
                    i = _partner[i];
                    break;
                case BidiClass.PDI when inIsolate:
                    return -1;
                case BidiClass.B:
                    return -1;
            }
        }
        return -1;
    }

    // ---- embedding marks: rules X1 to X8 ----

    private void SetExplicitLevels(byte paragraphLevel)
    {
        // The three counters keep marks balanced when the depth limit is reached. Openings that
        // found no room are counted, so that their closings do not take entries off the stack that
        // belong to others.
        var depth = 0;
        var lostIsolates = 0;
        var lostEmbeddings = 0;
        var openIsolates = 0;
        _stack[0] = (paragraphLevel, BidiClass.ON, false);
        for (var i = 0; i < _count; i++)
        {
            var given = _given[i];
            switch (given)
            {
                case BidiClass.RLE or BidiClass.LRE or BidiClass.RLO or BidiClass.LRO:
                    _explicit[i] = _stack[depth].Level;
                    var inner = NextLevel(_stack[depth].Level, given is BidiClass.RLE or BidiClass.RLO);
                    if (inner <= DeepestLevel && lostIsolates == 0 && lostEmbeddings == 0)
                    {
                        var forced = given == BidiClass.RLO ? BidiClass.R : given == BidiClass.LRO ? BidiClass.L : BidiClass.ON;
                        _stack[++depth] = ((byte)inner, forced, false);
                    }
                    else if (lostIsolates == 0)
                    {
                        // Within a lost isolate nothing is counted, because the PDF branch ignores
                        // closings there as well.
                        lostEmbeddings++;
                    }
                    break;
                case BidiClass.RLI or BidiClass.LRI or BidiClass.FSI:
                    // Taken before the push, so the mark itself has the level of its surroundings,
                    // not of its content.
                    Take(i, depth);
                    var end = _partner[i] < 0 ? _count : _partner[i];
                    // For FSI the content decides: only a first strong letter of R or AL turns it,
                    // while -1 counts as running right.
                    var turns = given == BidiClass.RLI || (given == BidiClass.FSI && FirstStrong(i + 1, end, inIsolate: true) == 1);
                    var isolated = NextLevel(_stack[depth].Level, turns);
                    if (isolated <= DeepestLevel && lostIsolates == 0 && lostEmbeddings == 0)
                    {
                        openIsolates++;
                        _stack[++depth] = ((byte)isolated, BidiClass.ON, true);
                    }
                    else
                    {
                        lostIsolates++;
                    }
                    break;
                case BidiClass.PDI:
                    if (lostIsolates > 0)
                    {
                        lostIsolates--;
                    }
                    else if (openIsolates > 0)
                    {
                        lostEmbeddings = 0;
                        // Closes embeddings left open within the isolate, then the isolate itself.
                        // openIsolates above 0 guarantees that such an entry exists, so the loop
                        // ends.
                        while (!_stack[depth].Isolate)
                        {
                            depth--;
                        }
                        depth--;
                        openIsolates--;
                    }
                    // Taken after the pop, which gives the closing mark the same level as its
                    // opening one. ResolveSequence depends on this to go on from one to the other.
                    Take(i, depth);
                    break;
                case BidiClass.PDF:
                    _explicit[i] = _stack[depth].Level;
                    if (lostIsolates > 0)
                    {
                        break;
                    }
                    if (lostEmbeddings > 0)
                    {
                        // This closing belongs to an embedding that was never pushed. Otherwise it
                        // takes one off, but never an isolate or the lowest entry.
                        lostEmbeddings--;
                    }
                    else if (!_stack[depth].Isolate && depth > 0)
                    {
                        depth--;
                    }
                    break;
                case BidiClass.B:
                    _explicit[i] = paragraphLevel;
                    break;
                case BidiClass.BN:
                    _explicit[i] = _stack[depth].Level;
                    break;
                default:
                    Take(i, depth);
                    break;
            }
        }
    }

    /// <summary>
    /// The next higher level of the wanted kind. From 0, odd gives 1 and even 2; from 1, odd gives
    /// 3 and even 2.
    /// </summary>
    private static int NextLevel(int level, bool odd) => odd ? (level + 1) | 1 : (level + 2) & ~1;

    private void Take(int index, int depth)
    {
        // ON in the stack means no override. Otherwise the class is replaced in _classes only, so
        // an overridden isolate mark is still recognised by _given.
        _explicit[index] = _stack[depth].Level;
        if (_stack[depth].Override != BidiClass.ON)
        {
            _classes[index] = _stack[depth].Override;
        }
    }

    // ---- runs of one level, joined across isolates: rule X10 ----

    private void ResolveSequences(ReadOnlySpan<char> text, int paragraphLevel)
    {
        // Skipped characters belong to no sequence, so this copy is the only level they have until
        // SettleBlanks.
        _explicit.AsSpan(0, _count).CopyTo(_levels);
        var previous = -1;
        for (var i = 0; i < _count; i++)
        {
            if (IsSkipped(_given[i]))
            {
                continue;
            }
            var startsRun = previous < 0 || _explicit[previous] != _explicit[i];
            // A run that begins with a paired closing mark was already resolved together with the
            // run of its opening one. Doing it again would apply the rules to changed classes.
            var continuesIsolate = _given[i] == BidiClass.PDI && _partner[i] >= 0;
            if (startsRun && !continuesIsolate)
            {
                var before = previous < 0 ? paragraphLevel : _explicit[previous];
                ResolveSequence(text, i, before, paragraphLevel);
            }
            previous = i;
        }
    }

    private void ResolveSequence(ReadOnlySpan<char> text, int first, int levelBefore, int paragraphLevel)
    {
        var level = _explicit[first];
        var count = 0;
        var at = first;
        int levelAfter;
        while (true)
        {
            // Collects one run of the level. Skipped characters do not end it but are left out, so
            // the rules see their neighbours side by side.
            while (at < _count && (IsSkipped(_given[at]) || _explicit[at] == level))
            {
                if (!IsSkipped(_given[at]))
                {
                    _sequence[count++] = at;
                }
                at++;
            }
            // There is at least one entry, since the caller never starts at a skipped character.
            var last = _sequence[count - 1];
            if (OpensIsolate(_given[last]))
            {
                if (_partner[last] >= 0)
                {
                    // The sequence goes on behind the isolate, whose content is resolved as a
                    // sequence of its own.
                    at = _partner[last];
                    continue;
                }
                levelAfter = paragraphLevel;
                break;
            }
            levelAfter = at < _count ? _explicit[at] : paragraphLevel;
            break;
        }
        var sequence = _sequence.AsSpan(0, count);
        // The higher of the two levels at a border gives its direction. A level 0 run after a
        // level 1 run starts as if R stood before it.
        var start = (Math.Max(level, levelBefore) & 1) == 1 ? BidiClass.R : BidiClass.L;
        var end = (Math.Max(level, levelAfter) & 1) == 1 ? BidiClass.R : BidiClass.L;
        ResolveWeak(sequence, start);
        ResolveBrackets(text, sequence, start, level);
        ResolveNeutral(sequence, start, end, level);
        foreach (var index in sequence)
        {
            var value = _classes[index];
            // At level 0, R goes to 1 and numbers to 2; at level 1, both L and numbers go to 2.
            // Numbers thus read to the right in either surrounding.
            var raise = (level & 1) == 0
                ? value == BidiClass.R ? 1 : value is BidiClass.AN or BidiClass.EN ? 2 : 0
                : value is BidiClass.L or BidiClass.EN or BidiClass.AN ? 1 : 0;
            _levels[index] = (byte)(level + raise);
        }
    }

    // ---- numbers and what belongs to them: rules W1 to W7 ----

    private void ResolveWeak(ReadOnlySpan<int> sequence, BidiClass start)
    {
        // The order matters: numbers are joined while they are still EN or AN, and only the last
        // step turns EN after L into L.
        SettleMarksAndArabicNumbers(sequence, start);
        JoinNumbersAcrossSeparators(sequence);
        JoinSignsToNumbers(sequence);
        SettleOtherSignsAndNumbers(sequence, start);
    }

    // W1 to W3
    private void SettleMarksAndArabicNumbers(ReadOnlySpan<int> sequence, BidiClass start)
    {
        var previous = start;
        var strong = start;
        foreach (var index in sequence)
        {
            ref var value = ref _classes[index];
            if (value == BidiClass.NSM)
            {
                // A mark takes the class of what it stands on; the first of a sequence takes the
                // border's direction.
                value = OpensIsolate(previous) || previous == BidiClass.PDI ? BidiClass.ON : previous;
            }
            // Read before EN may become AN below. A mark after such a number first becomes EN and
            // then AN by the same test, so both agree.
            previous = value;
            if (value is BidiClass.L or BidiClass.R or BidiClass.AL)
            {
                strong = value;
            }
            else if (value == BidiClass.EN && strong == BidiClass.AL)
            {
                value = BidiClass.AN;
            }
        }
        // A second pass, because the first must still tell AL from R to decide about numbers.
        foreach (var index in sequence)
        {
            if (_classes[index] == BidiClass.AL)
            {
                _classes[index] = BidiClass.R;
            }
        }
    }

    // W4
    private void JoinNumbersAcrossSeparators(ReadOnlySpan<int> sequence)
    {
        // The first and last entries are left out, as they lack a neighbour on one side.
        for (var i = 1; i < sequence.Length - 1; i++)
        {
            ref var value = ref _classes[sequence[i]];
            var before = _classes[sequence[i - 1]];
            var after = _classes[sequence[i + 1]];
            var joinsNumbers = value switch
            {
                BidiClass.ES => before == BidiClass.EN,
                BidiClass.CS => before is BidiClass.EN or BidiClass.AN,
                _ => false,
            };
            // Only a single separator between numbers of the same class joins. The comma in "1,2"
            // becomes EN, but in "1,,2" each comma has another beside it and both stay.
            if (joinsNumbers && before == after)
            {
                value = before;
            }
        }
    }

    // W5
    private void JoinSignsToNumbers(ReadOnlySpan<int> sequence)
    {
        for (var i = 0; i < sequence.Length; i++)
        {
            if (_classes[sequence[i]] != BidiClass.ET)
            {
                continue;
            }
            var end = i;
            while (end < sequence.Length && _classes[sequence[end]] == BidiClass.ET)
            {
                end++;
            }
            // One EN at either end is enough for the whole stretch, so both percent signs in "5%%"
            // become EN. Beside AN they become ON.
            var besideNumber = (i > 0 && _classes[sequence[i - 1]] == BidiClass.EN)
                || (end < sequence.Length && _classes[sequence[end]] == BidiClass.EN);
            for (; i < end; i++)
            {
                _classes[sequence[i]] = besideNumber ? BidiClass.EN : BidiClass.ON;
            }
            // The inner loop stopped behind the stretch; this makes up for the outer loop's step,
            // which would skip a character.
            i--;
        }
    }

    // W6 and W7
    private void SettleOtherSignsAndNumbers(ReadOnlySpan<int> sequence, BidiClass start)
    {
        var strong = start;
        foreach (var index in sequence)
        {
            ref var value = ref _classes[index];
            if (value is BidiClass.ES or BidiClass.CS)
            {
                value = BidiClass.ON;
            }
            else if (value is BidiClass.L or BidiClass.R)
            {
                strong = value;
            }
            else if (value == BidiClass.EN && strong == BidiClass.L)
            {
                value = BidiClass.L;
            }
        }
    }

    /// <summary>L, R, or ON for what has no direction; numbers count as R here.</summary>
    private static BidiClass DirectionOf(BidiClass value) => value switch
    {
        BidiClass.L => BidiClass.L,
        BidiClass.R or BidiClass.EN or BidiClass.AN => BidiClass.R,
        _ => BidiClass.ON,
    };

    // ---- brackets turn in pairs: rule N0 ----

    private void ResolveBrackets(ReadOnlySpan<char> text, ReadOnlySpan<int> sequence, BidiClass start, int level)
    {
        var pairs = FindPairs(text, sequence);
        if (pairs.IsEmpty)
        {
            return;
        }
        // The direction of the level itself wins as soon as one character inside has it. The
        // opposite one counts only if the text before the pair agrees, and a pair holding neither
        // is left to ResolveNeutral.
        var own = (level & 1) == 1 ? BidiClass.R : BidiClass.L;
        foreach (var (first, last) in pairs)
        {
            var holdsOwn = false;
            var holdsOther = false;
            for (var i = first + 1; i < last && !holdsOwn; i++)
            {
                var direction = DirectionOf(_classes[sequence[i]]);
                holdsOwn = direction == own;
                holdsOther |= direction != own && direction != BidiClass.ON;
            }
            if (holdsOwn)
            {
                TurnBracket(sequence, first, own);
                TurnBracket(sequence, last, own);
            }
            else if (holdsOther)
            {
                // Searches back from the opening bracket. Pairs handled earlier count with their
                // new direction, which is why they come sorted by opening.
                var before = start;
                for (var i = first - 1; i >= 0; i--)
                {
                    if (DirectionOf(_classes[sequence[i]]) is var direction && direction != BidiClass.ON)
                    {
                        before = direction;
                        break;
                    }
                }
                TurnBracket(sequence, first, before);
                TurnBracket(sequence, last, before);
            }
        }
    }

    private void TurnBracket(ReadOnlySpan<int> sequence, int at, BidiClass direction)
    {
        _classes[sequence[at]] = direction;
        // Marks on a bracket go with it.
        for (var i = at + 1; i < sequence.Length && _given[sequence[i]] == BidiClass.NSM; i++)
        {
            _classes[sequence[i]] = direction;
        }
    }

    private Span<(int First, int Last)> FindPairs(ReadOnlySpan<char> text, ReadOnlySpan<int> sequence)
    {
        var open = 0;
        var found = 0;
        for (var i = 0; i < sequence.Length; i++)
        {
            // A bracket that an override has made L or R is no longer neutral and forms no pair.
            if (_classes[sequence[i]] != BidiClass.ON)
            {
                continue;
            }
            var character = text[sequence[i]];
            var closing = Brackets.ClosingOf(character);
            if (closing != 0)
            {
                if (open == OpenBrackets)
                {
                    // Too many open brackets give up all pairs of the sequence, even those already
                    // found.
                    return default;
                }
                _open[open++] = i;
                continue;
            }
            if (!Brackets.Closes(character))
            {
                continue;
            }
            for (var k = open - 1; k >= 0; k--)
            {
                if (Brackets.ClosingOf(text[sequence[_open[k]]]) == Brackets.Common(character))
                {
                    if (found == _pairs.Length)
                    {
                        Array.Resize(ref _pairs, found * 2);
                    }
                    _pairs[found++] = (_open[k], i);
                    // Drops the matched opening and all those above it. In "([)" the round pair is
                    // found and the square bracket can no longer match.
                    open = k;
                    break;
                }
            }
        }
        var pairs = _pairs.AsSpan(0, found);
        // Pairs are found in the order of their closings: "([])" yields the inner one first and is
        // sorted to outer, inner.
        pairs.Sort(static (a, b) => a.First.CompareTo(b.First));
        return pairs;
    }

    // ---- blanks and signs follow their neighbours: rules N1 and N2 ----

    private void ResolveNeutral(ReadOnlySpan<int> sequence, BidiClass start, BidiClass end, int level)
    {
        var own = (level & 1) == 1 ? BidiClass.R : BidiClass.L;
        var before = start;
        for (var i = 0; i < sequence.Length; i++)
        {
            var direction = DirectionOf(_classes[sequence[i]]);
            if (direction != BidiClass.ON)
            {
                before = direction;
                continue;
            }
            var next = i;
            while (next < sequence.Length && DirectionOf(_classes[sequence[next]]) == BidiClass.ON)
            {
                next++;
            }
            var after = next == sequence.Length ? end : DirectionOf(_classes[sequence[next]]);
            for (; i < next; i++)
            {
                // Between equal directions a stretch takes that direction, otherwise the level's
                // own. At level 0, a blank between R and R becomes R, but between L and R it
                // becomes L.
                _classes[sequence[i]] = before == after ? before : own;
            }
            i--;
        }
    }

    // ---- rule L1; skipped characters go with the one before them ----

    private void SettleBlanks(byte paragraphLevel)
    {
        // Goes backwards, so that the end of the text counts like a separator. Blanks before
        // either fall back to the paragraph's level, whatever the neutral rules gave them. Ends of
        // wrapped lines are not known here; TextShaper trims their blanks itself.
        var atEnd = true;
        for (var i = _count - 1; i >= 0; i--)
        {
            var given = _given[i];
            if (given is BidiClass.B or BidiClass.S)
            {
                _levels[i] = paragraphLevel;
                atEnd = true;
            }
            else if (given is BidiClass.WS or BidiClass.PDI || OpensIsolate(given) || IsSkipped(given))
            {
                if (atEnd)
                {
                    _levels[i] = paragraphLevel;
                }
            }
            else
            {
                atEnd = false;
            }
        }
        // Goes forwards, so a chain of skipped characters takes the level of the last visible one.
        // This also keeps both halves of a surrogate pair on one level.
        for (var i = 1; i < _count; i++)
        {
            if (IsSkipped(_given[i]))
            {
                _levels[i] = _levels[i - 1];
            }
        }
    }

    // ---- rule L2 ----

    /// <summary>From reading order to the order seen: every stretch of a level or deeper is turned, deepest first.</summary>
    public static void Turn(Span<TextRun> runs)
    {
        // Without an odd level, the lower bound stays at its maximum and nothing is turned.
        var deepest = 0;
        var shallowestLeft = int.MaxValue;
        foreach (var run in runs)
        {
            deepest = Math.Max(deepest, run.Level);
            shallowestLeft = Math.Min(shallowestLeft, (run.Level & 1) == 1 ? run.Level : int.MaxValue);
        }
        for (var level = deepest; level >= shallowestLeft; level--)
        {
            // Levels 0 1 2 1 for A B C D: level 2 turns C alone, level 1 turns B C D, which gives
            // A D C B. Only whole runs move; the caller must reverse what lies inside odd ones.
            for (var i = 0; i < runs.Length; i++)
            {
                var end = i;
                while (end < runs.Length && runs[end].Level >= level)
                {
                    end++;
                }
                if (end > i)
                {
                    runs[i..end].Reverse();
                    // The run at end is known to lie below this level, so the loop's step may pass
                    // it.
                    i = end;
                }
            }
        }
    }
}
