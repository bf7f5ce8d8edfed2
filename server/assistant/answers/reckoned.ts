// What is reckoned with the sums just told, and one payment of those: half of it, in dollars, both together, how much each, the
// one before it.
import { quantityText } from '#core/model/assets/quantity.ts';
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { everydayThings } from '#core/model/filing/everyday-things.ts';
import { formatNumber, formatPercent } from '#core/model/format.ts';
import { docOf, roundedOrNull } from '#core/model/json.ts';
import { AssetType } from '#core/model/records/asset-type.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { quoteOf } from '#server/features/market/prices.ts';
import { findType, sentType } from '#server/features/market/types.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import { factsOf } from '#server/people/facts.ts';
import { daysAhead } from '../books/dues.ts';
import { type HeldKind, kindsSaid } from '../books/held.ts';
import { monthsIn } from '../books/months.ts';
import { typeName, withCoins } from '../books/owned.ts';
import { meantBy } from '../books/things.ts';
import { type Answer, type Asked, formRows, type Mark, markOf, type Row, type SlotName, type Tell } from '../form.ts';
import { asSum, comparedIn, focusOf, heldKindOf, isPartOf, listIn, perPerson, quoted } from '../just-told.ts';
import { apartFrom, includes, isOfQuestion, read } from '../referring-words.ts';
import { replaced } from '../replaced.ts';
import { dayOf, joined, listed, unknown, yesOrNo } from '../say.ts';
import { comparable, phraseKey, sameThings } from '../slots/same-things.ts';
import { namesNothing } from '../slots/slots.ts';
import { isCalled, speaksOfSpending } from '../telling.ts';
import { isGivenName } from '../words/people.ts';
import { spelled } from '../words/spelling.ts';
import { lineOf } from './rest.ts';
import { leftAfter } from './supposed.ts';

const sumOf = (rows: readonly Row[]): number => rows.reduce((sum, { rials = 0 }) => sum + rials, 0);

/** The conversation stays with what was asked before. */
const reckoned = ({ told }: Asked, text: string, rials?: number): Answer => ({
  ...{ text, isReckoned: true },
  facts: { ...told[0]?.facts, ...(rials !== undefined && { rials }) },
});

const toldSum = ({ told }: Asked): number => Math.abs(told[0]?.facts.rials ?? 0);

const withSum = (asked: Asked, row: Row): string =>
  `${quoted(asked, row)} ${asked.basis.money.ofRials(Math.abs(row.rials ?? 0))}`.trim();

const allWithSums = (asked: Asked, rows: readonly (Row | undefined)[]): string => {
  const all = rows.map((row) => withSum(asked, row!));
  return joined(asked.basis, all);
};

/** "نصفش", "10% of it", and of a month the year */
const part: Tell = (asked) => {
  const { t, money, language } = asked.basis;
  const share = asked.slots.count() ?? 1;
  const [whole, own] = [1, share].map((times) => money.ofRials(Math.round(toldSum(asked) * times)));
  const many = share > 1 ? formatNumber(share, { language }) : formatPercent(share * 100, language);
  const of = share > 1 ? t('بار', 'times', 'مرة') : t('از', 'of', 'من');
  const is = t('می‌شود', 'is', 'تساوي');
  return reckoned(asked, `${many} ${of} ${whole} ${is} ${own}.`, toldSum(asked) * share);
};

const leastWhole = 100;

