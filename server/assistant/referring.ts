// "نصفش", "in dollars?", "the second one", "whose is it?": a sentence that holds nothing but words for what was just told is about
// those figures and records. Whatever speaks of something else is left to the ear.
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { at, besideTold, covers, inParts, isToPay, type Meaning, ofTimes, rialsInToman } from './asked-beside.ts';
import { kindsSaid } from './books/held.ts';
import { leavesOut } from './ear/hear.ts';
import { hasSlot, type Mark, type Meant, markOf, naming, type Row, type Told } from './form.ts';
import { isCard, otherIn, replaced } from './going-on.ts';
import { answersIn, comparedIn, focusOf, heldKindOf, isPartOf, listIn, named, perPerson, picks } from './just-told.ts';
import { listOf } from './lists.ts';
import { asksOnly, type Role, read, type Said, unitAsked } from './referring-words.ts';
import { isMeasure } from './slots/money.ts';
import { isThing } from './slots/same-things.ts';
import { namesNothing, type Slots } from './slots/slots.ts';
import { isCalled, speaksOfSpending } from './telling.ts';
import { isGivenName } from './words/people.ts';
import { spelled } from './words/spelling.ts';

const shares = { half: 1 / 2, third: 1 / 3, quarter: 1 / 4 } as const;
const comparisons = { most: 'which.most', least: 'which.least', soonest: 'which.first', latest: 'which.last' } as const;

/** The question that tells all of one record of the kind. */
const formOf: Partial<Record<Row['kind'], string>> = {
  ...{ cheque: 'cheque.when', plan: 'loan.next', person: 'person.account', debt: 'person.account' },
  ...{ asset: 'asset.worth', belonging: 'asset.worth', account: 'balance.one', rule: 'thing.last' },
  ...{ goal: 'goal.saved', budget: 'budget.left' },
};

/** @param last what was asked before */
function about(row: Row, last?: Meant, isWhen = false): Meant | undefined {
  const [, topic = 'owed'] = /^(ow\w+)\./.exec(last?.form ?? '') ?? [];
  if (row.kind === 'person' && isWhen) return { form: `${topic}.when`, marks: [named(row)] };
  if (row.kind === 'category')
    return { form: 'spent.sum', marks: [named(row), ...(last?.marks ?? []).filter(({ slot }) => slot === 'when')] };
  if (row.kind === 'transaction') return { form: 'it.payment', marks: [{ slot: 'what', said: row.id }] };
  const form = formOf[row.kind];
  return form && row.name ? { form, marks: [named(row)] } : undefined;
}

const asMoney = /^(?:به|in|into|to|چند|many|کم)$/;
/** "به دلار", "how many dollars is that", and not "دلار چنده". */
function moneyIn({ names, has }: Said, slots: Slots): Mark | undefined {
  const [name, ...more] = names;
  if (!name || more.length > 0 || has('plus', 'minus')) return;
  // "وبالدولار"
  const said = name.said.replace(/^و?بال/u, '');
  const isMoney = asMoney.test(name.behind) || said !== name.said;
  return isMoney && slots.named(said, 'asset').length > 0 ? { slot: 'what', said } : undefined;
}

const than = /(?<!\p{L})(?:از|نسبت به|than|compared (?:to|with)|من|مقارنة ب)\s*(?:(?:the|our|my) )?$/iu;

const difference: Meant = { form: 'it.difference', marks: [] };

/** What has a sum. */
const summed = ['account', 'asset', 'belonging', 'plan', 'person', 'cheque', 'rule', 'category'] as const;

const sumOf = (rows: readonly Row[]): number => rows.reduce((sum, { rials = 0 }) => sum + rials, 0);

/** No wage or spending is the whole of these. */
const isNoShare = /^(?:goals?|budgets?|price|asset|balance)\./;

