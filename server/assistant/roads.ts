// The ways in which a sentence may be meant, one after another: as one that goes on from the last, as several in one, without
// what is told beside it.
import { affirmed, answeredToNo } from './affirmed.ts';
import { asideIn } from './asides.ts';
import { withCarried } from './carried.ts';
import { correctionIn, isOnceMore, writtenNow } from './corrections.ts';
import {
  goesOn,
  inFull,
  isFurtherThing,
  isOnlyAsked,
  isUnnamed,
  mayAdjust,
  pointsBack,
  together,
} from './follow-up.ts';
import { grownSince } from './grown.ts';
import { intentsOf } from './office.ts';
import { ownedIn } from './owning/talk.ts';
import { askedIn, paredOf, withoutOpinion, withPerson } from './pared.ts';
import type { Reading as Sentence } from './reading.ts';
import { moreOfThing, ofOtherThing, ofTheSame } from './same-thing.ts';
import { apart } from './several.ts';
import {
  isAnswered,
  lastMeaning,
  leadsToForm,
  type Outcome,
  outcomeOf,
  plainly,
  type Saved,
  type Talk,
} from './talk.ts';
import { toldIn, withRideOrShow } from './told.ts';
import type { Answer } from './tool.ts';
import { isCapped } from './tools/deeds/caps.ts';
import { isWanted } from './tools/deeds/orders.ts';
import { mendsBalance } from './tools/deeds/put-right.ts';
import { savingUpIn } from './tools/deeds/saving-up.ts';
import { withNext } from './tools/proposing.ts';
import { tools } from './tools.ts';
import { layers, type Turn } from './turns.ts';
import { readFor, type Understood, understand, understandOnly } from './understand.ts';
import { reportedIn, withoutChoice } from './words/address.ts';
import { isAskedIn } from './words/asking.ts';

/** "برداشتی هست که نمی‌دانم بابت چیست. خرج‌های دیروز را بنویسید؟" tells first why it asks. */
const unsure = /[^.؟?!]*(?:نمی[\u200c ]?د(?:ا|و)نم|یادم (?:نیست|نمیاد|نمی[\u200c ]?آید))[^.؟?!]*\.\s+(?=.*[؟?])/gu;
/** "چقدر خرج کردم و قسط بعدیم کیه؟" is two questions. */
const partsOf = (text: string): readonly string[] =>
  text
    .replace(unsure, '')
    .split(/[؟?!\n]+|[.](?=\s)|\s(?:و|and|also|همچنین)\s/u)
    .map((part) => part.trim())
    .filter((part) => part.length > 2);

const mostParts = 3;

const ofMoney = new Set(['spending', 'income', 'paid', 'bought', 'saved', 'got', 'came']);

/** "درآمد و خرج آذر": the time belongs to both, where both speak of money that came or went. */
function understandPart({ db, listener }: Talk, part: string, { text, words, times }: Sentence): Understood {
  const own = readFor(listener, part);
  const [time] = times;
  const isOfMoney = own.heard.some(({ marks }) => marks.some((mark) => ofMoney.has(mark)));
  if (time && times.length === 1 && own.times.length === 0 && isOfMoney) {
    const said = text.slice(words[time.from]!.from, words[time.to - 1]!.to);
    const shared = understand(db, listener, `${said} ${part}`);
    if (shared.answer) return shared;
  }
  return understand(db, listener, own);
}

/** "نون ۳۰، میوه ۴۰۰": the first thing is prepared, and the rest said next. Each of them has to tell something by itself. */
function firstOfSeveral(talk: Talk, reading: Sentence): Outcome | undefined {
  const { db, listener } = talk;
  const parts = apart(reading);
  if (!parts) return;
  const tells = (text: string): Understood | undefined => {
    const understood = understand(db, listener, toldIn(text, (part) => readFor(listener, part)) ?? text);
    return understood.answer?.action ? understood : undefined;
  };
  const outcome = tells(parts.first);
  if (!outcome) return;
  const tellsMore = (text: string) => tells(apart(readFor(listener, text))?.first ?? text) !== undefined;
  // "تاکسی تا بازار ۱۴۰، برگشتنی ۱۶۰": the way back was by taxi, too.
  const thing = String(outcome.answer?.action?.payload.description ?? '');
  const rest = [parts.rest, `${thing} ${parts.rest}`].find(tellsMore);
  if (!rest) return;
  const { answer, ...found } = outcomeOf(talk, outcome);
  return { ...found, answer: answer && withNext(listener.basis, answer, rest) };
}

