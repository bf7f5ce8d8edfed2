// "کدومش از همه بیشتره؟", "پول دومی رو داریم؟", "جمعش چقدر میشه؟": one line of the list that was told, or all of them.
import type { Reading } from '../reading.ts';
import { givenAt, goingOnWith, isAnswered, type Outcome, type Spoken, type Talk } from '../talk.ts';
import { listed } from '../tool.ts';
import { lackingOnOwn } from '../tools/ledger/covered.ts';
import { entriesOf } from '../tools/ledger/entries.ts';
import { readFor } from '../understand.ts';
import { wordSet } from '../words/spelling.ts';
import { isOfDay, ofDebtors } from './of-debtors.ts';
import { firstSum, has, isOfDues, type Line, listTold } from './told.ts';

/**
 * The row is the place counted from zero, and so also the index into the told lines: "دوم" is in
 * row 1 and picks lines[1].
 */
const places = [
  'اول اولین first الأول',
  'دوم دومین second الثاني',
  'سوم سومین third الثالث',
  'چهارم چهارمین fourth الرابع',
].map((words) => wordSet(words));
const ending = /(?:ی|یه|یش|یشون|یو|یشو|شون|ش)$/;
/**
 * A word is looked up as it stands and then without its ending: "دومیه" loses "یه" and is found as
 * "دوم". A word that is no place gives -1.
 */
const placeOf = (word: string) => places.findIndex((place) => place.has(word) || place.has(word.replace(ending, '')));

/** "پول دومیه رو داریم؟" is asked of the second one by its name. */
function ofPlace(talk: Talk, reading: Reading, lines: readonly Line[], last: Spoken): Outcome | undefined {
  const { words, text } = reading;
  const isShort = words.length < 3;
  // A place needs an ending that makes it point at something, as in "دومی". The bare form in "ین"
  // is taken in sentences of one or two words, where little else could be meant.
  const at = words.findIndex(({ word }) => (ending.test(word) || (isShort && /ین$/.test(word))) && placeOf(word) >= 0);
  const line = at < 0 ? undefined : lines[placeOf(words[at]!.word)];
  // A place past the end of the list finds no line, and the sentence is left to the other
  // readings.
  if (!line) return;
  const { from, to } = words[at]!;
  // "دومین دسته؟" after where most went
  const isOnlyPlace = isShort && reading.heard.every(({ marks }) => marks.every((mark) => mark !== 'sum'));
  if (isOnlyPlace && /^spent|^trend$/.test(last.turn.intent ?? ''))
    return { ...goingOnWith(last, last.turn.intent, { text: `${line.text}.` }), said: [line.name] };
  // The name is put exactly where the place word stood, so the rest of the question is kept: "پول
  // دومیه رو داریم؟" asks whether there is money for that one line.
  const outcome = talk.askedAt([], `${text.slice(0, from)}${line.name}${text.slice(to)}`);
  return isAnswered(outcome) ? { ...outcome, said: [line.name] } : undefined;
}

/** Of these the sum tells which is the most, and not what they brought. */
const summed = new Set('balances holding everything assets who_owes'.split(' '));
/**
 * All that was heard in the sentence must carry one of these marks. Another thing or condition in
 * it means that more is asked than a rank.
 */
const ofRank = new Set('most least more less which who own list sum owing owed'.split(' '));
/** "بیشترین کیه" asks for nobody's day. */
const whoIs = /(?<!\p{L})کی(?:ه|\sهست|\sاست)?(?!\p{L})/u;

/**
 * The line with the highest or lowest sum is told again in its own words. It is left to lists of
 * dues and the kinds in summed, where comparing the sums answers the question.
 */