const converted: Tell = (asked) => {
  const { basis, slots } = asked;
  const { t, money, now, db, owner, language } = basis;
  const said = slots.all('what').join(' ');
  const sum = slots.money();
  // "A thousand dollars" are no Toman.
  const { count: many, called = '' } = sum?.foreign ?? {};
  if (many) return asked.answerAs('price.now', [...markOf('what', called), ...markOf('count', `${many}`)]);
  // As the last answer called it, in any language.
  const row = focusOf(asked.told);
  const id = row?.name === said ? row.id : slots.named(said, 'asset')[0]?.id;
  if (!id) return unknown(basis, said);
  const type = findType(db, owner, id)!;
  const { currentPrice = 0 } = quoteOf(type.pricing, now);
  const account = slots.has('account') ? asked.answerAs('balance.one', slots.in('account')).facts?.rials : undefined;
  const whole = sum?.rials ?? account ?? toldSum(asked);
  const count = whole / currentPrice;
  const decimals = count < leastWhole ? 2 : 0;
  const name = typeName(basis, id);
  const isWeighed = AssetType.read(sentType(type)).unit === 'gram';
  const amount = isWeighed
    ? quantityText(count, { unit: 'gram', decimals }, language)
    : formatNumber(count, { decimals, language });
  const [all, price] = [money.ofRials(whole), money.ofRials(currentPrice)];
  const text = t(
    `${all} به قیمت امروز می‌شود ${amount} ${name} (هر کدام ${price}).`,
    `${all} is ${amount} × ${name} at today’s price of ${price}.`,
    `${all} تساوي ${amount} × ${name} بسعر اليوم ${price}.`,
  );
  return reckoned(asked, text);
};

const mostNamed = 8;
const fewNamed = 3;

const together: Tell = (asked) => {
  const { t, money } = asked.basis;
  // "The two together": the last ones, or the first of a list.
  const count = asked.slots.count() ?? 0;
  const told = comparedIn(asked.told, count);
  const isList = asked.told.some(({ facts }) => facts.rows === told);
  const rows = isList && count ? perPerson(told).slice(0, count) : perPerson(told).slice(-count);
  const isMean = read(asked.text).has('mean');
  const rials = sumOf(rows) / (isMean ? rows.length : 1);
  const sum = money.ofRials(Math.round(Math.abs(rials)));
  const all = allWithSums(asked, rows.slice(0, mostNamed));
  const how = isMean ? t('میانگین', 'On average', 'المعدل') : t('روی هم', 'In all', 'المجموع');
  return reckoned(asked, `${how} ${sum}: ${all}.`, rials);
};

const slotOf = (said: string): SlotName => (isGivenName(spelled(said)) ? 'who' : 'what');

const difference: Tell = (asked) => {
  const { t, money, language } = asked.basis;
  const [named] = asked.slots.in('what');
  const against = named && sumCalled(asked, named.said);
  const name = named && asked.told[0]!.marks.find(({ slot }) => slot === slotOf(named.said))?.said;
  // Held against one more, it is still the same sum.
  const same = asked.told[0]!.facts.rows?.find((row) => row.kind === 'sum' && row.name === name);
  const told: Row = same ?? { kind: 'sum', id: '', name: name ?? '', rials: toldSum(asked) };
  const all = comparedIn(asked.told);
  // Of several in one list the first was told to be the most.
  const two = asked.told[0]!.facts.rows === all ? perPerson(all).slice(0, 2) : perPerson(all).slice(-2);
  const [one, other] = against ? [told, against] : (two as [Row, Row?]);
  // Between what she owes and is owed
  if (!other) return asked.answerAs('person.account', asked.told[0]!.marks);
  const rials = Math.abs((one.rials ?? 0) - (other.rials ?? 0));
  const [sum, first, second] = [money.ofRials(rials), withSum(asked, one), withSum(asked, other)];
  // "چند درصد بیشتر؟": than the smaller one, and of two times than the earlier.
  const [low, high] = [one, other].toSorted((a, b) => Math.abs(a.rials ?? 0) - Math.abs(b.rials ?? 0)) as [Row, Row];
  const isFall = asked.slots.isTime(low.name) && +new Date(low.day ?? 0) > +new Date(high.day ?? 0);
  const than = isFall ? t('کمتر از', 'less than', 'أقل من') : t('بیشتر از', 'more than', 'أكثر من');
  const base = isFall ? high : low;
  const percent = formatPercent((rials / Math.abs(base.rials || 1)) * 100, language);
  const share = base.rials ? ` (${percent} ${than} ${quoted(asked, base)})` : '';
  const text = t(
    `اختلافشان ${sum}${share} است: ${first} و ${second}.`,
    `The difference is ${sum}${share}: ${first} and ${second}.`,
    `الفرق ${sum}${share}: ${first} و${second}.`,
  );
  return { ...reckoned(asked, text), facts: { rials, rows: [one, other] } };
};

