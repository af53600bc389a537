/*
 * Takes a web purchase from the product to a placed order. Start sets product and price and calls
 * LoadConfig, which asks the site for its payment methods, or goes to AskPassword while no token
 * is stored. SignIn stores the token it gets and leads back to LoadConfig. ShowMethods then offers
 * count and method, and Place sends the order, whose reply opens either the browser page or the
 * transfer screen. Replies reach the card through Expect or WaitFor, which drop them once another
 * screen has begun, so Order itself records what was placed.
 */
namespace Qel;

// A purchase from the web shop: signing in, choosing how to pay, and placing the order.
public sealed partial class QelShopCheckout
{
    const int MostFromTheWeb = 10;
    const float FocusAfterMs = 60;
    const string Unreachable = "Could not reach the shop. Try again.";

    int sku;
    long price;
    Action? fallback;
    Method[] methods = [];
    /// <summary>
    /// Survives a reload of the methods within one purchase. Start replaces it by a blank one,
    /// whose empty key lets ShowMethods fall back to the first method.
    /// </summary>
    Method chosen = new();

    /// <param name="php">The price of one.</param>
    /// <param name="webDoor">Opens the product's web page, for when the shop does not serve the game.</param>
    public void Start(int sku, string? name, long php, Picture? icon, Action? webDoor)
    {
        // Must come before the assignments: the purchase under way still reads price and chosen
        // when its answer arrives.
        if (ReturnsToPurchase()) return;
        this.sku = sku;
        price = php;
        fallback = webDoor;
        chosen = new();
        Open(name, icon, Practice);
        LoadConfig();
    }

    void LoadConfig()
    {
        if (Token().Length == 0)
        {
            AskPassword();
            return;
        }
        // Step raises the screen number that Expect remembers, so it has to run first, or the
        // reply would count as one for an older screen.
        Step("CHECKOUT", "Opening the shop...");
        Expect(Call("config", null, withToken: true), TakeConfig);
    }

    /// <summary>
    /// The order of the tests matters: the later ones read the reply, so null goes first. An ok
    /// reply without a single method still ends in Fail.
    /// </summary>
    void TakeConfig(Reply? reply)
    {
        methods = [.. reply?.methods?.OfType<Method>() ?? []];
        if (reply is null) Fail("Could not reach the shop. Check your connection and try again.", new("TRY AGAIN", LoadConfig));
        else if (IsShutOut(reply)) GiveWay();
        else if (reply.reason == "signin") SignInAnew();
        else if (reply.ok && methods.Length > 0) ShowMethods();
        else Fail(MessageOf(reply, "The shop is not taking orders right now."));
    }

    void Fail(string message, Way? retry = null) => Step("CHECKOUT", message, retry, new("CLOSE", Close));

    /// <summary>
    /// The second word also comes from Call itself, for a 401 or 403 whose body could not be read.
    /// </summary>
    static bool IsShutOut(Reply reply) => reply.reason is "closed" or "unauthorized";
    static string MessageOf(Reply reply, string otherwise) => string.IsNullOrEmpty(reply.message) ? otherwise : reply.message;

    void GiveWay()
    {
        Close();
        fallback?.Invoke();
    }

    void SignInAnew()
    {
        // Forgotten before asking, so that a purchase begun later does not send the refused token
        // again.
        SetToken("");
        AskPassword();
    }

    void AskPassword()
    {
        // Nobody knows the password of the practice realm's own account, nor of one that signed in from elsewhere, so it is filled in here.
        var known = Practice ? PracticeAccount.PasswordOf(Username()) : "";
        var entry = new TextField { Name = "qelsc_password", Password = true, Classes = { "rw-field", "qelsc__field" }, Value = known };
        Step("CONFIRM IT'S YOU",
            known.Length > 0 ? "Your game password is filled in. This device will remember you for the shop."
                : "Type your game password once. This device will remember you for the shop.",
            new("CONFIRM", () => SignIn(entry.Value)), Cancel, $"Signed in as {Username()}");
        // Added after Step, which empties the body.
        body.Add(entry);
        // Step found no field in the body and so scheduled the focus for the primary button; this
        // later call brings it to the field.
        entry.Schedule.Once(entry.Focus, FocusAfterMs);
        new Wiring().Return(entry, () => SignIn(entry.Value));
    }

