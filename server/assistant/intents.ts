// The intents that come with the app: what people ask, each with the tool that answers it. The office goes on from here.
import type { TextTriple } from '#core/model/language.ts';
import type { Intent } from './router.ts';

interface Seed extends Pick<Intent, 'key' | 'tool'> {
  /** The question as it is offered when nobody knows what was meant. */
  readonly question: TextTriple;
  readonly phrases: string;
  readonly more?: Partial<Intent>;
}

const seed = (key: string, tool: string, question: TextTriple, phrases: string, more?: Partial<Intent>): Seed => ({
  key,
  tool,
  question,
  phrases,
  ...(more && { more }),
});

/** Who asks, wishes or tells what never was has nothing to write down. */
const notDone = `
  هر چقدر چقد چند کجا کی چی چرا آیا اگه اگر کاش میتونم میخوام میخواهم باید قراره بخرم بدم بیشتر بالای
  نکردم ندادم نخریدم نگرفتم نمیاد how where when what why if can could should want will dont didnt every each
  كم أين متى هل إذا لو أريد`
  .split(/\s+/)
  .filter(Boolean);

/** What one may spend is not what one spent. */
const able = 'میتونم میتوانم می‌توانم بتونم can يمكنني'.split(' ');

/** Who asks for the way does not want it done. */
const howTo = ['چطور', 'چطوری', 'چجوری', 'چگونه', 'how can', 'how do', 'how to', 'كيف'];

/** A price is asked for by who owns nothing of it, too. */
const holding =
  'دارم داریم ارزش ارزشش میارزه می‌ارزه طلام طلاهام طلاهامون سکه‌هام دلارام دلارهام have own worth my لدي عندي تساوي'.split(
    ' ',
  );

