namespace Engine;

/// <summary>How a character takes part in the ordering of mixed text. The names are those of the Unicode standard.</summary>
internal enum BidiClass : byte
{
    L, R, AL, EN, ES, ET, AN, CS, NSM, BN, B, S, WS, ON, LRE, LRO, RLE, RLO, PDF, LRI, RLI, FSI, PDI,
}