/** What came in without what went out for it, or what people owe without what we owe them. */
const left: Tell = (asked) => {
  const { t, money } = asked.basis;
  const two = asked.told.filter(({ isReckoned }) => !isReckoned).slice(0, 2);
  const sumIn = ({ form, facts: { rials = 0, rows = [] } }: (typeof two)[number]) =>
    Math.abs(form.startsWith('ow') ? sumOf(rows) : rials);
  const [more, less] = two.toSorted((a, b) => a.form.localeCompare(b.form)).map(sumIn) as [number, number];
  const [all, off, rest] = [more, less, more - less].map((rials) => money.ofRials(rials));
  return reckoned(asked, `${rest}: ${all} ${t('منهای', 'minus', 'ناقص')} ${off}.`, more - less);
};

/** Of a person, or of one time. */
const each: Tell = (asked) => {
  const { t, money, db, owner } = asked.basis;
  // How many live on the money is told once, when the household comes.
  const count = asked.slots.count() ?? roundedOrNull(docOf(factsOf(db, owner).household_size).value) ?? undefined;
  const of = (many: number) => money.ofRials(Math.round(toldSum(asked) / many));
  if (asked.slots.in('what').length > 0) {
    const { form, facts, marks } = asked.told[0]!;
    // The largest was one of several, and what a bill usually comes to tells a whole year.
    const all = asked.told.find((one) => one.form === asSum(form))?.facts ?? facts;
    const year = asked.slots.in('when');
    const paid = year.length > 0 ? asked.answerAs('spent.sum', replaced(marks, year)).facts?.rows : undefined;
    const bills = paid?.filter(({ name }) => name === facts.rows?.[0]?.name) ?? [];
    const times = asked.slots.count() ?? (bills.length || (all.count ?? 1));
    const one = money.ofRials(Math.round(Math.abs(sumOf(bills) || all.rials!) / times));
    const text = [`هر بار ${one}، در ${times} بار.`, `${one} each time, ${times} times.`] as const;
    return reckoned(asked, t(...text, `${one} في كل مرة، ${times} مرات.`));
  }
  const lines = (count ? [count] : [2, 3, 4, 5]).map((many) =>
    t(
      `بین ${many} نفر، نفری ${of(many)}`,
      `Between ${many}: ${of(many)} each`,
      `على ${many} أشخاص: ${of(many)} لكل شخص`,
    ),
  );
  return reckoned(asked, listed(lines), count && toldSum(asked) / count);
};

/** Which share of the wages it is, or of all that was spent then. */
const share: Tell = (asked) => {
  const { basis, slots, told } = asked;
  const { t, money, now, language } = basis;
  // "این ماهش چند درصد حقوقمه؟", after all of the year
  const other = slots.in('when');
  const then = other.length > 0 ? other : told[0]!.marks.filter(({ slot }) => slot === 'when');
  const period = slots.with(then).period();
  const months = period ? monthsIn(period, now).length : 1;
  const isOfWages = slots.in('what').length > 0;
  // The wages of a month that still runs are yet to come.
  const isComing = isOfWages && !(period && +period.to <= now);
  // What comes by rule, else what came last as wages.
  const asWages = isComing ? [[], markOf('what', 'حقوق')] : [];
  const wages = asWages.map((marks) => asked.answerAs('earned.wage', marks)).find(({ facts }) => facts?.rials);
  // Who has no wages earns so much a month.
  const time = isComing ? [{ slot: 'per' as const, said: 'ماهی' }] : then;
  const whole = wages ?? asked.answerAs(isOfWages ? 'earned.sum' : 'spent.sum', time);
  const rials = (whole.facts?.rials ?? 0) * (isComing ? months : 1);
  if (rials === 0) return whole;
  const part = other.length > 0 ? asked.answerAs(told[0]!.form, replaced(told[0]!.marks, other)).facts : undefined;
  const own = part?.rials ?? slots.money()?.rials ?? toldSum(asked);
  const percent = formatPercent((own / rials) * 100, language, 1);
  const [sum, all] = [money.ofRials(own), money.ofRials(rials)];
  const name = isOfWages ? t('درآمد', 'of the income', 'من الدخل') : t('همه‌ی خرج', 'of all spending', 'من كل المصاريف');
  return reckoned(asked, `${percent} ${name}: ${sum} ${t('از', 'of', 'من')} ${all}.`);
};

