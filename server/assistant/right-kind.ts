// "از جیب خودم دادم، امیر بدهکارمه" is no expense: what was prepared is held against who gave, where the money went, and who has to
// give it back. What does not fit is told anew, in the plain words of the assistant.
import { everydayThings } from '#core/model/filing/everyday-things.ts';
import { isOfHouse } from './as-told.ts';
import { correctedIn } from './corrected.ts';
import { leftToPay } from './left-to-pay.ts';
import { partPaidIn, partsTold } from './part-paid.ts';
import { languageOf, type Reading, readSentence } from './reading.ts';
import { isAnswered, type Outcome } from './talk.ts';
import { withNext } from './tools/proposing.ts';
import { readingsOf } from './tools/title-runs.ts';
import { sentenceInPersianFrom } from './translated/index.ts';
import { type Listener, readFor } from './understand.ts';
import { endsIn, placeNamed } from './where-to.ts';
import { whomIn, whoOwes } from './who-owes.ts';
import { isAskedIn } from './words/asking.ts';
import { deedOf } from './words/verbs.ts';

interface Prepared {
  readonly kind: string;
  readonly rials: number;
  readonly thing: string;
  /** With whom a debt stands, where the books know nobody of that name. */
  readonly who?: string;
}

const ofReason = /^(?:بابت|مقابل|for)\s/u;

/** An expense, an income or a debt. */
function preparedIn({ answer }: Outcome): Prepared | undefined {
  const { action, links = [] } = answer ?? {};
  if (action?.type === 'create_transaction') {
    const { kind, amount, description = '' } = action.payload;
    return { kind: String(kind), rials: Number(amount), thing: String(description) };
  }
  const [, query] = links.map(({ route }) => route.split('?')).find(([route]) => route === '/app/talab') ?? [];
  const told = new URLSearchParams(query);
  const kind = told.get('new');
  const note = told.get('note') ?? '';
  return kind && !action
    ? { kind, rials: Number(told.get('amount')), thing: '', who: ofReason.test(note) ? '' : note.split('، ')[0]! }
    : undefined;
}

const said = (...parts: readonly (string | false | undefined)[]) => parts.filter(Boolean).join(' ');
const called = (link: 'از' | 'به' | '', name: string | undefined) =>
  name && said(link, `«${name.replace(/[«»]/g, '')}»`);

/** "آخر دی", "فردا"; or the day on which it happened. */
function timeIn({ text, words, times }: Reading, now: number, isAhead: boolean): string | undefined {
  const time = times.find(
    ({ period }) => +(period.ahead ?? period).to > now + 1 === isAhead || (period.ahead && isAhead),
  );
  return time && text.slice(words[time.from]!.from, words[time.to - 1]!.to);
}

const sold = /(?<!\p{L})(?:فروخت(?:م|یم)|رد کرد(?:م|یم)\s.*(?:گرفت(?:م|یم)|نقد|داد(?:ن|ند)?(?!\p{L})))/u;
/** Money that nobody took from an account of the household. */
const fromOutside =
  /(?<!\p{L})(?:هدیه|عیدی|کادو|جایزه|فروش|مساهمه|دنگ|جمع کرد|حق[\s\u200c]?التدریس|دستمزد)|(?<!\p{L})سهم (?:من|خودم|از من)(?!\p{L})/u;

/** "پس دادن قرض به آقای دهقان" was only thought. */
const ofDebt = /^(?:پس (?:دادن|گرفتن) قرض|قرض|استرداد قرض|رد قرض|ردّ قرض)(?!\p{L})/u;

const returned = /^(?:پس (?:دادن|گرفتن) قرض|رد قرض|ردّ قرض|استرداد قرض|قرض)(?:\s(?:از|به|من|إلى)(?=\s))?\s?/u;
/** "مهدی ۲ تومن آورد" tells of money, and of no loan. */
const ofLoan =
  /(?<!\p{L})(?:قرض|بدهی|بدهکار|طلب|پس|نسیه|دستی|مساعده|برگرد|تسویه|صاف|امانت|وام|حساب(?:ش|م)|(?:گرفته|برده|داده)\s?بود|(?:پول|تومن|تومان|میلیون|هزار)(?:ش|م))/u;
const still = /(?<!\p{L})(?:هنوز|دفتری)(?:\s|$)/gu;

/** "باید نصفشو بده" */
const halfOfIt = /(?<!\p{L})نصفش/u;

