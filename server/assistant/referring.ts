// "نصفش", "in dollars?", "the second one", "whose is it?": a sentence that holds nothing but words for what was just told is about
// those figures and records. Whatever speaks of something else is left to the ear.
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { kindsSaid } from './books/held.ts';
import type { Mark, Meant, Row, SlotName, Told } from './form.ts';
import { answersIn, comparedIn, focusOf, heldKindOf, listIn, picks } from './just-told.ts';
import { listOf } from './lists.ts';
import { asksForPart, asksOnly, isOfQuestion, read, type Said, unitAsked } from './referring-words.ts';
import { nearestSum, sumsIn } from './slots/money.ts';
import { areCards, isBank, namesNothing, type Slots } from './slots/slots.ts';
import { isTime, readPer } from './slots/when.ts';
import { isCalled, speaksOfSpending, tellingWords } from './telling.ts';
import { isGivenName } from './words/people.ts';
import { spelled } from './words/spelling.ts';

const rialsInToman = 10;

const shares = { half: 1 / 2, third: 1 / 3, quarter: 1 / 4 } as const;
const comparisons = { most: 'which.most', least: 'which.least', soonest: 'which.first', latest: 'which.last' } as const;

/** The question that tells all of one record of the kind. */
const formOf: Partial<Record<Row['kind'], string>> = {
  ...{ cheque: 'cheque.when', plan: 'loan.next', person: 'person.account', goal: 'goal.saved', account: 'balance.one' },
  ...{
    asset: 'asset.worth',
    belonging: 'asset.worth',
    rule: 'thing.last',
    budget: 'budget.left',
    debt: 'person.account',
  },
};

const naming: readonly SlotName[] = ['what', 'who', 'account'];
const named = ({ kind, name }: Row): Mark => ({
  slot: kind === 'person' || kind === 'debt' ? 'who' : kind === 'account' ? 'account' : 'what',
  said: name,
});

function about(row: Row): Meant | undefined {
  if (row.kind === 'transaction') return { form: 'it.payment', marks: [{ slot: 'what', said: row.id }] };
  const form = formOf[row.kind];
  return form && row.name ? { form, marks: [named(row)] } : undefined;
}

const asMoney = /^(?:به|in|into|to|چند|many|کم)$/;
/** "بالدولار", but "بانک" */
const withMoney = /^و?ب(?:ال)?/u;

/** "به دلار", "how many dollars is that", and not "دلار چنده". */
function moneyIn({ names, has }: Said, slots: Slots): Mark | undefined {
  const [name, ...more] = names;
  if (!name || more.length > 0 || has('plus', 'minus')) return;
  const said = asMoney.test(name.behind)
    ? name.said
    : withMoney.test(name.said)
      ? name.said.replace(withMoney, '')
      : '';
  return said && slots.named(said, 'asset').length > 0 ? { slot: 'what', said } : undefined;
}

const ofTimes = /^(?:spent|earned|thing)\./;
const than = /(?<!\p{L})(?:از|نسبت به|than|compared (?:to|with)|من|مقارنة ب)\s*(?:(?:the|our|my) )?$/iu;

/** "per week", "ماهی چقدر؟" */
function rateIn({ names, has, unit }: Said, { form, marks }: Told, slots: Slots): Meant | undefined {
  // Of wages "in a year" is no year in which they came.
  const isRate = has('rate', 'each', 'mean') || (form === 'earned.wage' && !has('before', 'newest', 'most', 'least'));
  const isOther = has('together', 'difference', 'before', 'after');
  if (!unit || !isRate || names.length > 0 || !ofTimes.test(form) || isOther) return;
  // "A month?", after what it was this month, is asked of all that is known.
  const then = slots.with(marks).period();
  const isShort = then?.kind === readPer(unit)?.per;
  const others = marks.filter(({ slot }) => slot !== 'per' && !(isShort && slot === 'when'));
  return {
    form: form.startsWith('earned') ? 'earned.sum' : 'spent.rate',
    // "اليوم" alone is today.
    marks: [...others, { slot: 'per', said: unit.replace(/^و?ال/u, '') }],
  };
}