/** The one question among what else was told; nothing is proposed from half a sentence. */
function besideChatter(talk: Talk, text: string): Outcome | undefined {
  const { db, listener } = talk;
  const { now, language } = listener.basis;
  const aside = asideIn(text, (part) => readFor(listener, part));
  if (!aside) return;
  const { question, isWhole, about } = aside;
  const readings = [...(isWhole ? [question] : []), ...about.map((one) => together(one, question, now, language))];
  for (const reading of readings) {
    const outcome = outcomeOf(talk, understand(db, listener, reading));
    const { answer } = outcome;
    if (answer && !outcome.choose && !answer.action && !answer.isAsking) return outcome;
  }
}

const longestReply = 7;

/** "یکی ۱۴۰ میلیون" */
const ofThatOne = /^\s*(?:یکی|یه دونه|دونه|دانه|گرمی|کلا|جمعا|همش|همه‌اش|سرجمع)/u;

/** "بابت چه بود؟" was asked, and "کلاس خیاطی" says it, which means nothing by itself. */
function replied(talk: Talk, reading: Sentence): Outcome | undefined {
  const { db, listener } = talk;
  const { now, language } = listener.basis;
  if (reading.words.length > longestReply || isAskedIn(reading.text)) return;
  const last = lastMeaning(talk);
  if (!last) return;
  // "بودجه بذار" lacks both what for and how much.
  const { amounts, counts, pieces, unknown } = last.reading;
  const isOpen = amounts.length + counts.length + pieces.length + unknown.length === 0;
  if (!isOpen && isFurtherThing(reading)) return;
  if (!last.turn.choose && !understand(db, listener, last.reading).answer?.isAsking) return;
  if (!isOpen && !ofThatOne.test(reading.text) && understand(db, listener, reading).answer?.action) return;
  const outcome = outcomeOf(talk, understand(db, listener, together(last.reading, reading, now, language)));
  // Debts have a form of their own, to which the answer leads.
  const isForm = outcome.answer?.links?.some(({ route }) => route.includes('?')) && !outcome.answer.isAsking;
  // "برنامه‌ی این ماه" after "یک تراکنش را حذف کن" deletes nothing.
  const isOther = outcome.intent === 'deed' && isAnswered(outcomeOf(talk, understand(db, listener, reading)));
  if (isOther || !(outcome.answer?.action ?? isForm)) return;
  return { ...outcome, said: [...last.turn.before, last.turn.question] };
}

/** The time of which one spoke, as it was said. */
function timeSaid({ listener, turns }: Talk): string {
  const [turn] = turns;
  const said = turn ? [...turn.before, turn.question].map((text) => readFor(listener, text)) : [];
  const reading = said.findLast(({ times }) => times.length === 1);
  const [time] = reading?.times ?? [];
  return reading && time ? reading.text.slice(reading.words[time.from]!.from, reading.words[time.to - 1]!.to) : '';
}

export function route(talk: Talk, text: string): Outcome {
  const grown = talk.turns.length > 0 ? grownSince(talk, text) : undefined;
  if (grown) return grown;
  const owned = ownedIn(talk, text);
  // "بدهی‌اش را از حساب خرج خانه دادم، سه میلیون" asks for the worth of no home.
  const told = owned?.isSure && !owned.answer.action && !/[؟?]/.test(text) ? usualRoute(talk, text) : undefined;
  if (told && (told.answer?.action || leadsToForm(told))) return told;
  const usual = owned?.isSure ? undefined : usualRoute(talk, text);
  if (!owned || (usual && isAnswered(usual))) return usual!;
  const { replaces, ...found } = owned;
  const { sources = [] } = owned.answer;
  return { ...found, sources, layer: layers.intent, reason: 'matched', ...(replaces && { replaces }) };
}

