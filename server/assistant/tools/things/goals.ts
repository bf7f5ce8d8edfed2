// Of a savings goal: what is in it, what is missing, how much a month, and the last that was put into it.
import { startOfDay } from '#core/model/day-number.ts';
import { formatPercent } from '#core/model/format.ts';
import { monthlyNets } from '#core/model/goals/pace.ts';
import { isReached } from '#core/model/goals/value.ts';
import { monthNumber } from '#core/model/installments/due-months.ts';
import {
  addMonths,
  formatJalaliDateShort,
  formatJalaliMonthYear,
  jalaliMonthStart,
  toJalali,
  yearMonthOf,
} from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import { HadafVariz } from '#core/model/records/hadaf.ts';
import { goalsFor } from '#server/features/advice/goals.ts';
import type { KnownGoal } from '#server/features/goals/goals.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Question } from '../../question.ts';
import { isGivenName } from '../../words/people.ts';
import type { Period } from '../../words/spans.ts';
import { costOf } from '../cost.ts';
import { sumsOf, unitOf } from '../goal-units.ts';
import type { Saying } from './asked.ts';
import { type Fact, type Found, namedHere, saidWith, type Thing } from './thing.ts';

/**
 * What the question adds to the goal itself. `given` and `added` are 0 where nothing of the kind
 * was said, and at most one of them is above 0, because `findGoal` reads a sum either as monthly
 * or as put in at once.
 */
interface Asked {
  /** By when it is wanted, where that was said. */
  readonly until: Period | undefined;
  /** What is put aside each month, in rials. */
  readonly given: number;
  /** What is put in at once, in rials. */
  readonly added: number;
  /** It was spoken of before. */
  readonly isMore: boolean;
  /** What is given comes on top of the usual: "زودتر جور می‌شود؟" */
  readonly isSooner: boolean;
  /** "چقدر جمع شده، چقدر مونده" */
  readonly isBoth: boolean;
}

/**
 * The sentence about the average so far, and the first day of the month in which that average
 * reaches the goal. `whenReached` holds this day against the time that was wanted.
 */
interface SoFar {
  readonly text: string;
  readonly end: Date;
}

/** Where some months brought less than usual, what that leads to: "تا حالا ماهی ۴ میلیون گذاشته‌ای". */
function paceSoFar(basis: Basis, { goal, deposits, value, paceWith }: KnownGoal): SoFar | undefined {
  const { t, money, now, language } = basis;
  // The last of the months is left out of the average.
  const months = monthlyNets(deposits, now).slice(0, -1);
  // With no months left this is 0 / 0, so NaN. The test below is written as `!(mean > 0)` to catch
  // that too; `mean <= 0` would let it through.
  const mean = months.reduce((sum, net) => sum + net, 0) / months.length;
  // Nothing is said for a goal counted in assets, for an average that is not positive, or for one
  // that reaches nine tenths of the usual pace. At a pace of 5 million, an average of 4 million is
  // told (below 4.5), one of 4.6 million is not.
  if (goal.vahedType === 'daraei' || !(mean > 0) || mean >= (paceWith().monthly ?? 0) * nearlyAll) return;
  // This month counts as the first one, hence the 1 taken off. With 10 million missing and 4
  // million a month it takes 3 months, so the goal is reached two months after this one.
  const end = addMonths(yearMonthOf(now), Math.ceil(value.remaining / mean) - 1);
  // Rounded to 10 rials, which is one toman.
  const [sum, day] = [money.ofRials(Math.round(mean / 10) * 10), formatJalaliMonthYear(end, language)];
  const text = t(
    `تا حالا به‌طور میانگین ماهی ${sum} گذاشته‌ای؛ با آن ${day} می‌رسی.`,
    `So far you put in ${sum} a month on average; at that you get there in ${day}.`,
    `حتى الآن وضعت ${sum} شهريًا في المتوسط؛ وبذلك تصل في ${day}.`,
  );
  return { text, end: jalaliMonthStart(end) };
}
/**
 * The share of the usual pace from which an average counts as keeping up.
 */
const nearlyAll = 0.9;