function ofTop(talk: Talk, reading: Reading, told: Outcome, lines: readonly Line[], last: Spoken): Outcome | undefined {
  if (!isOfDues(told) && !summed.has(told.intent ?? '')) return;
  // "Less" and "more" count as a rank together with "which"; alone they may compare with something
  // else. Where both directions are heard, the least wins below.
  const isLeast = has(reading, 'least') || (has(reading, 'which') && has(reading, 'less'));
  const isMost = has(reading, 'most') || (has(reading, 'which') && has(reading, 'more'));
  // "کی" can be heard as "when" as well as "who", so after a list of people that mark does not
  // spoil the sentence.
  const isOfPeople = told.intent === 'who_owes' && whoIs.test(reading.text);
  const isPlain = reading.heard.every(({ marks }) =>
    marks.some((mark) => ofRank.has(mark) || (isOfPeople && mark === 'when')),
  );
  if (!(isLeast || isMost) || !isPlain) return;
  // This sorts a copy, and equal sums keep the order they were told in: of 5, 9 and 9 the first 9
  // is the most, and of 40, 10 and 10 the last 10 is the least.
  const ranked = lines.toSorted((one, other) => other.rials - one.rials);
  const line = isLeast ? ranked.at(-1)! : ranked[0]!;
  const { t } = talk.listener.basis;
  const text = isLeast
    ? t(`${line.text}؛ از همه کمتر.`, `${line.text}, the least.`, `${line.text}، الأقل.`)
    : t(`${line.text}؛ از همه بیشتر.`, `${line.text}, the most.`, `${line.text}، الأكثر.`);
  return { ...goingOnWith(last, 'thing', { text }), said: [line.name] };
}

const pressing =
  /(?<!\p{L})(?:مهم|فوری|واجب|ضروری|اضطراری)|(?<!\p{L})(?:urgent|pressing|important)|(?:أهم|اهم|مستعجل|ضروري)/iu;
const isLate = /عقب|\blate\b|متأخر/u;

/** "اونی که از همه مهمتره کدومه": what is late the longest, or else what comes first. */
function ofPressing(talk: Talk, { text }: Reading, told: Outcome, lines: readonly Line[], last: Spoken) {
  // The first line that speaks of lateness goes before the rest, and without one the first line is
  // taken. Both choices rest on the order in which the list was told.
  const line =
    pressing.test(text) && isOfDues(told) ? (lines.find((one) => isLate.test(one.text)) ?? lines[0]) : undefined;
  const { t } = talk.listener.basis;
  const said = line && t(`اول از همه ${line.text}.`, `First of all ${line.text}.`, `أولًا ${line.text}.`);
  return said ? { ...goingOnWith(last, 'thing', { text: said }), said: [line!.name] } : undefined;
}

/** "پولشو داریم؟" after what is to be paid. */
function isCovered(
  talk: Talk,
  reading: Reading,
  told: Outcome,
  lines: readonly Line[],
  last: Spoken,
): Outcome | undefined {
  const { basis } = talk.listener;
  const { t, money, advice } = basis;
  // Three ways to ask the same: whether it is enough, whether it can be paid, or which account it
  // can come from.
  const isAsked =
    has(reading, 'enough') ||
    (has(reading, 'can') && has(reading, 'may', 'paid', 'all')) ||
    (has(reading, 'which') && has(reading, 'account'));
  // The sum is read from the told answer. With none, or with zero, there is nothing to cover and
  // the sentence goes on to the next reading.
  const rials = isAsked && isOfDues(told) ? firstSum(talk, told) : undefined;
  if (!rials) return;
  const { atHand } = advice;
  // What is set aside is not free to spend, and the result stops at zero: 30 at hand with 12 set
  // aside gives 18, and 10 with 12 gives 0.
  const own = Math.max(atHand.rials - atHand.setAside, 0);
  const [sum, free, savings] = [rials, own, atHand.savings].map((one) => money.ofRials(one));
  const [yes, no] = [t('بله', 'Yes', 'نعم'), t('نه', 'No', 'لا')];
  // Three outcomes. For a sum of 50 with 30 free, savings of 25 reach 55 and give "only with your
  // savings", while savings of 10 reach 40 and give "no". With 50 or more free the savings are not
  // mentioned.
  const head =
    own >= rials
      ? t(
          `${yes}. جمعش ${sum} است و ${free} در دسترس داری.`,
          `${yes}. It comes to ${sum}, and you have ${free} at hand.`,
          `${yes}. المجموع ${sum} ولديك ${free}.`,
        )
      : t(
          `${own + atHand.savings >= rials ? 'فقط با پس‌انداز' : no}. جمعش ${sum} است و ${free} در دسترس داری؛ در پس‌اندازت ${savings} هست.`,
          `${own + atHand.savings >= rials ? 'Only with your savings' : no}. It comes to ${sum}, and you have ${free} at hand; your savings hold ${savings}.`,
          `${own + atHand.savings >= rials ? 'فقط مع المدخرات' : no}. المجموع ${sum} ولديك ${free}؛ وفي مدخراتك ${savings}.`,
        );
  // A cheque is taken from its own account.
  const lacking = entriesOf(basis)
    .filter(({ kind, name }) => kind === 'cheque' && lines.some((line) => line.name.includes(name)))
    .flatMap((entry) => (entry.dues[0] && lackingOnOwn(basis, entry, entry.dues[0])) ?? []);
  // The total can be covered while a single cheque's account is short, so those remarks follow the
  // head as paragraphs of their own.
  return goingOnWith(last, 'dues_covered', { text: [head, ...lacking].join('\n\n') });
}

