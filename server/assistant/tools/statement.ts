// "۲۵۰ هزار تومن ناهار خوردم": what was paid or came in, told in a sentence, with how much, what for, on which day and account.
import { startOfDay } from '#core/model/day-number.ts';
import { everydayThings, everydayWords, type FormsOf } from '#core/model/filing/everyday-things.ts';
import { matchNames, type NameMatch } from '#core/model/filing/suggest-from-names.ts';
import { tokensOf } from '#core/model/filing/tokens.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { defaultCategoryFor } from '#core/model/misc-category.ts';
import { rialsOf } from '#core/model/money.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { words } from '#core/model/words.ts';
import { filingOf } from '#server/features/categories/filing.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import type { Named, Piece } from '../household.ts';
import { isFiller, type Mark } from '../lexicon/read.ts';
import { meaningsOf, sameWord } from '../lexicon/same-words.ts';
import { isSlipOf } from '../likeness.ts';
import { type Question, Unclear } from '../question.ts';
import { isAccount, languageOf } from '../reading.ts';
import type { Answer } from '../tool.ts';
import { isWithoutAmount } from '../untold.ts';
import { formsOf } from '../words/endings.ts';
import { spelled, wordsOf } from '../words/spelling.ts';
import { categoryName } from './movements/naming.ts';
import { field, inForeignMoney, momentOf, saidAmount, sure } from './proposing.ts';

type Flow = 'hazine' | 'daramad';

/** Runs of words that tell what it was for, as they were typed. */
export function titleOf(
  { reading }: Question,
  isLeftOut: (from: number) => boolean,
  telling: readonly Mark[] = ['benefit', 'sold', 'profit', 'edit'],
): string {
  const { words, text, heard, times, amounts, counts } = reading;
  // "یارانه" tells what it was, too.
  const said = [
    ...(reading.corrected ?? []),
    ...heard.filter(({ marks }) => !marks.some((mark) => telling.includes(mark))),
    ...times,
    ...amounts,
    ...counts.filter(({ unit }) => unit === ''),
  ];
  // In Arabic "على" only helps; in Persian it is somebody.
  const isArabic = languageOf(text, 'fa') === 'ar';
  const helps = (word: string) => isFiller(word) || (isArabic && word === spelled('على'));
  const isTaken = (at: number) => said.some(({ from, to }) => at >= from && at < to) || isLeftOut(at);
  const runs: { readonly first: number; readonly last: number }[] = [];
  let start: number | undefined;
  for (let at = 0; at <= words.length; at++) {
    if (at < words.length && !isTaken(at)) start ??= at;
    else if (start !== undefined) {
      const inner = Array.from({ length: at - start }, (_, index) => start! + index);
      const own = inner.filter((index) => !helps(words[index]!.word));
      // "چرخ‌کرده" is one word.
      const isJoined = (index: number) => text[words[index]!.to] === '\u200c' && inner.includes(index + 1);
      const end = own.at(-1);
      if (end !== undefined) runs.push({ first: own[0]!, last: isJoined(end) ? end + 1 : end });
      start = undefined;
    }
  }
  const typed = (from: number, to: number) => text.slice(words[from]!.from, words[to]!.to);
  const isFor = (at: number) =>
    ['برای', 'واسه', 'برا', 'for', 'با', 'with', 'از', 'from', 'به', 'to'].includes(words[at]?.word ?? '');
  // "واسه هستی کفش خریدم" names her first, and then the shoes.
  const isBought = heard.some(({ marks }) => marks.includes('bought') || marks.includes('got'));
  const split = runs.flatMap((run) => {
    const own = words.slice(run.first, run.last + 1).map(({ word }) => word);
    const [known] = everydayThings('hazine', own, readingsOf);
    const piece = reading.pieces.filter(({ from }) => from > run.first && from <= run.last).at(-1);
    // "برای عروسی یه لباس خریدم"
    const one = own.findIndex((word, at) => at > 0 && at < own.length - 1 && ['یه', 'یک'].includes(word));
    const named = known ? run.first + known.at : (piece?.from ?? run.first);
    const thing = one > 0 ? run.first + one + 1 : named;
    const isApart = thing > run.first && isBought && runs.length === 1 && isFor(run.first - 1);
    const whom = own.slice(0, thing - run.first).findLastIndex((word) => !isFiller(word));
    return isApart
      ? [
          { first: thing, last: run.last },
          { first: run.first, last: run.first + Math.max(whom, 0) },
        ]
      : [run];
  });
  // "برای تولد سارا … کادو خریدم" is a present for her birthday.
  const sorted =
    split.length > 1 ? split.toSorted((a, b) => Number(isFor(a.first - 1)) - Number(isFor(b.first - 1))) : split;
  return sorted
    .map(({ first, last }, index) => typed(index > 0 && isFor(first - 1) ? first - 1 : first, last))
    .join(' ');
}

