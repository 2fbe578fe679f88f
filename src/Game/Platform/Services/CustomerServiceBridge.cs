namespace Game;

/// <summary>Opens the platform's page for questions and complaints, in the player's language. False where there is none.</summary>
public static class CustomerServiceBridge
{
    public static bool OpenGuest() => Call("openGuest");

    /// <param name="sign">Proves that the player is who he says; empty proves nothing.</param>
    /// <param name="ts">Unix seconds.</param>
    public static bool OpenSigned(string uid, string? sign, long ts) => Call("openSigned", uid, sign, ts.ToString());

    private static bool Call(string method, params ReadOnlySpan<string?> values)
    {
        var language = ((int)LocalizedUtil.Instance.m_CurrentLanguage).ToString();
        var code = NativeBridge.Call(method, NativeArg.Build([.. values, language]));
        if (code != NativeBridge.ResultAccepted)
        {
            ZyLog.LogWarning(LogModule.Sys, $"[CustomerService] {method} was rejected: {NativeBridge.DescribeResult(code)}");
        }
        return code == NativeBridge.ResultAccepted;
    }
}