const lessOwed = /(?<!\p{L})(?:طلب|بدهی|حساب)(?:م|مون|مان|ش|شون|ت|تون)?\s(?:ازش\s)?کم\s(?:کن|ش(?:ه|ود|د)|بش)/u;

/** "گفت نمیخواد پس بدی" */
const forGood =
  /(?<!\p{L})(?:نمی[\s\u200c]?خوا(?:د|هد)|لازم نیست|نباید)\s(?:\S+\s)?پس|(?<!\p{L})پس(?:ش)?\sند(?:ه|ی|ین|ید|هید|م|یم)(?!\p{L})/u;

const toUs =
  /(?<!\p{L})(?:به (?:من|ما|بنده|اینجانب)|بهم|بهمون)\s(?:\S+\s){0,3}(?:داد(?:ن|ند)?|پرداخت (?:کرد(?:ن|ند)?|شد))(?!\p{L})/u;
const present = /(?<!\p{L})(?:هدیه|عیدی|کادو|پاداش|جایزه)(?!\p{L})/u;
/** "کادو گرفتم از مامانم ۵۰۰", but "برا مامانم کادو گرفتم" */
const giftFrom = /^(?!.*(?<!\p{L})(?:برا|برای|واسه)\s).*گرفت(?:م|یم)(?!\p{L})/u;
const fromOffice =
  /(?<!\p{L})از\s((?:آموزشگاه|اموزشگاه|شرکت|ناشر|انتشارات|اداره|مشتری|کارفرما|دانشگاه|بیمه)(?!\p{L}))(?:\s\S+){0,4}\sگرفت(?!\p{L})/u;

/** "پول برگشت خورد به ملی", but "پول برگشت رو دادم" */
const cameBack = /(?<!\p{L})پول\S*\s(?:\S+\s){0,4}برگشت\s(?:خورد|داده شد|شد|به|زد)(?!\p{L})/u;

interface Told {
  readonly reading: Reading;
  readonly prepared: Prepared;
  /** How much, as it was prepared or else typed. */
  readonly sum: string;
  readonly day: string | undefined;
  /** Of other languages less is sure. */
  readonly isTranslated: boolean;
}

/** What still has to be given back. */
function asOwed(
  { reading, prepared, sum, isTranslated }: Told,
  { basis, speaker, members }: Listener,
): string | undefined {
  const owes = whoOwes(reading);
  if (!owes) return;
  const { debtor, isForHouse, isSure, at } = owes;
  const { kind, rials, thing, who = '' } = prepared;
  const isPlain = isSure && (!isTranslated || /بدهکار|قرض/u.test(reading.text));
  const whom = isForHouse ? speaker : (whomIn(reading) ?? (isPlain ? 'کسی' : undefined));
  // "پول سرویس هستی رو دادم، رسید بعدا میده"
  if (whom && !isSure && !members.includes(whom) && isOfHouse(basis, whom)) return;
  // "به «زهرا کیک تولد» بدهکاری"
  const isWellNamed = !whom || whom === 'کسی' || who.split(' ').length < 3 || who.includes(whom);
  // "My sister paid for lunch 300k, I owe her half"
  const isWhole = halfOfIt.test(reading.text) && reading.amounts.some((one) => one.rials === rials);
  if (!whom || (kind === (debtor === 'them' ? 'talab' : 'bedehi') && isWellNamed && !isWhole)) return;
  const isOut = debtor === 'them' || isForHouse;
  const half = halfOfIt.test(reading.text) && rials > 0 ? `${rials / 20} تومان` : undefined;
  // "لنت دفتری برا صادق"
  const name = whom.replace(/[^\p{L}\s\u200c]/gu, '.');
  const reason = ofDebt.test(thing)
    ? ''
    : thing
        .replace(new RegExp(`^${name}(?:\\s|$)|(?:\\s(?:برای|برا|واسه|به|از))?\\s${name}$`, 'u'), '')
        .replace(still, '')
        .trim();
  const due = timeIn(reading, basis.now, true);
  const place = called(isOut ? 'از' : 'به', placeNamed(reading, at));
  const names = [called('', reason), called(isOut ? 'به' : 'از', whom), place];
  return said(half ?? sum, 'قرض', ...names, due && `تا ${due}`);
}