const forWhom = new Set(['برای', 'واسه', 'برا', 'با', 'for', 'with']);

/** A word as the table of everyday things may have it. */
const readingsOf: FormsOf = (word) => [...formsOf(word), ...meaningsOf(word)];

/** "بنزی": a letter less or more. Another letter makes another word. */
const slipsOf =
  (flow: Flow): FormsOf =>
  (word) =>
    [...everydayWords(flow)].filter(
      (known) => word.length !== known.length && word[0] === known[0] && isSlipOf(word, known),
    );

const sources = new Set(['از', 'from']);
/** "شارژ سه ماه ساختمون" */
const spans = new Set(['ماه', 'هفته']);

/** For whom it is and where they went, and not what was bought: "بچه رو بردم دکتر". */
const family = new Set(['فرزند', 'بچه', 'خانه'].map(sameWord));

/** Where the household files such a thing; what it never bought goes where everybody would look for it. */
function categoryFor(question: Question, flow: Flow, title: string): string | undefined {
  const { basis, pieces, reading } = question;
  const all = [...basis.categories.values()].filter((category) => category.type === flow);
  const ids = new Set(all.map(({ id }) => id));
  const isFiled = ({ kind, id }: Named) => kind === 'category' && ids.has(id);
  const home = title ? filingOf(basis.db, basis.owner, 365).homeOf(flow, title) : undefined;
  if (home) return home;
  // "بستنی برای بچه‌ها" is ice cream.
  const isForSomebody = (from: number) => forWhom.has(reading.words[from - 1]?.word ?? '');
  const thing = pieces
    .filter(({ from }) => !isForSomebody(from))
    .flatMap((piece) => piece.named)
    .find(isFiled);
  // "پکیج رو درست کردن" is a repair.
  const isMended = reading.words.some(({ word }) => word === 'درست');
  const said = [...wordsOf(title).map(({ word }) => word), ...(isMended ? ['تعمیر'] : [])];
  const things = said.filter((word) => !family.has(sameWord(word)) && !isFiller(word) && !spans.has(word));
  // "از وانتی هندونه خریدم" is for melons.
  const from = reading.words.flatMap(({ word }, at) => (sources.has(reading.words[at - 1]?.word ?? '') ? [word] : []));
  const bought = things.filter((word) => !from.includes(word));
  const matchesOf = (words: readonly string[], formsOf = readingsOf) =>
    matchNames(all, { kind: flow, title }, words, formsOf);
  const isSure = ({ score }: NameMatch) => score > 2;
  const known =
    matchesOf(bought).find(isSure) ?? matchesOf(things).find(isSure) ?? matchesOf(things, slipsOf(flow)).find(isSure);
  if (known && known.score > 3) return known.id;
  // "شارژ مودم" is not what else is charged: what the household has titles for must explain all of it.
  const isNew = reading.unknown.length > 0;
  // "دستمزد شاگردم" is not filed with the one other wage that was ever paid.
  const isOther = reading.unknown.some(
    (word) => !forWhom.has(reading.words[reading.words.indexOf(word) - 1]?.word ?? ''),
  );
  const usual = isOther ? undefined : usualFor(question, flow);
  const [guess] = matchesOf(tokensOf(said.map(sameWord).join(' ')));
  return (isNew ? known?.id : undefined) ?? thing?.id ?? usual ?? known?.id ?? guess?.id ?? namedOf(pieces, isFiled);
}