/** What is reckoned with the sum: half of it, in dollars, with the rent. */
function ofSum(text: string, said: Said, told: readonly Told[], slots: Slots): Meaning {
  const { has, number, names } = said;
  const [last] = told as [Told];
  const { form, facts, marks } = last;
  // "با یکیش چک مبل درمیاد؟" adds nothing.
  if (covers.test(text) || (has('plus') && otherIn(text, last))) return;
  const rows = comparedIn(told);
  const money = moneyIn(said, slots);
  const part = (Object.keys(shares) as (keyof typeof shares)[]).find((role) => has(role));
  const share = part ? shares[part] : has('percent') && number ? number / 100 : undefined;
  // "جمعشون به دلار", "half of that in dollars"
  const whole = has('together') && rows.length > 1 ? sumOf(rows) : undefined;
  const rials = (share ?? 1) * (whole ?? facts.rials!);
  const isOther = share !== undefined || whole !== undefined;
  const sum = { slot: 'amount' as const, said: `${Math.round(rials / rialsInToman)} تومان` };
  if (money) return { form: 'it.in', marks: isOther ? [money, sum] : [money] };
  // Of spending the ear knows what to leave out.
  const isLess = has('minus') && !/^(?:spent|earned\.(?!wage)|thing|assets?)/.test(form);
  // "از پس‌انداز بذاریم روش؟" pays what is missing from there.
  const [source, ...more] = names.map((name) => name.said);
  const isSource = source !== undefined && more.length === 0 && slots.named(source, 'account').length === 1;
  if (isSource && has('plus') && /^(?:goal|loan|cheque|due|owing)\./.test(form))
    return { form: 'it.after', marks: [{ slot: 'account', said: source }] };
  if (names.length > 0) {
    const isPaid = (said: string) => ofTimes.test(form) && slots.titles(said).length > 0;
    const isCalled = (said: string) =>
      !namesNothing(said) &&
      ((ofTimes.test(form) && said.split(' ').some(isThing)) ||
        (!slots.isTime(said) && (slots.named(said, ...summed).length > 0 || isPaid(said))) ||
        (form.startsWith('balance.') && slots.isMember(said)));
    const isKnown = names.every(({ said }) => kindsSaid(said).length > 0 || isCalled(said));
    const named: readonly Mark[] = names.map((name) => ({ slot: 'what', said: name.said }));
    // Of spending the ear knows what a part of it is.
    const isPart =
      has('percent') && form.startsWith('earned.')
        ? !names.some(({ said }) => slots.isMember(said))
        : form.startsWith('assets.') && has('amount', 'percent');
    if (isKnown && isPart) return { form: 'it.portion', marks: named };
    // "Is that more than the car?", "امیر بیشتر گرفته؟" after what Narges earned
    const isOther = ({ said }: Said['names'][number]) =>
      than.test(text.slice(0, text.indexOf(said))) || isGivenName(spelled(said));
    if (isKnown && has('more', 'fewer') && names.every(isOther)) return { form: 'it.difference', marks: named };
    // "اجاره رو حساب نکن", of what was spent
    const isOfForm = form.startsWith('asset')
      ? names.every(({ said }) => slots.named(said, 'asset', 'belonging').length > 0)
      : /^(?:spent|earned)\./.test(form);
    if (isKnown && has('minus') && !isLess && isOfForm && !leavesOut(text))
      return { form, marks: [...marks, ...named.map(({ said }): Mark => ({ slot: 'without', said }))] };
    return isKnown &&
      (isLess || has('plus')) &&
      !/^(?:price|plan)\./.test(form) &&
      !has('when', 'paid') &&
      (!has('why') || has('together'))
      ? { form: isLess ? 'it.minus' : 'it.plus', marks: named }
      : undefined;
  }
  const count = (value: number): readonly Mark[] => [{ slot: 'count', said: `${value}` }];
  if (share) return { form: 'it.part', marks: count(share) };
  if (has('percent') && !has('more', 'fewer', 'difference') && !isNoShare.test(form)) {
    // All that was spent is no share of itself.
    const isOfAll = !hasSlot(marks, ...naming) && rows.length < 2;
    const ofWages = markOf('what', has('wages') || isOfAll ? 'حقوق' : undefined);
    return { form: 'it.share', marks: whole === undefined ? ofWages : [...ofWages, sum] };
  }
  // "How much each?", "دونه‌ای چند؟" of several payments
  if (has('each') && !has('together', 'person') && (has('times') || facts.rows?.[0]?.kind === 'transaction'))
    return { form: 'it.each', marks: [{ slot: 'what', said: 'بار' }, ...count(facts.count ?? 1)] };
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
  return has('which') && place === 1 && !has('account') ? 'soonest' : undefined;
}