/** What came in, or only went from one account of the household to another. */
function asMoved({ reading, prepared: { thing }, sum, day }: Told): string | undefined {
  const { text } = reading;
  const { from, to } = endsIn(reading);
  if (from && to) return said(sum, 'انتقال', called('از', from), called('به', to), day);
  const cameIn = (what: string) => said(sum, 'درآمد', called('', what), called('به', to ?? placeNamed(reading)), day);
  const [, office] = fromOffice.exec(text) ?? [];
  if (office) return cameIn(office);
  const [gift] = present.exec(text) ?? [];
  const giver = gift && giftFrom.test(text) ? whomIn(reading) : undefined;
  if (giver && text.includes(`از ${giver}`)) return cameIn(`${gift} ${giver}`);
  if (cameBack.test(text)) return cameIn(thing || 'برگشت پول');
  if (toUs.test(text)) return cameIn(present.exec(text)?.[0] ?? thing);
  if (sold.test(text)) return cameIn(thing);
  if (!to) return;
  return fromOutside.test(text) ? cameIn(thing) : said(sum, 'انتقال', called('به', to), day);
}

const yields = /(?<!\p{L})(?:سود|بهره|فایده|فائده)(?!\p{L})/u;

/** "Bank fee from savings", "birthday money from grandma": where it came from tells which way it went. */
function asComing({ reading, prepared: { kind, thing }, sum, day, isTranslated }: Told): string | undefined {
  if (!isTranslated) return;
  const { from, to } = endsIn(reading);
  if (kind === 'daramad' && from && !to && !yields.test(reading.text))
    return said(sum, 'خرج', called('', thing), called('از', from), day);
  const giver = /(?<!\p{L})(?:پول|هدیه|عیدی)\s.*(?<!\p{L})از\s([\p{L}\u200c]+)/u.exec(reading.text)?.[1];
  const isGiven =
    giver !== undefined && whomIn(reading)?.startsWith(giver.split('\u200c')[0]!) && deedsIn(reading).length === 0;
  return kind === 'hazine' && isGiven ? said(sum, 'درآمد', called('', thing), called('به', to), day) : undefined;
}

/** "نرگس ۲ تومن به امیر داد": each has an account. */
const betweenMembers = ({ reading: { text }, sum, day }: Told, { members }: Listener): string | undefined =>
  members
    .flatMap((giver) => members.map((getter) => ({ giver, getter })))
    .filter(({ giver, getter }) =>
      new RegExp(`^${giver}\\s(?:.*\\s)?به\\s${getter}\\s(?:.*\\s)?(?:داد|زد)(?!\\p{L})`, 'u').test(text),
    )
    .map(({ giver, getter }) => said(sum, 'انتقال', called('از', giver), called('به', getter), day))[0];

/** What one pays for every day. */
function boughtIn({ text, words }: Reading): string | undefined {
  const [thing] = everydayThings(
    'hazine',
    words.map(({ word }) => word),
    readingsOf,
  );
  return thing && text.slice(words[thing.at]!.from, words[thing.at + thing.length - 1]!.to);
}

const deedsIn = ({ words }: Reading) =>
  words.flatMap(({ word }, at) => {
    const deed = deedOf(word);
    return deed?.tense === 'then' && !deed.isNot ? [{ ...deed, isBack: words[at - 1]?.word === 'پس' }] : [];
  });

/** What went out, though it sounded like money that came. */
function asPaid({ reading, prepared: { thing }, sum, day }: Told, { members }: Listener): string | undefined {
  const spent = (what: string, place: string) => said(sum, 'خرج', called('', what), called('از', place), day);
  // "امیر ۴۰۰ داد بنزین"
  const payer = members.find((name) => thing === `پول ${name}`);
  const bought = payer ? boughtIn(reading) : undefined;
  if (payer && bought) return spent(bought, payer);
  // "از کارت خونه ریختم به حساب دکتر"
  const { from, to } = endsIn(reading);
  const deeds = deedsIn(reading);
  const isPaid = deeds.some(({ who, verb }) => who === 'me' && /^(?:داد|زد|ریخت|پرداخت)$/.test(verb));
  const isGot = deeds.some(({ who, verb }) => who !== 'me' || /^(?:گرفت|فروخت)$/.test(verb));
  return from && !to && isPaid && !isGot ? spent(thing, from) : undefined;
}