const namedOf = (pieces: readonly Piece[], isFiled: (named: Named) => boolean) =>
  pieces.flatMap((piece) => piece.named).find(isFiled)?.id;

/** "امیر" is the name of an account, "ترجمه" what was done for the money. */
const isThing = ({ named, parts }: Piece): boolean =>
  named.some(({ kind }) => kind === 'category') || ![...named, ...parts].some(({ kind }) => kind === 'account');

/** Under what most of those are filed in whose titles it stands: "ناهار با همکاران". */
function usualFor({ basis, pieces, reading }: Question, flow: Flow): string | undefined {
  const isForSomebody = ({ from }: Piece) => forWhom.has(reading.words[from - 1]?.word ?? '');
  const things = pieces.filter((piece) => !isForSomebody(piece) && !isAccount(reading, piece));
  const [first, ...others] = things.length > 0 ? things : pieces.filter((piece) => !isAccount(reading, piece));
  // "لاستیک ماشین" is no car.
  if (first && reading.unknown.includes(reading.words[first.from - 1]!)) return;
  const common = first?.titles.filter((title) => others.every((piece) => piece.titles.includes(title))) ?? [];
  // "روغن ماشین" is neither cooking oil nor the loan of the car.
  const isOneThing = common.length > 0;
  // "امیر ۵۰۰ هزار بهم داد": his name stands in the title of his salary, and this is none.
  const isOnlyName = flow === 'daramad' && first !== undefined && !isThing(first);
  if (isOnlyName) return;
  const titles = new Set(isOneThing ? common : first?.titles);
  if (titles.size === 0) return;
  const filed = filingOf(basis.db, basis.owner, 365).transactions.filter(
    ({ type, words }) => type === flow && titles.has(words),
  );
  const [most, next] = [...Map.groupBy(filed, ({ categoryId }) => categoryId)].sort(
    ([, a], [, b]) => b.length - a.length,
  );
  // "شهریه هستی" goes where all fees go.
  if (!isOneThing && next) return;
  // "شارژ" is for the phone, the metro and the building.
  if (next && next[1].length * 2 > most![1].length && things.length === 1) return;
  return most && basis.categories.has(most[0]) ? most[0] : undefined;
}

/** From where the household pays so much for such a thing: each has their own salary, and lunch is no dinner for four. */
function usualAccount(
  { db, owner, now, recordsOf, rates }: Basis,
  flow: Flow,
  categoryId: string | undefined,
  amount: number,
): HesabBanki | undefined {
  const accounts = recordsOf('hesab-banki', HesabBanki);
  const recent = transactionsBetween(db, owner, startOfDay(now, -90), startOfDay(now, 1)).filter(
    ({ transactionType }) => transactionType === flow,
  );
  const distance = (one: Transaction) => Math.abs(Math.log((rialsOf(one, rates) || 1) / amount));
  const alike = recent.filter((one) => one.categoryId === categoryId).sort((a, b) => distance(a) - distance(b));
  const last = alike[0] ?? recent[0];
  return accounts.find(({ id }) => id === last?.hesabBankiId) ?? (accounts.length === 1 ? accounts[0] : undefined);
}

