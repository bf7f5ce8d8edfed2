// Savings goals: what is saved and what is missing, when they are reached, and what was put aside.
import { quantityText } from '#core/model/assets/quantity.ts';
import { dayMs, startOfDay } from '#core/model/day-number.ts';
import { equal } from '#core/model/equal.ts';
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
import { allDues, daysAhead, rialsOfDue, saysLate } from '../books/dues.ts';
import { type Answer, type Asked, formRows, markOf, type Row, type SlotName, type Tell } from '../form.ts';
import { linksTo } from '../pages.ts';
import { read } from '../referring-words.ts';
import { about, dayOf, isAnswer, listed, nothing, only, yesOrNo } from '../say.ts';
import { isIn, periodAround, periodFrom } from '../slots/calendar.ts';
import { nearestSum } from '../slots/money.ts';
import { tellingWords } from '../telling.ts';
import { dueOf } from '../told/card.ts';
import { puts, putThere } from './accounts.ts';
import { amountIn, monthlySaid, saysMore } from './supposed.ts';

/**
 * Answers questions about savings goals in three languages: how much is saved or missing, when a
 * goal is reached, what it takes a month, what was put aside and which goals are shared. A
 * question enters through one of the tells registered in goalForms. The main one first checks
 * whether another form or an account fits better and asks again through answerAs, then picks from
 * the open goals: one goal is told in detail, several are listed with their sums. The goals come
 * with a value in rials and a paceWith function, which the helpers call anew for each supposed
 * deposit or deadline. The facts beside the text carry the same result as numbers and rows.
 */
const openGoals = (basis: Basis) =>
  goalsFor(basis, basis.now)
    .filter(({ goal }) => isOpenGoal(goal))
    .map((known) => ({ ...known, id: known.goal.id, name: known.goal.onvan }));

/**
 * Derived from openGoals, so a change to what goalsFor returns reaches the helpers below through
 * this type. The id and name lifted to the top are what rowOf and the name search read.
 */
type Known = ReturnType<typeof openGoals>[number];

/**
 * The day is that of the usual pace, without a supposed deposit. A goal with no foreseeable date
 * gets a row without the day key instead of an empty one.
 */
const rowOf = ({ id, name, value, paceWith }: Known): Row => {
  const { date } = paceWith();
  return { kind: 'goal', id, name, rials: value.remaining, ...(date && { day: date }) };
};

/** "۲٫۱ گرم، ۲۴ میلیون تومان": a goal in gold is counted in grams. */
function moneyIn({ money, db, owner, language }: Basis, goal: Known['goal'], { target, remaining }: Known['value']) {
  // Goals in money have no type to look up. Leaving the type undefined sends them to the early
  // return below, with money as it was.
  const type = isMoneyUnit(goal) ? undefined : findType(db, owner, goal.vahedId ?? '');
  // Rials for one unit of the goal. A target of 240 million for 10 grams gives 24 million a gram,
  // so 50.4 million remaining is told as 2.1 grams.
  const price = target / readAmount(goal.meghdar);
  // Written as a negation so that the NaN of 0 divided by 0 is turned away, too, which a plain
  // comparison with zero would let through. A goal saved beyond its target is also told in plain
  // money.
  if (!type || !(price > 0) || remaining < 0) return money;
  const unit = AssetType.read(sentType(type)).unit ?? '';
  const counted = (rials: number) => quantityText(rials / price, { unit, decimals: 3 }, language);
  // Only ofRials is replaced and the rest of money is copied, so callers format as before and get
  // the quantity with the sum in brackets.
  return { ...money, ofRials: (rials: number) => `${counted(rials)} (${money.ofRials(rials)})` };
}

