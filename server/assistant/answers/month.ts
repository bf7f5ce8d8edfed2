/*
 * Answers questions about how money comes out over a month: what is left, what can be saved, how
 * long it lasts, how a month went. Each handler first looks for words that belong to another kind
 * of question and hands those over with answerAs; otherwise it returns text, usually with facts
 * and links. The facts are more than decoration, because handlers here compute with the facts of
 * other answers and reuse their texts. Amounts stay in signed rials until they are put into words,
 * and the table at the end ties each handler to its form names.
 */
import { typeOfAccount } from '#core/model/account-type.ts';
import { Facts } from '#core/model/advice/facts.ts';
import { leftAtMonthEnd, mayCostADay, type Purse, purseOf, spendingAnswer } from '#core/model/advice/may-spend.ts';
import { dayMs, dayNumber, startOfDay } from '#core/model/day-number.ts';
import { formatNumber } from '#core/model/format.ts';
import { formatJalaliMonthYear } from '#core/model/jalali.ts';
import { roundDown } from '#core/model/plan/split.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { checkinAnswer } from '#server/features/plan/checkin.ts';
import { monthPlanOf } from '#server/features/plan/month-plan.ts';
import { entriesWith, rowOfSum, sumOf, sumsListed } from '../books/entries.ts';
import { kindsSaid } from '../books/held.ts';
import { leftAfterMonths, monthSpan, monthsIn, monthsUntil, wholeMonths } from '../books/months.ts';
import { isAllIncome, tellingWords as thingsIn } from '../books/names.ts';
import { homesOf } from '../books/owned.ts';
import { recorded, type Stretch } from '../books/recorded.ts';
import { type Answer, type Asked, formRows, rowsUsing, type SlotName, type Tell, unmarked } from '../form.ts';
import { focusOf } from '../just-told.ts';
import { read, unitAsked } from '../referring-words.ts';
import { about, joined, leaves, listed, yesOrNo } from '../say.ts';
import { type Period, periodAround } from '../slots/calendar.ts';
import { isSum, sumsIn } from '../slots/money.ts';
import { isThing } from '../slots/same-things.ts';
import { namesNothing } from '../slots/slots.ts';
import { speaksOfBoth, tellingWords } from '../telling.ts';
import { wagesIn } from './compared.ts';
import { lastsAlone } from './covered.ts';
import { anyBills, toUs } from './dues.ts';
import { groupsOf } from './foremost.ts';
import { leftThere, placeIn } from './supposed.ts';
import { timesOf } from './two-times.ts';

const toPlan = ({ t }: Basis) => [{ title: t('برنامه‌ی ماه', 'Plan of the month', 'خطة الشهر'), route: '/app/plan' }];

/**
 * Given wherever the averages or the income are missing. It carries no facts, so a caller that
 * reads facts from an answer has to bring its own default.
 */
const noWholeMonth = (basis: Basis): Answer => ({
  text: basis.t('هنوز یک ماه کامل ثبت نشده.', 'No whole month is recorded yet.', 'لم يُسجَّل شهر كامل بعد.'),
  links: toPlan(basis),
});