/**
 * Works out the figures of the goal once and builds the facts from them. The sentences are mostly
 * functions, so they are put together when a fact is asked for, and some give undefined when there
 * is nothing to tell.
 */
function thingOf(basis: Basis, known: KnownGoal, { until, given, added, isMore, isSooner, isBoth }: Asked): Thing {
  const { goal, value, paceWith } = known;
  const { t, money, now, language, recordsOf } = basis;
  const { onvan: title, id } = goal;
  // Amounts of the goal go through `inUnit`, sums per month mostly through `money`.
  const inUnit = sumsOf(basis, { goal, value });
  const [saved, rest] = [inUnit(value.current), inUnit(value.remaining)];
  // The newest record of this goal that is no "bardasht". It is undefined for a goal without any,
  // and so are `lastSum` and `lastDay`.
  const last = recordsOf('hadaf-variz', HadafVariz)
    .filter(({ hadafId, noe }) => hadafId === id && noe !== 'bardasht')
    .toSorted((a, b) => Date.parse(b.tarikh) - Date.parse(a.tarikh))[0];
  // The amount times the price it had at that time, so the sum is what was put in then and not
  // what it is worth today.
  const lastSum = last && inUnit(readAmount(last.meghdar) * readAmount(last.gheymatDarZaman));
  const lastDay = last && formatJalaliDateShort(last.tarikh, now, language);
  // Without an argument this is the usual pace; `paceWith(given)` further down puts the sum on top
  // of it.
  const pace = paceWith();
  const day = pace.date && formatJalaliMonthYear(yearMonthOf(pace.date), language);
  const reached = () => t(`به «${title}» رسیده‌ای.`, `You reached “${title}”.`, `لقد حققت «${title}».`);
  // A goal already reached needs no forecast.
  const soFar = isReached(value) ? undefined : paceSoFar(basis, known);
  const withMonthly = (monthly: string) =>
    t(
      `با ماهی ${monthly}، ${day} به «${title}» می‌رسی؛ ${rest} مانده.`,
      `With ${monthly} a month you reach “${title}” in ${day}; ${rest} is missing.`,
      `بـ${monthly} شهريًا تصل إلى «${title}» في ${day}؛ بقي ${rest}.`,
    );
  /** A feast begins its month, which brings nothing before it. */
  const lackingThen = ({ to }: Period): string => {
    // `to` is exclusive, so one millisecond less falls on the last day of the period and gives the
    // right month.
    const months = monthNumber(toJalali(+to - 1)) - monthNumber(toJalali(now));
    // First the last month is counted as bringing its share, then it is left out. With 50 million
    // missing, 10 million a month and `months` 4, five payments leave nothing, four leave 10
    // million, and that is told. With 70 million missing, the first count already gives 20
    // million.
    const lacking = [months + 1, months].map((count) => value.remaining - count * (pace.monthly ?? 0));
    return money.ofRials(lacking.find((rials) => rials > 0) ?? 0);
  };
  // Used by two facts below, so both answer in the same words.
  const savedAndLeft = () =>
    t(
      `برای «${title}» ${saved} جمع شده و ${rest} مانده است.`,
      `${saved} is saved for “${title}”, ${rest} is missing.`,
      `جُمع ${saved} لـ«${title}» وبقي ${rest}.`,
    );
  // The order of the cases matters: a reached goal first, then one without a date, then a question
  // without a deadline or a pace without a monthly sum. What comes after them can rely on `day`,
  // `until` and `pace.monthly`.
  const whenReached = () => {
    if (isReached(value)) return reached();
    if (!day)
      return t(
        `با روند فعلی «${title}» تاریخی ندارد؛ ${rest} مانده.`,
        `At the present pace “${title}” has no date; ${rest} is missing.`,
        `لا موعد لـ«${title}» بالوتيرة الحالية؛ بقي ${rest}.`,
      );
    // `until.to` is exclusive: a pace that ends exactly then is too late.
    const isInTime = until && pace.date && +pace.date < +until.to;
    // With no deadline there is no yes or no to give. The average so far is added only when the
    // monthly sum can be told next to it.
    if (!until || !pace.monthly)
      return soFar && pace.monthly
        ? `${withMonthly(money.ofRials(pace.monthly))} ${soFar.text}`
        : t(
            `با این روند ${day} به «${title}» می‌رسی؛ ${rest} مانده.`,
            `At this pace you reach “${title}” in ${day}; ${rest} is missing.`,
            `تصل إلى «${title}» بهذه الوتيرة في ${day}؛ بقي ${rest}.`,
          );
    const planned = withMonthly(money.ofRials(pace.monthly));
    // What was put in so far counts more than what was planned.
    const isBehind = isInTime && soFar !== undefined && +soFar.end >= +until.to;
    // The planned pace would be in time, but the average so far gets there only at `until.to` or
    // later. The answer is then no, and both paces are told so that the reason can be seen.
    if (isBehind)
      return t(
        `نه، با روند فعلی نمی‌رسی. ${soFar.text} ${planned}`,
        `No, not at the present pace. ${soFar.text} ${planned}`,
        `لا، ليس بالوتيرة الحالية. ${soFar.text} ${planned}`,
      );
    // Drops the second sentence where the average so far has nothing to add.
    const text = [planned, soFar?.text].filter(Boolean).join(' ');
    return isInTime
      ? t(`بله. ${text}`, `Yes. ${text}`, `نعم. ${text}`)
      : t(
          `نه، تا آن موقع ${lackingThen(until)} کم است. ${text}`,
          `No, ${lackingThen(until)} will be missing by then. ${text}`,
          `لا، سينقص ${lackingThen(until)} حتى ذلك الوقت. ${text}`,
        );
  };
  /** What each month has to bring until then. */
  const end = until ? +until.to : goal.tarikhHadaf ? Date.parse(goal.tarikhHadaf) : undefined;
  // Rounded up, as a part of a month still takes a whole payment: 50 million at 12 million a month
  // is 5 months. It is 0 when no monthly sum was given.
  const monthlyMonths = given > 0 ? Math.ceil(value.remaining / given) : 0;
  // This month still counts, and the one in which it is wanted does not.
  const months = end === undefined ? 0 : Math.max(monthNumber(toJalali(end - 1)) - monthNumber(toJalali(now)), 1);
  // Spread over the months until the end and rounded up, so the payments do not fall short. In
  // month 3, for an end in month 7, that is 4 months, and 10 million missing makes 2.5 million
  // each. Since `months` is at least 1 when there is an end, a goal wanted this very month needs
  // the whole rest.
  const needed = months > 0 && !isReached(value) ? money.ofRials(Math.ceil(value.remaining / months)) : undefined;
  // Named after the last day before `end`. Without the step back, a period that closes with its
  // month would bear the name of the next one.
  const endName = end === undefined ? '' : formatJalaliMonthYear(yearMonthOf(end - 1), language);
  // The monthly plan of a goal in tomans is kept in tomans; ten rials make one toman.
  const planned = readAmount(goal.mahaneBarname) * (goal.vahedType === 'toman' ? 10 : 1);
  // Offered only if a monthly sum was given and something is still missing, as otherwise
  // `monthlyMonths` is not above 0.
  const ofPace: readonly Fact[] =
    monthlyMonths > 0
      ? [
          [
            'when/goal/count/if ?when ?goal ?count ?howMany ?list ?if ?aMonth ?saved ?may ?enough ?aside ?can ?bought ?own ?ends ?arrives',
            () => {
              // "More a month" comes on top of the usual pace, so two dates are set side by side.
              // If one of them is absent, the sum is taken below as the whole monthly payment.
              const earlier = isSooner && paceWith(given).date;
              if (earlier && day) {
                const then = formatJalaliMonthYear(yearMonthOf(earlier), language);
                return t(
                  `با ماهی ${money.ofRials(given)} بیشتر، ${then} به «${title}» می‌رسی؛ بدون آن ${day}.`,
                  `With ${money.ofRials(given)} more a month you reach “${title}” in ${then}; without it in ${day}.`,
                  `مع ${money.ofRials(given)} إضافية شهريًا تصل إلى «${title}» في ${then}؛ ومن دونها في ${day}.`,
                );
              }
              const text = t(
                `با ماهی ${money.ofRials(given)}، ${monthlyMonths} ماه دیگر به «${title}» می‌رسی.`,
                `With ${money.ofRials(given)} a month you reach “${title}” in ${monthlyMonths === 1 ? '1 month' : `${monthlyMonths} months`}.`,
                `بـ${money.ofRials(given)} شهريًا تصل إلى «${title}» بعد ${monthlyMonths} أشهر.`,
              );
              // Without a time in the question the number of months is the whole answer, even if
              // the goal has a date of its own.
              if (!until) return text;
              if (monthlyMonths <= months) return t(`بله. ${text}`, `Yes. ${text}`, `نعم. ${text}`);
              // `months` leaves out the month in which the goal is wanted. One month more than
              // that still ends inside it, provided that this month already brings a payment: 50
              // million at 10 million takes 5, and with `months` 4 the fifth payment falls in the
              // wanted month.
              if (monthlyMonths === months + 1)
                return t(
                  `بله، در خودِ ${endName}، اگر از همین ماه شروع کنی. ${text}`,
                  `Yes, in ${endName} itself, if you begin this month. ${text}`,
                  `نعم، في ${endName} نفسه، إن بدأت هذا الشهر. ${text}`,
                );
              return t(
                `نه. ${text} تا ${endName} ماهی ${needed} لازم است.`,
                `No. ${text} Until ${endName} it takes ${needed} a month.`,
                `لا. ${text} يلزم ${needed} شهريًا حتى ${endName}.`,
              );
            },
          ],
        ]
      : [];
  // More than what is missing leaves 0 and no negative rest; the fact below then says that the
  // goal is reached.
  const after = Math.max(value.remaining - added, 0);
  // The sum at once stands for this month, so what remains is spread over the months after it, at
  // least one. With 50 million missing, 20 million added and `months` 4, that is 30 / 3, or 10
  // million a month.
  const [bonus, still, eachMonth] = [added, after, Math.ceil(after / Math.max(months - 1, 1))].map((sum) =>
    money.ofRials(sum),
  );
  // For a sum put in at once. The part about each month follows only where an end is known.
  const ofAdded: readonly Fact[] =
    added > 0
      ? [
          [
            'if ?left ?lacks ?sum ?amount ?count ?must ?may ?can ?own ?enough ?saved ?savings ?aside ?gave ?paid',
            () =>
              after === 0
                ? t(
                    `با ${bonus} به «${title}» می‌رسی.`,
                    `With ${bonus} you reach “${title}”.`,
                    `بـ${bonus} تحقق «${title}».`,
                  )
                : [
                    t(
                      `با ${bonus} بیشتر، ${still} تا «${title}» می‌ماند`,
                      `With ${bonus} more, ${still} is left to “${title}”`,
                      `مع ${bonus} إضافية، يبقى ${still} لـ«${title}»`,
                    ),
                    months > 0
                      ? t(`؛ یعنی ماهی ${eachMonth}.`, `: ${eachMonth} a month.`, `؛ أي ${eachMonth} شهريًا.`)
                      : '.',
                  ].join(''),
          ],
        ]
      : [];
  const { kharidAt: boughtAt } = goal;
  // Only a goal with a date of purchase can tell when it was bought and for how much.
  const ofPurchase: readonly Fact[] = boughtAt
    ? [
        [
          'sum/when/price ?sum ?when ?spending ?paid ?bought ?came ?price ?priced ?last ?got !left !aMonth',
          () => {
            // The sum told is the target of the goal, not what was saved for it.
            const [sum, day] = [inUnit(value.target), formatJalaliDateShort(boughtAt, now, language)];
            return t(
              `«${title}» را ${sum} خریدی، ${day}.`,
              `You bought “${title}” for ${sum}, on ${day}.`,
              `اشتريت «${title}» بـ${sum} في ${day}.`,
            );
          },
        ],
      ]
    : [];
  const facts: readonly Fact[] = [
    ...ofPurchase,
    ...ofPace,
    ...ofAdded,
    [
      'last ?when ?paid ?saved ?came ?sum ?gave',
      () =>
        last &&
        t(
          `آخرین بار ${lastDay} برای «${title}» پول گذاشتی: ${lastSum}.`,
          `You last put money into “${title}” on ${lastDay}: ${lastSum}.`,
          `آخر مرة وضعت فيها مالًا في «${title}» كانت ${lastDay}: ${lastSum}.`,
        ),
    ],
    [
      'aMonth ?sum ?must ?may ?saved ?savings ?plan ?enough ?goal ?can ?aside ?amount',
      () => {
        // The plan answers only while the question names no time. "How much a month until the
        // feast" has to be worked out anew, whatever was planned.
        if (planned > 0 && !until)
          return t(
            `برنامه‌ی «${title}» ماهی ${money.ofRials(planned)} است.`,
            `The plan for “${title}” is ${money.ofRials(planned)} a month.`,
            `خطة «${title}» هي ${money.ofRials(planned)} شهريًا.`,
          );
        // Next comes what is needed until the end, if there is one, then the usual pace with its
        // date. Without a monthly pace and a date the fact stays undefined.
        return needed
          ? t(
              `برای «${title}» تا ${endName} ماهی ${needed} لازم است.`,
              `“${title}” needs ${needed} a month until ${endName}.`,
              `يحتاج «${title}» إلى ${needed} شهريًا حتى ${endName}.`,
            )
          : day && pace.monthly
            ? t(
                `«${title}» موعدی ندارد؛ با ماهی ${inUnit(pace.monthly)} که کنار می‌گذاری ${day} می‌رسی.`,
                `“${title}” has no date; with the ${inUnit(pace.monthly)} that you put aside each month you get there in ${day}.`,
                `لا موعد لـ«${title}»؛ بـ${inUnit(pace.monthly)} التي تدخرها شهريًا تصل في ${day}.`,
              )
            : undefined;
      },
    ],
    [
      'share ?sum ?saved ?left ?enough ?when ?ends ?paid ?came',
      () =>
        t(
          `${formatPercent(value.progress * 100, language)} «${title}» جمع شده است.`,
          `${formatPercent(value.progress * 100, language)} of “${title}” is saved.`,
          `جُمع ${formatPercent(value.progress * 100, language)} من «${title}».`,
        ),
    ],
    [
      `${until || isMore ? 'when/ends/goal/' : ''}enough/can ?when ?enough ?ends ?goal ?can ?may ?bought ?must ?own !sum !last !paid`,
      whenReached,
    ],
    ...(isBoth && !isReached(value)
      ? ([['left/lacks sum ?left ?lacks ?sum ?own ?saved ?savings ?aside ?count ?amount', savedAndLeft]] as const)
      : []),
    [
      'left/may/must/lacks ?lacks ?sum ?may ?must ?saved ?amount ?count !when !ends !aMonth !can !enough',
      () =>
        isReached(value)
          ? t(`به «${title}» رسیده‌ای.`, `You reached “${title}”.`, `لقد حققت «${title}».`)
          : t(`${rest} تا «${title}» مانده است.`, `${rest} is missing for “${title}”.`, `بقي ${rest} لـ«${title}».`),
    ],
    ...(isReached(value)
      ? ([
          [
            'spending/paid/bought sum ?sum !when',
            () => {
              // What was really saved, which can differ from the target.
              const sum = inUnit(value.current);
              return t(
                `برای «${title}» ${sum} جمع کردی.`,
                `You saved ${sum} for “${title}”.`,
                `جمعت ${sum} لـ«${title}».`,
              );
            },
          ],
        ] as const)
      : []),
    [
      'target ?sum ?count ?amount',
      () => {
        const target = inUnit(value.target);
        return t(`«${title}» ${target} است.`, `“${title}” takes ${target}.`, `«${title}» يحتاج ${target}.`);
      },
    ],
    [
      'saved/savings/amount/count/sum/aside/fate ?fate ?sum ?amount ?saved ?savings ?aside ?count ?own ?howMany !when',
      savedAndLeft,
    ],
  ];
  // In rials and not in the unit of the goal. What is still missing stands for both, the next
  // payment and the whole.
  const price = { next: value.remaining, whole: value.remaining };
  return { title, route: `/app/hadaf/${encodeURIComponent(id)}`, facts, price };
}

