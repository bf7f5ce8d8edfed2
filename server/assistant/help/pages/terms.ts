import type { HelpPage } from '../page.ts';

/** What the words of the app mean. */
export const terms: Readonly<Record<string, HelpPage>> = {
  'meaning-of-category': {
    text: [
      'دسته می‌گوید پول برای چه بود: نان و میوه، رفت‌وآمد، درمان. با دسته‌ها می‌بینی هر ماه چقدر کجا رفته.',
      'A category says what the money was for, such as groceries or transport. With them you see where your money goes each month.',
      'الفئة تقول لأي شيء كان المال، كالبقالة أو المواصلات. وبها ترى أين يذهب مالك كل شهر.',
    ],
    guide: 'categories',
  },
  'meaning-of-transaction': {
    text: [
      'هر پولی که رفت یا آمد یک تراکنش است: خرج، درآمد یا انتقال بین حساب‌های خودت.',
      'Whatever money went or came is a transaction: an expense, income, or a transfer between your own accounts.',
      'كل مال خرج أو دخل معاملة: مصروف أو دخل أو تحويل بين حساباتك.',
    ],
    guide: 'transactions',
  },
  'meaning-of-transfer': {
    text: [
      'انتقال جابه‌جایی پول بین حساب‌های خودت است. نه خرج است نه درآمد؛ فقط موجودی دو حساب عوض می‌شود.',
      'A transfer is money moved between your own accounts. It is neither spending nor income: only the two balances change.',
      'التحويل نقل المال بين حساباتك. ليس مصروفًا ولا دخلًا؛ يتغير رصيد الحسابين فقط.',
    ],
    guide: 'transactions',
  },
  'meaning-of-goal': {
    text: [
      'پس‌انداز پولی است که کنار گذاشته‌ای، مثلاً در یک حساب. هدف می‌گوید برای چه، چقدر و تا کی جمع می‌کنی و چقدرش مانده.',
      'Savings are money that you put aside, such as on an account. A goal says what it is for, how much you need and by when, and what is still missing.',
      'المدخرات مال وضعته جانبًا، في حساب مثلًا. والهدف يقول لأي شيء تجمعه وكم وحتى متى، وكم بقي.',
    ],
    guide: 'hadaf',
  },
  'budget-or-goal': {
    text: [
      'بودجه سقف خرج یک دسته در ماه است تا بیشتر خرج نکنی. هدف پولی است که برای چیزی جمع می‌کنی.',
      'A budget is the most that a category may cost in a month. A goal is money that you save for something.',
      'الميزانية أقصى ما تكلفه فئة في الشهر. والهدف مال تدخره لشيء.',
    ],
    guide: 'budgets',
  },
  'meaning-of-debt': {
    text: [
      'طلب پولی است که دیگران باید به تو بدهند، بدهی پولی است که تو باید بدهی. هر دو در «طلب و بدهی» است.',
      'What others owe you and what you owe them both stand on “Debts & credits”.',
      'ما لك عند الآخرين وما عليك لهم كلاهما في «الديون والمستحقات».',
    ],
    guide: 'talab',
  },
  'meaning-of-overdue': {
    text: [
      'معوق یا عقب‌افتاده یعنی سررسیدش گذشته و هنوز پرداخت نشده. آن که موعدش نرسیده، هنوز بدهی عقب‌افتاده نیست.',
      'Overdue means that its due date has passed and it is still unpaid. What is not due yet is upcoming.',
      'المتأخر هو ما مضى موعده ولم يُدفع بعد. وما لم يحن موعده فهو قادم.',
    ],
    guide: 'aghsat',
  },
  'meaning-of-due': {
    text: [
      'سررسید روزی است که یک قسط، چک یا بدهی باید پرداخت شود. همه را با هم در «تقویم» می‌بینی.',
      'The due date is the day on which an installment, a cheque or a debt has to be paid. “Calendar” shows them all.',
      'موعد الاستحقاق هو اليوم الذي يجب فيه دفع قسط أو شيك أو دين. ويعرضها كلها «التقويم».',
    ],
    guide: 'calendar',
  },
  'meaning-of-cashed': {
    text: [
      'پاس یا وصول شدن یعنی بانک پول چک را پرداخته است. اگر پول کافی در حساب نباشد، چک برگشت می‌خورد.',
      'A cheque has cleared once the bank has paid it. If the account holds too little, it bounces.',
      'صُرف الشيك يعني أن البنك دفعه. وإن لم يكفِ الرصيد ارتدّ.',
    ],
    guide: 'chek',
  },
  'meaning-of-recurring': {
    text: [
      'تکرارشونده پولی است که هر ماه یا هر هفته می‌رود یا می‌آید، مثل اجاره و حقوق. یک بار می‌نویسی و بعد خودش ثبت می‌شود یا از تو می‌پرسد.',
      'Recurring is what goes or comes every month or week, such as rent and salary. You set it up once; then it is recorded by itself, or you are asked.',
      'المتكرر ما يذهب أو يأتي كل شهر أو أسبوع كالإيجار والراتب. تكتبه مرة، ثم يُسجَّل تلقائيًا أو تُسأل.',
    ],
    guide: 'recurring',
  },
  dong: {
    text: [
      'برای خرج‌های چندنفره مثل سفر و دورهمی، در «دنگ» یک گروه بساز و هر خرج را با نام کسی که داده بنویس؛ آخر کار معلوم می‌شود چه کسی به چه کسی چقدر بدهکار است.',
      'For costs that several people share, such as a trip, make a group on “Dong” and enter each with who paid it. In the end you see who owes whom how much.',
      'لمصاريف يتقاسمها عدة أشخاص كالرحلات، أنشئ مجموعة في «دونغ» واكتب كل مصروف مع من دفعه. وفي النهاية ترى من يدين لمن وبكم.',
    ],
    guide: 'dong',
  },
  'net-worth': {
    text: [
      'خالص دارایی یعنی هر چه داری (حساب‌ها، طلا، خانه، ماشین) منهای هر چه بدهکاری.',
      'Net worth is all that you own (accounts, gold, house, car) less all that you owe.',
      'صافي الثروة هو كل ما تملك (الحسابات والذهب والبيت والسيارة) ناقص ما عليك.',
    ],
    guide: 'daraei',
  },
  'meaning-of-need': {
    text: [
      'ضروری خرجی است که نمی‌شود حذفش کرد، مثل اجاره؛ دلخواه آن است که می‌شود کمترش کرد. این را برای هر دسته در «دسته‌بندی‌ها» می‌گویی و پیشنهادهای صرفه‌جویی از آن می‌آید.',
      'A need cannot be left out, such as rent; a want could be less. You say it for each category on “Categories”, and tips for spending less rest on it.',
      'الضروري ما لا غنى عنه كالإيجار، والكمالي ما يمكن تقليله. تحدد ذلك لكل فئة في «الفئات»، وعليه تقوم نصائح التوفير.',
    ],
    guide: 'categories',
  },
  charts: {
    text: [
      'نمودار دایره‌ای سهم هر دسته را از خرج آن ماه نشان می‌دهد: هر رنگ یک دسته است و هر چه بزرگ‌تر، خرجش بیشتر. روی هر تکه بزن تا خریدهایش را ببینی.',
      'The round chart shows the share of each category in what the month cost: each colour is a category, and the larger it is, the more it cost. Tap a part to see its purchases.',
      'المخطط الدائري يُظهر حصة كل فئة من مصاريف الشهر: كل لون فئة، وكلما كبر زاد مصروفها. اضغط جزءًا لترى مشترياته.',
    ],
    guide: 'reports',
  },
};

/** Words that are asked for by name alone: the ear has no page for them. */
export const words: readonly (HelpPage & { readonly called: string })[] = [
  {
    called: 'دارایی asset assets أصول الأصول الاصول اصول',
    text: [
      'دارایی هر چیزی است که داری و می‌ارزد: پول حساب‌ها، طلا، سکه، ارز، خانه و ماشین.',
      'Assets are all that you own and that is worth something: money on accounts, gold, coins, currency, a home, a car.',
      'الأصول هي كل ما تملكه وله قيمة: مال الحسابات والذهب والمسكوكات والعملات والبيت والسيارة.',
    ],
    guide: 'daraei',
  },
  {
    called: 'قسط اقساط installment installments instalment instalments تقسيط أقساط القسط الأقساط',
    text: [
      'قسط بخشی از یک وام یا خرید است که در روز معینی، معمولاً هر ماه، می‌دهی تا همه‌اش تمام شود.',
      'An installment is one part of a loan or a purchase, paid on a certain day, mostly every month, until all of it is paid.',
      'القسط جزء من قرض أو شراء تدفعه في يوم محدد، كل شهر عادةً، حتى يُسدَّد كله.',
    ],
    guide: 'aghsat',
  },
];