/** "اگه ماهی ۱۲ بذاریم کی میرسه": less than what is put aside anyway comes on top of it. */
function withDeposits({ basis, slots, text }: Asked, { goal, value, paceWith }: Known, by?: Date): string | undefined {
  const { t, money, language } = basis;
  // The usual monthly sum is the yardstick for what was said; a goal without one counts as zero.
  const [said, usual] = [slots.money(), paceWith().monthly ?? 0];
  if (!said) return;
  // The expected size helps to settle which sum was meant. Without a usual deposit, a sixth of
  // what remains stands in for it, as if the goal were to be reached in half a year.
  const rials = nearestSum(said, usual || value.remaining / 6);
  // "Five million more" comes on top of it.
  const monthly = saysMore(text) && rials < usual ? rials + usual : rials;
  // paceWith takes the difference from the usual deposit and not the whole. With 10 million as
  // usual, "5 million more" makes 15 and passes 5; a plain "4 million" passes minus 6. Passing the
  // whole sum would count the usual deposit twice.
  const { date } = paceWith(monthly - usual);
  // Without a date there is nothing to suppose, and undefined makes tellOne fall back to its
  // ordinary sentences.
  if (!date) return;
  // A day named in the question goes before the deadline of the goal.
  const end = by ?? (goal.tarikhHadaf && new Date(goal.tarikhHadaf));
  const deadline = end && dayOf(basis, end);
  // Reaching it on the very day still counts as in time. Without any deadline this is false, but
  // then no verdict is spoken.
  const isInTime = Boolean(end && +new Date(date) <= +end);
  const [sum, then] = [money.ofRials(monthly), monthOf(date, language)];
  const reached = reachedWith(basis, sum, then);
  // "به شهریور میرسه؟"
  if (by) return `${yesOrNo(basis, isInTime)}${t('، ', '. ', '، ')}${reached}`;
  // A goal without a deadline is told only its month, since there is nothing to be early or late
  // for.
  if (!deadline) return reached;
  const verdict = isInTime ? t('به‌موقع می‌رسد', 'in time', 'في الموعد') : t('دیر می‌شود', 'too late', 'متأخر');
  return `${reached} ${t(`موعدش ${deadline} است: ${verdict}.`, `It is due on ${deadline}: ${verdict}.`, `موعده ${deadline}: ${verdict}.`)}`;
}

const reachedWith = ({ t }: Basis, sum: string, then: string): string =>
  t(
    `با ماهی ${sum}، ${then} به آن می‌رسی.`,
    `With ${sum} a month you reach it in ${then}.`,
    `بـ${sum} شهريًا تصل إليه في ${then}.`,
  );

/**
 * Only month and year are told, as the date is a projection from monthly sums and a day would
 * sound more exact than it is.
 */
const monthOf = (date: When, language: Basis['language']) => formatJalaliMonthYear(yearMonthOf(date), language);

/** "تا موقعش", "by its deadline" */
const itsOwnDay =
  /(?<!\p{L})(?:موقع|موعد|وقت|زمان|تاریخ)ش|(?:موعد|وقت)ه(?:ا)?(?!\p{L})|deadline|(?:in|on) time|its (?:own )?da/iu;