/** What has a sum. */
const summed = ['account', 'asset', 'belonging', 'plan', 'person', 'cheque', 'rule', 'category'] as const;

const sumOf = (rows: readonly Row[]): number => rows.reduce((sum, { rials = 0 }) => sum + rials, 0);

type Meaning = Meant | undefined;

/** What is reckoned with the sum: half of it, in dollars, with the rent. */
function ofSum(text: string, said: Said, told: readonly Told[], slots: Slots): Meaning {
  const { has, number, names } = said;
  const [{ form, facts, marks }] = told as [Told];
  const rows = comparedIn(told);
  const money = form.startsWith('price.') ? undefined : moneyIn(said, slots);
  const part = (Object.keys(shares) as (keyof typeof shares)[]).find((role) => has(role));
  const share = part ? shares[part] : has('percent') && number ? number / 100 : undefined;
  // "جمعشون به دلار", "half of that in dollars"
  const whole = has('together') && rows.length > 1 ? sumOf(rows) : undefined;
  const rials = (share ?? 1) * (whole ?? facts.rials!);
  const isOther = share !== undefined || whole !== undefined;
  const sum = { slot: 'amount' as const, said: `${Math.round(rials / rialsInToman)} تومان` };
  if (money) return { form: 'it.in', marks: isOther ? [money, sum] : [money] };
  // Of spending the ear knows what to leave out.
  // "بعد از قسط ماشین چقدر توش می‌مونه؟"
  const isLess = (has('minus') || (has('after') && has('left'))) && !/^(?:spent|earned|thing|assets?)\./.test(form);
  if (names.length > 0) {
    const isPaid = (said: string) => ofTimes.test(form) && slots.titles(said).length > 0;
    const isCalled = (said: string) =>
      !namesNothing(said) && !slots.isTime(said) && (slots.named(said, ...summed).length > 0 || isPaid(said));
    const isKnown = names.every(({ said }) => kindsSaid(said).length > 0 || isCalled(said));
    const named: readonly Mark[] = names.map((name) => ({ slot: 'what', said: name.said }));
    // Of spending the ear knows what a part of it is.
    const isOfPeople = form.startsWith('earned.') && names.every(({ said }) => isGivenName(spelled(said)));
    const isPart = (form.startsWith('assets.') || isOfPeople) && has('amount', 'percent') && asksForPart(text);
    if (isKnown && isPart) return { form: 'it.portion', marks: named };
    // "Is that more than the car?", "امیر بیشتر گرفته؟" after what Narges earned
    const isOther = ({ said }: Said['names'][number]) =>
      than.test(text.slice(0, text.indexOf(said))) ||
      (isGivenName(spelled(said)) && marks.some(({ slot }) => slot === 'who'));
    if (isKnown && has('more', 'fewer') && names.every(isOther)) return { form: 'it.difference', marks: named };
    return isKnown && (isLess || has('plus')) && !has('when', 'why', 'paid')
      ? { form: isLess ? 'it.minus' : 'it.plus', marks: named }
      : undefined;
  }
  const count = (value: number): readonly Mark[] => [{ slot: 'count', said: `${value}` }];
  if (share) return { form: 'it.part', marks: count(share) };
  if (has('percent') && !has('more', 'fewer') && !/^(?:goals?|budgets?|price|asset)\./.test(form)) {
    // All that was spent is no share of itself.
    const isOfAll = !marks.some(({ slot }) => ['what', 'who', 'account'].includes(slot)) && rows.length < 2;
    return { form: 'it.share', marks: has('wages') || isOfAll ? [{ slot: 'what', said: 'حقوق' }] : [] };
  }
  if (has('times') && has('each') && facts.count)
    return { form: 'it.each', marks: [{ slot: 'what', said: 'بار' }, ...count(facts.count)] };
  return has('person') ? { form: 'it.each', marks: number ? count(number) : [] } : undefined;
}