/** "از مامانم گرفتم" came in, "نون گرفتم" went out; of who says both nobody knows. */
function flowOf(question: Question): Flow {
  const { basis, reading, chosen, args } = question;
  const { t } = basis;
  if (chosen?.kind === 'flow') return chosen.id === 'daramad' ? 'daramad' : 'hazine';
  if (args.kind === 'daramad') return 'daramad';
  const { words, pieces, unknown } = reading;
  const whichWay = new Unclear({
    prompt: t('این پول را دادی یا گرفتی؟', 'Did you pay this, or did you get it?', 'هل دفعت هذا أم استلمته؟'),
    options: [
      { kind: 'flow', id: 'hazine', label: t('دادم', 'I paid it', 'دفعته') },
      { kind: 'flow', id: 'daramad', label: t('گرفتم', 'I got it', 'استلمته') },
    ],
  });
  // The rent came: from a tenant, or to the landlord.
  if (question.has('came') && !question.has('bought', 'paid', 'took')) throw whichWay;
  if (!question.has('got')) return 'hazine';
  const isOf = (kind: Flow, said: readonly string[]) => everydayThings(kind, said, readingsOf).length > 0;
  const isTold = (at: number) => unknown.includes(words[at]!) || pieces.some(({ from, to }) => at >= from && at < to);
  const said = words.flatMap(({ word }, at) => (isTold(at) ? [word] : []));
  // "پروژه تحویل دادم و گرفتم" was earned, "از داروخانه گرفتم" bought.
  if (isOf('daramad', said) && !isOf('hazine', said)) return 'daramad';
  // "پول کلاسی که درس دادم گرفتم".
  if (question.has('gave') && !question.has('bought')) throw whichWay;
  // "بابت ترجمه گرفتم" was earned by it.
  const isThing = pieces.some(({ named }) => named.some(({ kind }) => kind === 'category'));
  if (!isThing && words.some(({ word }) => word === 'بابت')) return 'daramad';
  const from = words.findIndex(({ word }) => word === 'از' || word === 'from');
  const source = from < 0 ? undefined : words.findIndex(({ word }, at) => at > from && !isFiller(word));
  const isFromSomebody =
    source !== undefined &&
    !pieces.some(({ from: at, named }) => at === source && named.some(({ kind }) => kind === 'account'));
  const things =
    pieces.filter(({ from: at }) => at !== source).length +
    unknown.filter((word) => word !== words[source ?? -1]).length;
  const sourceWord = words[source ?? -1]?.word ?? '';
  if (isFromSomebody && isOf('daramad', [sourceWord])) return 'daramad';
  if (!isFromSomebody || isOf('hazine', [sourceWord])) return 'hazine';
  if (things === 0) return 'daramad';
  // "کاپشن گرفتم از حراج" was bought, unless it speaks of money.
  const isOfMoney = words.some(({ word }) => word === 'پول' || word === 'بابت');
  if (
    !isOfMoney &&
    isOf(
      'hazine',
      said.filter((word) => word !== sourceWord),
    )
  )
    return 'hazine';
  throw whichWay;
}

/** Money to or from somebody with whom there are debts may be a loan, its return, or a gift. */
function personOf(question: Question): Named | undefined {
  const { basis, chosen } = question;
  const { t } = basis;
  const person = question.pieces[0]!.named.find(({ kind }) => kind === 'person');
  if (!person || chosen?.kind === 'flow') return person;
  throw new Unclear({
    prompt: t(
      `با ${person.name} حساب و کتاب داری؛ این قرض بود یا خرج و درآمد؟`,
      `You have open accounts with ${person.name}. Was this a loan or its return, or not?`,
      `بينك وبين ${person.name} حساب. هل كان هذا قرضًا أو ردّه؟`,
    ),
    options: [
      { kind: 'flow', id: 'debt', label: t('قرض یا پس دادن آن', 'A loan or its return', 'قرض أو ردّه') },
      { kind: 'flow', id: 'hazine', label: t('خرج', 'An expense', 'مصروف') },
      { kind: 'flow', id: 'daramad', label: t(...words.income) },
    ],
  });
}