/** What one question wants to know first, and then the rest. */
function tellOne(asked: Asked, known: Known): Answer {
  const { basis, form, slots } = asked;
  const { goal, name, value, paceWith } = known;
  const { t, language } = basis;
  const money = moneyIn(basis, goal, value);
  // "By its deadline" fills the due slot without naming a new day. Such a due is ignored below, so
  // that the goal's own date stays in force.
  const isOfGoal = slots.all('due').some((one) => itsOwnDay.test(one));
  const said = (isOfGoal ? undefined : slots.day('due')) ?? slots.day('when');
  // "تا اردیبهشت", for which it is planned anyway
  const planned = form === 'goal.month' && !slots.has('amount') ? goal.tarikhHadaf : null;
  // Compared by Jalali year and month, so any day within the planned month matches here.
  const isPlanned = said && planned && equal(yearMonthOf(said), yearMonthOf(planned));
  // A bare month name means the planned deadline itself. A digit or a word for the end makes it a
  // day of its own: with a goal due on the 20th, naming just the month keeps the 20th, while "the
  // 5th" of that month is taken as said.
  const isOfMonth = isPlanned && !slots.in('due', 'when').some((mark) => /\p{N}|آخر|end|نهاي/iu.test(mark.said));
  // A day that is already past, or is this very moment, cannot be a deadline to plan for and is
  // dropped.
  const by = said && +said > basis.now && !isOfMonth ? said : undefined;
  // "تا عید جور میشه؟" is asked of that day, and not of the one that was planned.
  const { date, neededMonthly, monthly, isOnTrack: isInTime } = paceWith(0, by);
  // For a day from the question, on track means that the projected date is not after it; no
  // projected date means no. Without such a day the goal's own verdict holds.
  const isOnTrack = by ? date !== null && +new Date(date) <= +by : isInTime;
  const { current, remaining, target } = value;
  // A target of zero would divide by zero, so its share is told as zero percent.
  const percent = formatPercent(target > 0 ? (current / target) * 100 : 0, language);
  // Asked what is saved, a sum in the question is not taken for a monthly deposit.
  const supposed = form === 'goal.saved' ? undefined : withDeposits(asked, known, by);
  const [saved, left] = [money.ofRials(current), money.ofRials(remaining)];
  // Either may be missing: no deposit gives a pace of zero, no projection leaves the month empty.
  // The sentence on when it is reached covers both cases.
  const [pace, then] = [about(basis, monthly ?? 0), date && monthOf(date, language)];
  // "Is it behind?"
  const isIt = yesOrNo(basis, !saysLate.test(asked.text));
  const end = by ?? goal.tarikhHadaf;
  // The count of days ahead is added only where the question was when, as elsewhere the date is a
  // side remark.
  const deadline = end && dayOf(basis, end) + (form === 'goal.when' ? daysAhead(basis, end) : '');
  // All sentences are built up front and the order below picks from them. A goal that has no
  // needed monthly sum leaves an empty month sentence, which is filtered out when they are joined.
  const parts = {
    saved: t(
      `${saved} برای «${name}» جمع شده، یعنی ${percent}.`,
      `${saved} is saved for “${name}”, ${percent} of it.`,
      `جُمع ${saved} لـ«${name}»، أي ${percent}.`,
    ),
    left: t(`${left} تا «${name}» مانده.`, `${left} is missing for “${name}”.`, `بقي ${left} لـ«${name}».`),
    when:
      then || monthly
        ? reachedWith(basis, pace!, then || t('بیش از ده سال دیگر', 'more than ten years', 'أكثر من عشر سنوات'))
        : t('با این روند معلوم نیست کی می‌رسی.', 'At this pace nobody knows when.', 'بهذه الوتيرة لا يُعرف متى.'),
    month:
      neededMonthly !== null
        ? t(
            `برای رسیدن تا ${deadline}، ماهی ${money.ofRials(neededMonthly)} لازم است.`,
            `To reach it by ${deadline} takes ${money.ofRials(neededMonthly)} a month.`,
            `للوصول إليه قبل ${deadline} يلزم ${money.ofRials(neededMonthly)} شهريًا.`,
          )
        : '',
    // "عقب است؟" wants no "no".
    on_time: by
      ? isOnTrack
        ? t('بله، تا آن روز می‌رسی.', 'Yes, by then.', 'نعم، قبل ذلك اليوم.')
        : t('نه، تا آن روز نمی‌رسی.', 'No, not by then.', 'لا، ليس قبل ذلك اليوم.')
      : isOnTrack
        ? isIt + t('، به‌موقع می‌رسی.', ', you are on time.', '، ستصل في الموعد.')
        : t('از برنامه عقب هستی.', 'You are behind the plan.', 'أنت متأخر عن الخطة.'),
  };
  // The first part answers the question and the others add context. A form without an entry, such
  // as goals.all when a single goal is found, uses the order of goal.left. The month part joins
  // on_time only when the goal is behind, where it tells what would help.
  const order: Readonly<Record<string, readonly (keyof typeof parts)[]>> = {
    'goal.saved': ['saved', 'left', 'when'],
    'goal.left': ['left', 'saved', 'when'],
    'goal.month': ['month', 'left', 'when'],
    // "When is the wedding?" asks for its own day first.
    'goal.when': /^goal/.test(asked.heard) ? ['when', 'left', 'month'] : ['month', 'left', 'when'],
    'goal.on_time': ['on_time', 'left', 'when', ...(isOnTrack ? [] : (['month'] as const))],
  };
  // After "how much a month" a follow-up about the day means the deadline, so that goes first; the
  // projected date serves when there is none.
  const day = (form === 'goal.month' && end) || date;
  // The number handed on follows the form: saved, a month's share or what remains. For the month,
  // the needed sum goes before the usual one.
  const rials = form === 'goal.saved' ? current : form === 'goal.month' ? (neededMonthly ?? monthly ?? 0) : remaining;
  // A supposed deposit replaces the whole order, followed only by what is left, since the usual
  // pace would contradict the supposed one.
  return {
    text: (supposed ? [supposed, parts.left] : (order[form] ?? order['goal.left']!).map((part) => parts[part]))
      .filter(Boolean)
      .join(' '),
    // "How many days are left until then?", after what it takes a month
    facts: { rials, ...(day && { day }), yes: isOnTrack, rows: [rowOf(known)] },
    links: linksTo(basis, 'goal', [known]),
  };
}