/** What is left then, and what a day may cost until the next income. */
const lasts: Tell = (asked) => {
  const { basis, form, slots, text } = asked;
  const { t, money, advice, language } = basis;
  // "امروز میتونم ۲ میلیون خرج کنم"
  const sum = sumsIn(text)
    .map(({ from, to }) => text.slice(from, to))
    .find(isSum);
  // A sum in the question makes it one of affording that sum, whatever else is asked. The account
  // marks go along, so a named account still counts there. This has to come before any period is
  // read, or the sum would be ignored.
  if (sum) return asked.answerAs('plan.afford', [...slots.in('account'), { slot: 'amount', said: sum }]);
  const alone = lastsAlone(asked);
  if (alone) return alone;
  if (toUs.test(text) && !read(text).has('left')) return asked.answerAs('due.in');
  const then = slots.period('when', true) ?? slots.period('due');
  // A period's end is exclusive, so its last day is the day before. Counting from the end itself
  // could push a period that closes with a month into the next one. Zero months leads to the purse
  // of the present below.
  const months = then ? monthsUntil(basis, startOfDay(then.to, -1)) : 0;
  const calendar = t('تقویم سررسیدها', 'Calendar of payments due', 'تقويم الاستحقاقات');
  const links = [{ title: calendar, route: '/app/calendar' }];
  if (then && months > 0) {
    const left = leftAfterMonths(basis, months);
    if (left === undefined) return noWholeMonth(basis);
    // The sign is spent on the yes or no and on the wording from leaves, so the amount itself is
    // shown without it. The facts below keep the signed figure.
    const [yes, rest] = [yesOrNo(basis, left >= 0), `${money.ofRials(Math.abs(left))}`];
    const text = t(
      `${yes}. با سررسیدها و خرج همیشگی، ${then.name} حدود ${rest} ${leaves(basis, left)}.`,
      `${yes}. With dues and usual spending about ${rest} ${leaves(basis, left)}: ${then.name}.`,
      `${yes}. مع الاستحقاقات والإنفاق المعتاد ${leaves(basis, left)} نحو ${rest}: ${then.name}.`,
    );
    return { text, facts: { rials: left, yes: left >= 0 }, links };
  }
  const purse = purseOf(advice, true);
  const { month, day } = spendingAnswer(purse, { language, amount: money.ofRials });
  // What a day may cost has other limits, such as budgets: beside what is left it sounds wrong.
  const [first, second] = form === 'plan.may' && day ? [day, month] : [month, day?.tone === 'ok' ? undefined : day];
  const aDay = mayCostADay(purse);
  // The two forms share this handler but not their figure. For plan.may it is the daily amount:
  // when that is null, rials is left out and yes is false, while an amount of 0 is given as 0,
  // also with a no. Other forms get what is left at month end, where exactly 0 is still a yes.
  const facts =
    form === 'plan.may'
      ? { ...(aDay !== null && { rials: aDay }), yes: (aDay ?? 0) > 0 }
      : { rials: leftAtMonthEnd(purse), yes: leftAtMonthEnd(purse) >= 0 };
  const budgets = day && form === 'plan.may' ? aboveBudgets(basis, purse) : '';
  // The note on budgets stands right after the daily amount it explains, which comes first in
  // plan.may. An empty note and an absent second sentence are dropped before joining, so no stray
  // spaces remain.
  return { text: [first.text, budgets, second?.text].filter(Boolean).join(' '), facts, links };
};

/** Else whoever sees how much is left wonders why a day may cost so little. */
function aboveBudgets({ t, money }: Basis, { perDay, free, nextIncome }: Purse): string {
  // On the day of the next income the days may be 0; counting at least one avoids dividing by
  // zero.
  const aDay = free / Math.max(nextIncome.days, 1);
  // Only a clear gap is worth explaining. With 9 million free for 10 days the money allows 900,000
  // a day; against a budget limit of 600,000 that is exactly 1.5 times, so the note is given. With
  // 8 million free it is not.
  if (perDay.limit !== 'budgets' || aDay < 1.5 * perDay.rials) return '';
  const sum = money.ofRials(roundDown(aDay));
  return t(
    `این سقف از بودجه‌هایت می‌آید؛ خود پول برای روزی ${sum} کافی است.`,
    `That is what your budgets leave: the money itself would do for ${sum} a day.`,
    `هذا ما تتيحه ميزانياتك؛ والمال نفسه يكفي لـ${sum} يوميًا.`,
  );
}

/**
 * A mean month in milliseconds, for turning spans of time into a number of months. It is only an
 * approximation: 31 days come out as about 1.02, so the users of it round.
 */
const monthLength = 30.4 * dayMs;

