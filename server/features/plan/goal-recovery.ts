// The ways back for a goal that will miss its deadline, each with what it costs.
import { sentences } from '#core/model/advice/sentences.ts';
import { isOpenGoal } from '#core/model/goals/goal.ts';
import { isMoneyUnit } from '#core/model/goals/units.ts';
import { formatJalaliMonthYear, isoDateText, yearMonthOf } from '#core/model/jalali.ts';
import { amountText } from '#core/model/money.ts';
import { type GoalWay, goalRecovery } from '#core/model/plan/goal-recovery.ts';
import type { Recovery } from '#core/model/plan/recovery.ts';
import { roundDown } from '#core/model/plan/split.ts';
import type { Doc } from '#core/model/record.ts';
import type { Hadaf } from '#core/model/records/hadaf.ts';
import { roundAway } from '#core/model/round.ts';
import { factsFor } from '#server/features/advice/advice.ts';
import { goalsFor } from '#server/features/advice/goals.ts';
import { budgetsInMonth } from '#server/features/budgets/budgets.ts';
import type { Basis } from './basis.ts';
import { recoveryAnswer, type Way } from './recovery-answer.ts';

/** Undefined for a goal that is not there any more. */
export function goalRecoveryAnswer(basis: Basis, goalId: string): Recovery | undefined {
  const { now, t, money, language } = basis;
  // The goal comes out of the same list that the month's plan uses, and paceWith comes with it, so
  // both judge the goal alike.
  const known = goalsFor(basis, now).find(({ goal }) => goal.id === goalId);
  if (!known) return;
  const { goal, paceWith } = known;
  // Ways are worked out just for an open goal with a deadline. Any other goal gives null here, and
  // the answer then holds the subject alone, with behindRial 0 and no ways.
  const found =
    isOpenGoal(goal) && goal.tarikhHadaf ? goalRecovery({ deadline: new Date(goal.tarikhHadaf), paceWith }) : null;
  const subject = { kind: 'goal', id: goal.id, title: goal.onvan, behindRial: roundAway(found?.behind ?? 0) };
  if (!found) return recoveryAnswer(subject);

  // Each of the three may be missing, so each entry of the list below checks its own before it
  // reads amounts or dates from it.
  const { later, more, between } = found;
  const monthOf = ({ deadline }: GoalWay) => formatJalaliMonthYear(yearMonthOf(deadline), language);
  const amountOf = ({ monthly }: GoalWay) => money.ofRials(roundAway(monthly));
  // What has to be found each month on top of what is put aside now, in rials. The later way keeps
  // the present monthly amount, so it serves as the base: with 100 million now and 250 million
  // needed, extra is 150 million. Without a later way there is no base, and the whole new amount
  // counts as extra.
  const extra = more && later ? more.monthly - later.monthly : (more?.monthly ?? 0);
  // The assertion on more holds because extra is 0 whenever more is missing, so trimOption is not
  // reached without it.
  const trim = extra > 0 ? trimOption(basis, goal, more!, extra) : undefined;
  // Moving the date comes first, saving more second. The third place goes to the trim of a
  // category, and the mix of both stands in when there is no trim. Ways that do not exist stay in
  // the list as empty entries.
  const ways: readonly (Way | null | undefined)[] = [
    later && {
      kind: 'move_deadline',
      title: t('موعد رو عقب ببر', 'Move the date', 'أخّر الموعد'),
      text: t(
        `با همین ماهی ${amountOf(later)} تا ${monthOf(later)} می‌رسی؛ یه ماه هم برای احتیاط گذاشتیم.`,
        `With ${amountOf(later)} a month as now you are there by ${monthOf(later)}, with a month to spare.`,
        `بـ${amountOf(later)} شهريًا كما الآن تصل بحلول ${monthOf(later)}، مع شهر احتياط.`,
      ),
      tradeOff: t('دیرتر به هدفت می‌رسی', 'You get there later', 'تصل إلى هدفك لاحقًا'),
      deadline: isoDateText(later.deadline),
      confirm: goalPatch(goal, { deadline: later.deadline }),
    },
    more && {
      kind: 'add_monthly',
      title: t('ماهی بیشتر کنار بگذار', 'Save more each month', 'ادخر أكثر شهريًا'),
      text: t(
        `با ماهی ${amountOf(more)} سر موعد می‌رسی.`,
        `With ${amountOf(more)} a month you’ll get there in time.`,
        `بـ${amountOf(more)} شهريًا تصل في الموعد.`,
      ),
      tradeOff: t('هر ماه پولِ آزادِ کمتری داری', 'Less left to spend each month', 'يتبقى للإنفاق أقل كل شهر'),
      monthlyRial: more.monthly,
      confirm: goalPatch(goal, { monthly: more.monthly }),
    },
    trim ??
      (between && {
        kind: 'mix',
        title: t('کمی از هر دو', 'A little of both', 'القليل من كليهما'),
        text: t(
          `ماهی ${amountOf(between)} کنار بگذار و تا ${monthOf(between)} صبر کن.`,
          `Save ${amountOf(between)} a month and wait until ${monthOf(between)}.`,
          `ادخر ${amountOf(between)} شهريًا وانتظر حتى ${monthOf(between)}.`,
        ),
        tradeOff: t('هم کمی بیشتر، هم کمی دیرتر', 'A bit more and a bit later', 'أكثر قليلًا وأبطأ قليلًا'),
        monthlyRial: between.monthly,
        deadline: isoDateText(between.deadline),
        confirm: goalPatch(goal, between),
      }),
  ];
  return recoveryAnswer(subject, ways, [
    t(
      'حساب از روی برنامه‌ی ماهانه‌ی هدفه، یا واریزهای ماه‌های گذشته؛ تضمینی برای آینده نیست.',
      'Worked out from the goal’s monthly plan, or from the deposits of past months; no guarantee for the future.',
      'محسوبة من الخطة الشهرية للهدف أو من إيداعات الأشهر الماضية، وليست ضمانًا للمستقبل.',
    ),
  ]);
}

