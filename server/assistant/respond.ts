// What a sentence gets. The chat, the office's test of a sentence, its evaluation and the demo all ask here; nothing is written.

import { equal } from '#core/model/equal.ts';
import { nearestIn } from './answers/nearest.ts';
import { percentIn } from './answers/supposed.ts';
import { plainlyAsked } from './answers/unknowable.ts';
import { covers } from './asked-beside.ts';
import { type HeldKind, kindsSaid } from './books/held.ts';
import { isPayer, machine, speaksOfMeToo } from './conditions.ts';
import { chosenBy, correctedBy, heardOfCard, nextPutRight } from './corrections.ts';
import { type Heard, hear } from './ear/hear.ts';
import { inPersian } from './ear/latin.ts';
import { hasSlot, type Mark, type Meant, markOf, naming } from './form.ts';
import { forms } from './forms.ts';
import { gateOf } from './gate.ts';
import { isCard, type Likely, ofAll, understand } from './going-on.ts';
import { knownAnswer } from './knowledge.ts';
import { noteAbout } from './notes.ts';
import { offeredIn } from './offered.ts';
import { intentsOf } from './office.ts';
import { allAsked, allTold } from './passed-over.ts';
import { ofRecord, placed, referredTo } from './referring.ts';
import { read, refersBack, speaksOfAll, unitAsked } from './referring-words.ts';
import { replaced } from './replaced.ts';
import { type Outcome, ofNothing, reply, type Talk, type Tried } from './reply.ts';
import { isBank, namesNothing, Slots, saysOwnAccount } from './slots/slots.ts';
import { switchOf } from './switches.ts';
import { heardAs, marksOf } from './taught.ts';
import { asksSomething, saysOwnWage, speaksOfBoth, tellingWords, warning, withoutSpokenTo } from './telling.ts';
import { toldApart } from './told/apart.ts';
import { cameBack } from './told/came-back.ts';
import { asWorded } from './told/direction.ts';
import { heldAgainst } from './told/marks.ts';
import { partOfLast } from './told/part-of-last.ts';
import { layers } from './turns.ts';
import { askedOn, together, withoutRemark } from './two-in-one.ts';

const nothing = { readings: [], layer: layers.choices, intent: null, excluded: [] } as const;

function fromOffice({ db, listener: { basis } }: Talk, text: string, source: 'staff' | 'guide'): Outcome | undefined {
  const known = switchOf(db, 'assistant.layer.curated') && knownAnswer(db, text, basis.language, source);
  if (!known) return;
  return { ...nothing, answer: { text: known.answer }, layer: layers.knowledge, reason: 'matched', intent: known.id };
}

/** What the person once asked to be remembered, where it speaks of the same. */
function fromNotes({ db, person, listener }: Talk, text: string): Outcome | undefined {
  const note = noteAbout(db, person.id, text);
  if (!note || gateOf(db, 'remember', text, new Slots(listener, [])) === false) return;
  const said = listener.basis.t(
    `این را گفته بودی یادم بماند: «${note}»`,
    `You asked me to remember: “${note}”`,
    `طلبت مني أن أتذكر: «${note}»`,
  );
  return { ...nothing, answer: { text: said }, layer: layers.intent, reason: 'matched', intent: 'remember' };
}

const ofKinds: Partial<Record<HeldKind, RegExp>> = { cheque: /^cheques?\./, plan: /^loans?\./ };

const ofPeople = /^(?:owed|owing|person|t\.(?:lent|borrowed|paid_back|got_back)$)/;
const ofNoPerson = /^(?:budget|loan|goal|balance)\./;
const surelyHeard = 0.9;
const moves =
  /(?<!\p{L})(?:(?:ریخت|گذاشت|برداشت|گرفت)(?:م|یم|ی|ه)?|واریز|put|move|transfer|take|took|withdr[ae]w|[أينت]?(?:حو?ل|سحب|حط)\p{L}*)(?!\p{L})/iu;