function toDebts(question: Question): Answer {
  const { t } = question.basis;
  question.takeAll();
  return {
    text: t(
      'قرض را در «بدهی و طلب» ثبت کن تا با پس گرفتن و پس دادنش صاف شود.',
      'Record it under “Debts”, so that it is settled once the money comes back.',
      'سجّله في «الديون» ليُسوّى عند رد المال.',
    ),
    links: [{ title: t('بدهی و طلب', 'Debts', 'الديون'), route: '/app/talab' }],
  };
}

export function statement(question: Question): Answer | undefined {
  const { basis, reading } = question;
  const { t, money, language } = basis;
  if (reading.amounts.length > 1) {
    question.takeAll();
    return {
      text: t(
        'یکی‌یکی بگو: هر خرج را در یک پیام.',
        'One at a time, please: each expense in a message of its own.',
        'واحدًا واحدًا: كل مصروف في رسالة.',
      ),
      isAsking: true,
    };
  }
  const amount = saidAmount(question);
  if (amount === null) return inForeignMoney(basis);
  if (!amount) {
    if (!isWithoutAmount(reading, basis.now)) return;
    question.takeAll();
    return {
      text: t('چقدر شد؟ مبلغش را هم بگو.', 'How much was it? Say the amount, too.', 'كم كان؟ اذكر المبلغ أيضًا.'),
      isAsking: true,
    };
  }
  const at = momentOf(question);
  if (!at) {
    const isPast = reading.times.every(({ period }) => +period.from <= basis.now);
    if (!isPast) return;
    question.takeAll();
    return {
      text: t(
        'چه روزی بود؟ روزش را هم بگو.',
        'On which day was it? Say the day, too.',
        'في أي يوم كان؟ اذكر اليوم أيضًا.',
      ),
      isAsking: true,
    };
  }
  const person = question.pieces.length === 1 && reading.unknown.length === 0 ? personOf(question) : undefined;
  if (person && question.chosen?.id === 'debt') return toDebts(question);
  const flow = flowOf(question);
  const accounts = question.pieces.filter((piece) => isAccount(reading, piece));
  const named = accounts.length > 0 ? question.named('account') : undefined;
  const isOfAccount = (index: number) => accounts.some(({ from, to }) => index >= from && index < to);
  const title = titleOf(question, isOfAccount);
  const filed = categoryFor(question, flow, title);
  // "ناهار ۲۵۰ هزار تومن" has no verb: only what the household knows how to file is an expense then.
  const hasVerb = question.has(
    'bought',
    'paid',
    'spending',
    'got',
    'record',
    'came',
    'income',
    'sold',
    'benefit',
    'took',
  );
  if (!hasVerb && !filed) return;
  for (const said of [...reading.pieces, ...reading.unknown, ...reading.counts]) question.take(said);
  const ofType = [...basis.categories.values()].filter((category) => category.type === flow);
  const categoryId = filed ?? defaultCategoryFor(ofType, flow)?.id;
  const account = named ?? usualAccount(basis, flow, categoryId, amount);
  // "حقوقم" is the salary.
  const own = ofType.find(({ name }) =>
    meaningsOf(wordsOf(title)[0]?.word ?? '').includes(wordsOf(name)[0]?.word ?? '-'),
  );
  const isOwn = own && wordsOf(title).length === 1 && title.startsWith(own.name);
  const description = (isOwn ? own.name : title) || (categoryId ? categoryName(basis, categoryId) : '');
  return sure(basis, {
    type: 'create_transaction',
    summary: money.ofRials(amount),
    payload: { amount, kind: flow, categoryId, accountId: account?.id, dateIso: at.toISOString(), description },
    fields: [
      ...field(t('بابت', 'For', 'مقابل'), description),
      ...field(t(...words.category), categoryId && categoryName(basis, categoryId)),
      ...field(t('حساب', 'Account', 'الحساب'), account?.name),
      ...field(t('روز', 'Day', 'اليوم'), formatJalaliDateLong(at, language)),
    ],
  });
}
