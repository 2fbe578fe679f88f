/*
 * Checks that SuperCallback keeps handlers by message id and calls each at most once, in the order
 * they were added.
 */
using MyWeb;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class SuperCallbackTests
{
    private readonly SuperCallback _waiting = new();
    private readonly List<string> _heard = [];

    public SuperCallbackTests() => StaticServices.Reset();

    [Fact]
    public void All_who_wait_for_a_message_hear_it_once_and_in_order()
    {
        // A null handler is not stored, so nobody waits.
        _waiting.Add<string>(7, null);
        Assert.False(_waiting.Check(7));
        _waiting.Add<string>(7, text =>
        {
            _heard.Add("first " + text);
            // Added while 7 is being called, this one misses "a" and hears "b".
            _waiting.Add<string>(7, next => _heard.Add("again " + next));
        });
        // The text does not fit this handler, which is passed over without stopping those after
        // it.
        _waiting.Add<int>(7, _ => _heard.Add("a number"));
        _waiting.Add<string>(7, text => _heard.Add("last " + text));
        _waiting.Add<string>(8, text => _heard.Add("other " + text));
        _waiting.Inovke(7, "a");
        _waiting.Inovke(7, "b");
        _waiting.Inovke(7, "c");
        Assert.Equal(["first a", "last a", "again b"], _heard);

        _waiting.Add<string>(7, text => _heard.Add(text));
        _waiting.Clear(7);
        Assert.Equal((false, true), (_waiting.Check(7), _waiting.Check(8)));
        _waiting.Clear();
        Assert.False(_waiting.Check(8));
    }
}