/** One flight to Hamburg in the last months is nothing that comes each month. */
function paidOnce({ basis, answerAs }: Asked, capacity: number): string {
  // The period is passed as spoken words, as a question would hold them, and here means the last
  // three months. Without facts the total is 0 and the rows are empty, which ends in no sentence
  // at all.
  const { rials = 0, rows = [] } = answerAs('spent.unusual', [{ slot: 'when', said: '۳ ماه گذشته' }]).facts ?? {};
  const [most] = rows.toSorted((a, b) => b.rials! - a.rials!);
  // A third of the one-time costs is given back to each month. With a capacity of -2 million and 9
  // million paid once, 1 million a month is left. If the result is still not above zero, the costs
  // don't explain the shortage and nothing is said.
  const left = capacity + rials / 3;
  if (!most || left <= 0) return '';
  const [one, rest] = [`${most.name} (${basis.money.ofRials(most.rials!)})`, about(basis, left)];
  return basis.t(
    ` خرج‌های یک‌باره هم در این حساب است، مثل ${one}. بدون آن‌ها ماهی حدود ${rest} می‌ماند.`,
    ` That includes what was paid only once, such as ${one}. Without it about ${rest} a month is left.`,
    ` يشمل ذلك ما دُفع مرة واحدة، مثل ${one}. من دونه يبقى نحو ${rest} شهريًا.`,
  );
}

/** What a month leaves over; "until Nowruz" adds up. */
const save: Tell = (asked) => {
  const { basis, slots } = asked;
  const { t, advice, now } = basis;
  const { capacity } = advice;
  // Null means that no capacity is known, which differs from a capacity of 0. It has to be caught
  // before the arithmetic below, where null would pass for zero.
  if (capacity === null) return noWholeMonth(basis);
  const sum = about(basis, Math.abs(capacity));
  const links = toPlan(basis);
  const short = t(`ماهی ${sum} کم می‌آوری.`, `You are ${sum} short a month.`, `ينقصك ${sum} شهريًا.`);
  if (capacity <= 0) return { text: short + paidOnce(asked, capacity), facts: { rials: capacity, yes: false }, links };
  const until = slots.period('due') ?? slots.period('when', true);
  // Only the time still ahead counts, so a period already running is measured from now. With 100
  // days to go, 100 / 30.4 is 3.29, so 3 months add up; with 20 days it is 1, and the plain
  // monthly answer is given.
  const months = until ? Math.round((+until.to - Math.max(+until.from, now)) / monthLength) : 1;
  const each = t(
    `ماهی حدود ${sum} می‌توانی پس‌انداز کنی؛ این میانگین چیزی است که از درآمدت مانده.`,
    `You can save about ${sum} a month: that is what your income left over on average.`,
    `يمكنك ادخار حوالي ${sum} شهريًا: هذا متوسط ما بقي من دخلك.`,
  );
  if (!until || months < 2) return { text: each, facts: { rials: capacity, yes: true }, links };
  const all = about(basis, capacity * months);
  const text = t(
    `${until.name} حدود ${all} جمع می‌شود؛ ماهی ${sum}.`,
    `${until.name}: about ${all}, at ${sum} a month.`,
    `${until.name}: نحو ${all}، بمعدل ${sum} شهريًا.`,
  );
  // Here rials is the total over all the months, while in the monthly answer above it is the
  // figure for one month; count is present only with the total.
  return { text, facts: { rials: capacity * months, yes: true, count: months }, links };
};

/**
 * Word endings that hint at more than one. Together with a word for loans they let the word stand
 * as it was said, meaning loans in general, instead of being looked up as the name of a single
 * one.
 */
