// "نصفش", "in dollars?", "the second one", "whose is it?": a sentence that holds nothing but words for what was just told is about
// those figures and records. Whatever speaks of something else is left to the ear.
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { at, besideTold, covers, isToPay, type Meaning, ofTimes, rialsInToman } from './asked-beside.ts';
import { saysLate } from './books/dues.ts';
import { kindsSaid } from './books/held.ts';
import { leavesOut } from './ear/hear.ts';
import { hasSlot, inSlot, type Mark, type Meant, markOf, naming, type Row, type Told } from './form.ts';
import { aCoin, isCard, isOtherSide, otherIn } from './going-on.ts';
import { answersIn, asSum, comparedIn, focusOf, heldKindOf, isPartOf, listIn, named, picks } from './just-told.ts';
import { listOf } from './lists.ts';
import {
  asksForPart,
  asksOnly,
  isOfQuestion,
  type Role,
  read,
  refersBack,
  type Said,
  unitAsked,
} from './referring-words.ts';
import { alike, nowadays, replaced } from './replaced.ts';
import type { Tried } from './reply.ts';
import { isMeasure } from './slots/money.ts';
import { isThing } from './slots/same-things.ts';
import { namesNothing, type Slots, saysOwnAccount } from './slots/slots.ts';
import { plainWords } from './slots/time-said.ts';
import { isCalled, onlyThat, speaksOfSpending } from './telling.ts';
import { isGivenName, isSelf } from './words/people.ts';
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
  // Of several cheques for the same person the day tells which.
  const day = row.kind === 'cheque' && row.day ? formatJalaliDateLong(row.day, 'fa') : undefined;
  return form && row.name ? { form, marks: [named(row), ...markOf('due', day)] } : undefined;
}

const asMoney = /^(?:به|با|in|into|to|چند|many|کم)$/;
/** "به دلار", "how many dollars is that", "با یورو چند تا میشه؟", and not "دلار چنده". */
function moneyIn(text: string, { names, has }: Said, slots: Slots): Mark | undefined {
  const [name, ...more] = names;
  if (!name || more.length > 0 || has('minus') || (has('plus') && !counted.test(text))) return;
  // "وبالدولار"
  const said = name.said.replace(/^و?بال/u, '');
  const isMoney = asMoney.test(name.behind) || said !== name.said;
  return isMoney && slots.named(said, 'asset').length > 0 ? { slot: 'what', said } : undefined;
}

const than = /(?<!\p{L})(?:از|نسبت به|than|compared (?:to|with)|من|مقارنة ب)\s*(?:(?:the|our|my|خرج|پول) )*$/iu;

const difference: Meant = { form: 'it.difference', marks: [] };

const countOf = (number: number | undefined): readonly Mark[] => markOf('count', number ? `${number}` : undefined);

/** "اردوش", but "کفش" has no ending. */
const withoutIts = (said: string): string => (isThing(said) ? said : said.replace(/ش$/u, ''));

/** What has a sum. */
const summed = ['account', 'asset', 'belonging', 'plan', 'person', 'cheque', 'rule', 'category'] as const;

const sumOf = (rows: readonly Row[]): number => rows.reduce((sum, { rials = 0 }) => sum + rials, 0);

const sharesOfWage = /چند درصد|(?<!\p{L})(?:my )?(?:حقوق|درآمد|راتب|salary|wage|income)\p{L}*/giu;
/** No wage or spending is the whole of these. */
const isNoShare = /^(?:goals?|budgets?|price|asset|balance)\./;

/** From these something may be paid: "after the rent?" */
const isAtHand = /^(?:balance\.one|balance\.all|earned\.wage)$/;
/** "الإيجار وقسط السيارة" are two. */
const andAlso = /\s+و(?=ال\p{L}|قسط|أقساط)/u;