const formOfKind = {
  ...{ account: 'balance.one', asset: 'asset.worth', belonging: 'asset.worth', plan: 'loan.left' },
  ...{ person: 'person.account', cheque: 'cheque.amount', rule: 'thing.last', category: 'spent.sum' },
} as const;
type Summed = keyof typeof formOfKind;
const lists: Partial<Record<HeldKind, string>> = { cheque: 'cheques.given', plan: 'loans.month', debt: 'owing.all' };
/** There a thing that is not among them is none of the sum. */
const ofLists = /^(?:owing|owed|cheques|loans|goals)\./;

const anInstallment = /قسط|instal/iu;
/** "وام ماشین" is no car, and of debts neither is "ماشین". */
function knownAs({ slots, told }: Asked, said: string) {
  const kinds: readonly Summed[] = kindsSaid(said).includes('plan')
    ? ['plan']
    : /^ow/.test(told[0]!.form)
      ? ['person', 'plan', 'cheque']
      : (Object.keys(formOfKind) as Summed[]);
  return kinds.flatMap((kind) => slots.named(said, kind));
}

/** All that is owed holds what is left of the loans, though only people are told one by one. */
const isOfAllDebts = ([last]: Asked['told']): boolean =>
  last?.form === 'owing.all' && Math.abs(last.facts.rials ?? 0) > Math.abs(sumOf(last.facts.rows ?? []));

const isOfPaid = ({ form, told: [last] }: Asked): boolean =>
  form === 'it.portion' && last!.form.startsWith('spent.') && last!.facts.rows?.[1]?.kind === 'transaction';
/** Those of the list that are called so: "without the cheque" leaves out these, and not all that there are. */
function amongTold(asked: Asked, said: string): readonly Row[] {
  const [known, ofKind] = [withCoins(said, knownAs(asked, said)), namesNothing(said) ? kindsSaid(said) : []];
  // Lunch at the beach is food.
  const sorts = sameThings.get(phraseKey([comparable(said)])) ?? [said];
  const isOfSort = ({ name }: Row) =>
    isOfPaid(asked) &&
    everydayThings('hazine', name.split(' '), meantBy('hazine')).some(({ row }) =>
      sorts.some((one) => row.names.includes(one)),
    );
  const isMeant = (row: Row) => known.includes(row.id) || isCalled(row.name, said) || isOfSort(row);
  return listIn(asked.told).filter((row) => isMeant(row) || ofKind.some((kind) => kind === heldKindOf(row)));
}

/** Which form tells such a thing beside what was told. */
function formBeside({ form, told, text }: Asked, said: string, kind: Row['kind'] | undefined): string | undefined {
  const before = told[0]!.form;
  // What is taken off a wage is paid from it: one installment, the rent of one month.
  const isFromWages = before.startsWith('earned.') && (/^it\.(?:minus|portion)$/.test(form) || speaksOfSpending(text));
  // "Is that more than my salary?"
  if (form === 'it.difference' && isOfQuestion(said)) return 'earned.wage';
  if (isFromWages && /\.(?:sum|list|months)$/.test(before)) return 'spent.sum';
  if (/^(?:spent|earned)\./.test(before) && !isFromWages) return before;
  // Of what this year's school cost, the bus of all the year is a part.
  const isOfTime = before.startsWith('thing.') && told[0]!.marks.some(({ slot }) => slot === 'when');
  if ((isFromWages || /^(?:thing|loans?)\./.test(before)) && kind !== 'plan')
    return isOfTime ? 'spent.sum' : 'thing.last';
  if (isFromWages || (before.startsWith('balance.') && anInstallment.test(kind === 'plan' ? text : said)))
    return 'loan.size';
  return kind && formOfKind[kind as Summed];
}

