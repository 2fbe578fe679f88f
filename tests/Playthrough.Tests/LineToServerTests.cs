/*
 * Runs the game's client connection against a server through ConnectedGame, which belongs to one
 * test and is disposed with it. One test logs in, receives a push and asks again after a restart;
 * the other sends four questions together and checks the order of the answers. Callbacks fill
 * local variables while RunUntil keeps the game going, and the assertions read them afterwards.
 */
using Game;
using MessageStruct;

namespace Playthrough.Tests;

/// <summary>The game's own connection against the real server.</summary>
public sealed class LineToServerTests : IDisposable
{
    private readonly ConnectedGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Logs_in_hears_pushes_and_comes_back_when_the_server_does()
    {
        _game.LogIn();
        var user = GlobalData.Instance.myUid;
        Assert.Equal(user, _game.Profile().user_id);

        S_To_C_2001? push = null;
        EventManager.addEvent<S_To_C_2001>(EventName.Msg_UserDataPush, received => push = received);
        Assert.True(_game.Server.Push(user, new S_To_C_2001 { item_flag = 5 }));
        _game.RunUntil(() => push != null);
        Assert.Equal(5, push!.Value.item_flag);

        _game.RestartServer();
        Assert.Equal(user, _game.Profile().user_id);
    }

    [Fact]
    public void Questions_asked_at_once_are_answered_in_their_order()
    {
        _game.LogIn();
        List<int> answered = [];
        for (var round = 0; round < 10; round++)
        {
            // The profile takes the server longest.
            Ask(new C_To_S_1002());
            Ask(new C_To_S_1009());
            Ask(new C_To_S_1040());
            Ask(new C_To_S_1027());
            _game.RunUntil(static () => !SocketManager.Instance.IsWaiting);
            Assert.Equal([1002, 1009, 1040, 1027], answered);
            answered.Clear();
        }

        // The number comes from the answer's type T, not from the question, so the list shows
        // which callbacks ran and in what order.
        void Ask<T>(IRequest<T> request)
            where T : struct => SocketManager.Instance.SendMsg(() => request, _ => answered.Add(MessageCatalogue.IdOf<T>()));
    }
}