/** What is reckoned with the sum: half of it, in dollars, with the rent. */
function ofSum(text: string, said: Said, told: readonly Told[], slots: Slots): Meaning {
  const { has, number } = said;
  const [last] = told as [Told];
  const { form, facts, marks } = last;
  // "Is that more than my salary?"
  const wage = said.names.length === 0 && has('more', 'fewer') ? text.match(sharesOfWage)?.[0] : undefined;
  const names = wage ? [{ said: wage.replace(/م$/u, ' من'), behind: '' }] : said.names;
  // "با یکیش چک مبل درمیاد؟" adds nothing.
  if (covers.test(text) || (has('plus') && otherIn(text, last))) return;
  const rows = comparedIn(told);
  // "How many dollars altogether?", after those for the journey, changes nothing into dollars.
  const money = form === 'asset.count' && has('together', 'all') ? undefined : moneyIn(text, said, slots);
  const part = (Object.keys(shares) as (keyof typeof shares)[]).find((role) => has(role));
  const share = part ? shares[part] : has('percent') && number ? number / 100 : undefined;
  // "جمعشون به دلار", "half of that in dollars"
  const whole = has('together') && rows.length > 1 ? sumOf(rows) : undefined;
  const rials = (share ?? 1) * (whole ?? facts.rials!);
  const isOther = share !== undefined || whole !== undefined;
  const sum = { slot: 'amount' as const, said: `${Math.round(rials / rialsInToman)} تومان` };
  if (money) return { form: 'it.in', marks: isOther ? [money, sum] : [money] };
  // Of spending the ear knows what to leave out.
  const isAfter = isAtHand.test(form)
    ? has('after') || (has('left') && has('paid'))
    : form === 'earned.sum' && has('after') && has('left');
  const isLess = isAfter || (has('minus') && !/^(?:spent|earned\.(?!wage)|thing|assets?)/.test(form));
  if (names.length > 0) {
    const isPaid = (said: string) => ofTimes.test(form) && slots.titles(said).length > 0;
    const isCalled = (said: string) =>
      !namesNothing(said) &&
      ((ofTimes.test(form) && said.split(' ').some(isThing)) ||
        (!slots.isTime(said) && (slots.named(said, ...summed).length > 0 || isPaid(said))) ||
        (form.startsWith('balance.') && slots.isMember(said)));
    // "با سرویس و کیفش", after her school fees
    const owned = (said: string) => titledLike(withoutIts(said), marks, slots) ?? said;
    const named = names.flatMap(({ said }) =>
      said.split(andAlso).map((one): Mark => ({ slot: 'what', said: owned(one) })),
    );
    const isKnown = wage !== undefined || named.every(({ said }) => kindsSaid(said).length > 0 || isCalled(said));
    // "اگه بدهیامونو بدیم چقدر میمونه؟", of all that lies on the accounts
    const areDebts = named.every(({ said }) => kindsSaid(said).includes('debt') && !isCalled(said));
    if (isLess && areDebts && form.startsWith('balance.')) return { form: 'assets.net', marks: [] };
    // Of spending the ear knows what a part of it is.
    const isPart =
      has('percent') && form.startsWith('earned.')
        ? !names.some(({ said }) => slots.isMember(said))
        : form.startsWith('assets.') && has('amount', 'percent');
    if (isKnown && isPart) return { form: 'it.portion', marks: named };
    // "Is that more than the car?", "امیر بیشتر گرفته؟" after what Narges earned
    const isOther = ({ said }: Said['names'][number]) =>
      than.test(text.slice(0, text.indexOf(wage ?? said))) || isGivenName(spelled(said));
    if (isKnown && has('more', 'fewer') && names.every(isOther)) return { form: 'it.difference', marks: named };
    // "اجاره رو حساب نکن", of what was spent
    const isOfForm = form.startsWith('asset')
      ? names.every(({ said }) => slots.named(said, 'asset', 'belonging').length > 0)
      : /^(?:spent|earned)\./.test(form);
    if (isKnown && has('minus') && !isLess && isOfForm && !leavesOut(text))
      return { form: has('amount') ? asSum(form) : form, marks: [...marks, ...inSlot(named, 'what', 'without')] };
    const isAsked = has('when') || (has('paid') && !isAfter) || (has('why') && !has('together'));
    const isSum = isKnown && (isLess || has('plus')) && !isAsked && !/^(?:price|plan)\./.test(form);
    return isSum ? { form: isLess ? 'it.minus' : 'it.plus', marks: named } : undefined;
  }
  if (share) return { form: 'it.part', marks: countOf(share) };
  // "What percent is that?", of the difference
  if (has('percent') && last.isReckoned && facts.rows?.length === 2) return difference;
  if (has('percent') && !has('more', 'fewer', 'most', 'least', 'difference') && !isNoShare.test(form)) {
    // All that was spent is no share of itself.
    const isOfAll = !hasSlot(marks, ...naming) && rows.length < 2;
    const ofWages = markOf('what', has('wages') || isOfAll ? 'حقوق' : undefined);
    // "این ماهش چند درصد حقوقمه؟", of the rent of a year
    const [time] = slots.timesIn(text.replace(/ش(?!\p{L})/gu, '').replace(sharesOfWage, ' , '));
    const then = markOf('when', time?.said);
    return { form: 'it.share', marks: whole === undefined ? [...ofWages, ...then] : [...ofWages, sum] };
  }
  // "How much each?", "دونه‌ای چند؟" of several payments
  if (has('each') && !has('together', 'person') && (has('times') || facts.rows?.[0]?.kind === 'transaction'))
    return { form: 'it.each', marks: [{ slot: 'what', said: 'بار' }] };
  return has('person') ? { form: 'it.each', marks: countOf(number) } : undefined;
}

/** "The biggest", "which is more": "tell me more" compares nothing. */
function comparisonIn({ has, place }: Said, { form }: Told): keyof typeof comparisons | undefined {
  const found = (Object.keys(comparisons) as (keyof typeof comparisons)[]).find((role) => has(role));
  if (found || !has('which')) return found;
  // The better of two months brought more, or cost less.
  if (has('best', 'worst')) return has('best') === /^(?:spent|thing)\./.test(form) ? 'least' : 'most';
  if (has('more')) return 'most';
  if (has('fewer')) return 'least';
  return place === 1 && !has('account') ? 'soonest' : undefined;
}