function usualRoute(talk: Talk, typed: string): Outcome {
  const { db, listener } = talk;
  const read = (part: string) => readFor(listener, part);
  const text = withPerson(askedIn(withoutOpinion(typed, read), read), read);
  const { now, language } = listener.basis;
  // What comes before a semicolon or a blank line only leads up to the question, unless it told the figure.
  const last =
    text
      .split(/[؛;—]|\n\n/)
      .at(-1)!
      .trim() || text;
  const isFigured = ({ amounts, counts }: Sentence) => amounts.length + counts.length > 0;
  const isTold =
    last !== text && !isAskedIn(text) && !isFigured(readFor(listener, last)) && isFigured(readFor(listener, text));
  // "دیروز رفتیم سینما؛ بلیت‌ها ۷۲۰ و تنقلات ۳۱۰ شد": the day and the cinema belong to both.
  const isOfAll = last !== text && !isAskedIn(text) && apart(readFor(listener, last)) !== undefined;
  const end = isTold || isOfAll ? text : last;
  const asked = talk.turns.length > 0 ? withCarried(talk, inFull(end, timeSaid(talk))) : end;
  const reading = readFor(listener, asked);
  const more = ofOtherThing(talk, reading) ?? moreOfThing(talk, reading);
  if (more) return more;
  const reply = replied(talk, reading);
  if (reply) return reply;
  const again = isOnceMore(reading) ? lastMeaning(talk) : undefined;
  const another = again && outcomeOf(talk, understand(db, listener, together(again.reading, reading, now, language)));
  if (another?.answer?.action) return { ...another, said: [...again!.turn.before, again!.turn.question] };
  const further = correctionIn(reading, (part) => readFor(listener, part), lastMeaning(talk)?.reading) ?? reading;
  const isAdjusting = !goesOn(further);
  const earlier = !isAdjusting || mayAdjust(further) ? lastMeaning(talk) : undefined;
  if (earlier) {
    const both = understand(db, listener, together(earlier.reading, further, now, language));
    const outcome = outcomeOf(talk, both);
    const isForm = outcome.answer?.action !== undefined || leadsToForm(outcome);
    const isProposed = isForm && !isOnlyAsked(reading);
    const isOther = both.key === 'deed' && isAnswered(outcomeOf(talk, understand(db, listener, reading)));
    if (isAnswered(outcome) && !isOther && (isProposed || (!isAdjusting && !isForm))) {
      const isCorrection = outcome.answer?.action && earlier.turn.layer !== layers.choices;
      return {
        ...outcome,
        said: [...earlier.turn.before, earlier.turn.question],
        ...(isCorrection && { replaces: earlier.turn.id }),
      };
    }
  }
  const written = writtenAfterAsking(talk, reading);
  if (written) return written;
  const same = isUnnamed(reading) ? ofTheSame(talk, reading) : undefined;
  if (same) return same;
  // "چک مدرسه بیست و هشتمه، دو روز قبلش بهم بگو": who wants something done tells around it what it is about.
  const isNote = reading.heard.some(({ marks }) => marks.includes('note'));
  const settled = isNote ? undefined : understandOnly(db, listener, reading, 'settled', {});
  if (settled) return outcomeOf(talk, settled);
  const isWish = isWanted(reading) || isCapped(reading) || savingUpIn(reading, now) !== undefined;
  const wanted = isWish ? outcomeOf(talk, understand(db, listener, reading)) : undefined;
  if (wanted?.answer?.action ?? (wanted?.intent === 'deed' && isAnswered(wanted))) return wanted;
  const several = firstOfSeveral(talk, reading);
  if (several) return several;
  // "چکی به مبلغ هفت میلیون دریافت کردم؛ سررسید ۲۰ بهمن"
  const joined = last !== text && !isAskedIn(text) ? text.replace(/[؛;—]|\n\n/g, '،') : undefined;
  const wholly =
    joined === undefined ? undefined : outcomeOf(talk, understand(db, listener, withRideOrShow(joined, joined)));
  if (wholly?.answer?.action) return wholly;
  const whole = outcomeOf(talk, understand(db, listener, reading));
  // "در کشو ۹۰۰ شمردم، چطور درستش کنم": what was counted is no expense.
  if (whole.intent === 'deed' && isAnswered(whole) && mendsBalance(reading)) return whole;
  const told = toldIn(text, (part) => readFor(listener, part));
  if (told && told !== asked) {
    const outcome = outcomeOf(talk, understand(db, listener, told));
    const isForm = leadsToForm(outcome) && !leadsToForm(whole);
    // "از کارت گرفتم و گذاشتم توی کیف" leaves nothing to be asked.
    const isOpen = outcome.choose !== undefined && !whole.answer?.action;
    if (outcome.answer?.action || isOpen || isForm) return outcome;
  }
  const beside = leadsToForm(whole) ? undefined : besideChatter(talk, text);
  if (beside) return beside;
  const hasty = whole.choose ? undefined : toldIn(text, (part) => readFor(listener, part), true);
  const rest = hasty === undefined ? undefined : outcomeOf(talk, understand(db, listener, hasty));
  // "اشتباهی ۲۰۰ بیشتر کشیده بود، برگردوند": a part of what was told mends no record.
  if (rest && rest.intent !== 'deed' && (rest.answer?.action || (leadsToForm(rest) && !leadsToForm(whole))))
    return rest;
  if (isAnswered(whole) && pointsBack(reading) && !whole.answer?.action && whole.intent !== 'deed') {
    const { answer: _, choose: __, ...unsure } = whole.understood!;
    return outcomeOf(talk, unsure);
  }
  if (whole.choose && !whole.answer) return denied(talk, text) ?? whole;
  if (isAnswered(whole)) return whole;
  const parts = partsOf(asked);
  if (parts.length > 0 && parts.length <= mostParts && parts[0] !== asked) {
    const outcomes = parts.map((part) => outcomeOf(talk, understandPart(talk, part, reading)));
    // Half an answer would pass for a whole one, and a conversation has room for one proposal at a time.
    const answers = outcomes.filter((outcome) => outcome.answer && !outcome.choose);
    const proposals = answers.filter(({ answer }) => answer!.action).length;
    // "دلار از ۱۶۰ رد شد؟" tells nothing without its question mark, either.
    const isAskedLast = /[؟?]\s*$/.test(asked) && outcomes.at(-1)?.answer?.action !== undefined;
    // "چی باید بدیم؟ قسط و چک و اجاره همه رو با هم بگو": all of them stand in the first answer.
    const isListed = outcomes[0]!.intent === 'dues' && /[؟?].*(?:همه\s?(?:رو|را)|همشو|با هم)/u.test(asked);
    if (isListed && outcomes[0]!.answer) return outcomes[0]!;
    if (answers.length === parts.length && proposals < 2 && !isAskedLast) return inOne(answers);
  }
  return pared(talk, text) ?? denied(talk, text) ?? ofTheSame(talk, reading) ?? whole;
}