const several = /(?:s|ها?|قسطا|اقساط|قروض)$/u;
/** "از حقوق امیر بعد از قسط ماشین و یخچال": only those wages, and only what is named of the dues. */
function afterNamed(asked: Asked) {
  const { slots, answerAs, text } = asked;
  const isWage = (said: string) => tellingWords(said).some((word) => slots.isCalled('حقوق', word));
  const areLoans = (said: string) => kindsSaid(said).includes('plan');
  // "راتبي للإيجار"
  const withoutWage = (said: string) => said.replace(/\S+\s*/gu, (word) => (isWage(word) ? '' : word)).trim();
  // A phrase is a due when something of it is left after the wage words are gone, it is no member
  // of the household, and it names something other than bills in general. Words for loans pass
  // even where that last test would drop them.
  const isDue = (said: string) =>
    said !== '' && !slots.isMember(said) && ((!namesNothing(said) && !anyBills.test(said)) || areLoans(said));
  const heard = slots
    .in('what', 'what2', 'without')
    .map(({ said }) => withoutWage(said))
    .filter(isDue);
  // "راتبي بعد الإيجار": the wage alone was heard.
  const dueIn = (word: string) => {
    // These words are kept as said rather than swapped for a name from the books. Only an Arabic
    // "and" written onto the article is cut off: "والأقساط" becomes "الأقساط".
    if ((areLoans(word) && several.test(word)) || slots.named(word, 'person').length === 1)
      return word.replace(/^و(?=ال)/u, '');
    // A word counts only if it leads to exactly one due; if it fits several, none is picked. Wage
    // words are kept out twice, by the word itself and by the name found, so that income is not
    // subtracted as a due.
    const [due, ...others] = isWage(word) ? [] : slots.named(word, 'rule', 'plan');
    return due && others.length === 0 && !isWage(due.name) ? due.name : [];
  };
  const of = [...heard, ...tellingWords(unmarked(text, slots.marks)).flatMap(dueIn)];
  const each = of.map((said) => answerAs('due.sum', [{ slot: 'what', said }]).facts?.rials ?? 0);
  // One due without a known sum spoils the whole: 3 and 2 million give 5, but 3 million and 0 give
  // undefined. A partial sum would look complete next to all the names. The names are then dropped
  // too, and the caller falls back to all regular dues.
  const dues = each.length > 0 && !each.includes(0) ? each.reduce((sum, rials) => sum + rials, 0) : undefined;
  const income = isWage(text) ? wagesIn(asked, slots.in('what', 'what2', 'without'))?.rials : 0;
  return { income, dues, of: dues ? of : [] };
}

/** Of a month's income, once all that is due each month is paid. */
const after: Tell = (asked) => {
  const { basis } = asked;
  const { t, money, advice } = basis;
  const { plan, regularDues } = advice;
  const there = leftThere(asked);
  if (there) return there;
  const named = afterNamed(asked);
  // "What is left of this month's income?" is told of what came in and went so far.
  const [time] = named.income || named.dues ? [] : [...asked.slots.in('when'), ...asked.slots.timesIn(asked.text)];
  if (time) return asked.answerAs('saved.sum', [{ slot: 'when', said: time.said }]);
  // The two fallbacks differ on purpose of the values they meet: an income of 0 or undefined both
  // mean that no wage was found, while missing dues are told by undefined alone.
  const [earned, due] = [named.income || plan.monthlyIncome, named.dues ?? regularDues.all];
  if (earned <= 0) return noWholeMonth(basis);
  // With 60 million earned and 22 due, 38 is left. With 20 earned it is -2, shown as 2 with the
  // wording for a shortage, while the facts keep the minus.
  const left = earned - due;
  const [income, sum, rest] = [earned, due, Math.abs(left)].map((rials) => money.ofRials(rials));
  const names = named.of.map((said) => t(`«${said}»`, `“${said}”`, `«${said}»`));
  const of = joined(basis, names);
  const dues = of
    ? t(`${sum} ${of}`, `${sum} for ${of}`, `${sum} لـ${of}`)
    : t(`${sum} قسط و خرج ثابت`, `${sum} of installments and fixed costs`, `${sum} أقساط ومصاريف ثابتة`);
  return {
    text: t(
      `از ${income} درآمد ماهانه، بعد از ${dues}، ${rest} ${leaves(basis, left)}.`,
      `Of ${income} a month, ${rest} ${leaves(basis, left)} after ${dues}.`,
      `من دخل شهري ${income} ${leaves(basis, left)} ${rest} بعد ${dues}.`,
    ),
    facts: { rials: left },
    links: toPlan(basis),
  };
};

