// Of income, savings and what is owned.
import type { Sentences } from './sentences.ts';

/**
 * Covers the wording for income, savings, idle cash, net worth and inflation, with advice where
 * there is something to do. Many statements set a nominal figure against a real one, and have a
 * .maybe form that speaks of likelihood. Two pieces of advice are constants shared between related
 * insights, so changing one alters the text in both places. This one follows idle cash and the
 * erosion of idle money, and its "it" points back to the sum named there, so it needs such a
 * sentence before it.
 */
const invest = [
  'بخشیش رو جایی بذار که ارزشش حفظ بشه',
  'Put part of it where it keeps its value',
  'ضع جزءًا منه حيث يحافظ على قيمته',
] as const;
/**
 * Used as the action of both 'ins.savings.rate' and 'ins.wealth.build_rate'. It refers to nothing
 * said earlier and has no braces, so it can follow the good and the negative variants alike. `as
 * const` keeps the three texts as a fixed, read-only triple; a plain array would lose its known
 * length before the table is checked.
 */
const saveFirst = [
  'اول ماه، قبل از خرج، کنار بذار',
  'Save at the start of the month, before you spend',
  'ادخر أول الشهر قبل أن تنفق',
] as const;

/**
 * {realPct} speaks of purchasing power, which is a ratio and not a difference. A raise of 20%
 * under inflation of 35% gives 1.20 / 1.35, about 0.89, so the loss is near 11% and not 15%. A
 * raise of 50% under the same inflation gives about 1.11, a gain of 11%. The words "grew" and
 * "fell" carry the direction, so the value goes in without a minus.
 */
