// What is asked about money that came or went, and who answers it.
import { startOfDay } from '#core/model/day-number.ts';
import { giversIn } from '../../from-others.ts';
import type { Question } from '../../question.ts';
import type { Heard } from '../../reading.ts';
import type { Answer } from '../../tool.ts';
import type { Period } from '../../words/spans.ts';
import { isAhead, isToCome, thisMonth } from '../../words/times.ts';
import { ofBill } from './bill.ts';
import { byAccount } from './by-account.ts';
import { compared, explained } from './comparisons.ts';
import { withCoverage } from './coverage.ts';
import { eachPayment } from './each-payment.ts';
import { eachState } from './each-state.ts';
import { firstOf } from './first-ever.ts';
import { fromOthers } from './from-others.ts';
import { intoHome } from './into-home.ts';
import { lastJourney, lastOccasion, withJourneys } from './journeys.ts';
import { chosen, isWhereMost } from './largest.ts';
import { asksForLastOnes, itemized, newest as lastOnes, latest, ranked, unpaid } from './lists.ts';
import { eachChild } from './matters.ts';
import { eachTime, usual } from './means.ts';
import { ofMine } from './mine.ts';
import { usualEach } from './monthly.ts';
import { type Asked, namesOn } from './naming.ts';
import { neverBought } from './never-bought.ts';
import { shareOfWages } from './of-wages.ts';
import { costOfOne } from './once.ts';
import { grouped, monthByMonth, sharedOf } from './parts.ts';
import { paidElsewhere, payerOf } from './payer.ts';
import {
  accountOf,
  asksWhether,
  isNowAndThen,
  lastAmount,
  lastAmounts,
  lastOfEach,
  lastTwoAmounts,
  whetherPaid,
} from './payment.ts';
import { priceChange } from './prices.ts';
import { entriesOf, ever, latestOf, type Query, queryOf, sumOf, usualPeriod, withCategory } from './query.ts';
import { isSinceEvent, sinceWhen } from './since-event.ts';
import { whoSpends } from './spenders.ts';
import { inSteps } from './steps.ts';
import { lastMonths, presentOf } from './stretches.ts';
import { counted, nothing, summed, summedEach } from './sums.ts';
import { thenAndNow } from './then-and-now.ts';
import { unearned, unrecordedIncome } from './unearned.ts';
import { unrecorded } from './unrecorded.ts';
import {
  aFew,
  asksForSum,
  comesIn,
  daysCounted,
  exactly,
  givenTo,
  halfYear,
  heardTwice,
  inAll,
  isAccount,
  isCame,
  isEach,
  isFirst,
  isForHome,
  isGone,
  isHeld,
  isIncome,
  isInterest,
  isIntoHome,
  isManySpent,
  isMonthly,
  isOfCost,
  isOfHabit,
  isOfHousehold,
  isOfOne,
  isOfSum,
  isOneByOne,
  isOnePayment,
  isOneToOther,
  isOut,
  isPlural,
  isSeldom,
  isShare,
  isWhen,
  isWithin,
  judging,
  justNamed,
  monthBefore,
  mostOfLast,
  ofBills,
  ofFigures,
  oneBefore,
  perOf,
  quarter,
  tells,
  thisOne,
  whichChild,
} from './wanted.ts';
import { whereBought } from './where-bought.ts';

