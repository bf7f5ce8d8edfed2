// Savings goals: what is saved and what is missing, when they are reached, and what was put aside.
import { quantityText } from '#core/model/assets/quantity.ts';
import { formatPercent } from '#core/model/format.ts';
import { isOpenGoal } from '#core/model/goals/goal.ts';
import { isMoneyUnit } from '#core/model/goals/units.ts';
import { costOf, signOf } from '#core/model/goals/value.ts';
import { formatJalaliMonthYear, type When, yearMonthOf } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import { AssetType } from '#core/model/records/asset-type.ts';
import { goalsFor } from '#server/features/advice/goals.ts';
import { sharedGoalsOf } from '#server/features/goals/shared-goals.ts';
import { findType, sentType } from '#server/features/market/types.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { findPerson } from '#server/people/people.ts';
import { type Answer, type Asked, formRows, type Row, type SlotName, type Tell } from '../form.ts';
import { read } from '../referring-words.ts';
import { about, dayOf, isAnswer, listed, only } from '../say.ts';
import { periodAround } from '../slots/calendar.ts';
import { type Money, nearestSum } from '../slots/money.ts';

const openGoals = (basis: Basis) =>
  goalsFor(basis, basis.now)
    .filter(({ goal }) => isOpenGoal(goal))
    .map((known) => ({ ...known, id: known.goal.id, name: known.goal.onvan }));

type Known = ReturnType<typeof openGoals>[number];

const linksTo = ({ t }: Basis, found: readonly { readonly id: string; readonly name: string }[]) =>
  found.length === 1
    ? [{ title: found[0]!.name, route: `/app/hadaf/${encodeURIComponent(found[0]!.id)}` }]
    : [{ title: t('هدف‌های پس‌انداز', 'Savings goals', 'أهداف التوفير'), route: '/app/hadaf' }];

const noGoal = (basis: Basis): Answer => ({
  text: basis.t('هیچ هدفی باز نیست.', 'You have no open goal.', 'لا هدف مفتوحًا لديك.'),
  facts: { rials: 0, count: 0, rows: [] },
  links: linksTo(basis, []),
});

/** "۲٫۱ گرم، ۲۴ میلیون تومان": a goal in gold is counted in grams. */
function moneyIn({ money, db, owner, language }: Basis, goal: Known['goal'], { target, remaining }: Known['value']) {
  const type = isMoneyUnit(goal) ? undefined : findType(db, owner, goal.vahedId ?? '');
  const price = target / readAmount(goal.meghdar);
  if (!type || !(price > 0) || remaining < 0) return money;
  const unit = AssetType.read(sentType(type)).unit ?? '';
  const counted = (rials: number) => quantityText(rials / price, { unit, decimals: 3 }, language);
  return { ...money, ofRials: (rials: number) => `${counted(rials)} (${money.ofRials(rials)})` };
}

/** "اگه ماهی ۱۲ بذاریم کی میرسه": less than what is put aside anyway comes on top of it. */
function withDeposits(
  { t, money, language }: Basis,
  text: string,
  said: Money | undefined,
  { remaining }: Known['value'],
  paceWith: Known['paceWith'],
): string | undefined {
  if (!said) return;
  const { monthly } = paceWith();
  const rials = nearestSum(said, monthly || remaining / 6);
  // "Five million more" comes on top of it.
  const isMore = read(text).has('more') && rials < (monthly ?? 0);
  const { date } = paceWith(isMore ? rials : rials - (monthly ?? 0));
  if (!date) return;
  const [sum, then] = [money.ofRials(rials + (isMore ? (monthly ?? 0) : 0)), monthOf(date, language)];
  return t(
    `با ماهی ${sum}، ${then} به آن می‌رسی.`,
    `With ${sum} a month you reach it in ${then}.`,
    `بـ${sum} شهريًا تصل إليه في ${then}.`,
  );
}

const monthOf = (date: When, language: Basis['language']) => formatJalaliMonthYear(yearMonthOf(date), language);

