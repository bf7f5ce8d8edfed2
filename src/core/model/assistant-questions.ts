// The questions that the chat itself offers, each with what the assistant has to understand by it.
import type { TextTriple } from './language.ts';

/**
 * An intent does not identify a question, since several share one: "spent" stands behind the
 * questions about this month, this week and a single account. What tells them apart is their key
 * in chatQuestions.
 */
export interface OfferedQuestion {
  /** Has to answer it. */
  readonly intent: string;
  /**
   * Persian, English and Arabic, told apart only by their place.
   */
  readonly text: TextTriple;
  /** The page on which it is offered, where it speaks of "this". */
  readonly scope?: string;
}

/**
 * The texts are plain strings in a row, so the compiler can't notice two languages that changed
 * places. Without a scope, the spread of undefined adds nothing: the question then has no scope
 * member at all, instead of one that holds undefined.
 */
export const offeredQuestion = (
  intent: string,
  fa: string,
  en: string,
  ar: string,
  scope?: string,
): OfferedQuestion => ({
  intent,
  text: [fa, en, ar],
  ...(scope && { scope }),
});

/**
 * The same function under a short name, by which both chatQuestions and openings build their
 * entries.
 */
const row = offeredQuestion;

/**
 * Every question is written once here, and the lists for pages and records below point to it by
 * key, so a changed text changes wherever it is offered. A key that is renamed or removed breaks
 * those lists at compile time, not in the chat. Questions that say "this account" carry the scope
 * "hesab_banki", because their words alone don't tell which page they mean.
 */