/** "جدا از این، ۵ میلیون هم عقب افتاده است": that stood in the list, too. */
const lateToo = /^جدا از این.*عقب|\blate\b|متأخر/u;

/**
 * How a line opens tells its direction, in each of the three languages. A change in the wording of
 * those lines has to be made here too.
 */
const [toPay, toGet] = [/^(?:به|To|إلى) [«“]/u, /^(?:از|From|من) [«“]/u];

/** Cheques of both kinds are listed without their sum. */
function summedUp(talk: Talk, lines: readonly Line[]): string {
  const { t, money } = talk.listener.basis;
  const sumOf = (some: readonly Line[]) => some.reduce((sum, { rials }) => sum + rials, 0);
  const total = money.ofRials(sumOf(lines));
  // A line that opens in neither way still counts in the total but on neither side, so the two
  // sides need not add up to it.
  const [out, back] = [toPay, toGet].map((side) => sumOf(lines.filter(({ text }) => side.test(text))));
  const [paid, got] = [money.ofRials(out!), money.ofRials(back!)];
  // The split is told when both sides have a sum. With one side at zero, the total alone says as
  // much.
  return out && back
    ? t(
        `روی هم ${total}: ${paid} باید بدهی و ${got} می‌گیری.`,
        `${total} altogether: ${paid} to pay and ${got} to receive.`,
        `${total} إجمالًا: تدفع ${paid} وتستلم ${got}.`,
      )
    : t(`روی هم ${total}.`, `${total} altogether.`, `${total} إجمالًا.`);
}

/** "خدایا چقدر زیاده، جمعش چند میشه": only the sum. */
function sumOfAll(
  talk: Talk,
  reading: Reading,
  told: Outcome,
  lines: readonly Line[],
  last: Spoken,
): Outcome | undefined {
  // "جمع" after the same of another thing is the sum of both.
  const isOfLast = givenAt(talk)?.answer?.text === told.answer?.text;
  // If the latest answer is not the one that held the list, the last question must have named
  // nothing; otherwise the sum of two things may be meant.
  const isAsked =
    (isOfLast || !readFor(talk.listener, last.turn.question).pieces.length) &&
    has(reading, 'total') &&
    reading.heard.every(({ marks }) => marks.some((mark) => ['sum', 'total', 'more', 'all', 'list'].includes(mark)));
  // A list with a head has its sum there. One that opens with "- " has none, and its lines are
  // added up instead.
  const [head = '', ...rest] = told.answer!.text.split('\n');
  if (isAsked && head.startsWith('- ')) return goingOnWith(last, last.turn.intent, { text: summedUp(talk, lines) });
  const sum = isAsked ? firstSum(talk, { ...told, answer: { text: head } }) : undefined;
  if (!sum) return;
  // The late part is told below the head and is not in its sum. With 20 in the head and 5 late,
  // the answer keeps the 20 and adds that it comes to 25 with the late part.
  const late = rest.find((line) => lateToo.test(line));
  const more = late && firstSum(talk, { ...told, answer: { text: late } });
  const { t, money } = talk.listener.basis;
  const all = more ? money.ofRials(sum + more) : '';
  const withLate = more
    ? t(` با آنچه عقب افتاده ${all} می‌شود.`, ` With what is late it comes to ${all}.`, ` ومع المتأخر ${all}.`)
    : '';
  return goingOnWith(last, last.turn.intent, { text: `${head}${withLate}` });
}