/** "The biggest", "which is more": "tell me more" compares nothing. */
function comparisonIn({ has, place }: Said, form: string): keyof typeof comparisons | undefined {
  // The best month for income is the one with most of it, and the best for spending that with least.
  if (has('best', 'worst')) return has('best') === !/^(?:spent|thing|budget|ow|loan|due)/.test(form) ? 'most' : 'least';
  const found = (Object.keys(comparisons) as (keyof typeof comparisons)[]).find((role) => has(role));
  if (found || !has('which', 'why')) return found;
  if (has('more')) return 'most';
  if (has('fewer')) return 'least';
  return place === 1 && has('which') ? 'soonest' : undefined;
}

const ofWhom = /(?<!\p{L})(?:who|whom|مين|منو|کی|کیا)(?!\p{L})/iu;

/** What is reckoned with several answers, or with the records of a list, or which of them is meant. */
function ofSeveral(text: string, said: Said, told: readonly Told[]): Meaning {
  const { has, place, unit, number } = said;
  const [last] = told as [Told];
  const [answers, rows] = [answersIn(told), comparedIn(told)];
  const isOfPayments = rows[0]?.kind === 'transaction';
  if (unit && !((number || has('which')) && answers.length > 1)) return;
  const isMore = has('amount', 'percent') && has('more', 'fewer') && !has('which', 'after');
  // "What came in?", "and went out?", "the difference?"
  const both = told.slice(0, 2).map(({ form }) => form);
  if (has('difference') && ['earned.sum', 'spent.sum'].every((form) => both.includes(form)))
    return { form: 'saved.sum', marks: last.marks.filter(({ slot }) => slot === 'when') };
  if (has('difference') && /^(?:saved\.sum|month\.review)$/.test(last.form))
    return { form: 'saved.sum', marks: last.marks };
  if (has('difference') || (isMore && (answers.length > 1 || (last.isReckoned && rows.length === 2))))
    return rows.length > 1 && !isOfPayments
      ? { form: 'it.difference', marks: has('percent') ? [{ slot: 'count', said: '100' }] : [] }
      : undefined;
  const isMean = answers.filter(({ rials }) => rials).length > 1;
  if (has('mean') && !isMean && ofTimes.test(last.form))
    return { form: 'spent.rate', marks: last.marks.filter(({ slot }) => naming.includes(slot)) };
  if (has('mean')) return isMean ? { form: 'it.mean', marks: [] } : undefined;
  // "Both" are no two of many payments.
  const isSome = isOfPayments && number !== undefined && number < rows.length && !has('newest');
  if (has('together', 'plus'))
    return rows.length > 1 && !isSome
      ? { form: 'it.together', marks: number ? [{ slot: 'count', said: `${number}` }] : [] }
      : undefined;
  // Which rose more is not told by what it costs.
  const comparison = last.form === 'price.change' ? undefined : comparisonIn(said, last.form);
  if (comparison) {
    // "بیشترینش" of payments is one of them, and "which was the most" one of the answers.
    const isOne = last.facts.rows?.[0]?.kind === 'transaction' && !has('which', 'why');
    // No time is "who".
    const isFit = ({ name }: Row) => name !== '' && !(ofWhom.test(text) && isTime(name));
    const isTold = rows.filter(({ rials, day }) => rials || day).length > 1 && rows.every(isFit);
    return isTold && !isOne && !has('after') ? { form: comparisons[comparison], marks: [] } : undefined;
  }
  if (has('more', 'fewer')) return;
  const list = listIn(told);
  if (has('others')) return otherThan(focusOf(told), list, last);
  // Payments stand with the newest first.
  const newest = isOfPayments ? list[0] : list.at(-1);
  if (has('newest') && number && isOfPayments)
    return { form: 'spent.list', marks: [...last.marks, { slot: 'count', said: `${number}` }] };
  const picked = place ? list[place - 1] : has('newest') && list.length > 1 ? newest : undefined;
  if (picked?.kind !== 'category') return picked && about(picked);
  return { form: 'spent.sum', marks: [named(picked), ...last.marks.filter(({ slot }) => slot === 'when')] };
}

