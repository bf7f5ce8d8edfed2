// What a sentence gets. The chat, the office's test of a sentence, its evaluation and the demo all ask here; nothing is written.
import { equal } from '#core/model/equal.ts';
import type { Person } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { correctedBy } from './corrections.ts';
import { sureOf } from './decide.ts';
import { type Heard, hear } from './ear/hear.ts';
import { inPersian } from './ear/latin.ts';
import type { Answer, Asked, Mark, Meant } from './form.ts';
import { forms } from './forms.ts';
import { type Exclusion, gateOf } from './gate.ts';
import { isCard, type Likely, naming, replaced, understand } from './going-on.ts';
import { isOwn } from './intents.ts';
import { knownAnswer } from './knowledge.ts';
import type { Listener } from './listener.ts';
import { noteAbout } from './notes.ts';
import { offeredIn } from './offered.ts';
import { intentsOf } from './office.ts';
import { Slots, Unclear } from './slots/slots.ts';
import { switchOf } from './switches.ts';
import { heardAs, marksOf } from './taught.ts';
import { layers, type Reason, type Turn } from './turns.ts';

/** What came of one thing that a sentence may mean. */
export interface Tried {
  readonly meant: Meant;
  readonly answer: Answer;
}

export interface Outcome extends Partial<Tried> {
  /** Offered instead of an answer. */
  readonly readings: readonly Tried[];
  readonly layer: number;
  readonly reason: Reason;
  /** The key of the intent, or the id of what the office wrote. */
  readonly intent: string | null;
  /** What kept an intent from answering. */
  readonly excluded: readonly Exclusion[];
  readonly heard?: Heard;
}

export interface Talk {
  readonly db: Database;
  readonly person: Person;
  readonly listener: Listener;
  readonly last?: Turn | undefined;
  /** Among which the person may still choose. */
  readonly open?: readonly Meant[] | undefined;
}

/** Asked on the page of a record without naming another, it is about that one. */
function withPage(listener: Listener, { form, marks }: Meant): readonly Mark[] {
  const { label, entityId } = listener.page;
  const isOfPage = entityId !== '' && label !== '' && forms.get(form)?.uses.includes('what') === true;
  const isNamed = new Slots(listener, marks).naming(...naming).length > 0;
  return isOfPage && !isNamed ? replaced(marks, [{ slot: 'what', said: label }]) : marks;
}

function askedBack({ basis: { t } }: Listener, { said, ask }: Unclear): Answer {
  const text = ask.options
    ? t('منظورت کدام است؟', 'Which one do you mean?', 'أيّها تقصد؟')
    : t(
        `«${said}» را نفهمیدم؛ جور دیگری بگو.`,
        `I did not understand “${said}”. Say it otherwise.`,
        `لم أفهم «${said}». قله بطريقة أخرى.`,
      );
  return { text, ask };
}

/** What the function of a form says, whoever wants to know. */
export function tellAs(
  { basis, page, story }: Listener,
  form: string,
  slots: Slots,
  {
    text = '',
    last,
    among = [],
    pass,
  }: Partial<Pick<Asked, 'text' | 'last' | 'among'>> & { readonly pass?: Pass } = {},
): Answer {
  const answerAs = (other: string, marks?: readonly Mark[]): Answer => {
    const asked = { form: other, slots: marks ? slots.with(marks) : slots };
    pass?.(other, asked.slots);
    return forms.get(other)!.tell({ ...{ basis, page, story, last, text, among, answerAs }, ...asked });
  };
  return answerAs(form);
}

/** The office closed it. */
class Closed extends Error {
  readonly why: Exclusion | undefined;
  constructor(key: string, why?: Exclusion) {
    super(key);
    this.why = why;
  }
}

/** Throws where a form may not answer, be it for another one. */
type Pass = (form: string, slots: Slots) => void;

/** All answers to people come from here, and pass the gate. */
function give({ db, listener, last }: Talk, text: string, meant: Meant): Answer | Exclusion | undefined {
  if (!forms.has(meant.form)) return;
  const slots = new Slots(listener, withPage(listener, meant));
  const pass: Pass = (form, of) => {
    const { key } = forms.get(form)!;
    const gate = gateOf(db, key, text, of);
    if (gate !== true) throw new Closed(key, gate || undefined);
  };
  const kept = last?.meant;
  const { among = [] } = meant;
  const turn = last && { turnId: last.id, ...(last.isSaved && { isSaved: last.isSaved }) };
  const before = kept?.meant && { ...kept.meant, facts: kept.facts, ask: kept.ask, ...turn! };
  try {
    return tellAs(listener, meant.form, slots, { text, last: before, among, pass });
  } catch (error) {
    if (error instanceof Unclear) return askedBack(listener, error);
    if (error instanceof Closed) return error.why;
    throw error;
  }
}

