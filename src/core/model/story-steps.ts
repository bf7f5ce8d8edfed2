// What can be done about a story, in words: what each step is worth, why it helps, and the way to it. Sums are in rials.
import { formatNumber, formatPercent } from './format.ts';
import { type AppLanguage, textsIn } from './language.ts';
import type { StoryStep } from './story.ts';

/** Something that costs money and has a name. */
interface Named {
  readonly id: string;
  readonly name: string;
}

/**
 * `kind` tells the shapes apart, and `rials` is what `stepInWords` shows as the worth of each. A
 * new kind needs its own case there.
 */
export type Step = { readonly rials: number } & (
  | { readonly kind: 'move'; readonly account: Named; readonly isEnough: boolean }
  | {
      /**
       * `perDay` is only shown in the title, while `usual` is never shown: it is the sum handed to
       * the budget form.
       */
      readonly kind: 'trim';
      readonly category: Named;
      readonly perDay: number;
      readonly days: number;
      readonly usual: number;
    }
  | { readonly kind: 'asset' }
  | { readonly kind: 'ask' }
  | {
      readonly kind: 'back';
      readonly category: Named;
      readonly perDay: number;
      readonly days: number;
      readonly usual: number;
    }
  | { readonly kind: 'cap'; readonly category: Named }
  | { readonly kind: 'halve'; readonly category: Named; readonly times: number; readonly each: number }
  | { readonly kind: 'subs'; readonly name: string; readonly count: number }
  | { readonly kind: 'save'; readonly income: number; readonly share: number }
  | { readonly kind: 'buffer'; readonly months: number }
  | { readonly kind: 'idle' }
);

/**
 * All that depends on the person or the app comes in through here, so the wording itself reads no
 * settings.
 */
export interface StepWords {
  readonly language: AppLanguage;
  /**
   * Each sum that a step shows passes through this, so hiding amounts here hides them in titles
   * and notes too. Counts, days and percentages do not pass through it.
   */
  readonly amount: (rials: number) => string;
  /** The form for a budget of so much a month. */
  readonly budgetLink: (categoryId: string, rials: number) => string;
}

/**
 * The caller has worked out all figures already; this only words them and picks the link. Nothing
 * checks that they agree with each other, so a wrong `rials` would be shown as it is.
 */