/** What some questions say by plain words, whatever else they sound like. */
function asAsked({ listener, last }: Talk, text: string, heard: Heard): Heard {
  const { forms: all, marksFor } = heard;
  const first = all[0]!;
  const surely = (form: string, of = marksFor): Heard => ({ ...heard, forms: [{ form, share: 1 }], marksFor: of });
  const plain = plainlyAsked(text, first.form, last?.meant.meant?.form);
  const uses = ['amount', ...(forms.get(plain ?? '')?.uses ?? [])];
  if (plain) return surely(plain, () => marksFor(plain).filter(({ slot }) => uses.includes(slot)));
  // "At what price will you warn me?"
  if (warning.test(text) && asksSomething(text) && !isCard(first.form) && first.form !== 'help')
    return surely('reminders.all', () => []);
  // "The landlord wants 10% more rent, how much would that be?"
  const isSupposed = all.some(({ form, share }) => form === 'plan.if' && share > 1 - surelyHeard);
  if (isSupposed && percentIn(text) && !saysOwnWage(text)) return surely('plan.if');
  const isMoved = moves.test(text) && !isCard(first.form);
  const slots = new Slots(listener, []);
  const place = isMoved ? slots.accountIn(text) : undefined;
  // "When did we last put money into the savings?" is asked of a transfer.
  const isLast = isMoved && /^(?:thing\.(?:when|last)|goal\.put)$/.test(first.form) && (place || machine.test(text));
  if (isLast && marksFor(first.form).every(({ said }) => place?.includes(said)))
    return surely('moved.sum', () => markOf('to', place));
  // "Who puts more into the house account, Amir or I?"
  if (place && speaksOfMeToo(listener, text, 'moved.sum')) return surely('moved.sum');
  // "Is my income bigger than my expenses this year?" is answered by both; without a time it is asked of all months.
  const isCompared = covers.test(text) || read(text).has('more', 'fewer', 'most', 'least');
  const times = marksFor('saved.sum');
  const isOfTime = times.length === 1 ? hasSlot(times, 'when') : times.length === 0 && !isCompared;
  const ofBoth = isCompared ? /^(?:spent|earned|month|saved|plan)\.|\.covered$/ : /\.(?:sum|review)$/;
  if (ofBoth.test(first.form) && speaksOfBoth(text) && (isOfTime || (isCompared && unitAsked(text) === 'months')))
    return surely('saved.sum');
  // "The studio keeps the photos, how much is left?" is asked of no budget where only a person is called so.
  const isPerson = (word: string) =>
    slots.named(word, 'person').length > 0 &&
    slots.named(word, 'account', 'plan', 'cheque', 'goal', 'category').length === 0;
  const isOfPerson =
    first.share < surelyHeard &&
    all.some(({ form, share }) => ofPeople.test(form) && share > 1 - surelyHeard) &&
    tellingWords(text).some(isPerson);
  // "How much is due without the cheques?" is asked of all but these.
  const without = marksFor(first.form).find(({ slot, said }) => slot === 'without' && namesNothing(said));
  const leftOut = without ? kindsSaid(without.said) : [];
  const isMeant = ({ form }: (typeof all)[number]) =>
    !(isOfPerson && ofNoPerson.test(form)) && !leftOut.some((kind) => ofKinds[kind]?.test(form));
  return { ...heard, forms: all.filter(isMeant) };
}

const topicOf = (form: string) =>
  ofPeople.test(form) ? 'people' : /^(?:price|asset)\./.test(form) ? 'owned' : forms.get(form)?.group;

/** "چقد سود کرده؟", right after the flat, is about the flat, though it could be asked by itself. */
function stillOf({ last, open }: Talk, { form, marks }: Meant): readonly Mark[] {
  // Whichever of several was meant, it was of the same: "current value please", after "the total gold".
  const before = open?.find((one) => topicOf(one.form) === topicOf(form)) ?? last?.meant.meant ?? open?.[0];
  const isName = ({ slot, said }: Mark) =>
    naming.includes(slot) && (!namesNothing(said) || saysOwnAccount(said) || (slot === 'account' && isBank(said)));
  // "۴۷ تومن ریختن", after Amir's wages
  const isEarned = form === 't.income' && before?.form.startsWith('earned.') === true;
  const isAlike = before && (form.startsWith('thing.') || isEarned || topicOf(before.form) === topicOf(form));
  // "۳ تومن دیگه‌شو آورد" is of who owes it.
  const isOfBefore = !isCard(form) || isEarned || form.endsWith('_back');
  if (!isAlike || !isOfBefore || ofAll.test(form) || marks.some(isName)) return marks;
  const { uses } = forms.get(form)!;
  return [...before.marks.filter(({ slot }) => naming.includes(slot) && uses.includes(slot)), ...marks];
}