/** "گوشی رضا خریداری شد؟" */
function reachedBefore({ basis, slots }: Asked): Answer | undefined {
  const { t, money } = basis;
  // Each marked phrase may name several goals, so the ids of all of them are gathered before the
  // search.
  const ids = slots.all('what').flatMap((said) => slots.named(said, 'goal').map(({ id }) => id));
  // Looks through all goals again, because the open ones were already tried without result. The
  // first closed one that was named is told.
  const done = goalsFor(basis, basis.now).find((one) => ids.includes(one.goal.id) && !isOpenGoal(one.goal));
  if (!done) return;
  const { id, onvan, kharidAt } = done.goal;
  // The day stays empty for a goal that was closed without a purchase; it then is told as closed,
  // and the facts say no.
  const [sum, day] = [money.ofRials(done.value.current), kharidAt && dayOf(basis, kharidAt)];
  const bought = t(`${day} خریده شد: ${sum}`, `bought on ${day}: ${sum}`, `اشتُري في ${day}: ${sum}`);
  const then = day ? bought : t('دیگر باز نیست', 'closed', 'لم يعد مفتوحًا');
  return {
    text: `${yesOrNo(basis, true)}${t('، ', ': ', '، ')}«${onvan}» ${then}.`,
    facts: {
      ...{ rials: done.value.current, yes: Boolean(kharidAt), ...(kharidAt && { day: kharidAt }) },
      rows: [{ kind: 'goal', id, name: onvan }],
    },
    links: linksTo(basis, 'goal', [{ id, name: onvan }]),
  };
}