/** What one question wants to know first, and then the rest. */
function tellOne({ basis, form, slots, text }: Asked, { goal, value, paceWith }: Known): Answer {
  const { t, language } = basis;
  const money = moneyIn(basis, goal, value);
  const by = slots.day('due');
  // "تا عید جور میشه؟" is asked of that day, and not of the one that was planned.
  const { date, neededMonthly, monthly, isOnTrack: isInTime } = paceWith(0, by);
  const isOnTrack = by ? date !== null && +new Date(date) <= +by : isInTime;
  const { current, remaining, target } = value;
  const percent = formatPercent(target > 0 ? (current / target) * 100 : 0, language);
  const supposed = form === 'goal.saved' ? undefined : withDeposits(basis, text, slots.money(), value, paceWith);
  const [saved, left] = [money.ofRials(current), money.ofRials(remaining)];
  const then = date && formatJalaliMonthYear(yearMonthOf(date), language);
  const end = by ?? goal.tarikhHadaf;
  const deadline = end && dayOf(basis, end);
  const parts = {
    saved: t(
      `${saved} برای «${goal.onvan}» جمع شده، یعنی ${percent}.`,
      `${saved} is saved for “${goal.onvan}”, ${percent} of it.`,
      `جُمع ${saved} لـ«${goal.onvan}»، أي ${percent}.`,
    ),
    left: t(
      `${left} تا «${goal.onvan}» مانده.`,
      `${left} is missing for “${goal.onvan}”.`,
      `بقي ${left} لـ«${goal.onvan}».`,
    ),
    when: then
      ? monthly
        ? t(
            `با ماهی ${about(basis, monthly)}، ${then} به آن می‌رسی.`,
            `At ${about(basis, monthly)} a month you reach it in ${then}.`,
            `بـ${about(basis, monthly)} شهريًا تصل إليه في ${then}.`,
          )
        : t(
            `با این روند ${then} به آن می‌رسی.`,
            `At this pace you reach it in ${then}.`,
            `بهذه الوتيرة تصل إليه في ${then}.`,
          )
      : t(
          'با این روند معلوم نیست کی می‌رسی.',
          'At this pace nobody knows when you reach it.',
          'بهذه الوتيرة لا يُعرف متى تصل إليه.',
        ),
    month:
      neededMonthly !== null
        ? t(
            `برای رسیدن تا ${deadline}، ماهی ${money.ofRials(neededMonthly)} لازم است.`,
            `To reach it by ${deadline} takes ${money.ofRials(neededMonthly)} a month.`,
            `للوصول إليه قبل ${deadline} يلزم ${money.ofRials(neededMonthly)} شهريًا.`,
          )
        : monthly !== null && monthly > 0
          ? t(
              `الان ماهی حدود ${money.ofRials(monthly)} کنار می‌گذاری.`,
              `You put about ${money.ofRials(monthly)} aside each month now.`,
              `تدخر الآن نحو ${money.ofRials(monthly)} شهريًا.`,
            )
          : '',
    // "عقب است؟" wants no "no".
    on_time: by
      ? isOnTrack
        ? t('بله، تا آن روز می‌رسی.', 'Yes, by then.', 'نعم، قبل ذلك اليوم.')
        : t('نه، تا آن روز نمی‌رسی.', 'No, not by then.', 'لا، ليس قبل ذلك اليوم.')
      : isOnTrack
        ? t('بله، به‌موقع می‌رسی.', 'Yes, you are on time.', 'نعم، ستصل في الموعد.')
        : t('از برنامه عقب هستی.', 'You are behind the plan.', 'أنت متأخر عن الخطة.'),
  };
  const order: Readonly<Record<string, readonly (keyof typeof parts)[]>> = {
    'goal.saved': ['saved', 'left', 'when'],
    'goal.left': ['left', 'saved', 'when'],
    'goal.month': ['month', 'left', 'when'],
    'goal.when': ['when', 'left', 'month'],
    'goal.on_time': ['on_time', 'when', 'month'],
  };
  const rials = form === 'goal.saved' ? current : form === 'goal.month' ? (neededMonthly ?? monthly ?? 0) : remaining;
  const row: Row = { kind: 'goal', id: goal.id, name: goal.onvan, rials: remaining, ...(date && { day: date }) };
  return {
    text: (supposed ? [supposed, parts.left] : (order[form] ?? order['goal.left']!).map((part) => parts[part]))
      .filter(Boolean)
      .join(' '),
    facts: { rials, ...(date && { day: date }), yes: isOnTrack, rows: [row] },
    links: linksTo(basis, [{ id: goal.id, name: goal.onvan }]),
  };
}

