// What a sentence gets. The chat, the office's test of a sentence, its evaluation and the demo all ask here; nothing is written.
import { equal } from '#core/model/equal.ts';
import type { Person } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { kindsSaid } from './books/held.ts';
import { tellingWords } from './books/names.ts';
import { accountSaid } from './books/usual.ts';
import { chosenBy, correctedBy, heardOfCard, nextPutRight } from './corrections.ts';
import { stillOpen } from './decide.ts';
import { type Heard, hear } from './ear/hear.ts';
import { inPersian } from './ear/latin.ts';
import {
  type Answer,
  type Asked,
  type Mark,
  type Meant,
  type Next,
  naming,
  type SlotName,
  type Told,
  unmarked,
} from './form.ts';
import { forms } from './forms.ts';
import { type Exclusion, gateOf } from './gate.ts';
import { isCard, type Likely, ofAll, ofSelf, replaced, understand } from './going-on.ts';
import { isOwn } from './intents.ts';
import { knownAnswer } from './knowledge.ts';
import type { Listener } from './listener.ts';
import { noteAbout } from './notes.ts';
import { offeredIn } from './offered.ts';
import { intentsOf } from './office.ts';
import {
  asFeast,
  besideIn,
  categoryIn,
  inFull,
  narrowerIn,
  numbersIn,
  otherAccountIn,
  otherPersonIn,
  paidForIn,
  personIn,
  placeIn,
} from './passed-over.ts';
import { ofRecord, placed, referredTo } from './referring.ts';
import { namesIn, read, refersBack, saysNothing, speaksOfAll, unitAsked } from './referring-words.ts';
import { withUnread } from './say.ts';
import type { NamedKind } from './slots/names.ts';
import { namesNothing, Slots, Unclear } from './slots/slots.ts';
import { switchOf } from './switches.ts';
import { heardAs, marksOf } from './taught.ts';
import { speaksOfBoth, withoutSpokenTo } from './telling.ts';
import { timesApart } from './times-apart.ts';
import { withAllSaid } from './told/all-said.ts';
import { toldApart } from './told/apart.ts';
import { cameBack } from './told/came-back.ts';
import { asWorded } from './told/direction.ts';
import { heldAgainst } from './told/marks.ts';
import { partOfLast } from './told/part-of-last.ts';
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
  /** What was told beside it. */
  readonly next?: Next;
}