/** "با اجاره", "منهای چک‌ها": what that comes to, as it was just told or as the books have it. */
function sumCalled(asked: Asked, said: string): Row | undefined {
  const { told, answerAs } = asked;
  const [{ form, marks }] = told as [(typeof told)[0]];
  // A journey says no time, and has one.
  const times = [...marks.filter(({ slot }) => slot === 'when'), ...asked.slots.in('when')];
  // Of payments "Hasti" is nobody's name but whom they were for.
  const isWhom = form.startsWith('spent.') && slotOf(said) === 'who';
  const [known, rows] = [knownAs(asked, said), isWhom ? [] : amongTold(asked, said)];
  const name =
    rows.length <= fewNamed ? [...new Set(rows.map((one) => one.name))].join(asked.basis.t('، ', ', ', '، ')) : said;
  if (rows.length > 0) return rows.length > 1 ? { kind: 'sum', id: said, name, rials: sumOf(rows) } : rows[0];
  // "Cash, without the savings": they are no part of it. Of all debts the loans are.
  const isOfAccounts =
    form.startsWith('balance.') && known.some(({ kind }) => /^(?:account|asset|belonging)$/.test(kind));
  const isOther = (ofLists.test(form) && !isOfAllDebts(told)) || isOfAccounts;
  if ((asked.form === 'it.minus' && isOther) || isOfPaid(asked)) return;
  // What is owed on a loan is all that is left of it, and not the next installment.
  const listFor = (kind: HeldKind) => (/^ow/.test(form) && kind === 'plan' ? 'loans.all' : (lists[kind] ?? []));
  const [list] = known.length === 0 || namesNothing(said) ? kindsSaid(said).flatMap(listFor) : [];
  const own = formBeside(asked, said, known[0]?.kind);
  const then = own === form || own === 'spent.sum' ? times : [];
  const paid = (when: readonly Mark[]) =>
    own ? answerAs(own, [...when, { slot: slotOf(said), said }]).facts : undefined;
  const found = list ? answerAs(list, []).facts : paid(then);
  // What was not paid in that time is told with its day.
  const earlier = found?.count === 0 && asked.form === 'it.plus' ? paid([]) : undefined;
  const { rials, rows: [one, ...more] = [] } = (earlier?.rials && earlier) || found || {};
  const id = one && more.length === 0 ? one.id : said;
  const called = earlier?.rials && earlier.day ? `${said}، ${dayOf(asked.basis, earlier.day)}` : said;
  if (rials !== undefined) return { kind: known[0]?.kind ?? 'sum', id, name: called, rials: Math.abs(rials) };
}

const changed: Tell = (asked) => {
  const { basis, form, slots, told } = asked;
  const { t, money } = basis;
  const isLess = form === 'it.minus';
  const said = slots.in('what').map((mark) => mark.said.replace(/^و(?=ال)/u, ''));
  const found = said.map((one) => sumCalled(asked, one));
  const strangers = said.filter((_, at) => !found[at]?.rials);
  // The bag and the shoes may be one payment.
  const rows = found.filter((row, at) => !row?.id || found.findIndex((one) => one?.id === row.id) === at);
  if (strangers.length > 0) {
    const names = joined(basis, strangers);
    const sum = strangers.length === said.length ? ` ${money.ofRials(toldSum(asked))}.` : '';
    const none = t(`«${names}» جزو آن نیست.`, `“${names}” is not part of it.`, `«${names}» ليس جزءًا منه.`);
    return rows.every(Boolean) || /^(?:owing|owed|cheques|loans|goals|balance)\./.test(told[0]!.form)
      ? reckoned(asked, none + sum)
      : unknown(basis, strangers[0]!);
  }
  const named = allWithSums(asked, rows);
  // "Does that include petrol?", of what the car cost
  const then = told[0]!.marks.filter(({ slot }) => slot === 'when');
  const paidFor = (one: string) => asked.answerAs('spent.sum', [...then, { slot: slotOf(one), said: one }]).facts ?? {};
  const isPart = (one: string) =>
    (told[0]!.form === 'spent.sum' && isPartOf({ ...told[0]!, facts: paidFor(one) }, told[0]!)) ||
    amongTold(asked, one).some((row) => told[0]!.facts.rows?.includes(row)) ||
    (isOfAllDebts(told) && (kindsSaid(one).includes('plan') || knownAs(asked, one)[0]?.kind === 'plan'));
  const isWhether = includes.test(asked.text) || apartFrom.test(asked.text);
  const answer = (yes: boolean) => (isWhether ? `${yesOrNo(basis, yes !== apartFrom.test(asked.text))}. ` : '');
  if (!isLess && said.every(isPart)) {
    const [yes, whole] = [answer(true), money.ofRials(toldSum(asked))];
    const is = t(
      `${named} در همان ${whole} هست.`,
      `${named} is in the ${whole} already.`,
      `${named} ضمن ${whole} أصلًا.`,
    );
    return reckoned(asked, yes + is);
  }
  const other = sumOf(rows.map((row) => row!));
  const [before, rials] = [toldSum(asked), toldSum(asked) + (isLess ? -other : other)];
  const [sum, after] = [money.ofRials(before), money.ofRials(rials)];
  const sign = isLess ? t('منهای', 'minus', 'ناقص') : t('به‌علاوه‌ی', 'plus', 'مع');
  return reckoned(asked, `${answer(false)}${after}: ${sum} ${sign} ${named}.`, isWhether ? undefined : rials);
};