/** "اون یکی", "and the others?": of the same list, else all there is of the kind. */
function otherThan(focus: Row | undefined, list: readonly Row[], { form }: Told): Meaning {
  if (!focus && list.length > 0) return;
  const all = new Map(list.map((row) => [row.id, row]));
  const [other, ...more] = [...all.values()].filter(({ id }) => id !== focus?.id);
  if (other && more.length === 0) return about(other);
  if (other) return { form: 'it.others', marks: [] };
  const whole = listOf(form);
  // What is left of a debt is "the rest", too.
  return whole && focus?.kind === 'plan' ? { form: whole, marks: [{ slot: 'without', said: focus.name }] } : undefined;
}

/** The one before or behind what was told: of payments, of a list that has an order, or of times. */
function beside({ has }: Said, told: readonly Told[]): Meaning {
  const [last] = told as [Told];
  const [focus, list] = [focusOf(told), listIn(told)];
  // "More than the last time?"
  if (has('before') && has('more', 'fewer', 'most', 'least') && last.form.startsWith('thing.'))
    return { form: 'thing.dearer', marks: [...last.marks, { slot: 'when2', said: 'دفعه‌ی قبل' }] };
  const at = list.findIndex(({ id }) => id === focus?.id);
  const isOrdered = picks.test((told.find(({ facts }) => facts.rows === list) ?? last).form);
  const next = list[at + 1];
  if (isOrdered && has('after') && next) return about(next);
  const isOfTime = last.marks.some(({ slot }) => slot === 'when') && /^(?:spent|earned)\./.test(last.form);
  const isOfPayment = last.isReckoned && focus?.kind === 'transaction';
  if (isOfTime && !isOrdered && !isOfPayment && !has('when', 'why')) {
    const others = last.marks.filter(({ slot }) => slot !== 'when');
    return { form: last.form, marks: [...others, { slot: 'when', said: has('after') ? 'بعدش' : 'قبلش' }] };
  }
  if (has('before')) return focus?.kind === 'transaction' ? { form: 'it.before', marks: [] } : undefined;
  const isOfThing = ofTimes.test(last.form) && last.marks.some(({ slot }) => naming.includes(slot));
  return isOfThing
    ? { form: last.form.startsWith('earned') ? 'earned.when' : 'thing.next', marks: last.marks }
    : undefined;
}

/** What is asked of the one record that was told. */
function ofOne({ has, roles: found }: Said, told: readonly Told[]): Meaning {
  const [{ form, marks }] = told as [Told];
  const isOnlyAmount = found.length > 0 && found.every((role) => role === 'amount');
  const [, topic] = /^(thing|earned)\.(?:when|next|came|paid)$/.exec(form) ?? [];
  // "Is it more than the last one?" "By how much?"
  if (isOnlyAmount && /\.(?:compare|dearer)$|^saved\.sum$/.test(form)) return { form, marks };
  const focus = focusOf(told);
  if (isOnlyAmount && topic && (focus || marks.length > 0))
    return { form: `${topic}.last`, marks: marks.filter(({ slot }) => slot !== 'due') };
  if (!focus) return;
  // "It was paid." "When?"
  if (
    /^(?!thing).*\.(?:paid|came|cashed)$/.test(form) &&
    found.every((role) => role === 'when' || role === 'paid') &&
    has('when')
  )
    return { form, marks };
  // The ear knows best what else is asked of a loan or a goal.
  // "What do we owe her?" "When?": on balance it may be she who pays.
  const isOwing = /^ow(?:ing|ed)\./.test(form) ? form.startsWith('owing') : (focus.rials ?? 0) < 0;
  if (focus.kind === 'person' && has('when') && focus.rials)
    return { form: isOwing ? 'owing.when' : 'owed.when', marks: [named(focus)] };
  if (focus.kind === 'plan' && form.startsWith('which.') && has('when'))
    return { form: 'loan.end', marks: [named(focus)] };
  const isPicked = focus.kind === 'transaction' || form.startsWith('which.');
  if (isPicked && has('when', 'account', 'why', 'amount', 'bill'))
    return has('account') && focus.kind !== 'transaction' ? paidFrom(focus) : about(focus);
  return has('account')
    ? paidFrom(focus)
    : (has('why') && !has('newest')) || (focus.kind === 'person' && isOnlyAmount)
      ? about(focus)
      : undefined;
}

