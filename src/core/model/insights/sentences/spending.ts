// Of everyday spending.
import type { Sentences } from './sentences.ts';

/**
 * Gives the words for insights on day-to-day spending: fees, habits, rises and falls, unusual
 * purchases, weekends, subscriptions and the weekly summary. A statement's variants say how much
 * is known about the cause, from a full split between prices and volume down to the bare amount.
 * The advice and its price are looked up under the same stem with .action and .tradeoff. Not every
 * stem has both: 'ins.streak' has neither, and 'ins.week.summary' has an action but no tradeoff,
 * so a reader of this table must cope with an absent key.
 */
export const spendingSentences = {
  'ins.fees.bank': [
    'کارمزد و هزینه‌های بانکی سالی حدود {yearlyRial} برات آب می‌خوره.',
    'Bank fees and charges cost you about {yearlyRial} a year.',
    'تكلفك رسوم البنك نحو {yearlyRial} سنويًا.',
  ],
  'ins.fees.bank.action': [
    'ببین کدوم کارمزد رو می‌شه نداد',
    'See which fees you can avoid',
    'انظر أي الرسوم يمكنك تجنبها',
  ],
  'ins.fees.bank.tradeoff': [
    'انتقالِ ارزون‌تر گاهی دیرتر می‌رسه.',
    'Cheaper transfers sometimes arrive later.',
    'التحويلات الأرخص تصل أحيانًا متأخرة.',
  ],
  'ins.habit.yearly_cost': [
    '«{title}» ماهی حدود {perMonth} بار؛ یعنی سالی حدود {yearlyRial}.',
    '“{title}” about {perMonth} times a month; that’s about {yearlyRial} a year.',
    '«{title}» نحو {perMonth} مرات في الشهر؛ أي نحو {yearlyRial} سنويًا.',
  ],
  'ins.habit.yearly_cost.action': [
    'یک‌سومش رو کم کن؛ سالی {cutThirdRial} برات می‌مونه',
    'Cut a third and keep {cutThirdRial} a year',
    'قلّل الثلث واحتفظ بـ{cutThirdRial} سنويًا',
  ],
  'ins.habit.yearly_cost.tradeoff': [
    'از یه عادتِ خوشایند یه کم می‌گذری.',
    'You give up a little of something you enjoy.',
    'تتخلى قليلًا عن عادة تحبها.',
  ],
  'ins.need_vs_want': [
    'این ماه {wantSharePct} از خرجت برای خواسته‌ها بوده؛ معمولاً {usualSharePct} بود.',
    'This month {wantSharePct} of your spending went to wants; it’s usually {usualSharePct}.',
    'هذا الشهر ذهب {wantSharePct} من إنفاقك إلى الرغبات؛ والمعتاد {usualSharePct}.',
  ],
  'ins.need_vs_want.action': [
    'ببین کدوم خواسته می‌تونه صبر کنه',
    'See which want can wait',
    'انظر أي رغبة يمكنها الانتظار',
  ],
  'ins.need_vs_want.tradeoff': [
    'یه خواسته می‌مونه برای ماه بعد.',
    'One want waits for next month.',
    'تنتظر إحدى الرغبات الشهر القادم.',
  ],
  'ins.spend.creeping': [
    'خرجِ «{category}» ماه‌به‌ماه بالا رفته و {growthPct} بیشتر شده؛ یعنی سالی {yearlyExtraRial} بیشتر.',
    'Spending on “{category}” has crept up by {growthPct}; that’s {yearlyExtraRial} more a year.',
    'ارتفع الإنفاق على «{category}» تدريجيًا بنسبة {growthPct}؛ أي {yearlyExtraRial} إضافية سنويًا.',
  ],
  'ins.spend.creeping.nominal': [
    'خرجِ «{category}» ماه‌به‌ماه {growthPct} بیشتر شده؛ یعنی ماهی {monthlyExtraRial} بیشتر.',
    'Spending on “{category}” has risen by {growthPct}; that’s {monthlyExtraRial} more a month.',
    'زاد الإنفاق على «{category}» بنسبة {growthPct}؛ أي {monthlyExtraRial} إضافية شهريًا.',
  ],
  'ins.spend.creeping.action': [
    'برای «{category}» یه سقف بذار',
    'Set a limit for “{category}”',
    'ضع حدًا لـ«{category}»',
  ],
  'ins.spend.creeping.tradeoff': [
    'بعضی وقت‌ها باید بهش نه بگی.',
    'You’ll have to say no to it now and then.',
    'عليك أن ترفضه أحيانًا.',
  ],
  'ins.spend.down': [
    'این ماه تا امروز {deltaRial} کمتر از معمولِ همین چند روز خرج کردی.',
    'This month so far you’ve spent {deltaRial} less than usual for these days.',
    'أنفقت هذا الشهر حتى اليوم {deltaRial} أقل من المعتاد في مثل هذه الأيام.',
  ],
  'ins.spend.down.action': [
    'همین {saveRial} رو پس‌انداز کن',
    'Put that {saveRial} into savings',
    'ضع هذه الـ{saveRial} في مدخراتك',
  ],
  'ins.spend.down.tradeoff': [
    'این پول دیگه دم دستت نیست.',
    'That money won’t be at hand any more.',
    'لن يبقى هذا المال في متناولك.',
  ],
  'ins.spend.outlier': [
    'خرید «{title}» ({amountRial}) حدود {ratio} برابر خریدهای معمولت در «{category}» بود.',
    'The “{title}” purchase ({amountRial}) was about {ratio}× your usual purchases in “{category}”.',
    'كان شراء «{title}» ({amountRial}) نحو {ratio}× مشترياتك المعتادة في «{category}».',
  ],
  'ins.spend.outlier.action': [
    'ببین درست ثبت شده یا نه',
    'Check that it was recorded correctly',
    'تأكد من أنه سُجّل بشكل صحيح',
  ],
  'ins.spend.outlier.tradeoff': [
    'اگه یه خریدِ تکی بوده، کاری لازم نیست.',
    'If it was a one-off, there’s nothing to do.',
    'إن كان شراءً لمرة واحدة، فلا شيء عليك فعله.',
  ],
  'ins.spend.payday_burst': [
    '{sharePct} از خرج ماهت توی سه روزِ اول بعد از حقوقه.',
    '{sharePct} of your month’s spending falls in the first three days after payday.',
    '{sharePct} من إنفاقك الشهري يقع في الأيام الثلاثة الأولى بعد الراتب.',
  ],
  'ins.spend.payday_burst.action': [
    '{moveRial} از این خریدها رو به وسط ماه ببر',
    'Move {moveRial} of it to the middle of the month',
    'انقل {moveRial} منها إلى منتصف الشهر',
  ],
  'ins.spend.payday_burst.tradeoff': [
    'چند خرید یه کم دیرتر انجام می‌شه.',
    'A few purchases happen a little later.',
    'تتأخر بعض المشتريات قليلًا.',
  ],
  'ins.spend.price_vs_volume': [
    'خرجِ {month} {nominalPct} بیشتر شد: {pricePct} به‌خاطر گرونی، {volumePct} چون بیشتر خریدی.',
    'Spending rose {nominalPct} in {month}: {pricePct} from higher prices, {volumePct} from buying more.',
    'ارتفع الإنفاق {nominalPct} في {month}: {pricePct} بسبب الغلاء و{volumePct} لأنك اشتريت أكثر.',
  ],
  'ins.spend.price_vs_volume.maybe': [
    'خرجِ {month} {nominalPct} بیشتر شد؛ احتمالاً بخشیش به‌خاطر گرونیه.',
    'Spending rose {nominalPct} in {month}; part of it is likely higher prices.',
    'ارتفع الإنفاق {nominalPct} في {month}؛ جزء منه على الأرجح بسبب الغلاء.',
  ],
  'ins.spend.price_vs_volume.prices': [
    'خرجِ {month} {nominalPct} بیشتر شد، فقط به‌خاطر گرونی؛ بیشتر نخریدی.',
    'Spending rose {nominalPct} in {month}, only because of higher prices; you didn’t buy more.',
    'ارتفع الإنفاق {nominalPct} في {month} بسبب الغلاء فقط؛ لم تشترِ أكثر.',
  ],
  'ins.spend.price_vs_volume.action': ['ببین کجا بیشتر خریدی', 'See where you bought more', 'انظر أين اشتريت أكثر'],
  'ins.spend.price_vs_volume.tradeoff': [
    'جلوی گرونی رو نمی‌شه گرفت؛ فقط مقدارش دست توئه.',
    'You can’t stop prices; only how much you buy.',
    'لا يمكنك إيقاف الغلاء، بل مقدار ما تشتري فقط.',
  ],
  'ins.spend.up': [
    'این ماه تا امروز {deltaRial} بیشتر از معمولِ همین چند روز خرج کردی؛ حدود {volumePct} واقعی و بقیه تورم. بیشترینش «{category}».',
    'This month so far you’ve spent {deltaRial} more than usual for these days; about {volumePct} is real, the rest is inflation. Mostly “{category}”.',
    'أنفقت هذا الشهر حتى اليوم {deltaRial} أكثر من المعتاد في مثل هذه الأيام؛ نحو {volumePct} حقيقي والباقي تضخم. أكثره «{category}».',
  ],
  'ins.spend.up.calm': [
    'این ماه {deltaRial} بیشتر خرج کردی، ولی تقریباً همه‌ش به‌خاطر گرونیه؛ عادیه.',
    'You spent {deltaRial} more this month, but almost all of it is due to price rises; that’s normal.',
    'أنفقت {deltaRial} أكثر هذا الشهر، لكن كله تقريبًا بسبب الغلاء؛ وهذا طبيعي.',
  ],
  'ins.spend.up.maybe': [
    'این ماه تا امروز {deltaRial} بیشتر از معمولِ همین چند روز خرج کردی؛ احتمالاً بخشیش تورمه. بیشترینش «{category}».',
    'This month so far you’ve spent {deltaRial} more than usual for these days; part of it is likely inflation. Mostly “{category}”.',
    'أنفقت هذا الشهر حتى اليوم {deltaRial} أكثر من المعتاد في مثل هذه الأيام؛ جزء منه على الأرجح تضخم. أكثره «{category}».',
  ],
  'ins.spend.up.nominal': [
    'این ماه تا امروز {deltaRial} بیشتر از معمولِ همین چند روز خرج کردی. بیشترینش «{category}».',
    'This month so far you’ve spent {deltaRial} more than usual for these days. Mostly “{category}”.',
    'أنفقت هذا الشهر حتى اليوم {deltaRial} أكثر من المعتاد في مثل هذه الأيام. أكثره «{category}».',
  ],
  'ins.spend.up.action': [
    'تا آخر ماه روزی حداکثر {dailyCapRial} خرج کن',
    'Spend at most {dailyCapRial} a day until the month ends',
    'أنفق {dailyCapRial} يوميًا على الأكثر حتى آخر الشهر',
  ],
  'ins.spend.up.tradeoff': [
    'چند خرید می‌مونه برای ماه بعد.',
    'A few purchases wait for next month.',
    'تنتظر بعض المشتريات الشهر القادم.',
  ],
  'ins.spend.weekend': [
    'پنجشنبه‌جمعه‌ها روزی حدود {weekendDayRial} خرج می‌کنی؛ {ratio} برابر روزهای دیگه.',
    'On Thursdays and Fridays you spend about {weekendDayRial} a day; {ratio}× other days.',
    'تنفق يومي الخميس والجمعة نحو {weekendDayRial} يوميًا؛ {ratio}× الأيام الأخرى.',
  ],
  'ins.spend.weekend.action': [
    'برای آخر هفته {capRial} سقف بذار',
    'Set a limit of {capRial} for the weekend',
    'ضع حدًا لعطلة الأسبوع: {capRial}',
  ],
  'ins.spend.weekend.tradeoff': ['یه تفریح کم‌خرج‌تر، همین.', 'A cheaper outing, that’s all.', 'نزهة أقل كلفة، لا أكثر.'],
  'ins.streak': [
    '{weeks} هفته‌ی پشتِ‌سرِهم زیر هدفت خرج کردی.',
    'You’ve spent under your target for {weeks} weeks in a row.',
    'أنفقت أقل من هدفك {weeks} أسابيع متتالية.',
  ],
  'ins.subs.duplicate_unused': [
    '{count} اشتراک داری که یا تکراری‌ان یا مدتیه استفاده نشدن ({titles})؛ سالی {yearlyRial}.',
    'You have {count} subscriptions that are either duplicates or unused for a while ({titles}); {yearlyRial} a year.',
    'لديك {count} اشتراكات مكررة أو غير مستخدمة منذ مدة ({titles})؛ {yearlyRial} سنويًا.',
  ],
  'ins.subs.duplicate_unused.action': [
    'اونی که لازم نداری رو لغو کن',
    'Cancel the ones you don’t need',
    'ألغِ ما لا تحتاجه',
  ],
  'ins.subs.duplicate_unused.tradeoff': [
    'هر وقت خواستی، می‌تونی دوباره بگیریشون.',
    'You can always subscribe again.',
    'يمكنك الاشتراك مجددًا متى شئت.',
  ],
  'ins.week.summary': [
    'این هفته {weekRial} خرج روزمره داشتی.',
    'Your everyday spending this week was {weekRial}.',
    'بلغ إنفاقك اليومي هذا الأسبوع {weekRial}.',
  ],
  'ins.week.summary.down': [
    'این هفته {weekRial} خرج روزمره داشتی؛ {deltaRial} کمتر از یه هفته‌ی معمول.',
    'Your everyday spending this week was {weekRial}; {deltaRial} less than a usual week.',
    'بلغ إنفاقك اليومي هذا الأسبوع {weekRial}؛ {deltaRial} أقل من أسبوع معتاد.',
  ],
  'ins.week.summary.up': [
    'این هفته {weekRial} خرج روزمره داشتی؛ {deltaRial} بیشتر از یه هفته‌ی معمول.',
    'Your everyday spending this week was {weekRial}; {deltaRial} more than a usual week.',
    'بلغ إنفاقك اليومي هذا الأسبوع {weekRial}؛ {deltaRial} أكثر من أسبوع معتاد.',
  ],
  'ins.week.summary.action': ['روایت هفته رو ببین', 'See the week’s story', 'اعرض قصة الأسبوع'],
} as const satisfies Sentences;
