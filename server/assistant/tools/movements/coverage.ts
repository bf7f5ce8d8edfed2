// What an answer covers, where that is more, or said otherwise, than what was asked about.
import { everydayThings } from '#core/model/filing/everyday-things.ts';
import { jalaliToDate, yearMonthOf } from '#core/model/jalali.ts';
import { joinedList } from '#core/model/language.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { isSlipOf } from '../../likeness.ts';
import type { Question } from '../../question.ts';
import type { Answer } from '../../tool.ts';
import { formsOf } from '../../words/endings.ts';
import { isGivenName } from '../../words/people.ts';
import type { Period } from '../../words/spans.ts';
import { spelled, type Word, wordsOf } from '../../words/spelling.ts';
import { asksWhether } from './payment.ts';
import { entriesOf, type Query, sumOf, usualPeriod } from './query.ts';
import { lastMonths } from './stretches.ts';
import { unwrittenIn } from './unwritten.ts';

const mostParts = 6;

const ofHabit = new Set(['mean', 'aDay', 'aWeek', 'aMonth', 'aYear', 'byMonth', 'or', 'compare', 'more', 'less']);

function periodIn({ reading: { times, heard } }: Question, query: Query): Period {
  const isHabit = heard.some(({ marks }) => marks.some((mark) => ofHabit.has(mark)));
  const { now } = query.basis;
  const period = times[0]?.period;
  // "از پارسال این موقع بیشتره؟" is about both times.
  if (period && isHabit && +period.to < now) return { ...period, to: new Date(now) };
  return period ?? (isHabit ? lastMonths(query.basis, 6) : usualPeriod(query));
}

/** "لبنیات ماهی چقدر میشه", "هستی بیشتر خرج داره یا پارسا؟": which of the records that is. */
function partsOf(question: Question, query: Query, answer: Answer): readonly string[] {
  const { basis } = query;
  const { t } = basis;
  // One payment says itself what it was.
  if (answer.about?.length === 1) return [];
  const period = periodIn(question, query);
  return query.picks.flatMap(({ name, parts = [], place }) => {
    if (place) return [];
    const names = parts
      .map((part) => ({ name: part.name, rials: sumOf(entriesOf({ ...query, picks: [part] }, period)) }))
      .filter(({ rials }) => rials > 0)
      .sort((a, b) => b.rials - a.rials)
      .map((part) => part.name);
    const others = names.filter((part) => part !== name);
    const isSame = names.length === 1 && spelled(others[0] ?? '').includes(spelled(name));
    if (others.length === 0 || isSame || others.some((part) => answer.text.includes(`${part}: `))) return [];
    const quoted = others.slice(0, mostParts).map((part) => t(`«${part}»`, `“${part}”`, `«${part}»`));
    const more = others.length > mostParts ? [t('چند چیز دیگر', 'some more', 'أشياء أخرى')] : [];
    const all = joinedList(t, [...quoted, ...more]);
    return others.length < names.length
      ? t(`${all} هم حساب شده است.`, `${all} is counted, too.`, `حُسب ${all} أيضًا.`)
      : t(`«${name}»: ${all}.`, `“${name}”: ${all}.`, `«${name}»: ${all}.`);
  });
}

interface Apart {
  readonly unsaid: string;
  /** What it is a part of. */
  readonly name: string;
  /** It was said beside the thing. */
  readonly isBehind?: boolean;
}

const alike = [/^(?:مامان|مادر)/, /^(?:بابا|پدر)/, /^(?:شرکت|اداره)/];
/** "کادوی روز مادر … برای مامانم", "ناهار شرکت" */
const isSaidIn = (word: string, title: string) =>
  alike.some((called) => called.test(word) && wordsOf(title).some((own) => called.test(own.word)));

