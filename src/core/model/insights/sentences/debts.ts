// Of what is paid off, and what will have to be paid one day.
import type { Sentences } from './sentences.ts';

/**
 * Supplies the wording for insights about installments, yearly bills, debt load, rent and costly
 * months, as plain data with no logic. Each key names an insight and holds its text in Persian,
 * English and Arabic, in that order. A key may go on with a variant such as .ok or .maybe, while
 * .action holds the advice and .tradeoff what following it costs. Variants have no .action or
 * .tradeoff of their own here, so one pair has to read well after each variant of its insight.
 */
export const debtSentences = {
  'ins.aghsat.affordability': [
    'با این قسط جدید ({proposedRial})، سهم بدهی از درآمدت می‌رسه به {dsrAfterPct}.',
    'With this new installment ({proposedRial}), your debt share of income reaches {dsrAfterPct}.',
    'مع هذا القسط الجديد ({proposedRial})، تصل حصة الديون من دخلك إلى {dsrAfterPct}.',
  ],
  'ins.aghsat.affordability.ok': [
    'این قسط ({proposedRial}) جا می‌شه؛ سهم بدهی از درآمدت می‌شه {dsrAfterPct}.',
    'This installment ({proposedRial}) fits; your debt share of income becomes {dsrAfterPct}.',
    'هذا القسط ({proposedRial}) مناسب؛ تصبح حصة الديون من دخلك {dsrAfterPct}.',
  ],
  'ins.aghsat.affordability.action': [
    'قسط ماهانه تا {maxAffordableRial} راحت‌تر جا می‌شه',
    'A monthly installment up to {maxAffordableRial} fits more comfortably',
    'قسط شهري حتى {maxAffordableRial} أنسب لك',
  ],
  'ins.aghsat.affordability.tradeoff': [
    'هر قسط جدید، جای پس‌انداز ماهانه رو می‌گیره.',
    'Every new installment takes the place of monthly savings.',
    'كل قسط جديد يأخذ مكان الادخار الشهري.',
  ],
  'ins.annual.upcoming': [
    '«{title}» معمولاً حدود {date} می‌رسه؛ پارسال {expectedRial} بود.',
    '“{title}” usually arrives around {date}; last year it was {expectedRial}.',
    'يحل «{title}» عادة حوالي {date}؛ وكان العام الماضي {expectedRial}.',
  ],
  'ins.annual.upcoming.action': [
    'ماهی {sinkingRial} براش کنار بذار',
    'Set aside {sinkingRial} a month for it',
    'ضع له {sinkingRial} جانبًا كل شهر',
  ],
  'ins.annual.upcoming.tradeoff': [
    'هر ماه یه کم کمتر، به‌جای یه ماهِ سنگین.',
    'A little less each month instead of one heavy month.',
    'أقل قليلًا كل شهر بدل شهر ثقيل واحد.',
  ],
  'ins.debt.dsr': [
    '{dsrPct} از درآمد ماهانه‌ت صرف قسط و اجاره و پرداخت‌های ثابت می‌شه.',
    '{dsrPct} of your monthly income goes to installments, rent and other regular payments.',
    '{dsrPct} من دخلك الشهري يذهب إلى الأقساط والإيجار والدفعات الثابتة.',
  ],
  'ins.debt.dsr.action': [
    'برای رسیدن به ۳۰٪، ماهی {reduceRial} از تعهدها کم کن',
    'Cut {reduceRial} a month from your fixed payments to reach 30%',
    'خفّض التزاماتك {reduceRial} شهريًا لتصل إلى 30٪',
  ],
  'ins.debt.dsr.tradeoff': [
    'شاید لازم باشه یه قسط رو زودتر تسویه کنی.',
    'You may have to pay off one plan early.',
    'قد تحتاج إلى تسوية أحد الأقساط مبكرًا.',
  ],
  'ins.debt.hidden_apr': [
    'قسط «{title}» حدود {aprPct} سود سالانه داره؛ یعنی {costRial} بیشتر از قیمت نقد.',
    'The “{title}” installment carries about {aprPct} annual interest, {costRial} more than paying cash.',
    'يحمل قسط «{title}» فائدة سنوية نحو {aprPct}، أي {costRial} أكثر من السعر النقدي.',
  ],
  'ins.debt.hidden_apr.below_cpi': [
    'قسط «{title}» حدود {aprPct} سود سالانه داره که از تورم ({cpiPct}) کمتره.',
    'The “{title}” installment carries about {aprPct} annual interest, which is below inflation ({cpiPct}).',
    'يحمل قسط «{title}» فائدة سنوية نحو {aprPct}، وهي أقل من التضخم ({cpiPct}).',
  ],
  'ins.debt.hidden_apr.action': [
    'ببین تسویه‌ی زودتر به‌صرفه‌ست یا نه',
    'See whether settling early pays off',
    'انظر هل التسوية المبكرة أوفر',
  ],
  'ins.debt.hidden_apr.tradeoff': [
    'تسویه‌ی زودتر، پولِ نقدت رو کم می‌کنه.',
    'Settling early leaves you less cash.',
    'التسوية المبكرة تقلل نقدك.',
  ],
  'ins.debt.payoff_order': [
    'گرون‌ترین بدهیت «{firstTitle}» با حدود {firstAprPct} سود سالانه‌ست.',
    'Your most expensive debt is “{firstTitle}”, at about {firstAprPct} annual interest.',
    'أغلى ديونك «{firstTitle}» بفائدة سنوية نحو {firstAprPct}.',
  ],
  'ins.debt.payoff_order.action': [
    'اول «{firstTitle}» رو تسویه کن؛ {savedRial} سود کمتر می‌دی',
    'Pay off “{firstTitle}” first and save {savedRial} in interest',
    'سدّد «{firstTitle}» أولًا ووفّر {savedRial} من الفائدة',
  ],
  'ins.debt.payoff_order.tradeoff': [
    'بدهی‌های دیگه یه کم دیرتر تموم می‌شن.',
    'Your other debts will end a little later.',
    'ستنتهي ديونك الأخرى متأخرة قليلًا.',
  ],
  'ins.installments.ending': [
    'قسط «{title}» داره تموم می‌شه؛ از ماه بعد {freedRial} آزاد می‌شه.',
    'The “{title}” installment is ending; {freedRial} frees up starting next month.',
    'قسط «{title}» يوشك على الانتهاء؛ يتحرر {freedRial} من الشهر القادم.',
  ],
  'ins.installments.ending.action': [
    'از همون ماه، این پول رو پس‌انداز کن',
    'Save that money from then on',
    'ادخر هذا المال من ذلك الشهر',
  ],
  'ins.installments.ending.tradeoff': [
    'خرج ماهانه‌ت همین‌قدر می‌مونه.',
    'Your monthly spending stays as it is.',
    'يبقى إنفاقك الشهري كما هو.',
  ],
  'ins.rent.anniversary': [
    'تمدید اجاره‌ت نزدیکه ({date}). احتمالاً اجاره‌ی جدید حدود {expectedRial} می‌شه.',
    'Your rent renewal is coming up ({date}). The new rent will likely be about {expectedRial}.',
    'يقترب تجديد إيجارك ({date}). سيكون الإيجار الجديد على الأرجح نحو {expectedRial}.',
  ],
  'ins.rent.anniversary.maybe': [
    'تمدید اجاره‌ت نزدیکه ({date}). احتمالاً اجاره حدود {increasePct} بیشتر می‌شه.',
    'Your rent renewal is coming up ({date}). Rent will likely rise by about {increasePct}.',
    'يقترب تجديد إيجارك ({date}). سيرتفع الإيجار على الأرجح نحو {increasePct}.',
  ],
  'ins.rent.anniversary.date': [
    'تمدید اجاره‌ات نزدیک است ({date}).',
    'Your rent renewal is coming up ({date}).',
    'يقترب تجديد إيجارك ({date}).',
  ],
  'ins.rent.anniversary.action': [
    'از حالا ماهی {increaseRial} بیشتر در نظر بگیر',
    'Plan for {increaseRial} more a month from now on',
    'احسب {increaseRial} إضافية شهريًا من الآن',
  ],
  'ins.rent.anniversary.tradeoff': [
    'همون‌قدر از خرج‌های دیگه کم می‌شه.',
    'That much less for everything else.',
    'ينقص ما يبقى لغيره بالمقدار نفسه.',
  ],
  'ins.season.upcoming': [
    'معمولاً {month} حدود {factorPct} بیشتر از یه ماه عادی خرج داری (حدود {extraRial}).',
    'You usually spend about {factorPct} more than a normal month in {month} (about {extraRial}).',
    'تنفق عادة في {month} نحو {factorPct} أكثر من شهر عادي (نحو {extraRial}).',
  ],
  'ins.season.upcoming.action': [
    'از حالا {extraRial} براش کنار بذار',
    'Start setting {extraRial} aside for it',
    'ابدأ بوضع {extraRial} جانبًا له',
  ],
  'ins.season.upcoming.tradeoff': [
    'این ماه یه کم کمتر خرج می‌کنی.',
    'You’ll spend a little less this month.',
    'ستنفق أقل قليلًا هذا الشهر.',
  ],
} as const satisfies Sentences;