/** @param flow what went out, or what came in */
export function movements(question: Question, flow: Query['flow']): Answer | undefined {
  // "هزینه‌های بانکی داشتیم؟" asks for no interest that came.
  const { heard } = question.reading;
  if (flow === 'daramad' && heard.some(isOut) && !heard.some(isIncome) && !heard.some(isCame)) return;
  // "از حقوق امیر چقدر خرج شده", "قسط چقدر از حقوقمون می‌گیره"
  const isTakenOff = /از .*(?:خرج (?:شد|کرد)|(?:حقوق|در[اآ]مد)\S* (?:ر[وا] )?(?:می[\s\u200c]?(?:گیر|بر|خور)|کم می))/u;
  if (flow === 'daramad' && isTakenOff.test(question.text) && !heard.some(isCame)) return;
  // "دخل و خرج آبان", and then "بیشترش پای چی رفت"
  if (flow === 'daramad' && question.has('where') && isGone.test(question.text)) return;
  if (isSinceEvent(question)) return flow === 'hazine' ? sinceWhen(question) : undefined;
  // "تا آخر دی چقدر خرج می‌شود" was not spent yet.
  const { now } = question.basis;
  if (question.reading.times.some(({ period }) => isToCome(period, now))) return;
  // "پول بی مورد چقدر دادن" is spent.
  if (flow === 'daramad' && heard.some(({ marks }) => marks.includes('wants') || marks.includes('needs'))) return;
  const isGiven = givenTo.test(question.reading.text) && !comesIn.test(question.reading.text);
  if (flow === 'daramad' && isGiven) return;
  const givers = giversIn(question.reading);
  if (givers.length > 0) return flow === 'daramad' ? fromOthers(question, givers) : undefined;
  const told =
    flow === 'hazine'
      ? (shareOfWages(question) ??
        payerOf(question) ??
        whereBought(question) ??
        intoHome(question) ??
        neverBought(question) ??
        (isOfSum(question) ? undefined : unrecorded(question)))
      : unrecordedIncome(question);
  if (told) return told;
  const said = queryOf(question, flow);
  if (!said && flow === 'daramad' && heard.some(isIncome)) return unearned(question);
  const isOfAll = said && (isOfHousehold(question, said) || isForHome(question, said) || isIntoHome(said));
  const meant = isOfAll ? { ...said, picks: [] } : said && heard.some(isOfOne) ? ofBills(said) : said;
  // "لیست خرجای دیروزو بنویس" wants it laid out, and nothing written down.
  if (
    heard.some(({ marks }) => marks.includes('list') || marks.includes('spending')) &&
    question.reading.times.length > 0
  )
    question.has('record');
  const isOfLast = ['last', 'sum'].every((mark) => heard.some(({ marks }) => marks.includes(mark)));
  const query =
    meant &&
    withCategory(
      withJourneys(ofMine(question, meant), heard.some(isHeld), isOfLast),
      question.reading.times[0]?.period,
    );
  const children = query && whichChild.test(question.text) ? eachChild(question.basis) : [];
  if (query && children.length === 2) {
    question.has('which', 'most', 'least', 'more', 'less', 'spending', 'list', 'who', 'does');
    const spentOn = (pick: Query['picks'][number]) => sumOf(latestOf({ ...query, picks: [pick] }));
    const each = { ...query, picks: children.toSorted((a, b) => spentOn(b) - spentOn(a)) };
    const held = compared(question, each, '');
    return held && withCoverage(question, each, held);
  }
  const answer = query && answered(question, flow, query);
  return answer && withCoverage(question, query, answer);
}