/** "چند بارش من بودم", of the restaurant: who paid takes no other's place. */
function withThing({ listener }: Talk, text: string, { form, marks }: Meant, last: Meant | undefined): readonly Mark[] {
  const [payers, others] = [true, false].map((is) => marks.filter((mark) => isPayer(listener, mark) === is));
  const isOfPayer = payers!.length > 0 && !hasSlot(others!, 'what2', ...naming);
  const things = (last?.marks ?? []).filter(({ slot }) => slot === 'what');
  return form.startsWith('spent.') && isOfPayer && !speaksOfAll(text)
    ? [...things.filter((mark) => !marks.includes(mark)), ...marks]
    : marks;
}

/** Among which the person could choose already, the books rule none out. */
const asOffered = ({ open = [] }: Talk, all: readonly Meant[]): readonly (Meant & Partial<Likely>)[] =>
  open.length > 0 ? all.map((one) => ({ ...one, share: 1 / all.length, isOffered: true })) : all;

/** What says by its words alone to what it belongs: the card that waits, what was just told, or two things at once. */
function plainlySaid(talk: Talk, text: string): Outcome | undefined {
  const next = talk.last?.meant?.next;
  if (next?.text === text) return reply(talk, text, [next.meant]);
  const chosen = chosenBy(text, talk);
  if (chosen) return reply(talk, text, [chosen], true);
  const part = partOfLast(text, talk) ?? nextPutRight(text, talk);
  if (part) return { ...reply(talk, text, [part.meant], true), ...('next' in part && { next: part.next }) };
  const back = cameBack(text, talk);
  if (back) return reply({ ...talk, last: back.last }, text, [back.meant], true);
  const corrected = correctedBy(text, talk);
  if (corrected) return reply(talk, text, asOffered(talk, corrected));
  const referred = referredTo(text, talk.told ?? [], new Slots(talk.listener, []));
  // "Is there money for it?" is no question of its account, nor of its day.
  const [heard] = hear(text, talk.last?.meant.meant?.form).forms;
  const isCovered =
    heard!.form.endsWith('.covered') && heard!.share > surelyHeard && /\.(?:when|account)$/.test(referred?.form ?? '');
  if (referred && !isCovered) return reply(talk, text, [{ ...referred, isAgain: true }]);
  const apart = toldApart(text);
  if (apart) return { ...respond(talk, apart.first), next: apart.next };
  return afterEachOther(talk, text);
}

/** Two questions, of which the second goes on with the first. */
function afterEachOther(talk: Talk, text: string): Outcome | undefined {
  const [one, other] = askedOn(text, new Slots(talk.listener, [])) ?? [];
  if (!one || !other) return;
  const first = respond(talk, one);
  // "سلام خوبی؟ …"
  if (first.meant?.form === 'talk') return respond(talk, other);
  if (!first.meant || !first.answer?.facts || first.answer.action) return;
  const { meant, answer } = first;
  const told = { ...meant, facts: answer.facts! };
  const last = { id: '', meant: { meant, facts: told.facts } };
  const second = respond({ ...talk, last, told: [told, ...(talk.told ?? [])] }, other);
  const isSame = equal(second.answer?.facts, answer.facts) && !second.answer?.isReckoned;
  return isSame ? undefined : together(first, second);
}

interface Before {
  /** What the office or the app says for a sentence. */
  readonly given: readonly Mark[];
  readonly spoken: Meant | undefined;
  readonly goesOn: boolean;
  /** The app's own question: no word of it was passed over. */
  readonly isOffered: boolean;
}

/** First all that is said now, also what the ear passed over; then what is still spoken of. */
function withAllMarks(talk: Talk, text: string, { joined, ...likely }: Likely, before: Before): Likely {
  const { listener, told = [] } = talk;
  const slots = new Slots(listener, []);
  const { form } = likely;
  const said = replaced(before.given, isCard(form) ? likely.marks : placed(text, likely.marks, told));
  const all = before.isOffered
    ? said
    : isCard(form)
      ? allTold(listener, text, { form, marks: said })
      : allAsked(listener, text, { form, marks: said }, joined !== undefined);
  const marks = joined ? withThing(talk, text, { form, marks: joined(all) }, before.spoken) : all;
  // "بعدیش" is another one.
  const isOfSame = (before.goesOn || refersBack(text)) && !read(text).has('before', 'after', 'others');
  const one = { ...likely, marks, ...ofRecord({ ...likely, marks }, told, isOfSame) };
  if (before.isOffered) return one;
  return { ...one, marks: heldAgainst({ text, form: one.form, slots, last: before.spoken }, stillOf(talk, one)) };
}