/** Phrases stand line by line; times, amounts and names are told from them and left out. */
export const seeds: readonly Seed[] = [
  seed(
    'spent',
    'get_category_breakdown',
    ['این ماه چقدر خرج کردم؟', 'How much did I spend this month?', 'كم أنفقت هذا الشهر؟'],
    `چقدر خرج کردم | خرج | كم صرفت | خرجم چقدره | چقدر هزینه کردم | بیشترین خرجم روی چی بوده | کجا بیشتر خرج کردم | کجا زیاد خرج می‌کنم | پولم کجا رفته | بیشتر پولم کجا رفت | پرخرج‌ترین دسته چی بود | پولام کجا میره | مجموع خرج
     چقدر خرج شده از حساب | روی دسته چقدر خرج کردم | چقدر پول خرج کردم | چی خرج کردم | خرج چقدر شد | کل خرجم چقدر بود | چقدر پول دادم | جمع خرج
     how much did i spend | how much was spent from account | how much did i spend on category | what did i spend the most on | where did i spend the most | where does my money go | where is my money going | my spending | total spending
     كم أنفقت | كم أنفق من هذا الحساب | كم أنفقت على هذه الفئة | على ماذا أنفقت الأكثر | أين أنفقت أكثر | أين يذهب مالي | مصاريفي`,
    { forbid: able },
  ),
  seed(
    'paid_to',
    'get_category_breakdown',
    ['به یک نفر چقدر دادم؟', 'How much did I give somebody?', 'كم أعطيت لشخص ما؟'],
    'به چقدر دادم | چقدر به دادم | چقدر دادم | چقدر پرداختم به | چقدر ریختم برای | how much did i give | how much did i pay | كم أعطيت | كم دفعت',
  ),
  seed(
    'spent_on',
    'get_category_breakdown',
    ['یک دسته چقدر شد؟', 'How much went on a category?', 'كم أنفقت على فئة؟'],
    'چقدر شد | چند شد | چقدر اومد | how much was | كم كان',
    {
      needsName: true,
      require: [['شد', 'شده', 'اومد', 'اومده', 'was', 'كان']],
      forbid: ['حقوق', 'درآمد', 'پس‌انداز', 'موجودی'],
    },
  ),
  seed(
    'with_person',
    'list_dong_balances',
    ['با یک نفر چه حسابی دارم؟', 'How do I stand with somebody?', 'ما حسابي مع شخص ما؟'],
    'چقدر دادم به | چقدر بهم بدهکاره | چقدر بهش بدهکارم | باهاش چه حسابی دارم | how much did i give | how much does owe me | how much do i owe | كم أعطيت | كم يدين لي',
    { needsName: true },
  ),
  seed(
    'earned',
    'get_income',
    ['این ماه چقدر درآمد داشتم؟', 'How much did I earn this month?', 'كم كسبت هذا الشهر؟'],
    'چقدر درآمد داشتم | درآمدم چقدره | چقدر پول درآوردم | چقدر درآوردم | درآمد | how much did i earn | how much money came in | my income | كم كسبت | كم دخلي | دخلي',
  ),
  seed(
    'saved',
    'get_saved',
    ['این ماه چقدر پس‌انداز کردم؟', 'How much did I save this month?', 'كم ادخرت هذا الشهر؟'],
    'چقدر پس‌انداز کردم | خرجم از درآمدم بیشتر شد | تراز | دخل و خرجم چطوره | how much did i save | did i spend more than i earned | كم ادخرت | أنفقت أكثر من دخلي',
    {
      require: ['کردم کردیم کرده ماه هفته سال درآمد درآمدم تراز دخل save earned income ادخرت دخلي'.split(' ')],
      forbid: ['چطور', 'چطوری', 'چجوری', 'how can', 'كيف'],
    },
  ),
  seed(
    'trend',
    'analyze_spending_trends',
    ['روند خرجم چطور بوده؟', 'How has my spending developed?', 'كيف كان اتجاه إنفاقي؟'],
    'روند حساب چطور بوده | روند خرج چطوره | چه الگوهایی در خرج‌هام می‌بینی | میانگین خرج ماهانه | متوسط خرج ماهانه | ماهی چقدر خرج می‌کنم | نمودار خرج | how has account trended | what patterns do you see in my spending | spending trend | average monthly spending | how much do i spend a month | كيف كان اتجاه هذا الحساب | ما الأنماط التي تراها في إنفاقي | متوسط الإنفاق الشهري',
  ),
  seed(
    'largest',
    'list_largest',
    ['بزرگ‌ترین خرج‌هایم چه بوده؟', 'What were my largest expenses?', 'ما أكبر مصاريفي؟'],
    'بیشترین برداشت از حساب کجا رفته | بزرگترین خرج‌هام چی بوده | گرون‌ترین خرید | گرونترین خریدم | بزرگترین تراکنش | where did the biggest withdrawals from this account go | largest expenses | biggest expense | biggest purchases | إلى أين ذهبت أكبر السحوبات من هذا الحساب | أكبر المصاريف',
  ),
  seed(
    'unfiled',
    'list_unfiled',
    ['تراکنش‌های بدون دسته را پیدا کن', 'Find my uncategorized transactions', 'ابحث عن معاملاتي غير المصنفة'],
    'تراکنش‌های بدون دسته‌بندی رو پیدا کن | تراکنش‌های بی‌دسته | find my uncategorized transactions | transactions without category | ابحث عن معاملاتي غير المصنفة',
  ),
  seed(
    'balances',
    'list_accounts',
    ['موجودی حساب‌هایم چقدر است؟', 'What are my account balances?', 'ما أرصدة حساباتي؟'],
    `موجودی حساب‌هام | روی هم چقدر پول دارم | موجودی | چقدر پول دارم | چقدر تو حساب دارم | چقدر پول تو حسابمه | حساب چقدر داره | مانده حسابم | پولم چقدره | چقدر پول مونده | کل موجودی | پول نقدم چقدره | کیفم چقدر توشه
     my account balances | how much is in my account | cash balance | my balance | what is my balance | how much money do i have left | how much money do i have in total | how much money do i have | account balance | أرصدة حساباتي | كم بقي في حساب | كم أملك إجمالا | كم لدي من المال | رصيدي`,
  ),
  seed(
    'most_used_account',
    'rank_accounts',
    ['با کدام حسابم بیشتر کار می‌کنم؟', 'Which account do I use the most?', 'أي حساب أستخدمه أكثر؟'],
    'کدام حسابم بیشتر از همه کار می‌کند | کدوم حساب بیشتر استفاده میشه | which account do i use the most | most used account | أي حساب أستخدمه أكثر',
  ),
  seed(
    'net_worth',
    'get_net_worth',
    ['خالص دارایی من چقدر است؟', 'What is my net worth?', 'كم صافي ثروتي؟'],
    'خالص دارایی من چقدره | کل دارایی منهای بدهی | ثروتم چقدره | what is my net worth | net worth | كم صافي ثروتي | صافي ثروتي',
  ),
  seed(
    'find',
    'find_transactions',
    ['یک تراکنش را پیدا کن', 'Find a transaction', 'ابحث عن معاملة'],
    `تراکنش رو پیدا کن | تراکنش‌های چیه | خرید رو پیدا کن | تراکنش‌ها رو نشون بده | لیست تراکنش‌ها | پیدا کن | چی خریدم | تراکنش | چند تا تراکنش داشتم
     find the transaction | what were transactions | find transactions | list transactions | show transactions | what did i buy | ابحث عن معاملة | ما هي معاملات | معاملات`,
    { forbid: howTo },
  ),
  seed(
    'latest',
    'list_latest',
    ['آخرین تراکنش‌هایم چه بود؟', 'What were my latest transactions?', 'ما آخر معاملاتي؟'],
    'آخرین خریدم چی بود | آخرین تراکنش‌هام | آخرین خرجم چی بود | latest transactions | last purchase | last transactions | آخر معاملاتي | آخر مشترياتي',
  ),
  seed(
    'similar',
    'find_similar',
    ['خرج‌های مشابه این چقدر بوده؟', 'How much have I spent on similar things?', 'كم أنفقت على أشياء مشابهة؟'],
    'خرج‌های مشابه این چقدر بوده | مشابه این | how much have i spent on similar things | similar transactions | كم أنفقت على أشياء مشابهة',
  ),
  seed(
    'record_expense',
    'draft_transaction',
    ['یک خرج ثبت کن', 'Record an expense', 'سجّل مصروفًا'],
    `خرج کردم | خریدم | دادم | زدم | خوردم | شد | گرفتم | پرداخت کردم | هزینه کردم | ثبت کن خرج | برای دادم | پول دادم | گرفتم خریدم
     i spent on | i paid for | i bought | record expense | add expense | أنفقت على | دفعت | اشتريت | سجل مصروف`,
    {
      needsAmount: true,
      forbid: [
        ...notDone,
        ...'انتقال حقوق حقوقم درآمد واریز عیدی پاداش سود یارانه مستمری salary earned راتب هدف convert'.split(' '),
        ...'قرض پس طلا سکه gold coin coins lent borrowed back ذهب أقرضت'.split(' '),
        'وام گرفتم',
      ],
    },
  ),
  seed(
    'record_income',
    'draft_transaction',
    ['یک درآمد ثبت کن', 'Record an income', 'سجّل دخلًا'],
    'گرفتم | داشتم گرفتم | واریز شد | به حسابم اومد | ثبت کن گرفتم | ریختن به حسابم | i earned | i got paid | received | record income | استلمت | كسبت | سجل دخل',
    {
      needsAmount: true,
      args: { kind: 'daramad' },
      require: [
        [
          'حقوق',
          'حقوقم',
          'درآمد',
          'واریز',
          'پاداش',
          'عیدی',
          'سود',
          'یارانه',
          'مستمری',
          'به حسابم',
          'earned',
          'paid',
          'salary',
          'income',
          'received',
          'راتب',
          'راتبي',
          'دخل',
          'كسبت',
          'استلمت',
        ],
      ],
      forbid: notDone,
    },
  ),
  seed(
    'buy_asset',
    'draft_asset',
    ['خرید یک دارایی را ثبت کن', 'Record the purchase of an asset', 'سجّل شراء أصل'],
    'خریدم | گرم خریدم | سکه خریدم | i bought | i bought grams of | اشتريت | اشتريت غرام',
    {
      needsName: true,
      require: [['خریدم', 'خریدیم', 'گرفتم', 'bought', 'اشتريت']],
      forbid: notDone,
    },
  ),
  seed(
    'lend',
    'lead_to_page',
    ['یک قرض را ثبت کن', 'Record a loan between people', 'سجّل قرضًا بين الناس'],
    'قرض دادم | قرض گرفتم | قرضم رو پس داد | قرض رو پس دادم | i lent | i borrowed | paid me back | i paid back | أقرضت | اقترضت',
    {
      args: { page: 'debt' },
      require: [['قرض', 'قرضم', 'lent', 'borrowed', 'paid back', 'أقرضت', 'اقترضت']],
      forbid: notDone,
    },
  ),
  seed(
    'transfer',
    'draft_transfer',
    ['بین حساب‌هایم پول جابه‌جا کن', 'Record a transfer between my accounts', 'سجّل تحويلًا بين حساباتي'],
    'انتقال بده از به | جابجا کردم از به | منتقل کن | انتقال دادم از حساب به حساب | transfer from account to account | i moved from to | حول من حساب إلى حساب | حول من إلى',
    { needsAmount: true, needsName: true },
  ),
  seed(
    'edit',
    'edit_transaction',
    ['مبلغ یک تراکنش را عوض کن', 'Change the amount of a transaction', 'غيّر مبلغ معاملة'],
    `خرید رو کن | خرید رو تغییر بده به | مبلغش رو کن | مبلغ تراکنش رو عوض کن | ویرایش کن تراکنش | خرید | درستش کن به | اصلاح کن مبلغ
     change the purchase to | change transaction to | edit amount | change amount to | غير مشترى إلى | عدل المبلغ إلى | عدل المعاملة`,
    { needsAmount: true, forbid: ['خریدم', 'دادم', 'چقدر', 'bought', 'بودجه', 'هدف', 'budget', 'goal'] },
  ),
  seed(
    'delete',
    'delete_transaction',
    ['یک تراکنش را حذف کن', 'Delete a transaction', 'احذف معاملة'],
    'همون رو حذف کن | خرید رو پاک کن | تراکنش رو حذف کن | حذفش کن | پاکش کن | آخرین تراکنش رو حذف کن | delete my last transaction | delete that one | delete purchase | delete transaction | delete it | remove it | احذف تلك المعاملة | احذف مشترى | احذفها | احذف المعاملة',
    { forbid: [...howTo, 'کردم', 'deleted'] },
  ),
  seed(
    'create_category',
    'lead_to_page',
    ['یک دسته بساز', 'Create a category', 'أنشئ فئة'],
    'دسته بساز | دسته‌ی جدید اضافه کن | دسته‌بندی بساز | create a category | add new category | أنشئ تصنيف | أضف فئة',
    {
      args: { page: 'category' },
      require: [['دسته', 'دسته‌بندی', 'category', 'تصنيف', 'فئة']],
      forbid: notDone,
    },
  ),
  seed(
    'plan',
    'get_month_plan',
    ['برنامه‌ی این ماه', 'This month’s plan', 'خطة هذا الشهر'],
    'برنامه ماه | برنامه | درآمدم رو چطور تقسیم کنم | plan | month plan | how should i divide my income | خطة الشهر | خطة',
  ),
  seed(
    'checkin',
    'get_weekly_checkin',
    ['چکاپ هفتگی', 'Weekly check-in', 'الفحص الأسبوعي'],
    'چکاپ هفتگی | مرور هفته | weekly check in | weekly review | الفحص الأسبوعي',
  ),
  seed(
    'budget',
    'draft_budget',
    ['یک بودجه بگذار', 'Set a budget', 'ضع ميزانية'],
    'برای ماهی بودجه بذار | بودجه بذار | بودجه تعیین کن | سقف بذار برای | بودجه ماهانه بساز | set a monthly budget for | set budget | حدد ميزانية شهرية | ضع ميزانية',
    { needsAmount: true },
  ),
  seed(
    'next_installment',
    'list_installments',
    ['قسط بعدی‌ام کی و چقدر است؟', 'When is my next installment, and how much?', 'متى قسطي القادم وكم قيمته؟'],
    `قسط بعدی کیه | کل قسط‌هام چقدره | قسط بعدی‌ام کیه و چقدره | اقساط چقدر مانده | قسط‌هام چقدر مونده | قسط دارم | قسط وام | وام چقدر مونده | از پس اقساطم برمیام | با این قسط تازه از پس قسط‌هام برمیام | با پرداخت اقساط چقدر برام میمونه
     when is my next installment due | my loans | when is my next instalment and how much | installments left | how much of my loan is left | can i keep up with my installments | with this new installment can i handle my payments | متى موعد قسطي القادم | متى القسط القادم | متى قسط | متى قسطي التالي وكم قيمته | كم بقي من أقساطي | هل أستطيع سداد أقساطي | مع هذا القسط الجديد هل أستطيع السداد`,
  ),
  seed(
    'installments_of_month',
    'list_installments',
    ['این ماه چقدر قسط دارم؟', 'How much in installments do I have this month?', 'كم قسطًا عليّ هذا الشهر؟'],
    'چقدر قسط دارم | ماهی چقدر قسط می‌دم | قسط‌های ماه | how much in installments do i have | installments this month | كم عليّ من الأقساط | كم قسطا عليّ | كم قسط عندي',
    { args: { about: 'month' } },
  ),
  seed(
    'debt_free',
    'list_installments',
    ['کی از قسط‌هایم آزاد می‌شوم؟', 'When will I be free of my installments?', 'متى سأتحرر من أقساطي؟'],
    'کی از قسط‌هام آزاد میشم | قسط‌هام کی تموم میشه | when will i be free of my installments | when are my loans paid off | متى سأتحرر من أقساطي | متى تنتهي أقساطي',
    { args: { about: 'end' } },
  ),
  seed(
    'debts',
    'analyze_debt_plan',
    ['روی هم چقدر بدهی دارم؟', 'How much debt do I have in total?', 'كم إجمالي ديوني؟'],
    'روی هم چقدر بدهی دارم | بدهی‌هام چقدره | چقدر بدهکارم | کل بدهی | how much debt do i have in total | how much do i owe | كم إجمالي ديوني | كم مجموع ديوني | كم عليّ من ديون',
  ),
  seed(
    'debt_order',
    'analyze_debt_plan',
    ['بدهی‌هایم را به چه ترتیبی صاف کنم؟', 'In what order should I pay off my debts?', 'بأي ترتيب أسدد ديوني؟'],
    'بدهی‌هام رو به چه ترتیبی صاف کنم | اول کدوم بدهی رو بدم | in what order should i pay off my debts | which debt first | بأي ترتيب أسدد ديوني',
    { args: { about: 'order' } },
  ),
  seed(
    'cheques',
    'list_cheques',
    ['کدام چکم زودتر سررسید می‌شود؟', 'Which cheque is due first?', 'أي شيك يستحق أولًا؟'],
    'کدوم چکم زودتر سررسید میشه | چک بعدی کیه | چک‌هام | چک دارم | which cheque is due first | my cheques | next cheque | أي شيك يستحق أولا | متى يستحق الشيك القادم | هل عندي شيك | شيكاتي',
  ),
  seed(
    'cheques_covered',
    'list_cheques',
    ['پول چک‌های این ماه را دارم؟', 'Do I have enough for this month’s cheques?', 'هل لدي ما يكفي لشيكات هذا الشهر؟'],
    'پول چک‌های ماه رو دارم | پول چکم هست تو حساب | موجودیم به چک می‌رسه | برای چک‌های آینده پول کافی دارم | do i have enough for cheques | do i have enough money for upcoming cheques | هل لدي ما يكفي لشيكات | هل يكفي رصيدي للشيك | هل لدي مال كاف للشيكات القادمة',
    { args: { about: 'cover' } },
  ),
  seed(
    'commitments',
    'list_recurring',
    ['تعهد ثابت ماهانه‌ام چقدر است؟', 'What are my fixed monthly commitments?', 'ما التزاماتي الشهرية الثابتة؟'],
    'تعهد ثابت ماهانه‌ام چقدره | پرداخت‌های تکراری | هزینه‌های ثابت ماهانه | what are my fixed monthly commitments | recurring payments | ما التزاماتي الشهرية الثابتة',
  ),
  seed(
    'who_owes',
    'list_dong_balances',
    ['با چه کسی حساب دارم؟', 'Who do I owe and who owes me?', 'من له عليّ ومن لي عليه؟'],
    'با کی حساب دارم | کی به من بدهکاره | کی بهم پول بدهکاره | چقدر بهم بدهکاره | به کی بدهکارم | دنگ | طلب‌هام | who do i owe and who owes me | who owes me money | من له عليّ ومن لي عليه | من مدين لي',
  ),
  seed(
    'dues',
    'list_upcoming_dues',
    ['چه چیزی سررسید دارم؟', 'What is coming due?', 'ما المستحق قريبًا؟'],
    `چی سررسید دارم | چه سررسیدهایی دارم | سررسیدها | چی باید پرداخت کنم | چی باید بدم | پرداخت‌های آینده | برای پرداخت‌های آینده پول کافی دارم | چه پرداختی دارم
     what is coming due | upcoming payments | what do i have to pay | what is due | do i have enough money for upcoming payments | ما المستحق قريبا | المدفوعات القادمة | هل لدي مال كاف للمدفوعات القادمة`,
  ),
  seed(
    'late',
    'list_upcoming_dues',
    ['چه چیزی عقب افتاده؟', 'What is overdue?', 'ما المتأخر؟'],
    'چی عقب افتاده | قسط عقب افتاده | پرداخت عقب افتاده | سررسید گذشته | what is overdue | overdue payments | ما المتأخر | المدفوعات المتأخرة',
    { args: { about: 'late' } },
  ),
  seed(
    'budgets',
    'analyze_budget_health',
    ['بودجه‌هایم چطورند؟', 'How are my budgets?', 'كيف ميزانياتي؟'],
    'بودجه‌هام رو دارم می‌ترکونم | بودجه‌هام چطوره | بودجه‌هام در چه حاله | بودجه‌هام خوبه | کدوم بودجه رد شده | از بودجه چقدر مونده | بودجه‌ام چقدر مانده | بودجه | am i blowing through my budgets | how are my budgets | how much is left in my budget | budget left | هل أتجاوز ميزانياتي | كم تبقى من ميزانية | ميزانياتي',
  ),
  seed(
    'budget_runs_out',
    'analyze_budget_health',
    ['کدام بودجه زودتر تمام می‌شود؟', 'Which budget will run out first?', 'أي ميزانية ستنفد أولًا؟'],
    'کدوم بودجه زودتر تموم میشه | which budget will run out first | أي ميزانية ستنفد أولا',
    { args: { about: 'first' } },
  ),
  seed(
    'budget_ideas',
    'suggest_budgets',
    ['چه بودجه‌ای برایم منطقی است؟', 'What budget makes sense for me?', 'ما الميزانية المناسبة لي؟'],
    'چه بودجه‌ای برام منطقیه | بودجه پیشنهاد بده | what budget makes sense for me | suggest a budget | ما الميزانية المناسبة لي | اقترح ميزانية',
  ),
  seed(
    'assets',
    'list_assets',
    ['دارایی‌هایم چقدر شده؟', 'What are my assets worth?', 'كم تساوي أصولي؟'],
    'دارایی‌هام چقدر شده | ارزش دارایی‌هام | دارایی‌هام چقدر می‌ارزه | دارایی‌هام | what are my assets worth | my assets | كم تساوي أصولي | أصولي',
  ),
  seed(
    'best_asset',
    'list_assets',
    ['کدام دارایی‌ام بیشتر سود داده؟', 'Which asset gained the most?', 'أي أصل حقق أكبر ربح؟'],
    'کدوم دارایی‌ام بیشتر سود داده | سود دارایی‌هام | which asset gained the most | best asset | أي أصل حقق أكبر ربح',
    { args: { order: 'profit' } },
  ),
  seed(
    'inflation',
    'compare_inflation',
    ['دارایی‌هایم از گرانی عقب مانده‌اند؟', 'Have my assets kept up with inflation?', 'هل واكبت أصولي التضخم؟'],
    'دارایی‌ام جلوی تورم درآمده | دارایی‌هام از تورم عقب مونده | تورم | have my assets kept up with inflation | inflation | هل واكبت أصولي التضخم | التضخم',
  ),
  seed(
    'prices',
    'get_market_prices',
    ['امروز قیمت‌ها چطور است؟', 'How are prices today?', 'كيف الأسعار اليوم؟'],
    'قیمت‌ها چطوره | قیمت چنده | قیمت | نرخ | how are prices | what is the price of | price | exchange rate | كيف الأسعار | سعر | كم سعر',
    { forbid: holding },
  ),
  seed(
    'price_of',
    'get_market_prices',
    ['قیمت دلار چند است؟', 'What is the price of the dollar?', 'كم سعر الدولار؟'],
    'چنده | چند شده | گرمی چنده | قیمت چنده | نرخ | how much is | what is the price of | كم سعر',
    { needsName: true, forbid: holding },
  ),
  seed(
    'holding',
    'list_assets',
    ['چقدر طلا دارم؟', 'How much gold do I have?', 'كم لدي من الذهب؟'],
    'چقدر دارم | چند تا دارم | ارزش چقدره | چقدر می‌ارزه | ارزش | how much do i have | what is my worth | كم لدي من | كم تساوي',
    { needsName: true, require: [holding] },
  ),
  seed(
    'price_effect',
    'get_price_effect',
    ['تغییر قیمت‌ها با دارایی من چه کرد؟', 'How do price changes affect my holdings?', 'كيف تؤثر الأسعار في ممتلكاتي؟'],
    'این تغییر قیمت روی دارایی من چه اثری دارد | اثر قیمت روی دارایی‌هام | how does this price change affect my holdings | كيف يؤثر تغير السعر هذا على ممتلكاتي',
  ),
  seed(
    'goals',
    'analyze_goal_eta',
    ['کی به هدفم می‌رسم؟', 'When will I reach my goal?', 'متى سأصل إلى هدفي؟'],
    `کی به هدفم می‌رسم | به هدف چقدر مونده | برای هدف چقدر دیگه باید کنار بذارم | با این روند کی به هدفم می‌رسم هدف | هدف‌هام چطورن | هدف | چطور برگردم
     when will i reach my goal | how much is left for my goal | how do i recover | at this pace when will i reach my goal | my goals | متى سأصل إلى هدفي | كم تبقى لهدف | كيف أعود | بهذا المعدل متى سأصل إلى هدفي | أهدافي`,
  ),
  seed(
    'edit_goal',
    'draft_goal',
    ['مبلغ یک هدف را عوض کن', 'Change the target of a goal', 'غيّر مبلغ هدف'],
    'هدف رو کن | هدف رو تغییر بده به | مبلغ هدف رو عوض کن | make goal | change goal to | set goal to | غير هدف إلى | اجعل هدف',
    { needsAmount: true, needsName: true },
  ),
  seed(
    'goal_deposit',
    'draft_goal',
    ['به یک هدف واریز کن', 'Put money into a goal', 'أودع في هدف'],
    'برای هدف کنار گذاشتم | واریز به هدف | به هدف اضافه کن | put into goal | i saved for goal | add to goal | أودع في هدف | ادخرت لهدف',
    { needsAmount: true, needsName: true, args: { about: 'deposit' } },
  ),
  seed(
    'pay_installment',
    'draft_installment_payment',
    ['پرداخت یک قسط را ثبت کن', 'Record the payment of an installment', 'سجّل دفع قسط'],
    'قسط رو دادم | قسط وام رو دادم | قسط رو پرداخت کردم | قسط وام رو پرداخت کردم | پرداخت قسط رو ثبت کن | i paid the installment | record installment payment | دفعت القسط',
    { forbid: ['چقدر', 'کی', 'how', 'when', 'كم', 'متى'] },
  ),
  seed(
    'capacity',
    'analyze_savings_capacity',
    ['ماهی چقدر می‌توانم پس‌انداز کنم؟', 'How much can I save each month?', 'كم يمكنني الادخار شهريًا؟'],
    'ماهی چقدر می‌تونم پس‌انداز کنم | چقدر میتونم کنار بذارم | چقدرش رو کنار بذارم | how much can i save each month | saving capacity | how much should i save | كم يمكنني الادخار شهريا | كم أدخر منه',
  ),
  seed(
    'runs_short',
    'analyze_cashflow_forecast',
    ['تا آخر ماه کم می‌آورم؟', 'Will I run short before month end?', 'هل سينقصني المال قبل نهاية الشهر؟'],
    `تا آخر ماه کم می‌آورم | پولم تا آخر ماه می‌رسه | تا آخر ماه چقدر پول برام می‌مونه | تا سر برج پول دارم | آماده‌ام | جریان نقدی من چطوره | کم میارم
     will i run short before month end | will i run out of money before the end of the month | does my money last until the end of month | is my money enough until the end of the month | how much will i have left at the end of the month | how is my cash flow | am i ready
     هل سينقصني المال قبل نهاية الشهر | هل سأنقص قبل نهاية الشهر | كيف هو تدفقي النقدي | كم سيتبقى لي من المال حتى نهاية الشهر | هل أنا مستعد`,
  ),
  seed(
    'a_day',
    'analyze_cashflow_forecast',
    ['روزی چقدر می‌توانم خرج کنم؟', 'How much can I spend a day?', 'كم يمكنني أن أنفق يوميًا؟'],
    'روزی چقدر میتونم خرج کنم | روزی چقدر خرج کنم | چقدر میتونم خرج کنم | تا حقوق بعدی چقدر میتونم خرج کنم | how much can i spend a day | how much can i spend per day | how much can i spend | كم يمكنني أن أنفق يوميا | كم أستطيع أن أنفق يوميا',
    { args: { about: 'day' }, require: [[...able, 'أستطيع', 'روزی', 'حقوق']] },
  ),
  seed(
    'next_income',
    'get_next_income',
    ['درآمد بعدی‌ام کی می‌آید؟', 'When does my next income come?', 'متى يصل دخلي القادم؟'],
    'حقوقم کی میاد | حقوقمو کی میریزن | حقوق بازنشستگی کی میاد | کی حقوق میگیرم | حقوق بعدی کیه | درآمد بعدی کی میاد | when do i get paid | when is my next salary | when does my next income come | متى راتبي القادم | متى يأتي راتبي | متى يصل دخلي',
    { forbid: ['چقدر', 'چقد', 'چقدره', 'how much', 'كم'] },
  ),
  seed(
    'health',
    'get_financial_health',
    ['وضعیت مالی‌ام چطور است؟', 'How is my financial health?', 'كيف حالي المالي؟'],
    'وضعیت مالی‌ام چطوره | اوضاع مالی | حال مالیم خوبه | how is my financial health | how am i doing financially | كيف حالي المالي',
  ),
  seed(
    'compare',
    'compare_months',
    ['نسبت به ماه قبل چطور بودم؟', 'How did I do compared to last month?', 'كيف كان أدائي مقارنة بالشهر الماضي؟'],
    `نسبت به چطور بودم | با مقایسه کن | مقایسه | هفته قبل چطور بودم | بیشتر خرج کردم نسبت به | بیشتر از خرج کردم | کمتر از خرج کردم | چطور بودم
     how did i do compared to | compare with last month | compare with | how did i do | كيف كان أدائي مقارنة | قارن مع | كيف كان أدائي`,
  ),
  seed(
    'review',
    'get_month_report',
    ['مرور ماهانه', 'Monthly review', 'المراجعة الشهرية'],
    'مرور ماهانه | گزارش ماه | خلاصه‌ی ماه | گزارش بده | monthly review | month report | summary | المراجعة الشهرية | تقرير الشهر',
  ),
  seed(
    'unusual',
    'analyze_anomalies',
    ['خرج غیرعادی داشته‌ام؟', 'Have I had any unusual spending?', 'هل كان لدي إنفاق غير معتاد؟'],
    'خرج غیرعادی داشته‌ام | خرج عجیب | چیز غیرعادی | have i had any unusual spending | anything unusual | هل كان لدي إنفاق غير معتاد',
  ),
  seed(
    'cut_down',
    'cut_spending',
    ['چطور کمتر خرج کنم؟', 'How can I spend less?', 'كيف أنفق أقل؟'],
    `چطور کمترش کنم | چطور کمتر خرج کنم | از کجا شروع کنم | کدوم هزینه‌ها قابل کاهش هستن | کجا صرفه‌جویی کنم
     how can i cut this down | how can i spend less | where do i start | which expenses could be reduced
     كيف أقلل هذا | من أين أبدأ | ما النفقات التي يمكن تقليلها`,
  ),
  seed(
    'what_now',
    'analyze_subject',
    ['الان چه کار کنم؟', 'What should I do now?', 'ماذا أفعل الآن؟'],
    'چی کار کنم | باهاش چی کار کنم | مهم‌ترین نکته‌اش را برایم توضیح بده و بگو چه کار کنم | یعنی چی و چی کار کنم | چیزی هست که باید حواسم بهش باشه | میشه سررسید رو چند روز عقب انداخت | what does it mean and what should i do | what should i do | explain the most important point and tell me what to do | is there anything i should watch out for | could the due date move a few days | ماذا يعني وماذا أفعل | ماذا أفعل | ماذا أفعل به | اشرح لي أهم نقطة فيه وقل لي ماذا أفعل | هل هناك ما يجب أن أنتبه له | هل يمكن تأجيل الاستحقاق بضعة أيام',
    { forbid: ['how much'] },
  ),
  seed(
    'extra_money',
    'use_extra_money',
    ['با پول اضافه چه کار کنم؟', 'What should I do with extra money?', 'ماذا أفعل بمال إضافي؟'],
    'با پول اضافه چی کار کنم | what should i do with extra money | ماذا أفعل بمال إضافي',
  ),
  seed(
    'reminder',
    'draft_reminder',
    ['یادم بینداز', 'Remind me', 'ذكّرني'],
    'یادم بنداز | یادآوری بذار | به من یادآوری کن | یادم بینداز | remind me to | set a reminder | ذكرني | ضع تذكيرا',
    {
      require: [['یادم', 'یادآوری', 'remind', 'reminder', 'ذكرني', 'تذكيرا']],
      forbid: ['نمیاد', 'نمیاید', 'چطور', 'چطوری', 'how'],
    },
  ),
  seed(
    'remember',
    'remember_fact',
    ['این را یادت بماند', 'Remember this', 'تذكّر هذا'],
    'یادت باشه | یادت بمونه | به خاطر بسپار | remember that | تذكر أن',
    { require: [['یادت', 'خاطر', 'remember', 'تذكر']] },
  ),
  seed(
    'explain',
    'explain_feature',
    ['این صفحه به چه دردی می‌خورد؟', 'What is this page for?', 'ما فائدة هذه الصفحة؟'],
    'این صفحه به چه دردی می‌خوره | این بخش چیه | what is this page for | ما فائدة هذه الصفحة',
  ),
  seed(
    'analyse',
    'analyze_subject',
    ['این را برایم تحلیل کن', 'Analyse this for me', 'حلّل لي هذا'],
    'را برایم تحلیل کن | تحلیل کن | analyse for me | analyse | explain in this | حلل لي | حلل',
  ),
  seed(
    'more',
    'explain_more',
    ['بیشتر توضیح بده', 'Explain in more detail', 'اشرح بتفصيل أكثر'],
    'بیشتر توضیح بده | جزئیات بیشتر بده | توضیح بده | explain in more detail | give me more detail | more details | اشرح بتفصيل أكثر | أعطني تفاصيل أكثر',
  ),
];

const plain = { args: {}, require: [], forbid: [], needsName: false, needsAmount: false };

/** What it is offered as is understood when somebody types it, too. */
export const intentOf = ({ key, tool, question, phrases, more }: Seed): Intent => ({
  ...plain,
  key,
  tool,
  phrases: [...phrases.split(/[|\n]/), ...(more?.needsName || more?.needsAmount ? [] : question)]
    .map((phrase) => phrase.trim())
    .filter(Boolean),
  ...more,
});