function answered(question: Question, flow: Query['flow'], query: Query): Answer | undefined {
  const { basis, args } = question;
  const on = namesOn(query);
  const isLimited = query.least > 0 || query.most < Number.POSITIVE_INFINITY;
  const [isMore, isEither] = [
    !isLimited &&
      (question.has('compare', 'more', 'less') || isOneToOther(question)) &&
      !asksForSum.test(question.text),
    question.has('or') &&
      !question.has('count') &&
      (query.picks.length > 1 || question.reading.times.length > 1 || question.has('compare', 'more', 'less')),
  ];
  question.has('does');
  // "همان دارو"
  if (
    question.reading.heard.some(
      ({ marks, to }) => marks.includes('that') && question.pieces.some(({ from }) => from === to),
    )
  )
    question.has('that');
  const steps = whoSpends(question, query) ?? inSteps(question, query, on) ?? byAccount(question, query);
  if (steps) return steps;
  // "چقدر گران‌تر برامون تموم شده"
  if (isOfCost.test(question.reading.text)) question.has('ends');
  // "ببینم کی چقدر زده"
  if (flow === 'daramad' && question.reading.heard.some(({ marks }) => marks.includes('who') || marks.includes('when')))
    question.has('bought', 'paid');
  // "كم ربحنا من الوديعة": its interest.
  if (flow === 'daramad' && query.picks.length > 0)
    question.has('profit', ...(query.picks.some(isInterest) ? ['saved'] : []));
  const states = eachState(question, query, asksWhether(question));
  if (states) return states;
  const both = firstOf(question, query) ?? thenAndNow(question, query) ?? paidElsewhere(question, query);
  if (both) return both;
  if (query.picks.length > 0 && question.has('late') && question.isNow('month')) {
    question.has('list', 'which', 'own', 'sum', 'count');
    return unpaid({
      question,
      basis,
      query,
      period: thisMonth(basis.now, basis.language),
      entries: [],
      on,
      isSpent: true,
    });
  }
  if (isLimited) question.has('where');
  // "قبض گاز چقدر آمد" was paid; "به حساب‌ها واریز شد" is what came in.
  // Nothing that "واریز می‌شود" goes out of an account.
  const isOfMatter = query.picks.some(({ kind }) => kind !== 'account');
  if (flow === 'hazine' ? isOfMatter : question.reading.heard.some(isCame))
    question.has(...(flow === 'hazine' ? ['came', 'arrives', 'bought'] : ['account']));
  // The worst month is the one in which most was spent, or least was earned.
  const isTurned = flow === 'hazine' && question.reading.words.some(({ word }) => judging.has(word));
  const [most, least] = isTurned ? (['least', 'most'] as const) : (['most', 'least'] as const);
  const isMost = question.has(most) || args.rank === 'most';
  const isLeast = question.has(least) || (question.has('less') && question.has('byMonth', 'byDay', 'which'));
  // "Where did more than a million go?" asks for these payments.
  const isOfOnePayment = isMost && question.reading.words.some(isOnePayment) && !question.has('byCategory');
  if (isOfOnePayment) question.has('where');
  // "آخرین بار کی برای ماشین پول دادیم و بابت چی بود" asks for one payment, too.
  const isOfLast = query.picks.length > 0 && question.reading.heard.some(({ marks }) => marks.includes('last'));
  const [isApart, isWhere] = [
    question.has('byCategory'),
    question.has('where') && !isLimited && !isOfOnePayment && !isOfLast,
  ];
  const isByCategory = isApart || isWhere || args.by === 'category';
  // "On which day was the last one?" asks for one payment.
  const isOfWeekdays = question.has('byWeekday');
  // "کی بیشترین خرجو کردیم" asks for the month.
  const isWhenMost =
    isMost &&
    query.picks.length === 0 &&
    // "گرون‌ترین خرید آذر کی بود" is asked of one payment.
    question.reading.times.every(({ period }) => !/^(?:month|week|day)$/.test(period.kind)) &&
    question.reading.heard.some(isWhen) &&
    question.has('when') &&
    !question.has('byDay');
  // "حقوق چه روزی اومد" asks for the day of one payment.
  const isWhichDay = query.picks.length > 0 && !isMost && !isLeast && question.reading.heard.some(isWhen);
  const isOfDays =
    isOfWeekdays || ((question.has('byMonth', 'byDay') || isWhenMost) && !isWhichDay && !question.has('last'));
  const isGrouped = isByCategory || isOfDays;
  const dearer = isMore ? priceChange(question, query) : undefined;
  if (dearer) return dearer;
  // "ماه به ماه خرج سوپر رو بده"
  const isEachMonth = !isMost && !isLeast && question.reading.heard.some(isMonthly(question));
  if (isEachMonth && question.has('byMonth') && question.reading.times.length < 2) {
    const period = question.period ?? halfYear(basis);
    question.has('list', 'sum', 'trend');
    return monthByMonth({ question, basis, query, period, on, isSpent: flow === 'hazine' });
  }
  const { periods } = question;
  // "ماه پیش چقدر بود، این ماه چقدره": both are told whole, whatever else was said of them.
  if (periods.length === 2 && heardTwice(question) && question.has('sum')) {
    question.has('why', 'compare', 'more', 'bought', 'spending', 'income');
    return summedEach({ question, basis, query, periods, on, isSpent: flow === 'hazine', isList: false });
  }
  // "Why so much at the supermarket?": beside the time before, and by the largest payments.
  if (question.has('why')) return explained(question, query, on);
  const isOfMany = periods.length > 2;
  // "چی بیشتر شد، خوراک یا پوشاک؟"
  const isOfTwo = isEither && query.picks.length === 2;
  if (((isMore && !isGrouped) || isEither) && (!isMost || isOfTwo) && !isOfMany) return compared(question, query, on);
  const { times, heard } = question.reading;
  // "بسته‌ی اینترنت" counts nothing.
  const counts = question.reading.counts.filter(({ unit }) => unit === '' || unit === 'تا');
  if (counts.length === 0) question.counts.at(0);
  const isWhenever = times.length === 0;
  const isSpent = flow === 'hazine';
  const isOnly = ({ marks }: Heard) => marks.includes('list') && !marks.includes('sum');
  if (periods.length > 1 && question.has('aMonth')) {
    question.has('sum', 'mean', 'spending', 'income', 'list');
    return usualEach({ question, basis, query, periods, on, isSpent });
  }
  if (periods.length > 1) {
    const isList = args.shape === 'list' || (heard.some(isOnly) && !isOneByOne(question) && !question.has('sum'));
    return summedEach({ question, basis, query, periods, on, isSpent, isList });
  }
  const singly = eachPayment(question, query);
  if (singly) return singly;
  // "قیمت نون" is what it costs each time.
  const once = costOfOne(question, query);
  if (once) return once;
  const isOfAllIncome = !isSpent && isWhenever && query.picks.length === 0;
  const isHabit = isOfAllIncome && !isGrouped && !isMost && isOfHabit.test(question.text);
  // "پارسال این موقع ماهی چقدر خرج می‌کردیم": one month has no mean.
  const isOneMonth = periods[0]?.kind === 'month' && +periods[0].to <= basis.now;
  const said = perOf(question) ?? (isHabit ? 'month' : undefined);
  const per = said === 'month' && isOneMonth ? undefined : said;
  // "معمولا چندم میاد" asks for a day.
  const isMean = question.has('mean') && !(query.picks.length > 0 && heard.some(isWhen));
  // "سه ماه گذشته هر ماه چقدر": month by month, and no mean.
  if (per === 'month' && !isMean && periods[0] && heard.some(isEach(question)))
    return monthByMonth({ question, basis, query, period: periods[0], on, isSpent });
  // "معمولا برای کادو چقدر میدیم" is asked of each, where they are few.
  const isYears = periods.length === 0 || (periods.length === 1 && periods[0]!.kind === 'year');
  const isEachMeant = isMean && !per && query.picks.length === 1 && isYears && isSeldom(query);
  if (isEachMeant)
    return eachTime({ question, basis, query, on, isSpent, period: periods[0] ?? lastMonths(basis, 12) });
  const isRankedMonth = isOfDays && (isMost || isLeast);
  // "معمولا بیشتر از همه کجا خرج می‌کنیم؟"
  const isUsualPlace = !per && isMost && isByCategory;
  if ((per || isMean || args.shape === 'mean') && !heard.some(isShare) && !isRankedMonth && !isUsualPlace)
    return usual(question, query, on, per ?? 'month');
  const isLast = question.has('last', 'when', 'since') || args.shape === 'last';
  // "آخرین بار کی بود، وقتشه؟"
  if (isLast) question.has('dues');
  const isWhether =
    asksWhether(question) &&
    (question.has('paid', 'got', 'took', 'came', 'bought', 'gaveBack') ||
      (query.picks.length > 0 && question.has('spending', 'income')));
  // "Did we pay the charge?" asks for the last time.
  const isDone =
    query.picks.length > 0 &&
    isWhenever &&
    question.has('paid', 'got', 'came') &&
    // Only looked for: what is heard here is still to be used.
    !heard.some(({ marks }) => marks.some((mark) => ofFigures.has(mark)));
  // "از کدوم حساب دادیم" asks for the place of one payment.
  const isPlace = query.picks.length > 0 && heard.some(isAccount) && question.has('which');
  const spokenOf = query.picks.length + times.length === 0 && heard.some(isAccount) && justNamed(basis, question);
  if (spokenOf && question.has('which') && question.has('account'))
    return accountOf({ question, basis, query, period: ever(basis), entries: [spokenOf], on, isSpent });
  const isOverMonths = question.has('byMonth') || isOfWeekdays || isWhenMost;
  // A running month has spent its income before all of it came.
  const isOfIncome = isSpent && heard.some(isShare) && question.has('income');
  const isOfSources = isOfAllIncome && (isByCategory || isMost);
  const isOfAll = isWhenever && query.picks.length > 0 && !isLast && inAll.test(question.text);
  const isThisYear = isOfAll && entriesOf(query, thisMonth(basis.now, basis.language)).length === 0;
  // "گرون‌ترین چیزی که واسه بچه‌ها خریدیم" was hardly bought this month.
  const isTopOfMatter = (isMost || isLeast) && query.picks.some(({ id, parts }) => !id && parts) && !isGrouped;
  const usualTime = isTopOfMatter
    ? lastMonths(basis, 12)
    : isOfIncome
      ? monthBefore(basis)
      : isMean || isOfSources
        ? halfYear(basis)
        : isThisYear
          ? presentOf(basis, 'year')
          : usualPeriod(query);
  const isEverAsked = isLast || isDone || isOverMonths || isPlace;
  const period = question.period ?? (isEverAsked ? ever(basis) : usualTime);
  if (isAhead(period, basis.now)) return;
  const isOne = !(
    isMost ||
    isLeast ||
    isGrouped ||
    counts.length > 0 ||
    heard.some(({ marks }) => marks.includes('who'))
  );
  const isAmount =
    isOne && isWhenever && !isOfAll && !question.has('total', 'count', 'share', 'list') && query.picks.length > 0;
  const newest = isOne && isWhenever && !question.has('count') ? latestOf(query) : undefined;
  const isPrice = isAmount && !isLast && !isDone && isNowAndThen(query, newest!);
  // "دفعه‌ی قبلش؟", "این دفعه چند اومد، دفعه‌ی قبل چند"
  const isOfBoth = thisOne.test(question.text) && oneBefore.test(question.text);
  const isOfBefore = newest && query.picks.length > 0 && (question.has('previous') || isOfBoth);
  // What is bought twice a year was bought the time before long ago.
  const payments = isOfBefore ? (newest.length > 1 ? newest : entriesOf(query, ever(basis))) : [];
  if (payments.length > 1) {
    question.has('last', 'sum', 'came', 'arrives');
    return lastTwoAmounts({ question, basis, query, period, entries: payments, on, isSpent }, isOfBoth);
  }
  // "سوغاتی و هتل اصفهان جمعا": the last of each.
  // "قبض آب و برق آخرین بار چند شد"
  const isLastOfOne = isLast && !(query.picks.length > 1 && heard.some(({ marks }) => marks.includes('sum')));
  const isOfWages = !isSpent && query.picks.length === 1;
  const isEachOne =
    isOne && !isOfAll && !isPlace && isWhenever && (query.picks.length > 1 || isOfWages) && !isLastOfOne && !isDone;
  // "سفر اصفهان و شمال روی هم": the last one to each.
  const journeys =
    isWhenever && query.picks.length > 1 && query.picks.every((pick) => pick.isJourney) && !question.has('count')
      ? query.picks.flatMap((pick) => lastJourney(latestOf({ ...query, picks: [pick] })))
      : [];
  if (journeys.length > 0 && question.has('sum', 'total'))
    return lastAmounts({ question, basis, query, period, entries: journeys, on, isSpent });
  const lastOnesOfAll = () => query.picks.flatMap((pick) => latestOf({ ...query, picks: [pick] }).slice(0, 1));
  const each = !isEachOne ? undefined : isLast ? lastOnesOfAll() : lastOfEach(query);
  const isJourney = isOne && query.picks.length === 1 && query.picks[0]!.isJourney;
  const journey = !isJourney ? [] : newest ? lastJourney(newest) : entriesOf(query, period);
  if (journey.length > 0 && question.has('sum', 'list'))
    return lastAmounts({ question, basis, query, period, entries: journey, on, isSpent });
  const occasion = isOne && !isPlace && isWhenever && !isLast && !isWhether ? lastOccasion(query) : [];
  if (occasion.length > 0 && question.has('sum', 'list')) {
    question.has('total');
    const tell = occasion.length > 1 ? lastAmounts : lastAmount;
    return tell({ question, basis, query, period, entries: occasion, on, isSpent });
  }
  if (each?.length === 1 && question.has('sum'))
    return lastAmount({ question, basis, query, period, entries: each, on, isSpent });
  if (each && question.has('sum')) return lastAmounts({ question, basis, query, period, entries: each, on, isSpent });
  const isNewest =
    newest !== undefined && (isLast || isDone || isPlace || isPrice || (isWhether && query.picks.length > 0));
  // "کلاس زبان این ترم چند شد" is the last of what is paid each term.
  const isOfTerm = query.picks[0]?.kind === 'title' && /(?<!\p{L})این ترم/u.test(question.text) && isSeldom(query);
  if (isOfTerm && isOne && question.has('sum'))
    return lastAmount({ question, basis, query, period, entries: latestOf(query), on, isSpent });
  const lately = {
    ...{ kind: 'span', from: startOfDay(basis.now, -quarter), to: startOfDay(basis.now, 1) },
    name: basis.t('سه ماه گذشته', 'The last three months', 'آخر ثلاثة أشهر'),
  } satisfies Period;
  const same = exactly(query, question.period ?? lately);
  if (same.length > 0 && !question.has('count', 'share')) {
    question.has('list', 'sum', 'which', 'where', 'when', 'last', 'account');
    const [{ rials }] = [same[0]!];
    const exact = { ...query, least: rials, most: rials };
    const asked = { question, basis, query: exact, period: question.period ?? lately, entries: same, isSpent };
    return itemized({ ...asked, on: namesOn(exact) });
  }
  const found = isNewest ? ofBill(question, newest) : entriesOf(query, period);
  // "بیشترین قبضی که دادیم" was in another month, where this one has none.
  // "لیست خرج‌های داروخانه" wants the last ones, whenever they were.
  const isListed = query.picks.length > 0 && heard.some(({ marks }) => marks.includes('list'));
  const isEver = found.length === 0 && (isMost || isLeast || isListed) && isWhenever;
  const entries = isEver ? entriesOf(query, ever(basis)) : found;
  const asked: Asked = {
    question,
    basis,
    query,
    period: isEver ? ever(basis) : period,
    entries,
    on,
    isSpent,
  };
  const isByMonth = question.has('byMonth');
  // "این ماهو داده؟" is about somebody, and not about all that was spent.
  const isOfNothing = isSpent && query.picks.length === 0 && !heard.some(isOut);
  if (isWhether && isOne) return isOfNothing ? undefined : whetherPaid(asked, isNewest);
  // "None" answers how often, how much and which ones alike.
  if (entries.length === 0) {
    question.has('count', 'share', 'sum', 'list', 'which', 'account');
    return nothing(asked);
  }
  if (isPlace) return question.has('account') ? accountOf(asked) : undefined;
  if (isLast && aFew.test(question.text) && question.has('count')) return lastOnes(asked, mostOfLast);
  if (question.has('count') || (!isWhenever && daysCounted.test(question.text))) return counted(asked);
  // "بیشترین سهم مربوط به کدام بخش بود؟"
  const isShareOfMost =
    query.picks.length === 0 && (isMost || isLeast) && question.has('share') && question.has('which', 'where');
  if (isShareOfMost) return grouped(asked, 'category', isLeast);
  if (question.has('share')) return sharedOf(asked);
  if (isOfDays) {
    question.has('which', 'list', 'sum', 'where');
    const by = isOfWeekdays ? 'weekday' : isByMonth || isWhenMost ? 'month' : 'day';
    return grouped(asked, by, isLeast);
  }
  // "Show the restaurants. Which was the dearest?" asks for one payment.
  const isOfOne = query.picks.length === 1 && new Set(entries.map((one) => one.transaction.categoryId)).size === 1;
  if (isByCategory || ((isMost || isLeast) && question.has('which') && !isOfOne))
    return grouped(asked, 'category', isLeast);
  if (isMost && query.picks.length === 0 && isWhereMost(question.reading, asked.period))
    return grouped(asked, 'category', false);
  if (isMost || isLeast) return ranked({ ...asked, entries: chosen(asked) }, isLeast);
  // "اولین خرج این ماه"
  if (question.reading.words.some(isFirst) && question.has('next')) {
    question.has('list', 'sum', 'when');
    const first = entriesOf(query, question.period ?? ever(basis)).slice(-1);
    return itemized({ ...asked, entries: first });
  }
  const [wanted] = isLast ? counts : [];
  if (wanted) return lastOnes(asked, question.counts[0]!.value);
  // "آخرین واریزی‌ها", "آخرین خرجا رو بگو"
  if (isLast && isNewest && entries.length > 1 && asksForLastOnes.test(question.text)) {
    question.has('sum', 'list');
    return lastOnes(asked, mostOfLast);
  }
  // "آخرین قبض برق چقدر بود" and "ویلا چند شد" ask for one amount.
  if (isPrice || (isLast && isNewest && !heard.some(isWhen) && question.has('sum'))) return lastAmount(asked);
  if (isLast || isDone) return latest(asked, isNewest);
  const isSum = question.has('sum');
  // "به کیا کادو دادیم، هرکدوم چقدر؟"
  const isOfWhom = question.has('who');
  const isList = question.has('list') || isOfWhom || isLimited || isPlural(question);
  // "خرجای این هفته رو بگو"
  const isTold = !isSum && isWithin(period) && heard.some(isManySpent(question)) && question.reading.words.some(tells);
  if (args.shape === 'list' || (!isSum && isList) || isOfWhom || isTold || isOneByOne(question)) return itemized(asked);
  question.has('list');
  return summed(asked);
}
