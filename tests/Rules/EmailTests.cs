namespace Windlings.Rules.Tests;

public class EmailTests
{
    [Theory]
    [InlineData("a@bb.cc", true)]
    [InlineData("7@bb.cc", false)]
    [InlineData("77@bb.cc", true)]
    [InlineData("7.ü_-@9ä.xy-z.Example", true)]
    [InlineData("a..b@bb.cc", false)]
    [InlineData(".ab@bb.cc", false)]
    [InlineData("ab.@bb.cc", false)]
    [InlineData("a b@bb.cc", false)]
    [InlineData("ab@post", false)]
    [InlineData("ab@x.com", false)]
    [InlineData("ab@-x.com", false)]
    [InlineData("ab@bb..com", false)]
    [InlineData("ab@bb@cc.com", false)]
    [InlineData("ab@bb.abcdefghijklmnopqrstuvwx", true)]
    [InlineData("ab@bb.abcdefghijklmnopqrstuvwxy", false)]
    [InlineData("ab@0.019.249.255", true)]
    [InlineData("ab@10.10.10.256", false)]
    [InlineData("ab@bb.cc\n", false)]
    [InlineData(null, false)]
    public void An_address_is_a_local_part_and_a_domain(string? text, bool passes) => Assert.Equal(passes, Email.IsEmail(text));
}