/** "ماهی ۵ تومن بیشتر بذاریم کی میرسیم", "زودتر جور میشه؟" */
export const sooner =
  /زودتر|(?:تومن|تومان|میلیون|هزار|م) (?:بیشتر|اضافه)(?!\p{L})|(?:بیشتر|اضافه) (?:کنار )?ب(?:گ?ذا|زا)ر|زیاد(?:ش|ترش)? ک[نر]|بالا (?:بب?ر|رفت)(?:یم|ه)|sooner|earlier|faster|\bmore a month|أسرع|اسرع|أبكر/iu;

/** "هر ماه یک گرم": what that costs today. */
const inUnits = ({ basis, reading }: Question, known: KnownGoal): number | undefined => {
  // Exactly one count, with a unit, and a known price of the goal's unit are needed. Two units at
  // 30 million rials give 60 million; anything else gives undefined, which `findGoal` turns into
  // 0.
  const [count, ...others] = reading.counts;
  const price = unitOf(basis, known)?.price;
  return count?.unit && others.length === 0 && price ? count.value * price : undefined;
};

/**
 * Finds the one goal that is meant, sorts out whether a sum is monthly or put in at once and
 * whether a time is a deadline, and leaves the reckoning to `thingOf`.
 */
export function findGoal(question: Question, sayings: readonly Saying[]): Found | undefined {
  const { basis } = question;
  const word = saidWith(sayings, 'goal');
  const { ids, pieces, isSure } = namedHere(question, 'goal');
  // "هستی ماهی چند": she is no laptop.
  const isPerson = pieces.every(({ from, to }) => to - from === 1 && isGivenName(question.reading.words[from]!.word));
  // Exactly one goal has to match. A sure name is enough unless it is just somebody's given name;
  // otherwise the question has to speak of a goal. With no pieces at all `isPerson` is true, so
  // there too the word decides.
  if (ids.size !== 1 || !((isSure && !isPerson) || word.length > 0)) return;
  // A goal whose value has no price is passed over, since its sums could not be told. `known` is
  // then undefined, and so is the result.
  const known = goalsFor(basis, basis.now).find(({ goal, value }) => ids.has(goal.id) && value.isPriced);
  // "اگه ماهی ۵ تومن بذارم": nobody saves thousands.
  const isMonthly = saidWith(sayings, 'aMonth').length > 0;
  const isAdded = !isMonthly && saidWith(sayings, 'if').length > 0;
  // An amount of money is tried first, then a count of units at today's price. `|| 0` turns a sum
  // that could not be found into "nothing said".
  const sum = isMonthly || isAdded ? (costOf(question.reading) ?? (known && inUnits(question, known))) || 0 : 0;
  // Numbers are reported as understood only when a sum was made of them.
  const figures = sum > 0 ? [...question.reading.amounts, ...question.reading.counts] : [];
  // "تا عید" is when it is wanted.
  const [time, ...others] = question.reading.times;
  // "از اول سال چقدر گذاشتیم" is about what was.
  const isGone = time !== undefined && +time.period.from < basis.now && time.period.kind !== 'day';
  // A deadline is a single time that ends after today: "today" ends exactly where tomorrow starts,
  // and so does not count. A running period beside a word for saving looks back, unless a monthly
  // sum is asked for.
  const isWanted =
    time !== undefined &&
    others.length === 0 &&
    +time.period.to > +startOfDay(basis.now, 1) &&
    !(isGone && !isMonthly && saidWith(sayings, 'saved').length > 0);
  const until = isWanted ? (time.period.ahead ?? time.period) : undefined;
  // A time that was not taken as a deadline is left out of `said`, so it is not passed off as
  // understood.
  return (
    known && {
      things: [
        thingOf(basis, known, {
          until,
          given: isMonthly ? sum : 0,
          added: isAdded ? sum : 0,
          isMore: question.args.isSame === true,
          isSooner: sooner.test(question.text),
          isBoth: saidWith(sayings, 'sum').length > 1,
        }),
      ],
      source: 'list_savings_goals',
      said: [...word.flatMap(({ said }) => said), ...pieces, ...(isWanted ? [time] : []), ...figures],
    }
  );
}