const paidFrom = (row: Row): Meaning =>
  row.kind === 'account' || row.kind === 'person' || !row.name
    ? undefined
    : { form: 'thing.account', marks: [named(row)] };

/** These tell how much it is whatever they were asked. */
const hasSum = /^(?:(?:loan|cheques?|due|owed|owing)\.|spent\.unfiled$)/;
const counted = /(?<!\p{L})(?:how many|چند\s?تا\p{L}*|چند قسط|كم قسط)/iu;
const oneOfThem: Mark = { slot: 'count', said: '1' };
/** What has a sum that is still to be paid. */
const isToPay = /^(?:cheque|cheques|due|owing|thing)\.|^loan\.(?:next|size|paid)$/;

/** "دومین چک" after the cheques names nothing but what was told. */
function withoutKind(said: Said, told: readonly Told[]): Said {
  const [row = focusOf(told)] = listIn(told);
  const kind = row && heldKindOf(row);
  const isKind = (name: string) => namesNothing(name) && kindsSaid(name).some((one) => one === kind);
  return kind ? { ...said, names: said.names.filter((name) => !isKind(name.said)) } : said;
}

/** "When is the Mina one due?", "مال مینا کیه؟": one of those just listed. */
function calledIn(text: string, { names, has }: Said, told: readonly Told[], slots: Slots): Meaning {
  const [name, ...more] = names;
  if (!name || more.length > 0 || !(/\bone\b/i.test(text) || has('why'))) return;
  const list = listIn(told);
  const known = slots.named(name.said, ...summed.filter((kind) => list.some((row) => row.kind === kind)));
  const rows = list.filter((row) => isCalled(row.name, name.said) || known.some(({ id }) => id === row.id));
  // Of "any cheques coming up?" those that go out were told beside those that come in.
  const kind = summed.find((one) => one === list[0]?.kind);
  const found = rows.length > 0 || !kind ? rows : slots.named(name.said, kind);
  const [row] = found;
  if (!row || found.some(({ id }) => id !== row.id)) return;
  const [topic] = told[0]!.form.split('.') as [string];
  return row.kind === 'person' && /^ow/.test(topic)
    ? { form: `${topic}.${has('when') ? 'when' : 'one'}`, marks: [named(row)] }
    : about(row);
}

/** What is asked of such a record. */
const ofKinds: Partial<Record<Row['kind'], RegExp>> = {
  ...{
    budget: /^budget\./,
    plan: /^loan\.|^plan\.if$/,
    goal: /^goal\./,
    cheque: /^cheque\./,
    account: /^balance\.(?:one|flow)$/,
  },
};