/** What is reckoned with several answers, or with the records of a list, or which of them is meant. */
function ofSeveral(said: Said, told: readonly Told[]): Meaning {
  const { has, place, unit, number } = said;
  const [last] = told as [Told];
  const [answers, rows] = [answersIn(told), comparedIn(told, number)];
  const isOfPayments = rows[0]?.kind === 'transaction';
  // "The first 11 days of last month" are a time.
  if (unit && (place || !((number || has('which')) && answers.length > 1))) return;
  const isMore = (has('percent') && has('most', 'least')) || (has('amount', 'percent') && has('more', 'fewer'));
  if (has('difference') || (isMore && (answers.length > 1 || rows.length === 2)))
    return rows.length > 1 && !isOfPayments ? difference : undefined;
  // "Both" are no two of many payments.
  const isSome = isOfPayments && number !== undefined && number < rows.length;
  // All that was paid has its sum already, and "eating out" holds the cafés.
  const whole = number === 2 ? told.slice(1).find((one) => isPartOf(last, one)) : undefined;
  if (has('together') && isOfPayments && (number ?? 0) > Math.max(rows.length, 2)) return;
  if (has('together') && isOfPayments && /\.(?:sum|count|rate|list)$/.test(last.form))
    return { form: last.form.replace(/\w+$/, 'sum'), marks: (whole ?? last).marks };
  // "گرون‌ترینش چی بود؟ با کدوم کارت"
  if ((has('together') && !has('more', 'fewer')) || (has('plus') && !has('most', 'least', 'which')))
    return rows.length > 1 && !isSome ? { form: 'it.together', marks: countOf(number) } : undefined;
  // "بیشترش واسه چی بود؟"
  if (has('more', 'most') && has('why') && !has('which') && /^spent\.(?:sum|list)$/.test(last.form))
    return { form: 'spent.top', marks: last.marks };
  const comparison = comparisonIn(said, last);
  if (comparison) {
    // "بیشترینش" of payments is one of them, and "which was the most" one of the answers.
    const isWhich = has('which') && !has('account');
    const spoken = told.find(({ isReckoned }) => !isReckoned) ?? last;
    const isOne = spoken.facts.rows?.[0]?.kind === 'transaction' && !isWhich;
    const isTold = rows.filter(({ rials, day }) => rials || day).length > 1;
    return isTold && !isOne ? { form: comparisons[comparison], marks: [] } : undefined;
  }
  const list = listIn(told);
  if (has('others')) return otherThan(focusOf(told), list, told.find((one) => listOf(one.form)) ?? last);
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
  /(?<!\p{L})(?:یا|or|ولا|أو|زیاد|کم|(?:بیش|کم)تره?|(?:بالا|پایین)(?: رفته?| [او]ومده?)?|(?:go |gone |went |going )?(?:up|down)|more|less|higher|lower|rise|rose|fall|fell|زاد|نقص|ارتفع\p{L}*|نزل|(?:ال)?(?:خسر|ربح|كسب)(?:ان\p{L}*|نا|ت|[هة])?|لو|سود\p{L}*|ضرر\p{L}*|profit|loss|صاف (?:بش|شد|کن)\p{L}*|تسویه\p{L}*|settled?(?: up)?|تصفّ?\p{L}*|[أا]ك[ثت]ر|[أا]قل)(?!\p{L})/giu;
const asTag = /(?<=\S)[\s،,]+(?:مگه )?(?:نه|right|no|مو هيك|صح)\s*[؟?]*$/iu;
/** Nothing else is said. */
const saysOnly = (text: string, words: RegExp) =>
  text.search(words) >= 0 && asksOnly(text.replace(words, ' ').replace(asTag, '')) !== undefined;

const aLot =
  /(?<!\p{L})(?:(?:زیاد|عادی|طبیعی|معمول)(?:ه|[اً]+|\s?نیست?)?|همیشه|همین[\s\u200c]?قدره?|a lot|too much|always|(?:norm|usu)al(?:ly)?|عاد[ةه]|دا[ئي]م\p{L}*|[كچ][تث]ير|واجد|هواي[هة]|طبيعي|عادي)(?!\p{L})/giu;

const aMonth = 2_700_000_000;
/** "دیگه چی خریدم؟" */
const besides =
  /(?<!\p{L})(?:else|other things|(?:دیگه|دیگر) (?:چی|چه)|چیز(?:ی|ای)? (?:دیگه|دیگر)|بعد|كمان|غير(?:ه|ها))(?!\p{L})/iu;
const howOften =
  /(?<!\p{L})و?(?:how often|هر چند (?:وقت|روز|هفته|ماه)|چند وقت(?: به چند وقت| یه ?بار| یک ?بار)|كل (?:قديش|شكد|[كچج]م|أديه))(?!\p{L})/iu;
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
  // "What came in?", "and went out?", "the difference?", "so are we up or down?"
  const two = told.filter(({ isReckoned }) => !isReckoned).slice(0, 2);
  const sides = two.map((one) => one.form).toSorted();
  const isOfBoth = ['earned.sum spent.sum', 'owed.all owing.all'].includes(sides.join(' '));
  const turned = text.replace(upOrDown, ' ');
  if (isOfBoth && (has('difference') || turned !== text) && read(turned).names.length === 0)
    return { form: 'it.left', marks: [] };
  // "And the month before?" "So is it up or down?"
  const times = answersIn(told).filter(({ name }) => slots.isTime(name));
  if (times.length > 1 && saysOnly(text, upOrDown)) return difference;
  // "What's the average of the two?"
  if (has('mean') && names.length === 0 && (number || !unit) && answersIn(told).length > 1)
    return { form: 'it.together', marks: countOf(number) };
  // "And how much is it now?"
  const things = marks.filter(({ slot }) => slot === 'what');
  const isOfSame = names.every(({ said }) => nowadays.test(said) || things.some((mark) => mark.said.includes(said)));
  const payments = (last.facts.rows ?? []).filter(({ kind }) => kind === 'transaction');
  const days = payments.flatMap(({ day }) => (day ? +new Date(day) : []));
  const [first, latest] = [Math.min(...days), Math.max(...days)];
  const isToday = nowadays.test(text) && isOfSame && (roles.length === 0 || areRoles('amount', 'paid', 'own', 'rate'));
  const isPrice = form === 'earned.wage' || (things.length > 0 && (payments.length === 1 || form.startsWith('thing.')));
  if (isToday && isPrice) return { form: form.replace(/^(?!earned).*/, 'thing.last'), marks: notOfTime(marks) };
  // "In all, how much yesterday?", after one thing: of the same time only everything else can be asked, as since it was paid.
  const isSince = has('amount') && form.startsWith('thing.') && thenIn(text, last)?.startsWith('از ');
  const isOfAll = (has('all', 'together') || isSince) && ofTimes.test(form) && things.length > 0;
  const isElse = ofTimes.test(form) && besides.test(text);
  const then = isOfAll || isElse ? timeAgain(text, last, slots) : undefined;
  const others = marks.filter(({ slot }) => !slot.startsWith('what'));
  if (then && isElse) return { form: 'spent.list', marks: at(others, then) };
  if (then && names.every(({ said }) => speaksOfSpending(said) || slots.isTime(said) || said.includes(then))) {
    // "اسفند چقدر خرج کردم؟", after the wages of that month
    const [isOfIncome, isTurned] = [form.startsWith('earned'), speaksOfSpending(text)];
    const still = isOfIncome && isTurned ? [] : others;
    return { form: isOfIncome && !isTurned ? 'earned.sum' : 'spent.sum', marks: at(still, then) };
  }
  // "How much of it was repairs?", of what the car cost; "and only the food?", of a journey
  const isJourney = !hasSlot(marks, 'when') && latest - first < aMonth && first < Date.now() - aMonth;
  const isOnly = isJourney && (onlyThat.test(text) || names.some(({ said }) => said.endsWith('ش')));
  const isOfIt = asksForPart(text) && has('amount') && hasSlot(marks, 'what', 'without');
  const parts = names.map(({ said }) => withoutIts(said));
  const areThings = parts.every((said) => isThing(said) && !slots.isTime(said));
  if (form === 'spent.sum' && days.length > 1 && parts.length > 0 && (isOnly || (isOfIt && areThings)))
    return { form: 'it.portion', marks: parts.flatMap((said) => markOf('what', said)) };
  // "How often do we buy it?" is asked of all that is known.
  const isPaidFor = /^(?:spent|thing)\./.test(form) && hasSlot(marks, ...naming);
  if (isPaidFor && howOften.test(text) && !names.some((name) => isThing(name.said)))
    return { form: 'spent.rate', marks: notOfTime(marks) };
  // "Is that a lot?" "معمولا چقدره؟", of a bill each time
  if (form.startsWith('thing.') && days.length > 0 && saysOnly(text, aLot))
    return { form: 'it.each', marks: at(markOf('what', 'بار'), 'یک سال گذشته') };
  if (/^spent\.(?:sum|list)$/.test(form) && saysOnly(text, aLot))
    return { form: 'spent.compare', marks: replaced(marks, [{ slot: 'when2', said: 'معمول' }]) };
  if (!picks.test(form)) return;
  // "Was it the same last month?", of what came first
  const [time] = alike.test(text) && (unit || names.length > 0) ? slots.timesIn(text) : [];
  if (time) return { form, marks: at(marks, time.said) };
}