    void SignIn(string password)
    {
        // Return in the field does not pass through OnFirstClick, which makes the Busy test for
        // the button.
        if (Busy || password.Length == 0) return;
        // An ok without a token counts as a refusal, since LoadConfig would only ask for the
        // password again.
        WaitFor("Checking...", Call("session", new SessionBody(Username(), password), withToken: false), reply =>
        {
            if (reply is null) Note(Unreachable);
            else if (IsShutOut(reply)) GiveWay();
            else if (reply is not { ok: true, token: { Length: > 0 } token }) Note(MessageOf(reply, "Wrong password."));
            else
            {
                SetToken(token);
                LoadConfig();
            }
        });
    }

    void ShowMethods()
    {
        // Looked up by key because each config reply brings new objects, while MarkChoice compares
        // references. TakeConfig comes here only with at least one method, so the first exists.
        chosen = Array.Find(methods, method => method.key == chosen.key) ?? methods[0];
        Step("PAY WITH", back: Cancel, foot: Practice ? PracticeNote : "Purchases are final. Items arrive in your in-game mail.");
        AddProduct(step => Math.Clamp(qty + step, 1, MostFromTheWeb), row =>
        {
            row.Need<Label>("qelsc_total").Plain = Php(price * qty);
            MarkChoice();
        });
        foreach (var method in methods) AddMethod(method);
        // AddProduct has already called MarkChoice once, before these rows were there to be
        // marked.
        MarkChoice();
    }

    void AddMethod(Method method)
    {
        var row = Add("method");
        row.UserData = method;
        row.Need<Label>("label").Plain = QelLocalize.T(method.label);
        row.Need<Label>("tag").Text = method.instant ? "INSTANT" : "STAFF CHECK";
        row.Classes.Set("qelsc__method--instant", method.instant);
        OnTap(row, () =>
        {
            chosen = method;
            QelUIAudio.Tick();
            MarkChoice();
        });
    }

    void MarkChoice()
    {
        foreach (var row in body.FindAllByClass("qelsc__method")) row.Classes.Set("qelsc__method--on", row.UserData == chosen);
        // Wired anew at each change of count or method, as the caption carries the total: a price
        // of 150 and a count of 3 ask for 450.
        Wire(primary, new(chosen.instant ? $"PAY {Php(price * qty)}" : "NEXT", Place));
    }

    void Place() => WaitFor("Making your order...", Order(), reply =>
    {
        if (reply is null) Note("Could not reach the shop. Nothing was charged. Try again.");
        else if (reply.reason == "signin") SignInAnew();
        else if (!reply.ok) Note(MessageOf(reply, "The order did not go through."));
        else if (string.IsNullOrEmpty(reply.payUrl)) ShowPayTo(reply);
        else ShowFinish(reply);
    });

    /// <summary>An order that is placed is kept, whatever the card shows by then.</summary>
    async Task<Reply?> Order()
    {
        // Copied before the wait, because the fields may belong to another purchase when the reply
        // comes.
        var asked = (chosen, itemName, icon, price, qty);
        var reply = await Call("order", new OrderBody(chosen.key, [new($"{sku}", qty)]), withToken: true);
        if (reply is { ok: true })
            waiting[reply.order] = new(TokenKey, reply, asked.chosen, asked.itemName, asked.icon, asked.price, asked.qty);
        return reply;
    }

    static string Named(Reply placed) => $"Order #{NumberOf(placed.order, placed.number)}.";

    internal void ShowFinish(Reply placed, bool opensAtOnce = true)
    {
        var follow = $"{Named(placed)} You can see it under MY PURCHASES.";
        var (head, lead) = Practice
            ? ("FINISH IN YOUR BROWSER", "A make-believe page opened in your browser. Nothing is charged.")
            : ("FINISH ON PAYPAL", "PayPal opened in your browser. Pay there, then come back. Your items arrive in your mail by themselves.");
        Step(head, lead, Done, new("OPEN AGAIN", OpenPay));
        // After Step, which sets shown to null. While it is set, PutAway leaves the card open.
        shown = Keep(placed);
        if (opensAtOnce) OpenPay();
        else Note(follow);

        void OpenPay()
        {
            var isOpen = Browser.Open(placed.payUrl!);
            // The lead says that a page opened, so it is hidden when none did.
            body.Need("qelsc_lead").Displayed = isOpen;
            Note(isOpen ? follow : "Could not open the payment page.");
        }
    }
}