/** What is reckoned with several answers, or with the records of a list, or which of them is meant. */
function ofSeveral(said: Said, told: readonly Told[]): Meaning {
  const { has, place, unit, number } = said;
  const [last] = told as [Told];
  const [answers, rows] = [answersIn(told), comparedIn(told, number)];
  const isOfPayments = rows[0]?.kind === 'transaction';
  // "The first 11 days of last month" are a time.
  if (unit && (place || !((number || has('which')) && answers.length > 1))) return;
  const isMore = has('amount', 'percent') && has('more', 'fewer') && (answers.length > 1 || rows.length === 2);
  // "What came in?", "and went out?", "the difference?"
  const both = told.slice(0, 2).map(({ form }) => form);
  if (has('difference') && ['earned.sum', 'spent.sum'].every((form) => both.includes(form)))
    return { form: 'saved.sum', marks: last.marks.filter(({ slot }) => slot === 'when') };
  if (has('difference') || isMore) return rows.length > 1 && !isOfPayments ? difference : undefined;
  const isMean = answers.filter(({ rials }) => rials).length > 1;
  if (has('mean') && isMean) return { form: 'it.mean', marks: [] };
  if (has('mean')) return ofTimes.test(last.form) ? { form: 'spent.rate', marks: last.marks } : undefined;
  // "Both" are no two of many payments.
  const isSome = isOfPayments && number !== undefined && number < rows.length;
  // All that was paid has its sum already, and "eating out" holds the cafés.
  const whole = number === 2 ? told.slice(1).find((one) => isPartOf(last, one)) : undefined;
  if (has('together') && isOfPayments && (number ?? 0) > Math.max(rows.length, 2)) return;
  if (has('together') && isOfPayments && /\.(?:sum|count|rate|list)$/.test(last.form))
    return { form: last.form.replace(/\w+$/, 'sum'), marks: (whole ?? last).marks };
  // "گرون‌ترینش چی بود؟ با کدوم کارت"
  if ((has('together') && !has('more', 'fewer')) || (has('plus') && !has('most', 'least', 'which')))
    return rows.length > 1 && !isSome
      ? { form: 'it.together', marks: number ? [{ slot: 'count', said: `${number}` }] : [] }
      : undefined;
  const comparison = comparisonIn(said, last.form);
  // "The second biggest"
  if (place && place > 1 && (comparison === 'most' || comparison === 'least')) {
    const sorted = listIn(told).toSorted((a, b) => Math.abs(b.rials ?? 0) - Math.abs(a.rials ?? 0));
    const row = sorted.at(comparison === 'most' ? place - 1 : -place);
    return row && about(row, last);
  }
  // "What was most of it for?"
  if (comparison === 'most' && isOfPayments && has('why') && !has('which') && last.form.startsWith('spent.'))
    return { form: 'spent.top', marks: last.marks };
  if (comparison) {
    // "بیشترینش" of payments is one of them, and "which was the most" one of the answers.
    const isWhich = has('which', 'why') && !has('account');
    const spoken = told.find(({ isReckoned }) => !isReckoned) ?? last;
    const isOne = spoken.facts.rows?.[0]?.kind === 'transaction' && !isWhich;
    const isTold = rows.filter(({ rials, day }) => rials || day).length > 1;
    return isTold && !isOne ? { form: comparisons[comparison], marks: [] } : undefined;
  }
  const list = listIn(told);
  if (has('others')) return otherThan(focusOf(told), list, last);
  // Payments stand with the newest first.
  const newest = isOfPayments ? list[0] : list.at(-1);
  const picked = place ? list[place - 1] : has('newest') ? newest : undefined;
  return picked && about(picked, last, has('when'));
}

/** "اون یکی", "and the others?": of the same list, else all there is of the kind. */
function otherThan(focus: Row | undefined, list: readonly Row[], { form }: Told): Meaning {
  const all = new Map(list.map((row) => [row.id, row]));
  const [other, ...more] = [...all.values()].filter(({ id }) => id !== focus?.id);
  if (other && more.length === 0) return about(other);
  if (other) return { form: 'it.others', marks: [] };
  const whole = listOf(form);
  // What is left of a debt is "the rest", too.
  return whole && focus?.kind === 'plan' ? { form: whole, marks: [{ slot: 'without', said: focus.name }] } : undefined;
}

