// Words that several screens of installments use.
import type { AghsatPressureLevel } from '#core/model/enums/installments.ts';
import { formatPercent } from '#core/model/format.ts';
import { isReceivable } from '#core/model/installments/plan.ts';
import { type InstallmentPressure, pressureLevelOf, pressureShareOf } from '#core/model/installments/pressure.ts';
import type { AppLanguage, Texts, TextTriple } from '#core/model/language.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import { words } from '#core/model/words.ts';
import type { SegmentOption } from '#core/ui/fields/segmented-filter.tsx';
import type { Party } from './plan-form.ts';

/**
 * Each text is a function of t and not a constant, so the language is settled when it is called.
 * The order is Persian, English, Arabic throughout; swapped arguments are all strings and would
 * still compile.
 */
export const installmentsTitle = (t: Texts) => t('اقساط', 'Installments', 'الأقساط');

/** A record without a currency is in rials. */
export const currencyOf = (plan: Pick<Aghsat, 'currencyId'>) => plan.currencyId || rialCurrencyId;

/**
 * The keys are the values that tarafNoe holds and guessCounterparty returns, so a guess can select
 * an option directly. Only the labels may change freely.
 */
export const parties = (t: Texts): readonly SegmentOption<Party>[] => [
  { key: 'banki', icon: 'account_balance', label: t('بانک', 'Bank', 'بنك') },
  { key: 'shakhs', icon: 'person', label: t('شخص', 'Person', 'شخص') },
  { key: 'store', icon: 'storefront', label: t('فروشگاه', 'Store', 'متجر') },
];

/**
 * The direction of the money decides: for a plan that is owed to the user the same step is a
 * receipt and not a payment.
 */
export const payText = (t: Texts, plan: Aghsat) =>
  isReceivable(plan)
    ? t('ثبت دریافت', 'Record receipt', 'تسجيل استلام')
    : t('ثبت پرداخت', 'Record payment', 'تسجيل دفعة');

export const countText = (t: Texts) => t('تعداد اقساط', 'Number of installments', 'عدد الأقساط');
export const totalText = (t: Texts) => t('مبلغ کل', 'Total amount', 'المبلغ الكلي');
/**
 * The shared words are kept as triples in the same order of languages, hence the spread.
 */
export const bankAccountText = (t: Texts) => t(...words.bankAccount);
export const eachText = (t: Texts) => t('مبلغ هر قسط', 'Amount per installment', 'مبلغ كل قسط');
export const intervalText = (t: Texts) => t('فاصله‌ی روزها', 'Day interval', 'الفاصل بالأيام');
/**
 * The bare word without a number; the English one is plural.
 */
export const installmentUnit = (t: Texts) => t('قسط', 'installments', 'قسط');

/**
 * Taken from the shared words, so a change there shows here too.
 */
export const untitledText = (t: Texts) => t(...words.untitled);
export const noDateText = (t: Texts) => t('تعیین‌نشده', 'Not set', 'غير محدد');
export const settledText = (t: Texts) => t('تسویه‌شده', 'Settled', 'مُسوّى');
export const monthlyText = (t: Texts) => t('قسطِ ماهانه', 'Monthly installment', 'القسط الشهري');
export const nextDueText = (t: Texts) => t('سررسید بعدی', 'Next due date', 'الاستحقاق التالي');
export const suggestedText = (t: Texts) => t('✦ پیشنهاد وارنو', '✦ Varnu’s pick', '✦ اقتراح وارنو');

/** How long until a day, or since it. */
export function daysText(t: Texts, days: number): string {
  // Zero is neither left nor overdue and has to go first, or it would fall into the overdue branch
  // as "0 days overdue". Below it the sign picks the text and is dropped from the number: -3 gives
  // "3 days overdue". Only English has a form of its own for 1 and -1. The count is put in as it
  // is, so whole days are expected.
  if (days === 0) return t(...words.today);
  return days > 0
    ? t(`${days} روز مانده`, days === 1 ? '1 day left' : `${days} days left`, `بقي ${days} يوم`)
    : t(`${-days} روز تأخیر`, days === -1 ? '1 day overdue' : `${-days} days overdue`, `متأخر ${-days} يوم`);
}