/** What was only asked about is to be written down now. */
function writtenAfterAsking(talk: Talk, reading: Sentence): Outcome | undefined {
  const { db, listener } = talk;
  const last = lastMeaning(talk);
  const isProposed = tools[intentsOf(db).intents.get(last?.turn.intent ?? '')?.tool ?? '']?.drafts === true;
  const written = last && !isProposed ? writtenNow(last.reading, reading) : undefined;
  const outcome = written && outcomeOf(talk, understand(db, listener, written.said));
  return outcome?.answer?.action ? { ...outcome, said: [written!.name] } : undefined;
}

/** "مگه ندادیم؟", "خانمم میگه ندادیم", "داده یا باید زنگ بزنم": the same asked plainly. */
function denied(talk: Talk, text: string): Outcome | undefined {
  const inner = reportedIn(text);
  for (const plain of [text, inner, withoutChoice(text)]) {
    if (!plain) continue;
    const turned = affirmed(plain);
    for (const said of [turned, plain === text ? undefined : plain]) {
      if (!said) continue;
      const outcome = outcomeOf(talk, understand(talk.db, talk.listener, said));
      const isPlain = outcome.answer && !outcome.choose && !outcome.answer.action && !outcome.answer.isAsking;
      const found = isPlain ? outcome : (pared(talk, said) ?? besideChatter(talk, said));
      if (!found?.answer) continue;
      return said === turned ? { ...found, answer: { ...found.answer, text: answeredToNo(found.answer.text) } } : found;
    }
  }
}