/** These hold two sums against each other, and tell both with their difference and its share. */
const ofTwo = /\.(?:compare|dearer|back)$|^(?:saved\.sum|month\.review|price\.change|asset\.profit)$/;

const ofSums: readonly Role[] = ['amount', 'percent', 'difference', 'more', 'fewer', 'which', 'most', 'least'];

/** "Really?", "واقعا؟ این همه؟" */
const doubts =
  /(?<!\p{L})(?:واقعا\p{L}*|مطمئن\p{L}*|جدی|درسته?|راست|really|(?:are you )?sure|serious(?:ly)?|right|correct|true|(?:this|that|so) much|all (?:of )?(?:this|that)|مت[أا]كد\p{L}*|[أا]كيد|معقول|صحيح|عنجد|(?:این|اون|ان) ?(?:همه|قدر)|ب?يوم واحد|(?:تو|در) (?:یه|یک) روز|in (?:one|a single) day|كل ه[اذ]\p{L}*)(?!\p{L})/giu;
const upOrDown =
  /(?<!\p{L})(?:یا|or|ولا|أو|زیاد|کم|بیشتر|کمتر|(?:بالا|پایین)(?: رفته?| [او]ومده?)?|(?:go |gone |went |going )?(?:up|down)|more|less|higher|lower|rise|rose|fall|fell|زاد|نقص|ارتفع\p{L}*|نزل|[أا]ك[ثت]ر|[أا]قل)(?!\p{L})/giu;
const asTag = /(?<=\S)[\s،,]+(?:مگه )?(?:نه|right|no|مو هيك|صح)\s*[؟?]*$/iu;
/** Nothing else is said. */
const saysOnly = (text: string, words: RegExp) =>
  text.search(words) >= 0 && asksOnly(text.replace(words, ' ').replace(asTag, '')) !== undefined;

const aLot =
  /(?<!\p{L})(?:(?:زیاد|عادی|طبیعی|معمول)(?:ه|[اً]+|\s?نیست?)?|a lot|too much|normal|usual(?:ly)?|[كچ][تث]ير|واجد|هواي[هة]|طبيعي|عادي)(?!\p{L})/giu;

const alike = /(?<!\p{L})(?:همین|همون|همان|same|نفس\p{L}*)(?!\p{L})/iu;
const toUs = /(?<!\p{L})(?:(?:به|to) (?:من|ما|me|us)|[إا]?ل(?:ي|نا))(?!\p{L})/iu;
/** What the answer before can tell as well: the difference, the same of another time, what came behind, the other side. */
function toldWith(text: string, said: Said, told: readonly Told[], slots: Slots): Meaning {
  const { names, has, roles, unit, number } = said;
  const [last] = told as [Told];
  const { form, marks } = last;
  const areRoles = (...known: readonly Role[]) => roles.length > 0 && roles.every((role) => known.includes(role));
  const isOfSums = names.length === 0 && !number && !unit && areRoles(...ofSums);
  // "Is it more than the last one?" "By how much?" "Exactly how many percent?" "Which one was more?"
  if (isOfSums && ofTwo.test(form) && !(has('most', 'least') && !has('which')))
    return { form: form.replace('month.review', 'saved.sum'), marks };
  // "And the month before?" "So is it up or down?"
  const times = answersIn(told).filter(({ name }) => slots.isTime(name));
  if (times.length > 1 && saysOnly(text, upOrDown)) return difference;
  // "Is that a lot?" "معمولا چقدره؟"
  if (/^spent\.(?:sum|list)$/.test(form) && saysOnly(text, aLot))
    return { form: 'spent.compare', marks: replaced(marks, [{ slot: 'when2', said: 'معمول' }]) };
  // "How much do I owe her?" "And she to me?"
  if (/^ow(?:ing|ed)\.one$/.test(form) && names.length === 0 && areRoles('own'))
    return { form: toUs.test(text) ? 'owed.one' : 'owing.one', marks };
  if (!picks.test(form)) return;
  // "Was it the same last month?", of what came first
  const [time] = alike.test(text) && (unit || names.length > 0) ? slots.timesIn(text) : [];
  if (time) return { form, marks: at(marks, time.said) };
  // "And after the rent?"
  const [name] = names.length === 1 && areRoles('after') ? names : [];
  const next = name && listIn(told).find((_, at, list) => at > 0 && isCalled(list[at - 1]!.name, name.said));
  return next && about(next, last);
}