export const chatQuestions = {
  spentThisMonth: row('spent', 'این ماه چقدر خرج کردم؟', 'How much did I spend this month?', 'كم أنفقت هذا الشهر؟'),
  spentThisWeek: row('spent', 'این هفته چقدر خرج کردم؟', 'How much did I spend this week?', 'كم أنفقت هذا الأسبوع؟'),
  balances: row('balances', 'موجودی حساب‌هام', 'My account balances', 'أرصدة حساباتي'),
  findTrip: row('find', 'تراکنش اسنپ رو پیدا کن', 'Find the Snapp transaction', 'ابحث عن معاملة سناب'),
  deleteThat: row('delete', 'همون رو حذف کن', 'Delete that one', 'احذف تلك المعاملة'),
  recordLunch: row(
    'record_expense',
    '۲۵۰ هزار تومن ناهار خرج کردم',
    'I spent 250 thousand toman on lunch',
    'أنفقت ۲۵۰ ألف تومان على الغداء',
  ),
  paidToPerson: row('spent', 'به کلوان چقدر دادم؟', 'How much did I give Kelvan?', 'كم أعطيت لكلوان؟'),
  ofYesterday: row('find', 'تراکنش‌های دیروز چیه؟', 'What were yesterday’s transactions?', 'ما هي معاملات الأمس؟'),
  newCategory: row('create_category', 'دسته‌ی رستوران بساز', 'Create a Restaurant category', 'أنشئ تصنيف مطعم'),
  deletePurchase: row('delete', 'خرید دیروز رو پاک کن', 'Delete yesterday’s purchase', 'احذف مشترى الأمس'),
  editPurchase: row(
    'edit',
    'خرید اسنپ رو ۳۰۰ تومن کن',
    'Change the Snapp purchase to 300 thousand toman',
    'غيّر مشتريات سناب إلى ۳۰۰ ألف تومان',
  ),
  planOfMonth: row('plan', 'برنامه‌ی این ماه', 'This month’s plan', 'خطة هذا الشهر'),
  weeklyCheckIn: row('checkin', 'چکاپ هفتگی', 'Weekly check-in', 'الفحص الأسبوعي'),
  newBudget: row(
    'budget',
    'برای رستوران ماهی ۲ میلیون بودجه بذار',
    'Set a 2 million monthly budget for Restaurant',
    'حدّد ميزانية شهرية بمليونين للمطعم',
  ),
  nextInstallment: row(
    'next_installment',
    'قسط بعدی کیه؟',
    'When is my next installment due?',
    'متى موعد قسطي القادم؟',
  ),
  carGoal: row('goals', 'به هدف ماشین چقدر مونده؟', 'How much is left for my car goal?', 'كم تبقّى لهدف السيارة؟'),
  allMoney: row('balances', 'روی هم چقدر پول دارم؟', 'How much money do I have in total?', 'كم أملك إجمالًا؟'),
  mostUsedAccount: row(
    'most_used_account',
    'کدام حسابم بیشتر از همه کار می‌کند؟',
    'Which account do I use the most?',
    'أي حساب أستخدمه أكثر؟',
  ),
  spentFromAccount: row(
    'spent',
    'این ماه از این حساب چقدر خرج شده؟',
    'How much was spent from this account this month?',
    'كم أُنفق من هذا الحساب هذا الشهر؟',
    'hesab_banki',
  ),
  trendOfAccount: row(
    'trend',
    'روند این حساب چطور بوده؟',
    'How has this account trended?',
    'كيف كان اتجاه هذا الحساب؟',
    'hesab_banki',
  ),
  largestFromAccount: row(
    'largest',
    'بیشترین برداشت از این حساب کجا رفته؟',
    'Where did the biggest withdrawals from this account go?',
    'إلى أين ذهبت أكبر السحوبات من هذا الحساب؟',
    'hesab_banki',
  ),
  budgetHealth: row(
    'budgets',
    'بودجه‌هام رو دارم می‌ترکونم؟',
    'Am I blowing through my budgets?',
    'هل أتجاوز ميزانياتي؟',
  ),
  firstBudgetToEnd: row(
    'budgets',
    'کدوم بودجه زودتر تموم می‌شه؟',
    'Which budget will run out first?',
    'أي ميزانية ستنفد أولًا؟',
  ),
  sensibleBudgets: row(
    'budget_ideas',
    'چه بودجه‌ای برام منطقیه؟',
    'What budget makes sense for me?',
    'ما الميزانية المناسبة لي؟',
  ),
  worthOfAssets: row('everything', 'دارایی‌هام چقدر شده؟', 'What are my assets worth?', 'كم تساوي أصولي؟'),
  bestAsset: row('best_asset', 'کدوم دارایی‌ام بیشتر سود داده؟', 'Which asset gained the most?', 'أي أصل حقق أكبر ربح؟'),
  againstInflation: row(
    'inflation',
    'دارایی‌ام جلوی تورم درآمده؟',
    'Have my assets kept up with inflation?',
    'هل واكبت أصولي التضخم؟',
  ),
  prices: row('price_of', 'امروز قیمت‌ها چطوره؟', 'How are prices today?', 'كيف الأسعار اليوم؟'),
  effectOfPrices: row(
    'price_effect',
    'این تغییر قیمت روی دارایی من چه اثری دارد؟',
    'How does this price change affect my holdings?',
    'كيف يؤثر تغير السعر هذا على ممتلكاتي؟',
  ),
  nextInstallmentAndAmount: row(
    'next_installment',
    'قسط بعدی‌ام کیه و چقدره؟',
    'When is my next installment and how much?',
    'متى قسطي التالي وكم قيمته؟',
  ),
  orderOfDebts: row(
    'debt_order',
    'بدهی‌هام رو به چه ترتیبی صاف کنم؟',
    'In what order should I pay off my debts?',
    'بأي ترتيب أسدد ديوني؟',
  ),
  allDebt: row('debts', 'روی هم چقدر بدهی دارم؟', 'How much debt do I have in total?', 'كم إجمالي ديوني؟'),
  firstCheque: row('cheques', 'کدوم چکم زودتر سررسید می‌شه؟', 'Which cheque is due first?', 'أي شيك يستحق أولًا؟'),
  chequesCovered: row(
    'cheques_covered',
    'پول چک‌های این ماه رو دارم؟',
    'Do I have enough for this month’s cheques?',
    'هل لدي ما يكفي لشيكات هذا الشهر؟',
  ),
  goalReached: row('goals', 'کِی به هدفم می‌رسم؟', 'When will I reach my goal?', 'متى سأصل إلى هدفي؟'),
  savingCapacity: row(
    'capacity',
    'ماهی چقدر می‌تونم پس‌انداز کنم؟',
    'How much can I save each month?',
    'كم يمكنني الادخار شهريًا؟',
  ),
  commitments: row(
    'commitments',
    'تعهد ثابت ماهانه‌ام چقدره؟',
    'What are my fixed monthly commitments?',
    'ما التزاماتي الشهرية الثابتة؟',
  ),
  whoOwes: row('who_owes', 'با کی حساب دارم؟', 'Who do I owe and who owes me?', 'من له عليّ ومن لي عليه؟'),
  thisPage: row('explain', 'این صفحه به چه دردی می‌خوره؟', 'What is this page for?', 'ما فائدة هذه الصفحة؟', 'hoshdar'),
  health: row('health', 'وضعیت مالی‌ام چطوره؟', 'How is my financial health?', 'كيف حالي المالي؟'),
  shortOfMoney: row(
    'runs_short',
    'تا آخر ماه کم می‌آورم؟',
    'Will I run short before month end?',
    'هل سينقصني المال قبل نهاية الشهر؟',
  ),
  comparedToLastMonth: row(
    'compare',
    'نسبت به ماه قبل چطور بودم؟',
    'How did I do compared to last month?',
    'كيف كان أدائي مقارنة بالشهر الماضي؟',
  ),
  dues: row('dues', 'چی سررسید دارم؟', 'What is coming due?', 'ما المستحق قريبًا؟'),
  similarSpending: row(
    'spent',
    'خرج‌های مشابه این چقدر بوده؟',
    'How much have I spent on similar things?',
    'كم أنفقت على أشياء مشابهة؟',
  ),
  spentOnCategory: row(
    'spent',
    'این ماه روی این دسته چقدر خرج کردم؟',
    'How much did I spend on this category this month?',
    'كم أنفقت على هذه الفئة هذا الشهر؟',
  ),
  unusualSpending: row(
    'unusual',
    'خرج غیرعادی داشته‌ام؟',
    'Have I had any unusual spending?',
    'هل كان لدي إنفاق غير معتاد؟',
  ),
  mostSpentOn: row('spent', 'بیشترین خرجم روی چی بوده؟', 'What did I spend the most on?', 'على ماذا أنفقت الأكثر؟'),
  explainMore: row('more', 'بیشتر توضیح بده', 'Explain in more detail', 'اشرح بتفصيل أكثر'),
  moreDetail: row('more', 'جزئیات بیشتر بده', 'Give me more detail', 'أعطني تفاصيل أكثر'),
  monthlyReview: row('review', 'مرور ماهانه', 'مرور ماهانه', 'مرور ماهانه'),
  compareMonths: row('compare', 'با ماه قبل مقایسه کن', 'Compare with last month', 'قارن مع الشهر الماضي'),
  cutDown: row('cut_down', 'چطور کمترش کنم؟', 'How can I cut this down?', 'كيف أقلّل هذا؟'),
} as const;