/** For how many months the money lasts; "how long would our savings last?" is asked of these alone. */
const reserve: Tell = ({ answerAs, basis, slots, text, told }) => {
  // "If Amir lost his job", only his wage is gone.
  const said = slots
    .all('who', 'without')
    .flatMap((one) => one.split(' '))
    .find(slots.isMember);
  if (said) return answerAs('plan.if', [{ slot: 'who', said }]);
  const { t, money, language, advice, now } = basis;
  const { monthlyNeeds: needs, spentMonthly } = advice;
  // Besides the missing reserve this catches a usual spending of 0, by which the money is divided
  // further down.
  if (advice.reserve === null || !spentMonthly) return noWholeMonth(basis);
  const { accounts, balances } = booksFor(basis, now);
  const called = (all: readonly string[]) =>
    accounts.filter(({ name }) => all.some((one) => slots.isCalled(name, one)));
  const wordsIn = (...of: readonly SlotName[]) => slots.in(...of).flatMap(({ said }) => tellingWords(said));
  // "Without touching the savings"; "without income" says just what is asked.
  const [without] = called(wordsIn('without'));
  const savings = called(tellingWords(text)).filter((one) => one !== without && typeOfAccount(one) === 'deposit');
  // "How long would that last us?", after one was told
  const spoken = accounts.filter(({ id }) => id === focusOf(told)?.id);
  // The first of three lists that holds anything wins: accounts heard in the slot, then deposits
  // named anywhere in the text, then the account just talked about. If the winner holds several
  // accounts, or one is to be left out, no single account is taken and the answer is about all the
  // money.
  const [own, ...others] = [called(wordsIn('account')), savings, spoken].find(({ length }) => length > 0) ?? [];
  const account = others.length === 0 && !without ? own : undefined;
  const holding = balances.get((account ?? without)?.id ?? '') ?? 0;
  // The reserve is counted in months of needs, so it is multiplied back into money. With 4 months
  // at 20 million there are 80; leaving out an account of 20 million makes 60. That lasts 3 months
  // for the needs, and 2 if 30 million is usually spent.
  const rials = account ? holding : advice.reserve * needs - holding;
  const [all, least] = [spentMonthly, needs].map((sum) => formatNumber(rials / sum, { decimals: 1, language }));
  const [holds, name] = [money.ofRials(rials), account ? `«${account.name}»` : t('پولت', 'your money', 'مالك')];
  const answer = t(
    `اگر درآمدی نباشد، ${name} (${holds}) حدود ${least} ماه برای نیازهایت کافی است، و با خرج همیشگی ${all} ماه.`,
    `Without any income, ${name} (${holds}) would cover your needs for about ${least} months, and all you usually spend for ${all}.`,
    `من دون أي دخل، يكفي ${name} (${holds}) حاجاتك نحو ${least} أشهر، وإنفاقك المعتاد ${all}.`,
  );
  const links = [{ title: t('هدف‌های پس‌انداز', 'Savings goals', 'أهداف التوفير'), route: '/app/hadaf' }];
  return { text: answer, facts: { count: rials / needs }, links };
};

const health: Tell = (asked) => {
  const { basis, text } = asked;
  const { t, money, advice } = basis;
  const { isAllWell, isInOrder, capacity, netWorth, shortOn } = advice;
  // Overdue means due on a day before today with something still to pay. What falls due today is
  // not late yet.
  const late = advice.payables.filter(({ day, rials }) => day < dayNumber(basis.now) && rials > 0);
  // The first case that fits decides. A question about both earning and spending is told from the
  // capacity, where 0 counts as earning more; if that is unknown, it is treated like any other and
  // gets the general verdict.
  const head =
    speaksOfBoth(text) && capacity !== null
      ? capacity >= 0
        ? t('درآمدت بیشتر از خرجت است.', 'You earn more than you spend.', 'دخلك أكثر من إنفاقك.')
        : t('خرجت بیشتر از درآمدت است.', 'You spend more than you earn.', 'إنفاقك أكثر من دخلك.')
      : isAllWell || isInOrder
        ? t('اوضاع مرتب است.', 'All is in order.', 'الأمور على ما يرام.')
        : shortOn
          ? t('پولت تا سررسیدهای بعدی کم می‌آید.', 'Money is short for the next dues.', 'مالك لا يكفي للاستحقاقات.')
          : t('جای بهتر شدن هست.', 'There is room for better.', 'هناك مجال للتحسن.');
  const without = homesOf(basis).length > 0 ? t(' بدون املاک', ' without property', ' دون العقارات') : '';
  // The slots are emptied so that a period in the question can't turn the monthly saving into a
  // total over months. A null capacity gives false here and is filtered out, so the sentence about
  // no whole month doesn't end up in the list.
  const lines = [
    capacity !== null && save({ ...asked, slots: asked.slots.with([]) }).text,
    late.length > 0 &&
      t(`${late.length} سررسید عقب افتاده`, `${late.length} payments are overdue`, `${late.length} استحقاقات متأخرة`),
    t(
      `خالص دارایی‌ات${without} ${money.ofRials(netWorth)} است`,
      `Your net worth${without} is ${money.ofRials(netWorth)}`,
      `صافي ثروتك${without} ${money.ofRials(netWorth)}`,
    ),
  ].filter((line) => line !== false);
  return { text: `${head}\n\n${listed(lines)}`, facts: { yes: isInOrder, rials: netWorth }, links: toPlan(basis) };
};