/** The one before or behind what was told: of payments, of a list that has an order, or of times. */
function beside({ has }: Said, told: readonly Told[]): Meaning {
  const [last] = told as [Told];
  const [focus, list] = [focusOf(told), listIn(told)];
  // "More than the last time?"; "what was it before?", of the rent
  const lastTime: readonly Mark[] = has('more', 'fewer', 'most', 'least') ? [{ slot: 'when2', said: 'دفعه‌ی قبل' }] : [];
  // "Was that dearer than the time before?", after what was paid for it yesterday
  const isOnce = has('times') && hasSlot(last.marks, 'what') && (last.facts.rows ?? []).length < 2;
  const isOfThing = last.form.startsWith('thing.') || (last.form.startsWith('spent.') && isOnce);
  if (has('before') && (lastTime.length > 0 || focus?.kind === 'rule') && isOfThing)
    return { form: 'thing.dearer', marks: [...last.marks.filter(({ slot }) => slot !== 'when'), ...lastTime] };
  const place = list.findIndex(({ id, name }) => id === focus?.id || last.marks.some(({ said }) => said === name));
  const isOrdered = picks.test((told.find(({ facts }) => facts.rows === list) ?? last).form);
  const next = list[place + 1];
  if (isOrdered && has('after') && next) return about(next, last);
  // "When was the time before?", of all that was paid until now
  const isOfPayments = last.facts.rows?.[0]?.kind === 'transaction';
  if (has('before') && has('times') && isOfPayments) return { form: 'it.before', marks: [] };
  if (hasSlot(last.marks, 'when') && /^(?:spent|earned)\./.test(last.form))
    return { form: last.form, marks: at(last.marks, has('after') ? 'بعدش' : 'قبلش') };
  return has('before') && focus?.kind === 'transaction' ? { form: 'it.before', marks: [] } : undefined;
}

/** What is asked of the one record that was told. */
function ofOne({ has, roles: found }: Said, told: readonly Told[]): Meaning {
  const [{ form, marks }] = told as [Told];
  const [, topic] = /^(thing|earned)\.(?:when|next|came|paid)$/.exec(form) ?? [];
  const focus = focusOf(told);
  // "What was that for?", of several debts: each is told with it.
  if (!focus && has('why') && /^ow/.test(form)) return { form, marks };
  if (topic && found.length > 0 && found.every((role) => role === 'amount'))
    return { form: `${topic}.last`, marks: marks.filter(({ slot }) => slot !== 'due') };
  if (!focus || has('together')) return;
  // "It was paid." "When?"
  if (/^(?!thing).*\.(?:paid|came|cashed)$/.test(form) && has('when')) return { form, marks };
  // The ear knows best what else is asked of a loan or a goal.
  if (focus.kind === 'plan' && (has('newest') || (form.startsWith('which.') && has('when'))))
    return { form: 'loan.end', marks: [named(focus)] };
  const isPicked = focus.kind === 'transaction' || form.startsWith('which.');
  if (!has('account', 'why') && !(isPicked && has('when', 'amount', 'bill'))) return;
  if (!has('account') || focus.kind === 'transaction') return about(focus, undefined, isPicked && has('when'));
  return focus.kind === 'account' ? undefined : { form: 'thing.account', marks: [named(focus)] };
}

/** These tell how much it is whatever they were asked. */
const hasSum = /^(?:(?:loan|cheques?|due|owed|owing)\.|spent\.unfiled$|\w+\.list$)/;
const counted = /(?<!\p{L})(?:how many|چند\s?تا\p{L}*|چند قسط|و?[كچج]م قسط)/iu;
const oneOfThem: Mark = { slot: 'count', said: '1' };
/** "دومین چک" after the cheques names nothing but what was told. */
function withoutKind(said: Said, told: readonly Told[]): Said {
  const [row = focusOf(told)] = listIn(told);
  const kind = row && heldKindOf(row);
  const isKind = (typed: string) => {
    const name = typed.replace(/^و(?=ال)/u, '');
    return namesNothing(name) && kindsSaid(name).some((one) => one === kind);
  };
  return kind ? { ...said, names: said.names.filter((name) => !isKind(name.said)) } : said;
}