/**
 * Names the two values that monthlyTerms stores, the amount and the day of the month. Without
 * both, a plan with a person or a store is still asked for its terms, unless it was set up like a
 * bank loan.
 */
export const monthlyTermsText = (t: Texts) =>
  t(
    'مبلغِ هر ماه و روزِ سررسید را بگو تا یادمان بماند.',
    'Tell us the monthly amount and its due day, so that we can keep track.',
    'أخبرنا بالمبلغ الشهري ويوم استحقاقه لنتابعه.',
  );

export const pressureTitle = (t: Texts) => t('فشار اقساط', 'Installment pressure', 'ضغط الأقساط');

/** What share of the income the installments take, and what that means. */
export function pressureText(t: Texts, language: AppLanguage, pressure: InstallmentPressure): string {
  // Formatted once for the current language and put into all the texts below, of which one is
  // shown. Those texts are keyed by the level, so a new AghsatPressureLevel does not compile until
  // it has its three sentences. The 30 percent in the middle one is plain text in each language
  // and does not follow the limits that pressureLevelOf uses.
  const share = formatPercent(pressureShareOf(pressure), language);
  const meanings: Readonly<Record<AghsatPressureLevel, TextTriple>> = {
    calm: [
      `قسط‌هایت ${share} درآمدت را می‌گیرند؛ فشار کمی است.`,
      `Installments take ${share} of your income; that’s comfortable.`,
      `تأخذ أقساطك ${share} من دخلك؛ الضغط خفيف.`,
    ],
    watch: [
      `قسط‌هایت ${share} درآمدت را می‌گیرند؛ مراقب باش، بانک‌ها معمولاً بالای ۳۰ درصد را پرخطر می‌دانند.`,
      `Installments take ${share} of your income; careful, banks usually see more than 30 percent as risky.`,
      `تأخذ أقساطك ${share} من دخلك؛ انتبه، فالبنوك تعدّ عادة ما يزيد عن ٣٠ بالمئة مرتفع الخطورة.`,
    ],
    heavy: [
      `قسط‌هایت ${share} درآمدت را می‌گیرند؛ فشار زیاد است و یک ماه کم‌درآمد کافی است تا عقب بیفتی.`,
      `Installments take ${share} of your income; that’s heavy, and one weak month could put you behind.`,
      `تأخذ أقساطك ${share} من دخلك؛ الضغط مرتفع، وشهر واحد بدخل أقل قد يؤخرك.`,
    ],
  };
  // Level and share come from the same pressure, so the sentence and its number belong together.
  return t(...meanings[pressureLevelOf(pressure)]);
}

export const customizeTitle = (t: Texts) => t('سفارشی‌سازی اقساط', 'Customise installments', 'تخصيص الأقساط');
export const calendarTitle = (t: Texts) => t('تقویم اقساط', 'Installment calendar', 'تقويم الأقساط');
export const reportTitle = (t: Texts) => t('گزارش اقساط', 'Installments report', 'تقرير الأقساط');
export const yearTitle = (t: Texts) => t('جمع‌بندی سالانه‌ی اقساط', 'Yearly installments summary', 'ملخص الأقساط السنوي');
/**
 * One of the shared words, unlike the titles above it, which belong to installments alone.
 */
export const exportText = (t: Texts) => t(...words.export);
export const rateQuestionText = (t: Texts) =>
  t(
    'این قسطی چند درصد سود دارد؟',
    'What interest does this installment plan really charge?',
    'كم فائدة هذا الشراء بالتقسيط فعلًا؟',
  );
