// Of the money on the accounts, and what is due from it.
import type { Sentences } from './sentences.ts';

/**
 * Each entry is Persian, English, Arabic, in that order, as `insightSentence` picks by position.
 * `ParamsOf` takes the parameter names from the English text, so a placeholder used only in
 * another language escapes the type check. All three texts are filled before one is chosen, so a
 * missing value there silences the sentence in every language. The end of a name sets its format:
 * `shortRial` is written as money, `sharePct` as a percentage, `runOutDate` as a day. English
 * nouns stay plural here; `withEnglishCounts` turns "1 cheques" into "1 cheque". `as const` keeps
 * the texts literal, which the name extraction needs.
 */
export const cashSentences = {
  'ins.account.stale': [
    'حساب «{accountName}» {days} روزه تراکنشی نداشته؛ موجودیش ممکنه به‌روز نباشه.',
    'Account “{accountName}” has had no transactions for {days} days; its balance may be out of date.',
    'لم تُسجَّل أي معاملة في حساب «{accountName}» منذ {days} أيام؛ قد لا يكون رصيده محدّثًا.',
  ],
  'ins.account.stale.action': ['موجودی رو به‌روز کن', 'Update the balance', 'حدّث الرصيد'],
  'ins.balance.drift.less': [
    'طبق پیامک بانک، موجودی «{accountName}» {driftRial} کمتر از حساب وارنوه؛ احتمالاً یه خرج جا افتاده.',
    'Your bank SMS says “{accountName}” has {driftRial} less than Varnu shows; an expense was probably missed.',
    'بحسب رسالة البنك، رصيد «{accountName}» أقل بـ{driftRial} مما يعرضه وارنو؛ ربما فات تسجيل مصروف.',
  ],
  'ins.balance.drift.more': [
    'طبق پیامک بانک، موجودی «{accountName}» {driftRial} بیشتر از حساب وارنوه؛ احتمالاً یه درآمد جا افتاده.',
    'Your bank SMS says “{accountName}” has {driftRial} more than Varnu shows; an income was probably missed.',
    'بحسب رسالة البنك، رصيد «{accountName}» أكثر بـ{driftRial} مما يعرضه وارنو؛ ربما فات تسجيل دخل.',
  ],
  'ins.balance.drift.twice': [
    'انگار {driftRial} در «{accountName}» دوبار ثبت شده است؛ بانک فقط یکی از آن‌ها را می‌شناسد.',
    '{driftRial} seems to be recorded twice in “{accountName}”; the bank knows only one of the two.',
    'يبدو أن {driftRial} سُجّلت مرتين في «{accountName}»؛ والبنك لا يعرف إلا واحدة منهما.',
  ],
  'ins.balance.drift.twice.action': ['یکی از آن دو را پاک کن', 'Delete one of the two', 'احذف إحداهما'],
  'ins.balance.drift.action': [
    'تراکنش جاافتاده رو ثبت کن یا موجودی رو اصلاح کن',
    'Add the missing transaction or fix the balance',
    'سجّل المعاملة الناقصة أو صحّح الرصيد',
  ],
  'ins.c2c.unlabelled': [
    '{count} کارت‌به‌کارت به «{destination}» زدی ({totalRial}).',
    'You made {count} card-to-card transfers to “{destination}” ({totalRial}).',
    'أجريت {count} تحويلات بالبطاقة إلى «{destination}» ({totalRial}).',
  ],
  'ins.c2c.unlabelled.action': [
    'این‌ها به حساب خودت بود، خرج بود یا دنگ؟',
    'Were these to your own account, spending, or shared costs?',
    'هل كانت إلى حسابك، أم مصروفًا، أم تكاليف مشتركة؟',
  ],
  'ins.c2c.unlabelled.tradeoff': ['فقط یه بار می‌پرسیم.', 'We’ll only ask this once.', 'نسأل عن هذا مرة واحدة فقط.'],
  'ins.cash.critical_day': [
    'با این روند، تا {date} حدود {shortRial} کم می‌آری.',
    'At this rate, you’ll be about {shortRial} short by {date}.',
    'بهذا المعدل، سينقصك نحو {shortRial} بحلول {date}.',
  ],
  'ins.cash.critical_day.action': [
    'تا {date} {shortRial} جور کن',
    'Have {shortRial} ready by {date}',
    'جهّز {shortRial} بحلول {date}',
  ],
  'ins.cash.critical_day.tradeoff': [
    'شاید لازم باشه یه خرج رو عقب بندازی.',
    'You may have to put off an expense.',
    'قد تضطر إلى تأجيل مصروف.',
  ],
  'ins.cash.runway': [
    'با این روند، پولت حدود {runwayDays} روز دیگه تموم می‌شه؛ یعنی {runOutDate}، قبل از رسیدن درآمد بعدی.',
    'At this rate, your money runs out in about {runwayDays} days — around {runOutDate}, before your next income.',
    'بهذا المعدل، ينفد مالك بعد نحو {runwayDays} أيام، أي حوالي {runOutDate}، قبل وصول دخلك التالي.',
  ],
  'ins.cash.runway.no_income': [
    'با این روند، پول نقدت حدود {runwayDays} روز کفاف می‌ده.',
    'At this rate, your cash covers about {runwayDays} more days.',
    'بهذا المعدل، يكفي مالك نحو {runwayDays} أيام أخرى.',
  ],
  'ins.cash.runway.action': [
    'روزی حداکثر {dailyCapRial} خرج کن تا درآمد بعدی',
    'Spend at most {dailyCapRial} a day until your next income',
    'أنفق {dailyCapRial} يوميًا على الأكثر حتى دخلك التالي',
  ],
  'ins.cash.runway.tradeoff': [
    'چند روز باید سخت‌تر بگیری.',
    'A few days will need to be tighter.',
    'ستحتاج إلى تقليل إنفاقك بضعة أيام.',
  ],
  'ins.cash.short': [
    'احتمالاً تا {horizonDate} حدود {shortRial} کم می‌آری (بازه‌ی محتمل: بدترین حالت {worstRial}).',
    'You’ll likely be short about {shortRial} by {horizonDate} (worst case up to {worstRial}).',
    'من المرجح أن ينقصك نحو {shortRial} بحلول {horizonDate} (في أسوأ الأحوال {worstRial}).',
  ],
  'ins.cash.short.possible': [
    'بیشترِ احتمال اینه که تا {horizonDate} کم نیاری، ولی در بدترین حالت تا {shortRial} کم میاد.',
    'Most likely you won’t be short by {horizonDate}, but in the worst case it could reach {shortRial}.',
    'على الأرجح لن ينقصك شيء حتى {horizonDate}، لكن في أسوأ الأحوال قد يصل النقص إلى {shortRial}.',
  ],
  'ins.cash.short.action': [
    'روزی حداکثر {dailyCapRial} خرج کن',
    'Spend at most {dailyCapRial} a day',
    'أنفق {dailyCapRial} يوميًا على الأكثر',
  ],
  'ins.cash.short.tradeoff': [
    'چند خرجِ کوچیک عقب می‌افته.',
    'A few small expenses will have to wait.',
    'ستتأجل بعض المصاريف الصغيرة.',
  ],
  'ins.cash.wrong_account': [
    'حساب «{accountName}» تا {date} {shortRial} کم داره، ولی حساب‌های دیگه‌ت پول دارن.',
    'Account “{accountName}” will be {shortRial} short by {date}, though your other accounts have money.',
    'سينقص حساب «{accountName}» {shortRial} بحلول {date}، مع أن في حساباتك الأخرى مالًا.',
  ],
  'ins.cash.wrong_account.action': [
    'تا {date} {shortRial} به «{accountName}» منتقل کن',
    'Move {shortRial} to “{accountName}” by {date}',
    'حوّل {shortRial} إلى «{accountName}» بحلول {date}',
  ],
  'ins.cash.wrong_account.tradeoff': [
    'همون‌قدر از حساب دیگه‌ت کم می‌شه.',
    'Your other account will have that much less.',
    'سينقص حسابك الآخر بالمقدار نفسه.',
  ],
  'ins.cheque.incoming': [
    'تا یه هفته‌ی دیگه {count} چک دریافتی داری، جمعاً {amountRial}؛ اولیش {date}.',
    'You’ll receive {count} cheques within a week, {amountRial} in total; the first on {date}.',
    'تستحق خلال أسبوع {count} شيكات واردة بمجموع {amountRial}؛ أولها في {date}.',
  ],
  'ins.cheque.incoming.action': [
    'چک رو سر موعد به بانک ببر',
    'Take the cheque to the bank on its day',
    'قدّم الشيك إلى البنك في موعده',
  ],
  'ins.cheque.incoming.tradeoff': [
    'تا پاس نشده، روش حساب نکن.',
    'Don’t count on it until it has cleared.',
    'لا تعتمد عليه حتى يُصرف.',
  ],
  'ins.cheque.stress_scenario': [
    'اگه چک‌های دریافتیت ({count} تا) پاس نشن، {date} حدود {shortRial} کم می‌آری.',
    'If your incoming cheques ({count}) bounce, you’ll be short about {shortRial} by {date}.',
    'إذا ارتدّت شيكاتك الواردة ({count})، فسينقصك نحو {shortRial} بحلول {date}.',
  ],
  'ins.cheque.stress_scenario.action': [
    'از صاحب چک بپرس حسابش پُره یا نه',
    'Ask whoever wrote it whether it is covered',
    'اسأل صاحب الشيك هل له رصيد يغطيه',
  ],
  'ins.cheque.stress_scenario.tradeoff': [
    'یه تماس کوتاه، به‌جای یه غافلگیری.',
    'A short call instead of a surprise.',
    'اتصال قصير بدل المفاجأة.',
  ],
  'ins.dues.concentration': [
    '{sharePct} از سررسیدهای ماه آینده ({windowRial}) توی یه هفته از {date} جمع شده.',
    '{sharePct} of next month’s payments ({windowRial}) fall within one week starting {date}.',
    '{sharePct} من استحقاقات الشهر القادم ({windowRial}) تتجمع في أسبوع واحد يبدأ في {date}.',
  ],
  'ins.dues.concentration.action': [
    'تا {date} {windowRial} کنار بذار',
    'Set {windowRial} aside by {date}',
    'ضع {windowRial} جانبًا بحلول {date}',
  ],
  'ins.dues.concentration.tradeoff': [
    'تا اون هفته، پول کمتری دم دستته.',
    'Less money at hand until that week.',
    'مال أقل في متناولك حتى ذلك الأسبوع.',
  ],
  'ins.salary.arrived': [
    'حقوقت ({amountRial}) رسید؛ خرج معمولت تا حقوق بعدی رو پوشش می‌ده.',
    'Your salary ({amountRial}) arrived. It covers your usual spending until the next payday.',
    'وصل راتبك ({amountRial})؛ وهو يغطي إنفاقك المعتاد حتى الراتب التالي.',
  ],
  'ins.salary.arrived.basic': [
    'حقوقت ({amountRial}) رسید.',
    'Your salary ({amountRial}) arrived.',
    'وصل راتبك ({amountRial}).',
  ],
  'ins.salary.arrived.tight': [
    'حقوقت ({amountRial}) رسید. با خرج معمولت ممکنه تا حقوق بعدی کم بیاری.',
    'Your salary ({amountRial}) arrived. At your usual spending, you might be short before the next payday.',
    'وصل راتبك ({amountRial}). بإنفاقك المعتاد قد ينقصك مال قبل الراتب التالي.',
  ],
  'ins.salary.arrived.action': [
    'همین حالا {setAsideRial} کنار بذار',
    'Set {setAsideRial} aside right away',
    'ضع {setAsideRial} جانبًا الآن',
  ],
  'ins.salary.arrived.tradeoff': [
    'این پول تا آخر ماه دم دستت نیست.',
    'That money won’t be at hand until the month ends.',
    'لن يكون هذا المال في متناولك حتى آخر الشهر.',
  ],
  'ins.tx.duplicate': [
    '«{title}» ({amountRial}) برای {date} دو بار ثبت شده.',
    '“{title}” ({amountRial}) was recorded twice for {date}.',
    'سُجّلت «{title}» ({amountRial}) مرتين ليوم {date}.',
  ],
  'ins.tx.duplicate.action': ['یکیش تکراریه؟', 'Is one of these a duplicate?', 'هل إحداهما مكررة؟'],
} as const satisfies Sentences;