/** "When is the Mina one due?", "مال مینا کیه؟": one of those just listed. */
function calledIn(text: string, { names, has }: Said, told: readonly Told[], slots: Slots): Meaning {
  const [name, ...more] = names;
  if (!name || more.length > 0 || !(/\bone\b/i.test(text) || has('why'))) return;
  const list = listIn(told);
  const known = slots.named(name.said, ...summed.filter((kind) => list.some((row) => row.kind === kind)));
  const row = list.find(({ id }) => known.some((one) => one.id === id));
  return row && about(row, told[0], has('when'));
}

/** What is asked of such a record. */
const ofKinds: Partial<Record<Row['kind'], RegExp>> = {
  ...{ budget: /^budget\./, plan: /^loan\.|^plan\.if$/, goal: /^goal\./, cheque: /^cheque\./ },
  account: /^balance\.(?:one|flow)$/,
};

/** "کی خریدیمش؟", "از کدوم بانک؟": what is asked of a thing without naming one is asked of what was just told. */
export function ofRecord({ form, marks }: Meant, told: readonly Told[], goesOn: boolean): Meant | undefined {
  const [last] = told;
  if (!last) return;
  const row = focusOf(told);
  // "اون کارت چقدر داره؟" names none either.
  const isSaid = ({ said }: Mark) => last.marks.some((mark) => mark.said === said);
  const isNew = (mark: Mark) => naming.includes(mark.slot) && !isSaid(mark);
  if (goesOn && row?.name && ofKinds[row.kind]?.test(form) && !marks.some(isNew))
    return { form, marks: [...marks.filter(({ slot }) => !naming.includes(slot)), named(row)] };
  // "What is left of it after the rent?", of her wage
  if (form === 'plan.after' && hasSlot(marks, 'what') && last.form.startsWith('earned.') && hasSlot(last.marks, 'who'))
    return { form: 'it.minus', marks };
  // "What was it spent on?", after the most expensive month
  const [most] = last.form === 'spent.months' ? (last.facts.rows ?? []) : [];
  const isDated = marks.some((mark) => mark.slot === 'when' && !isSaid(mark));
  if (most && /^spent\.(?:sum|count|top|list|largest|why|rise)$/.test(form) && !isDated && !marks.some(isNew))
    return { form, marks: at(marks, most.name) };
  // "Is there enough for all that?"
  const isOfIt = form.endsWith('.covered') && !row && last.facts.rials && isToPay.test(last.form);
  const places = marks.filter(({ slot }) => slot === 'account');
  if (goesOn && isOfIt && !marks.some((mark) => !places.includes(mark) && isNew(mark)))
    return { form: 'it.enough', marks: places };
  if (!row?.name || !form.startsWith('thing.') || marks.some(isNew)) return;
  if (row.kind === 'asset' || row.kind === 'belonging') return { form: 'asset.paid', marks: [named(row)] };
  if (row.kind !== 'cheque' && row.kind !== 'plan') return;
  return form === 'thing.account' ? { form, marks: [named(row)] } : about(row);
}

const thatMonth =
  /(?<!\p{L})(?:(?:اون|آن|همون|همان) ماه|that month|(?:ب?ذلك|ب?ذاك|ب?هذاك|ب?هداك|نفس) الشهر)(?!\p{L})/iu;

/** With what stands before it: "since then", "تا اون موقع". */
const thatDay =
  /(?<!\p{L})(?:(?:(از|since|from|و?من)|(?:تا|until|till|by|لحد|حتى|إلى))\s+)?(?:(?:اون|آن|همون|همان) (?:روز|موقع|وقت|زمان)|(?:that|the same) day|(?<=(?:until|till|by|since|from) )then|(?:ب?ذلك|ب?ذاك|ب?هذاك|ب?هداك|نفس) (?:اليوم|الوقت)|(?:وقت|يوم)ها)(?!\p{L})/iu;
const untilThen = /^(?:تا|until|till|by|لحد|حتى|إلى)\s/iu;