/** What was asked, without the explanations around it. */
function pared(talk: Talk, text: string): Outcome | undefined {
  for (const said of paredOf(text, (part) => readFor(talk.listener, part))) {
    const outcome = plainly(talk, said);
    if (outcome) return outcome;
  }
}

/** What was written down already is changed, and only in what was named now. */
function corrected(
  { db, listener }: Pick<Talk, 'db' | 'listener'>,
  outcome: Outcome,
  { turn, reading }: { readonly turn: Turn; readonly reading: Sentence },
  { id }: Saved,
): Outcome {
  const before = understand(db, listener, reading).answer?.action?.payload ?? {};
  const { action } = outcome.answer!;
  const isOther = ([name, value]: readonly [string, unknown]) => name !== 'kind' && value !== before[name];
  const payload = { id, ...Object.fromEntries(Object.entries(action!.payload).filter(isOther)) };
  const isTransaction = action!.type === 'create_transaction';
  const { said = [...turn.before, turn.question] } = outcome;
  if (!isTransaction) return { ...outcome, said };
  return {
    ...outcome,
    said,
    answer: { ...outcome.answer!, action: { ...action!, type: 'edit_transaction', payload } },
  };
}

/** "نه ۳۰۰ بود" replaces what was only proposed, and changes what was written down since. */
export function afterSaving(talk: Pick<Talk, 'db' | 'listener' | 'turns' | 'saved'>, outcome: Outcome): Outcome {
  const { replaces, ...anew } = outcome;
  const last = talk.turns.find(({ id }) => id === replaces);
  // "از ملی بود، نه از صادرات": a change that nobody confirmed was one of what had been written down before.
  const isOfSame = ({ id, question }: Turn) => id === replaces || last?.before.includes(question);
  const turn = talk.turns.find((one) => isOfSame(one) && talk.saved.some(({ turnId }) => turnId === one.id));
  const written = talk.saved.find(({ turnId }) => turnId === turn?.id);
  if (!written || !turn || !outcome.answer?.action) return outcome;
  return corrected(talk, anew, { turn, reading: readFor(talk.listener, turn.question) }, written);
}

export function inOne(outcomes: readonly Outcome[]): Outcome {
  const [first] = outcomes;
  if (outcomes.length === 1) return first!;
  const answers = outcomes.map(({ answer }) => answer!);
  const all = <T>(of: (answer: Answer) => readonly T[] | undefined) => answers.flatMap((answer) => of(answer) ?? []);
  const action = answers.find((answer) => answer.action)?.action;
  return {
    ...first!,
    answer: {
      text: [...new Set(answers.map(({ text }) => text))].join('\n\n'),
      visuals: all(({ visuals }) => visuals),
      // Both may lead to the same page.
      links: [...new Map(all(({ links }) => links).map((link) => [link.route, link])).values()],
      about: all(({ about }) => about),
      ...(action && { action }),
    },
    sources: [...new Set(outcomes.flatMap(({ sources }) => sources ?? []))],
  };
}