/** "How much a month is that?", of the goal that was just written down and is on its card. */
function onCard({ basis, form, last, slots }: Asked): Answer | undefined {
  // The marks of the previous turn are read as if they were said now, but only right after a goal
  // was written down. In any other case the card is undefined and only a cheque can answer.
  const card = form === 'goal.month' && last?.form === 'd.goal' ? slots.with(last.marks) : undefined;
  // Nobody has a goal for a cheque.
  const ids = slots.all('what').flatMap((said) => slots.named(said, 'cheque').map(({ id }) => id));
  const cheque = form === 'goal.month' && allDues(basis).find(({ id }) => ids.includes(id));
  // A cheque named in the question goes before the card, as it is what was asked about now.
  const [rials, by] = cheque
    ? [rialsOfDue(basis, cheque), new Date(cheque.date)]
    : [card?.money()?.rials, card && dueOf(card, basis.now)];
  // Both a sum and a day are needed. Without them the caller goes on with its other readings; a
  // sum of zero counts as missing, too.
  if (!rials || !by) return;
  slots.in('what');
  const { t, money, now } = basis;
  // Months of 30.4 days, rounded, and at least one. For 90 million in 91 days that is 3 months and
  // 30 million each; with 10 days left it rounds to 0 and is raised to 1, so the whole sum falls
  // in one month. A day in the past ends at 1 as well.
  const each = rials / Math.max(Math.round((+by - now) / (30.4 * dayMs)), 1);
  const [sum, day, monthly] = [money.ofRials(rials), dayOf(basis, by), about(basis, each)];
  return {
    text: t(
      `برای ${sum} تا ${day}، ماهی حدود ${monthly} لازم است.`,
      `${sum} by ${day} takes about ${monthly} a month.`,
      `يلزم نحو ${monthly} شهريًا لجمع ${sum} قبل ${day}.`,
    ),
    facts: { rials: each, day: by },
    isReckoned: true,
  };
}

/**
 * The order of the checks matters: each early return takes away a reading that the name search
 * further down would get wrong, and most of them ask again under another form or with marks added.
 */