const oneOf = /(?<!\p{L})(?:\p{L}+ one|دومی\p{L}*|سومی\p{L}*|اولی\p{L}*|الثاني|الثانية|الثالث)(?!\p{L})/iu;
const ofIts = /^(?:(\p{L}{2,}?)\u200c?ش(?:و|ون|ان)?|(?:its|his|her) (\p{L}+)|و?(\p{L}{3,})(?:ها|ه))$/iu;

/** "When does the second one end?": by the name that it has in the list just told. */
export function placed(text: string, typed: readonly Mark[], told: readonly Told[]): readonly Mark[] {
  const list = listIn(told);
  // "فقط تعمیرش", "its insurance", after what the car cost
  const owners = told.flatMap((one) => one.marks.filter(({ slot }) => slot === 'what'));
  const whole = (mark: Mark): string | undefined => {
    const thing = mark.slot === 'what' ? ofIts.exec(mark.said)?.slice(1).find(Boolean) : undefined;
    // "The repair of this very washing machine" is what was spoken of, whatever of it was marked.
    const isAllSaid = ({ said }: Mark) =>
      said.includes(mark.said) && said.split(' ').every((word) => text.includes(word));
    const again = mark.slot === 'what' ? owners.find(isAllSaid)?.said : undefined;
    return again ?? (thing && owners.map(({ said }) => `${thing} ${said}`).find(isThing));
  };
  const marks = [
    ...typed.map((mark) => ({ ...mark, said: whole(mark) ?? mark.said })),
    ...(hasSlot(typed, 'who') ? [] : markOf('who', otherIn(text, told[0]))),
  ];
  const [month] = told[0]?.form.endsWith('.months') ? (told[0].facts.rows ?? []) : [];
  const time = month?.name ?? told[0]?.marks.find(({ slot }) => slot === 'when')?.said;
  if (time && thatMonth.test(text)) return at(marks, time);
  const day = told[0]?.facts.day;
  const [then, since] = (day && thatDay.exec(text)) || [];
  if (then) {
    const from = since ? 'از ' : untilThen.test(then) ? 'تا ' : '';
    return at(marks, from + formatJalaliDateLong(new Date(day!), 'fa'));
  }
  const only = oneOf.exec(text)?.[0];
  const place = only && !hasSlot(marks, ...naming) ? read(only).place : undefined;
  const row = place ? list[place - 1] : undefined;
  if (row?.name) return [...marks, named(row)];
  // "وام دوم"
  return marks.map((mark) => {
    const { names, place } = withoutKind(read(mark.said), told);
    const row = naming.includes(mark.slot) && names.length === 0 && place ? list[place - 1] : undefined;
    return row?.name && row.kind !== 'transaction' ? named(row) : mark;
  });
}

/** "What would be left?", "how much of my wage after that?", "how many after that one?" */
function leftOf(text: string, { has, names }: Said, told: readonly Told[], slots: Slots): Meaning {
  const [{ form, marks }] = told as [Told];
  const row = focusOf(told);
  const isCalled = names.length > 0;
  if (form === 'plan.afford' && !isCalled)
    return { form, marks: row?.kind === 'account' ? replaced(marks, [named(row)]) : marks };
  const isOfWage = has('after') && has('wages') && /^(?:thing|due|loans?)\./.test(form);
  if (isOfWage && names.every(({ said }) => slots.isMember(said))) {
    const things = row?.name ? [named(row)] : marks.filter(({ slot }) => slot === 'what');
    return { form: 'plan.after', marks: [...things, ...names.map(({ said }): Mark => ({ slot: 'who', said }))] };
  }
  if (isCalled || !has('after', 'paid')) return;
  // "How many are left to pay?" counts with the next one, too.
  if (counted.test(text) && row?.kind !== 'plan') return;
  if (counted.test(text))
    return has('after')
      ? { form: 'it.after', marks: [named(row!), oneOfThem] }
      : { form: 'loan.left_count', marks: [named(row!)] };
  return isToPay.test(form) ? { form: 'it.after', marks } : undefined;
}

const yetToPay = /(?<!\p{L})(?:باید|must|should|have to|لازم|مفروض|المفروض)(?!\p{L})/iu;