const notOfTime = (marks: readonly Mark[]) => marks.filter(({ slot }) => !/^when|per/.test(slot));

/** The time that was spoken of, where it is said again: "yesterday", "that day". */
function timeAgain(text: string, { marks, facts }: Told, slots: Slots): string | undefined {
  const day = facts.day && formatJalaliDateLong(new Date(facts.day), 'fa');
  const before = slots.with(hasSlot(marks, 'when') ? marks : markOf('when', day || undefined)).period();
  return thenIn(text, { facts }) ?? slots.timesIn(text).find(({ period }) => period.name === before?.name)?.said;
}

const onceBefore = /\b(?:turn|term) (?:ago|past|its)\b|\bpast turn\b/;
const aYearAgo = /^(?=.*\bmoment\b).*\b(?:year@-1|year (?:past|ago)|past year)\b/;
const aTime = /\b(?:[A-Z]-?\d|\d{2}|day|week|month|year)/;
/** "دفعه‌ی قبلش", "وقبلها شوكت؟", "this time last year": another time at which the same was paid. */
export function timeBefore(text: string): 'turn' | 'before' | 'year' | undefined {
  const words = plainWords(text);
  // "پارسال همون موقع"
  if (aYearAgo.test(plainWords(text.replace(thatDay, 'این موقع')))) return 'year';
  // "پول پیش" is a deposit.
  const { has } = read(/(?<!\p{L})پیش(?!\p{L})/u.test(text) || aTime.test(words) ? '' : text);
  if (onceBefore.test(words) || (has('before') && has('times'))) return 'turn';
  return has('before') ? 'before' : undefined;
}

const clauseEnds = /[،,.!؟?؛]\s*/u;
/** The payment of the same before the one that was told, or that of a year ago, whatever else is said of it. */
function paidBefore(text: string, told: readonly Told[], slots: Slots): Meaning {
  const [{ form, marks, facts }] = told as [Told];
  const paid = focusOf(told) ?? facts.rows?.[0];
  const clause = ofTimes.test(form) && text.split(clauseEnds).find(timeBefore);
  const time = clause && timeBefore(clause);
  // "What was it before?", of the rent
  const isRent = paid?.kind === 'rule' && time === 'before';
  if (!clause || !(isRent || paid?.kind === 'transaction')) return;
  const { has, names } = read(clause);
  // "And before that?", of what was spent in Azar, asks for the month before.
  const isOfTime = time === 'before' && hasSlot(marks, 'when') && !form.startsWith('thing.') && !has('when');
  // "When was the last time?", of all those
  const isNewest = has('newest') && (has('when') || facts.rows!.length > 1);
  const isOther = ({ said }: Said['names'][number]) =>
    (isThing(said) || slots.isMember(said)) && !marks.some((mark) => mark.said.includes(said));
  // Of several payments a year ago there were several, too.
  const isOfSum = time === 'year' && facts.rows!.length > 1 && !form.startsWith('thing.');
  if (isOfTime || isOfSum || isNewest || names.some(isOther)) return;
  // "Was that dearer than the time before?" "By how many percent, against this time last year?"
  const against = time === 'year' ? 'پارسال همین موقع' : 'دفعه‌ی قبل';
  if (isRent || has('percent') || (time !== 'year' && has('more', 'fewer', 'most', 'least')))
    return { form: 'thing.dearer', marks: [named(paid), ...markOf('when2', isRent ? undefined : against)] };
  return { form: time === 'year' ? 'it.year_ago' : 'it.before', marks: [] };
}