/** "ماه قبلش" is kept as the month that it is: the next such question goes on from there. */
function settled({ listener, last }: Talk, meant: Meant, isAgain = false): Meant {
  const before = last?.meant.meant?.marks ?? [];
  return { ...meant, marks: new Slots(listener, meant.marks).settled(before, isAgain) };
}

/**
 * What is surely meant is answered; of several things that it may mean the person chooses, unless all come to the same.
 * @param isChosen the person has said already which one it is
 */
export function reply(
  talk: Talk,
  text: string,
  all: readonly (Meant & Partial<Likely>)[],
  isChosen = false,
): Omit<Outcome, 'heard'> {
  const attempt = ({ share = 1, isAgain, ...one }: (typeof all)[number]) => {
    const meant = settled(talk, one, isAgain);
    return { meant, share, answer: give(talk, text, meant) };
  };
  const tried = all.map(attempt);
  const excluded = tried.flatMap(({ answer }) => (answer && 'forbidden' in answer ? answer : []));
  const answered = ({ answer, ...one }: (typeof tried)[number]) =>
    answer && 'text' in answer ? [{ ...one, answer }] : [];
  const possible = tried.flatMap(answered);
  // Of two directions the one for which the books speak; where only the other was heard, it is asked.
  const isLikely = ({ answer }: Tried) =>
    answer.isEither || possible.every(({ meant }) => meant.form !== answer.rather);
  // Nobody has to choose between an answer and "X is not recorded".
  const claims = ({ answer: { facts, ask, action } }: Tried) => Boolean(facts || ask || action);
  const unopposed = possible.filter(isLikely);
  const founded = unopposed.filter(({ answer }) => !answer.isUnfounded);
  const likely = founded.length > 0 ? founded : unopposed;
  const open = isChosen ? possible : sureOf(likely.some(claims) ? likely.filter(claims) : likely);
  const [first, ...others] = open;
  const rather = isChosen ? undefined : first?.answer.rather;
  const isHeard = others.some(({ meant }) => meant.form === rather);
  const turned =
    rather && !isHeard
      ? answered(
          attempt({
            ...first!.meant,
            ...(first!.answer.ratherMarks && { marks: first!.answer.ratherMarks }),
            form: rather,
          }),
        )
      : [];
  // Whatever is closed is not replaced by what came next.
  const isFirst = first !== undefined && tried[0]!.answer !== undefined && !('forbidden' in tried[0]!.answer);
  const isSameAs = (answer: Answer) => {
    const { facts, action } = answer;
    const claims = facts !== undefined && equal([facts, action], [first?.answer.facts, first?.answer.action]);
    return claims || equal(answer, first?.answer);
  };
  if (isFirst && turned.length === 0 && others.every(({ answer }) => isSameAs(answer))) {
    const intent = forms.get(first.meant.form)!.key;
    const layer = isOwn(intent) ? layers.intent : layers.tool;
    return { ...first, readings: [], layer, reason: 'matched', intent, excluded };
  }
  const isRepeated = ({ answer }: Tried, at: number) =>
    open.slice(0, at).some((one) => equal([one.answer.facts, one.answer.action], [answer.facts, answer.action]));
  const distinct = open.filter((one, at) => !one.answer.facts || !isRepeated(one, at));
  const isClosed = possible.length < tried.filter(({ meant }) => forms.has(meant.form)).length;
  const reason = isClosed ? 'switched_off' : open.length > 0 ? 'slots_declined' : 'no_route';
  return { readings: [...turned, ...distinct], layer: layers.choices, reason, intent: null, excluded };
}

function fromOffice({ db, listener: { basis } }: Talk, text: string, source: 'staff' | 'guide'): Outcome | undefined {
  const known = switchOf(db, 'assistant.layer.curated') && knownAnswer(db, text, basis.language, source);
  if (!known) return;
  const found = { layer: layers.knowledge, reason: 'matched', intent: known.id } as const;
  return { answer: { text: known.answer }, readings: [], excluded: [], ...found };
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
  const found = { layer: layers.intent, reason: 'matched', intent: 'remember' } as const;
  return { answer: { text: said }, readings: [], excluded: [], ...found };
}

const surelyHeard = 0.8;
const cuts = /[؟?،,]|\sو\s|\sand\s/gu;

/** "چقدر خرج کردم و قسط بعدیم کیه؟": two questions, where each by itself is surely one. */
function twoIn(text: string): readonly Meant[] | undefined {
  const whole = hear(text);
  // "بدون اجاره و قبض‌ها" leaves out both.
  if (whole.marksFor(whole.forms[0]!.form).filter(({ slot }) => slot === 'without').length > 1) return;
  for (const { 0: cut, index } of text.matchAll(cuts)) {
    const parts = [text.slice(0, index), text.slice(index + cut.length)].map((part) => part.trim());
    if (parts.some((part) => !part.includes(' '))) continue;
    const meant = parts.map((part) => {
      const { forms: heard, marksFor } = hear(part);
      const { form, share } = heard[0]!;
      return share > surelyHeard && !isCard(form) ? { form, marks: marksFor(form) } : undefined;
    });
    const [one, other] = meant;
    const groupOf = (of: Meant) => forms.get(of.form)?.group;
    if (one && other && groupOf(one) && groupOf(other) && groupOf(one) !== groupOf(other)) {
      // "دلار چنده و چندتا داریم؟"
      const isNamed = other.marks.some(({ slot }) => naming.includes(slot));
      const names = one.marks.filter(({ slot }) => !isNamed && forms.get(other.form)!.uses.includes(slot));
      return [one, { ...other, marks: replaced(names, other.marks) }];
    }
  }
}