/** "گوشی رضا خریداری شد؟" */
function reachedBefore({ basis, slots }: Asked): Answer | undefined {
  const { t, money } = basis;
  const ids = slots.all('what').flatMap((said) => slots.named(said, 'goal').map(({ id }) => id));
  const done = goalsFor(basis, basis.now).find((one) => ids.includes(one.goal.id) && !isOpenGoal(one.goal));
  if (!done) return;
  const { id, onvan, kharidAt } = done.goal;
  const [sum, day] = [money.ofRials(done.value.current), kharidAt && dayOf(basis, kharidAt)];
  return {
    text: day
      ? t(
          `بله، «${onvan}» ${day} خریده شد: ${sum}.`,
          `Yes, “${onvan}” was bought on ${day}: ${sum}.`,
          `نعم، اشتُري «${onvan}» في ${day}: ${sum}.`,
        )
      : t(`هدف «${onvan}» دیگر باز نیست.`, `The goal “${onvan}” is closed.`, `هدف «${onvan}» لم يعد مفتوحًا.`),
    facts: {
      ...{ rials: done.value.current, yes: Boolean(kharidAt), ...(kharidAt && { day: kharidAt }) },
      rows: [{ kind: 'goal', id, name: onvan }],
    },
    links: linksTo(basis, [{ id, name: onvan }]),
  };
}

const goal: Tell = (asked) => {
  const { basis, form } = asked;
  const { t, money } = basis;
  const open = openGoals(basis);
  const found = only(asked, open, ({ name }) => name, 'goal');
  if (isAnswer(found)) return found;
  const [first, ...others] = found;
  if (!first) return reachedBefore(asked) ?? noGoal(basis);
  if (others.length === 0) return tellOne(asked, first);
  const lines = found.map(({ name, value, paceWith }) => {
    const { date } = paceWith();
    const then = date ? `${t('، ', ', ', '، ')}${formatJalaliMonthYear(yearMonthOf(date), basis.language)}` : '';
    const [saved, left] = [money.ofRials(value.current), money.ofRials(value.remaining)];
    return t(
      `${name}: ${saved} جمع شده، ${left} مانده${then}`,
      `${name}: ${saved} saved, ${left} missing${then}`,
      `${name}: جُمع ${saved}، بقي ${left}${then}`,
    );
  });
  const sum = (of: (one: Known) => number) => found.reduce((all, one) => all + of(one), 0);
  const [saved, left] = [sum(({ value }) => value.current), sum(({ value }) => value.remaining)].map((rials) =>
    money.ofRials(rials),
  );
  const monthly = sum(({ paceWith }) => paceWith().neededMonthly ?? paceWith().monthly ?? 0);
  const needed = money.ofRials(monthly);
  const all = t(
    `روی هم ${saved} جمع شده و ${left} مانده؛ برای همه ماهی ${needed} لازم است:`,
    `${saved} is saved in all, ${left} is missing; all of them take ${needed} a month:`,
    `جُمع ${saved} إجمالًا وبقي ${left}؛ وتحتاج كلها ${needed} شهريًا:`,
  );
  return {
    text: `${all}\n\n${listed(lines)}`,
    facts: {
      ...{
        rials:
          form === 'goal.month'
            ? monthly
            : sum(({ value }) => (form === 'goal.left' ? value.remaining : value.current)),
        count: found.length,
      },
      rows: found.map(({ id, name, value, paceWith }) => {
        const { date } = paceWith();
        return { kind: 'goal', id, name, rials: value.remaining, ...(date && { day: date }) };
      }),
    },
    links: linksTo(basis, found),
  };
};

