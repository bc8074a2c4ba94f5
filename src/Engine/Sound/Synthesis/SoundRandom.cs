namespace Wuvi.Engine.Sound.Synthesis;

/// <summary>Small, fast random numbers (xorshift) that give the same clip from the same recipe everywhere.</summary>
sealed class SoundRandom
{
    uint state;

    public SoundRandom(string name, int variant)
    {
        uint hash = 2166136261;
        foreach (char letter in name) hash = (hash ^ letter) * 16777619;
        uint seed = hash + (uint)variant * 7919u;
        state = seed == 0 ? 0x9E3779B9u : seed;

        // Neighbouring seeds need a few steps to drift apart.
        for (int i = 0; i < 4; i++) Next();
    }

    public bool Coin() => Next() >> 31 == 1;

    /// <summary>From 0 up to 1.</summary>
    public float Unit() => (Next() >> 8) * (1f / 16777216f);

    /// <summary>From -1 to 1.</summary>
    public float Signed() => (int)Next() * (1f / 2147483648f);

    uint Next()
    {
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        return state;
    }
}