/** The one before or behind what was told: of a list that has an order, or of times. */
function beside({ has }: Said, told: readonly Told[]): Meaning {
  const [last] = told as [Told];
  const [focus, list] = [focusOf(told), listIn(told)];
  const place = list.findIndex(({ id, name }) => id === focus?.id || last.marks.some(({ said }) => said === name));
  const isOrdered = picks.test((told.find(({ facts }) => facts.rows === list) ?? last).form);
  const next = list[place + 1];
  if (isOrdered && has('after') && next) return about(next, last);
  if (hasSlot(last.marks, 'when') && /^(?:spent|earned)\./.test(last.form))
    return { form: last.form, marks: at(last.marks, has('after') ? 'بعدش' : 'قبلش') };
}

/** What is asked of the one record that was told. */
function ofOne(text: string, { has, roles: found }: Said, told: readonly Told[]): Meaning {
  const [{ form, marks }] = told as [Told];
  const [, topic] = /^(thing|earned)\.(?:when|next|came|paid)$/.exec(form) ?? [];
  const focus = focusOf(told);
  if (topic && found.length > 0 && found.every((role) => role === 'amount'))
    return { form: `${topic}.last`, marks: marks.filter(({ slot }) => slot !== 'due') };
  // "How much is left on the card?"
  if (!focus || has('together') || (has('left') && has('account'))) return;
  // "It was paid." "When?"
  if (/^(?!thing).*\.(?:paid|came|cashed)$/.test(form) && has('when')) return { form, marks };
  const isPicked = focus.kind === 'transaction' || form.startsWith('which.');
  // "وحسابي؟" is another account.
  if ((!has('account', 'why') && !(isPicked && has('when', 'amount', 'bill'))) || saysOwnAccount(text)) return;
  if (!has('account') || focus.kind === 'transaction') return about(focus, undefined, isPicked && has('when'));
  return focus.kind === 'account' ? undefined : { form: 'thing.account', marks: [named(focus)] };
}

/** These tell how much it is whatever they were asked. */
const hasSum = /^(?:(?:work|loan|cheques?|due|owed|owing)\.|spent\.unfiled$|\w+\.list$)/;
const counted = /(?<!\p{L})(?:how many|چند\s?تا\p{L}*|چند قسط|و?[كچج]م قسط)/iu;

/** "دومین چک" after the cheques names nothing but what was told. */
function withoutKind(said: Said, told: readonly Told[]): Said {
  const [row = focusOf(told)] = listIn(told);
  const kind = row && heldKindOf(row);
  const isKind = (typed: string) => {
    const name = typed.replace(/^و(?=ال)/u, '');
    // "This money", of a debt
    const kinds = kindsSaid(name);
    return namesNothing(name) && (kinds.length === 0 || kinds.some((one) => one === kind));
  };
  return kind ? { ...said, names: said.names.filter((name) => !isKind(name.said)) } : said;
}

/** What is asked of such a record. */
const ofKinds: Partial<Record<Row['kind'], RegExp>> = {
  ...{ budget: /^budget\./, plan: /^loan\.|^plan\.if$/, goal: /^goal\./, cheque: /^cheque\./ },
  ...{ account: /^balance\.(?:one|flow)$/, person: /^ow(?:ed|ing)\.(?!all)/ },
};

/** "کی خریدیمش؟", "از کدوم بانک؟": what is asked of a thing without naming one is asked of what was just told. */
export function ofRecord({ form, marks }: Meant, told: readonly Told[], goesOn: boolean): Meant | undefined {
  const [last] = told;
  if (!last) return;
  const row = focusOf(told);
  // "اون کارت چقدر داره؟" names none either.
  const isSaid = ({ said }: Mark) => last.marks.some((mark) => mark.said === said);
  // "Is there enough for it on the house account?"
  const isPlace = ({ slot }: Mark) => slot === 'account' && form.endsWith('.covered');
  const isNew = (mark: Mark) => naming.includes(mark.slot) && !isSaid(mark) && !isPlace(mark);
  if (goesOn && row?.name && ofKinds[row.kind]?.test(form) && !marks.some(isNew))
    return { form, marks: [...marks.filter((mark) => !naming.includes(mark.slot) || isPlace(mark)), named(row)] };
  // "What was it spent on?", after the most expensive month
  const [most] = last.form === `${form.split('.')[0]}.months` ? (last.facts.rows ?? []) : [];
  const isOther = (mark: Mark) => (mark.slot === 'when' && !isSaid(mark)) || (isNew(mark) && !isSelf(mark.said));
  if (most && /\.(?:sum|count|top|list|largest|why|rise)$/.test(form) && !marks.some(isOther))
    return { form, marks: at(marks, most.name) };
  // "Can we afford that?", of so much a month for a goal
  const each = { slot: 'each', said: `${Math.round((last.facts.rials ?? 0) / rialsInToman)} تومان` } as const;
  if (last.form === 'goal.month' && /^plan\.(?:afford|monthly|health)$|\.covered$/.test(form) && !marks.some(isNew))
    return { form: 'plan.monthly', marks: [each] };
  // "Is there enough for all that?"
  const isOfIt = form.endsWith('.covered') && !row && last.facts.rials && isToPay.test(last.form);
  if (goesOn && isOfIt && !marks.some(isNew)) return { form: 'it.enough', marks: marks.filter(isPlace) };
  if (!row?.name || !form.startsWith('thing.') || marks.some(isNew)) return;
  if (row.kind === 'asset' || row.kind === 'belonging') return { form: 'asset.paid', marks: [named(row)] };
  const isPaid = row.kind === 'transaction' && !hasSlot(marks, ...naming);
  if (row.kind !== 'cheque' && row.kind !== 'plan' && !isPaid) return;
  return form === 'thing.account' ? { form, marks: [named(row)] } : about(row);
}

const thatMonth =
  /(?<!\p{L})(?:(?:اون|آن|همون|همان) ماه|that month|(?:ب?ذلك|ب?ذاك|ب?هذاك|ب?هداك|نفس) الشهر)(?!\p{L})/iu;

