// Which of the things that a sentence may mean is answered, or offered. All answers to people come from here.
import { equal } from '#core/model/equal.ts';
import type { Person } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { stillOpen } from './decide.ts';
import type { Heard } from './ear/hear.ts';
import { type Answer, type Asked, type Mark, type Meant, type Next, naming, type Told } from './form.ts';
import { forms } from './forms.ts';
import { type Exclusion, gateOf } from './gate.ts';
import { isCard, type Likely } from './going-on.ts';
import { isOwn } from './intents.ts';
import type { Listener } from './listener.ts';
import { replaced } from './replaced.ts';
import { withUnread } from './say.ts';
import { Slots, Unclear } from './slots/slots.ts';
import { withAllSaid } from './told/all-said.ts';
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
  /** What was told beside it; null where that is taken back. */
  readonly next?: Next | null;
}

export interface Talk {
  readonly db: Database;
  readonly person: Person;
  readonly listener: Listener;
  readonly last?: Pick<Turn, 'id' | 'meant' | 'isSaved'> | undefined;
  /** What was told lately, the newest first. */
  readonly told?: readonly Told[];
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

interface Around extends Partial<Pick<Asked, 'text' | 'last' | 'told' | 'among'>> {
  /** Throws where a form may not answer, be it for another one. */
  readonly pass?: (form: string, slots: Slots) => void;
}

/** What the function of a form says, whoever wants to know. */
export function tellAs({ basis, page, story }: Listener, form: string, slots: Slots, around: Around = {}): Answer {
  const { pass, ...said } = around;
  const all = { basis, page, story, text: '', told: [], among: [], ...said, heard: form };
  // What answers for another one goes on with the marks that it was given.
  const telling =
    (of: Slots, path: readonly string[] = []): Asked['answerAs'] =>
    (other, marks) => {
      const own = marks ? of.with(marks) : of;
      const step = JSON.stringify([other, own.marks]);
      // Forms that leave it to each other in a circle know no answer.
      if (path.includes(step)) throw new Unclear(all.text, { slot: 'what' });
      pass?.(other, own);
      return forms.get(other)!.tell({ ...all, form: other, slots: own, answerAs: telling(own, [...path, step]) });
    };
  return telling(slots)(form);
}

/** The office closed it. */
class Closed extends Error {
  readonly why: Exclusion | undefined;
  constructor(why: Exclusion | false) {
    super('closed');
    this.why = why || undefined;
  }
}

const withThis = /(?<!\p{L})(?:با|مع|with|including) (?:این|همین|ه[اذ]\p{L}*|this|that)(?!\p{L})/iu;
/** "Put 9 million in the Kish fund", "what does that bring it to?": what waits on its card is in no sum yet. */
function withWaiting({ t }: Listener['basis'], slots: Slots, last: Talk['last'], text: string, answer: Answer): Answer {
  const { card = '', meant } = last?.meant ?? {};
  // "How much a month is that?", of the goal on the card
  if (answer.isReckoned) return answer;
  const isOfCard = slots.marks.some(
    ({ slot, said }) => slot !== 'when' && meant?.marks.some((one) => one.said === said),
  );
  if (!card || last?.isSaved || answer.facts?.rials === undefined || !(isOfCard || withThis.test(text))) return answer;
  const note = t(
    'کارت بالا هنوز ثبت نشده و در این نیست.',
    'The card above is not saved yet, so this is without it.',
    'البطاقة أعلاه لم تُحفظ بعد، فهي ليست ضمنه.',
  );
  return { ...answer, text: `${answer.text}\n\n${note}` };
}

function give({ db, listener, last, told = [] }: Talk, text: string, meant: Meant): Answer | Exclusion | undefined {
  const { form, among = [], replaces } = meant;
  if (!forms.has(form)) return;
  const slots = new Slots(listener, withPage(listener, meant));
  const pass = (other: string, of: Slots) => {
    const gate = gateOf(db, forms.get(other)!.key, text, of);
    if (gate !== true) throw new Closed(gate);
  };
  const { meant: before, facts = {}, ask } = last?.meant ?? {};
  const turn = last && { turnId: last.id, ...(last.isSaved && { isSaved: last.isSaved }) };
  // What puts a card right tells nothing of whose money it was.
  const own = replaces && form.startsWith('t.') ? '' : text;
  try {
    const spoken = before && { ...before, facts, ask, ...turn! };
    const answer = tellAs(listener, form, slots, { text: own, last: spoken, told, among, pass });
    return isCard(form)
      ? withAllSaid({ basis: listener.basis, form, slots, text: own }, answer)
      : withWaiting(listener.basis, slots, last, text, withUnread(listener.basis, slots, answer));
  } catch (error) {
    if (error instanceof Unclear) return askedBack(listener, error);
    if (error instanceof Closed) return error.why;
    throw error;
  }
}

type Attempt = Tried & Pick<Likely, 'share' | 'isOffered'>;

/** Those of which it holds, unless it holds of none. */
const rather = <One>(all: readonly One[], holds: (one: One) => boolean): readonly One[] =>
  all.some(holds) ? all.filter(holds) : all;

/** Nobody has to choose between an answer and "X is not recorded". */
function claiming(all: readonly Attempt[]): readonly Attempt[] {
  // Of two directions the one for which the books speak; where only the other was heard, it is asked.
  const isLikely = ({ answer, isOffered }: Attempt) =>
    isOffered || answer.isEither === true || all.every(({ meant }) => meant.form !== answer.rather);
  const founded = rather(rather(all, isLikely), ({ answer }) => !answer.isUnfounded);
  const claims = rather(founded, ({ answer: { facts, ask, action, stranger } }) =>
    Boolean(facts || action || (ask && stranger === undefined)),
  );
  // Nor between it and "there is no budget for X".
  return rather(claims, ({ answer }) => !equal(answer.facts, { rows: [] }));
}

/** Of what was told also the form that it opens: lent and borrowed are the same sum of the same person. */
const claimOf = ({ meant, answer: { facts, action, links } }: Tried) => [facts, action, isCard(meant.form) && links];

/** They claim the same; what is due until the end of the year, and the installments until then, only in other words. */
function isSame(one: Tried, other: Tried): boolean {
  const [{ facts, action }, { facts: others, action: next }] = [one.answer, other.answer];
  const isSum = !(action || next) && Boolean(facts?.rials) && facts!.rials === others?.rials;
  // "How much was the clutch?" is its last payment, too.
  const isOfLast = [one, other].every(({ meant }) => /^(?:spent\.sum|thing\.last|asset\.paid)$/.test(meant.form));
  return (
    (facts !== undefined && equal(claimOf(one), claimOf(other))) ||
    equal(one.answer, other.answer) ||
    (isSum && (isOfLast || (facts!.count !== undefined && facts!.count === others!.count)))
  );
}

/** The forms of what no book of the household tells. */
export const ofNothing: ReadonlySet<string> = new Set(['help', 'talk', 'world', 'other']);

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
  const before = talk.last?.meant.meant?.marks ?? [];
  const attempt = ({ share = 1, isAgain, isOffered = false, ...one }: (typeof all)[number]) => {
    // "ماه قبلش" is kept as the month that it is: the next such question goes on from there.
    const meant = { ...one, marks: new Slots(talk.listener, one.marks).settled(before, isAgain) };
    return { meant, share, isOffered, answer: give(talk, text, meant) };
  };
  const answered = ({ answer, ...one }: ReturnType<typeof attempt>): readonly Attempt[] =>
    answer && 'text' in answer ? [{ ...one, answer }] : [];
  const tried = all.map(attempt);
  const excluded = tried.flatMap(({ answer }) => (answer && 'forbidden' in answer ? answer : []));
  const possible = tried.flatMap(answered);
  const [open, isDoubtful] = isChosen ? [possible, false] : stillOpen(claiming(possible), possible);
  const [first, ...others] = open;
  // The books speak for another form that nobody heard.
  const { rather: form, ratherMarks } = first?.answer ?? {};
  const isTurned = first !== undefined && form !== undefined && !isChosen;
  const turned =
    isTurned && others.every(({ meant }) => meant.form !== form)
      ? answered(attempt({ ...first.meant, ...(ratherMarks && { marks: ratherMarks }), form }))
      : [];
  // Whatever is closed is not replaced by what came next.
  const isFirst = tried.slice(0, 1).flatMap(answered).length > 0;
  const isClosed = !isFirst && forms.has(tried[0]?.meant.form ?? '');
  const isClear = first && (!isDoubtful || others.length > 0 || ofNothing.has(first.meant.form));
  if (isClear && isFirst && turned.length === 0 && others.every((one) => isSame(one, first))) {
    const intent = forms.get(first.meant.form)!.key;
    const layer = isOwn(intent) ? layers.intent : layers.tool;
    const { meant, answer } = first;
    return { meant, answer, readings: [], layer, reason: 'matched', intent, excluded };
  }
  const isRepeated = (one: Tried, at: number) =>
    one.answer.facts !== undefined && open.slice(0, at).some((other) => equal(claimOf(other), claimOf(one)));
  const readings = isClosed ? [] : [...turned, ...open.filter((one, at) => !isRepeated(one, at))];
  const isAnyClosed = possible.length < tried.filter(({ meant }) => forms.has(meant.form)).length;
  const reason = isAnyClosed ? 'switched_off' : open.length > 0 ? 'slots_declined' : 'no_route';
  return { readings, layer: layers.choices, reason, intent: null, excluded };
}