/** "چقدرش طلاست؟", "what percent of that is gold?" */
const portion: Tell = (asked) => {
  const { basis, slots } = asked;
  const { t, money, language } = basis;
  const named = slots.in('what').map(({ said }) => ({ said, ids: withCoins(said, knownAs(asked, said)) }));
  // The coins of "gold and coins" are told with the gold.
  const isWithin = (one: (typeof named)[number]) =>
    named.some(
      ({ ids }) => ids.length > one.ids.length && one.ids.every((id) => ids.includes(id)) && one.ids.length > 0,
    );
  const said = named.filter((one) => !isWithin(one)).map((one) => one.said);
  const rows = said.map((one) => sumCalled(asked, one));
  const stranger = said.find((_, at) => !rows[at]);
  if (stranger) return isOfPaid(asked) ? reckoned(asked, unknown(basis, stranger).text) : unknown(basis, stranger);
  const rials = sumOf(rows.map((row) => row!));
  // Of the net worth without property no flat is a part: then it is one of both together.
  const all = toldSum(asked) + (rials > toldSum(asked) ? rials : 0);
  const percent = formatPercent((rials / all) * 100, language, 1);
  const parts = allWithSums(asked, rows);
  const [sum, whole] = [money.ofRials(rials), money.ofRials(all)];
  return reckoned(asked, `${sum}${t('، یعنی', ',', '، أي')} ${percent} ${t('از', 'of', 'من')} ${whole}: ${parts}.`);
};

/** "Is there enough for the cheque?", and then "what would be left after?": on the account of which it was asked, else on all. */
const after: Tell = (asked) => {
  const { basis, slots, told } = asked;
  const { t } = basis;
  const marks = slots.in('what', 'who', 'account', 'when', 'due');
  if (slots.has('count')) {
    // "Did we pay it?" "Yes." "How many are left after that?"
    const isPaid = told[0]!.form.startsWith('loan.paid') && told[0]!.facts.yes !== false;
    const count = (asked.answerAs('loan.left_count', marks).facts?.count ?? 1) - (isPaid ? 0 : 1);
    return reckoned(asked, t(`بعد از آن ${count} قسط می‌ماند.`, `${count} are left after that.`, `يبقى بعده ${count}.`));
  }
  // Whether the money is enough may tell what is missing, and not what is to be paid.
  const { form: before, facts } = told[0]!;
  const due = slots.money()?.rials ?? (before.endsWith('.covered') ? sumOf(facts.rows ?? []) : (facts.rials ?? 0));
  const [place] = slots.in('account');
  const left = leftAfter(asked, place?.said, Math.abs(due) * (asked.form === 'it.into' ? -1 : 1));
  const yes = asked.form === 'it.enough' ? `${yesOrNo(basis, left.facts?.yes === true)}${t('؛ ', '. ', '؛ ')}` : '';
  return left.facts ? reckoned(asked, yes + left.text) : left;
};