/** With what stands before it: "since then", "تا اون موقع". */
const thatDay =
  /(?<!\p{L})(?:(?:(از|since|from|و?من)|(?:تا|until|till|by|لحد|حتى|إلى))\s+)?(?:(?:اون|آن|همون|همان) (?:روز|موقع|وقت|زمان)|(?:that|the same) day|(?<=(?:until|till|by|since|from) )then|(?<=از )(?:اون|آن)(?= به بعد)|(?:ب?ذلك|ب?ذاك|ب?هذاك|ب?هداك|ب?نفس) (?:اليوم|الوقت)|(?:وقت|يوم)ها)(?!\p{L})/iu;
const untilThen = /^(?:تا|until|till|by|لحد|حتى|إلى)\s/iu;
function thenIn(text: string, last: Pick<Told, 'facts'> | undefined): string | undefined {
  const day = last?.facts.day;
  const [then, since] = (day && thatDay.exec(text.replace(/(?<=\ssince)(?=[\s?]*$)/i, ' then'))) || [];
  const from = since ? 'از ' : untilThen.test(then ?? '') ? 'تا ' : '';
  return then && from + formatJalaliDateLong(new Date(day!), 'fa');
}

const thatTime =
  /(?<!\p{L})(?:then(?=[\s?]*$)|that (?:one|time)|(?:اون|آن) (?:دفعه|بار)|(?:ه[اذ]?[دذ]?يك|ديك|تلك) المرة)(?!\p{L})/iu;
/**
 * "In summer it was more, what did we pay then?" The payment told before is none of another time that is named, however it came
 * to be told again: the same is asked of that time.
 */
export function ofNamedTime(text: string, now: Partial<Tried>, [last]: readonly Told[], slots: Slots): Meaning {
  const { meant: { form = '' } = {}, answer: { facts } = {} } = now;
  const isOn =
    last && ofTimes.test(last.form) && hasSlot(last.marks, 'what') && (ofTimes.test(form) || form === 'it.payment');
  if (!isOn || !facts?.day || facts.day !== last.facts.day) return;
  const asked = text.split(clauseEnds).findLast(Boolean) ?? '';
  const isThen = [thatDay, thatTime].some((then) => then.test(asked));
  if (ofTwo.test(form) && (!isThen || read(asked).has('more', 'fewer', 'most', 'least', 'percent'))) return;
  const time = slots.timesIn(isThen ? text : asked).find(({ period: { to } }) => +to <= Date.now());
  const isThenPaid = ({ day = 0 }: Pick<Row, 'day'>) =>
    time && +time.period.from <= +new Date(day) && +new Date(day) < +time.period.to;
  if (!time || [facts, ...(facts.rows ?? [])].some(isThenPaid)) return;
  // The rent is the same each month, and of anything else it may be that nothing was paid then.
  const thing = last.facts.rows?.[0]?.kind === 'rule' ? 'thing.last' : 'spent.sum';
  return { form: last.form.replace(/^thing.*/, thing), marks: at(last.marks, time.said) };
}

const oneOf = /(?<!\p{L})(?:\p{L}+ one|دومی\p{L}*|سومی\p{L}*|اولی\p{L}*|الثاني|الثانية|الثالث)(?!\p{L})/iu;
const ofIts = /^(?:(\p{L}{2,}?)\u200c?ش(?:و|ون|ان)?|(?:its|his|her) (\p{L}+)|و?(\p{L}{3,})(?:ها|ه))$/iu;

/** "When does the second one end?": by the name that it has in the list just told. */
export function placed(text: string, typed: readonly Mark[], told: readonly Told[]): readonly Mark[] {
  const list = listIn(told);
  // "فقط تعمیرش", "its insurance", after what the car cost
  const owners = told.flatMap((one) => one.marks.filter(({ slot }) => slot === 'what'));
  const whole = (mark: Mark): string | undefined => {
    const its = mark.slot === 'what' ? ofIts.exec(mark.said)?.slice(1).find(Boolean) : undefined;
    const thing = its ?? (onlyThat.test(text) ? mark.said : undefined);
    // "The repair of this very washing machine" is what was spoken of, whatever of it was marked.
    const isAllSaid = ({ said }: Mark) =>
      said.includes(mark.said) && said.split(' ').every((word) => text.includes(word));
    // "روی هم چقدر خرج تعمیرش شده؟"
    const isWithin = ({ said }: Mark) => its !== undefined && said.split(' ').includes(its);
    const again = mark.slot === 'what' ? owners.find((one) => isAllSaid(one) || isWithin(one))?.said : undefined;
    // "فقط گوشتش"
    const bare = /^(\p{L}{3,})\u200c?ش$/u.exec(mark.said)?.[1];
    const owned = thing && owners.flatMap(({ said }) => [`${thing} ${said}`, `${said} ${thing}`]).find(isThing);
    return again ?? owned ?? (bare && told.length > 0 && isThing(bare) ? bare : undefined);
  };
  // "Apart from that?", after the most
  const isThat = ({ slot, said }: Mark) => slot === 'without' && isOfQuestion(said);
  const marks = [
    ...typed.map((mark) => ({ ...mark, said: (isThat(mark) && focusOf(told)?.name) || (whole(mark) ?? mark.said) })),
    ...(hasSlot(typed, 'who') ? [] : markOf('who', otherIn(text, told[0]))),
  ];
  const [month] = told[0]?.form.endsWith('.months') ? (told[0].facts.rows ?? []) : [];
  const time = month?.name ?? told[0]?.marks.find(({ slot }) => slot === 'when')?.said;
  if (time && thatMonth.test(text)) return at(marks, time);
  const then = thenIn(text, told[0]);
  if (then) return at(marks, then);
  // "تشرين الثاني" is a month.
  const only = oneOf.exec(marks.reduce((rest, { said }) => rest.replace(said, ' '), text))?.[0];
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
  if (counted.test(text) && has('after'))
    return { form: 'it.after', marks: [named(row!), { slot: 'count', said: '1' }] };
  if (counted.test(text)) return { form: 'loan.left_count', marks: [named(row!)] };
  // "If I pay both, what's left on my card?"
  const all = has('together') ? answersIn(told) : [];
  const sum = all.length > 1 ? `${Math.round(Math.abs(sumOf(all)) / rialsInToman)} تومان` : undefined;
  const place = markOf('account', slots.accountIn(text) ?? (saysOwnAccount(text) ? 'my card' : undefined));
  const paid = [...(place.length > 0 ? place : marks), ...markOf('amount', sum)];
  return isToPay.test(form) ? { form: 'it.after', marks: paid } : undefined;
}

