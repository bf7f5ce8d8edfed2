// The intents that come with the app: what people ask, each with the tool that answers it. Most of them are understood by
// their words (meanings.ts); phrases stand here only where the words alone do not tell. The office goes on from here.
import type { TextTriple } from '#core/model/language.ts';
import { offered } from './offered.ts';
import type { Intent } from './taught.ts';

/**
 * A seed is the short form in which an intent is written down here, and intentOf fills it up to a
 * whole Intent. Key and tool are picked from Intent, so their types follow that one. The question
 * does double duty: besides being offered, its texts go through phrasesOf and become phrases,
 * which is why a seed without phrases of its own can still be recognised by its wording. Phrases
 * are one string here and a list in the Intent. The triple stands in the order Persian, English,
 * Arabic, and the table below has to keep to it, as the type cannot tell the languages apart.
 */
interface Seed extends Pick<Intent, 'key' | 'tool'> {
  /** The question as it is offered when nobody knows what was meant. */
  readonly question: TextTriple;
  /** With "|" between them. */
  readonly phrases?: string;
  /**
   * Arguments fixed for this intent, which let several questions share one tool. The tool
   * list_installments has three seeds: next_installment gives none, installments_of_month gives
   * about 'month', and debt_free gives about 'end'. Without them the last two would reach the tool
   * looking just like the first. When they are left out, intentOf puts an empty object in their
   * place, so the Intent has args in either case. When they are given, the same object is handed
   * on and not a copy, so a change made to it through an Intent would show in the seed as well.
   */
  readonly args?: Intent['args'];
}

/**
 * Keeps the table to one call for each intent. Key and tool are both plain strings side by side,
 * so the compiler does not notice when they are swapped; the key comes first. What is given in the
 * last parameter is spread in, and its type leaves room for phrases and args alone. Left out, it
 * is an empty object and adds no field at all: the seed 'spent' has key, tool and question, while
 * 'late' has args besides, and neither has phrases. The readers therefore bring their own
 * defaults, an empty string in phrasesOf and an empty object in intentOf.
 */
const seed = (key: string, tool: string, question: TextTriple, more: Pick<Seed, 'phrases' | 'args'> = {}): Seed => ({
  key,
  tool,
  question,
  ...more,
});

/**
 * Each key stands once in this table, while tools may repeat: with_person and who_owes both go to
 * list_dong_balances with no arguments, and differ in key and wording alone. The key is also what
 * ties a seed to the entries of offered and what isOwn looks up, so renaming one here without its
 * offered entries quietly loses their wordings. Punctuation in a text matters, because bare keeps
 * what follows the last semicolon, long dash or blank line. A comma is harmless: "When is my next
 * installment, and how much?" stays whole. Within phrases, "|" separates and can't be part of a
 * phrase.
 */