/** Nothing is recorded of what was named. */
const isDenied = ({ answer }: Partial<Tried>): boolean =>
  answer !== undefined && (answer.stranger !== undefined || (answer.facts?.count === 0 && !answer.facts.rials));

/** The same of what the books hold under other words, or in the other direction. */
function readOtherwise({ listener }: Talk, text: string, meant: Meant): Meant | undefined {
  const nearest = nearestIn(listener, text, meant);
  // What Samer did not pay somebody else may have paid.
  const isLost = ({ slot, said }: Mark) =>
    slot === 'who' &&
    new Slots(listener, []).named(said, 'account').length > 0 &&
    !nearest!.marks.some((one) => one.said.includes(said) && (one.slot === 'who' || one.said !== said));
  return nearest && !meant.marks.some(isLost) ? nearest : undefined;
}

/** What finds records is what was meant. */
function foundBy(talk: Talk, text: string, meant: readonly Likely[]): Omit<Outcome, 'heard'> {
  const first = reply(talk, text, meant);
  const told = first.meant ? [first as Tried] : first.readings;
  if (!told.some(isDenied)) return first;
  const readings = meant.flatMap((one): readonly Likely[] => {
    const held = told.find((other) => other.meant.form === one.form);
    if (!held || !isDenied(held)) return held ? [one] : [];
    const other = readOtherwise(talk, text, one);
    const { answer } = other ? reply(talk, text, [other], true) : held;
    return answer?.facts && !isDenied({ answer })
      ? [{ ...one, ...other }]
      : held.answer.stranger === undefined
        ? [one]
        : [];
  });
  const isFound = readings.some((one) => !meant.includes(one)) || (readings.length === 1 && told.length > 1);
  return isFound ? reply(talk, text, readings, readings.length === 1) : first;
}

/** What a sentence gets, said by itself or after another. Nothing is written down. */
export function respond(talk: Talk, typed: string): Outcome {
  const said = withoutSpokenTo(inPersian(typed, talk.listener.names.spelling));
  const text = withoutRemark(talk, said);
  const found = answerTo(talk, typed, text);
  if (!isDenied(found)) return found;
  // What was cut out may name something that only the whole explains; or only the last clause asks.
  const others = [said, text.split(/[،,.!؟?]\s+/u).at(-1)!].filter((one) => one !== text && asksSomething(one));
  const again = others.map((one) => answerTo(talk, typed, one));
  return again.find((other) => other.answer?.facts && !isDenied(other)) ?? found;
}

function answerTo(talk: Talk, typed: string, text: string): Outcome {
  const offered = offeredIn(typed);
  const known = fromOffice(talk, text, 'staff') ?? (offered ? undefined : plainlySaid(talk, text));
  if (known) return known;
  const asked = offered?.asked ?? text;
  const { db, open = [] } = talk;
  // Who asks on while a card may still be one of several speaks of what they have in common.
  const waiting = open[0] && isCard(open[0].form) ? open.find(({ marks }) => marks.length > 0) : undefined;
  const last = waiting ? { meant: { meant: waiting, facts: {}, readings: open } } : talk.last;
  const plain = hear(asked, last?.meant?.meant?.form);
  const ofCard = offered ? undefined : heardOfCard(asked, talk, plain);
  if (ofCard) return { ...reply(talk, text, asOffered(talk, ofCard)), heard: plain };
  const { intents, taught } = intentsOf(db);
  // What the office teaches holds there, too: so its evaluation shows which words lead astray.
  const intent = taught.of(text, plain) ?? (offered && intents.get(offered.key));
  // A closed intent is not answered by the next best.
  if (offered && !intent) return { ...nothing, reason: 'switched_off' };
  const heard = intent ? heardAs(plain, intent) : asAsked(talk, asked, asWorded(asked, plain));
  const given = [...markOf('what', offered?.name), ...(intent ? marksOf(intent) : [])];
  const before = { given, spoken: last?.meant?.meant, goesOn: heard.goesOn, isOffered: offered !== undefined };
  const meant = understand(asked, heard, last).map((one) => withAllMarks(talk, asked, one, before));
  const found = { ...foundBy(talk, text, meant), heard: plain };
  // An answer that claims nothing is none.
  const isKnown = meant.length > 0 && !(ofNothing.has(found.meant?.form ?? '') && !found.answer?.facts);
  if (isKnown) return found;
  const other = fromNotes(talk, text) ?? fromOffice(talk, text, 'guide');
  return { ...found, layer: layers.choices, reason: 'no_route', intent: null, ...other };
}