const counting =
  /(?<!\p{L})(?:حساب|لحاظ|منظور)\s?(?:کردی|کردید|کردین|شده|شد)(?!\p{L})|(?<!\p{L})(?:توشه|توش هست|جزوشه|داخلشه)(?!\p{L})|included|محسوب/u;

/** "سرویسشم حساب کردی؟": whether a line of it is in the sum. */
export function isCounted(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const { pieces, text, times } = reading;
  const [piece, ...others] = pieces;
  // The sentence must name a single thing and no time. The list is fetched after these tests have
  // passed.
  const list = piece && others.length + times.length === 0 && counting.test(text) ? listTold(talk) : undefined;
  if (!piece || !list) return;
  const names = [...piece.titles, ...piece.named.map(({ name }) => name)];
  const line = list.lines.find(({ name }) => names.includes(name));
  const { t } = talk.listener.basis;
  // A thing that is not found gives no answer here, rather than a "no": it may stand in the list
  // under another name.
  return (
    line &&
    goingOnWith(last, last.turn.intent, {
      text: t(
        `بله، در همین جمع هست: ${line.text}.`,
        `Yes, it is in that sum: ${line.text}.`,
        `نعم، ضمن هذا المجموع: ${line.text}.`,
      ),
    })
  );
}

const withKind = /^(?:و\s)?با\s(چک|قسط|قبض|اجاره|شارژ|بدهی)[\s\u200c]?\S{0,5}[؟?\s]*$/u;

/** "با چکا؟" after all that is to be paid: whether they are in that sum. */
export function isKindCounted(talk: Talk, { text }: Reading, last: Spoken): Outcome | undefined {
  // The kind is caught without its ending, so "با چکا؟" gives "چک", which is then looked for in
  // the text of the lines.
  const kind = withKind.exec(text)?.[1];
  const list = kind ? listTold(talk) : undefined;
  const lines =
    list && (isOfDues(list.outcome) || list.outcome.intent === 'thing')
      ? list.lines.filter((line) => line.text.includes(kind!))
      : [];
  if (lines.length === 0) return;
  const { t } = talk.listener.basis;
  const said = lines.map((line) => line.text);
  const yes = t('بله، در همین جمع هست:', 'Yes, it is in that sum:', 'نعم، ضمن هذا المجموع:');
  // A single line fits into the sentence; several are set out as a list below it.
  return goingOnWith(last, last.turn.intent, {
    text: lines.length === 1 ? `${yes} ${said[0]}.` : `${yes}\n\n${listed(said)}`,
  });
}

/**
 * This sends a question about the told list to the reading that fits it. A sentence that names a
 * thing, time, sum or count of its own is not about the list and is turned away first.
 */
export function ofList(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const { pieces, times, amounts, counts } = reading;
  if (pieces.length + times.length + amounts.length + counts.length > 0) return;
  // A word that points at the list is needed before the list is looked up. A new reading below
  // must have its words let in here, or its sentences do not reach it.
  const isPointing =
    has(reading, 'which', 'most', 'least', 'total', 'enough', 'can') ||
    pressing.test(reading.text) ||
    isOfDay(reading.text) ||
    reading.words.some(({ word }) => placeOf(word) >= 0);
  const list = isPointing ? listTold(talk) : undefined;
  if (!list) return;
  const { outcome, lines } = list;
  // The first reading with an answer ends the search, so the order matters. "پول دومی رو داریم؟"
  // holds both a place and a question of money; as places are tried before cover, it is asked of
  // the second line and not of the whole sum.
  return (
    ofDebtors(talk, reading, outcome, lines, last) ??
    ofPlace(talk, reading, lines, last) ??
    ofPressing(talk, reading, outcome, lines, last) ??
    isCovered(talk, reading, outcome, lines, last) ??
    ofTop(talk, reading, outcome, lines, last) ??
    sumOfAll(talk, reading, outcome, lines, last)
  );
}