/** "کی خریدیمش؟", "از کدوم بانک؟": what is asked of a thing without naming one is asked of what was just told. */
export function ofRecord({ form, marks }: Meant, told: readonly Told[], goesOn: boolean): Meant | undefined {
  const [last] = told;
  if (!last) return;
  const row = focusOf(told);
  // "اون کارت چقدر داره؟" names none either.
  const isNew = ({ slot, said }: Mark) => naming.includes(slot) && !last.marks.some((mark) => mark.said === said);
  const isNamed = (mark: Mark) => isNew(mark) && (!namesNothing(mark.said) || isBank(mark.said) || areCards(mark.said));
  if (goesOn && row?.name && ofKinds[row.kind]?.test(form) && !marks.some(isNamed))
    return { form, marks: [...marks.filter(({ slot }) => !naming.includes(slot)), named(row)] };
  // "What is left of it after the rent?", of her wage
  if (
    form === 'plan.after' &&
    marks.length > 0 &&
    last.form.startsWith('earned.') &&
    last.marks.some(({ slot }) => slot === 'who')
  )
    return { form: 'it.minus', marks };
  // "What was it spent on?", after the most expensive month
  const [most] = last.form === 'spent.months' ? (last.facts.rows ?? []) : [];
  const isDated = marks.some((mark) => mark.slot === 'when' && !last.marks.includes(mark));
  if (goesOn && most && /^spent\.(?:sum|count|top|list|largest)$/.test(form) && !isDated && !marks.some(isNew))
    return { form, marks: [...marks.filter(({ slot }) => slot !== 'when'), { slot: 'when', said: most.name }] };
  // "Is there enough for all that?"
  const isOfAll = goesOn && form.endsWith('.covered') && !row && listIn(told) === last.facts.rows;
  if (isOfAll && isToPay.test(last.form) && !marks.some(isNew)) return { form: 'it.enough', marks: [] };
  // "From which card?", of what was paid last night
  const [paid] = last.facts.rows ?? [];
  if (form === 'thing.account' && paid?.kind === 'transaction' && paid.name && !marks.some(isNew))
    return { form, marks: [named(paid)] };
  if (!row?.name || !form.startsWith('thing.') || marks.some(isNew)) return;
  const isOwned = row.kind === 'asset' || row.kind === 'belonging';
  // Since when it rose is another thing than the time in which it was bought.
  if (isOwned && form === 'thing.dearer')
    return { form: 'price.change', marks: [...marks.filter((mark) => !naming.includes(mark.slot)), named(row)] };
  if (isOwned) return { form: 'asset.paid', marks: [named(row)] };
  if (row.kind !== 'cheque' && row.kind !== 'plan') return;
  return form === 'thing.account' ? { form, marks: [named(row)] } : about(row);
}

const thatMonth =
  /(?<!\p{L})(?:(?:اون|آن|همون|همان) ماه|that month|(?:ب?ذلك|ب?ذاك|ب?هذاك|ب?هداك|نفس) الشهر)(?!\p{L})/iu;

const thatDay =
  /(?<!\p{L})(?:(?:اون|آن|همون|همان) روز|(?:that|the same) day|(?:ب?ذلك|ب?ذاك|ب?هذاك|ب?هداك|نفس) اليوم)(?!\p{L})/iu;

/** "When does the second one end?": by the name that it has in the list just told. */
export function placed(text: string, marks: readonly Mark[], told: readonly Told[]): readonly Mark[] {
  const list = listIn(told);
  const [month] = told[0]?.form.endsWith('.months') ? (told[0].facts.rows ?? []) : [];
  const then = month ? { slot: 'when' as const, said: month.name } : told[0]?.marks.find(({ slot }) => slot === 'when');
  const isThen = thatMonth.test(text) || (month && /(?<!\p{L})(?:then|اون موقع|وقتها)(?!\p{L})/iu.test(text));
  if (then && isThen) return [...marks.filter(({ slot }) => slot !== 'when'), then];
  const day = told[0]?.facts.day;
  if (day && thatDay.test(text))
    return [
      ...marks.filter(({ slot }) => slot !== 'when'),
      { slot: 'when', said: formatJalaliDateLong(new Date(day), 'fa') },
    ];
  const only = /(?<!\p{L})(?:\p{L}+ one|دومی\p{L}*|سومی\p{L}*|اولی\p{L}*|الثاني|الثانية|الثالث)(?!\p{L})/iu.exec(
    text,
  )?.[0];
  const place = only && !marks.some(({ slot }) => naming.includes(slot)) ? read(only).place : undefined;
  const row = place ? list[place - 1] : undefined;
  if (row?.name) return [...marks, named(row)];
  // "وام دوم"
  return marks.map((mark) => {
    const { names, place } = withoutKind(read(mark.said), told);
    const row = naming.includes(mark.slot) && names.length === 0 && place ? list[place - 1] : undefined;
    return row?.name && row.kind !== 'transaction' ? named(row) : mark;
  });
}

const inParts =
  /(?<!\p{L})(?:و?(?:بال|ب|ال|عال)?(?:ت|ن|أ)?قسي?[ّ]?ط\p{L}*|(?:بال|ب|ال)?[أا]قساط\p{L}*|instal?lments?|spread|(?:over|across|pay(?:ing)?(?: it| that| them)? in|طی|على)(?=\s\S+\s(?:months?|ماه|أ?شهر|شهور)))(?!\p{L})/iu;