const manyDays =
  /(?<!\p{L})(?:چند روز(?:ه|[ \u200c](?:پیش|قبل|دیگ[هر]|م[او]نده)(?:\u200c?ست)?)?|how (?:many days(?: is (?:that|it))?(?: (?:ago|away|left|off|from now))?|long ago)|(?:[بق][عب][دل] )?(?:[كک]م|جم|قديش) يوم(?: (?:باقي|بقي|ضل))?)(?!\p{L})/iu;

/** "When is it due again?" */
const dueAgain =
  /(?<!\p{L})(?:due|when (?:do|does|is|will) .*again|موعد\p{L}*|سررسید\p{L}*|دوباره کی|کی دوباره)(?!\p{L})/iu;

const today = /(?<!\p{L})(?:امروز|اليوم|today)(?!\p{L})/giu;
const haveWe = /(?<!\p{L})(?:دار(?:یم|م)|(?:we|i) have|have (?:we|i)|عند(?:نا|ي)|مع(?:نا|ي))(?!\p{L})/iu;

/** "کفش", after "شهریه هندبال کیان": «کفش هندبال کیان» or «کفش کیان», else "اتاق حیاط" after "کرایه اتاق بالا". */
function titledLike(own: string, marks: readonly Mark[], slots: Slots): string | undefined {
  const known = marks.filter(({ slot, said }) => (slot === 'what' || slot === 'who') && !said.includes(own));
  const like = known.flatMap(({ said }) => [
    ...said.split(' ').flatMap((word) => [`${own} ${word}`, said.replace(word, own).replace(/(\S+) \1 /u, '$1 ')]),
    `${own} ${said}`,
  ]);
  return like.findLast((one) => one.includes(' ') && slots.titles(one).some((title) => isCalled(title, one)));
}

/** "غذاش چی؟", after what the cat cost, "والبيت؟", after the rent of the shop. */
function titledWith([name, ...more]: Said['names'], marks: readonly Mark[], slots: Slots): readonly Mark[] | undefined {
  const own = name && (ofIts.exec(name.said)?.slice(1).find(Boolean) ?? name.said.replace(/^و(?=ال)/u, ''));
  const title = own && more.length === 0 ? titledLike(own, marks, slots) : undefined;
  return title ? [...marks.filter(({ slot }) => !/^wh(?:o|at)/.test(slot)), { slot: 'what', said: title }] : undefined;
}

/** "با پول صندوق", "بفلوس التوفير" */
const moneyOf = /^(?:پول|ب?فلوس|the money in) /iu;