function bothAnswered(talk: Talk, text: string): Outcome | undefined {
  const [first, second] = (twoIn(text) ?? []).map((meant) => reply(talk, text, [meant]));
  if (!first?.answer || !second?.answer || first.answer.ask || second.answer.ask) return;
  const { links = [] } = first.answer;
  const others = (second.answer.links ?? []).filter(({ route }) => !links.some((one) => one.route === route));
  const all = { text: `${first.answer.text}\n\n${second.answer.text}`, links: [...links, ...others] };
  return { ...second, answer: { ...first.answer, ...second.answer, ...all } };
}

/** The forms of what no book of the household tells. */
const ofNothing = new Set(['help', 'talk', 'world', 'other']);

/** A question without any name speaks of all, unless the ear only passed over the name. */
function withPassedOver({ listener }: Talk, text: string, { form, marks }: Meant): readonly Mark[] {
  // From which account dinner was paid says nothing of dinner.
  const isNamed = marks.some(({ slot }) => naming.includes(slot) && !(isCard(form) && slot === 'account'));
  // Of what was paid, too: "تعشينا برا ٩٠٠ ألف" was dinner.
  const isOfThings = (!isCard(form) || form === 't.expense') && forms.get(form)?.uses.includes('what') === true;
  const unheard = marks.reduce((rest, { said }) => rest.replace(said, ','), text);
  const thing = isOfThings && !isNamed ? listener.names.firstThing(unheard, isCard(form)) : undefined;
  const isPaid = /^t\./.test(form) && !marks.some(({ slot }) => slot === 'account');
  const account = isPaid ? new Slots(listener, []).accountIn(unheard) : undefined;
  return [
    ...marks,
    ...(thing ? [{ slot: 'what' as const, said: thing }] : []),
    ...(account ? [{ slot: 'account' as const, said: account }] : []),
  ];
}

const ofAll = /\.(?:all|most|least|over)$/;

/** "چقد سود کرده؟", right after the flat, is about the flat, though it could be asked by itself. */
function stillOf({ last }: Talk, { form, marks }: Meant): readonly Mark[] {
  const before = last?.meant.meant;
  const row = forms.get(form);
  const isSister = before && !isCard(form) && !ofAll.test(form) && forms.get(before.form)?.group === row?.group;
  if (!isSister || marks.some(({ slot }) => naming.includes(slot))) return marks;
  return [...before.marks.filter(({ slot }) => naming.includes(slot) && row!.uses.includes(slot)), ...marks];
}

/** What a sentence gets, said by itself or after another. Nothing is written down. */
export function respond(talk: Talk, typed: string): Outcome {
  const text = inPersian(typed);
  const known = fromOffice(talk, text, 'staff');
  if (known) return known;
  const { db, last } = talk;
  const next = last?.meant?.next;
  if (next?.text === text) return reply(talk, text, [next.meant]);
  const corrected = correctedBy(text, talk);
  if (corrected) return reply(talk, text, corrected);
  const both = bothAnswered(talk, text);
  if (both) return both;
  const offered = offeredIn(text);
  const asked = offered?.asked ?? text;
  const plain = hear(asked, last?.meant?.meant?.form);
  const { intents, taught } = intentsOf(db);
  const intent = taught.of(text, plain) ?? (offered && intents.get(offered.key));
  // A closed intent is not answered by the next best.
  if (offered && !intent)
    return { readings: [], layer: layers.choices, reason: 'switched_off', intent: null, excluded: [] };
  const heard = intent ? heardAs(plain, intent) : plain;
  const meant = understand(asked, heard, last).map((one) => {
    const names = offered?.name ? [{ slot: 'what' as const, said: offered.name }] : [];
    const marks = replaced([...names, ...(intent ? marksOf(intent) : [])], one.marks);
    const named = () => stillOf(talk, { ...one, marks: withPassedOver(talk, asked, { ...one, marks }) });
    return { ...one, marks: offered ? marks : named() };
  });
  const found = { ...reply(talk, text, meant), heard: plain };
  // An answer that claims nothing is none.
  const isKnown = meant.length > 0 && !(ofNothing.has(found.meant?.form ?? '') && !found.answer?.facts);
  if (isKnown) return found;
  const other = fromNotes(talk, text) ?? fromOffice(talk, text, 'guide');
  return { ...found, layer: layers.choices, reason: 'no_route', intent: null, ...other };
}