/** What the household put aside then, where those are whole weeks or months: of others nobody can tell. */
function putAsideIn(basis: Basis, { kind, from, to }: Period): number | null {
  const { now, advice } = basis;
  const { all, movements } = recorded(basis, { from, to });
  const facts = new Facts({
    ...{ books: booksFor(basis, now), advice, today: now },
    ...{ movements: [...movements.values()].flat(), transactions: all },
  });
  const stretch = { isWeek: kind === 'week', first: from, last: startOfDay(to, -1) };
  const span = facts.spanOf(stretch);
  const isWhole = span.from === dayNumber(from) && span.from + span.length === dayNumber(to);
  // The span that Facts makes of the stretch must match the period at both ends. From day 100 to
  // an exclusive day 130 it has to start at 100 and be 30 long; otherwise the figure would belong
  // to other days than those asked about.
  return isWhole ? facts.putAside(stretch) : null;
}

/** What came in then, and what was spent. */
const bothIn = (asked: Asked, period: Stretch) =>
  (['daramad', 'hazine'] as const).map((flow) =>
    entriesWith({ ...asked, slots: asked.slots.with([]) }, flow, []).within(period),
  );

/** "In which months did we spend more than came in?", "which month did we save most?" */
function leftByMonth(asked: Asked): Answer {
  const { basis, slots, text } = asked;
  const { t, money, now, language } = basis;
  const months = monthsIn(slots.period() ?? wholeMonths(basis), now).slice(-12);
  const sums = months
    .map((month) => {
      // The order follows the flows in bothIn, income first. Swapping them there would turn every
      // sign here.
      const [income, spent] = bothIn(asked, monthSpan(month)).map(sumOf) as [number, number];
      return { name: formatJalaliMonthYear(month, language), rials: income - spent };
    })
    .sort((a, b) => b.rials - a.rials);
  // The months are sorted from most to least left, so turning the filtered ones round puts the
  // worst first: of 5, -1 and -4 this gives -4, -1. The filter has made a new array, so sums keeps
  // its own order for the other case.
  const over = sums.filter(({ rials }) => rials < 0).reverse();
  const many = over.length;
  const head = t(
    `در ${many} ماه خرج بیشتر بود:`,
    `In ${many} months more was spent:`,
    `في ${many} أشهر كان الإنفاق أكثر:`,
  );
  const isOfOver = speaksOfBoth(text);
  // If no month was overspent, all of them are listed, so the claim of 0 months comes with its
  // figures. The count in the facts is of the overspent months in either case.
  const shown = isOfOver && many > 0 ? over : sums;
  const lines = shown.map(({ name, rials }) => `${name}: ${money.ofRials(rials, { signed: true })}`);
  const [best] = lines;
  const left = t(`بیشترین مانده از درآمد: ${best}.`, `Most was left of ${best}.`, `أكثر ما بقي من الدخل: ${best}.`);
  return {
    text: `${isOfOver ? head : left}\n\n${listed(lines)}`,
    facts: { rials: shown[0]?.rials ?? 0, count: many, yes: many > 0, rows: shown.map(rowOfSum) },
  };
}