export interface Talk {
  readonly db: Database;
  readonly person: Person;
  readonly listener: Listener;
  readonly last?: Turn | undefined;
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

/** What the function of a form says, whoever wants to know. */
export function tellAs(
  { basis, page, story }: Listener,
  form: string,
  slots: Slots,
  {
    text = '',
    last,
    told = [],
    among = [],
    pass,
  }: Partial<Pick<Asked, 'text' | 'last' | 'told' | 'among'>> & { readonly pass?: Pass } = {},
): Answer {
  // What answers for another one goes on with the marks that it was given.
  const telling =
    (of: Slots): Asked['answerAs'] =>
    (other, marks) => {
      const own = marks ? of.with(marks) : of;
      pass?.(other, own);
      const asked = { form: other, slots: own, answerAs: telling(own) };
      return forms.get(other)!.tell({ ...{ basis, page, story, last, told, text, among }, ...asked });
    };
  return telling(slots)(form);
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

const ownAccount =
  /(?<!\p{L})(?:my (?:card|account)|کارتم|(?:کارت|حساب) (?:خودم|من)|ب?(?:بطاقت|حساب|[كک]ارت)[يی])(?!\p{L})/iu;

/** "My card" is that of who speaks, as it is on cards; "حسابم" may be any of them. */
function withOwnAccount({ basis }: Listener, text: string, form: string, slots: Slots): Slots {
  const isAsked =
    !isCard(form) &&
    !ofAll.test(form) &&
    forms.get(form)?.uses.includes('account') &&
    slots.all('account').length === 0;
  const mine =
    isAsked && ownAccount.test(text)
      ? accountSaid({ basis, slots: slots.with([{ slot: 'account', said: 'my card' }]) })
      : undefined;
  return mine ? slots.with(replaced(slots.marks, [{ slot: 'account', said: mine.name }])) : slots;
}

/** All answers to people come from here, and pass the gate. */
function give({ db, listener, last, told = [] }: Talk, text: string, meant: Meant): Answer | Exclusion | undefined {
  if (!forms.has(meant.form)) return;
  const slots = withOwnAccount(listener, text, meant.form, new Slots(listener, withPage(listener, meant)));
  const pass: Pass = (form, of) => {
    const { key } = forms.get(form)!;
    const gate = gateOf(db, key, text, of);
    if (gate !== true) throw new Closed(key, gate || undefined);
  };
  const kept = last?.meant;
  const turn = last && { turnId: last.id, ...(last.isSaved && { isSaved: last.isSaved }) };
  const before = kept?.meant && { ...kept.meant, facts: kept.facts, ask: kept.ask, ...turn! };
  try {
    // What puts a card right tells nothing of whose money it was.
    const own = meant.replaces && meant.form.startsWith('t.') ? '' : text;
    const answer = tellAs(listener, meant.form, slots, {
      text: own,
      last: before,
      told,
      among: meant.among ?? [],
      pass,
    });
    return isCard(meant.form)
      ? withAllSaid({ basis: listener.basis, form: meant.form, slots, text: own }, answer)
      : withUnread(listener.basis, slots, answer);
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

/** Of what was told also the form that it opens: lent and borrowed are the same sum of the same person. */
const claimOf = ({ meant, answer: { facts, action, links } }: Tried) => [facts, action, isCard(meant.form) && links];

/** What has to be paid until the end of the year, and the installments until then: the same, told in other words. */
const isSameSum = ({ answer: one }: Tried, { answer: other }: Tried): boolean =>
  Boolean(one.facts?.rials && one.facts.count) &&
  one.facts!.rials === other.facts?.rials &&
  one.facts!.count === other.facts?.count &&
  !one.action &&
  !other.action;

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
  const attempt = ({ share = 1, isAgain, isOffered, ...one }: (typeof all)[number]) => {
    const meant = settled(talk, one, isAgain);
    return { meant, share, isOffered, answer: give(talk, text, meant) };
  };
  const tried = all.map(attempt);
  const excluded = tried.flatMap(({ answer }) => (answer && 'forbidden' in answer ? answer : []));
  const answered = ({ answer, ...one }: (typeof tried)[number]) =>
    answer && 'text' in answer ? [{ ...one, answer }] : [];
  const possible = tried.flatMap(answered);
  // Of two directions the one for which the books speak; where only the other was heard, it is asked.
  const isLikely = ({ answer, isOffered }: (typeof possible)[number]) =>
    isOffered || answer.isEither || possible.every(({ meant }) => meant.form !== answer.rather);
  // Nobody has to choose between an answer and "X is not recorded".
  const claims = ({ answer: { facts, ask, action, stranger } }: Tried) =>
    Boolean(facts || action || (ask && stranger === undefined));
  const favoured = possible.filter(isLikely);
  const unopposed = favoured.length > 0 ? favoured : possible;
  const founded = unopposed.filter(({ answer }) => !answer.isUnfounded);
  const likely = founded.length > 0 ? founded : unopposed;
  // Whether a debt was paid or came back is still open after "from my account".
  const isOpenCard = ({ meant, isOffered }: (typeof likely)[number]) => isOffered === true && isCard(meant.form);
  const left = likely.some(claims) ? likely.filter((one) => claims(one) || isOpenCard(one)) : likely;
  const [open, isDoubtful] = isChosen ? [possible, false] : stillOpen(left, possible);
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
  const isSameAs = (one: Tried) =>
    first !== undefined &&
    ((one.answer.facts !== undefined && equal(claimOf(one), claimOf(first))) ||
      equal(one.answer, first.answer) ||
      isSameSum(one, first));
  const isClear = !isDoubtful || others.length > 0 || ofNothing.has(first?.meant.form ?? '');
  if (isFirst && isClear && turned.length === 0 && others.every(isSameAs)) {
    const intent = forms.get(first.meant.form)!.key;
    const layer = isOwn(intent) ? layers.intent : layers.tool;
    return { ...first, readings: [], layer, reason: 'matched', intent, excluded };
  }
  const isRepeated = (one: Tried, at: number) => open.slice(0, at).some((other) => equal(claimOf(other), claimOf(one)));
  const distinct = open.filter((one, at) => !one.answer.facts || !isRepeated(one, at));
  const isClosed = possible.length < tried.filter(({ meant }) => forms.has(meant.form)).length;
  const reason = isClosed ? 'switched_off' : open.length > 0 ? 'slots_declined' : 'no_route';
  const [likeliest] = tried;
  const isFirstClosed =
    likeliest !== undefined &&
    forms.has(likeliest.meant.form) &&
    !possible.some(({ meant }) => meant === likeliest.meant);
  const readings = isFirstClosed ? [] : [...turned, ...distinct];
  return { readings, layer: layers.choices, reason, intent: null, excluded };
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
  // "If Narges stopped working, could we pay the rent?" is one.
  if (/^(?:if|اگ[ره]|لو|إذا)\s/iu.test(text)) return;
  const whole = hear(text);
  const said = whole.marksFor(whole.forms[0]!.form);
  // "بدون اجاره و قبض‌ها" leaves out both, and two that are compared are one question.
  if (said.some(({ slot }) => slot === 'without' || slot === 'what2' || slot === 'who2')) return;
  for (const { 0: cut, index } of text.matchAll(cuts)) {
    const isWithin = (one: Mark) => {
      const at = text.indexOf(one.said);
      return at >= 0 && at < index && at + one.said.length > index;
    };
    if (said.some(isWithin)) continue;
    const parts = [text.slice(0, index), text.slice(index + cut.length)].map((part) => part.trim());
    if (parts.some((part) => !part.includes(' '))) continue;
    const meant = parts.map((part) => {
      const { forms: heard, marksFor } = hear(part);
      const { form, share } = heard[0]!;
      return share > surelyHeard && !isCard(form) ? { form, marks: marksFor(form) } : undefined;
    });
    const [one, other] = meant;
    // "پول گوشت و مرغمون چقدر شد" is one question.
    const groupOf = ({ form }: Meant) => (/^(?:spent|thing)\./.test(form) ? 'paid' : forms.get(form)?.group);
    if (one && other && groupOf(one) && groupOf(other) && groupOf(one) !== groupOf(other)) {
      // "دلار چنده و چندتا داریم؟"
      const isNamed = other.marks.some(({ slot }) => naming.includes(slot));
      const lent = ({ marks }: Meant, to: Meant, isAlso: (slot: SlotName) => boolean) =>
        marks.filter(({ slot }) => isAlso(slot) && forms.get(to.form)!.uses.includes(slot));
      // "What did we earn and spend in Aban?"
      const time = lent(other, one, (slot) => slot === 'when');
      const names = lent(one, other, (slot) => slot === 'when' || !isNamed);
      return [
        { ...one, marks: replaced(time, one.marks) },
        { ...other, marks: replaced(names, other.marks) },
      ];
    }
  }
}

function bothAnswered(talk: Talk, text: string): Outcome | undefined {
  const [first, second] = (twoIn(text) ?? []).map((meant) => reply(talk, text, [meant]));
  // "Is it possible?" is no second question, and what nobody knows no answer.
  if (!first?.answer?.facts || !second?.answer?.facts || first.answer.ask || second.answer.ask) return;
  // "آني لو أمير" was no question of its own.
  if (first.answer.stranger ?? second.answer.stranger) return;
  const { links = [] } = first.answer;
  const others = (second.answer.links ?? []).filter(({ route }) => !links.some((one) => one.route === route));
  const all = { text: `${first.answer.text}\n\n${second.answer.text}`, links: [...links, ...others] };
  return { ...second, answer: { ...first.answer, ...second.answer, ...all } };
}

const ofSome = /^(?:spent\.(?:largest|smallest|top|day|months|unusual)|which\.(?:most|least))$/;

/** "Which month was the dearest?" is no single payment, whatever else it sounds like. */
function byUnit(text: string, heard: Heard): Heard {
  const unit = unitAsked(text);
  const all = heard.forms.filter(({ form }) => ofSome.test(form));
  if (!unit || !heard.forms[0]?.form.startsWith('spent.') || !all.includes(heard.forms[0])) return heard;
  const share = all.reduce((sum, one) => sum + one.share, 0);
  return { ...heard, forms: [{ form: `spent.${unit}`, share }, ...heard.forms.filter((one) => !all.includes(one))] };
}

const ofBoth =
  /^(?:spent\.(?:share|versus|compare|rise)|earned\.(?:compare|sum)|month\.review|saved\.sum|plan\.health)$/;

/** "Is my income bigger than my expenses this year?" is answered by both, whatever else it sounds like. */
function byBoth(text: string, heard: Heard): Heard {
  const all = heard.forms.filter(({ form }) => ofBoth.test(form));
  const isMeant = speaksOfBoth(text) && read(text).has('more', 'fewer', 'most', 'least');
  if (!isMeant || !heard.forms[0] || !all.includes(heard.forms[0])) return heard;
  // Without a time it is asked of all months.
  const marks = heard.marksFor('saved.sum');
  if (marks.length !== 1 || marks[0]!.slot !== 'when') return heard;
  const share = all.reduce((sum, one) => sum + one.share, 0);
  return { ...heard, forms: [{ form: 'saved.sum', share }, ...heard.forms.filter((one) => !all.includes(one))] };
}

/** The forms of what no book of the household tells. */
const ofNothing = new Set(['help', 'talk', 'world', 'other']);

/** A question without any name speaks of all, unless the ear only passed over the name. */
function withPassedOver({ listener }: Talk, text: string, { form, marks }: Meant, isFurther = false): readonly Mark[] {
  // From which account dinner was paid says nothing of dinner.
  // Nor for whom it was: "دندون عقل هستی رو کشیدیم".
  const isNamed = marks.some(({ slot, said }) =>
    isCard(form) || (slot === 'account' && /^(?:due\.covered|asset\.enough)$/.test(form))
      ? slot === 'what'
      : (naming.includes(slot) || slot === 'what2') && !namesNothing(said) && tellingWords(said).length > 0,
  );
  // Of what was paid, too: "تعشينا برا ٩٠٠ ألف" was dinner.
  const isOfThings =
    (!isCard(form) || form === 't.expense' || form === 't.refund') && forms.get(form)?.uses.includes('what') === true;
  const unheard = unmarked(text, marks);
  // "How much is left in the account?", of what was spoken of before, names nothing new.
  const isOfThing = (said: string) => !namesNothing(said) && kindsSaid(said).length === 0;
  // "كافية" asks whether there is enough, and for no café.
  const asked = form.endsWith('.covered')
    ? unheard.replace(/[\p{L}\u200c]+/gu, (word) => (saysNothing(word) ? ',' : word))
    : unheard;
  const things = isFurther ? namesIn(asked).filter(isOfThing).join(' , ') : asked;
  const inWords = isCard(form) ? undefined : categoryIn(listener, things);
  const thing =
    isOfThings && !isNamed
      ? (inWords ??
        listener.names.firstThing(things, isCard(form)) ??
        (/^spent\.(?:sum|count|rate)$/.test(form) ? paidForIn(listener, things) : undefined))
      : undefined;
  const isOfPeople = !isCard(form) && forms.get(form)?.uses.includes('who') === true;
  const isOfWages = form.startsWith('earned.') && !marks.some(({ slot }) => slot === 'who');
  // "حقوق من چنده؟"
  const self = isOfWages && isOfPeople ? ofSelf.exec(text)?.[0] : undefined;
  const person = isOfPeople && !isNamed && !thing ? (personIn(listener, unheard) ?? self) : self;
  const found = thing ? [...marks, { slot: 'what' as const, said: thing }] : marks;
  const narrower = narrowerIn(listener, unheard, { form, marks: found });
  const other = thing ?? narrower;
  const named = other ? [...marks, { slot: 'what' as const, said: other }] : marks;
  const added = [...new Set([thing, narrower])].flatMap((said): readonly Mark[] =>
    said ? [{ slot: 'what', said }] : [],
  );
  const beside = isOfThings && !isCard(form) ? besideIn(listener, text, named) : undefined;
  // "حقوق من بیشتره یا امیر"
  const me = /^(?:earned\.|plan\.after$)/.test(form) && !isOfWages ? ofSelf.exec(text)?.[0] : undefined;
  const isNew = me !== undefined && !marks.some(({ slot, said }) => slot === 'who2' || said.split(' ').includes(me));
  const otherPerson = isOfPeople ? (otherPersonIn(listener, text, marks) ?? (isNew ? me : undefined)) : undefined;
  const isTransfer = form === 't.transfer';
  const isPaid =
    /^(?:t\.|due\.covered$|(?:it|asset)\.enough$)/.test(form) && !marks.some(({ slot }) => slot === 'account');
  // A cheque "to the travel agency" is not drawn on the travel money.
  const isOut = /^t\.(?:expense|lent|paid_back|cheque_given|instalment|bought)$/.test(form);
  const source = isOut ? unheard.replace(/(?<!\p{L})(?:to|به|إلى|الى)\s+(?:the\s+)?\S+/giu, ' , ') : unheard;
  const isLeft = form === 'plan.after';
  const place = isPaid || isLeft ? new Slots(listener, []).accountIn(source, isTransfer || isLeft) : undefined;
  // Of "120 dollars" the dollars were bought.
  const account = marks.some(({ said }) => place && said.includes(place))
    ? undefined
    : (place ?? placeIn(unheard, { form, marks }));
  const otherAccount = otherAccountIn(listener, text, { form, marks });
  const isDated = !/^t\./.test(form) || marks.some(({ slot }) => slot === 'when' || slot === 'due');
  const dayIn = (said: string) => (isDated ? undefined : new Slots(listener, []).dayIn(said));
  // "عشاء البارحة" was dinner, and yesterday.
  const dated = marks.find(({ slot, said }) => slot === 'what' && said.includes(' ') && dayIn(said));
  const day = dated ? dayIn(dated.said) : dayIn(unheard);
  return [
    ...asFeast(listener, {
      form,
      marks: isCard(form)
        ? marks
        : timesApart(listener, text, { form, marks: inFull(listener, text, { form, marks }) }),
    }).map((mark) => (mark === dated ? { ...mark, said: mark.said.replace(day!, '').trim() } : mark)),
    ...(day ? [{ slot: 'when' as const, said: day }] : []),
    ...(isCard(form) ? added : inFull(listener, text, { form, marks: added })),
    ...(beside ? [{ slot: 'what2' as const, said: beside }] : []),
    ...(person ? [{ slot: 'who' as const, said: person }] : []),
    ...(otherPerson ? [{ slot: 'who2' as const, said: otherPerson }] : []),
    ...numbersIn(unheard, { form, marks }),
    ...(account ? [{ slot: 'account' as const, said: account }] : []),
    ...(otherAccount ? [{ slot: 'account' as const, said: otherAccount }] : []),
  ];
}

const ofPeople = /^(?:owed|owing|person|t\.(?:lent|borrowed|paid_back|got_back)$)/;

/** "چقد سود کرده؟", right after the flat, is about the flat, though it could be asked by itself. */
function stillOf({ last, open }: Talk, text: string, { form, marks }: Meant): readonly Mark[] {
  // Whichever card was offered, it was of the same person.
  const row = forms.get(form);
  // Nor which of several was meant: "current value please", after "the total gold".
  const sister = open?.find((one) => forms.get(one.form)?.group === row?.group);
  const before = sister ?? last?.meant.meant ?? open?.[0];
  const isOfOwned = before && [form, before.form].every((one) => /^(?:price|asset)\./.test(one));
  const isOfPeople = before && [form, before.form].every((one) => ofPeople.test(one));
  const isAlike = isOfOwned || isOfPeople || (before && forms.get(before.form)?.group === row?.group);
  // "Did it rise?" is asked of something.
  const isOfPaid = before?.form === 't.expense' && form.startsWith('spent.') && !speaksOfAll(text);
  // "بودجه‌ش چقد مونده", after what a café cost
  const isOfBudget = before?.form.startsWith('spent.') && /^budget\./.test(form);
  const isOfSomething = before !== undefined && (form.startsWith('thing.') || isOfPaid || isOfBudget);
  // "رجعت له ٥٠٠ ألف", right after what was borrowed
  const isPaidBack = before && /^t\.(?:lent|borrowed)$/.test(before.form) && /^t\.(?:got|paid)_back$/.test(form);
  // "۴۷ تومن ریختن", after Amir's wages
  const isEarned = form === 't.income' && before?.form.startsWith('earned.') === true;
  const isSister = isPaidBack || isEarned || ((isAlike || isOfSomething) && !isCard(form) && !ofAll.test(form));
  // "How many EMIs are left?" is asked of the loan just told.
  const named = marks.filter(({ slot, said }) => naming.includes(slot) && !namesNothing(said));
  if (!isSister || named.length > 0) return marks;
  return [...before.marks.filter(({ slot }) => naming.includes(slot) && row!.uses.includes(slot)), ...marks];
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
  if (part) return { ...reply(talk, text, [part.meant], true), ...(part.next && { next: part.next }) };
  const back = cameBack(text, talk);
  if (back) return reply({ ...talk, last: back.last }, text, [back.meant], true);
  const corrected = correctedBy(text, talk);
  if (corrected) return reply(talk, text, asOffered(talk, corrected));
  const referred = referredTo(text, talk.told ?? [], new Slots(talk.listener, []));
  if (referred) return reply(talk, text, [{ ...referred, isAgain: true }]);
  const apart = toldApart(text);
  if (apart) return { ...respond(talk, apart.first), next: apart.next };
  return bothAnswered(talk, text);
}

const kindsOfTopics: Readonly<Record<string, NamedKind>> = { cheque: 'cheque', loan: 'plan' };

/** What a sentence gets, said by itself or after another. Nothing is written down. */
export function respond(talk: Talk, typed: string): Outcome {
  const text = withoutSpokenTo(inPersian(typed));
  const offered = offeredIn(text);
  const known = fromOffice(talk, text, 'staff') ?? (offered ? undefined : plainlySaid(talk, text));
  if (known) return known;
  const { db, open = [] } = talk;
  // Who asks on while a card may still be one of several speaks of what they have in common.
  const waiting = open[0] && isCard(open[0].form) ? open.find(({ marks }) => marks.length > 0) : undefined;
  const last = waiting ? { meant: { meant: waiting, facts: {} } } : talk.last;
  const asked = offered?.asked ?? text;
  const plain = hear(asked, last?.meant?.meant?.form);
  const ofCard = offered ? undefined : heardOfCard(asked, talk, plain);
  if (ofCard) return { ...reply(talk, text, asOffered(talk, ofCard)), heard: plain };
  const { intents, taught } = intentsOf(db);
  // What the office teaches holds there, too: so its evaluation shows which words lead astray.
  const intent = taught.of(text, plain) ?? (offered && intents.get(offered.key));
  // A closed intent is not answered by the next best.
  if (offered && !intent)
    return { readings: [], layer: layers.choices, reason: 'switched_off', intent: null, excluded: [] };
  const heard = intent ? heardAs(plain, intent) : byBoth(asked, byUnit(asked, asWorded(asked, plain)));
  // "بعدیش" is another one.
  const isOfSame = (heard.goesOn || refersBack(asked)) && !read(asked).has('before', 'after', 'others');
  const told = talk.told ?? [];
  // The rent that was spoken of is no cheque.
  const isOfKind = ({ form }: Meant, { slot, said }: Mark) => {
    const kind = last?.meant?.meant && isCard(last.meant.meant.form) ? undefined : kindsOfTopics[form.split('.')[0]!];
    return !kind || slot !== 'what' || new Slots(talk.listener, []).named(said, kind).length > 0;
  };
  const meant = understand(asked, heard, last).map(({ joined, ...likely }) => {
    const names = offered?.name ? [{ slot: 'what' as const, said: offered.name }] : [];
    const said = isCard(likely.form) ? likely.marks : placed(asked, likely.marks, told);
    const own = replaced([...names, ...(intent ? marksOf(intent) : [])], said);
    // First all that is said now, also what the ear passed over; then what is still spoken of.
    const all = offered ? own : withPassedOver(talk, asked, { ...likely, marks: own }, joined !== undefined);
    const marks = joined?.(all).filter((mark) => all.includes(mark) || isOfKind(likely, mark)) ?? all;
    const one = { ...likely, marks, ...ofRecord({ ...likely, marks }, told, isOfSame) };
    if (offered) return one;
    const before = { text: asked, form: one.form, slots: new Slots(talk.listener, []), last: last?.meant?.meant };
    return { ...one, marks: heldAgainst(before, stillOf(talk, asked, one)) };
  });

  const found = { ...reply(talk, text, meant), heard: plain };
  // An answer that claims nothing is none.
  const isKnown = meant.length > 0 && !(ofNothing.has(found.meant?.form ?? '') && !found.answer?.facts);
  if (isKnown) return found;
  const other = fromNotes(talk, text) ?? fromOffice(talk, text, 'guide');
  return { ...found, layer: layers.choices, reason: 'no_route', intent: null, ...other };
}