/** One payment: all that is known of it. */
function ofPayment(asked: Asked, row: Row): Answer {
  const { t, db, owner, recordsOf } = asked.basis;
  const from = startOfDay(row.day!);
  const { hesabBankiId } =
    transactionsBetween(db, owner, from, startOfDay(from, 1)).find(({ id }) => id === row.id) ?? {};
  const account = recordsOf('hesab-banki', HesabBanki).find((one) => one.id === hesabBankiId)?.name;
  const place = account ? t(`، «${account}»`, `, “${account}”`, `، «${account}»`) : '';
  const facts = { rials: row.rials ?? 0, day: row.day!, rows: [row] };
  return { text: `${lineOf(asked, row)}${place}.`, isReckoned: true, facts };
}

const payment: Tell = (asked) => {
  const id = asked.slots.in('what')[0]?.said;
  return ofPayment(asked, asked.told.flatMap(({ facts }) => facts.rows ?? []).find((row) => row.id === id)!);
};

const mostBefore = '200';
const aYear = 365;
/** A bill of "this time last year" may have come some weeks earlier or later. */
const around = 46;

/** "قبلیش چی؟", "پارسال همین موقع چند بود؟" */
const before: Tell = (asked) => {
  const { told, form, basis } = asked;
  const isYear = form === 'it.year_ago';
  // "And a year ago?" after the time before is still asked of the first.
  const spoken = (isYear && told.find(({ isReckoned }) => !isReckoned)) || told[0]!;
  const { name, day: then } = focusOf([spoken]) ?? spoken.facts.rows![0]!;
  // "When was the last rent?" was heard of what came in, too.
  const lists = ['earned.list', 'spent.list'].slice(spoken.form.startsWith('earned') ? 0 : 1);
  const since = ({ day = 0 }: Row) => (+new Date(then!) - +new Date(day)) / 86_400_000;
  const far = (row: Row) => (isYear ? Math.abs(since(row) - aYear) : since(row));
  const paidFor = (marks: readonly Mark[]) =>
    lists
      .flatMap((list) => asked.answerAs(list, [...marks, { slot: 'count', said: mostBefore }]).facts?.rows ?? [])
      .filter((row) => (isYear ? far(row) < around : far(row) > 0))
      .toSorted((a, b) => far(a) - far(b));
  // Of the same name, else whatever else is called as it was asked for
  const found =
    paidFor([{ slot: 'what', said: name }]).find((row) => row.name === name) ??
    paidFor(spoken.marks.filter(({ slot }) => /^(?:what|who|account)$/.test(slot)))[0];
  const none = basis.t('از آن موقع چیزی ثبت نشده.', 'Nothing is recorded of that time.', 'لا شيء مسجل من ذلك الوقت.');
  return found ? ofPayment(asked, found) : reckoned(asked, none);
};

/** "How many days is that from now?", "چند روز پیش بود؟" */
const days: Tell = (asked) => {
  const { basis, told } = asked;
  const day = told[0]!.facts.day!;
  const ago = dayNumber(basis.now) - dayNumber(day);
  const past = ago > 0 ? basis.t(` (${ago} روز پیش)`, ` (${ago} days ago)`, ` (قبل ${ago} يومًا)`) : '';
  return reckoned(asked, `${dayOf(basis, day)}${past || daysAhead(basis, day)}.`);
};

const row = (forms: string, tell: Tell) =>
  formRows(forms, {
    ...{ tell, key: 'more', uses: [], source: 'find_transactions' },
    label: ['درباره‌ی همین', 'About that', 'عن ذلك'],
  });

export const reckonedForms = {
  ...row('it.part', part),
  ...row('it.in', converted),
  ...row('it.together', together),
  ...row('it.difference', difference),
  ...row('it.left', left),
  ...row('it.each', each),
  ...row('it.share', share),
  ...row('it.plus it.minus', changed),
  ...row('it.portion', portion),
  ...row('it.after it.enough it.into', after),
  ...row('it.days', days),
  ...row('it.payment', payment),
  ...row('it.before it.year_ago', before),
};