export const wealthSentences = {
  'ins.advice.outcome': [
    'پیشنهاد رو انجام دادی و {realisedRial} برات مونده.',
    'You acted on the suggestion and kept {realisedRial}.',
    'عملت بالاقتراح واحتفظت بـ{realisedRial}.',
  ],
  'ins.advice.outcome.partial': [
    'بخشی از پیشنهاد رو انجام دادی و {realisedRial} برات مونده.',
    'You acted on part of the suggestion and kept {realisedRial}.',
    'عملت بجزء من الاقتراح واحتفظت بـ{realisedRial}.',
  ],
  'ins.assets.concentration': [
    '{sharePct} از دارایی‌هات از یه نوعه ({type}).',
    '{sharePct} of your assets are of one type ({type}).',
    '{sharePct} من أصولك من نوع واحد ({type}).',
  ],
  'ins.assets.concentration.action': [
    'خرید بعدی رو از یه نوع دیگه انتخاب کن',
    'Make your next purchase a different type',
    'اختر لشرائك التالي نوعًا آخر',
  ],
  'ins.assets.concentration.tradeoff': [
    'اگه همین نوع بالا بره، سود کمتری می‌بری.',
    'If this type rises, you gain less.',
    'إن ارتفع هذا النوع فستربح أقل.',
  ],
  'ins.cash.idle': [
    'بعد از پول اضطراری و سررسیدها، {idleRial} بیکار مونده.',
    'After your emergency fund and payments due, {idleRial} is lying idle.',
    'بعد مال الطوارئ والاستحقاقات، يبقى {idleRial} راكدًا.',
  ],
  'ins.cash.idle.action': invest,
  'ins.cash.idle.debt.action': [
    'بخشی از آن را به «{firstTitle}» بده که سالانه حدود {firstAprPct} سود دارد',
    'Pay part of it towards “{firstTitle}”, which costs about {firstAprPct} a year',
    'ادفع جزءًا منه لـ«{firstTitle}» الذي يكلف نحو {firstAprPct} سنويًا',
  ],
  'ins.cash.idle.tradeoff': [
    'این پول دیگه فوری دم دستت نیست.',
    'That money won’t be at hand right away.',
    'لن يكون هذا المال في متناولك فورًا.',
  ],
  'ins.income.concentration': [
    '{sharePct} از درآمدت از یه جا میاد: «{topTitle}».',
    '{sharePct} of your income comes from one source: “{topTitle}”.',
    '{sharePct} من دخلك يأتي من مصدر واحد: «{topTitle}».',
  ],
  'ins.income.concentration.action': [
    'پول اضطراریت رو بزرگ‌تر نگه دار',
    'Keep a larger emergency fund',
    'احتفظ بمال طوارئ أكبر',
  ],
  'ins.income.concentration.tradeoff': [
    'پول بیشتری کنار می‌مونه و خرج نمی‌شه.',
    'More of your money stays put.',
    'يبقى جزء أكبر من مالك جانبًا.',
  ],
  'ins.income.real_raise.gain': [
    'حقوقت {raisePct} زیاد شد؛ قدرت خریدت حدود {realPct} بیشتر شده.',
    'Your salary rose {raisePct}; your purchasing power grew about {realPct}.',
    'ارتفع راتبك {raisePct}؛ وزادت قدرتك الشرائية نحو {realPct}.',
  ],
  'ins.income.real_raise.gain.maybe': [
    'حقوقت {raisePct} زیاد شد؛ احتمالاً بیشتر از تورم پارسال.',
    'Your salary rose {raisePct}; likely more than last year’s inflation.',
    'ارتفع راتبك {raisePct}؛ أكثر من تضخم العام الماضي على الأرجح.',
  ],
  'ins.income.real_raise.kept': [
    'حقوقت {raisePct} زیاد شد؛ همون‌قدر که قیمت‌ها بالا رفت.',
    'Your salary rose {raisePct}, just as much as prices did.',
    'ارتفع راتبك {raisePct}، بقدر ارتفاع الأسعار.',
  ],
  'ins.income.real_raise.kept.maybe': [
    'حقوقت {raisePct} زیاد شد؛ احتمالاً نزدیک تورم پارسال.',
    'Your salary rose {raisePct}; likely close to last year’s inflation.',
    'ارتفع راتبك {raisePct}؛ قريبًا من تضخم العام الماضي على الأرجح.',
  ],
  'ins.income.real_raise.loss': [
    'حقوقت {raisePct} زیاد شد ولی تورم پارسال {cpiPct} بود؛ یعنی قدرت خریدت حدود {realPct} کمتر شده.',
    'Your salary rose {raisePct} but inflation last year was {cpiPct}; your purchasing power fell about {realPct}.',
    'ارتفع راتبك {raisePct} لكن تضخم العام الماضي كان {cpiPct}؛ فانخفضت قدرتك الشرائية نحو {realPct}.',
  ],
  'ins.income.real_raise.loss.maybe': [
    'حقوقت {raisePct} زیاد شد؛ احتمالاً کمتر از تورم پارسال.',
    'Your salary rose {raisePct}; likely less than last year’s inflation.',
    'ارتفع راتبك {raisePct}؛ أقل من تضخم العام الماضي على الأرجح.',
  ],
  'ins.income.real_raise.action': [
    'قبل از عادت کردن، بخشیش رو پس‌انداز کن',
    'Save part of it before you get used to it',
    'ادخر جزءًا منه قبل أن تعتاد عليه',
  ],
  'ins.income.stability': [
    'درآمدت ماه‌به‌ماه بالا و پایین می‌ره؛ در ماه‌های کم‌درآمد حدود {p25Rial} بوده.',
    'Your income swings from month to month; in lean months it was about {p25Rial}.',
    'يتأرجح دخلك من شهر إلى شهر؛ وكان في الأشهر الضعيفة نحو {p25Rial}.',
  ],
  'ins.income.stability.action': [
    'خرج ماهت رو با {p25Rial} بچین',
    'Plan your months with {p25Rial}',
    'خطط لأشهرك بـ{p25Rial}',
  ],
  'ins.income.stability.tradeoff': [
    'در ماه‌های پُردرآمد هم ساده‌تر خرج می‌کنی.',
    'You live a little simpler in good months, too.',
    'تنفق ببساطة أكثر حتى في الأشهر الجيدة.',
  ],
  'ins.income.windfall': [
    'یه درآمد اضافه رسید: {amountRial}.',
    'An extra income arrived: {amountRial}.',
    'وصل دخل إضافي: {amountRial}.',
  ],
  'ins.income.windfall.action': [
    'پیشنهاد: {toEmergencyRial} صندوق اضطرار، {toDebtRial} بدهی گرون، {toGoalRial} هدف',
    'Suggested: {toEmergencyRial} to emergency fund, {toDebtRial} to expensive debt, {toGoalRial} to your goal',
    'مقترح: {toEmergencyRial} لصندوق الطوارئ، {toDebtRial} للدين الغالي، {toGoalRial} لهدفك',
  ],
  'ins.income.windfall.reserve.action': [
    'نصفش، یعنی {toEmergencyRial}، را برای روز مبادا نگه دار',
    'Keep half of it, {toEmergencyRial}, for a rainy day',
    'احتفظ بنصفه، {toEmergencyRial}، للطوارئ',
  ],
  'ins.income.windfall.debt.action': [
    'نصفش، یعنی {toDebtRial}، را به «{firstTitle}» بده',
    'Pay half of it, {toDebtRial}, towards “{firstTitle}”',
    'ادفع نصفه، {toDebtRial}، لـ«{firstTitle}»',
  ],
  'ins.income.windfall.goal.action': [
    'نصفش، یعنی {toGoalRial}، را برای «{onvan}» کنار بگذار',
    'Put half of it, {toGoalRial}, into “{onvan}”',
    'خصّص نصفه، {toGoalRial}، لـ«{onvan}»',
  ],
  'ins.income.windfall.tradeoff': [
    'این پول صرف خرج‌های روزمره نمی‌شه.',
    'It won’t go into everyday spending.',
    'لن يذهب إلى الإنفاق اليومي.',
  ],
  'ins.macro.inflation_vs_income.ahead': [
    'درآمدت در {months} ماه حدود {realPct} از تورم جلو زده.',
    'Over {months} months your income outpaced inflation by about {realPct}.',
    'خلال {months} أشهر تقدم دخلك على التضخم بنحو {realPct}.',
  ],
  'ins.macro.inflation_vs_income.ahead.maybe': [
    'درآمدت در {months} ماه احتمالاً از تورم جلو زده.',
    'Over {months} months your income likely outpaced inflation.',
    'خلال {months} أشهر تقدم دخلك على التضخم على الأرجح.',
  ],
  'ins.macro.inflation_vs_income.behind': [
    'درآمدت در {months} ماه {incomePct} بیشتر شده و قیمت‌ها {cpiPct}؛ قدرت خریدت حدود {realPct} کمتر شده.',
    'Over {months} months your income grew {incomePct} and prices {cpiPct}; your purchasing power fell about {realPct}.',
    'خلال {months} أشهر زاد دخلك {incomePct} والأسعار {cpiPct}؛ فانخفضت قدرتك الشرائية نحو {realPct}.',
  ],
  'ins.macro.inflation_vs_income.behind.maybe': [
    'درآمدت در {months} ماه {incomePct} بیشتر شده؛ احتمالاً کمتر از تورم.',
    'Over {months} months your income grew {incomePct}; likely less than inflation.',
    'خلال {months} أشهر زاد دخلك {incomePct}؛ أقل من التضخم على الأرجح.',
  ],
  'ins.macro.inflation_vs_income.flat': [
    'درآمدت در {months} ماه تقریباً ثابت مونده و تورم {cpiPct} بوده؛ قدرت خریدت حدود {realPct} کمتر شده.',
    'Your income stayed roughly flat over {months} months while inflation was {cpiPct}; your purchasing power fell about {realPct}.',
    'بقي دخلك ثابتًا تقريبًا خلال {months} أشهر والتضخم {cpiPct}؛ فانخفضت قدرتك الشرائية نحو {realPct}.',
  ],
  'ins.macro.inflation_vs_income.flat.maybe': [
    'درآمدت در {months} ماه تقریباً ثابت مونده؛ احتمالاً قدرت خریدت کم شده.',
    'Your income has stayed roughly flat over {months} months; your purchasing power likely fell.',
    'بقي دخلك ثابتًا تقريبًا خلال {months} أشهر؛ ولعل قدرتك الشرائية انخفضت.',
  ],
  'ins.networth.real.down': [
    'دارایی خالصت در {months} ماه {nominalPct} بیشتر شده، ولی با حساب تورم حدود {realPct} کمتر.',
    'Your net worth grew {nominalPct} over {months} months, but adjusted for inflation it’s down about {realPct}.',
    'زاد صافي ثروتك {nominalPct} خلال {months} أشهر، لكنه مع حساب التضخم أقل بنحو {realPct}.',
  ],
  'ins.networth.real.down.maybe': [
    'دارایی خالصت احتمالاً از تورم عقب مونده.',
    'Your net worth likely fell behind inflation.',
    'لعل صافي ثروتك تأخر عن التضخم.',
  ],
  'ins.networth.real.up': [
    'دارایی خالصت در {months} ماه حدود {realPct} بیشتر از تورم رشد کرده.',
    'Over {months} months your net worth grew about {realPct} more than inflation.',
    'خلال {months} أشهر نما صافي ثروتك نحو {realPct} أكثر من التضخم.',
  ],
  'ins.networth.real.up.maybe': [
    'دارایی خالصت در {months} ماه احتمالاً بیشتر از تورم رشد کرده.',
    'Over {months} months your net worth likely grew more than inflation.',
    'خلال {months} أشهر نما صافي ثروتك أكثر من التضخم على الأرجح.',
  ],
  'ins.receivables.overdue': [
    '{count} طلب داری که بیش از یه ماهه مونده؛ جمعاً {amountRial}.',
    '{count} people have owed you money for over a month: {amountRial}',
    'لك عند {count} أشخاص أموال منذ أكثر من شهر: {amountRial}',
  ],
  'ins.receivables.overdue.action': ['یه یادآوری دوستانه بفرست', 'Send a friendly reminder', 'أرسل تذكيرًا وديًا'],
  'ins.receivables.overdue.tradeoff': [
    'گفتنش شاید یه کم سخت باشه.',
    'It may feel a little awkward to ask.',
    'قد يكون السؤال محرجًا قليلًا.',
  ],
  'ins.savings.rate.good': [
    'در این چند ماه {nominalPct} از درآمدت رو نگه داشتی.',
    'Over these months, you’ve kept {nominalPct} of your income.',
    'احتفظت في هذه الأشهر بـ{nominalPct} من دخلك.',
  ],
  'ins.savings.rate.negative': [
    'در این چند ماه، خرجت از درآمدت بیشتر بوده (ماهی حدود {savingsRial}).',
    'Over these months, you’ve spent more than you earn (about {savingsRial} a month).',
    'في هذه الأشهر أنفقت أكثر مما تكسب (نحو {savingsRial} شهريًا).',
  ],
  'ins.savings.rate.real_negative': [
    '{nominalPct} از درآمدت رو نگه داشتی، ولی تورم بیشتر از این خورده.',
    'You kept {nominalPct} of your income, but inflation ate more than that.',
    'احتفظت بـ{nominalPct} من دخلك، لكن التضخم أكل أكثر من ذلك.',
  ],
  'ins.savings.rate.real_negative.maybe': [
    '{nominalPct} از درآمدت رو نگه داشتی؛ احتمالاً تورم بیشتر از این خورده.',
    'You kept {nominalPct} of your income; inflation likely ate more than that.',
    'احتفظت بـ{nominalPct} من دخلك؛ ولعل التضخم أكل أكثر من ذلك.',
  ],
  'ins.savings.rate.action': saveFirst,
  'ins.savings.rate.tradeoff': [
    'برای خرجِ ماه کمتر می‌مونه.',
    'Less is left for the month’s spending.',
    'يبقى أقل لإنفاق الشهر.',
  ],
  'ins.wealth.build_rate.good': [
    'ماهی {ratePct} از درآمدت به دارایی‌هات اضافه می‌شه.',
    'Each month {ratePct} of your income is added to your assets.',
    'يضاف كل شهر {ratePct} من دخلك إلى أصولك.',
  ],
  'ins.wealth.build_rate.negative': [
    'این چند ماه از دارایی‌هات کم شده.',
    'Your assets have shrunk over these months.',
    'نقصت أصولك في هذه الأشهر.',
  ],
  'ins.wealth.build_rate.action': saveFirst,
  'ins.wealth.rial_erosion': [
    'تورم ماهی حدود {lossRial} از ارزش پول بیکارت ({idleRial}) کم می‌کنه.',
    'Inflation erodes about {lossRial} a month from the value of your idle money ({idleRial}).',
    'يأكل التضخم نحو {lossRial} شهريًا من قيمة مالك الراكد ({idleRial}).',
  ],
  'ins.wealth.rial_erosion.maybe': [
    'تورم احتمالاً ماهی حدود {lossRial} از ارزش پول بیکارت کم می‌کنه.',
    'Inflation likely erodes about {lossRial} a month from the value of your idle money.',
    'يأكل التضخم على الأرجح نحو {lossRial} شهريًا من قيمة مالك الراكد.',
  ],
  'ins.wealth.rial_erosion.action': invest,
  'ins.wealth.rial_erosion.tradeoff': [
    'ارزش دارایی‌ها بالا و پایین می‌ره.',
    'The value of assets goes up and down.',
    'قيمة الأصول ترتفع وتنخفض.',
  ],
} as const satisfies Sentences;