export const seeds: readonly Seed[] = [
  seed('spent', 'get_category_breakdown', [
    'این ماه چقدر خرج کردم؟',
    'How much did I spend this month?',
    'كم أنفقت هذا الشهر؟',
  ]),
  seed('paid_to', 'get_category_breakdown', [
    'به یک نفر چقدر دادم؟',
    'How much did I give somebody?',
    'كم أعطيت لشخص ما؟',
  ]),
  seed('spent_on', 'get_category_breakdown', ['یک دسته چقدر شد؟', 'How much went on a category?', 'كم أنفقت على فئة؟']),
  seed('with_person', 'list_dong_balances', [
    'با یک نفر چه حسابی دارم؟',
    'How do I stand with somebody?',
    'ما حسابي مع شخص ما؟',
  ]),
  seed('earned', 'get_income', ['این ماه چقدر درآمد داشتم؟', 'How much did I earn this month?', 'كم كسبت هذا الشهر؟']),
  seed('saved', 'get_saved', ['این ماه چقدر پس‌انداز کردم؟', 'How much did I save this month?', 'كم ادخرت هذا الشهر؟']),
  seed('reserve', 'get_reserve', [
    'پس‌اندازم چند ماه می‌رسد؟',
    'How long would my savings last?',
    'كم شهرًا تكفي مدخراتي؟',
  ]),
  seed('trend', 'analyze_spending_trends', [
    'روند خرجم چطور بوده؟',
    'How has my spending developed?',
    'كيف كان اتجاه إنفاقي؟',
  ]),
  seed('largest', 'list_largest', ['بزرگ‌ترین خرج‌هایم چه بوده؟', 'What were my largest expenses?', 'ما أكبر مصاريفي؟']),
  seed('money_in', 'list_money_in', [
    'این ماه چقدر به یک حساب رسیده؟',
    'How much reached an account this month?',
    'كم وصل إلى حساب هذا الشهر؟',
  ]),
  seed('transfers', 'list_transfers', [
    'این ماه چقدر بین حساب‌هایم جابه‌جا کردم؟',
    'How much did I move between my accounts this month?',
    'كم نقلت بين حساباتي هذا الشهر؟',
  ]),
  seed('unfiled', 'list_unfiled', [
    'تراکنش‌های بدون دسته را پیدا کن',
    'Find my uncategorized transactions',
    'ابحث عن معاملاتي غير المصنفة',
  ]),
  seed('balances', 'list_accounts', [
    'موجودی حساب‌هایم چقدر است؟',
    'What are my account balances?',
    'ما أرصدة حساباتي؟',
  ]),
  seed('most_used_account', 'rank_accounts', [
    'با کدام حسابم بیشتر کار می‌کنم؟',
    'Which account do I use the most?',
    'أي حساب أستخدمه أكثر؟',
  ]),
  seed('everything', 'get_everything', [
    'کل دارایی‌ام چقدر است؟',
    'What is everything I own worth?',
    'كم تساوي كل ممتلكاتي؟',
  ]),
  seed('net_worth', 'get_net_worth', ['خالص دارایی من چقدر است؟', 'What is my net worth?', 'كم صافي ثروتي؟']),
  seed('find', 'find_transactions', ['یک تراکنش را پیدا کن', 'Find a transaction', 'ابحث عن معاملة']),
  seed('latest', 'list_latest', ['آخرین تراکنش‌هایم چه بود؟', 'What were my latest transactions?', 'ما آخر معاملاتي؟']),
  seed(
    'similar',
    'find_similar',
    ['خرج‌های مشابه این چقدر بوده؟', 'How much have I spent on similar things?', 'كم أنفقت على أشياء مشابهة؟'],
    { phrases: 'مشابه این | خرج‌های مشابه | similar transactions | similar ones | مشابه لهذا' },
  ),
  seed('record_expense', 'draft_transaction', ['یک خرج ثبت کن', 'Record an expense', 'سجّل مصروفًا'], {
    phrases: 'ثبت هزینه | هزینه ثبت کن | خرج جدید | add expense | new expense',
  }),
  seed('record_income', 'draft_transaction', ['یک درآمد ثبت کن', 'Record an income', 'سجّل دخلًا'], {
    args: { kind: 'daramad' },
  }),
  seed('buy_asset', 'draft_asset', ['خرید یک دارایی را ثبت کن', 'Record the purchase of an asset', 'سجّل شراء أصل']),
  seed('sell_asset', 'draft_asset_sale', ['فروش یک دارایی را ثبت کن', 'Record the sale of an asset', 'سجّل بيع أصل']),
  seed('create_cheque', 'draft_cheque', ['یک چک ثبت کن', 'Record a cheque', 'سجّل شيكًا']),
  seed('alert', 'draft_alert', ['یک هشدار بگذار', 'Set an alert', 'ضع تنبيهًا'], { args: { page: 'alert' } }),
  seed('clear_cheque', 'draft_cleared_cheque', [
    'وصول یک چک را ثبت کن',
    'Record that a cheque was cleared',
    'سجّل تحصيل شيك',
  ]),
  seed('create_goal', 'draft_new_goal', ['یک هدف تازه بساز', 'Create a new goal', 'أنشئ هدفًا جديدًا']),
  seed('create_loan', 'draft_loan', ['یک وام تازه ثبت کن', 'Record a new loan', 'سجّل قرضًا جديدًا']),
  seed('delete_record', 'delete_record', [
    'یک هدف، چک یا دارایی را حذف کن',
    'Delete a goal, a cheque or an asset',
    'احذف هدفًا أو شيكًا أو أصلًا',
  ]),
  seed('edit_record', 'edit_record', ['یک چک یا دارایی را عوض کن', 'Change a cheque or an asset', 'غيّر شيكًا أو أصلًا']),
  seed('lend', 'draft_debt', ['یک قرض را ثبت کن', 'Record a loan between people', 'سجّل قرضًا بين الناس']),
  seed('transfer', 'draft_transfer', [
    'بین حساب‌هایم پول جابه‌جا کن',
    'Record a transfer between my accounts',
    'سجّل تحويلًا بين حساباتي',
  ]),
  seed('edit', 'edit_transaction', [
    'مبلغ یک تراکنش را عوض کن',
    'Change the amount of a transaction',
    'غيّر مبلغ معاملة',
  ]),
  seed('delete', 'delete_transaction', ['یک تراکنش را حذف کن', 'Delete a transaction', 'احذف معاملة']),
  seed('create_category', 'lead_to_page', ['یک دسته بساز', 'Create a category', 'أنشئ فئة'], {
    args: { page: 'category' },
  }),
  seed('plan', 'get_month_plan', ['برنامه‌ی این ماه', 'This month’s plan', 'خطة هذا الشهر'], {
    phrases: 'درآمدم رو چطور تقسیم کنم | how should i divide my income',
  }),
  seed('checkin', 'get_weekly_checkin', ['چکاپ هفتگی', 'Weekly check-in', 'الفحص الأسبوعي']),
  seed('budget', 'draft_budget', ['یک بودجه بگذار', 'Set a budget', 'ضع ميزانية']),
  seed(
    'next_installment',
    'list_installments',
    ['قسط بعدی‌ام کی و چقدر است؟', 'When is my next installment, and how much?', 'متى قسطي القادم وكم قيمته؟'],
    {
      phrases:
        'از پس اقساطم برمیام | با این قسط تازه از پس قسط‌هام برمیام | با پرداخت اقساط چقدر برام میمونه | can i keep up with my installments | with this new installment can i handle my payments | هل أستطيع سداد أقساطي | مع هذا القسط الجديد هل أستطيع السداد',
    },
  ),
  seed(
    'installments_of_month',
    'list_installments',
    ['این ماه چقدر قسط دارم؟', 'How much in installments do I have this month?', 'كم قسطًا عليّ هذا الشهر؟'],
    { args: { about: 'month' } },
  ),
  seed(
    'debt_free',
    'list_installments',
    ['کی از قسط‌هایم آزاد می‌شوم؟', 'When will I be free of my installments?', 'متى سأتحرر من أقساطي؟'],
    { args: { about: 'end' } },
  ),
  seed('debts', 'analyze_debt_plan', [
    'روی هم چقدر بدهی دارم؟',
    'How much debt do I have in total?',
    'كم إجمالي ديوني؟',
  ]),
  seed(
    'debt_order',
    'analyze_debt_plan',
    ['بدهی‌هایم را به چه ترتیبی صاف کنم؟', 'In what order should I pay off my debts?', 'بأي ترتيب أسدد ديوني؟'],
    { args: { about: 'order' } },
  ),
  seed('afford', 'can_afford', ['می‌توانم چیزی را بخرم؟', 'Can I afford something?', 'هل أستطيع شراء شيء؟']),
  seed('deed', 'carry_out', ['چیزی را که ثبت شده اصلاح کن', 'Correct something that is recorded', 'صحّح شيئًا مسجلًا']),
  seed('settled', 'settle', [
    'پولی را که به کسی دادم یا از او گرفتم ثبت کن',
    'Record money that went to or came from somebody',
    'سجّل مالًا أعطيته لشخص أو أخذته منه',
  ]),
  seed('wages', 'tell_of_income', ['حقوق‌ها چقدر است؟', 'How much are our salaries?', 'كم رواتبنا؟']),
  seed('thing', 'tell_of_thing', [
    'یک چک، وام یا دارایی چه بود؟',
    'What was a cheque, a loan or an asset?',
    'ما تفاصيل شيك أو قرض أو أصل؟',
  ]),
  seed('ledger', 'tell_of_ledger', [
    'وضع یک چک، وام یا بدهی چیست؟',
    'How does a cheque, a loan or a debt stand?',
    'ما وضع شيك أو قرض أو دين؟',
  ]),
  seed('cheques', 'list_cheques', ['کدام چکم زودتر سررسید می‌شود؟', 'Which cheque is due first?', 'أي شيك يستحق أولًا؟']),
  seed(
    'dues_covered',
    'list_upcoming_dues',
    ['برای سررسیدها پول کافی دارم؟', 'Do I have enough for what is due?', 'هل لدي ما يكفي للاستحقاقات؟'],
    { args: { about: 'cover' } },
  ),
  seed(
    'cheques_covered',
    'list_cheques',
    ['پول چک‌های این ماه را دارم؟', 'Do I have enough for this month’s cheques?', 'هل لدي ما يكفي لشيكات هذا الشهر؟'],
    { args: { about: 'cover' } },
  ),
  seed('dues_share', 'get_dues_share', [
    'چند درصد درآمدم به قسط می‌رود؟',
    'How much of my income goes to installments?',
    'كم من دخلي يذهب إلى الأقساط؟',
  ]),
  seed('commitments', 'list_recurring', [
    'تعهد ثابت ماهانه‌ام چقدر است؟',
    'What are my fixed monthly commitments?',
    'ما التزاماتي الشهرية الثابتة؟',
  ]),
  seed('debts_weighed', 'weigh_debts', [
    'طلب‌هایم بیشتر است یا بدهی‌هایم؟',
    'Do I owe more than I am owed?',
    'هل ما عليّ أكثر مما لي؟',
  ]),
  seed('who_owes', 'list_dong_balances', [
    'با چه کسی حساب دارم؟',
    'Who do I owe and who owes me?',
    'من له عليّ ومن لي عليه؟',
  ]),
  seed('dues', 'list_upcoming_dues', ['چه چیزی سررسید دارم؟', 'What is coming due?', 'ما المستحق قريبًا؟']),
  seed('late', 'list_upcoming_dues', ['چه چیزی عقب افتاده؟', 'What is overdue?', 'ما المتأخر؟'], {
    args: { about: 'late' },
  }),
  seed('budgets', 'analyze_budget_health', ['بودجه‌هایم چطورند؟', 'How are my budgets?', 'كيف ميزانياتي؟']),
  seed(
    'budget_runs_out',
    'analyze_budget_health',
    ['کدام بودجه زودتر تمام می‌شود؟', 'Which budget will run out first?', 'أي ميزانية ستنفد أولًا؟'],
    { args: { about: 'first' } },
  ),
  seed('budget_ideas', 'suggest_budgets', [
    'چه بودجه‌ای برایم منطقی است؟',
    'What budget makes sense for me?',
    'ما الميزانية المناسبة لي؟',
  ]),
  seed('assets', 'list_assets', ['دارایی‌هایم چقدر شده؟', 'What are my assets worth?', 'كم تساوي أصولي؟']),
  seed(
    'best_asset',
    'list_assets',
    ['کدام دارایی‌ام بیشتر سود داده؟', 'Which asset gained the most?', 'أي أصل حقق أكبر ربح؟'],
    { args: { order: 'profit' } },
  ),
  seed('inflation', 'compare_inflation', [
    'دارایی‌هایم از گرانی عقب مانده‌اند؟',
    'Have my assets kept up with inflation?',
    'هل واكبت أصولي التضخم؟',
  ]),
  seed('prices', 'get_market_prices', ['امروز قیمت‌ها چطور است؟', 'How are prices today?', 'كيف الأسعار اليوم؟']),
  seed('price_of', 'get_market_prices', ['قیمت دلار چند است؟', 'What is the price of the dollar?', 'كم سعر الدولار؟']),
  seed('belonging_worth', 'get_belonging_worth', [
    'خانه یا ماشینم چند می‌ارزد؟',
    'What is my home or car worth?',
    'كم يساوي بيتي أو سيارتي؟',
  ]),
  seed('holding', 'list_assets', ['چقدر طلا دارم؟', 'How much gold do I have?', 'كم لدي من الذهب؟']),
  seed(
    'price_effect',
    'get_price_effect',
    ['تغییر قیمت‌ها با دارایی من چه کرد؟', 'How do price changes affect my holdings?', 'كيف تؤثر الأسعار في ممتلكاتي؟'],
    {
      phrases:
        'این تغییر قیمت روی دارایی من چه اثری دارد | اثر قیمت روی دارایی‌هام | how does this price change affect my holdings | كيف يؤثر تغير السعر هذا على ممتلكاتي',
    },
  ),
  seed('shared_goals', 'list_shared_goals', [
    'در چه هدف‌هایی شریکم؟',
    'Which goals do I share?',
    'ما الأهداف التي أشارك فيها؟',
  ]),
  seed('goals', 'analyze_goal_eta', ['کی به هدفم می‌رسم؟', 'When will I reach my goal?', 'متى سأصل إلى هدفي؟'], {
    phrases: 'چطور برگردم | how do i recover | كيف أعود',
  }),
  seed('edit_goal', 'draft_goal', ['مبلغ یک هدف را عوض کن', 'Change the target of a goal', 'غيّر مبلغ هدف']),
  seed('goal_deposit', 'draft_goal', ['به یک هدف واریز کن', 'Put money into a goal', 'أودع في هدف'], {
    args: { about: 'deposit' },
  }),
  seed('pay_installment', 'draft_installment_payment', [
    'پرداخت یک قسط را ثبت کن',
    'Record the payment of an installment',
    'سجّل دفع قسط',
  ]),
  seed('capacity', 'analyze_savings_capacity', [
    'ماهی چقدر می‌توانم پس‌انداز کنم؟',
    'How much can I save each month?',
    'كم يمكنني الادخار شهريًا؟',
  ]),
  seed(
    'runs_short',
    'analyze_cashflow_forecast',
    ['تا آخر ماه کم می‌آورم؟', 'Will I run short before month end?', 'هل سينقصني المال قبل نهاية الشهر؟'],
    { phrases: 'آماده‌ام | am i ready | هل أنا مستعد' },
  ),
  seed(
    'a_day',
    'analyze_cashflow_forecast',
    ['روزی چقدر می‌توانم خرج کنم؟', 'How much can I spend a day?', 'كم يمكنني أن أنفق يوميًا؟'],
    { args: { about: 'day' } },
  ),
  seed('next_income', 'get_next_income', [
    'درآمد بعدی‌ام کی می‌آید؟',
    'When does my next income come?',
    'متى يصل دخلي القادم؟',
  ]),
  seed('health', 'get_financial_health', ['وضعیت مالی‌ام چطور است؟', 'How is my financial health?', 'كيف حالي المالي؟']),
  seed('compare', 'compare_months', [
    'نسبت به ماه قبل چطور بودم؟',
    'How did I do compared to last month?',
    'كيف كان أدائي مقارنة بالشهر الماضي؟',
  ]),
  seed('review', 'get_month_report', ['مرور ماهانه', 'Monthly review', 'المراجعة الشهرية']),
  seed('unusual', 'analyze_anomalies', [
    'خرج غیرعادی داشته‌ام؟',
    'Have I had any unusual spending?',
    'هل كان لدي إنفاق غير معتاد؟',
  ]),
  seed('cut_down', 'cut_spending', ['چطور کمتر خرج کنم؟', 'How can I spend less?', 'كيف أنفق أقل؟']),
  seed('what_now', 'analyze_subject', ['الان چه کار کنم؟', 'What should I do now?', 'ماذا أفعل الآن؟'], {
    phrases:
      'چی کار کنم | باهاش چی کار کنم | مهم‌ترین نکته‌اش را برایم توضیح بده و بگو چه کار کنم | مهم‌ترین نکته‌اش را برایم توضیح بده و بگو هفته‌ی بعد چه کار کنم | یعنی چی و چی کار کنم | چیزی هست که باید حواسم بهش باشه | میشه سررسید رو چند روز عقب انداخت | what does it mean and what should i do | what should i do | explain the most important point and tell me what to do next week | is there anything i should watch out for | could the due date move a few days | ماذا يعني وماذا أفعل | ماذا أفعل | ماذا أفعل به | اشرح لي أهم نقطة فيه وقل لي ماذا أفعل الأسبوع القادم | هل هناك ما يجب أن أنتبه له | هل يمكن تأجيل الاستحقاق بضعة أيام',
  }),
  seed(
    'extra_money',
    'use_extra_money',
    ['با پول اضافه چه کار کنم؟', 'What should I do with extra money?', 'ماذا أفعل بمال إضافي؟'],
    { phrases: 'با پول اضافه چی کار کنم | پول اضافه دارم | what should i do with extra money | ماذا أفعل بمال إضافي' },
  ),
  seed('reminders', 'list_reminders', ['چه یادآورهایی دارم؟', 'What reminders do I have?', 'ما تذكيراتي؟']),
  seed('reminder', 'draft_reminder', ['یادم بینداز', 'Remind me', 'ذكّرني']),
  seed('remember', 'remember_fact', ['این را یادت بماند', 'Remember this', 'تذكّر هذا']),
  seed(
    'explain',
    'explain_feature',
    ['این صفحه به چه دردی می‌خورد؟', 'What is this page for?', 'ما فائدة هذه الصفحة؟'],
    { phrases: 'این صفحه به چه دردی می‌خوره | این بخش چیه | what is this page for | ما فائدة هذه الصفحة' },
  ),
  seed('analyse', 'analyze_subject', ['این را برایم تحلیل کن', 'Analyse this for me', 'حلّل لي هذا'], {
    phrases: 'را برایم تحلیل کن | تحلیل کن | analyse for me | analyse | explain in this | حلل لي | حلل',
  }),
  seed('more', 'explain_more', ['بیشتر توضیح بده', 'Explain in more detail', 'اشرح بتفصيل أكثر'], {
    phrases:
      'بیشتر توضیح بده | جزئیات بیشتر بده | جزئیات بیشتر | بیشتر | ریزش را بگو | more detail | details | توضیح بده | بیشتر بگو | explain in more detail | give me more detail | more details | tell me more | اشرح بتفصيل أكثر | أعطني تفاصيل أكثر',
  }),
];