/** What stands beside the thing and in none of its records: "دندان‌پزشکی" of a doctor, "معلم" of a present. */
function unsaidOf({ reading, take }: Question, { picks }: Query): readonly Apart[] {
  const titles = picks.flatMap((pick) => [pick.name, ...(pick.titles ?? [])]);
  const { words, text } = reading;
  // "سوپر ماکت" is the supermarket.
  const isSlip = (word: Word) => isSlipOf(`${words[words.indexOf(word) - 1]?.word}${word.word}`, picks[0]?.name ?? '');
  // "عیدی بچه‌های فامیل" holds the "عید" that was said again.
  const behind = unwrittenIn(reading, picks[0]?.titles ?? [])
    .map(take)
    .filter(
      (word) => !titles.some((title) => title.includes(word.word) || isSaidIn(word.word, title)) && !isSlip(word),
    );
  const byWhom = Map.groupBy(
    picks.filter((pick) => pick.unsaid),
    (pick) => pick.unsaid!,
  );
  // "دکتر و داروی بچه‌ها"
  const unsaid = [...byWhom].map(([said, own]) => ({ unsaid: said, name: own.map(({ name }) => name).join('»، «') }));
  const [first] = behind;
  const [whole] = unsaid.length > 0 ? unsaid : picks;
  return first && whole
    ? [{ unsaid: text.slice(first.from, behind.at(-1)!.to), name: whole.name, isBehind: true }]
    : unsaid;
}

const feastLastYear = /(?:عید|نوروز).*پارسال|پارسال.*(?:عید|نوروز)/u;
const winter = 10;
/** Before the next Nowruz "عید پارسال" may be the last one, too: both are told. */
function lastFeast({ basis, reading }: Question, query: Query, told: string): string | undefined {
  const { year, month } = yearMonthOf(basis.now);
  const [fa, en] = [`نوروز ${year}`, `Nowruz ${year}`];
  const isTold = told.includes(basis.t(fa, en, fa)) || told.includes(fa);
  if (month < winter || !feastLastYear.test(reading.text) || isTold) return;
  const period = { from: jalaliToDate(year - 1, 12), to: jalaliToDate(year, 1, 14) };
  const sum = sumOf(entriesOf(query, period));
  const [rials, { t }] = [basis.money.ofRials(sum), basis];
  return sum > 0 ? t(`${fa}: ${rials}.`, `${en}: ${rials}.`, `${fa}: ${rials}.`) : undefined;
}

const ofOne = new Set(['last', 'when', 'list', 'count', 'which', 'account']);
/** "خرج هستی": what was bought for her bears her name only now and then. */
function onlyNamed({ basis: { t }, reading: { heard } }: Question, { flow, picks }: Query): string {
  const isOfPeople =
    flow === 'hazine' &&
    picks.length > 0 &&
    picks.every(({ kind, name }) => kind === 'title' && isGivenName(spelled(name))) &&
    !heard.some(({ marks }) => marks.some((mark) => ofOne.has(mark)));
  if (!isOfPeople) return '';
  const names = picks.map(({ name }) => `«${name}»`).join(t(' و ', ' and ', ' و'));
  return t(
    `فقط خرج‌هایی حساب شده که نام ${names} را دارند.`,
    `Only payments that bear the name ${names} are counted.`,
    `حُسبت فقط المصاريف التي تحمل اسم ${names}.`,
  );
}

/** "کفش برای بچه‌ها" */
const ofChildren = /^(?:بچه|نوه)/u;
const forThem = /(?<!\p{L})(?:برای|برا|واسه) (?:بچه|نوه)/u;

/** "نان و سیگار": the cigarettes are somewhere among what the supermarket cost. */
function besideIt({ basis, period }: Question, query: Query): readonly string[] {
  const { t, money } = basis;
  return (query.beside ?? []).map((pick) => {
    const sum = period ? sumOf(entriesOf({ ...query, picks: [pick] }, period)) : 0;
    const [rials, { unsaid, name }] = [money.ofRials(sum), pick];
    return sum > 0
      ? t(
          `«${unsaid}» جداگانه ثبت نشده است؛ کل «${name}»: ${rials}.`,
          `“${unsaid}” is not recorded apart. All of “${name}”: ${rials}.`,
          `«${unsaid}» غير مسجّل على حدة؛ كل «${name}»: ${rials}.`,
        )
      : t(`«${unsaid}» جداگانه ثبت نشده است.`, `“${unsaid}” is not recorded apart.`, `«${unsaid}» غير مسجّل على حدة.`);
  });
}