export const newLoanQuestionText = (t: Texts) =>
  t('اگر وام تازه بگیرم؟', 'What if I take a new loan?', 'ماذا لو أخذت قرضًا جديدًا؟');

/**
 * Speaks of plans that exist and are all paid; noLoansText is for when no loan is recorded.
 */
export const allSettledText = (t: Texts) =>
  t('همه‌ی اقساط تسویه شده است', 'All installments have been settled', 'تمت تسوية جميع الأقساط');
export const noDuesText = (t: Texts) => t('سررسیدِ پیشِ‌رویی نیست.', 'No upcoming due dates.', 'لا توجد استحقاقات قادمة.');
export const noLoansText = (t: Texts) => t('وامی ثبت نشده', 'No loans yet', 'لا توجد قروض');
export const noPaymentsText = (t: Texts) =>
  t('هنوز پرداختی ثبت نشده است.', 'No payments recorded yet.', 'لم تُسجَّل أي دفعات بعد.');

/**
 * Goes by aghsatType and not by who the money is owed to. Whatever is not 'banki' reads as a
 * purchase, so a plan with a person does too, and a plan that monthlyTerms has turned into
 * 'shakhs' changes its label with it.
 */
export const typeText = (t: Texts, aghsatType: string) =>
  aghsatType === 'banki'
    ? t('وام بانکی', 'Bank loan', 'قرض بنكي')
    : t('خرید قسطی', 'Installment purchase', 'شراء بالتقسيط');
export const totalLeftText = (t: Texts) =>
  t('مانده‌ی کل تا تسویه', 'Total remaining until settlement', 'إجمالي المتبقي حتى التسوية');
/**
 * English alone sets 1 apart: 1 gives "1 payment", while 0 and 2 give "0 payments" and "2
 * payments". It is also what paidOfText falls back on for a plan without a loan, where no total
 * number of installments is at hand.
 */
export const paymentCountText = (t: Texts, count: number) =>
  t(`${count} پرداخت`, count === 1 ? '1 payment' : `${count} payments`, `${count} دفعات`);
/** How much of a plan is paid, in installments or, without a number of them, in payments. */
export const paidOfText = (t: Texts, { aghsatBanki: loan, tedadAghsatPardakhtShode: paid, items }: Aghsat) =>
  loan
    ? t(
        `${paid} از ${loan.teadadAghsat} قسط پرداخت شده`,
        `${paid} of ${loan.teadadAghsat} installments paid`,
        `الأقساط المدفوعة: ${paid} من ${loan.teadadAghsat}`,
      )
    : paymentCountText(t, items.length);

export const freedomTitle = (t: Texts) => t('روز آزادی این وام', 'This loan’s freedom day', 'يوم التحرر من هذا القرض');
/**
 * The open installments come first and the whole number second: 5 and 12 give "5 of 12
 * installments left". This is the reverse of paidOfText, which counts the paid ones. Both are
 * plain numbers, so swapping them would go unnoticed by the compiler.
 */
export const leftOfText = (t: Texts, left: number, count: number) =>
  t(`${left} قسط از ${count} قسط مانده`, `${left} of ${count} installments left`, `تبقى ${left} من ${count} أقساط`);
export const shareImageText = (t: Texts) => t('اشتراک تصویر', 'Share image', 'مشاركة الصورة');

/** What was paid was paid: only the plan goes. Undefined where nothing of it is among the transactions. */
export const paymentsStayText = (t: Texts, { items, syncTransaction }: Aghsat): string | undefined =>
  items.some(({ transactions }) => syncTransaction || transactions.length > 0)
    ? t(
        'تراکنش‌های قسط‌های پرداخت‌شده‌اش می‌مانند. تا چند ثانیه بعد می‌توانی برش گردانی.',
        'The transactions of its paid installments stay. You can undo for a few seconds.',
        'تبقى معاملات أقساطه المدفوعة. يمكنك التراجع خلال ثوانٍ.',
      )
    : undefined;