/** What only leads up to the question, and the names in it, are no part of the phrase. */
const bare = (text: string) =>
  text
    .split(/[؛;—]|\n\n/)
    .at(-1)!
    .replace(/«[^»]*»|“[^”]*”/g, ' ')
    .trim();

/** What the app itself offers to ask is understood when somebody types it, too. */
const phrasesOf = ({ key, question, phrases = '' }: Seed): readonly string[] => {
  // Takes the offered texts for this key, flattened from their translations into single strings;
  // with none offered the list is empty and the seed's own wording remains. All are trimmed by
  // bare before the Set compares them, as splitting at "|" leaves spaces around the pieces. For
  // 'more', "بیشتر توضیح بده" is both a phrase and the question, and is kept once. The comparison
  // is exact: for 'extra_money', the lower-case English phrase and the question with its capital
  // and question mark both stay. A seed without phrases splits into one empty string, which the
  // filter drops, as it does a text that bare leaves empty.
  const asked = offered.filter(({ intent }) => intent === key).flatMap(({ text }) => text);
  return [...new Set([...phrases.split('|'), ...question, ...asked].map(bare))].filter(Boolean);
};

/**
 * Built once when the module loads, so it has to stand below seeds, which can't be read before its
 * own line has run. A Set answers isOwn without walking through the whole table at each call. The
 * match is by exact key: 'late' is found, 'Late' is not. Nothing but the key is looked at, so an
 * intent that came from elsewhere under a key of this table would count as the app's own too; keys
 * given to other intents must stay clear of these.
 */
const ownKeys = new Set(seeds.map(({ key }) => key));
/** It came with the app. */
export const isOwn = (key: string): boolean => ownKeys.has(key);

/**
 * Makes a new Intent at each call and goes through offered again for its phrases, so a caller that
 * needs it often does better to keep the result. The question is not carried over as a field; its
 * texts live on among the phrases. For 'budget_runs_out' this gives the tool
 * analyze_budget_health, args with about 'first', and the three question texts together with
 * whatever is offered for that key. The last four fields are the same for all seeds. If one seed
 * should differ in them, the field has to be added to Seed, to what the helper accepts, and read
 * here.
 */
export const intentOf = (seed: Seed): Intent => ({
  key: seed.key,
  tool: seed.tool,
  args: seed.args ?? {},
  phrases: phrasesOf(seed),
  require: [],
  forbid: [],
  needsName: false,
  needsAmount: false,
});