/** With what is left of it. */
function reviewOf(asked: Asked, period: Period): Answer {
  const { basis, form } = asked;
  const [{ t, money, now }, { name }] = [basis, period];
  const [came, went] = bothIn(asked, period);
  const [income, spent] = [sumOf(came!), sumOf(went!)];
  const [left, aside] = [income - spent, putAsideIn(basis, period)];
  const [earned, paid, rest, kept] = [income, spent, Math.abs(left), aside ?? 0].map((rials) => money.ofRials(rials));
  // "چقدر در ماه برامون میمونه؟"
  const exact = (Math.min(+period.to, now) - +period.from) / monthLength;
  // Spans close to whole months are taken as whole, as calendar months differ in length: 62 days
  // are 2.04 and count as 2, so the average is a plain half. 50 days are 1.64 and stay so. For a
  // period still running only the days gone by count.
  const months = Math.abs(exact - Math.round(exact)) < 0.1 ? Math.round(exact) : exact;
  // This is worked out for short spans too, even at the very start of a period when months is 0.
  // The result is of no use then, and it is told only above 1.5 months.
  const each = about(basis, Math.abs(left) / months);
  const told = [
    t(
      `${name} ${earned} درآمد و ${paid} خرج داشتی؛ ${rest} ${left < 0 ? 'بیشتر از درآمد' : 'ماند'}.`,
      `${name}: ${earned} came in and ${paid} was spent, ${left < 0 ? `${rest} more than came in` : `so ${rest} is left`}.`,
      `${name}: دخل ${earned} وأُنفق ${paid}${left < 0 ? `، أي ${rest} أكثر من الدخل` : `؛ بقي ${rest}`}.`,
    ),
    months > 1.5 &&
      t(`میانگین هر ماه ${each} است.`, `That is ${each} a month on average.`, `أي ${each} شهريًا في المتوسط.`),
    aside && t(`${kept} هم کنار گذاشتی.`, `You put ${kept} aside.`, `وادخرت ${kept}.`),
  ].filter(Boolean);
  const most = form === 'month.review' ? groupsOf(basis, went!, false).slice(0, 3) : [];
  return {
    text: `${told.join(' ')}${most.length > 0 ? `\n\n${sumsListed(basis, most)}` : ''}`,
    facts: { rials: left, yes: left >= 0 },
    links: [{ title: t('گزارش‌ها', 'Reports', 'التقارير'), route: '/app/reports' }],
  };
}

/** How a month went; "did we save more than last year?" is told of both. */
const review: Tell = (asked) => {
  const { basis, form, slots, text } = asked;
  const { has } = read(text);
  if (unitAsked(text) === 'months' && has('more', 'fewer', 'most', 'least')) return leftByMonth(asked);
  // "How much was in savings at the start of the year?"
  const isOfAccount = slots.has('account') || has('account') || /موجودی|رصيد|balance/iu.test(text);
  const account = form === 'saved.sum' && isOfAccount ? placeIn(asked) : undefined;
  // An account in the question means its balance is wanted, not what income left over. The time
  // marks go along, so the balance is told for that time.
  if (account) return asked.answerAs('balance.one', [...slots.in('when'), { slot: 'account', said: account }]);
  // "بعد پول بنزین آذر چقد از تاکسی برام موند"
  const source =
    slots.has('without') && thingsIn(unmarked(text, slots.marks)).find(({ word }) => slots.titles(word)[0]);
  if (source) return asked.answerAs('spent.sum', [...slots.marks, { slot: 'what', said: source.word }]);
  // The current month stands in when no period is named. Later checks therefore ask the slots
  // whether a time was really said, since the period alone no longer shows it.
  const period = slots.period() ?? periodAround(basis.now, 'month', basis.language);
  // "How much is left over in an average month?"
  if (!slots.has('when') && (slots.per() === 'month' || has('mean', 'rate'))) return asked.answerAs('plan.save');
  // "پول نون مهر، آبان و آذر رو جدا بگو" is about bread.
  const isBought = (word: string) =>
    // "می‌گم" holds no water.
    !/^ن?می$/.test(word) && isThing(word) && !isAllIncome(word) && slots.named(word, 'category').length === 1;
  const thing = form === 'month.review' ? thingsIn(text).find(({ word }) => isBought(word)) : undefined;
  if (thing) return asked.answerAs('spent.months', [...slots.marks, { slot: 'what', said: thing.word }]);
  const isOver = slots.has('when') && +period.to <= basis.now;
  // "Are we saving anything?": this month's wages may not have come yet.
  const usual = form === 'saved.sum' && !slots.has('when') ? `${asked.answerAs('plan.save', []).text} ` : '';
  const month = reviewOf(asked, period);
  // Two periods are told if a second one was named, or if "more" or "fewer" is asked of saving in
  // a period that is over. When the question speaks of both income and spending, "more" compares
  // these two within one period, so one review is enough.
  if (!slots.has('when2') && !(isOver && form === 'saved.sum' && has('more', 'fewer') && !speaksOfBoth(text)))
    return { ...month, text: usual + month.text };
  const { later, earlier } = timesOf(asked);
  const [one, other] = [later, earlier].map((time) => reviewOf(asked, time)) as [Answer, Answer];
  // Yes means that more was left in the later period than in the earlier one: 12 against 9
  // million, but also -1 against -3. The other facts remain those of the later period.
  const yes = (one.facts?.rials ?? 0) > (other.facts?.rials ?? 0);
  return { ...one, text: `${one.text}\n\n${other.text}`, facts: { ...one.facts, yes } };
};