const goal: Tell = (asked) => {
  const { basis, form } = asked;
  const { t, money } = basis;
  // "And how much do we put there each month?", of the account that was just told
  const written = onCard(asked) ?? (form === 'goal.month' ? putThere(asked) : undefined);
  if (written) return written;
  // "How much more do we need for Italy?", where the ear marked nothing
  const isOfGoal = (word: string) => asked.slots.named(word, 'goal').length === 1;
  const isOpen = !asked.slots.has('what', 'who', 'account');
  const unheard = isOpen ? tellingWords(asked.text).find(isOfGoal) : undefined;
  // With the new mark the question is no longer open, so the second pass does not come back here.
  // A question for all goals is not narrowed to one by a word that happens to be a name.
  if (unheard && form !== 'goals.all') return asked.answerAs(form, [...asked.slots.marks, ...markOf('what', unheard)]);
  // "Did we put anything in this month?"
  if (+(asked.slots.period()?.from ?? 0) > 0 && puts.test(asked.text))
    return asked.answerAs('goal.put', asked.slots.in('what', 'when'));
  // "And 20 million a month?"
  const each = !asked.slots.has('amount') && monthlySaid.test(asked.text) ? amountIn(asked.text) : [];
  // The sum found in the text is added as an amount, and the check above for that slot keeps the
  // second pass from adding it again.
  if (each.length > 0) return asked.answerAs(form, [...asked.slots.marks, ...each]);
  const open = openGoals(basis);
  // "How far are we with saving for the laptop?" speaks of no account.
  const isGoal = asked.slots.all('what').some((said) => asked.slots.named(said, 'goal').length > 0);
  // Gives either a ready answer, when the name leads nowhere or is unclear, or the list of goals
  // to tell. Once a mark names a goal, only the two slots for things are searched, so that an
  // account mark does not spoil the match.
  const named = only(asked, open, ({ name }) => name, 'goal', isGoal ? ['what', 'what2'] : undefined);
  // "How short are we for the rent?"
  const isDue = asked.slots.all('what').some((said) => asked.slots.named(said, 'cheque', 'rule').length === 1);
  // "How much of it is in the housing fund?"
  const place = asked.slots.all('what', 'account').find((said) => asked.slots.named(said, 'account').length === 1);
  // "تو حساب زمین چقدر جمع شده؟" is asked of that account, though a goal is called so, too.
  const own = asked.slots.accountIn(asked.text);
  // Every marked thing has to be part of the account's name. Without any mark this holds as well,
  // so an account found in the text is enough.
  const isOfAccount = own !== undefined && asked.slots.all('what').every((said) => own.includes(said));
  // The account is used when no goal could be picked or when the words belong to the account. A
  // due or a question for the date keeps it out, as a balance answers neither.
  const there =
    (isAnswer(named) || isOfAccount) && !isDue && form !== 'goal.when' ? (isOfAccount ? own : place) : undefined;
  if (there) return asked.answerAs('balance.one', markOf('account', there));
  // Failing to find a goal is the last sign that a rent or cheque was meant, so the cover of that
  // due is told instead of the failure.
  if (isAnswer(named)) return isDue ? asked.answerAs('due.covered') : named;
  // "به نود میلیون می‌رسیم؟" is that of 90 million.
  const sum = named.length > 1 ? asked.slots.money()?.rials : undefined;
  // With a single goal the sum is undefined here, nothing matches, and the amount stays free to be
  // read as a monthly deposit.
  const ofSum = named.filter(({ value }) => value.target === sum);
  // The sum chooses only when one target equals it exactly; with none or several the whole list
  // stays.
  const found = ofSum.length === 1 ? ofSum : named;
  const [first, ...others] = found;
  // An empty list may still mean a goal that is already closed, so that is tried before saying
  // that none is open.
  if (!first)
    return reachedBefore(asked) ?? nothing(t('هیچ هدفی باز نیست.', 'You have no open goal.', 'لا هدف مفتوحًا لديك.'));
  const rest = asked.slots.with(asked.slots.marks.filter(({ slot }) => slot !== 'amount'));
  // When the sum chose the goal, its mark is removed first. Otherwise "do we reach 90 million?"
  // would be told as 90 million put aside each month.
  if (others.length === 0) return tellOne(found === ofSum ? { ...asked, slots: rest } : asked, first);
  const lines = found.map(({ goal, name, value, paceWith }) => {
    const { date, isOnTrack } = paceWith();
    // Lateness needs a deadline, and it is shown only together with a projected month, as the next
    // line leaves both out when there is no date.
    const by = goal.tarikhHadaf && !isOnTrack ? t('، دیرتر از موعد', ', later than planned', '، بعد الموعد') : '';
    const then = date ? `${t('، ', ', ', '، ')}${monthOf(date, basis.language)}${by}` : '';
    const [saved, left] = [value.current, value.remaining].map((rials) => money.ofRials(rials));
    return t(
      `${name}: ${saved} جمع شده، ${left} مانده${then}`,
      `${name}: ${saved} saved, ${left} missing${then}`,
      `${name}: جُمع ${saved}، بقي ${left}${then}`,
    );
  });
  // What the deadline demands goes first; a goal without such a sum counts with its usual deposit,
  // or with zero.
  const monthlyOf = ({ paceWith }: Known) => paceWith().neededMonthly ?? paceWith().monthly ?? 0;
  // The three totals run over the same goals that are listed, so the headline agrees with the
  // lines below it.
  const [current, remaining, monthly] = [
    ...[({ value }: Known) => value.current, ({ value }: Known) => value.remaining, monthlyOf],
  ].map((of) => found.reduce((sum, one) => sum + of(one), 0)) as [number, number, number];
  const [saved, left, needed] = [current, remaining, monthly].map((rials) => money.ofRials(rials));
  const all = t(
    `روی هم ${saved} جمع شده و ${left} مانده؛ برای همه ماهی ${needed} لازم است:`,
    `${saved} is saved in all, ${left} is missing; all of them take ${needed} a month:`,
    `جُمع ${saved} إجمالًا وبقي ${left}؛ وتحتاج كلها ${needed} شهريًا:`,
  );
  // The headline names all three totals, while the facts carry the one that was asked for; any
  // other form gets what is saved.
  const rials = form === 'goal.month' ? monthly : form === 'goal.left' ? remaining : current;
  return {
    text: `${all}\n\n${listed(lines)}`,
    facts: { rials, count: found.length, rows: found.map(rowOf) },
    links: linksTo(basis, 'goal', found),
  };
};

