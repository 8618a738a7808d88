namespace Windlings.Trial;

static class Facts
{
    public static void Expect(bool fact, string otherwise)
    {
        if (!fact) throw new InvalidOperationException(otherwise);
    }
}