/** Whether and how much was put aside in a time. */
const put: Tell = (asked) => {
  const { basis, slots } = asked;
  const { t, money, now, language } = basis;
  const found = only(asked, openGoals(basis), ({ name }) => name, 'goal');
  if (isAnswer(found)) return found;
  const period = slots.period() ?? periodAround(now, 'month', language);
  const isThen = (tarikh: string) => +new Date(tarikh) >= +period.from && +new Date(tarikh) < +period.to;
  const deposits = found.flatMap(({ deposits: all, name }) =>
    all.filter(({ tarikh }) => isThen(tarikh)).map((one) => ({ one, name })),
  );
  const rials = deposits.reduce((sum, { one }) => sum + signOf(one) * costOf(one), 0);
  const of =
    found.length === 1 ? t(` برای «${found[0]!.name}»`, ` for “${found[0]!.name}”`, ` لـ«${found[0]!.name}»`) : '';
  const sum = money.ofRials(rials);
  return {
    text:
      deposits.length === 0
        ? t(
            `نه، ${period.name} چیزی${of} کنار گذاشته نشده.`,
            `No. ${period.name}: nothing was put aside${of}.`,
            `لا. ${period.name}: لم يُدخر شيء${of}.`,
          )
        : t(
            `${period.name} ${sum}${of} کنار گذاشتی.`,
            `${period.name}: you put ${sum} aside${of}.`,
            `${period.name}: ادخرت ${sum}${of}.`,
          ),
    facts: {
      ...{ rials, count: deposits.length, yes: deposits.length > 0 },
      rows: deposits.map(({ one, name }) => ({
        kind: 'goal',
        id: one.hadafId,
        name,
        rials: signOf(one) * costOf(one),
        day: one.tarikh,
      })),
    },
    links: linksTo(basis, found),
  };
};

const shared: Tell = ({ basis }) => {
  const { t, money, db, owner } = basis;
  const all = sharedGoalsOf(db, findPerson(db, owner)!);
  const lines = all.map(({ onvan, ownerName, savedRial, targetRial }) =>
    t(
      `${onvan} (با ${ownerName}): ${money.ofRials(savedRial)} از ${money.ofRials(targetRial)}`,
      `${onvan} (with ${ownerName}): ${money.ofRials(savedRial)} of ${money.ofRials(targetRial)}`,
      `${onvan} (مع ${ownerName}): ${money.ofRials(savedRial)} من ${money.ofRials(targetRial)}`,
    ),
  );
  return {
    text:
      lines.length > 0
        ? listed(lines)
        : t('در هدف کسی شریک نیستی.', 'You share nobody’s goal.', 'لا تشارك في هدف أحد.'),
    facts: { count: all.length, rows: all.map(({ hadafId, onvan }) => ({ kind: 'goal', id: hadafId, name: onvan })) },
    links: linksTo(basis, []),
  };
};

const uses: readonly SlotName[] = ['what', 'due'];
const source = 'list_savings_goals';

export const goalForms = {
  ...formRows('goal.when goal.left goal.saved goal.month goal.on_time goals.all', {
    ...{ tell: goal, key: 'goals', uses, source },
    label: ['هدف‌های پس‌انداز', 'Savings goals', 'أهداف التوفير'],
  }),
  ...formRows('goal.put', {
    ...{ tell: put, key: 'goals', uses: ['what', 'when'], source },
    label: ['آنچه کنار گذاشته شده', 'What was put aside', 'ما تم ادخاره'],
  }),
  ...formRows('goals.shared', {
    ...{ tell: shared, key: 'shared_goals', uses: [], source },
    label: ['هدف‌های مشترک', 'Shared goals', 'الأهداف المشتركة'],
  }),
};