/** Whether and how much was put aside in a time. */
const put: Tell = (asked) => {
  const { basis, slots } = asked;
  const { t, money, now, language } = basis;
  // Deposits into an account are tried first, before the words are searched for a goal.
  const there = putThere(asked);
  if (there) return there;
  const found = only(asked, openGoals(basis), ({ name }) => name, 'goal');
  if (isAnswer(found)) return found;
  // "پولی که واسه لپ‌تاپ گذاشتم چقدر شده؟" is asked of all that lies there.
  if (slots.has('what') && !slots.has('when') && !read(asked.text).has('newest')) return asked.answerAs('goal.saved');
  // "What did we put in the last time?"
  const known = found.flatMap(({ deposits: all, name }) => all.map((one) => ({ one, name })));
  // A deposit without a date counts as the oldest. With no deposits at all this is minus infinity,
  // which stays unused because the next line asks for at least one.
  const latest = Math.max(...known.map(({ one }) => +new Date(one.tarikh ?? 0)));
  const isOfLast = known.length > 0 && !slots.has('when') && read(asked.text).has('newest');
  // The last time is a whole day, so two deposits on that day are told together. Otherwise the
  // time that was said counts, or the current month.
  const period = isOfLast
    ? periodFrom(startOfDay(latest), startOfDay(latest, 1), now, language)
    : (slots.period() ?? periodAround(now, 'month', language));
  const { name: time } = period;
  const deposits = known.filter(({ one }) => isIn(period, one.tarikh));
  // The sign keeps what was taken out apart from what was put in: 30 million in and 10 million out
  // add up to 20 million.
  const rows = deposits.map(
    ({ one, name }) => ({ kind: 'goal', id: one.hadafId, name, rials: signOf(one) * costOf(one) }) as const,
  );
  const rials = rows.reduce((sum, one) => sum + one.rials, 0);
  // The goal is named only when there is just one; for several the sentence speaks of the total.
  const of =
    found.length === 1 ? t(` برای «${found[0]!.name}»`, ` for “${found[0]!.name}”`, ` لـ«${found[0]!.name}»`) : '';
  const sum = money.ofRials(rials);
  // Whether anything happened is judged by the number of entries and not by the sum, which can
  // come to zero when what went in was taken out again.
  return {
    text:
      deposits.length === 0
        ? t(`نه، ${time} چیزی${of} کنار گذاشته نشده.`, `No. ${time}: nothing${of}.`, `لا. ${time}: لم يُدخر شيء${of}.`)
        : t(`${time} ${sum}${of} کنار گذاشتی.`, `${time}: you put ${sum} aside${of}.`, `${time}: ادخرت ${sum}${of}.`),
    facts: { rials, count: rows.length, yes: rows.length > 0, rows },
    links: linksTo(basis, 'goal', found),
  };
};

const shared: Tell = ({ basis }) => {
  const { t, money, db, owner } = basis;
  // The owner has to be a known person; the lookup is not checked here.
  const all = sharedGoalsOf(db, findPerson(db, owner)!);
  const lines = all.map(
    ({ onvan, ownerName, savedRial, targetRial }) =>
      `${onvan} (${ownerName}): ${money.ofRials(savedRial)} / ${money.ofRials(targetRial)}`,
  );
  // An empty list leaves no text, and the sentence that nothing is shared takes its place.
  return {
    text: listed(lines) || t('در هدف کسی شریک نیستی.', 'You share nobody’s goal.', 'لا تشارك في هدف أحد.'),
    facts: { count: all.length, rows: all.map(({ hadafId, onvan }) => ({ kind: 'goal', id: hadafId, name: onvan })) },
    links: linksTo(basis, 'goal'),
  };
};

const uses: readonly SlotName[] = ['what', 'due'];
const source = 'list_savings_goals';

/**
 * Forms listed in one string share a tell, which tells them apart by asked.form. A new name in the
 * first group therefore also needs a look at the order in tellOne, or it is told like goal.left.
 */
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