export function stepInWords(step: Step, { language, amount, budgetLink }: StepWords): StoryStep {
  // Takes the texts in the order Persian, English, Arabic. All three are built on each call, and
  // one is chosen.
  const t = textsIn[language];
  const value = amount(step.rials);
  // For the steps whose worth comes back each month: cap, halve, subs and save. The others show
  // the plain sum, which counts once.
  const monthly = t(`${value} در ماه`, `${value} a month`, `${value} شهريًا`);
  // The link gets raw rials, not the written amount, which may be covered or rounded for reading.
  const capFor = ({ id }: Named, rials: number) => ({
    label: t('برایش سقف بذار', 'Set a budget for it', 'أنشئ ميزانية'),
    kind: budgetLink(id, rials),
  });
  const assets = { label: t('دارایی‌ها', 'Assets', 'الأصول'), kind: '/app/daraei' };
  const goal = { label: t('ساختِ هدف', 'Create a goal', 'إنشاء هدف'), kind: '/app/hadaf' };
  // The kind doubles as the key, so keys within one plan differ only while it holds no two steps
  // of the same kind.
  const key = step.kind;
  // There is no default: with strict null checks the compiler then reports a kind that has no
  // case, because the function could end without a step.
  switch (step.kind) {
    case 'move': {
      // The id is encoded for the path, since a slash in it would otherwise split the address:
      // "a/b" becomes "a%2Fb". `isEnough` changes only the note; the caller decides it.
      const { id, name } = step.account;
      return {
        key,
        value,
        title: t(`از «${name}» منتقل کن`, `Move it from “${name}”`, `حوّل من «${name}»`),
        note: step.isEnough
          ? t('موجودیِ اون حساب کسری رو می‌پوشونه', 'That account’s balance covers the gap', 'رصيد ذلك الحساب يغطي العجز')
          : t(
              'موجودیِ اون حساب بخشی از کسری رو می‌پوشونه',
              'That account’s balance covers part of the gap',
              'رصيد ذلك الحساب يغطي جزءًا من العجز',
            ),
        action: {
          label: t('دیدنِ حساب', 'Open account', 'عرض الحساب'),
          kind: `/app/accounts/${encodeURIComponent(id)}`,
        },
      };
    }
    case 'trim': {
      // With 1 day left the English note says "1 day", with 5 it says "5 days". The button
      // suggests the usual monthly sum as the budget, not the daily cut.
      const [daily, { name }, days] = [amount(step.perDay), step.category, step.days];
      return {
        key,
        value,
        title: t(`روزی ${daily} کمتر در ${name}`, `${daily} less a day on ${name}`, `${daily} أقل يوميًا على ${name}`),
        note: t(
          `${days} روز تا سررسید؛ پرخرج‌ترین دسته‌ی دلخواهت`,
          `${days === 1 ? '1 day' : `${days} days`} to the due date; your top optional category`,
          `${days} أيام حتى الاستحقاق؛ أكبر فئة اختيارية لديك`,
        ),
        action: capFor(step.category, step.usual),
      };
    }
    case 'asset':
      return {
        key,
        value,
        title: t('دارایی‌هات پشتوانه‌ی تو هستن', 'Your assets have your back', 'أصولك سند لك'),
        note: t(
          'ارزشِ فعلی؛ فقط اگه واقعاً لازم شد',
          'Current value — only if you really need it',
          'القيمة الحالية؛ فقط عند الحاجة فعلًا',
        ),
        action: assets,
      };
    case 'ask':
      return {
        key,
        value,
        title: t(
          'می‌شه سررسید رو چند روز عقب انداخت؟',
          'Could the due date move a few days?',
          'هل يمكن تأجيل الاستحقاق بضعة أيام؟',
        ),
        note: t(
          'یک تماس با بانک یا طرفِ حساب',
          'One call to the bank or the other party',
          'اتصال واحد بالبنك أو الطرف الآخر',
        ),
        action: { label: t('اقساط', 'Installments', 'الأقساط'), kind: '/app/aghsat' },
      };
    case 'back': {
      // Here `perDay` is what may still be spent each day, whereas in "trim" it is how much less
      // to spend. On the last day, when `days` is 1, English drops the number.
      const [daily, { name }, days] = [amount(step.perDay), step.category, step.days];
      return {
        key,
        value,
        title: t(
          `روزی ${daily} در ${name} تا آخرِ ماه`,
          `${daily} a day on ${name} till month end`,
          `${daily} يوميًا على ${name} حتى نهاية الشهر`,
        ),
        note: t(
          `برگشت به میانگینِ خودت در ${days} روزِ مانده`,
          days === 1
            ? 'Back to your own average for the last day'
            : `Back to your own average for the ${days} days left`,
          `العودة إلى متوسطك في الأيام المتبقية: ${days}`,
        ),
        action: capFor(step.category, step.usual),
      };
    }
    case 'cap': {
      // One figure serves twice, as the worth shown and as the budget suggested, so the form opens
      // with the sum that the person has just read.
      const { name } = step.category;
      return {
        key,
        value: monthly,
        title: t(`سقفِ ماهانه برای ${name}`, `A monthly cap for ${name}`, `سقف شهري لـ${name}`),
        note: t(
          'هم‌اندازه‌ی میانگینِ خودت؛ نزدیکِ سقف خبرت می‌کنیم',
          'Matches your own average; we’ll nudge you near it',
          'بقدر متوسطك؛ ننبّهك عند الاقتراب منه',
        ),
        action: capFor(step.category, step.rials),
      };
    }
    case 'halve': {
      const { name } = step.category;
      // The same `rials` is both what is saved and the budget that is left, which agrees only
      // because the step halves: 8 times 500,000 is 4,000,000, so 2,000,000 is saved and 2,000,000
      // remains.
      const [times, each] = [formatNumber(step.times, { language }), amount(step.each)];
      return {
        key,
        value: monthly,
        title: t(`${name} رو نصف کن`, `Halve ${name}`, `قلّل ${name} إلى النصف`),
        note: t(`ماهی ${times} بار × ${each}`, `${times} times a month × ${each}`, `${times} مرات شهريًا × ${each}`),
        action: capFor(step.category, step.rials),
      };
    }
    case 'subs':
      // `count` includes the payment that is named. With 1 the English title names it alone, since
      // "like" would promise others.
      return {
        key,
        value: monthly,
        title: t(
          `${step.count} پرداختِ تکراری، مثلِ «${step.name}»`,
          step.count === 1
            ? `A recurring payment, “${step.name}”`
            : `${step.count} recurring payments, like “${step.name}”`,
          `${step.count} دفعات متكررة، مثل «${step.name}»`,
        ),
        note: t('کدوم‌ها رو واقعاً لازم داری؟', 'Which ones do you really need?', 'أيها تحتاجه فعلًا؟'),
        action: { label: t('تکراری‌ها', 'Recurring', 'المتكررة'), kind: '/app/recurring' },
      };
    case 'save': {
      // `share` is a fraction, so 0.1 is written as 10 percent. The worth is not computed from it:
      // for an income of 200,000,000 the caller has to pass 20,000,000 as `rials`.
      const [income, share] = [amount(step.income), formatPercent(step.share * 100, language)];
      return {
        key,
        value: monthly,
        title: t(
          `درآمدت ماهی ${income}؛ ${share} کنار بذار`,
          `Your income is ${income} a month — set ${share} aside`,
          `دخلك ${income} شهريًا؛ ادّخر ${share}`,
        ),
        note: t(
          'همون اولِ ماه، قبل از خرج — با یک هدف',
          'Right at the start of the month, with a goal',
          'في بداية الشهر قبل الإنفاق — عبر هدف',
        ),
        action: goal,
      };
    }
    case 'buffer':
      // The worth is the size of the whole fund, not a monthly part of it; `months` only explains
      // in the note how many months of spending it covers.
      return {
        key,
        value,
        title: t(
          'درآمدت منظم نیست؛ صندوقِ اضطراری بساز',
          'Your income varies — build an emergency fund',
          'دخلك غير منتظم؛ أنشئ صندوق طوارئ',
        ),
        note: t(
          `${step.months} ماه خرجِ معمولِ خودت`,
          `${step.months} months of your usual spending`,
          `${step.months} أشهر من إنفاقك المعتاد`,
        ),
        action: goal,
      };
    case 'idle':
      // `rials` has to be only what lies beyond a month of spending, not the whole balance,
      // because the title says so.
      return {
        key,
        value,
        title: t(
          'این مقدار بیشتر از خرجِ یه ماهت نقد مونده',
          'This much cash sits beyond a month of spending',
          'هذا القدر نقدًا يزيد عن إنفاق شهر',
        ),
        note: t(
          'سبدِ امن اول (کم‌ریسک)؛ تحلیل از گذشته است، نه پیش‌بینی',
          'Low-risk basket first; based on the past, not a forecast',
          'السلة منخفضة المخاطرة أولًا؛ تحليل للماضي لا تنبؤ',
        ),
        action: assets,
      };
  }
}