/** @param whole with what is to be paid later */
function toldRightly(
  reading: Reading,
  whole: Reading,
  outcome: Outcome,
  listener: Listener,
  isTranslated: boolean,
): string | undefined {
  const { text, words, amounts, counts } = reading;
  const day = timeIn(reading, listener.basis.now, false);
  const [figure] = [...amounts, ...counts.filter(({ unit }) => unit === '')];
  const typed = figure ? text.slice(words[figure.from]!.from, words[figure.to - 1]!.to) : '';
  const deeds = deedsIn(reading);
  const isTheirs = deeds.some(({ who, verb }) => who === 'he' && /^(?:داد|زد|ریخت|اورد)$/.test(verb));
  const whom = whomIn(reading);
  // "رضا ۲ تومن داد، از طلبمون کم کن"
  if (typed && isTheirs && lessOwed.test(text)) return whom && said(typed, 'بازپرداخت', called('از', whom), day);
  const found = preparedIn(outcome);
  const isGoal = outcome.answer?.action?.type === 'create_savings_goal';
  const isOpen = isGoal || outcome.choose !== undefined || !isAnswered(outcome);
  // "Roommate paid the internet, I owe him half" pays nothing back.
  const isHalfOwed =
    isTheirs && halfOfIt.test(text) && outcome.answer?.links?.some(({ route }) => /[?&]ask=paid/.test(route));
  const prepared = found ?? (isOpen || isHalfOwed ? { kind: '', rials: 0, thing: '' } : undefined);
  const sum = prepared?.rials ? `${prepared.rials / 10} تومان` : typed;
  if (!prepared || !sum) return;
  const told = { reading, prepared, sum, day, isTranslated };
  const { kind, thing } = prepared;
  const left = isGoal ? undefined : leftToPay(whole, listener.basis, prepared);
  if (left) return left;
  if (kind === 'bedehi' && isTheirs && forGood.test(text))
    return said(sum, 'درآمد', called('', `پول ${whom ?? ''}`.trim()), day);
  if (whom && ofDebt.test(thing) && !ofLoan.test(text)) {
    const { from, to } = endsIn(reading);
    const [deed, place] = kind === 'daramad' ? ['درآمد', called('به', to)] : ['خرج', called('از', from)];
    // "زن داداشم" is called so there.
    const who = thing.replace(returned, '') || whom;
    return said(
      sum,
      deed,
      called('', isTranslated ? who : `پول ${who}`),
      place ?? called('از', placeNamed(reading)),
      day,
    );
  }
  // "پول همسایه رو پس دادم" is no return of theirs.
  const isReturnedByUs = deeds.some(({ who, isBack }) => who === 'me' && isBack);
  if (kind === 'daramad' && ofDebt.test(thing) && isReturnedByUs && !isTheirs)
    return whom && said(sum, 'بازپرداخت', called('به', whom), day);
  return (
    (kind === 'daramad' ? asPaid(told, listener) : undefined) ??
    asComing(told) ??
    (isGoal ? undefined : asOwed(told, listener)) ??
    betweenMembers(told, listener) ??
    (kind === 'hazine' || kind === '' ? asMoved(told) : undefined)
  );
}

/** "از طلبمون کم کن" was sent to the page of that debt, and a goal is no money that was put into the purse. */
const isDrafted = ({ answer, choose, intent }: Outcome): boolean =>
  intent === 'settled' ||
  /^create_(?:transaction|savings_goal)$/.test(answer?.action?.type ?? '') ||
  (choose !== undefined && /^(?:transfer|record_)/.test(intent ?? ''));

/** "Bought a fridge for 20m, half now, the rest next month" */
function inParts(listener: Listener, typed: string, plainly: (plain: string) => Outcome): Outcome | undefined {
  const { hearing, basis } = listener;
  const language = languageOf(typed, hearing.language);
  const persianOf = sentenceInPersianFrom(language);
  const parts = persianOf && partPaidIn(readFor(listener, typed), language, basis.now);
  if (!parts) return;
  const { plain, next } = partsTold(parts, basis, (said) => persianOf(said, hearing.names).text);
  const told = plainly(plain);
  return next && told.answer ? { ...told, answer: withNext(basis, told.answer, next) } : told;
}

const ourThingPaid =
  /^((?:my )?[a-z]+) paid (?:for )?(?:my|our) ([a-z ]+?),?\s(?=\d)|^(\p{L}+) دفعت? (?!عن|لي|لنا|علي)(\p{L}{2,})(?:ي|نا)\s(?=[\d٠-٩])/iu;