/** A child pays for nothing. */
const isMember = ({ basis }: Question, name: string): boolean =>
  basis.recordsOf('hesab-banki', HesabBanki).some((account) => account.name.includes(name));

/** These are of something: the fee of a nursery is no part of that of a school. */
const ofSomething = /^(?:شهریه|بیمه|قبض|اشتراک|حق عضویت)$/u;

export function withCoverage(question: Question, query: Query, answer: Answer): Answer {
  const { t } = question.basis;
  const apart = unsaidOf(question, query);
  const [first] = apart;
  // "برای تعمیر آسانسور پولی دادیم؟" is no question about another repair.
  const isOther = first !== undefined && ofSomething.test(first.name) && !isGivenName(spelled(first.unsaid));
  if (first && (isOther || (first.isBehind && asksWhether(question)))) {
    const name = `${first.name} ${first.unsaid}`;
    return { ...answer, text: t(`«${name}» ثبت نشده است.`, `“${name}” is not recorded.`, `«${name}» غير مسجّل.`) };
  }
  const isThing = ({ unsaid }: Apart) =>
    everydayThings(
      'hazine',
      wordsOf(unsaid).map(({ word }) => word),
      formsOf,
    ).length > 0;
  const things = apart.filter(isThing);
  // "دندانپزشکی هستی جمعا چقدر شد": where there was no doctor either, his category is no answer.
  const isNothing =
    query.picks.every(({ unsaid }) => unsaid) &&
    !answer.about?.length &&
    entriesOf(query, periodIn(question, query)).length === 0;
  if (first && things.length === apart.length && isNothing) {
    const name = first.unsaid;
    return { text: t(`«${name}» ثبت نشده است.`, `“${name}” is not recorded.`, `«${name}» غير مسجّل.`) };
  }
  const before = things.map(({ unsaid, name }) =>
    t(
      `«${unsaid}» جداگانه ثبت نشده است؛ کل «${name}»:`,
      `“${unsaid}” is not recorded apart. All of “${name}”:`,
      `«${unsaid}» غير مسجّل على حدة؛ كل «${name}»:`,
    ),
  );
  const after = apart
    .filter((one) => !isThing(one))
    .map(({ unsaid, name }) =>
      isGivenName(spelled(unsaid)) || (ofChildren.test(unsaid) && forThem.test(question.reading.text))
        ? asksWhether(question) && isMember(question, unsaid)
          ? t('چه کسی پرداخته، ثبت نشده است.', 'Who paid is not recorded.', 'من دفع غير مسجّل.')
          : t('مال چه کسی بوده، ثبت نشده است.', 'Whose it was is not recorded.', 'ولم يُسجَّل لمن كان.')
        : t(
            `«${unsaid}» جداگانه ثبت نشده؛ این کل «${name}» است.`,
            `“${unsaid}” is not recorded apart: this is all of “${name}”.`,
            `«${unsaid}» غير مسجّل على حدة؛ هذا كل «${name}».`,
          ),
    );
  // That a doctor was paid is no "yes" for the dentist, and an edited book none for the lessons.
  const isOtherThing = apart.some(({ unsaid }) => !isGivenName(spelled(unsaid)));
  const text = isOtherThing ? answer.text.replace(/^(?:بله|Yes|نعم)[،,.]?\s*/u, '') : answer.text;
  return {
    ...answer,
    text: [
      ...before,
      text,
      ...partsOf(question, query, answer),
      lastFeast(question, query, answer.text),
      ...besideIt(question, query),
      ...after,
      onlyNamed(question, query),
    ]
      .filter(Boolean)
      .join('\n\n'),
  };
}