/** What is meant of that which was told; undefined for whatever speaks of something else. */
export function referredTo(text: string, told: readonly Told[], slots: Slots): Meaning {
  const [last] = told;
  if (!last) return;
  const { form, marks } = last;
  if (isOtherSide(text, last)) return;
  // What lies on an account lies there today.
  const said = withoutKind(read(isAtHand.test(form) ? text.replace(today, ' ') : text), told);
  const { has, names, unit, number, roles } = said;
  // "When is my salary due?", after what was spent
  if (has('wages') && has('when') && !form.startsWith('earned.') && !refersBack(text)) return;
  if (saysOnly(text, doubts) && !isCard(form) && last.facts.rials !== undefined)
    return ofTwo.test(form) ? { form, marks } : { form: 'it.sure', marks: [] };
  const before = paidBefore(text, told, slots);
  if (before) return before;
  // "How many days do I have?", "چند روز دیر کرده؟"
  const rest = read(text.replace(manyDays, ' ').replace(saysLate, ' ').replace(haveWe, ' '));
  const isOfDays = manyDays.test(text) && rest.names.length === 0 && /^(?:when|own|after|,)*$/.test(rest.roles.join());
  // "How many days till the next?", of the rent that was paid
  const isPast = /^(?:thing|spent)\./.test(form) && +new Date(last.facts.day ?? 0) < Date.now();
  if (isPast && ((names.length === 0 && dueAgain.test(text)) || (isOfDays && has('after', 'left'))))
    return { form: 'thing.next', marks: notOfTime(marks) };
  // "چند روز دیر کرده؟" counts from the day on which it was due.
  if (isOfDays && form.startsWith('ow') && saysLate.test(text)) return { form: form.replace(/\w+$/, 'when'), marks };
  if (last.facts.day && !form.startsWith('work.') && isOfDays) return { form: 'it.days', marks: [] };
  // "How much do we have in all?", "all accounts together?", after one account
  const isOfAccounts = has('all', 'together') && (haveWe.test(text) || (has('all') && has('account')));
  if (form.startsWith('balance.') && isOfAccounts && names.length === 0) return { form: 'balance.all', marks: [] };
  const areRoles = (...known: readonly Role[]) => roles.every((role) => known.includes(role));
  // "من چقدر؟", after what he spent, is another question.
  if (otherIn(text, last) && areRoles('own', 'amount', 'paid')) return;
  // "The second half" is a time.
  if (has('half') && said.place) return;
  // "مال من کی میاد" is about me, and "کارت من چی" names another card.
  const isOfPaid = has('left') && has('paid');
  if (has('own') && has('why', 'account') && !has('half', 'third', 'which', 'more', 'fewer') && !isOfPaid) return;
  const left = has('left') ? leftOf(text, said, told, slots) : undefined;
  if (left) return left;
  // "And the worst?", after the best month
  const asked = unitAsked(text) ?? (form.endsWith('.months') && has('best', 'worst') ? 'months' : undefined);
  const focus = focusOf(told);
  // "Which days?", of a rent that was paid twice
  if (asked === 'day' && !has('most', 'least') && focus?.kind === 'transaction')
    return form === 'thing.paid' && last.facts.rows!.length > 1 ? { form: 'spent.list', marks } : about(focus);
  const [, flow] = /^(spent|earned)\./.exec(form) ?? [];
  // Of several months or days that were told it is one of these.
  const isOfTold =
    form === `${flow}.sum` &&
    answersIn(told).length > 1 &&
    slots.with(marks).period()?.kind === asked?.replace('months', 'month');
  if (asked && flow && !isOfTold && has('most', 'least', 'more', 'fewer', 'best', 'worst'))
    return { form: `${flow}.${asked}`, marks: marks.filter(({ slot }) => slot !== 'per') };
  // "آخرین پرداخت ایشان کی بود؟"
  const isOfBack =
    has('newest', 'times') && has('paid') && (names.every(({ said }) => namesNothing(said)) || has('why'));
  if (isOfBack && (form.startsWith('owed.') || (/^owing/.test(form) && hasSlot(marks, 'who'))))
    return { form: 'owed.back', marks };
  // "و١٠٠ منه؟", "هر سه‌تاش؟", after the price of one
  const isPrice = /^(?:price\.|asset\.(?:worth|count)$)/.test(form);
  const isOfIt = ({ said }: Said['names'][number]) => isMeasure(said) || slots.isCalled(focus?.name ?? '', said);
  // "And a quarter?", "نیمش؟": of a coin these are others.
  const coin = has('quarter') ? 'ربع سکه' : has('half') && aCoin.test(focus?.name ?? '') ? 'نیم سکه' : undefined;
  if (isPrice && coin && names.every((name) => isOfIt(name) || aCoin.test(name.said)))
    return { form: 'price.now', marks: [...markOf('what', coin), ...countOf(number)] };
  // "هر سه‌تاش؟"; "طلای هجده عیاری که داریم" is no count.
  const isOfOne = areRoles('amount', 'paid', 'own', 'all', 'why', answersIn(told).length < 2 ? 'together' : 'all');
  if (isPrice && number && names.every(isOfIt) && isOfOne && !/(?<!\p{L})(?:عیار|عيار|[ck]arat)/u.test(text))
    return { form: 'price.now', marks: replaced(marks, countOf(number)) };
  // "How many would the savings buy?", "با پول صندوق"
  const isNone = ({ said }: Said['names'][number]) => namesNothing(said) || slots.named(said, 'asset').length > 0;
  const others = names.filter((name) => !isOfIt(name) && !isNone(name));
  const isBuying = isPrice && has('amount') && (has('plus') || (names.length > 1 && others.length === 1));
  const [place] = isBuying ? others.flatMap(({ said }) => slots.named(said.replace(moneyOf, ''), 'account')) : [];
  if (place && focus) return { form: 'it.in', marks: [named(focus), { slot: 'account', said: place.name }] };
  // "How much of it with my card?", "همه‌ش با کارت خرج خونه بود؟"
  const isOfCard = form.startsWith('spent.') && (asksForPart(text) || has('plus'));
  const mine = has('own') && hasSlot(marks, 'account') ? 'my card' : undefined;
  const card = isOfCard ? (slots.accountIn(text) ?? mine) : undefined;
  if (card) return { form, marks: replaced(marks, [{ slot: 'account', said: card }]) };
  // "چقدرش مال مادرم بود؟", "how much of it did Priya pay?"
  const part = isOfCard && has('amount') && names.length === 1 ? names[0]!.said : '';
  const isPayer = has('paid') && !isThing(part) && (slots.isMember(part) || slots.named(part, 'account').length > 0);
  const partOf = isPayer ? 'who' : has('why') && slots.titles(part).length > 0 && 'what';
  if (part && partOf) return { form: asSum(form), marks: replaced(marks, [{ slot: partOf, said: part }]) };
  // "How much without that?"
  if (flow && focus?.name && has('minus') && read(text).names.every((name) => speaksOfSpending(name.said)))
    return { form: `${flow}.sum`, marks: [...marks, { slot: 'without', said: focus.name }] };
  const titled = ofTimes.test(form) && areRoles('amount', 'paid') ? titledWith(names, marks, slots) : undefined;
  const found =
    toldWith(text, said, told, slots) ?? (titled && { form, marks: titled }) ?? besideTold(text, said, told, slots);
  if (found) return found;
  const isOfTime = unit && names.length === 0 && !has('percent');
  const reckoned = isOfTime || !last.facts.rials ? undefined : ofSum(text, said, told, slots);
  if (reckoned || names.length > 0) return reckoned;
  const several = ofSeveral(said, told);
  if (several || unit || said.place) return several;
  if (has('before', 'after')) return beside(said, told);
  const one = ofOne(text, said, told);
  // "To whom, and how much?"
  const isOfAll = has('amount', 'together') && areRoles('amount', 'together', 'why', 'all');
  const isOfSum = isOfAll && !counted.test(text) && !speaksOfSpending(text);
  if (one || !isOfSum || !hasSum.test(form)) return one;
  return { form: form.replace(/^(spent|earned)\.list$/, '$1.sum'), marks };
}
