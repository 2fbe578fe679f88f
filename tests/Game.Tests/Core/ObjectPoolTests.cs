/*
 * Checks how ObjectPool lends copies of a template and takes them back: in which order, shown or
 * hidden, where among the parent's children, and after clearing. xUnit builds a new instance for
 * each test, so the constructor resets the static services and makes a fresh parent and template
 * every time. Each test then makes its own pool over these two and reads the results from the
 * copies and from the parent's children.
 */
namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class ObjectPoolTests
{
    private sealed class Arrow : Component
    {
        /// <summary>
        /// Turns true only once Created has run, which lets a test see whether a copy was fully set
        /// up.
        /// </summary>
        public bool IsReady { get; private set; }

        protected override void Created() => IsReady = true;
    }

    private readonly SceneObject _parent;
    private readonly SceneObject _template;

    public ObjectPoolTests()
    {
        StaticServices.Reset();
        _parent = new SceneObject("parent");
        _template = new SceneObject("arrow", active: false);
        _template.Add<Arrow>();
    }

    [Fact]
    public void Hands_out_the_last_returned_and_grows_on_demand()
    {
        ObjectPool<Arrow> pool = new(_template, _parent, 2);
        Assert.Equal(2, _parent.Children.Count);
        var first = pool.GetObject();
        var second = pool.GetObject(isVisible: false);
        var third = pool.GetObject();
        Assert.Equal(3, pool.GetAllObject().Length);
        Assert.Equal([true, false, true], new[] { first, second, third }.Select(arrow => arrow.Object.IsActive));

        // The returns go third, first, then first again and null. The loans below give first and
        // then third, so the pool works as a stack, and the repeated return did not store first
        // twice.
        pool.ReturnObject(third);
        pool.ReturnObject(first);
        pool.ReturnObject(first);
        pool.ReturnObject(null);
        Assert.False(first.Object.IsActive);
        Assert.Same(first, pool.GetObject());
        Assert.Same(third, pool.GetObject());
    }

    [Fact]
    public void A_hidden_copy_of_a_shown_template_is_complete()
    {
        _template.SetActive(true);
        var copy = new ObjectPool<Arrow>(_template, _parent, 1).GetObject(isVisible: false);
        Assert.Equal((true, false), (copy.IsReady, copy.Object.IsActive));
    }

    [Fact]
    public void Puts_what_it_hands_out_on_top_or_below()
    {
        ObjectPool<Arrow> pool = new(_template, _parent, 3);
        pool.SetObjectPoolItemOrder(ObjectPoolItemOrder.BOTTOM);
        pool.GetObject();
        var top = pool.GetObject();
        Assert.Same(top.Object, _parent.Children[^1]);
        pool.SetObjectPoolItemOrder(ObjectPoolItemOrder.TOP);
        Assert.Same(pool.GetObject().Object, _parent.Children[0]);
    }

    [Fact]
    public void Clearing_destroys_copies_in_use_and_the_pool_goes_on()
    {
        ObjectPool<Arrow> pool = new(_template, _parent, 1);
        var used = pool.GetObject();
        pool.ClearPool();
        Assert.False(used.IsAlive());
        Assert.Empty(pool.GetAllObject());
        // The destroyed copy is offered back but must not be lent again; the next loan is a new
        // one, and the only child of the parent.
        pool.ReturnObject(used);
        Assert.NotSame(used, pool.GetObject());
        Assert.Single(_parent.Children);
    }
}