/**
 * Read-only because questionsOnPage hands out the very lists of the tables: a caller that sorted
 * or extended one would change it for every later chat.
 */
type Questions = readonly OfferedQuestion[];
/**
 * Not a copy: the tables below hold the same objects as chatQuestions, so one question may stand
 * in several lists, as those of "report" and "home" do.
 */
const all = chatQuestions;

/** What one may ask on the page from which the chat was opened, by its scope. */
const ofPages: Readonly<Record<string, Questions>> = {
  hesab_banki: [all.allMoney, all.mostUsedAccount],
  transaction: [all.spentThisMonth, all.unusualSpending, all.mostSpentOn],
  budget: [all.budgetHealth, all.firstBudgetToEnd, all.sensibleBudgets],
  daraei: [all.worthOfAssets, all.bestAsset, all.againstInflation],
  price_board: [all.prices, all.effectOfPrices],
  aghsat: [all.nextInstallmentAndAmount, all.orderOfDebts, all.allDebt],
  chek: [all.firstCheque, all.chequesCovered],
  hadaf: [all.goalReached, all.savingCapacity],
  recurring: [all.commitments],
  dong: [all.whoOwes],
  calendar: [all.dues],
  report: [all.health, all.shortOfMoney, all.comparedToLastMonth],
  home: [all.health, all.shortOfMoney, all.comparedToLastMonth],
};