const plan: Tell = ({ basis }) => {
  const { t, money } = basis;
  const { income, lines, shortfall } = monthPlanOf(basis);
  if (income <= 0) return noWholeMonth(basis);
  // Lines without money are left out, and the count in the facts is of the lines shown, not of all
  // in the plan.
  const parts = lines.filter(({ rials }) => rials > 0).map(({ title, rials }) => `${title}: ${money.ofRials(rials)}`);
  const short =
    shortfall > 0
      ? `\n\n${t(`${money.ofRials(shortfall)} کم می‌آید.`, `${money.ofRials(shortfall)} is missing.`, `ينقص ${money.ofRials(shortfall)}.`)}`
      : '';
  return {
    text: `${t(`${money.ofRials(income)} درآمد این دوره این‌طور تقسیم می‌شود:`, `This is how ${money.ofRials(income)} of this period’s income is divided:`, `هكذا يُقسم دخل هذه الفترة ${money.ofRials(income)}:`)}\n\n${listed(parts)}${short}`,
    facts: { rials: income, count: parts.length },
    links: toPlan(basis),
  };
};

const checkin: Tell = ({ basis }) => {
  const { t, money } = basis;
  const { label, valueRial, text } = checkinAnswer(basis).number;
  return {
    text: `${label}: ${money.ofRials(valueRial)}. ${text}`,
    facts: { rials: valueRial },
    links: [{ title: t('چکاپ هفتگی', 'Weekly check-in', 'الفحص الأسبوعي'), route: '/app/checkin' }],
  };
};

const source = 'analyze_cashflow_forecast';
const row = rowsUsing(source);
const saving = rowsUsing('analyze_savings_capacity');

/**
 * Some keys hold two forms for one handler, which is why lasts and review look at the form they
 * were asked in; what follows the colon is not part of the name they compare with. Other handlers
 * also ask for these forms by name, as with plan.save and saved.sum, so a form renamed here must
 * be renamed in those calls too.
 */
export const monthForms = {
  ...row('plan.month_end plan.may:a_day', lasts, 'runs_short', [
    'پول تا آخر ماه',
    'Money until month end',
    'المال حتى نهاية الشهر',
  ]),
  ...saving('plan.save', save, 'capacity', ['چقدر می‌شود پس‌انداز کرد', 'How much can be saved', 'كم يمكن ادخاره']),
  ...formRows('plan.after', {
    ...{ tell: after, key: 'capacity', uses: ['what'], source },
    label: [
      'آنچه بعد از سررسیدها از درآمد می‌ماند',
      'What dues leave of the income',
      'ما يبقى من الدخل بعد الاستحقاقات',
    ],
  }),
  ...saving('plan.reserve', reserve, 'reserve', ['پس‌انداز برای روز مبادا', 'The emergency reserve', 'احتياطي الطوارئ']),
  ...row('plan.health', health, 'health', ['وضعیت مالی', 'Financial health', 'الوضع المالي'], 'get_financial_health'),
  ...formRows('month.review saved.sum:saved', {
    ...{ tell: review, key: 'review', uses: ['when'], source: 'get_month_report' },
    label: ['مرور یک ماه', 'How a month went', 'مراجعة شهر'],
  }),
  ...row('month.plan', plan, 'plan', ['برنامه‌ی ماه', 'The plan of the month', 'خطة الشهر'], 'get_month_report'),
  ...row('week.checkin', checkin, 'checkin', ['چکاپ هفتگی', 'The weekly check-in', 'الفحص الأسبوعي'], 'get_day_report'),
};
