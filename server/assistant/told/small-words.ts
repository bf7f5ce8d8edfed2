// The words beside a time, a sum, an account or a person that tell nothing new: "نه، … بود فکر کنم", "no, make that …".
const list = (words: string) => words.replaceAll(' ', '|').replaceAll('_', '\\s+');

const no =
  "ن وای ثبت_نکن ثبتش_نکن ولش_کن بی‌خیال scrap_that_one scrap_that forget_that_one forget_it that_one never_mind لا_تسجل لا_تكتب(?:ها|ه)? عوف(?:ها|ه) انسا?(?:ها|ه|ى) اشتباه_عرض_کردم i’m_sorry i'm_sorry i_am_sorry عه اه ای وای خب آخ پوزش_می‌خواهم عذر_می‌خواهم معذرت_می‌خواهم معذرت_میخوام نه نخیر na nah ah oh ببخشید ببخش اشتباه_شد اشتباه_گفتم اصلاح تصحیح_می‌کنم تصحیح وایسا صبر_کن no not sorry(?:_(?:love|dear|darling|honey|babe|mate))? oops wait hang_on hold_on my_mistake my_bad correction لا لأ لاء مو مش بل عفوا عفوًا عفواً آسف[ةه]?(?:_(?:حبيب|عزيز)ت?ي)? استنى استني لحظة غلطت غلطان غلطانة تصحيح";
/** Beside a time, a sum, an account or a person they tell nothing new, on whichever side of it they stand. */
const small = {
  fa: 'اونو اون_رو اینو این_رو از با به تو توی تا برای برا واسه مال بابت تاریخش تاریخ_پرداخت تاریخ_خرید تاریخ موعدش سررسیدش مبلغش مبلغ پولش حدود بذارش بذار بزنش بزن بکنش بکن بنویس بندازش بنداز کن همش همه‌ش همه‌اش زدیم دادیم کشیدیم ریختیم ریختن ریخت قرار_شد_بده قرار_شد واریز_شد واریز_کرد واریز_کردن پرداخت_کردم پرداخت_کردیم پرداخت_شد پرداخت_گردید پرداخت_شده_است کم_شده? حساب_کردم حساب_کردیم حساب_کرد بود بودم بوده شد است هست (?:داد|کشید|زد|ریخت|خرید|گرفت)مش? داد کشید رفت اومد خریده خریدیم گرفتیم رفتم رفتیم پس_میده میده رو را هم که لطفا لطفاً عدد دونه کیلو گرم جلسه نفر نفره نفری بودیم راستی راستش البته باشه باشد بهتره فکر_کنم فکر_میکنم فکر_می‌کنم به_نظرم گمونم انگار یعنی منظورم در_واقع دقیقش دقیقا دقیقاً',
  en: "the a actually make_it make_that change_it_to it_was that_was it_is it’s it's i_mean i_meant the_amount amount the_payment_date the_date_of_payment payment_date the_date date should_be should_read was is due from with by into onto in to on off at(?!\\s\\d\\d?(?!\\d)) for i_paid they_took paid_it paid put_it sessions come_to_think_of_it of_them btw by_the_way mb lol please instead sorry think i_think i_guess i_believe pretty_sure well yeah closer_to more_like rather would_be_better is_better better",
  ar: 'جان چان ذلك هذا هاي هي دي ده من على عن إلى الى في ب و?كان(?:ت|وا|و)? دفعتها دفعته دفعت كلها كله خل[يّ]?ي?(?:ها|ه|هم|هن) اجعلها اجعله المبلغ السعر تاريخ_الدفع التاريخ الموعد قصدي أقصد سيعيدها سيعيده سيرجعها يرجعها يرجعه سأعيدها سأعيده دخلها دخله سجلها سجله حطها حطه ضعها طلع(?:ت|وا|و)? حصص جلسات منهم بس فقط لو_سمحت من_فضلك آسف أظن أعتقد والله يمكن أو بالأصح بالأحرى الأحسن أحسن',
};
/** "نه میلیون" is nine, and "ده تومن" ten. */
const counts = '(?!(?:نه|ده)\\s(?:هزار|میلیون|میلیارد|تومن|تومان))';
const besides = Object.values(small).join(' ');
const opening = new RegExp(`^${counts}(?:${list(`${no} ${besides}`)})(?=[\\s،,.:])[\\s،,.:]+`, 'iu');
const closing = new RegExp(`[\\s،,.]+(?:${list(besides)})[\\s.!]*$`, 'iu');
export const denying = `^${counts}(?:(?:${list(no)})(?=[\\s،,.:])[\\s،,.]*)`;
export const denies = new RegExp(denying, 'iu');
/** "نه" alone is no nine. */
export const isNo = (said: string): boolean => denies.test(`${said} `);
const onlyNo = new RegExp(`^(?:${list(no)})$`, 'iu');
const onlySmall = new RegExp(`^(?:${list(besides)})$`, 'iu');

/** Without all that only links it to what was said before. */
export function bare(text: string): string {
  if (onlyNo.test(text)) return text;
  const less = text
    .trim()
    .replace(/[.!]+$/, '')
    .replace(opening, '')
    .replace(closing, '');
  return less === text ? text : bare(less);
}

/** "خليها", "بهتره" */
export const isOnlySmall = (said: string): boolean => onlyNo.test(bare(said)) || onlySmall.test(bare(said));

/** "سبزی رو نقد دادم، چون کارتخونش قطع بود": why it was so puts nothing right. */
export const withoutReason = (text: string): string =>
  text.replace(/[،,]?\s(?:چون|because(?! of)|ل[أا]ن\p{L}*|عشان|علشان)\s.*$/iu, '');