/** The same for one record. */
const ofRecords: Readonly<Record<string, Questions>> = {
  hesab_banki: [all.spentFromAccount, all.trendOfAccount, all.largestFromAccount],
  transaction: [all.similarSpending, all.spentOnCategory],
};

/**
 * Scopes that have no list of their own and offer only the question what the page is for. Once a
 * scope gets a list in ofPages, that list wins and its word here no longer has an effect.
 */
const explained = 'guide settings profile notification hoshdar category property payroll building'.split(' ');

/**
 * Goes from the narrowest list to the widest. For a record of "transaction" it gives the two
 * questions of records, and for the page itself the three of pages. A record of "budget" has no
 * list of its own and gets that of its page. "guide" gets only the question about the page, and an
 * unknown scope an empty list.
 */
export function questionsOnPage(scope: string, isRecord: boolean): Questions {
  // The step to the next list happens only when a scope has no entry. An empty list counts as
  // found, so an empty entry in ofRecords would leave its records without questions instead of
  // giving them those of the page.
  const found = (isRecord && ofRecords[scope]) || ofPages[scope];
  // The scope is compared with whole words, because the names were split into a list; in the
  // unsplit string a part such as "prop" would match too.
  return found || (explained.includes(scope) ? [all.thisPage] : []);
}

/**
 * The first question of a chat that is opened from a story or notification, by occasion. The
 * weekly check-in is the same object as in chatQuestions; the others exist only here. They borrow
 * intents freely: "windfall" and "other" both ask "what_now", and "purchase" asks
 * "next_installment" in other words than the page of installments does.
 */
const openings = {
  checkin: all.weeklyCheckIn,
  purchase: row(
    'next_installment',
    'با این قسط تازه، از پس قسط‌هام برمیام؟',
    'With this new installment, can I handle my payments?',
    'مع هذا القسط الجديد، هل أستطيع السداد؟',
  ),
  windfall: row(
    'what_now',
    'یه پول اضافه اومده؛ باهاش چی کار کنم؟',
    'I got extra money; what should I do with it?',
    'وصلني مال إضافي؛ ماذا أفعل به؟',
  ),
  raise: row(
    'capacity',
    'درآمدم بیشتر شده؛ چقدرش رو کنار بذارم؟',
    'My income went up; how much should I save?',
    'زاد دخلي؛ كم أدخر منه؟',
  ),
  rent: row(
    'runs_short',
    'تمدید اجاره نزدیکه؛ آماده‌ام؟',
    'Rent renewal is near; am I ready?',
    'تجديد الإيجار قريب؛ هل أنا مستعد؟',
  ),
  goal: row(
    'goals',
    'از هدفم عقب افتادم؛ چطور برگردم؟',
    'I fell behind on my goal; how do I recover?',
    'تأخرت عن هدفي؛ كيف أعود؟',
  ),
  other: row(
    'what_now',
    'درباره‌ی این هشدار، چیزی هست که باید حواسم بهش باشه؟',
    'About this alert, is there anything I should watch out for?',
    'بخصوص هذا التنبيه، هل هناك ما يجب أن أنتبه له؟',
  ),
} as const;

/** By the code of the story or notification from which the chat is opened. */
const openingOf: Readonly<Record<string, OfferedQuestion>> = {
  'checkin.weekly': openings.checkin,
  'debt.dsr': openings.purchase,
  'aghsat.affordability': openings.purchase,
  'income.windfall': openings.windfall,
  'income.real_raise': openings.raise,
  'rent.anniversary': openings.rent,
  'goal.off_track': openings.goal,
};
/**
 * Several codes may lead to one opening: "debt.dsr" and "aghsat.affordability" both ask about the
 * new installment. The whole code has to match, so "goal.off_track" has its own question, while
 * any other code that begins with "goal." gets the general one about the alert. Checking for an
 * own key keeps a code such as "toString" from finding an inherited function, and is why the
 * lookup may be asserted as present.
 */
export const openingQuestion = (code: string): OfferedQuestion =>
  Object.hasOwn(openingOf, code) ? openingOf[code]! : openings.other;
/**
 * In the order in which they are written above, from the check-in to the general one, which is
 * included. A new opening joins this list by itself, but openingQuestion reaches it only once a
 * code in openingOf points to it.
 */
export const openingQuestions: Questions = Object.values(openings);