/** Who asks first speaks of millions. */
const usualPlan = 100_000_000;
const monthsOfYear = 12;

/** "Can we buy it for 60 million?", and then "in 12 instalments?": each of those. */
function inInstalments(text: string, { number: said, unit }: Said, { form, marks }: Told, slots: Slots): Meaning {
  const isOfYears = unit !== undefined && readPer(unit.replace(/^ال/u, ''))?.per === 'year';
  const number = isOfYears ? monthsOfYear * (said ?? 1) : (said ?? 0);
  if (!/^plan\.(?:afford|if)$/.test(form) || number < 2 || !inParts.test(text)) return;
  const thing = marks.filter(({ slot }) => slot === 'what');
  // "ماهی ۴ تومن" is what each of them costs.
  const [sum] = unit ? sumsIn(text) : [];
  if (sum) return { form: 'plan.monthly', marks: [...thing, { slot: 'each', said: text.slice(sum.from, sum.to) }] };
  const money = slots.with(marks).money();
  if (!money?.rials) return;
  const rials = nearestSum(money, usualPlan) / number;
  const each: Mark = { slot: 'each', said: `${Math.round(rials / rialsInToman)} تومان` };
  return { form: 'plan.monthly', marks: [...thing, each] };
}

const waiting =
  /(?<!\p{L})(?:صبر\p{L}*|نصبر|أصبر|اصبر|انتظر\p{L}*|ننتظر|أنتظر|[إا]?ستن\p{L}*|نستن\p{L}*|wait\p{L}*|later|hold off)(?!\p{L})/iu;
const longestTime = 4;

/** "Can we buy it?", and then "if we wait two months?" */
function later(text: string, told: readonly Told[], slots: Slots): Meaning {
  const isOfPlans = told[0]!.form === 'plan.afford' || told[0]!.form === 'plan.monthly';
  const asked = isOfPlans && waiting.test(text) ? told.find(({ form }) => form === 'plan.afford') : undefined;
  if (!asked) return;
  const { form, marks } = asked;
  const words = text.match(/[\p{L}\p{N}\u200c]+/gu) ?? [];
  const runs = Array.from({ length: longestTime }, (_, less) => longestTime - less).flatMap((length) =>
    words.map((_, at) => words.slice(at, at + length).join(' ')),
  );
  const time = runs.find((run) => slots.isTime(run));
  return time
    ? { form, marks: [...marks.filter(({ slot }) => slot !== 'when'), { slot: 'when', said: time }] }
    : undefined;
}

const goesOut = /^و?(?:طلع|راح|رفت|went$|out$)/u;
const inTheEnd = /^(?:the )?end$|^(?:آخر|نهایت|ال?نهاي)\p{L}*$/iu;

/** After what came in: "هزینه‌ها چطور؟", "what is left in the end?", "was it less the year before?" */
function besideIncome(text: string, { has, names, roles, unit }: Said, told: readonly Told[]): Meaning {
  const [{ form, marks }, before] = told as [Told, Told?];
  const then = marks.filter(({ slot }) => slot === 'when');
  const isOfIncome = form.startsWith('earned.') || (form === 'spent.sum' && before?.form === 'earned.sum');
  if (isOfIncome && has('left') && names.every(({ said }) => inTheEnd.test(said)))
    return { form: 'saved.sum', marks: form === 'earned.wage' ? [{ slot: 'when', said: 'ماه قبل' }] : then };
  const words = tellingWords(text).filter(
    (word) => speaksOfSpending(word) || goesOut.test(word) || !isOfQuestion(word),
  );
  const isOnly = words.length > 0 && words.every((word) => speaksOfSpending(word) || goesOut.test(word));
  if (form === 'earned.sum' && isOnly && roles.every((role) => /^(?:all|amount|paid)$/.test(role)))
    return { form: 'spent.sum', marks: then };
  const isCompared = unit && then.length > 0 && names.length === 0 && has('before') && has('more', 'fewer');
  if (!isCompared || !ofTimes.test(form)) return;
  const flow = form.startsWith('earned') ? 'earned' : 'spent';
  return { form: `${flow}.compare`, marks: [...marks, { slot: 'when2', said: `${unit} قبلش` }] };
}