/** What is meant of that which was told; undefined for whatever speaks of something else. */
export function referredTo(text: string, told: readonly Told[], slots: Slots): Meaning {
  const [last] = told;
  if (!last) return;
  const said = withoutKind(read(text), told);
  const { has, names, unit, number, roles } = said;
  const { form, marks } = last;
  if (saysOnly(text, doubts) && !isCard(form) && last.facts.rials !== undefined)
    return ofTwo.test(form) ? { form, marks } : { form: 'it.sure', marks: [] };
  const areRoles = (...known: readonly Role[]) => roles.every((role) => known.includes(role));
  // "ربع" is a coin there.
  if (has('quarter') && /^(?:price|asset)\./.test(form)) return;
  // "The second half" is a time.
  if (has('half') && said.place) return;
  // "مال من کی میاد" is about me, and "کارت من چی" names another card.
  if (has('own') && has('why', 'account') && !has('half', 'third', 'which', 'more', 'fewer')) return;
  const left = has('left') ? leftOf(text, said, told, slots) : undefined;
  if (left) return left;
  const asked = unitAsked(text);
  const focus = focusOf(told);
  if (asked === 'day' && !has('most', 'least') && focus?.kind === 'transaction') return about(focus);
  const [, flow] = /^(spent|earned)\./.exec(form) ?? [];
  // Of several months or days that were told it is one of these.
  const isOfTold =
    form === `${flow}.sum` &&
    answersIn(told).length > 1 &&
    slots.with(marks).period()?.kind === asked?.replace('months', 'month');
  if (asked && flow && !isOfTold && has('most', 'least', 'more', 'fewer', 'best', 'worst'))
    return { form: `${flow}.${asked}`, marks: marks.filter(({ slot }) => slot !== 'per') };
  // "Percentage increase?"
  if (has('percent') && form.startsWith('price.')) return { form: 'price.change', marks };
  // "آخرین پرداخت ایشان کی بود؟"
  const isOfBack = has('newest') && has('paid') && (names.length === 0 || has('why'));
  if (isOfBack && form.startsWith('owed.')) return { form: 'owed.back', marks };
  // "و١٠٠ منه؟", "هر سه‌تاش؟", after the price of one
  const isPrice = /^(?:price\.|asset\.(?:worth|count)$)/.test(form);
  const isOfIt = ({ said }: Said['names'][number]) => isMeasure(said) || slots.isCalled(focus?.name ?? '', said);
  const isOfOne = areRoles(
    'amount',
    'paid',
    'own',
    'all',
    ...(answersIn(told).length < 2 ? (['together'] as const) : []),
  );
  if (isPrice && number && names.every(isOfIt) && isOfOne)
    return { form: 'price.now', marks: replaced(marks, [{ slot: 'count', said: `${number}` }]) };
  // "How much without that?"
  if (focus && has('minus') && read(text).names.every((name) => speaksOfSpending(name.said))) {
    if (flow && focus.name) return { form: `${flow}.sum`, marks: [...marks, { slot: 'without', said: focus.name }] };
    if (perPerson(listIn(told)).length > 1) return { form: 'it.others', marks: [] };
  }
  const found = toldWith(text, said, told, slots) ?? besideTold(text, said, told, slots);
  if (found) return found;
  const isOfTime = unit && names.length === 0;
  const reckoned = isOfTime || !last.facts.rials ? undefined : ofSum(text, said, told, slots);
  if (reckoned || names.length > 0) return reckoned ?? calledIn(text, said, told, slots);
  const several = ofSeveral(said, told);
  if (several || unit || said.place) return several;
  if (has('before', 'after')) return beside(said, told);
  // "When must we pay?", after the last bill, is asked of the next.
  if (focus?.kind === 'transaction' && has('when') && yetToPay.test(text)) return;
  const one = ofOne(said, told);
  // "To whom, and how much?"
  const isOfSum = has('amount', 'together') && areRoles('amount', 'together', 'why') && !counted.test(text);
  if (one || !isOfSum || !hasSum.test(form)) return one;
  // "كم القسط؟"
  const isOfPart = form.startsWith('loan.') && inParts.test(text);
  return { form: isOfPart ? 'loan.size' : form.replace(/^(spent|earned)\.list$/, '$1.sum'), marks };
}