const owesFor =
  /^(?!(?:he|she|they|who|it)\s)((?:my )?[a-z]+(?: [a-z]+)?) (?:still )?owes? (?:me|us) (\d.*?) for (?:the |my |our |last )?([a-z ]+)$/i;

/** "Reza paid my lunch 120k" took no money of ours, "Mrs Karimi owes me 300k for last lesson" is no debt of a lesson. */
function byOthers(listener: Listener, typed: string, plainly: (plain: string) => Outcome): Outcome | undefined {
  const { hearing } = listener;
  const persianOf = sentenceInPersianFrom(languageOf(typed, hearing.language));
  if (!persianOf) return;
  const inPersian = (said: string) => persianOf(said, hearing.names).text;
  const [, debtor, owed, reason] = owesFor.exec(typed.trim()) ?? [];
  if (debtor) return plainly(`${inPersian(owed!)} نسیه «${reason}» به «${debtor}»`);
  const [all = '', friend, thing, other, own] = ourThingPaid.exec(typed) ?? [];
  if (!all) return;
  const [who, what] = [friend ?? other!, thing ?? `ال${own}`];
  const [whoThere, whatThere] = [inPersian(who), inPersian(what)];
  const told = plainly(`پول ${whatThere} رو ${whoThere} حساب کرد ${inPersian(typed.slice(all.length))}`);
  const asTyped = (text: string) => text.replaceAll(whoThere, who).replaceAll(whatThere, what);
  const { answer } = told;
  const links = answer?.links?.map((link) => {
    const [page, query = ''] = link.route.split('?');
    const form = [...new URLSearchParams(query)].map(([name, value]) => [name, asTyped(value)]);
    return { ...link, route: `${page}?${new URLSearchParams(form)}` };
  });
  return answer ? { ...told, answer: { ...answer, text: asTyped(answer.text), ...(links && { links }) } } : told;
}

/** "Change groceries to 540k" was taken for one more purchase. */
function putRight(
  listener: Listener,
  typed: string,
  { answer, replaces }: Outcome,
  plainly: (plain: string) => Outcome,
  before: readonly string[],
): Outcome | undefined {
  if (answer?.action && answer.action.type !== 'create_transaction') return;
  const { hearing, basis } = listener;
  const language = languageOf(typed, hearing.language);
  const corrected = correctedIn(readFor(listener, typed), language, basis.now);
  if (!corrected) return;
  const { thing, sum, day, place } = corrected;
  // "The laptop was from savings" is about no transfer that was told before; the coffee that was is put right with it.
  if (replaces && before.some((text) => text.toLowerCase().includes(thing.toLowerCase()))) return;
  const persianOf = sentenceInPersianFrom(language);
  const inPersian = (text: string) => (persianOf ? persianOf(text, hearing.names).text : text);
  const to = place ? `حساب «${place}»` : inPersian(sum ?? day ?? '');
  // "غدا" is lunch, and tomorrow.
  for (const name of new Set([thing, inPersian(thing), thing.replace(/^ال(?=\p{L}{2})/u, '')])) {
    const right = plainly(`خرج «${name}» را به ${to} تغییر بده`);
    if (right.answer?.action?.type === 'edit_transaction') return right;
  }
}

/**
 * @param plainly answers the plain words of the assistant
 * @param before what the sentence goes on with
 */
export function ofRightKind(
  listener: Listener,
  typed: string,
  outcome: Outcome,
  plainly: (plain: string) => Outcome,
  before: readonly string[],
): Outcome {
  if (isAskedIn(typed)) return outcome;
  const right = putRight(listener, typed, outcome, plainly, before);
  if (right || outcome.replaces) return right ?? outcome;
  const parted = byOthers(listener, typed, plainly) ?? inParts(listener, typed, plainly);
  if (parted && isAnswered(parted)) return parted;
  const isPrepared = !isAnswered(outcome) || isDrafted(outcome) || preparedIn(outcome) !== undefined;
  if (!isPrepared) return outcome;
  const { hearing } = listener;
  const persianOf = sentenceInPersianFrom(languageOf(typed, hearing.language));
  const text = persianOf ? persianOf(typed, hearing.names).text : typed;
  const inPersian = { ...hearing, written: 'fa' } as const;
  const reading = readFor({ ...listener, hearing: inPersian }, text);
  const plain = toldRightly(reading, readSentence(text, inPersian), outcome, listener, persianOf !== undefined);
  const told = plain === undefined ? outcome : plainly(plain);
  return isAnswered(told) ? told : outcome;
}
