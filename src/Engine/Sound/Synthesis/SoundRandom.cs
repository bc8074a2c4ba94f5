namespace Wuvi.Engine.Sound.Synthesis;

/// <summary>Small, fast random numbers (xorshift) that give the same clip from the same recipe everywhere.</summary>
sealed class SoundRandom
{
    /// <summary>The hash of a name begins with the first, and is multiplied by the second at each letter (FNV-1a).</summary>
    const uint FirstHash = 2166136261, HashPrime = 16777619;

    /// <summary>Any prime would do: it keeps the variants of one name from being those of the next.</summary>
    const uint VariantPrime = 7919;

    /// <summary>Stands in for a seed of 0, which xorshift would never leave.</summary>
    const uint SeedForZero = 0x9E3779B9;

    uint state;

    public SoundRandom(string name, int variant)
    {
        uint hash = FirstHash;
        foreach (char letter in name) hash = (hash ^ letter) * HashPrime;
        uint seed = hash + (uint)variant * VariantPrime;
        state = seed == 0 ? SeedForZero : seed;

        // Neighbouring seeds need a few steps to drift apart.
        for (int i = 0; i < 4; i++) Next();
    }

    public bool Coin() => Next() >> 31 == 1;

    /// <summary>From 0 up to 1.</summary>
    public float Unit() => (Next() >> 8) * (1f / 16777216f);

    /// <summary>From -1 to 1.</summary>
    public float Signed() => (int)Next() * (1f / 2147483648f);

    public T OneOf<T>(IReadOnlyList<T> items) => items[(int)(Unit() * items.Count) % items.Count];

    uint Next()
    {
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        return state;
    }
}