/** Only goals in money have a monthly plan, and it is kept in their own unit. */
const monthlyText = ({ vahedType }: Hadaf, rials: number) => amountText(vahedType === 'toman' ? rials / 10 : rials);

/**
 * Makes what the person confirms: a patch with just the fields that the chosen way changes. Moving
 * the date hands over the deadline alone and leaves the monthly plan as it is, while the mix hands
 * over both.
 */
function goalPatch(goal: Hadaf, { monthly, deadline }: Partial<GoalWay>): Doc {
  // The monthly amount arrives in rials and is written in the goal's own unit: 1,500,000 rials
  // become 150,000 for a goal in tomans. A goal that is not in money, or an amount of 0, gets no
  // monthly field.
  const patch = {
    ...(deadline && { tarikhHadaf: deadline.toISOString() }),
    ...(monthly && isMoneyUnit(goal) && { mahaneBarname: monthlyText(goal, monthly) }),
  };
  // An empty patch would change nothing, so the way is then merely acknowledged. This happens when
  // more is to be saved for a goal that is not in money.
  return Object.keys(patch).length > 0 ? { kind: 'goal_patch', hadafId: goal.id, patch } : { kind: 'ack' };
}

/** The dearest want gives the rest, as long as that leaves some of it. */
function trimOption(basis: Basis, goal: Hadaf, { monthly }: GoalWay, extra: number): Way | undefined {
  const { t, money, db, owner, now } = basis;
  const facts = factsFor(basis, now);
  // Habits whose category is not known, or for which cutIt gives null, drop out. The rest are
  // sorted with the dearest first, and just that one is looked at: if it is too small for the
  // extra, the cheaper ones are as well.
  const [want] = [...facts.habits.keys()]
    .flatMap((id) => {
      const [category, rials] = [basis.categories.get(id ?? ''), sentences.cutIt(facts, id)];
      return category && rials !== null ? { category, rials } : [];
    })
    .sort((a, b) => b.rials - a.rials);
  // At least a third of the want must remain. For an extra of 2 million rials a want of 3 million
  // is enough and keeps 1 million; one of 2.9 million is not, and the mix takes the place of the
  // trim.
  if (!want || want.rials < extra * 1.5) return;
  const { category, rials } = want;
  // Rounding the limit down, not up, means that it frees at least the extra.
  const amountRial = roundDown(rials - extra);
  // A budget that the category already has this month is changed by its id. Otherwise the draft
  // names the category.
  const budget = budgetsInMonth(db, owner, yearMonthOf(now)).find(({ categoryId }) => categoryId === category.id);
  const [usual, cap] = [money.ofRials(roundAway(rials)), money.ofRials(amountRial)];
  // One confirmation carries both halves: the limit for the category and, for a goal in money, the
  // new monthly plan that takes up what the limit frees.
  return {
    kind: 'trim_category',
    title: t(`از «${category.name}» کم کن`, `Spend less on “${category.name}”`, `أنفق أقل على «${category.name}»`),
    text: t(
      `معمولاً ماهی ${usual} خرجش می‌کنی؛ با سقفِ ${cap} بقیه‌ش به هدفت می‌رسه.`,
      `It usually costs ${usual} a month; with a limit of ${cap} the rest goes to your goal.`,
      `يكلف عادة ${usual} شهريًا؛ بسقف ${cap} يذهب الباقي إلى هدفك.`,
    ),
    tradeOff: t('از یه خواسته کمی می‌گذری', 'You give up a little of a want', 'تتخلى قليلًا عن رغبة'),
    effectRial: extra,
    confirm: {
      kind: 'budget_draft',
      draft: {
        ...(budget ? { budgetId: budget.id } : { categoryId: category.id }),
        amountRial,
        ...(isMoneyUnit(goal) && { hadafId: goal.id, mahaneBarname: monthlyText(goal, monthly) }),
      },
    },
  };
}