/** What is meant of that which was told; undefined for whatever speaks of something else. */
export function referredTo(text: string, told: readonly Told[], slots: Slots): Meaning {
  const [last] = told;
  if (!last) return;
  const said = withoutKind(read(text), told);
  const { has, names, unit } = said;
  // "ربع" is a coin there.
  if (has('quarter') && /^(?:price|asset)\./.test(last.form)) return;
  // "The second half" is a time.
  if (has('half') && said.place) return;
  // "مال من کی میاد" is about me.
  if (has('own') && has('why') && !has('half', 'third')) return;
  // "How many are left after that one?", "how many more after it?"
  const isCount = counted.test(text);
  const isOfRest = has('left') || (isCount && has('more'));
  if (isOfRest && has('after', 'paid') && names.length === 0 && !has('most', 'least')) {
    if (last.form === 'plan.afford') return { form: last.form, marks: last.marks };
    const next = last.form === 'loan.next' ? focusOf(told) : undefined;
    // Of several loans it is the next of one.
    const isOne = last.facts.rows?.length === 1;
    if (isCount && next)
      return isOne
        ? { form: 'it.after', marks: [...last.marks, oneOfThem] }
        : { form: 'loan.left_count', marks: [named(next)] };
    if (!isCount && isToPay.test(last.form)) return { form: 'it.after', marks: last.marks };
  }
  const asked = names.length === 0 ? unitAsked(text) : undefined;
  const [, flow] = /^(spent|earned)\./.exec(last.form) ?? [];
  const isCompared = has('most', 'least', 'more', 'fewer', 'best', 'worst');

  const isOfTimes = isCompared || (asked === 'months' && !focusOf(told));
  if (asked && flow && isOfTimes && (flow === 'spent' || asked === 'months'))
    return { form: `${flow}.${asked}`, marks: last.marks.filter(({ slot }) => slot !== 'per') };

  // "و١٠٠ منه؟", after a price
  if (
    last.form.startsWith('price.') &&
    said.number &&
    names.length === 0 &&
    said.roles.every((role) => role === 'amount')
  )
    return { form: 'price.now', marks: [...last.marks, { slot: 'count', said: `${said.number}` }] };
  // "Is that more than we spent?", of what came in
  const isOfBoth = last.form === 'earned.sum' && has('more', 'fewer') && speaksOfSpending(text);
  if (isOfBoth) return { form: 'saved.sum', marks: last.marks.filter(({ slot }) => slot === 'when') };
  // "Percentage increase?"
  if (last.form.startsWith('price.') && has('percent')) return { form: 'price.change', marks: last.marks };
  const found =
    besideIncome(text, said, told) ??
    rateIn(said, last, slots) ??
    inInstalments(text, said, last, slots) ??
    later(text, told, slots);
  if (found) return found;
  const reckoned = unit || !last.facts.rials ? undefined : ofSum(text, said, told, slots);
  if (reckoned || names.length > 0) return reckoned ?? calledIn(text, said, told, slots);
  const several = ofSeveral(text, said, told);
  if (several || unit || said.place) return several;
  if (has('before', 'after')) return beside(said, told);

  const isOnlySum = said.roles.length > 0 && said.roles.every((role) => role === 'amount' || role === 'together');
  const isOfSum = (asksOnly(text) === 'sum' || isOnlySum) && !isCount && hasSum.test(last.form);
  // "كم القسط؟"
  const isOfSize = last.form.startsWith('loan.') && inParts.test(text);
  const whole = isOfSize ? (has('together') ? 'loan.left' : 'loan.size') : last.form;
  return ofOne(said, told) ?? (isOfSum ? { form: whole, marks: last.marks } : undefined);
}
